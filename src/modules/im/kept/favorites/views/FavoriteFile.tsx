import { fileIcon } from '@/modules/im/messages/media/fileIcon'
import type { FavoriteItem } from '../FavoriteItem'
import styles from './FavoriteFile.module.css'

/** A file with its name, size and kind. */
export const FavoriteFile = ({ item: { content, sizeLabel } }: { item: FavoriteItem }) => (
  <div className={styles.file}>
    <div>
      <p>{content}</p>
      {sizeLabel && <small>{sizeLabel}</small>}
    </div>
    <img src={fileIcon(content)} alt="" />
  </div>
)
