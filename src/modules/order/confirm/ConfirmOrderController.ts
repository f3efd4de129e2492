import { observable, observableRef, runInAction } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { isRefusal } from '@/api/isRefusal'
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
import { Payments } from '../payment/Payments'

/** The fields that survive a reload. */
const Kept = z.object({ address: UserAddress, useIntegral: z.boolean(), orderedNos: z.array(z.string()) })
const KeptChannel = z.object({ selectedChannel: z.string() })

/** What the user can change before ordering. */
interface Choice {
  address: UserAddress
  useIntegral: boolean
}

/**
 * The checkout page. The server fixes the address, lines, coupons and points of an order when it computes the price. So
 * the page shows the choices that belong to the last price, and a new choice counts only after the server has priced
 * it.
 */
export class ConfirmOrderController {
  /** The delivery address. Its `id` is empty if the user has none. */
  @observableRef accessor address: UserAddress
  /** The priced order; null until the first price is there. */
  @observableRef accessor pricedOrder: PricedOrder | null = null
  @observable accessor useIntegral = true
  /** The numbers of the orders that the server was asked to make. They may exist even if the answer was lost. */
  @observableRef accessor orderedNos: string[] = []
  /** The error that kept the price from loading. */
  @observableRef accessor failure: unknown = null

  private readonly page = find(OpenPage)
  private readonly payments = find(Payments)
  private readonly cart = find(Cart)
  private readonly newest = new Newest()

  constructor(private readonly args: RouteArgs<'/order/confirm'>) {
    this.address = args.address
  }

  onInit() {
    const { page } = this
    page.keep(this, Kept)
    page.keep(this.payments, KeptChannel)
    page.onAnswer('/user/address', (address) => this.changeAddress(address))
    retries.follow(() => this.failure !== null && this.load(), page.signal)
    void this.load()
  }

  /** The server's reason for not selling this order; null if there is none. Trying again wouldn't help. */
  get refusal(): string | null {
    return isRefusal(this.failure) ? this.failure.message : null
  }

  /** Whether the products come from the cart, and not from the page of a single product. */
  get isFromCart() {
    return !this.args.orderTypeEnum
  }

  /** The amount to pay, including postage. */
  get payableAmount(): number {
    return this.pricedOrder ? sumOf([this.pricedOrder.totalPrice, this.pricedOrder.totalPostage]) : 0
  }

  /** Asks for the price of the products that the page was opened with. */
  async load() {
    this.failure = null
    try {
      if (this.address.id) await this.initOrder(this.args.couponIds)
      else await this.takeDefaultAddress()
    } catch (error) {
      if (!this.pricedOrder) this.failure = error
      // The server refuses the order, so the page before this one is out of date and has to load again.
      if (isRefusal(error)) orderChanges.tell()
      throw error
    }
  }

  async choosePoints(useIntegral: boolean) {
    if (useIntegral === this.useIntegral || !this.pricedOrder) return
    const order = await this.initOrder(this.pricedOrder.couponIdList, { useIntegral })
    if (order) toast(integralText(useIntegral, order))
  }

  async editAddress() {
    const chosen = await nav.to('/user/address', { id: this.address.id })
    if (!chosen) await this.changeAddress(await this.addressOnList())
  }

  /** Takes another address. It is undefined if the user has none left. */
  async changeAddress(address?: UserAddress) {
    if (!address) {
      this.pricedOrder = null
      this.address = UserAddress.parse({})
    } else if (JSON.stringify(address) !== JSON.stringify(this.address)) {
      if (this.pricedOrder) return void (await this.initOrder([], { address }))
      // Nothing is priced with the former address, so the next try has to use this one.
      this.address = address
      await this.load()
    }
  }

  /** Orders and pays. Answers false if the user has to choose a payment channel first. */
  async pay(): Promise<boolean> {
    const order = this.pricedOrder
    if (!order || order.disabledPay) return true
    if (!this.payments.mayBegin(order.zeroPayable)) return false
    await this.page.occupy(() => this.payOrder(order))
    return true
  }

  private async payOrder(order: PricedOrder) {
    nav.preload('/product/pay_success')
    // A new price that is still loading mustn't replace the order that is being paid.
    this.newest.drop()
    const created = await this.create(order.orderList.map(({ orderNo }) => orderNo))
    if (!created || this.page.isClosed) return
    const { tradeNo, state, message } = created
    if (state !== 'ready') {
      toast(message)
      orderChanges.tell()
      return nav.off(this.page, '/order/list', { type: 0 })
    }
    const result = await this.payments.pay(tradeNo, order.zeroPayable)
    this.spread(order, result === 'paid')
    nav.off(this.page, '/product/pay_success', {
      result,
      initOrder: order,
      address: this.address,
      channel: this.payments.selectedChannel,
    })
  }

  /** Makes the orders. Answers nothing if the server refuses them at this price. Then the page shows the new price. */
  private async create(orderNos: string[]) {
    this.orderedNos = orderNos
    return whileLoading(async () => {
      try {
        return await createOrder(orderNos, false)
      } catch (error) {
        if (!isRefusal(error)) throw error
        runInAction(() => {
          this.orderedNos = []
          // Without a price `load` runs as it does when the page opens. It shows no loading indicator, which would
          // cover the server's reason.
          this.pricedOrder = null
        })
        await this.load()
      }
    })
  }

  /**
   * Asks for a price. Answers nothing if the price isn't needed any more, for example because the order was made
   * meanwhile.
   */
  private async initOrder(
    couponIds: string[],
    choice: Partial<Choice> = {},
  ): Promise<PricedOrder | undefined> {
    if (this.orderedNos.length && (await openOrders(this.page, this.orderedNos))) return
    const { address, useIntegral } = { address: this.address, useIntegral: this.useIntegral, ...choice }
    const isFirst = this.pricedOrder === null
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
      // While the page is empty, it shows by itself that it is loading or has failed.
      { loading: !isFirst, quiet: isFirst },
    )
    const order = await this.newest.of(pricing)
    if (!order || this.page.isClosed) return
    runInAction(() => {
      this.failure = null
      this.pricedOrder = order
      this.orderedNos = []
      this.address = address
      this.useIntegral = useIntegral && (order.integralAmount > 0 || order.maxDeductAmount > 0)
      if (order.zeroPayable) this.payments.selectChannel('')
    })
    return order
  }

  /**
   * The present address as it is now: in the list of addresses the user may have changed or deleted it. If it is gone,
   * the default address, or any that is left.
   */
  private async addressOnList(): Promise<UserAddress | undefined> {
    const addresses = await Apis.userAddressList({ loading: true })
    const isPresent = ({ id }: UserAddress) => id === this.address.id
    return addresses.find(isPresent) ?? addresses.find(({ isDefault }) => isDefault) ?? addresses[0]
  }

  private async takeDefaultAddress() {
    const address = await Apis.userAddressDefault()
    if (address) await this.initOrder(this.args.couponIds, { address })
  }

  /** Makes the pages load again that show these orders or products, and removes paid products from the cart. */
  private spread({ orderList }: PricedOrder, isPaid: boolean) {
    orderChanges.tell(0, isPaid ? 2 : 1)
    if (isPaid)
      void this.cart.removePaid(
        orderList.map(({ orderNo, orderItemList }) => ({ orderNo, itemList: orderItemList })),
      )
  }
}

function integralText(useIntegral: boolean, { zeroPayable, integralAmount }: PricedOrder): string {
  if (!useIntegral) return '已取消积分抵扣，改为现金支付'
  if (zeroPayable) return `积分已全额抵扣¥${fixedAmount(integralAmount)}，无需现金支付`
  if (integralAmount > 0) return `已抵扣¥${fixedAmount(integralAmount)}，剩余现金支付`
  return '当前积分不可抵扣本单'
}
