import { ChevronRight } from 'lucide-react'
import type { SalesProduct, SalesRanking } from '@/api/records/shop/SalesRanking'
import addCart from '@/core/views/add_cart.svg'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { OwnPrice } from '@/core/views/OwnPrice'
import { RankBadge } from '@/core/views/RankBadge'
import { Icon } from '@/design/icon/Icon'
import { Carousel } from '@/design/pager/Carousel'
import { NextFrame } from '@/design/refresh/NextFrame'
import styles from './RankingCard.module.css'

interface Props {
  ranking: SalesRanking
  onMoreTap: () => void
  onAddCart: (productId: string) => void
}

const MOST = 9
const PER_SLIDE = 3

/** The products of a category that sell best today, three to a page. */
export function RankingCard({ ranking, onMoreTap, onAddCart }: Props) {
  const products = ranking.products?.slice(0, MOST) ?? []
  return (
    <section className={styles.card}>
      <button type="button" className={styles.header} onClick={onMoreTap}>
        实时销量榜
        <Icon of={ChevronRight} size={14} weight={3} />
      </button>
      <p className={styles.sales}>今日销量{ranking.totalTodaySales}件</p>
      <div className={styles.slides}>
        <NextFrame>
          <Carousel
            count={Math.ceil(products.length / PER_SLIDE)}
            stayMs={8000}
            upright
            isFixed
            className={styles.pages}
          >
            {(slide) => (
              <ol className={styles.slide}>
                {products.slice(slide * PER_SLIDE, (slide + 1) * PER_SLIDE).map((product, row) => (
                  <Row
                    key={product.productId}
                    product={product}
                    rank={slide * PER_SLIDE + row + 1}
                    onAddCart={onAddCart}
                  />
                ))}
              </ol>
            )}
          </Carousel>
        </NextFrame>
      </div>
    </section>
  )
}

interface RowProps extends Pick<Props, 'onAddCart'> {
  product: SalesProduct
  rank: number
}

function Row({ product: { productId, name, albumPics, maxPrice, memberPrice }, rank, onAddCart }: RowProps) {
  return (
    <li className={styles.row}>
      <NetworkPicture src={albumPics} eager ring className={styles.picture} />
      <RankBadge rank={rank} className={styles.badge} />
      <div className={styles.texts}>
        <h4>{name}</h4>
        <div className={styles.price}>
          <OwnPrice price={maxPrice} memberPrice={memberPrice} size={14} />
          <button type="button" aria-label="加入购物车" onClick={() => onAddCart(productId)}>
            <img src={addCart} alt="" />
          </button>
        </div>
      </div>
    </li>
  )
}
