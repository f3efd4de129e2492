import { Apis } from '@/api/Apis'
import type { BalanceMovement } from '@/api/records/user/BalanceMovement'
import { PagedList } from '@/design/refresh/PagedList'

const PAGE_SIZE = 10

/** All changes of the user's balance, the latest first. */
export class BalanceDetailsController {
  readonly records = new PagedList<BalanceMovement>(
    (page, options) => Apis.userBalanceDetailPage({ page, size: PAGE_SIZE }, options),
    // Without a number, two gifts of the same second look alike and are two all the same.
    { idOf: (movement) => movement.bizOrderNo && Object.values(movement).join() },
  )

  onInit() {
    void this.records.reload()
  }
}
