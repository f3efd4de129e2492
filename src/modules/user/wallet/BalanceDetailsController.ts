import { Apis } from '@/api/Apis'
import { PagedList } from '@/design/refresh/PagedList'

const PAGE_SIZE = 10

/** All changes of the user's balance, the latest first. */
export class BalanceDetailsController {
  readonly records = new PagedList((page, options) =>
    Apis.userBalanceDetailPage({ page, size: PAGE_SIZE }, options),
  )

  onInit() {
    void this.records.reload()
  }
}
