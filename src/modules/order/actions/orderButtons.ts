import type { ListedOrder } from '@/api/records/order/ListedOrder'
import type { OrderState } from '@/api/records/order/OrderState'
import { readTime } from '@/platform/time/readTime'
import { serverTime } from '@/platform/time/serverTime'
import { isKept } from '../status/lineState'

/** The buttons that lists show for an order. */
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

/** The buttons that work without the order's lines, which may be unreadable. */
const WITHOUT_LINES: OrderButton[] = ['cancel', 'pay', 'remind']

/** Further conditions for a button, besides the order's status. */
const isOffered: Partial<Record<OrderButton, (order: ListedOrder) => boolean>> = {
  refund: ({ status, expireTime, itemList }) =>
    itemList.some(isKept) && (status !== 'WAIT_FOR_SEND' || isPast(expireTime)),
  // The evaluation is saved for the first line, so that line mustn't be in a refund.
  evaluate: ({ openEvaluate, itemList }) => openEvaluate && itemList.slice(0, 1).every(isKept),
}

/** The buttons that a list shows for this order. */
export function orderButtons(order: ListedOrder): OrderButton[] {
  if (isVirtual(order)) return []
  return (buttons[order.status] ?? []).filter(
    (button) =>
      (order.itemList.length > 0 || WITHOUT_LINES.includes(button)) && (isOffered[button]?.(order) ?? true),
  )
}

/** Whether the order contains virtual goods, which can't be sent or returned. */
export const isVirtual = ({ itemList }: Pick<ListedOrder, 'itemList'>) =>
  itemList.some(({ productType }) => productType === VIRTUAL)

/** Whether a deadline is over. One that the server has left out counts as over. */
export const isPast = (deadline: string) => !(readTime(deadline) >= serverTime.now)
