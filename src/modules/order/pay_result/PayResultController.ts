import { observable } from 'mobx'
import { nav, OpenPage, type RouteArgs } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { loadOrders, openOrders } from '../openOrders'
import { orderChanges } from '../orderChanges'
import type { PaymentResult } from '../payment/PaymentResult'
import { isPaid } from '../status/isPaid'
import { payAndDeliveryText } from './payAndDeliveryText'

export class PayResultController {
  /** The result of the payment. `closed` means that the order can't be paid any more. */
  @observable accessor result: PaymentResult | 'closed'
  /** The expected delivery. It is computed only once, so that it doesn't change while the page is open. */
  readonly delivery: string
  private readonly page = find(OpenPage)

  constructor(readonly args: RouteArgs<'/product/pay_success'>) {
    this.result = args.result
    this.delivery = payAndDeliveryText(args.initOrder, args.channel)
  }

  onInit() {
    void this.look()
    // Whoever has looked into the payment application meanwhile mustn't be asked to pay again.
    orderChanges.follow(() => this.look(), this.page.signal)
  }

  /** Opens the order, where the user can pay it or see its status. */
  openOrder() {
    return this.page.occupy(async () => {
      if (!(await openOrders(this.page, this.orderNos))) nav.off(this.page, '/order/list', { type: 0 })
    })
  }

  private get orderNos() {
    return this.args.initOrder.orderList.map(({ orderNo }) => orderNo)
  }

  /** Checks the orders again: the payment may have arrived late, or the orders have been closed. */
  private async look() {
    if (this.result === 'paid') return
    try {
      const orders = await loadOrders(this.orderNos, { quiet: true, signal: this.page.signal })
      if (!orders.length || orders.some(({ status }) => status === 'WAIT_FOR_PAY')) return
      this.result = orders.every(isPaid) ? 'paid' : 'closed'
    } catch (error) {
      console.warn('Asking for the orders of a payment:', error)
    }
  }
}
