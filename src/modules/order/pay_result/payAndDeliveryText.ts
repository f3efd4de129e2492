import type { PricedOrder } from '@/api/records/order/PricedOrder'
import { pointsText } from '@/core/prices/amounts'
import { deliveryText } from '@/core/texts/dates'

const payWays: Record<string, string> = {
  ALIPAY_APP: '支付宝支付',
  WECHAT_APP: '云购-微信支付',
  YUN_GOU_PAY: '云购-微信支付',
  YUN_GOU_WECHAT_APP_PAY: '云购-微信支付',
  BALANCE_PAY: '余额支付',
}

/** A text that tells how the order was paid (`channel`, or only points) and when it arrives. */
export const payAndDeliveryText = (order: PricedOrder, channel: string, now?: number) =>
  `${payWay(order, channel)}｜预计商品${deliveryText(now)}`

function payWay(order: PricedOrder, channel: string): string {
  const { zeroPayable, integralAmount, totalPrice, totalPostage, useIntegration } = order
  const isPaidByPoints = zeroPayable || (integralAmount > 0 && totalPrice + totalPostage <= 0)
  if (!isPaidByPoints) return payWays[channel] ?? ''
  return useIntegration > 0 ? `积分支付（${pointsText(useIntegration)}积分）` : '积分支付'
}
