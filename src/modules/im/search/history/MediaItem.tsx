import { CirclePlay, Image, Video } from 'lucide-react'
import { resourceUrls } from '@/core/messaging/resourceUrls'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { Icon } from '@/design/icon/Icon'
import { imTexts } from '@/design/strings/imTexts'
import { lengthText } from '@/platform/time/lengthText'
import type { ItemProps } from './ItemProps'
import styles from './MediaItem.module.css'

/** The small version of a picture or a video's cover, as in the chat. */
export function MediaItem({ controller, message }: ItemProps) {
  const { pictureElem, videoElem } = message
  const path = videoElem ? videoElem.snapshotPath : pictureElem?.sourcePath
  const url = videoElem ? videoElem.snapshotUrl : pictureElem?.sourcePicture.url
  const thumbnail = path || resourceUrls.adjustThumbnailAbsoluteString(url)
  return (
    <button
      type="button"
      className={styles.item}
      aria-label={videoElem ? imTexts.video : imTexts.picture}
      onClick={() => controller.locateMessage(message)}
    >
      {thumbnail ? (
        <NetworkPicture src={thumbnail} className={styles.picture} />
      ) : (
        <Icon of={videoElem ? Video : Image} size={32} weight={1.5} />
      )}
      {videoElem && (
        <>
          <Icon of={CirclePlay} size={32} weight={1.5} className={styles.play} />
          <span className={styles.duration}>{lengthText(videoElem.duration, 'mm:ss')}</span>
        </>
      )}
    </button>
  )
}
