import type { ListedOrder } from '@/api/records/order/ListedOrder'
import type { OrderState } from '@/api/records/order/OrderState'
import { readTime } from '@/platform/time/readTime'
import { isKept } from '../status/lineState'

/** What lists offer for an order. */
export const orderButtonTexts = {
  cancel: '取消订单',
  pay: '继续付款',
  refund: '申请退款',
  remind: '催发货',
  track: '查看物流',
  receive: '确认收货',
  evaluate: '评价',
}
export type OrderButton = keyof typeof orderButtonTexts

const VIRTUAL = 2

const buttons: Partial<Record<OrderState, OrderButton[]>> = {
  WAIT_FOR_PAY: ['cancel', 'pay'],
  WAIT_FOR_SEND: ['refund', 'remind'],
  PARTIAL_DELIVERY: ['refund', 'remind'],
  SHIPPED: ['track', 'receive'],
  WAIT_FOR_PICKUP: ['track', 'receive'],
  EXCHANGE_IN_PROGRESS: ['track', 'receive'],
  WAIT_FOR_COMMENT: ['track', 'evaluate'],
}

/** The others are about the goods: an order whose lines could not be read has only these. */
const WITHOUT_LINES: OrderButton[] = ['cancel', 'pay', 'remind']

/** What a button asks of the order beside its status. */
const isOffered: Partial<Record<OrderButton, (order: ListedOrder) => boolean>> = {
  refund: ({ status, expireTime, itemList }) =>
    itemList.some(isKept) && (status !== 'WAIT_FOR_SEND' || isPast(expireTime)),
  // The evaluation is about the first line.
  evaluate: ({ openEvaluate, itemList }) => openEvaluate && itemList.slice(0, 1).every(isKept),
}

/** What can be done with an order from a list. */
export function orderButtons(order: ListedOrder): OrderButton[] {
  if (isVirtual(order)) return []
  return (buttons[order.status] ?? []).filter(
    (button) =>
      (order.itemList.length > 0 || WITHOUT_LINES.includes(button)) && (isOffered[button]?.(order) ?? true),
  )
}

/** Nobody can send virtual goods, or take them back. */
export const isVirtual = ({ itemList }: Pick<ListedOrder, 'itemList'>) =>
  itemList.some(({ productType }) => productType === VIRTUAL)

/** A deadline that the server leaves out counts as over. */
export const isPast = (deadline: string) => !(readTime(deadline) >= Date.now())
