import type { ListedVenue } from '@/api/records/home/ListedVenue'
import { nav } from '@/platform/navigation'
import styles from './VenueCard.module.css'
import { VenueProduct } from './VenueProduct'

interface Props {
  venue: ListedVenue
  /** Whether there is a line for the description, even if it is empty. */
  showDescription: boolean
  /** A `half` takes half of the page's width, as does a `tall` one, which has no other below it. */
  shape: 'half' | 'tall' | 'wide'
}

export function VenueCard({ venue, showDescription, shape }: Props) {
  const { id, name, description, products } = venue
  return (
    <button
      type="button"
      className={`${styles.card} ${shape === 'wide' ? styles.wide : styles.half}`}
      data-tall={shape === 'tall' ? '' : undefined}
      onClick={() => id && nav.to('/activity/detail', { id })}
    >
      <h3>{name}</h3>
      {showDescription && <p>{description}</p>}
      <span className={styles.products} data-scroll-x>
        {products.slice(0, shape === 'half' ? 2 : 4).map((product, index) => (
          <VenueProduct key={index} product={product} />
        ))}
      </span>
    </button>
  )
}
