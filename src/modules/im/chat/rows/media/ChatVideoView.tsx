/*
 * Draws a video message as its cover with a play sign and the length on top, and starts loading
 * the video's beginning once the cover is looked at. The message's own `snapshotPath` goes first
 * among the addresses, and the one from `pictureAddress` second.
 */
import { CirclePlay } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import { imTexts } from '@/design/strings/imTexts'
import { lengthText } from '@/platform/time/lengthText'
import { videoPreloads } from '../../preload/videoPreloads'
import { whenLookedAt } from '../../preload/whenLookedAt'
import type { RowProps } from '../RowProps'
import styles from './ChatVideoView.module.css'
import { MediaBox } from './MediaBox'
import { pictureAddress } from './pictureAddress'

/** The cover of a video. While it is visible, the video's beginning is loaded. */
export function ChatVideoView({ message }: RowProps) {
  const { clientMsgID, videoElem } = message
  if (!videoElem) return null
  const { snapshotPath, snapshotWidth, snapshotHeight, duration } = videoElem
  // `MediaBox` works out its size once, at its first render, so later changes of these dimensions
  // don't resize it. A 0 in either gives a square.
  return (
    <MediaBox
      addresses={[snapshotPath, pictureAddress(message)]}
      width={snapshotWidth}
      height={snapshotHeight}
      heroTag={clientMsgID}
      label={imTexts.video}
      ref={(box) => (box ? whenLookedAt(box, () => void videoPreloads.load(message)) : undefined)}
    >
      <Icon of={CirclePlay} size={44} weight={1.2} className={styles.play} />
      <span className={styles.duration}>{lengthText(duration, 'mm:ss')}</span>
    </MediaBox>
  )
}
