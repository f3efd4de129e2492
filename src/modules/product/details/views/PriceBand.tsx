import { observer } from 'mobx-react-lite'
import type { ProductDetails } from '@/api/records/shop/ProductDetails'
import { plainAmount, splitAmount } from '@/core/prices/amounts'
import { useController } from '@/platform/registry'
import { ProductDetailsController } from '../ProductDetailsController'
import styles from './PriceBand.module.css'

/** The price and the stock, beside the name of the sale. */
export const PriceBand = observer(function PriceBand({ product }: { product: ProductDetails }) {
  const { price } = useController(ProductDetailsController)
  const [whole, decimals] = splitAmount(plainAmount(price.amount))
  return (
    <section className={styles.band}>
      <div>
        <p className={styles.price}>
          ¥ <b>{whole}</b>
          {decimals}
        </p>
        <p>还剩{product.inventory}件</p>
      </div>
      <h2 className={styles.venue}>
        <span>{product.exhibitionPark.name}</span>
      </h2>
    </section>
  )
})
