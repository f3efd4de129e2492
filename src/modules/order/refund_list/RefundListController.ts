/*
 * Keeps the paged list of refunds and returns in step with what happens elsewhere, by following
 * two channels from before the first load until the page's signal ends them.
 */
import { Apis } from '@/api/Apis'
import type { AfterSalesCase } from '@/api/records/order/AfterSalesCase'
import { PagedList } from '@/design/refresh/PagedList'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { loadedCases, orderChanges } from '../orderChanges'

const PAGE_SIZE = 10

/** All refunds and returns of the user. */
export class RefundListController {
  readonly list = new PagedList<AfterSalesCase>((page, options) =>
    Apis.afsInfoSearch({ page, size: PAGE_SIZE }, options),
  )
  private readonly page = find(OpenPage)

  onInit() {
    const { signal } = this.page
    orderChanges.follow(() => this.list.renew(), signal)
    loadedCases.follow(({ id, status }) => {
      // A loaded case renews the list only if it is listed with another status, for example
      // WAIT_FOR_RETURN here and SUCCESS there.
      if (this.list.items.some((afs) => afs.id === id && afs.status !== status)) void this.list.renew()
    }, signal)
    void this.list.reload()
  }
}
