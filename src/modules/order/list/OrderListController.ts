import { observable } from 'mobx'
import * as z from 'zod/mini'
import type { ListedOrder } from '@/api/records/order/ListedOrder'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { isBehind, loadedCases, loadedOrders, orderChanges } from '../orderChanges'
import { OrderTab } from './OrderTab'

/** The tabs. The index of a tab is also the status by which the server filters. */
export const ORDER_TABS = ['全部', '待付款', '待发货', '待收货', '待评价'] as const

const Tab = z.object({ index: z.int().check(z.gte(0), z.lt(ORDER_TABS.length)) })
const SEARCH_PAUSE_MS = 300

/** The page with the user's orders in five tabs. The search looks in the shown tab. */
export class OrderListController {
  @observable accessor index: number
  @observable accessor searchText = ''
  readonly tabs = ORDER_TABS.map((_, type) => new OrderTab(type))

  private readonly page = find(OpenPage)
  private pause?: ReturnType<typeof setTimeout>

  constructor(type: number) {
    this.index = type in ORDER_TABS ? type : 0
  }

  onInit() {
    const { signal } = this.page
    this.page.keep(this, Tab)
    orderChanges.follow((...places) => this.renewTabs(places), signal)
    loadedOrders.follow(
      ({ id, status }) => this.renewIf((order) => order.id === id && order.status !== status),
      signal,
    )
    loadedCases.follow((afs) => this.renewIf((order) => isBehind(order, afs)), signal)
    this.load()
  }

  onClose() {
    clearTimeout(this.pause)
  }

  /** Shows a tab. It loads when it is shown for the first time, or when the search text has changed since. */
  select(index: number) {
    this.index = index
    this.load()
  }

  search(text: string) {
    this.searchText = text
    this.loadSoon()
  }

  /** Loads the tabs at these places again, if they have been shown before. */
  renewTabs(places: Iterable<number>) {
    for (const at of places) this.tabs[at]?.renew()
  }

  /**
   * If any tab shows an order that is out of date, all tabs load again, since the order may now belong to another one.
   */
  private renewIf(isOutdated: (order: ListedOrder) => boolean) {
    if (this.tabs.some((tab) => tab.shows(isOutdated))) this.renewTabs(ORDER_TABS.keys())
  }

  private load() {
    this.tabs[this.index]!.showOrdersWith(this.searchText)
  }

  /** Searches at once, then at most every 300 ms while the user types. The final text is always searched. */
  private loadSoon() {
    if (this.pause) return
    const text = this.searchText
    this.load()
    this.pause = setTimeout(() => {
      this.pause = undefined
      if (this.searchText !== text) this.loadSoon()
    }, SEARCH_PAUSE_MS)
  }
}
