import { Apis } from '@/api/Apis'
import type { CallOptions } from '@/api/Http'
import type { ListedOrder } from '@/api/records/order/ListedOrder'
import { Cart } from '@/core/cart/Cart'
import { nav, type OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { isPaid } from './status/isPaid'

/** The number of orders to look through. A checkout makes one order for each exhibition venue, which is far fewer. */
const NEWEST = 30

/** Finds the orders with these numbers among the newest ones. Those that don't exist are left out. */
export async function loadOrders(orderNos: string[], options: CallOptions): Promise<ListedOrder[]> {
  // Somebody else may be signed in by the time the answer comes.
  const cart = find(Cart)
  const { list } = await Apis.orderInfoPage({ page: 1, size: NEWEST, orderStatus: 0 }, options)
  const orders = list.filter(({ orderNo }) => orderNos.includes(orderNo))
  // The answer may be the first news that these orders are paid, so their products leave the cart now.
  void cart.removePaid(orders.filter(isPaid))
  return orders
}

/** Replaces `page` with these orders, where the user can pay or follow them. Answers false if none of them exists. */
export async function openOrders(page: OpenPage, orderNos: string[]): Promise<boolean> {
  const orders = await loadOrders(orderNos, { loading: true })
  const [first] = orders
  if (!first) return false
  const isUnpaid = orders.every(({ status }) => status === 'WAIT_FOR_PAY')
  if (orders.length === 1) nav.off(page, '/order/detail', { id: first.id })
  else nav.off(page, '/order/list', { type: isUnpaid ? 1 : 0 })
  return true
}
