import { Apis } from '@/api/Apis'
import type { ListedOrder } from '@/api/records/order/ListedOrder'
import { PagedList } from '@/design/refresh/PagedList'

const PAGE_SIZE = 10

/** One tab of the order list. */
export class OrderTab {
  readonly list: PagedList<ListedOrder>
  /** The search text of the loaded orders; null before the tab is first shown. */
  private searchName: string | null = null

  /** `type` is the status by which the server filters; 0 means all orders. */
  constructor(type: number) {
    this.list = new PagedList((page, options) =>
      Apis.orderInfoPage({ page, size: PAGE_SIZE, orderStatus: type, name: this.searchName ?? '' }, options),
    )
  }

  /** Runs when the tab is shown. Loads the orders that contain this text, unless they are there already. */
  showOrdersWith(name: string) {
    if (name === this.searchName && this.list.state !== 'failed') return
    // Orders that don't contain it mustn't stand under it, however long the answer takes.
    if (name !== this.searchName) this.list.clear()
    this.searchName = name
    void this.list.reload()
  }

  /**
   * Whether the tab shows an order that meets the condition. False while the tab is loading again, which will correct
   * it anyway.
   */
  shows(isWanted: (order: ListedOrder) => boolean) {
    return this.list.state !== 'reloading' && this.list.items.some(isWanted)
  }

  /** Loads the orders again, if the tab has been shown before. */
  renew() {
    if (this.searchName !== null) void this.list.renew()
  }
}
