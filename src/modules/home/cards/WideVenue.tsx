import type { ListedVenue } from '@/api/records/home/ListedVenue'
import { nav } from '@/platform/navigation'
import { VenueProduct } from './VenueProduct'
import styles from './WideVenue.module.css'

const PRODUCTS = 4

/** A venue over the whole width of the page. */
export function WideVenue({ venue }: { venue: ListedVenue }) {
  const { id, name, description, products } = venue
  return (
    <button type="button" className={styles.card} onClick={() => nav.to('/activity/detail', { id })}>
      <h3>{name}</h3>
      {description && <p>{description}</p>}
      <span className={styles.products} data-scroll-x>
        {products.slice(0, PRODUCTS).map((product, index) => (
          <VenueProduct key={index} product={product} />
        ))}
      </span>
    </button>
  )
}
