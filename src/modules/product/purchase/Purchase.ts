import { observable, observableRef } from 'mobx'
import type { KeptLine } from '@/api/records/shop/KeptCart'
import type { ProductChoice } from '@/api/records/shop/ProductChoice'
import type { ProductSku } from '@/api/records/shop/ProductSku'
import { isSelling, saleStart } from '@/api/records/shop/saleStatusOf'
import { Cart } from '@/core/cart/Cart'
import { LoginSession } from '@/core/session/LoginSession'
import { requireLogin } from '@/core/session/requireLogin'
import { saleStartText } from '@/core/texts/dates'
import { toast } from '@/design/overlay/feedback'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { serverTime } from '@/platform/time/serverTime'
import type { DeliveryAddress } from './DeliveryAddress'

/**
 * What happens with the choice when the sheet is confirmed: it goes to the cart, to checkout, or changes a line of the
 * cart.
 */
export type Purpose = 'addCart' | 'pay' | 'editCart'

export interface PurchaseOptions {
  purpose?: Purpose
  /**
   * The SKU and the number of pieces that are chosen when the sheet opens. Without them it is one piece of the first
   * SKU in stock.
   */
  selectedSkuId?: string
  selectedCount?: number
  /**
   * The delivery address of the page that opens the sheet, so that an address picked in the sheet counts on the page
   * too.
   */
  delivery?: DeliveryAddress
}

/** The choice of a SKU and a number of pieces, and what happens with it. */
export class Purchase {
  @observableRef accessor selectedSku: ProductSku | null = null
  /** The chosen option of each specification, such as "red" for the colour. */
  readonly selectedSpecs = observable.map<string, string>()
  @observable accessor count: number
  readonly purpose: Purpose

  private readonly session = find(LoginSession)

  constructor(
    readonly skuData: ProductChoice,
    private readonly options: PurchaseOptions,
    readonly delivery: DeliveryAddress,
  ) {
    this.count = options.selectedCount ?? 1
    this.purpose = options.purpose ?? 'addCart'
    const { selectedSkuId } = options
    const sku = skuData.skuStockList.find(({ id, inventory }) =>
      selectedSkuId ? id === selectedSkuId : inventory > 0,
    )
    if (!sku) return
    this.selectedSku = sku
    for (const { key, value } of sku.specs) this.selectedSpecs.set(key, value)
  }

  /** Looked up each time: the user may sign in while the sheet is open, and then has another cart. */
  private get cart() {
    return find(Cart)
  }

  /**
   * Whether the sheet may open. If not, the user is told why, or is asked to sign in; after signing in they have to tap
   * again.
   */
  async mayOpen(): Promise<boolean> {
    const { exhibitionPark } = this.skuData
    if (!isSelling(exhibitionPark)) {
      const start = saleStart(exhibitionPark)
      toast(start > serverTime.now ? `该商品${saleStartText(start)}` : '该商品已结束销售')
      return false
    }
    if (!this.selectedSku) {
      toast('该商品暂无库存，请选择其它商品')
      return false
    }
    if (this.session.isLoggedIn) return true
    await requireLogin()
    return false
  }

  changeSku(specification: string, option: string) {
    this.selectedSpecs.set(specification, option)
    const sku = this.skuData.skuStockList.find(({ specs }) =>
      specs.every(({ key, value }) => this.selectedSpecs.get(key) === value),
    )
    // This combination isn't sold. The picture and the price stay as they were, and an empty stock prevents buying.
    this.selectedSku = sku ?? { ...this.selectedSku!, inventory: 0 }
    this.count = 1
  }

  addPiece() {
    const { exhibitionPark, perLimit } = this.skuData
    const quota = exhibitionPark.exhibitionParkLimit.exhibitionParkQuota
    const limit = [quota, perLimit].find((most) => most > 0 && this.count >= most)
    if (limit) toast(`此商品限购${limit}件`)
    else if (this.count < this.selectedSku!.inventory) this.count++
  }

  removePiece() {
    if (this.count <= 1) toast('已经是最小数量了')
    else this.count--
  }

  /** Whether the choice can be carried out. If not, the sheet stays open. */
  async mayConfirm(): Promise<boolean> {
    if (!this.selectedSku?.inventory) {
      toast('该商品暂无库存,请选择其它商品')
      return false
    }
    if (!(await requireLogin())) return false
    return this.purpose !== 'pay' || (await this.delivery.require()) !== null
  }

  /** Carries out the choice. Called after the sheet has closed. */
  async carryOut() {
    if (this.purpose === 'pay') return this.buy()
    const line = this.cartLine
    if (this.purpose === 'editCart') {
      return this.cart.replace({ ...line, productSkuId: this.options.selectedSkuId! }, line)
    }
    await this.cart.add(line)
    toast('添加购物车成功')
  }

  private buy() {
    const { exhibitionId, productId, productSkuId, quantity } = this.cartLine
    const couponIds = this.skuData.exhibitionPark.couponList.map(({ id }) => id)
    void nav.to('/order/confirm', {
      address: this.delivery.value!,
      couponIds: [...new Set(couponIds)],
      orderItemList: [{ productId, productSkuId, exhibitionId, quantity }],
      orderTypeEnum: 'MALL',
    })
  }

  private get cartLine(): KeptLine {
    const { id, productId, productName, pic } = this.selectedSku!
    return {
      exhibitionId: this.skuData.exhibitionPark.id,
      productId,
      productSkuId: id,
      name: productName,
      image: pic,
      quantity: this.count,
      selected: false,
    }
  }
}
