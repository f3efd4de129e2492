import { Apis } from '@/api/Apis'
import type { RefundStatus } from '@/api/records/order/AfterSalesCase'
import { Loaded } from '@/design/refresh/Loaded'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { loadedCases } from '../orderChanges'

/** The messages of buyer, seller and platform about an order's refunds and returns. */
export class NegotiationHistoryController {
  private readonly page = find(OpenPage)
  readonly record = new Loaded(
    (options) => Apis.afsInfoNegotiateHistory({ orderId: this.orderId }, options),
    this.page.signal,
  )
  private status?: RefundStatus

  constructor(private readonly orderId: string) {}

  onInit() {
    // The page below this one goes on loading the refund or return. A new status there means that there are new
    // messages here.
    loadedCases.follow(({ status }) => {
      if (this.status !== status) void this.record.renew()
      this.status = status
    }, this.page.signal)
    void this.record.reload()
  }
}
