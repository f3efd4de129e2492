import { observer } from 'mobx-react-lite'
import type { ListedVenue } from '@/api/records/home/ListedVenue'
import { trimmedAmount } from '@/core/prices/amounts'
import { ownPrice } from '@/core/prices/ownPrice'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import lightning from '../pictures/home_lightning.svg'
import styles from './VenueProduct.module.css'

interface Props {
  product: ListedVenue['products'][number]
}

/** A product on the card of its venue. */
export const VenueProduct = observer(function VenueProduct({ product }: Props) {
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
