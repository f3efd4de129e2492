import { CircleCheck, CircleX, Clock } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Icon } from '@/design/icon/Icon'
import { clock } from '@/platform/time/clock'
import { lengthText } from '@/platform/time/lengthText'
import type { OrderStatus } from '../status/OrderStatus'
import styles from './OrderStatusBanner.module.css'

interface Look {
  icon: typeof Clock
  /** The text below the title. A function gets the time until the deadline in ms; without one there is no text. */
  hint: string | ((left: number) => string)
}

const looks: Record<OrderStatus, Look> = {
  pendingPayment: { icon: Clock, hint: (left) => `剩余${lengthText(left / 1000, 'h:mm:ss')} 自动关闭订单` },
  pendingShipment: { icon: Clock, hint: '卖家正在准备商品，请耐心等待' },
  sellerShipped: {
    icon: Clock,
    hint: (left) => `剩余${lengthText(left / 1000, 'd天h时mm分ss秒')} 自动确认收货`,
  },
  signedFor: { icon: CircleCheck, hint: '写评论分享你的购物心情吧' },
  transactionClosed: { icon: CircleX, hint: '再逛逛，下一件一定是有缘份的宝贝～' },
}

interface Props {
  status: OrderStatus
  /** The name that the server gives to the status. */
  title: string
  deadline: number | null
}

/** The status of an order, and how long it lasts. */
export const OrderStatusBanner = ({ status, title, deadline }: Props) => (
  <section className={styles.banner} data-status={status}>
    <h2>
      <Icon of={looks[status].icon} size={22} weight={1.8} />
      {title}
    </h2>
    <Hint status={status} deadline={deadline} />
  </section>
)

/** A component of its own, because it is drawn again every second. */
const Hint = observer(function Hint({ status, deadline }: Omit<Props, 'title'>) {
  const { hint } = looks[status]
  if (typeof hint === 'string') return <p>{hint}</p>
  return deadline !== null && <p>{hint(deadline - clock.now)}</p>
})
