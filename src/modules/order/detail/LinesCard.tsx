import { observer } from 'mobx-react-lite'
import type { OrderedProduct } from '@/api/records/order/OrderedProduct'
import { fixedAmount, plainAmount, totalOf } from '@/core/prices/amounts'
import { Card } from '@/design/form/Card'
import { FormRow } from '@/design/form/FormRow'
import { TagLabel } from '@/design/tag/TagLabel'
import { Divider } from '@/design/text/Divider'
import { useController } from '@/platform/registry'
import { lineState } from '../status/lineState'
import { OrderProductRow } from '../views/OrderProductRow'
import styles from './LinesCard.module.css'
import { OrderDetailController } from './OrderDetailController'

/** The ordered products and what they cost. */
export const LinesCard = observer(function LinesCard() {
  const controller = useController(OrderDetailController)
  const order = controller.order!
  const reductions = {
    优惠券: order.couponAmount,
    会员金额: order.memberAmount,
    积分抵扣: order.integration,
  }
  return (
    <Card gap={15}>
      {order.itemList.map((line, i) => (
        <OrderProductRow
          key={i}
          image={line.image}
          name={line.name}
          specs={`${line.specs}*${line.quantity}`}
          price={fixedAmount(totalOf(line.salesPrice, line.quantity))}
          trailing={<AfterSales line={line} />}
          onPress={() => controller.onLineTap(line)}
        />
      ))}
      <Divider />
      <FormRow title="商品总额" value={`¥${plainAmount(order.totalAmount)}`} />
      <FormRow title="运费 | 包邮活动" value={`¥${plainAmount(order.freightAmount)}`} />
      {Object.entries(reductions).map(([title, amount]) => (
        <FormRow
          key={title}
          title={title}
          value={<span className={styles.reduction}>¥{plainAmount(amount)}</span>}
        />
      ))}
      <FormRow title={<b>应付</b>} value={<b className={styles.due}>¥{plainAmount(order.payAmount)}</b>} />
    </Card>
  )
})

const AfterSales = observer(function AfterSales({ line }: { line: OrderedProduct }) {
  const controller = useController(OrderDetailController)
  if (controller.order!.type === 'MEMBER_PRIVILEGE') return null
  const state = lineState(line)
  if (state !== 'kept') {
    return <span className={styles.refund}>{state === 'refunded' ? '退款成功' : '退款中'}</span>
  }
  if (controller.status !== 'signedFor') return null
  return (
    <TagLabel
      background="var(--color-page)"
      radius={14}
      className={styles.apply}
      onPress={() => controller.applyForRefund('', line)}
    >
      申请售后
    </TagLabel>
  )
})
