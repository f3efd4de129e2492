import { Flame } from 'lucide-react'
import { plainAmount } from '@/core/prices/amounts'
import addCart from '@/core/views/add_cart.svg'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { OwnPrice } from '@/core/views/OwnPrice'
import { RankBadge } from '@/core/views/RankBadge'
import { Icon } from '@/design/icon/Icon'
import { TagLabel } from '@/design/tag/TagLabel'
import { nav } from '@/platform/navigation'
import { addToCart } from '../purchase/addToCart'
import styles from './ProductRow.module.css'

interface Props {
  id: string
  name: string
  image: string | undefined
  sale: number
  originalPrice: number | null
  maxPrice: number | null
  memberPrice: number | null
  fixedPriceActivityName?: string | null
  couponActivityName?: string | null
  /** The product's place in a ranking, counted from 0. The first ten have a badge. */
  rankIndex?: number
  /** In a ranking, the number of pieces sold today. */
  todaySales?: number | null
}

/** A product in a list. A tap opens its page, its cart icon the sheet to buy it. It needs a white page. */
export function ProductRow(props: Props) {
  const { id, name, image, sale, originalPrice, maxPrice, memberPrice } = props
  const { fixedPriceActivityName, couponActivityName, rankIndex, todaySales } = props
  return (
    <article className={styles.row}>
      <button type="button" className={styles.product} onClick={() => nav.to('/product', { id })}>
        <NetworkPicture src={image} eager className={styles.picture} />
        {rankIndex !== undefined && rankIndex < 10 && (
          <RankBadge rank={rankIndex + 1} className={styles.badge} />
        )}
        <span className={styles.texts}>
          {typeof todaySales === 'number' && (
            <span className={styles.today}>
              <Icon of={Flame} size={16} filled />
              今日热销{todaySales}件
            </span>
          )}
          <h3>{name}</h3>
          {fixedPriceActivityName && <span className={styles.fixedPrice}>{fixedPriceActivityName}</span>}
          <span className={styles.sale}>已售{sale}</span>
          {couponActivityName && (
            <TagLabel outline className={styles.coupon}>
              {couponActivityName}
            </TagLabel>
          )}
          <span className={styles.prices}>
            <OwnPrice price={maxPrice} memberPrice={memberPrice} />
            {originalPrice ? <s>¥{plainAmount(originalPrice)}</s> : null}
          </span>
        </span>
      </button>
      <button type="button" className={styles.add} aria-label="加入购物车" onClick={() => addToCart(id)}>
        <img src={addCart} alt="" />
      </button>
    </article>
  )
}
