import type { OrderListVO } from '@/app/api/records/order/OrderListVO'
import type { OrderStatusEnum } from '@/app/api/records/order/OrderStatusEnum'
import { readTime } from '@/platform/time/readTime'

export type OrderButton = '取消订单' | '继续付款' | '申请退款' | '催发货' | '查看物流' | '确认收货' | '评价'

const VIRTUAL = 2

const buttons: Partial<Record<OrderStatusEnum, OrderButton[]>> = {
  WAIT_FOR_PAY: ['取消订单', '继续付款'],
  WAIT_FOR_SEND: ['申请退款', '催发货'],
  PARTIAL_DELIVERY: ['申请退款', '催发货'],
  SHIPPED: ['查看物流', '确认收货'],
  WAIT_FOR_PICKUP: ['查看物流', '确认收货'],
  EXCHANGE_IN_PROGRESS: ['查看物流', '确认收货'],
  WAIT_FOR_COMMENT: ['查看物流', '评价'],
}

/** The others are about the goods: an order whose lines could not be read has only these. */
const WITHOUT_LINES: OrderButton[] = ['取消订单', '继续付款', '催发货']

/** What a button asks of the order beside its status. */
const isOffered: Partial<Record<OrderButton, (order: OrderListVO) => boolean>> = {
  申请退款: ({ status, expireTime, itemList }) =>
    status !== 'WAIT_FOR_SEND' ||
    (isPast(expireTime) && itemList[0]?.afs?.status !== 'WAIT_FOR_BUSINESS_APPROVED'),
  评价: ({ openEvaluate, itemList }) => openEvaluate && !hasOpenCase(itemList),
}

/** What can be done with an order from a list. */
export function orderButtons(order: OrderListVO): OrderButton[] {
  if (isVirtual(order)) return []
  return (buttons[order.status] ?? []).filter(
    (button) =>
      (order.itemList.length > 0 || WITHOUT_LINES.includes(button)) && (isOffered[button]?.(order) ?? true),
  )
}

/** Nobody can send virtual goods, or take them back. */
export const isVirtual = ({ itemList }: Pick<OrderListVO, 'itemList'>) =>
  itemList.some(({ productType }) => productType === VIRTUAL)

/** The case of the first line stands for the whole order. */
export const hasOpenCase = ([first]: OrderListVO['itemList']) =>
  Boolean(first?.afs) && first!.afs!.status !== 'CLOSE'

/** A deadline that the server leaves out counts as over. */
export const isPast = (deadline: string) => !(readTime(deadline) >= Date.now())
