import { resourceUrls } from '@/core/messaging/resourceUrls'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import type { PictureView } from '@/design/markdown/GrowingMarkdown'
import styles from './AgentPicture.module.css'

/**
 * A picture in an answer. Its box has its final size from the start, so that the text doesn't move when the picture
 * arrives.
 */
export const AgentPicture: PictureView = ({ src }) => (
  <NetworkPicture src={resourceUrls.buildAbsoluteUrl(src)} ring className={styles.picture} />
)
