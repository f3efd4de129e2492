import { smallMapUrl } from '@/modules/im/messages/media/smallMapUrl'
import { PictureView } from '@/modules/im/views/PictureView'
import type { RowProps } from '../RowProps'
import styles from './ChatLocationView.module.css'

/** A small map with the name of the place. */
export function ChatLocationView({ message: { locationElem } }: RowProps) {
  if (!locationElem) return null
  const { latitude, longitude, description } = locationElem
  return (
    <div className={styles.place}>
      <PictureView
        className={styles.map}
        addresses={[smallMapUrl(latitude, longitude)]}
        label="地图"
        waiting={null}
        broken={null}
      />
      <p>{description}</p>
    </div>
  )
}
