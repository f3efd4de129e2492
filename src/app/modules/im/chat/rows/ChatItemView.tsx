import { observer } from 'mobx-react-lite'
import { parseMsg } from '@/im_common/messages/parseMsg'
import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import type { ChatLogic } from '../ChatLogic'
import styles from './ChatItemView.module.css'

/** One message of a chat. It is drawn again only when its record is replaced or something that it reads changes. */
export const ChatItemView = observer(function ChatItemView(props: { chat: ChatLogic; message: Message }) {
  const { message } = props
  const isISend = message.sendID === imEngine.userID
  return (
    <div className={styles.row} data-sent={isISend || undefined}>
      <p className={styles.bubble}>{parseMsg(message, imEngine.userID)}</p>
    </div>
  )
})
