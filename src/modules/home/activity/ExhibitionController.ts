import { observable, observableRef } from 'mobx'
import { Apis } from '@/api/Apis'
import type { ExhibitionDetailsVO } from '@/api/records/home/ExhibitionDetailsVO'
import type { ProductListVO } from '@/api/records/shop/ProductListVO'
import { Newest } from '@/platform/state/Newest'
import { PagedList } from '@/x_app_design/refresh/PagedList'

const PAGE_SIZE = 10

/** What is counted down to, by where the activity stands in its sale window. */
const WINDOWS: Record<number, { text: string; deadline?: 'gmtStart' | 'onlineGmtStart' | 'onlineGmtEnd' }> = {
  1: { text: '距结束还有', deadline: 'onlineGmtEnd' },
  2: { text: '距离开始还有', deadline: 'gmtStart' },
  3: { text: '距离开始还有', deadline: 'onlineGmtStart' },
  [-3]: { text: '距离开始还有', deadline: 'onlineGmtStart' },
  4: { text: '已结束' },
}

/** A brand activity with its products. */
export class ExhibitionController {
  @observableRef accessor details: ExhibitionDetailsVO | null = null
  @observable accessor hasFailed = false
  readonly productList: PagedList<ProductListVO> = new PagedList((page) =>
    Apis.mallProductPage({ page, size: PAGE_SIZE, exhibitionParkId: this.id, exhibitionParkType: 50 }),
  )
  private readonly newest = new Newest()

  constructor(private readonly id: string) {}

  onInit() {
    void this.initData()
  }

  /** Answers whether everything came. */
  async initData(): Promise<boolean> {
    this.hasFailed = false
    const products = this.productList.reload()
    try {
      this.details =
        (await this.newest.of(Apis.mallExhibitionParkDetails({ exhibitionId: this.id }))) ?? this.details
    } catch {
      this.hasFailed = true
      return false
    }
    return products
  }

  get statusText(): string {
    return WINDOWS[this.details?.venueStatus ?? 0]?.text ?? ''
  }

  /** In ms since 1970; 0 where there is nothing to wait for. */
  get deadline(): number {
    const { details } = this
    const key = WINDOWS[details?.venueStatus ?? 0]?.deadline
    return details && key ? details[key] : 0
  }
}
