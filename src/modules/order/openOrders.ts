import { Apis } from '@/api/Apis'
import { Cart } from '@/core/cart/Cart'
import { nav, type StackEntry } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { isPaid } from './status/isPaid'

/** More than anybody orders at a time, one for each exhibition park. */
const NEWEST = 30

/**
 * Leads from `page` to the orders just made under these numbers, where they are paid and looked after. Answers whether
 * there are any.
 */
export async function openOrders(page: StackEntry, orderNos: string[]): Promise<boolean> {
  const { list } = await Apis.orderInfoPage({ page: 1, size: NEWEST, orderStatus: 0 }, { loading: true })
  const orders = list.filter(({ orderNo }) => orderNos.includes(orderNo))
  const [first] = orders
  if (!first) return false
  // Nobody may have heard of the payment before.
  void find(Cart).removePaid(orders.filter(isPaid).flatMap(({ itemList }) => itemList))
  const isUnpaid = orders.every(({ status }) => status === 'WAIT_FOR_PAY')
  if (orders.length === 1) nav.off(page, '/order/detail', { id: first.id })
  else nav.off(page, '/order/list', { type: isUnpaid ? 1 : 0 })
  return true
}
