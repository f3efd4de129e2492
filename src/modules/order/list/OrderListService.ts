import { computed } from 'mobx'
import { Apis } from '@/api/Apis'
import type { ListedOrder } from '@/api/records/order/ListedOrder'
import { onceEach } from '@/design/refresh/onceEach'
import { PagedList } from '@/design/refresh/PagedList'

const PAGE_SIZE = 10

/** One tab of the order list. */
export class OrderListService {
  readonly list: PagedList<ListedOrder>
  /** What the orders were searched for; null before the tab is first shown. */
  private searchName: string | null = null

  /** `type` is the status that the server filters by; 0 stands for all. */
  constructor(type: number) {
    this.list = new PagedList((page, options) =>
      Apis.orderInfoPage({ page, size: PAGE_SIZE, orderStatus: type, name: this.searchName ?? '' }, options),
    )
  }

  @computed get orderList(): ListedOrder[] {
    return onceEach(this.list.items)
  }

  /** For a tab in view: loads the orders that this text finds unless it has them. */
  loadSearchData(name: string) {
    if (name === this.searchName && this.list.state !== 'failed') return
    this.searchName = name
    void this.list.reload()
  }

  /** Whether one of its orders is like that; not while it is loading anew anyway. */
  shows(isWanted: (order: ListedOrder) => boolean) {
    return this.list.state !== 'reloading' && this.list.items.some(isWanted)
  }

  /** Something about the orders has changed. A tab that was never shown has none. */
  renew() {
    if (this.searchName !== null) void this.list.renew()
  }
}
