import { AvatarView } from '@/design/avatar/AvatarView'
import { historyFileIcon } from '@/modules/im/messages/media/fileIcon'
import { foundFileSize } from '@/modules/im/messages/media/fileSizes'
import { historyTime } from '../hitTime'
import styles from './FileItem.module.css'
import type { ItemProps } from './ItemProps'

export function FileItem({ controller, message }: ItemProps) {
  const { senderFaceUrl, senderNickname, sendTime, fileElem } = message
  const { fileName, fileSize } = fileElem!
  return (
    <button type="button" className={styles.item} onClick={() => controller.locateMessage(message)}>
      <span className={styles.sender}>
        <AvatarView url={senderFaceUrl} nickname={senderNickname || '?'} size={20} className={styles.face} />
        {senderNickname} · {historyTime(sendTime)}
      </span>
      <span className={styles.file}>
        <img src={historyFileIcon(fileName)} alt="" />
        <span>
          <b>{fileName}</b>
          {fileSize > 0 && <small>{foundFileSize(fileSize, '', 'MB')}</small>}
        </span>
      </span>
    </button>
  )
}
