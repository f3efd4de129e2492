import { Apis } from '@/api/Apis'
import type { ListedProduct } from '@/api/records/shop/ListedProduct'
import { SaleStatus } from '@/api/records/shop/saleStatusOf'
import { Loaded } from '@/design/refresh/Loaded'
import { PagedList } from '@/design/refresh/PagedList'
import { retries } from '@/design/refresh/retries'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

const PAGE_SIZE = 10

/** The countdown's label and its moment, for each state of the sale. */
const WINDOWS: Record<number, { text: string; deadline?: 'gmtStart' | 'onlineGmtStart' | 'onlineGmtEnd' }> = {
  [SaleStatus.selling]: { text: '距结束还有', deadline: 'onlineGmtEnd' },
  [SaleStatus.notYet]: { text: '距离开始还有', deadline: 'gmtStart' },
  [SaleStatus.beforeOrders]: { text: '距离开始还有', deadline: 'onlineGmtStart' },
  [SaleStatus.betweenWindows]: { text: '距离开始还有', deadline: 'onlineGmtStart' },
  [SaleStatus.over]: { text: '已结束' },
}

/** A venue with its products. */
export class VenueController {
  private readonly page = find(OpenPage)
  readonly record = new Loaded(
    (options) => Apis.mallExhibitionParkDetails({ exhibitionId: this.id }, options),
    this.page.signal,
  )
  readonly productList: PagedList<ListedProduct> = new PagedList((page, options) =>
    Apis.mallProductPage(
      { page, size: PAGE_SIZE, exhibitionParkId: this.id, exhibitionParkType: 50 },
      options,
    ),
  )

  constructor(private readonly id: string) {}

  onInit() {
    // The page shows the products only below the venue. If both have failed, both are asked for again.
    retries.follow(() => this.productList.retry(), this.page.signal)
    void this.load()
  }

  /** Loads the venue and its products. Answers whether both came. */
  async load(): Promise<boolean> {
    const loads = await Promise.all([this.record.reload(), this.productList.reload()])
    return loads.every(Boolean)
  }

  get details() {
    return this.record.value
  }

  get statusText(): string {
    return WINDOWS[this.details?.venueStatus ?? 0]?.text ?? ''
  }

  /** The moment that the countdown ends, in ms since 1970; 0 if there is none. */
  get deadline(): number {
    const { details } = this
    const key = WINDOWS[details?.venueStatus ?? 0]?.deadline
    return details && key ? details[key] : 0
  }
}
