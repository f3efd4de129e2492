import { Plus } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import type { ChatAttachment } from '../ChatBubble'
import styles from './AgentInputBarImageSection.module.css'
import { PendingAttachmentThumb } from './PendingAttachmentThumb'

const MAX_IMAGES = 10

interface Props {
  images: ChatAttachment[]
  onRemove: (image: ChatAttachment) => void
  onAdd: () => void
}

export const AgentInputBarImageSection = ({ images, onRemove, onAdd }: Props) => (
  <section className={styles.section}>
    <h2>参考图</h2>
    <div data-scroll-x>
      {images.map((image) => (
        <PendingAttachmentThumb
          key={image.url}
          attachment={image}
          size={84}
          onRemove={() => onRemove(image)}
        />
      ))}
      {images.length < MAX_IMAGES && (
        <button type="button" aria-label="添加图片" onClick={onAdd}>
          <Icon of={Plus} />
        </button>
      )}
    </div>
  </section>
)
