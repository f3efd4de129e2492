import { observable } from 'mobx'
import { nav, OpenPage, type RouteArgs } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { loadOrders, openOrders } from '../openOrders'
import type { PaymentResult } from '../payment/PaymentResult'
import { isPaid } from '../status/isPaid'
import { deliveryTimeString } from './deliveryTimeString'

export class PaySuccessController {
  /** `closed`: nobody can pay any more. */
  @observable accessor result: PaymentResult | 'closed'
  /** Set once: it doesn't move on while the page stays open. */
  readonly delivery: string
  private readonly page = find(OpenPage)

  constructor(readonly args: RouteArgs<'/product/pay_success'>) {
    this.result = args.result
    this.delivery = deliveryTimeString(args.initOrder, args.channel)
  }

  onInit() {
    if (this.result === 'paid') return
    this.look().catch((error) => console.warn('Asking for the orders of a payment:', error))
  }

  /** To the order, which waits for its payment or shows what came of it. */
  openOrder() {
    return this.page.occupy(async () => {
      if (!(await openOrders(this.page, this.orderNos))) nav.off(this.page, '/order/list', { type: 0 })
    })
  }

  private get orderNos() {
    return this.args.initOrder.orderList.map(({ orderNo }) => orderNo)
  }

  /** While somebody was in the payment app the payment may have arrived after all, or the order have closed. */
  private async look() {
    const orders = await loadOrders(this.orderNos, { quiet: true, signal: this.page.signal })
    if (!orders.length || orders.some(({ status }) => status === 'WAIT_FOR_PAY')) return
    this.result = orders.every(isPaid) ? 'paid' : 'closed'
  }
}
