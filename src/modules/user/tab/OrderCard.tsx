/*
 * Shows the stages of an order as buttons, with a link to all orders above them. Every one of them
 * goes through `open`, which passes the page a `type` for its first tab. The card shows no numbers
 * and loads nothing.
 */
import { Card } from '@/design/form/Card'
import { FormRow } from '@/design/form/FormRow'
import { nav } from '@/platform/navigation'
import head from './head.module.css'
import styles from './OrderCard.module.css'
import toBeEvaluated from './pictures/user_to_be_evaluated.svg'
import toBePay from './pictures/user_to_be_pay.svg'
import toBeReceipt from './pictures/user_to_be_receipt.svg'
import toBeRefund from './pictures/user_to_be_refund.svg'
import toBeShipment from './pictures/user_to_be_shipment.svg'

/** The links of the card. `type` is the tab that the page with the orders shows first. */
const orderItems = [
  { title: '待付款', type: 1, icon: toBePay, route: '/order/list' },
  { title: '待发货', type: 2, icon: toBeShipment, route: '/order/list' },
  { title: '待收货', type: 3, icon: toBeReceipt, route: '/order/list' },
  { title: '待评价', type: 4, icon: toBeEvaluated, route: '/order/list' },
  { title: '售后', type: 5, icon: toBeRefund, route: '/order/refund_list' },
] as const

/** The links to the user's orders. */
export const OrderCard = () => (
  <Card>
    <div className={head.row}>
      <h2>我的订单</h2>
      <FormRow value="全部订单" arrow onPress={() => open('/order/list', 0)} />
    </div>
    <div className={styles.items}>
      {orderItems.map(({ title, type, icon, route }) => (
        <button key={title} type="button" onClick={() => open(route, type)}>
          <img src={icon} alt="" />
          {title}
        </button>
      ))}
    </div>
  </Card>
)

/**
 * "待收货" opens `/order/list` with type 3, "售后" opens `/order/refund_list` with type 5, and the link
 * to all orders uses type 0. The type of `route` is derived from `orderItems`, so only routes
 * listed there are accepted. Within this module the name hides the browser's global `open`.
 */
const open = (route: (typeof orderItems)[number]['route'], type: number) => nav.to(route, { type })
