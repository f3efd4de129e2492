/*
 * Draws a quoted message as a strip with the sender's name, its words and a thumbnail, and decides
 * what a tap on it does. With `onClose` the strip is returned bare, with a button that removes the
 * quote. Without it, a long press on the strip opens a menu that leads to the original message.
 */
import { File, X } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import { PopupMenu } from '@/design/popup_menu/PopupMenu'
import { openMedia } from '@/modules/im/messages/media/openMedia'
import { playVoiceMessage } from '@/modules/im/messages/voice/playVoiceMessage'
import { ContentType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import styles from './ChatQuoteView.module.css'
import { QuoteThumbnail } from './QuoteThumbnail'
import { quoteWords } from './quoteWords'

interface Props {
  message: Message
  /** Scrolls to the quoted message. */
  onPosition?: () => void
  /** Removes the quote, for the composer. */
  onClose?: () => void
}

const TEXTS: number[] = [ContentType.text, ContentType.atText]
const MEDIA: number[] = [ContentType.picture, ContentType.video, ContentType.file]

/** The quoted message in one line, under a bubble or above the composer. */
export function ChatQuoteView({ message, onPosition, onClose }: Props) {
  const { contentType, senderNickname } = message
  // Media opens and a voice plays at a tap. A text or mention does nothing, and the remaining
  // kinds, such as a quote, call `onPosition` if there is one. The place of a quoted text is
  // reached through the long-press menu.
  const onPress = () => {
    if (MEDIA.includes(contentType)) void openMedia(message)
    else if (contentType === ContentType.voice) playVoiceMessage(message)
    else if (!TEXTS.includes(contentType)) onPosition?.()
  }
  const strip = (
    <div
      className={onClose ? styles.composed : styles.sent}
      data-text={contentType === ContentType.text || undefined}
      onClick={onPress}
    >
      <p>
        {senderNickname && `${senderNickname}: `}
        {contentType === ContentType.file && <Icon of={File} size={12} />}
        {quoteWords(message)}
      </p>
      <QuoteThumbnail message={message} />
      {onClose && (
        <button
          type="button"
          aria-label="取消引用"
          onClick={(event) => {
            // The button lies inside the strip, so without this the click would also reach
            // `onPress` and, for a quoted video, open it while the quote is being removed.
            event.stopPropagation()
            onClose()
          }}
        >
          <Icon of={X} size={18} />
        </button>
      )}
    </div>
  )
  if (onClose) return strip
  return (
    <PopupMenu
      pressType="longPress"
      arrowColor="#fff"
      barrierColor="rgb(0 0 0 / 12%)"
      horizontalMargin={1}
      position="top"
      menu={(hide) => (
        <button
          type="button"
          role="menuitem"
          className={styles.menu}
          onClick={() => {
            hide()
            onPosition?.()
          }}
        >
          定位到原文位置
        </button>
      )}
    >
      {strip}
    </PopupMenu>
  )
}
