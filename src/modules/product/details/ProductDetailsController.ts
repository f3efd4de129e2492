import { computed } from 'mobx'
import { Apis } from '@/api/Apis'
import type { PriceReduction } from '@/api/records/order/PriceReduction'
import type { ProductSku } from '@/api/records/shop/ProductSku'
import { isSelling, SaleStatus } from '@/api/records/shop/saleStatusOf'
import { Dictionaries } from '@/core/dictionaries/Dictionaries'
import { ownPrice } from '@/core/prices/ownPrice'
import { LoginSession } from '@/core/session/LoginSession'
import { requireLogin } from '@/core/session/requireLogin'
import { toast } from '@/design/overlay/feedback'
import { Loaded } from '@/design/refresh/Loaded'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { clock } from '@/platform/time/clock'
import { orderChanges } from '../../order/orderChanges'
import { PosterDialog } from '../poster/PosterDialog'
import { DeliveryAddress } from '../purchase/DeliveryAddress'
import { PurchaseDialog } from '../purchase/PurchaseDialog'
import { skuPrice } from '../purchase/skuPrice'

const OPENS_LATER: number[] = [SaleStatus.notYet, SaleStatus.beforeOrders, SaleStatus.betweenWindows]
const GUARANTEES = [3, 6, 7] as const

export interface Guarantee {
  tag: (typeof GUARANTEES)[number]
  title: string
  content: string
}

/** The page of one product. */
export class ProductDetailsController {
  readonly delivery = new DeliveryAddress()

  private readonly page = find(OpenPage)
  readonly record = new Loaded(
    (options) => Apis.mallProductDetails({ id: this.id }, options),
    this.page.signal,
  )
  private readonly session = find(LoginSession)

  constructor(private readonly id: string) {}

  onInit() {
    const { signal } = this.page
    this.delivery.follow(this.session, this.page)
    // An order takes products from the stock, so the product loads again.
    orderChanges.follow(() => this.record.renew(), signal)
    void this.load()
  }

  load() {
    return this.record.reload()
  }

  get productDetails() {
    return this.record.value
  }

  /** The SKU that is bought unless the user chooses another: the first one in stock. null if all are sold out. */
  @computed get selectedSku(): ProductSku | null {
    return this.productDetails?.skuStockList.find(({ inventory }) => inventory > 0) ?? null
  }

  /**
   * Whether the product can be bought. The server tells it, and from then on the clock: the sale may open while the
   * page is shown.
   */
  @computed get isOnSale(): boolean {
    const venue = this.productDetails?.exhibitionPark
    if (!venue || venue.venueStatus === null) return false
    return !OPENS_LATER.includes(venue.venueStatus) || isSelling(venue, clock.now)
  }

  get price() {
    return this.selectedSku ? skuPrice(this.selectedSku) : ownPrice(this.productDetails?.maxPrice ?? 0, null)
  }

  /** The first coupon and the first fixed price reduction. */
  get coupons(): PriceReduction[] {
    const { couponList = [], fixedPriceList = [] } = this.productDetails?.exhibitionPark ?? {}
    return [...couponList.slice(0, 1), ...fixedPriceList.slice(0, 1)]
  }

  /** The shop's promises for this product, such as free returns. */
  @computed get guaranteeList(): Guarantee[] {
    const entries = find(Dictionaries).of('mallServiceTag')
    return (this.productDetails?.serviceTags ?? []).flatMap((value) => {
      const tag = GUARANTEES.find((known) => known === value)
      const entry = entries.find((one) => one.value === value)
      return tag && entry ? [{ tag, title: entry.name ?? '', content: entry.remark }] : []
    })
  }

  async chooseAddress() {
    if (this.session.isLoggedIn) await this.delivery.choose()
    else await requireLogin()
  }

  async openPurchase(isAddCart: boolean) {
    if (!this.selectedSku) return toast('该商品暂无库存，请选择其它商品')
    await PurchaseDialog.show(this.productDetails!.id, {
      purpose: isAddCart ? 'addCart' : 'pay',
      selectedSkuId: this.selectedSku.id,
      delivery: this.delivery,
    })
  }

  async showPoster() {
    if (!this.session.isLoggedIn) return void (await requireLogin())
    const { productDetails } = this
    if (!productDetails) return
    await PosterDialog.show(this.session.userInfo!, productDetails)
  }
}
