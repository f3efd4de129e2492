import { AvatarView } from '@/design/avatar/AvatarView'
import { historyTime } from '../hitTime'
import { messagePreview } from '../messagePreview'
import type { ItemProps } from './ItemProps'
import styles from './MessageItem.module.css'

export function MessageItem({ controller, message, isLined }: ItemProps & { isLined: boolean }) {
  const { senderFaceUrl, senderNickname, sendTime } = message
  return (
    <button
      type="button"
      className={styles.item}
      data-lined={isLined}
      onClick={() => controller.locateMessage(message)}
    >
      <AvatarView url={senderFaceUrl} nickname={senderNickname || '?'} size={48} className={styles.face} />
      <b>{senderNickname}</b>
      <time>{historyTime(sendTime)}</time>
      <span className={styles.preview}>{messagePreview(message)}</span>
    </button>
  )
}
