import { AvatarView } from '@/design/avatar/AvatarView'
import { Highlighted } from '@/design/text/Highlighted'
import { fileIcon } from '@/modules/im/messages/media/fileIcon'
import { foundFileSize } from '@/modules/im/messages/media/fileSizes'
import { hitTime } from '../hitTime'
import { jumpToMessage } from '../jumpToMessage'
import styles from './FileHitRow.module.css'
import type { FileHit } from './GlobalSearchController'

interface Props {
  hit: FileHit
  keyword: string
  isLined?: boolean
}

/** A file from any chat. */
export function FileHitRow({ hit: { conversationID, message }, keyword, isLined }: Props) {
  const { senderNickname, senderFaceUrl, sendTime, fileElem } = message
  const { fileName, fileSize } = fileElem!
  const time = hitTime(sendTime, '今天 HH:mm')
  return (
    <button
      type="button"
      className={styles.row}
      data-lined={isLined}
      onClick={() => jumpToMessage(conversationID, message)}
    >
      <span className={styles.sender}>
        <AvatarView url={senderFaceUrl} nickname={senderNickname} size={20} />
        <span className={styles.name}>{senderNickname}</span>
        {time && <time>• {time}</time>}
      </span>
      <span className={styles.file}>
        <img src={fileIcon(fileName)} alt="" />
        <span>
          <b>
            <Highlighted text={fileName} keyword={keyword} />
          </b>
          <small>{foundFileSize(fileSize)}</small>
        </span>
      </span>
    </button>
  )
}
