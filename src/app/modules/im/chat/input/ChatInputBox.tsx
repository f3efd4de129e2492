import { observer } from 'mobx-react-lite'
import { useController } from '@/platform/registry'
import { ChatLogic } from '../ChatLogic'
import styles from './ChatInputBox.module.css'

/** The bar at the bottom of a chat. */
export const ChatInputBox = observer(function ChatInputBox() {
  const { inputLogic } = useController(ChatLogic)
  return (
    <form
      className={styles.bar}
      onSubmit={(event) => {
        event.preventDefault()
        void inputLogic.sendTextMsg()
      }}
    >
      <input
        className={styles.field}
        aria-label="输入消息"
        value={inputLogic.text}
        onChange={(event) => {
          inputLogic.text = event.target.value
        }}
      />
      {inputLogic.text && <button type="submit">发送</button>}
    </form>
  )
})
