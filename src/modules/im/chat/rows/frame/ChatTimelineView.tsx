import { observer } from 'mobx-react-lite'
import { chatTimeText } from '@/modules/im/messages/time/chatTimeText'
import styles from './ChatTimelineView.module.css'

/** The time above a group of messages. */
export const ChatTimelineView = observer(({ time }: { time: number }) => (
  <div className={styles.time}>
    <time>{chatTimeText(time)}</time>
    <span>您当前对话已设置加密聊天</span>
  </div>
))
