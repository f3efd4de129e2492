import { File, Mic, X } from 'lucide-react'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { Icon } from '@/design/icon/Icon'
import type { ChatAttachment } from '../ChatBubble'
import styles from './PendingAttachmentThumb.module.css'

interface Props {
  attachment: ChatAttachment
  /** The width and height, in units of the design. */
  size: number
  onRemove: () => void
}

/** A file that goes with the next message, with a button to remove it. */
export function PendingAttachmentThumb({ attachment, size, onRemove }: Props) {
  const { type, url, localPath } = attachment
  return (
    <div className={styles.thumb} style={{ '--size': size }}>
      {type === 'image' ? (
        <NetworkPicture src={localPath || url} className={styles.picture} />
      ) : (
        <Icon of={type === 'voice' ? Mic : File} />
      )}
      <button type="button" aria-label="移除" onClick={onRemove}>
        <Icon of={X} size={12} />
      </button>
    </div>
  )
}
