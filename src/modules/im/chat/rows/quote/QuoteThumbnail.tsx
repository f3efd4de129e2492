/*
 * Picks the small sign of a quote by the element that the message carries, not by its
 * `contentType`. The elements are tried in a fixed order and the first one present wins, while a
 * message with none of them, such as a text, shows nothing.
 */
import { AudioLines, CirclePlay } from 'lucide-react'
import { resourceUrls } from '@/core/messaging/resourceUrls'
import { Icon } from '@/design/icon/Icon'
import { fileIcon } from '@/modules/im/messages/media/fileIcon'
import { PictureView } from '@/modules/im/views/PictureView'
import type { Message } from '@/platform/im_engine/records'
import styles from './QuoteThumbnail.module.css'

/** The same small picture as in the message itself. */
const Thumbnail = ({ url }: { url: string }) => (
  <PictureView
    className={styles.picture}
    addresses={[resourceUrls.adjustThumbnailAbsoluteString(url)]}
    label=""
  />
)

export function QuoteThumbnail({ message }: { message: Message }) {
  const { pictureElem, soundElem, videoElem, fileElem } = message
  // With `||`, an empty snapshot address falls back to the source picture too; `??` would keep the
  // "".
  if (pictureElem) return <Thumbnail url={pictureElem.snapshotPicture.url || pictureElem.sourcePicture.url} />
  if (videoElem)
    return (
      <div className={styles.video}>
        <Thumbnail url={videoElem.snapshotUrl} />
        <Icon of={CirclePlay} size={13} />
      </div>
    )
  if (soundElem)
    return (
      <span className={styles.voice}>
        <Icon of={AudioLines} size={12} />
        {soundElem.duration}"
      </span>
    )
  return fileElem && <img className={styles.file} src={fileIcon(fileElem.fileName)} alt="" />
}
