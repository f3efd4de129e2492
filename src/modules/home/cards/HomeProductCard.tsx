import type { ListedProduct } from '@/api/records/shop/ListedProduct'
import addCart from '@/core/views/add_cart.svg'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { OwnPrice } from '@/core/views/OwnPrice'
import styles from './HomeProductCard.module.css'

interface Props {
  product: ListedProduct
  onTap: (product: ListedProduct) => void
  onAddCart: (product: ListedProduct) => void
}

/** A product in the endless lists of the home page. */
export function HomeProductCard({ product, onTap, onAddCart }: Props) {
  const { name, albumPics, sale, maxPrice, memberPrice } = product
  const promotions = [
    ['一口价', product.fixedPriceActivityName],
    ['优惠券', product.couponActivityName],
  ] as const
  return (
    <article className={styles.card}>
      <button type="button" className={styles.product} onClick={() => onTap(product)}>
        <NetworkPicture src={albumPics[0]} eager ring className={styles.picture} />
        <h3>{name}</h3>
        <p className={styles.sales}>已售{sale}件</p>
        {promotions.map(
          ([kind, text]) =>
            text && (
              <p key={kind} className={styles.promotion}>
                <b>{kind}</b>
                <span>{text}</span>
              </p>
            ),
        )}
        <span className={styles.price}>
          <OwnPrice price={maxPrice} memberPrice={memberPrice} size={20} />
        </span>
      </button>
      <button type="button" className={styles.add} aria-label="加入购物车" onClick={() => onAddCart(product)}>
        <img src={addCart} alt="" />
      </button>
    </article>
  )
}
