import * as z from 'zod/mini'
import { id } from '@/api/records/atoms'
import { aliPay } from '@/platform/companion_apps/aliPay'
import { weChat } from '@/platform/companion_apps/weChat'
import type { PaymentResult } from './PaymentResult'
import { untilCallEnds } from './untilCallEnds'

/** Another application on the phone that takes payments. */
export interface PayApp {
  name: string
  isInstalled(): Promise<boolean>
  missingText: string
  texts: Record<PaymentResult, string>
  /** The results that show as a toast. Mini-programs learn all results. */
  told: PaymentResult[]
  /** Pays with the parameters that the server has signed. Throws if one is missing. */
  pay(params: unknown): Promise<PaymentResult>
}

const WeChatParams = z.object({
  appid: z.string(),
  partnerid: z.string(),
  prepayid: z.string(),
  noncestr: z.string(),
  timestamp: id,
  sign: z.string(),
})
const AliPayParams = z.object({ body: z.string() })
const AliPayAnswer = z.object({ alipay_trade_app_pay_response: z.object({ code: z.string() }) })

export const payApps: Record<'weChat' | 'aliPay', PayApp> = {
  weChat: {
    name: '微信APP支付',
    isInstalled: () => weChat.isInstalled(),
    missingText: '请安装微信',
    texts: { paid: '支付成功', cancelled: '取消支付', failed: '支付失败', unknown: '支付超时' },
    told: ['paid', 'cancelled', 'failed'],
    async pay(params) {
      const signed = z.parse(WeChatParams, params)
      await untilCallEnds()
      const response = await weChat.pay(signed)
      if (!response) return 'unknown'
      if (response.errCode === 0) return 'paid'
      return response.errCode === -2 ? 'cancelled' : 'failed'
    },
  },
  aliPay: {
    name: '支付宝APP支付',
    isInstalled: () => aliPay.isInstalled(),
    missingText: '请安装支付宝',
    texts: { paid: '支付成功', cancelled: '支付失败', failed: '支付失败', unknown: '支付失败' },
    told: ['cancelled', 'failed'],
    async pay(params) {
      const { body } = z.parse(AliPayParams, params)
      await untilCallEnds()
      const response = await aliPay.pay(body)
      if (response?.resultStatus === '6001') return 'cancelled'
      const code = codeIn(response?.result)
      if (!code) return 'unknown'
      return code === '10000' ? 'paid' : 'failed'
    },
  },
}

function codeIn(result = ''): string | undefined {
  try {
    return z.parse(AliPayAnswer, JSON.parse(result)).alipay_trade_app_pay_response.code
  } catch {
    // Alipay has returned without a result.
  }
}
