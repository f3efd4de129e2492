import type { PricedItem } from '@/api/records/order/PricedOrder'
import { plainAmount } from '@/core/prices/amounts'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import styles from './ConfirmOrderProduct.module.css'

export const ConfirmOrderProduct = ({ line }: { line: PricedItem }) => (
  <article className={styles.product}>
    <NetworkPicture src={line.image} eager ring className={styles.picture} />
    <div className={styles.texts}>
      <h3>{line.name}</h3>
      <p>{line.skus}</p>
      <footer>
        <b>¥{plainAmount(line.salesPrice)}</b>x{line.quantity}
      </footer>
    </div>
  </article>
)
