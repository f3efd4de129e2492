/*
 * Joins a `TextEditing` to the textarea on the page: `attach` takes the element when it mounts,
 * and each input event goes back through `read`, which stores the typed text and runs the
 * editing's `onChange`.
 */
import { observer } from 'mobx-react-lite'
import { GrowingField } from '@/design/form/GrowingField'
import styles from './ChatTextField.module.css'
import type { TextEditing } from './TextEditing'

interface Props {
  field: TextEditing
  hint?: string
  onFocus?: () => void
}

/** A field that grows with its text up to four lines, and then scrolls. */
export const ChatTextField = observer(function ChatTextField({ field, hint, onFocus }: Props) {
  return (
    <div className={styles.field}>
      <GrowingField
        ref={field.attach}
        className={styles.text}
        text={field.text}
        rows={1}
        placeholder={hint}
        aria-label={hint ?? '输入消息'}
        onInput={(event) => field.read(event.currentTarget)}
        onFocus={onFocus}
      />
    </div>
  )
})
