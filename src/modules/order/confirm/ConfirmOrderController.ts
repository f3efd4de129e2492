import { observable, observableRef, runInAction } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { HttpFailure } from '@/api/HttpFailure'
import type { PricedOrder } from '@/api/records/order/PricedOrder'
import { UserAddress } from '@/api/records/user/UserAddress'
import { Cart } from '@/core/cart/Cart'
import { fixedAmount, sumOf } from '@/core/prices/amounts'
import { toast } from '@/design/overlay/feedback'
import { whileLoading } from '@/design/overlay/whileLoading'
import { retries } from '@/design/refresh/retries'
import { nav, OpenPage, type RouteArgs } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { Newest } from '@/platform/state/Newest'
import { openOrders } from '../openOrders'
import { orderChanges } from '../orderChanges'
import { createOrder } from '../payment/createOrder'
import { PaymentService } from '../payment/PaymentService'

/** What survives a reload. */
const Kept = z.object({ address: UserAddress, useIntegral: z.boolean(), orderedNos: z.array(z.string()) })
const KeptChannel = z.object({ selectedChannel: z.string() })

/** What the user may change about an order before it is made. */
interface Choice {
  address: UserAddress
  useIntegral: boolean
}

/**
 * One checkout. The server binds address, lines, coupons and points to an order when it prices it: the page shows
 * what the last price was made with, and a choice that can't be priced is never made.
 */
export class ConfirmOrderController {
  /** Its `id` is empty while there is none. */
  @observableRef accessor address: UserAddress
  /** null until the first price is there. */
  @observableRef accessor initOrderVo: PricedOrder | null = null
  @observable accessor useIntegral = true
  /** The numbers under which an order has been asked for: it may be there, whatever this page has heard of it. */
  @observableRef accessor orderedNos: string[] = []
  /** Why there is no price. */
  @observableRef accessor failure: unknown = null

  private readonly page = find(OpenPage)
  private readonly payment = find(PaymentService)
  private readonly cart = find(Cart)
  private readonly newest = new Newest()

  constructor(private readonly args: RouteArgs<'/order/confirm'>) {
    this.address = args.address
  }

  onInit() {
    const { page } = this
    page.keep(this, Kept)
    page.keep(this.payment, KeptChannel)
    page.onAnswer('/user/address', (address) => this.changeAddress(address))
    retries.follow(() => this.failure !== null && this.initData(), page.signal)
    void this.initData()
  }

  /** Why the server doesn't sell this as it is; another try alone wouldn't help. */
  get refusal(): string | null {
    return isRefusal(this.failure) ? this.failure.message : null
  }

  /** What was ordered is chosen in the cart, or on the page of the product that is bought at once. */
  get isFromCart() {
    return !this.args.orderTypeEnum
  }

  /** What is due, with postage. */
  get payableAmount(): number {
    return this.initOrderVo ? sumOf([this.initOrderVo.totalPrice, this.initOrderVo.totalPostage]) : 0
  }

  /** Prices what the page was opened with, for the address and points in force. */
  async initData() {
    this.failure = null
    try {
      if (this.address.id) await this.initOrder(this.args.couponIds)
      else await this.takeDefaultAddress()
    } catch (error) {
      if (!this.initOrderVo) this.failure = error
      // The page it comes from still offers it.
      if (isRefusal(error)) orderChanges.tell()
      throw error
    }
  }

  async toggleUsePoints(useIntegral: boolean) {
    if (useIntegral === this.useIntegral || !this.initOrderVo) return
    const order = await this.initOrder(this.initOrderVo.couponIdList, { useIntegral })
    if (order) toast(integralText(useIntegral, order))
  }

  async editAddress() {
    const chosen = await nav.to('/user/address', { id: this.address.id })
    if (!chosen) await this.changeAddress(await this.addressOnList())
  }

  /** Without one there is none left. */
  async changeAddress(address?: UserAddress) {
    if (!address) {
      this.initOrderVo = null
      this.address = UserAddress.parse({})
    } else if (JSON.stringify(address) !== JSON.stringify(this.address)) {
      await this.initOrder(this.initOrderVo ? [] : this.args.couponIds, { address })
    }
  }

  /** Answers false where the user has to choose how to pay first. */
  async pay(): Promise<boolean> {
    const order = this.initOrderVo
    if (!order || order.disabledPay) return true
    if (!this.payment.channelGuardPassed(order.zeroPayable)) return false
    await this.page.occupy(() => this.payOrder(order))
    return true
  }

  private async payOrder(order: PricedOrder) {
    nav.preload('/product/pay_success')
    // The order that is paid stays the one that is shown.
    this.newest.drop()
    const created = await this.create(order.orderList.map(({ orderNo }) => orderNo))
    if (!created || this.page.isClosed) return
    const { tradeNo, state, message } = created
    if (state !== 'ready') {
      toast(message)
      orderChanges.tell()
      return nav.off(this.page, '/order/list', { type: 0 })
    }
    const result = await this.payment.pay(tradeNo, order.zeroPayable)
    this.spread(order, result === 'paid')
    nav.off(this.page, '/product/pay_success', {
      result,
      initOrder: order,
      address: this.address,
      channel: this.payment.selectedChannel,
    })
  }

  /** Answers nothing where the price holds no longer: then there is a new one to look at. */
  private async create(orderNos: string[]) {
    this.orderedNos = orderNos
    return whileLoading(async () => {
      try {
        return await createOrder(orderNos, false)
      } catch (error) {
        if (!isRefusal(error)) throw error
        runInAction(() => {
          this.orderedNos = []
          // Priced as on opening, without an indicator in front of the reason that the user is reading.
          this.initOrderVo = null
        })
        await this.initData()
      }
    })
  }

  /** Answers nothing when the price isn't wanted any more: an order that is being paid stays as it is. */
  private async initOrder(
    couponIds: string[],
    choice: Partial<Choice> = {},
  ): Promise<PricedOrder | undefined> {
    if (this.orderedNos.length && (await openOrders(this.page, this.orderedNos))) return
    const { address, useIntegral } = { address: this.address, useIntegral: this.useIntegral, ...choice }
    const isFirst = this.initOrderVo === null
    const pricing = Apis.mallOrderInitOrder(
      {
        orderType: this.args.orderTypeEnum ?? 'MALL',
        noCoupon: false,
        couponIds,
        integral: useIntegral,
        noRedPacket: false,
        redPacketId: 0,
        deliverType: 'LOGISTICS',
        addressId: address.id,
        orderItemList: this.args.orderItemList,
        sourceType: 101,
      },
      // An empty page tells by itself that it waits, and what has failed.
      { loading: !isFirst, quiet: isFirst },
    )
    const order = await this.newest.of(pricing)
    if (!order || this.page.isClosed) return
    runInAction(() => {
      this.failure = null
      this.initOrderVo = order
      this.orderedNos = []
      this.address = address
      this.useIntegral = useIntegral && (order.integralAmount > 0 || order.maxDeductAmount > 0)
      if (order.zeroPayable) this.payment.selectChannel('')
    })
    return order
  }

  /** Who leaves the list keeps the address, as it is now: it may have been corrected there, or deleted. */
  private async addressOnList(): Promise<UserAddress | undefined> {
    const addresses = await Apis.userAddressList({ loading: true })
    return addresses.find(({ id }) => id === this.address.id) ?? addresses.find(({ isDefault }) => isDefault)
  }

  private async takeDefaultAddress() {
    const address = await Apis.userAddressDefault()
    if (address) await this.initOrder(this.args.couponIds, { address })
  }

  /** Tells whoever shows something of what was bought. */
  private spread({ orderList }: PricedOrder, isPaid: boolean) {
    orderChanges.tell(0, isPaid ? 2 : 1)
    if (isPaid) void this.cart.removePaid(orderList.flatMap(({ orderItemList }) => orderItemList))
  }
}

const isRefusal = (error: unknown): error is HttpFailure =>
  error instanceof HttpFailure && error.kind === 'refused'

function integralText(useIntegral: boolean, { zeroPayable, integralAmount }: PricedOrder): string {
  if (!useIntegral) return '已取消积分抵扣，改为现金支付'
  if (zeroPayable) return `积分已全额抵扣¥${fixedAmount(integralAmount)}，无需现金支付`
  if (integralAmount > 0) return `已抵扣¥${fixedAmount(integralAmount)}，剩余现金支付`
  return '当前积分不可抵扣本单'
}
