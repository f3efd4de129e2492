import type { ProductItem } from '@/api/records/shop/PricedCart'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { useController } from '@/platform/registry'
import { CartController } from '../CartController'
import styles from './card.module.css'

export function InvalidHeader({ count }: { count: number }) {
  const cart = useController(CartController)
  return (
    <header className={styles.head}>
      <div className={styles.venue}>
        <h2>失效商品({count})</h2>
        <button type="button" className={styles.clear} onClick={() => cart.removeInvalid()}>
          清空已实效商品
        </button>
      </div>
    </header>
  )
}

/** A line that can't be bought any more. */
export function InvalidItem({ item, isLast }: { item: ProductItem; isLast: boolean }) {
  return (
    <div className={styles.line} data-last={isLast ? '' : undefined}>
      <div className={styles.item}>
        <span className={styles.ring} />
        <span className={styles.veiled}>
          <NetworkPicture src={item.image} eager className={styles.picture} />
          <em>已失效</em>
        </span>
        <div className={styles.texts}>
          <h3>{item.name}</h3>
        </div>
      </div>
    </div>
  )
}
