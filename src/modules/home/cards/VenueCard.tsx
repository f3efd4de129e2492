import type { ListedVenue } from '@/api/records/home/ListedVenue'
import { nav } from '@/platform/navigation'
import styles from './VenueCard.module.css'
import { VenueProduct } from './VenueProduct'

interface Props {
  venue: ListedVenue
  /** Whether there is a line for the description, even if it is empty. */
  showDescription: boolean
  /** The card takes the whole width of the page, and not half of it. */
  isWide?: boolean
}

export function VenueCard({ venue, showDescription, isWide = false }: Props) {
  const { id, name, description, products } = venue
  return (
    <button
      type="button"
      className={`${styles.card} ${isWide ? styles.wide : styles.half}`}
      onClick={() => id && nav.to('/activity/detail', { id })}
    >
      <h3>{name}</h3>
      {showDescription && <p>{description}</p>}
      <span className={styles.products} data-scroll-x>
        {products.slice(0, isWide ? 4 : 2).map((product, index) => (
          <VenueProduct key={index} product={product} />
        ))}
      </span>
    </button>
  )
}
