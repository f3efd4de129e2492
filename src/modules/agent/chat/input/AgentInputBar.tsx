import { ArrowUp, CirclePlus, X } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { useRef, useState } from 'react'
import { GrowingField } from '@/design/form/GrowingField'
import { Icon } from '@/design/icon/Icon'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { holdOffSecondTap } from '@/platform/navigation'
import type { AgentChatController } from '../AgentChatController'
import styles from './AgentInputBar.module.css'
import { AgentInputBarImageSection } from './AgentInputBarImageSection'
import { AgentInputBarParamChips } from './AgentInputBarParamChips'
import { AgentInputBarToolbox } from './AgentInputBarToolbox'
import { PendingAttachmentThumb } from './PendingAttachmentThumb'
import { NO_PICTURE_OPTIONS } from './PictureOptions'

export const AgentInputBar = observer(function AgentInputBar({ chat }: { chat: AgentChatController }) {
  const { attachments, text, isStreaming } = chat
  const { pending } = attachments
  const [isToolboxOpen, openToolbox] = useState(false)
  const [pictureOptions, choose] = useState(NO_PICTURE_OPTIONS)
  const field = useRef<HTMLTextAreaElement>(null)
  const pictures = pending.filter(({ type }) => type === 'image')
  const others = pending.filter(({ type }) => type !== 'image')
  const hasPictures = pictures.length > 0
  const hint = hasPictures ? '描述你的创作需求...' : '发送消息...'
  const remove = (attachment: (typeof pending)[number]) => attachments.remove(pending.indexOf(attachment))
  const toggleToolbox = () => {
    openToolbox(!isToolboxOpen)
    if (isToolboxOpen) field.current!.focus()
    else field.current!.blur()
  }
  return (
    <div className={styles.bar}>
      {attachments.isUploading && (
        <p className={styles.uploading} role="status">
          <ActivityIndicator size={14} />
          正在上传...
        </p>
      )}
      {others.length > 0 && (
        <div className={styles.others} data-scroll-x>
          {others.map((attachment) => (
            <PendingAttachmentThumb
              key={attachment.url}
              attachment={attachment}
              size={64}
              onRemove={() => remove(attachment)}
            />
          ))}
        </div>
      )}
      <div className={styles.card}>
        {hasPictures && (
          <>
            <AgentInputBarImageSection
              images={pictures}
              onRemove={remove}
              onAdd={() => void attachments.pickFromAlbum()}
            />
            <AgentInputBarParamChips options={pictureOptions} onChange={choose} />
          </>
        )}
        <div className={styles.row}>
          <GrowingField
            ref={field}
            className={styles.text}
            rows={1}
            value={text}
            placeholder={hint}
            aria-label={hint}
            onChange={({ target }) => {
              chat.text = target.value
            }}
            onFocus={() => openToolbox(false)}
          />
          {text.trim() || pending.length > 0 ? (
            <button
              type="button"
              className={styles.send}
              aria-label="发送"
              disabled={isStreaming}
              // The text field keeps its focus, so that the keyboard stays open.
              onMouseDown={(event) => event.preventDefault()}
              onClick={() => {
                chat.send()
                // The toolbox button appears in this place: a double tap on "send" would open it.
                holdOffSecondTap()
              }}
            >
              <Icon of={ArrowUp} size={20} />
            </button>
          ) : (
            <button
              type="button"
              className={styles.toggle}
              aria-label={isToolboxOpen ? '收起' : '更多'}
              aria-expanded={isToolboxOpen}
              onClick={toggleToolbox}
            >
              <Icon of={isToolboxOpen ? X : CirclePlus} size={26} weight={1.5} />
            </button>
          )}
        </div>
      </div>
      <div className={styles.toolbox} data-open={isToolboxOpen || undefined} inert={!isToolboxOpen}>
        <AgentInputBarToolbox />
      </div>
    </div>
  )
})
