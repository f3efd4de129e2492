import { useState } from 'react'
import { GradientButton } from '@/design/button/GradientButton'
import { TextField } from '@/design/form/TextField'
import { nav } from '@/platform/navigation'
import styles from './InputDialog.module.css'

interface Options {
  title: string
  hint: string
  value?: string
  /** Shown beside the field, with how many there are. */
  maxCharacters?: number
  /** Hears of every change, also of those that are then called off. */
  onChange?: (text: string) => void
}

/** Asks for one line of text. */
export const InputDialog = {
  /** Answers what was written; undefined when it was called off. */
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
