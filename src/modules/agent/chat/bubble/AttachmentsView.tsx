/*
 * Draws what a message carries besides its text. `AttachmentsView` puts the pictures before the
 * files, whatever their order in the message, and `VoiceView` stands in for the whole bubble when
 * a recording is all there is.
 */
import { FileText, Volume2 } from 'lucide-react'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { Icon } from '@/design/icon/Icon'
import type { ChatAttachment } from '../ChatBubble'
import styles from './AttachmentsView.module.css'

export function AttachmentsView({ attachments }: { attachments: ChatAttachment[] }) {
  const pictures = attachments.filter(({ type }) => type === 'image')
  return (
    <>
      {pictures.length > 0 && (
        <div className={styles.pictures} data-single={pictures.length === 1 || undefined}>
          {pictures.map(({ url, localPath }) => (
            <NetworkPicture key={url} src={localPath || url} className={styles.picture} />
          ))}
        </div>
      )}
      {attachments
        .filter(({ type }) => type === 'file')
        .map(({ url, fileName }) => (
          <div key={url} className={styles.file}>
            <Icon of={FileText} size={18} />
            <span>{fileName ?? '文件'}</span>
          </div>
        ))}
    </>
  )
}

/** A voice message. The longer it is, the wider its bubble. */
export function VoiceView({ voice, speaker }: { voice: ChatAttachment; speaker: 'user' | 'agent' }) {
  // A recording of unknown length shows as 0'' in the narrowest bubble.
  const seconds = voice.duration ?? 0
  // The width grows by 3 per second between the limits 80 and 200: 5 seconds give 75, raised to
  // 80; 20 give 120; 60 give 240, cut to 200.
  const width = Math.min(200, Math.max(80, 60 + 3 * seconds))
  return (
    <div className={styles.voice} data-speaker={speaker} style={{ '--width': width }}>
      <Icon of={Volume2} size={18} />
      {seconds}''
    </div>
  )
}
