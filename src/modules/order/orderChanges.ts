import { reaction } from 'mobx'
import type { AfterSalesCase } from '@/api/records/order/AfterSalesCase'
import type { OrderDetail } from '@/api/records/order/OrderDetail'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { News } from '@/platform/state/News'

/**
 * Something has happened to the user's orders: pages that show them, or what they have bought, load anew. Names the
 * tabs of the order list that look different now: 0 all, 1 to be paid, 2 sent, 3 received, 4 evaluated.
 */
export const orderChanges = new News<number[]>()

/** For what may have changed anything. */
export const ALL_TABS = [0, 1, 2, 3, 4]

// While the application was away the seller went on, and the user may have taken another phone.
reaction(
  () => lifecycle.isInFront,
  (isInFront) => isInFront && orderChanges.tell(...ALL_TABS),
)

/** An order as it has just been loaded. It may have changed by itself, and a list may still show it as it was. */
export const loadedOrders = new News<[order: OrderDetail]>()

/** The same of a refund or return. */
export const loadedCases = new News<[afs: AfterSalesCase]>()

/** Whether an order still shows this refund or return as it was before. */
export const isBehind = ({ itemList }: Pick<OrderDetail, 'itemList'>, { id, status }: AfterSalesCase) =>
  itemList.some(({ afs }) => afs?.id === id && afs.status !== status)
