import { AfsVO } from '@/api/records/order/AfsVO'
import type { OrderItemVO } from '@/api/records/order/OrderItemVO'
import type { OrderListVO } from '@/api/records/order/OrderListVO'
import type { OrderStatusEnum } from '@/api/records/order/OrderStatusEnum'
import { sumOf } from '@/core/prices/amounts'
import { nav } from '@/platform/navigation'
import { isKept, lineState } from '../status/lineState'

const UNSENT: OrderStatusEnum[] = ['WAIT_FOR_SEND', 'PARTIAL_DELIVERY']

type Order = Pick<OrderListVO, 'id' | 'status' | 'freightAmount' | 'itemList'>

/**
 * Opens the application for giving back lines of an order, as a rule all that the buyer still has. Without a `type` he
 * chooses there.
 */
export function openRefundApply(
  order: Order,
  type: 'REFUND' | '' = '',
  lines: OrderItemVO[] = order.itemList.filter(isKept),
) {
  const isCalledOff =
    UNSENT.includes(order.status) &&
    order.itemList.every((line) => lines.includes(line) || lineState(line) === 'refunded')
  const paid = lines.map(({ realAmount }) => realAmount)
  const model = AfsVO.parse({
    orderId: order.id,
    type,
    itemList: lines.map((line) => ({ ...line, refundAmount: line.realAmount })),
    // Nobody has carried anything yet.
    applyOperateAmount: sumOf(isCalledOff ? [...paid, order.freightAmount] : paid),
  })
  return nav.to('/order/refund_apply', { model })
}
