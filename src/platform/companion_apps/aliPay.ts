import * as z from 'zod/mini'
import { settings } from '@/settings'
import { isInstalled } from './isInstalled'
import { openCompanionApp } from './openCompanionApp'

/** `result` is the signed answer as JSON. */
const Response = z.object({ resultStatus: z.string(), result: z.string() })
const Answer = z.object({ type: z.literal('payment'), response: z.nullable(Response) })

/** The Alipay application of this phone. */
export const aliPay = {
  isInstalled: () => isInstalled('alipay'),

  /** Pays the order text that the server signed. Null when the person came back without an answer. */
  pay: (orderText: string) =>
    openCompanionApp(`${settings.companionUrl}/pay/app/alipay?${orderText}`, '支付宝', (message) => {
      const { success, data } = z.safeParse(Answer, message)
      return success ? data.response : undefined
    }),
}
