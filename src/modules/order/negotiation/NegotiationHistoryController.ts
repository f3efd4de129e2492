import { Apis } from '@/api/Apis'
import type { RefundStatus } from '@/api/records/order/AfterSalesCase'
import { Loaded } from '@/design/refresh/Loaded'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { loadedCases } from '../orderChanges'

/** What buyer, seller and platform said about the refunds and returns of an order. */
export class NegotiationHistoryController {
  private readonly page = find(OpenPage)
  readonly record = new Loaded(
    (options) => Apis.afsInfoNegotiateHistory({ orderId: this.orderId }, options),
    this.page.signal,
  )
  private status?: RefundStatus

  constructor(private readonly orderId: string) {}

  onInit() {
    // The page of the case below goes on looking where it stands; with each step something is said.
    loadedCases.follow(({ status }) => {
      if (this.status !== status) void this.record.renew()
      this.status = status
    }, this.page.signal)
    void this.record.reload()
  }
}
