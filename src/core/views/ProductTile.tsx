import type { ListedProduct } from '@/api/records/shop/ListedProduct'
import { nav } from '@/platform/navigation'
import { NetworkPicture } from './NetworkPicture'
import { OwnPrice } from './OwnPrice'
import styles from './ProductTile.module.css'

/** A product in a list of two columns, with the way to its page. */
export function ProductTile({ product }: { product: ListedProduct }) {
  const { id, name, albumPics, sale, maxPrice, memberPrice } = product
  return (
    <button type="button" className={styles.card} onClick={() => nav.to('/product', { id })}>
      <NetworkPicture src={albumPics[0]} eager ring className={styles.picture} />
      <h3>{name}</h3>
      <p className={styles.row}>
        <OwnPrice price={maxPrice} memberPrice={memberPrice} />
        <span>已售{sale}件</span>
      </p>
    </button>
  )
}
