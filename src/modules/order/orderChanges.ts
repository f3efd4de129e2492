import { reaction } from 'mobx'
import type { AfterSalesCase } from '@/api/records/order/AfterSalesCase'
import type { OrderDetail } from '@/api/records/order/OrderDetail'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { News } from '@/platform/state/News'

/**
 * Told when the user's orders have changed. Pages that show orders or the ordered products then load again. The numbers
 * are the tabs of the order list that have changed: 0 all, 1 to be paid, 2 to be sent, 3 to be received, 4 to be
 * evaluated.
 */
export const orderChanges = new News<number[]>()

/** For a change that may concern any tab. */
export const ALL_TABS = [0, 1, 2, 3, 4]

// While the application was in the background, the seller may have done something, or the user on another phone.
reaction(
  () => lifecycle.isInFront,
  (isInFront) => isInFront && orderChanges.tell(...ALL_TABS),
)

/** Told whenever an order was loaded. If a list still shows an older status of it, the list loads again. */
export const loadedOrders = new News<[order: OrderDetail]>()

/** Told whenever a refund or return was loaded, for the same reason. */
export const loadedCases = new News<[afs: AfterSalesCase]>()

/** Whether an order shows an older status of this refund or return. */
export const isBehind = ({ itemList }: Pick<OrderDetail, 'itemList'>, { id, status }: AfterSalesCase) =>
  itemList.some(({ afs }) => afs?.id === id && afs.status !== status)
