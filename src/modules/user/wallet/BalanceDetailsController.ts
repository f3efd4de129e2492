import { Apis } from '@/api/Apis'
import type { BalanceMovement } from '@/api/records/user/BalanceMovement'
import { PagedList } from '@/design/refresh/PagedList'

const PAGE_SIZE = 10

/** All changes of the user's balance, the latest first. */
export class BalanceDetailsController {
  readonly records = new PagedList(async (page, options) => {
    const answer = await Apis.userBalanceDetailPage({ page, size: PAGE_SIZE }, options)
    return { ...answer, list: numbered(answer.list) }
  })

  onInit() {
    void this.records.reload()
  }
}

/** The server names no ids. What looks alike on one page, such as two refunds of the same second, is counted. */
function numbered(movements: BalanceMovement[]) {
  const looks = movements.map((movement) => Object.values(movement).join())
  return movements.map((movement, at) => {
    const count = looks.slice(0, at).filter((look) => look === looks[at]).length
    return { ...movement, id: `${looks[at]} ${count}` }
  })
}
