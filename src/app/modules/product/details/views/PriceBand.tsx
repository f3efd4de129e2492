/*
 * Shows a product's price and remaining stock next to the name of its exhibition park.
 */
import type { ProductDetailsVO } from '@/app/api/records/shop/ProductDetailsVO'
import { plainAmount } from '@/app/core/common/texts'
import { PriceText } from '@/app/core/views/PriceText'
import styles from './PriceBand.module.css'

/** The price and what is left, beside the name of the sale. */
export function PriceBand({ product }: { product: ProductDetailsVO }) {
  // The amount comes from `maxPrice`, made into text by `plainAmount`; the stock is printed as the
  // record has it.
  return (
    <section className={styles.band}>
      <div>
        <PriceText size={28} smallSize={15} className={styles.price}>
          {plainAmount(product.maxPrice)}
        </PriceText>
        <p>还剩{product.inventory}件</p>
      </div>
      <h2 className={styles.park}>
        <span>{product.exhibitionPark.name}</span>
      </h2>
    </section>
  )
}
