import { observable, observableRef } from 'mobx'
import { Apis } from '@/api/Apis'
import { HttpFailure } from '@/api/HttpFailure'
import { isRefusal } from '@/api/isRefusal'
import type { PaymentChannel, PaymentData } from '@/api/records/order/Payment'
import { LoginSession } from '@/core/session/LoginSession'
import { toast } from '@/design/overlay/feedback'
import { whileLoading } from '@/design/overlay/whileLoading'
import { account, find } from '@/platform/registry'
import { payAtCashier } from '../cashier/payAtCashier'
import { askWhetherPaid } from './askWhetherPaid'
import type { PaymentResult } from './PaymentResult'
import { type PayApp, payApps } from './payApps'

/** How each channel takes the payment, with the parameters that the server has signed. */
const steps: Record<string, (params: PaymentData['params']) => Promise<PaymentResult>> = {
  BALANCE_PAY: async () => 'paid',
  WECHAT_APP: (params) => payWith(payApps.weChat, params),
  YUN_GOU_PAY: (params) => payWith(payApps.weChat, params),
  ALIPAY_APP: (params) => payWith(payApps.aliPay, params),
  LAKALA_PAY: payAtCashier,
}

/** Channels that pay within the request itself. If its answer is lost or unknown, the money may have been taken. */
const SETTLED_AT_ONCE = ['ZERO_PAY', 'BALANCE_PAY']

/**
 * Pays for orders: `find(Payments)`. Each user has one, which remembers the chosen channel. It is created, and
 * loads the channels, when the first page needs it.
 */
export class Payments {
  @observableRef accessor channels: PaymentChannel[] = []
  /** The id of the chosen channel; empty if none is chosen. */
  @observable accessor selectedChannel = ''
  private readonly session = find(LoginSession)
  private isLoading = false

  onInit() {
    void this.loadPaymentChannels()
  }

  /** Loads the channels, unless they are there already. */
  async loadPaymentChannels() {
    if (this.isLoading || this.channels.length) return
    this.isLoading = true
    try {
      this.channels = await Apis.paymentInfoChannels()
    } finally {
      this.isLoading = false
    }
  }

  selectChannel(id: string) {
    this.selectedChannel = id
  }

  /**
   * Whether the payment can begin: a channel is chosen, or nothing has to be paid. If not, the user is asked to choose.
   */
  mayBegin(zeroPayable: boolean): boolean {
    if (zeroPayable || this.channel) return true
    toast('请选择支付方式')
    void this.loadPaymentChannels()
    return false
  }

  /**
   * Pays the amount that the server has saved under `tradeNo`, with the chosen channel. `zeroPayable` means that
   * nothing is left to pay. The user has already been told about problems, so callers show no message of their own.
   */
  async pay(tradeNo: string, zeroPayable = false): Promise<PaymentResult> {
    if (!this.mayBegin(zeroPayable)) return 'cancelled'
    const { person } = account
    try {
      const first = await this.begin(tradeNo, zeroPayable)
      if (first !== 'unknown') return first
      const result = await askWhetherPaid(tradeNo, person)
      if (zeroPayable && result !== 'paid') toast('零元支付结果异常，请稍后在订单中查看')
      else if (result === 'unknown') toast('支付结果异常，请稍后在订单中查看')
      // The user may have left without paying, or the payment company is late.
      else if (result === 'failed') toast('暂未收到付款，如已支付请稍后在订单中查看')
      return result
    } finally {
      // The payment may have changed the user's balance and points. If they have bought a membership, all prices
      // change.
      this.session
        .updateMemberInfo({ quiet: true })
        .catch((error) => console.warn('Loading the member after a payment:', error))
    }
  }

  private get channel() {
    return this.channels.find(({ channelId }) => channelId === this.selectedChannel)
  }

  private async begin(tradeNo: string, zeroPayable: boolean): Promise<PaymentResult> {
    const { channelId, payTypes } = this.channel ?? { channelId: '', payTypes: [] }
    const [channel, payType = ''] = zeroPayable ? ['ZERO_PAY', 'FREE'] : [channelId, payTypes[0]]
    try {
      const order = await Apis.paymentInfoUnifiedPay({ channel, payType, tradeNo }, { loading: true })
      return await takeMoney(order, zeroPayable)
    } catch (error) {
      console.warn(`Paying by ${channel}: ${error}`)
      if (!isRefusal(error) && SETTLED_AT_ONCE.includes(channel)) return 'unknown'
      if (!(error instanceof HttpFailure)) toast('支付失败')
      return 'failed'
    }
  }
}

async function takeMoney({ channel, params }: PaymentData, zeroPayable: boolean): Promise<PaymentResult> {
  const isPaid = params?.paid === true || params?.zeroPay === true
  if (isPaid && zeroPayable) {
    toast('支付成功')
    return 'paid'
  }
  if (channel === 'ZERO_PAY') return 'unknown'
  const step = steps[channel]
  if (!step) throw new Error(`There is no channel ${channel}`)
  return step(params)
}

async function payWith(app: PayApp, params: PaymentData['params']): Promise<PaymentResult> {
  // The indicator shows that something is happening until the payment application opens.
  if (!(await whileLoading(() => app.isInstalled()))) {
    toast(app.missingText)
    return 'failed'
  }
  const result = await app.pay(params)
  if (app.told.includes(result)) toast(app.texts[result])
  return result
}

account.lazyPut(Payments)
