import type { ListedVenue } from '@/api/records/home/ListedVenue'
import { nav } from '@/platform/navigation'
import styles from './HalfVenue.module.css'
import { VenueProduct } from './VenueProduct'

interface Props {
  venue: ListedVenue
  showDescription: boolean
}

const PRODUCTS = 2

/** A venue over half the width of the page. */
export function HalfVenue({ venue, showDescription }: Props) {
  const { id, name, description, products } = venue
  return (
    <button type="button" className={styles.card} onClick={() => id && nav.to('/activity/detail', { id })}>
      <h3>{name}</h3>
      {showDescription && <p>{description}</p>}
      <span className={styles.products} data-scroll-x>
        {products.slice(0, PRODUCTS).map((product, index) => (
          <VenueProduct key={index} product={product} />
        ))}
      </span>
    </button>
  )
}
