import { observer } from 'mobx-react-lite'
import type { BrandActivity } from '@/api/records/home/BrandActivity'
import { trimmedAmount } from '@/core/prices/amounts'
import { ownPrice } from '@/core/prices/ownPrice'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import lightning from '../pictures/home_lightning.svg'
import styles from './ActivityProduct.module.css'

interface Props {
  product: BrandActivity['products'][number]
}

/** A product on the card of its activity. */
export const ActivityProduct = observer(function ActivityProduct({ product }: Props) {
  return (
    <span className={styles.product}>
      <NetworkPicture src={product.albumPics[0]} eager className={styles.picture} />
      <span className={styles.price}>
        <small>价格</small>
        <img src={lightning} alt="" />
        <b>¥{trimmedAmount(ownPrice(product.maxPrice, product.memberPrice).amount)}</b>
      </span>
    </span>
  )
})
