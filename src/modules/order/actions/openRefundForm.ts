import { AfterSalesCase } from '@/api/records/order/AfterSalesCase'
import type { ListedOrder } from '@/api/records/order/ListedOrder'
import type { OrderedProduct } from '@/api/records/order/OrderedProduct'
import type { OrderState } from '@/api/records/order/OrderState'
import { sumOf } from '@/core/prices/amounts'
import { nav } from '@/platform/navigation'
import { paidFor } from '../paidFor'
import { isKept, lineState } from '../status/lineState'

const UNSENT: OrderState[] = ['WAIT_FOR_SEND', 'PARTIAL_DELIVERY']

type Order = Pick<ListedOrder, 'id' | 'status' | 'freightAmount' | 'itemList'>

/**
 * Opens the form for a refund or return. It concerns all lines that the buyer still has, unless `lines` names others.
 * Without a `type` the buyer chooses it in the form.
 */
export function openRefundForm(
  order: Order,
  type: 'REFUND' | '' = '',
  lines: OrderedProduct[] = order.itemList.filter(isKept),
) {
  const isCalledOff =
    UNSENT.includes(order.status) &&
    order.itemList.every((line) => lines.includes(line) || lineState(line) === 'refunded')
  const paid = lines.map(paidFor)
  const model = AfterSalesCase.parse({
    orderId: order.id,
    type,
    itemList: lines.map((line) => ({ ...line, refundAmount: paidFor(line) })),
    // If nothing was sent yet and the whole order is cancelled, the postage is refunded too.
    applyOperateAmount: sumOf(isCalledOff ? [...paid, order.freightAmount] : paid),
  })
  return nav.to('/order/refund_apply', { model })
}
