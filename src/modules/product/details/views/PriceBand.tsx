import type { ProductDetailsVO } from '@/api/records/shop/ProductDetailsVO'
import { plainAmount, splitAmount } from '@/core/common/texts'
import styles from './PriceBand.module.css'

/** The price and what is left, beside the name of the sale. */
export function PriceBand({ product }: { product: ProductDetailsVO }) {
  const [whole, decimals] = splitAmount(plainAmount(product.maxPrice))
  return (
    <section className={styles.band}>
      <div>
        <p className={styles.price}>
          ¥ <b>{whole}</b>
          {decimals}
        </p>
        <p>还剩{product.inventory}件</p>
      </div>
      <h2 className={styles.park}>
        <span>{product.exhibitionPark.name}</span>
      </h2>
    </section>
  )
}
