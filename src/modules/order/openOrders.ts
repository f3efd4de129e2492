import { Apis } from '@/api/Apis'
import type { CallOptions } from '@/api/Http'
import type { ListedOrder } from '@/api/records/order/ListedOrder'
import { Cart } from '@/core/cart/Cart'
import { nav, type OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { isPaid } from './status/isPaid'

/** More than anybody orders at a time, one for each exhibition venue. */
const NEWEST = 30

/** The orders just made under these numbers, as far as they are there. */
export async function loadOrders(orderNos: string[], options: CallOptions): Promise<ListedOrder[]> {
  const { list } = await Apis.orderInfoPage({ page: 1, size: NEWEST, orderStatus: 0 }, options)
  const orders = list.filter(({ orderNo }) => orderNos.includes(orderNo))
  // Nobody may have heard of the payment before.
  void find(Cart).removePaid(orders.filter(isPaid).flatMap(({ itemList }) => itemList))
  return orders
}

/** Leads from `page` to these orders, where they are paid and looked after. Answers whether there are any. */
export async function openOrders(page: OpenPage, orderNos: string[]): Promise<boolean> {
  const orders = await loadOrders(orderNos, { loading: true })
  const [first] = orders
  if (!first) return false
  const isUnpaid = orders.every(({ status }) => status === 'WAIT_FOR_PAY')
  if (orders.length === 1) nav.off(page, '/order/detail', { id: first.id })
  else nav.off(page, '/order/list', { type: isUnpaid ? 1 : 0 })
  return true
}
