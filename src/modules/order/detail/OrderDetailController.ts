import { computed, observable, reaction } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { OrderDetail } from '@/api/records/order/OrderDetail'
import type { OrderedProduct } from '@/api/records/order/OrderedProduct'
import type { OrderState } from '@/api/records/order/OrderState'
import { Cart } from '@/core/cart/Cart'
import { toast } from '@/design/overlay/feedback'
import { Loaded } from '@/design/refresh/Loaded'
import { nav, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { clock } from '@/platform/time/clock'
import { readTime } from '@/platform/time/readTime'
import { openRefundForm } from '../actions/openRefundForm'
import { orderActions } from '../actions/orderActions'
import { isVirtual, type OrderButton, orderButtons } from '../actions/orderButtons'
import { isBehind, loadedCases, loadedOrders, orderChanges } from '../orderChanges'
import { Payments } from '../payment/Payments'
import { payAgain } from '../payment/payAgain'
import { isPaid } from '../status/isPaid'
import { isKept, lineState } from '../status/lineState'
import { type OrderStatus, orderStatusOf } from '../status/OrderStatus'

export type DetailButton = keyof typeof orderActions | 'followRefund'

/** The buttons that this page takes over from the lists. For the other ones it has its own places. */
const AS_IN_LISTS: OrderButton[] = ['refund', 'remind', 'receive']

const WITH_DEADLINE: OrderStatus[] = ['pendingPayment', 'sellerShipped']
const ADDRESS_OPEN: OrderState[] = ['WAIT_FOR_PAY', 'SHIPPED', 'PARTIAL_DELIVERY', 'PART_REFUNDED']
const OVER: OrderState[] = ['DEFAULT_COMMENT', 'COMPLETE', 'REFUNDED']
const isOver = (status: OrderState) => status.endsWith('_CLOSE') || OVER.includes(status)

/** The page of one order, with everything that the buyer can do about it. */
export class OrderDetailController {
  /** Whether this page has seen the order unpaid: once it is paid, its products leave the cart. */
  @observable accessor wasUnpaid = false
  private readonly page = find(OpenPage)
  private readonly cart = find(Cart)
  readonly record = new Loaded((options) => Apis.orderInfoDetails({ id: this.id }, options), this.page.signal)
  private callOffReload?: () => void

  constructor(private readonly id: string) {}

  onInit() {
    const { signal } = this.page
    // The phone may end this page while the user pays in another application.
    this.page.keep(this, z.object({ wasUnpaid: z.boolean() }))
    orderChanges.follow(() => {
      if (!this.page.isBusy) void this.record.renew()
    }, signal)
    loadedCases.follow((afs) => {
      if (this.order && isBehind(this.order, afs)) void this.record.renew()
    }, signal)
    reaction(
      () => this.order,
      (order) => order && this.take(order),
      { signal },
    )
    void this.load()
  }

  onClose() {
    this.callOffReload?.()
  }

  load() {
    return this.record.reload()
  }

  /** The order; null until it is loaded. */
  get order() {
    return this.record.value
  }

  /** Where the order stands; as closed until it is loaded. */
  get status(): OrderStatus {
    return this.order ? orderStatusOf(this.order) : 'transactionClosed'
  }

  /** The time when the present status ends by itself, in ms since 1970; null if it doesn't, as during a refund. */
  get deadline(): number | null {
    const { order, status } = this
    if (!order || order.status === 'AFS' || !WITH_DEADLINE.includes(status)) return null
    return readTime(order.expireTime) || 0
  }

  get zeroPayable() {
    return this.order !== null && this.order.payAmount <= 0
  }

  get showAddress() {
    const { region, address, name, mobile } = this.order!.delivery
    return Boolean(region || address || name || mobile)
  }

  /** Whether there is news of the parcel. */
  get hasParcelNews() {
    const { status, context } = this.order!.queryTrackData
    return this.isShipped && Boolean(status || context)
  }

  get isShipped() {
    return this.status === 'sellerShipped' || this.status === 'signedFor'
  }

  get mayEditAddress() {
    return ADDRESS_OPEN.includes(this.order!.status)
  }

  /** The buttons at the foot of the page. An unpaid order has "继续支付" as well. */
  @computed get buttons(): DetailButton[] {
    const { order, status } = this
    if (!order) return []
    if (status === 'pendingPayment') return ['cancel']
    const offered = orderButtons(order).filter((button) => AS_IN_LISTS.includes(button))
    const others = offered.filter((button) => button !== 'refund')
    if (status === 'pendingShipment') {
      const isRest = !this.lineInCase || order.itemList.some(isKept)
      return [isRest ? 'refund' : 'followRefund', ...others]
    }
    if ((status === 'signedFor' || order.status === 'AFS') && this.lineInCase)
      return ['followRefund', ...others]
    return isOver(order.status) ? ['remove'] : offered
  }

  private get lineInCase() {
    return this.order?.itemList.find((line) => lineState(line) === 'inCase')
  }

  async onButtonClick(button: DetailButton) {
    const order = this.order!
    if (button === 'followRefund') return this.onLineTap(this.lineInCase!)
    if (button === 'refund' && this.status === 'pendingShipment') return this.applyForRefund('REFUND')
    const isDone = await orderActions[button](order)
    if (button === 'remove' && isDone) this.page.close()
  }

  /** Pays with the chosen channel. Answers false if the buyer has to choose one first. */
  async pay(): Promise<boolean> {
    const { order } = this
    if (!order) return true
    if (!find(Payments).mayBegin(this.zeroPayable)) return false
    await this.page.occupy(() => this.payOrder(order))
    return true
  }

  private async payOrder(order: OrderDetail) {
    try {
      const orderNos = order.itemList.map(({ orderNo }) => orderNo)
      if ((await payAgain(orderNos, this.zeroPayable)) !== 'paid') return
      toast('支付成功')
      void this.cart.removePaid([order])
    } finally {
      orderChanges.tell(0, 1, 2)
      // Whatever the payment has answered, only the server knows whether the order is paid.
      await this.record.renew()
    }
  }

  /** Changes the delivery address. If the user closes the list of addresses without a choice, nothing changes. */
  async editAddress() {
    const chosen = await nav.to('/user/address', { id: '' })
    if (!chosen?.id || this.page.isClosed) return
    const { contact, phone, province, city, district, regionCode, address } = chosen
    const region = [province, city, district].join()
    try {
      await Apis.orderInfoUpdateDeliveryAddress({
        orderId: this.id,
        name: contact,
        mobile: phone,
        regionCode,
        region,
        address,
      })
    } finally {
      // Loads the order also after a refusal: the goods may have been sent meanwhile.
      void this.record.renew()
    }
  }

  /** Opens the form for returning one line, or without `line` all that the buyer still has. */
  applyForRefund(type: 'REFUND' | '', line?: OrderedProduct) {
    if (isVirtual(this.order!)) return toast('虚拟商品暂不支持退款')
    return openRefundForm(this.order!, type, line && [line])
  }

  /** If there is a refund or return for the line, opens its page. */
  onLineTap({ afs }: OrderedProduct) {
    if (afs) void nav.to('/order/refund_detail', { afsId: afs.id, orderId: this.id })
  }

  private take(order: OrderDetail) {
    loadedOrders.tell(order)
    this.wasUnpaid ||= order.status === 'WAIT_FOR_PAY'
    if (this.wasUnpaid && isPaid(order)) void this.cart.removePaid([order])
    this.callOffReload?.()
    const { deadline } = this
    // One second after the deadline, so that the user sees the countdown end, and the server has changed the status
    // too.
    if (deadline) this.callOffReload = clock.at(deadline + 1000, () => this.record.renew())
  }
}
