import type { BrandActivity } from '@/api/records/home/BrandActivity'
import { nav } from '@/platform/navigation'
import { ActivityProduct } from './ActivityProduct'
import styles from './HalfActivity.module.css'

interface Props {
  activity: BrandActivity
  showDescription: boolean
}

const PRODUCTS = 2

/** A brand activity over half the width of the page. */
export function HalfActivity({ activity, showDescription }: Props) {
  const { id, name, description, products } = activity
  return (
    <button type="button" className={styles.card} onClick={() => id && nav.to('/activity/detail', { id })}>
      <h3>{name}</h3>
      {showDescription && <p>{description}</p>}
      <span className={styles.products} data-scroll-x>
        {products.slice(0, PRODUCTS).map((product, index) => (
          <ActivityProduct key={index} product={product} />
        ))}
      </span>
    </button>
  )
}
