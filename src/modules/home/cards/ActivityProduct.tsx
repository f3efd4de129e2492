import type { BrandActivityModel } from '@/api/records/home/BrandActivityModel'
import { trimmedAmount } from '@/core/common/texts'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import lightning from '../pictures/home_lightning.svg'
import styles from './ActivityProduct.module.css'

/** A product on the card of its activity, with what members pay. */
export function ActivityProduct({ product }: { product: BrandActivityModel['products'][number] }) {
  return (
    <span className={styles.product}>
      <NetworkPicture src={product.albumPics[0]} eager className={styles.picture} />
      <span className={styles.price}>
        <small>价格</small>
        <img src={lightning} alt="" />
        <b>¥{trimmedAmount(product.memberPrice)}</b>
      </span>
    </span>
  )
}
