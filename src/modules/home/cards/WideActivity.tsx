import type { BrandActivity } from '@/api/records/home/BrandActivity'
import { nav } from '@/platform/navigation'
import { ActivityProduct } from './ActivityProduct'
import styles from './WideActivity.module.css'

const PRODUCTS = 4

/** A brand activity over the whole width of the page. */
export function WideActivity({ activity }: { activity: BrandActivity }) {
  const { id, name, description, products } = activity
  return (
    <button type="button" className={styles.card} onClick={() => nav.to('/activity/detail', { id })}>
      <h3>{name}</h3>
      {description && <p>{description}</p>}
      <span className={styles.products} data-scroll-x>
        {products.slice(0, PRODUCTS).map((product, index) => (
          <ActivityProduct key={index} product={product} />
        ))}
      </span>
    </button>
  )
}
