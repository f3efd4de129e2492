import styles from './ChatTimelineView.module.css'

/** When the messages under it were sent. */
export const ChatTimelineView = ({ text }: { text: string }) => (
  <div className={styles.time}>
    <time>{text}</time>
    <span>您当前对话已设置加密聊天</span>
  </div>
)
