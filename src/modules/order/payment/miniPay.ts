import * as z from 'zod/mini'
import { payApps } from './payApps'

const Request = z.object({ provider: z.enum(['wxpay', 'alipay']) })
const providers = { wxpay: payApps.weChat, alipay: payApps.aliPay }

/** Pays for a mini-program, with parameters that its own server has signed. Only the mini-program learns the result. */
export async function miniPay(request: unknown): Promise<{ success: boolean; message: string }> {
  const { success, data } = z.safeParse(Request, request)
  if (!success) return { success, message: '暂不支持此方式支付' }
  const app = providers[data.provider]
  try {
    if (!(await app.isInstalled())) return { success: false, message: app.missingText }
    const result = await app.pay(request)
    return { success: result === 'paid', message: app.texts[result] }
  } catch (error) {
    return { success: false, message: `${app.name}失败: ${error}` }
  }
}
