import { nav, type RouteArgs, StackEntry } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { openOrders } from '../openOrders'
import { deliveryTimeString } from './deliveryTimeString'

export class PaySuccessController {
  /** Set once: it doesn't move on while the page stays open. */
  readonly delivery: string
  private readonly page = find(StackEntry)

  constructor(readonly result: RouteArgs<'/product/pay_success'>) {
    this.delivery = deliveryTimeString(result.initOrder, result.channel)
  }

  /** To the order, which waits for its payment or shows what came of it. */
  openOrder() {
    return this.page.occupy(async () => {
      const orderNos = this.result.initOrder.orderList.map(({ orderNo }) => orderNo)
      if (!(await openOrders(this.page, orderNos))) nav.off(this.page, '/order/list', { type: 0 })
    })
  }
}
