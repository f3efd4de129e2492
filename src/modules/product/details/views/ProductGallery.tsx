import { Images } from 'lucide-react'
import { useState } from 'react'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { Icon } from '@/design/icon/Icon'
import { Carousel } from '@/design/pager/Carousel'
import styles from './ProductGallery.module.css'

/** The product's pictures, which reach up under the page's bar. */
export function ProductGallery({ pictures }: { pictures: string[] }) {
  const [index, setIndex] = useState(0)
  return (
    <div className={styles.gallery}>
      <Carousel count={pictures.length} onChange={setIndex} className={styles.pictures}>
        {(at) => <NetworkPicture src={pictures[at]} eager ring className={styles.picture} />}
      </Carousel>
      {pictures.length > 0 && (
        <span className={styles.place}>
          <Icon of={Images} size={12} />
          {index + 1}/{pictures.length}
        </span>
      )}
    </div>
  )
}
