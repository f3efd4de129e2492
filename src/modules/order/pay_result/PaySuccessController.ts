import type { RouteArgs } from '@/platform/navigation'
import { deliveryTimeString } from './deliveryTimeString'

export class PaySuccessController {
  /** Set once: it doesn't move on while the page stays open. */
  readonly delivery: string

  constructor(readonly result: RouteArgs<'/product/pay_success'>) {
    this.delivery = deliveryTimeString(result.initOrder, result.channel)
  }
}
