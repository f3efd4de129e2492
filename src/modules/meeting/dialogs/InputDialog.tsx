import { useState } from 'react'
import { GradientButton } from '@/design/button/GradientButton'
import { TextField } from '@/design/form/TextField'
import { nav } from '@/platform/navigation'
import styles from './InputDialog.module.css'

interface Options {
  title: string
  hint: string
  value?: string
  /** The greatest length. It shows beside the field, with the present length. */
  maxCharacters?: number
  /** Runs at every change, also if the user cancels the dialog afterwards. */
  onChange?: (text: string) => void
}

/** A dialog that asks for one line of text. */
export const InputDialog = {
  /** Answers the text; undefined if the user cancels. */
  show: (options: Options) =>
    nav.show<string>((close) => <Dialog {...options} onClose={close} />, { dismissible: false }),
}

function Dialog({
  title,
  hint,
  maxCharacters,
  onClose,
  ...options
}: Options & { onClose: (text?: string) => void }) {
  const [value, setValue] = useState(options.value ?? '')
  return (
    <form
      className={styles.dialog}
      onSubmit={(event) => {
        event.preventDefault()
        onClose(value)
      }}
    >
      <h2>{title}</h2>
      <TextField
        className={styles.field}
        autoFocus
        value={value}
        placeholder={hint}
        aria-label={title}
        maxCharacters={maxCharacters}
        trailing={maxCharacters && <small>{`${[...value].length}/${maxCharacters}`}</small>}
        onChange={(text) => {
          setValue(text)
          options.onChange?.(text)
        }}
      />
      <div className={styles.buttons}>
        <GradientButton background="#f2f3f5" color="#333" onPress={() => onClose()}>
          取消
        </GradientButton>
        <GradientButton submits background="var(--im-primary)">
          确定
        </GradientButton>
      </div>
    </form>
  )
}
