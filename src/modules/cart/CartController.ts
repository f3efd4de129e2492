import { computed, observable, observableRef, reaction, when } from 'mobx'
import { Apis } from '@/api/Apis'
import type { PricedCart } from '@/api/records/shop/PricedCart'
import type { UserAddress } from '@/api/records/user/UserAddress'
import { Cart } from '@/core/cart/Cart'
import { sumOf } from '@/core/prices/amounts'
import { LoginSession } from '@/core/session/LoginSession'
import { toast } from '@/design/overlay/feedback'
import { whileLoading } from '@/design/overlay/whileLoading'
import { retries } from '@/design/refresh/retries'
import { eachView, nav, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { Newest } from '@/platform/state/Newest'
import { pause } from '@/platform/time/pause'
import { DeliveryAddress } from '../product/purchase/DeliveryAddress'
import { PurchaseDialog } from '../product/purchase/PurchaseDialog'
import { type CartRow, type CartVenue, pairLines } from './pairLines'

const FRAME_MS = 20

/** The cart, which this device keeps, with the server's prices. */
export class CartController {
  /** The last prices that arrived; null until the first ones are there. */
  @observableRef accessor pricedCart: PricedCart | null = null
  /** Whether `pricedCart` has the prices of the cart's present content. */
  @observable accessor state: 'pricing' | 'priced' | 'failed' = 'pricing'
  /** The error of the last pricing that failed. */
  @observableRef accessor failure: unknown = null

  private readonly session = find(LoginSession)
  private readonly page = find(OpenPage)
  private readonly newest = new Newest()
  private readonly delivery = new DeliveryAddress()
  @observableRef private accessor priced: CartVenue[] = []
  private isCheckingOut = false

  onInit() {
    const { signal } = this.page
    this.delivery.follow(this.session, this.page)
    retries.follow(() => this.state === 'failed' && this.loadPrices(), signal)
    reaction(
      () => this.cart.revision,
      (revision) => (revision ? this.loadPrices() : this.take(null)),
      { fireImmediately: true, signal },
    )
    // While the page was covered, products may have sold out or changed their price. Checkout may just have told the
    // user so.
    eachView(this.page, () => this.pricedCart && this.loadPrices({ quiet: true }))
  }

  /** Looked up each time: another user has another cart, and this page stays when the user changes. */
  private get cart() {
    return find(Cart)
  }

  get isLoggedIn() {
    return this.session.isLoggedIn
  }

  /** The cart's lines, grouped by exhibition venue. A removed line disappears at once, before the new prices arrive. */
  @computed get venues(): CartVenue[] {
    const lines = new Set(this.cart.lines)
    return this.priced.flatMap(({ group, rows }) => {
      const left = rows.filter(({ line }) => lines.has(line))
      return left.length ? [{ group, rows: left }] : []
    })
  }

  @computed get selectedRows(): CartRow[] {
    return this.venues.flatMap(({ rows }) => rows.filter(({ line }) => line.selected))
  }

  get selectedCount() {
    return this.selectedRows.length
  }

  get isAllSelected() {
    return this.venues.every((venue) => this.isSelected(venue))
  }

  isSelected({ rows }: CartVenue) {
    return rows.every(({ line }) => line.selected)
  }

  /** The pictures of the ticked products, each in its chosen colour. */
  get selectedPictures(): string[] {
    return this.selectedRows.flatMap(({ item }) =>
      item.skuStockList.flatMap(({ id, pic }) => (id === item.productSkuId ? [pic] : [])),
    )
  }

  /** The sum of all reductions. */
  get totalReduction() {
    const { couponPrice = 0, activityPrice = 0, memberAmount = 0 } = this.pricedCart ?? {}
    return sumOf([couponPrice, activityPrice, memberAmount])
  }

  /** Asks the server for the prices of the cart's content. */
  async loadPrices({ quiet = !this.pricedCart } = {}) {
    if (!this.isLoggedIn) return
    this.state = 'pricing'
    // Waits for one frame: the screen shows the tap first, and several quick taps make only one request.
    if (!(await this.newest.of(pause(FRAME_MS).then(() => true)))) return
    try {
      const cart = await this.newest.of(Apis.mallOrderInitCart(this.cart.lines, { quiet }))
      if (!cart) return
      this.take(cart)
      this.state = 'priced'
    } catch (error) {
      this.failure = error
      this.state = 'failed'
      console.warn('Pricing the cart:', error)
    }
  }

  /** Waits until the prices fit the cart's content. Answers false if they can't be loaded, or the page has closed. */
  async settle(): Promise<boolean> {
    if (this.state === 'priced') return true
    if (this.state === 'failed') void this.loadPrices()
    await whileLoading(() => when(() => this.state !== 'pricing' || !this.isLoggedIn))
    return this.isLoggedIn && this.state !== 'failed' && !this.page.isClosed
  }

  toggleLine({ line }: CartRow) {
    return this.cart.select([line], !line.selected)
  }

  toggleVenue(venue: CartVenue) {
    const lines = venue.rows.map(({ line }) => line)
    return this.cart.select(lines, !this.isSelected(venue))
  }

  toggleAll() {
    return this.cart.select(this.cart.lines, !this.isAllSelected)
  }

  async changeQuantity({ item, line }: CartRow, isAdd = true) {
    if (isAdd && line.quantity >= item.inventory) return toast('商品库存不足')
    if (!isAdd && line.quantity <= 1) return toast('商品数量不能小于1')
    await this.cart.setQuantity(line, line.quantity + (isAdd ? 1 : -1))
  }

  removeLine({ line }: CartRow) {
    return this.cart.remove([line])
  }

  /** The server needn't say in which venue something can't be bought: its lines are those without a price. */
  removeInvalid() {
    const sold = new Set(this.venues.flatMap(({ rows }) => rows.map(({ line }) => line)))
    const gone = new Set(this.pricedCart!.invalidProductList.map(({ productSkuId }) => productSkuId))
    return this.cart.remove(this.cart.lines.filter((line) => gone.has(line.productSkuId) && !sold.has(line)))
  }

  async editSku({ item, line }: CartRow) {
    await PurchaseDialog.show(item.productId, {
      purpose: 'editCart',
      selectedSkuId: line.productSkuId,
      selectedCount: line.quantity,
    })
  }

  /** Opens checkout with the ticked lines. */
  async checkOut() {
    if (this.isCheckingOut) return
    this.isCheckingOut = true
    try {
      if (this.selectedCount && !(await this.settle())) return
      // The newest prices may have shown that the last ticked product is sold out.
      if (!this.selectedCount) return toast('请选择需要结算的商品')
      const address = await this.delivery.require()
      if (address) this.openCheckout(address)
    } finally {
      this.isCheckingOut = false
    }
  }

  private openCheckout(address: UserAddress) {
    const coupons = this.venues.filter(({ rows }) => rows.some(({ line }) => line.selected))
    void nav.to('/order/confirm', {
      address,
      couponIds: [...new Set(coupons.flatMap(({ group }) => group.couponActivity?.id ?? []))],
      orderItemList: this.selectedRows.map(({ line }) => ({
        productId: line.productId,
        productSkuId: line.productSkuId,
        exhibitionId: line.exhibitionId,
        quantity: line.quantity,
      })),
    })
  }

  private take(cart: PricedCart | null) {
    this.newest.drop()
    this.pricedCart = cart
    this.priced = cart ? pairLines(cart.exhibitionParkProductList, this.cart.lines) : []
  }
}
