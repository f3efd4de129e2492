import { Headset, Share2 } from 'lucide-react'
import type { ReactNode } from 'react'
import { plainAmount } from '@/core/prices/amounts'
import type { ownPrice } from '@/core/prices/ownPrice'
import { Icon } from '@/design/icon/Icon'
import styles from './BuyBar.module.css'

interface Props {
  isOnSale: boolean
  /** Replaces the buttons until the sale opens. */
  startText: ReactNode
  isSoldOut: boolean
  price: ReturnType<typeof ownPrice>
  onPurchase: (isAddCart: boolean) => void
  onShare: () => void
  onCustomerService: () => void
}

/** The bar at the foot of a product's page: customer service, sharing, and the buttons to buy. */
export function BuyBar(props: Props) {
  return (
    <div className={styles.bar}>
      <button type="button" className={styles.tool} onClick={props.onCustomerService}>
        <Icon of={Headset} size={20} weight={1.7} />
        客服
      </button>
      <button type="button" className={styles.tool} onClick={props.onShare}>
        <Icon of={Share2} size={20} weight={1.7} />
        分享
      </button>
      <Purchase {...props} />
    </div>
  )
}

function Purchase({ isOnSale, startText, isSoldOut, price, onPurchase }: Props) {
  if (!isOnSale) return <p className={styles.start}>{startText}</p>
  if (isSoldOut) {
    return (
      <button type="button" className={styles.soldOut} disabled>
        暂无库存
      </button>
    )
  }
  return (
    <div className={styles.buttons}>
      <button type="button" onClick={() => onPurchase(true)}>
        加入购物车
      </button>
      <button
        type="button"
        onClick={() => onPurchase(false)}
        data-member={price.isMemberPrice ? '' : undefined}
      >
        {price.isMemberPrice && <span>会员价</span>}¥{plainAmount(price.amount)}
      </button>
    </div>
  )
}
