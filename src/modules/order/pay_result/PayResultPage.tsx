import { observer } from 'mobx-react-lite'
import type { PricedGroup, PricedOrder } from '@/api/records/order/PricedOrder'
import { plainAmount, sumOf, trimmedAmount } from '@/core/prices/amounts'
import { timeText } from '@/core/texts/dates'
import { GradientButton } from '@/design/button/GradientButton'
import { Card } from '@/design/form/Card'
import { FormRow } from '@/design/form/FormRow'
import { PageFrame } from '@/design/page/PageFrame'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { paidFor } from '../paidFor'
import { OrderDestination } from '../views/OrderDestination'
import { OrderNumber } from '../views/OrderNumber'
import { OrderProductRow } from '../views/OrderProductRow'
import { OutcomeView } from '../views/OutcomeView'
import { VenueTitle } from '../views/VenueTitle'
import { PayResultController } from './PayResultController'
import styles from './PayResultPage.module.css'

/** The look of an order that can still be paid. Its texts don't speak of a failure, even if this payment has failed. */
const unpaid = {
  picture: 'waits',
  title: '订单待支付',
  hint: '订单已为您保留，请尽快完成支付',
  button: '继续支付',
} as const
const looks = {
  paid: { picture: 'success', title: '下单成功', hint: null, button: null },
  cancelled: unpaid,
  failed: unpaid,
  unknown: {
    picture: 'waits',
    title: '支付结果确认中',
    hint: '支付结果异常，请稍后在订单中查看',
    button: '查看订单',
  },
  closed: { picture: 'closed', title: '订单已关闭', hint: '订单未付款，已经关闭', button: '查看订单' },
} as const

/** The result of a checkout. */
const PayResultPage = observer(function PayResultPage() {
  const controller = useController(PayResultController)
  const { initOrder, address } = controller.args
  const { picture, title, hint, button } = looks[controller.result]
  return (
    <PageFrame
      title=""
      padding={[0, 12, 20, 12]}
      footer={button && <GradientButton onPress={() => controller.openOrder()}>{button}</GradientButton>}
    >
      <OutcomeView picture={picture} title={title} hint={hint ?? controller.delivery} />
      <OrderDestination
        receiver={`${address.contact} ${address.phone}`}
        address={`${address.province} ${address.city} ${address.district}${address.address}`}
      />
      <Card className={styles.card}>
        {initOrder.orderList.map((order) => (
          <MallVenue key={order.orderNo} order={order} />
        ))}
        <Amounts order={initOrder} />
      </Card>
      <Summary order={initOrder} />
    </PageFrame>
  )
})

/** The products of one exhibition venue. */
const MallVenue = ({ order }: { order: PricedGroup }) => (
  <>
    <VenueTitle order={order} />
    {order.orderItemList.map((line, i) => (
      <OrderProductRow
        key={i}
        name={line.name}
        image={line.image}
        specs={line.skus}
        price={plainAmount(paidFor(line))}
      />
    ))}
  </>
)

function Amounts({ order }: { order: PricedOrder }) {
  const rows = {
    商品总额: plainAmount(order.productPrice),
    '运费 | 包邮活动': trimmedAmount(order.totalPostage),
    优惠券: trimmedAmount(order.couponPrice),
    活动减免: trimmedAmount(order.activityPrice),
    会员减免: trimmedAmount(order.memberPrice),
    ...(order.integralAmount > 0 && { 积分抵扣: trimmedAmount(order.integralAmount) }),
  }
  return (
    <div className={styles.rows}>
      {Object.entries(rows).map(([title, amount]) => (
        <FormRow key={title} title={title} value={`¥${amount}`} />
      ))}
      <FormRow
        title="应付"
        value={`¥${plainAmount(sumOf([order.totalPrice, order.totalPostage]))}`}
        className={styles.due}
      />
    </div>
  )
}

const Summary = ({ order }: { order: PricedOrder }) => (
  <Card className={styles.card}>
    <div className={styles.rows}>
      <OrderNumber>{order.orderList[0]?.orderNo ?? ''}</OrderNumber>
      <FormRow title="下单时间" value={timeText(order.createTime)} />
    </div>
  </Card>
)

export default definePage<'/product/pay_success'>({
  bind: (result) => lazyPut(PayResultController, () => new PayResultController(result)),
  view: PayResultPage,
})
