import * as z from 'zod/mini'
import { text } from '@/api/records/atoms'
import { toast } from '@/design/overlay/feedback'
import { openAppLink } from '@/platform/companion_apps/openAppLink'
import { weChat } from '@/platform/companion_apps/weChat'

const Call = z.object({ type: z.literal('channel'), channel: z.string(), message: z.string() })
const AliPayLink = z.object({ url: text })
const Applet = z.object({ userName: text, path: text, programType: text })

/** Carries out what the payment page asks the application to do. */
export function hearCashier(heard: unknown, leave: () => void) {
  const { success, data } = z.safeParse(Call, heard)
  if (!success) return
  if (data.channel === 'navigateBack') leave()
  if (data.channel === 'jumpAlipay') void jumpAlipay(data.message)
  if (data.channel === 'jumpWxApplet') void jumpWxApplet(data.message)
}

/** The payment page sends either the address itself or an object that contains it. */
async function jumpAlipay(message: string) {
  try {
    const url = message.trim().startsWith('{') ? z.parse(AliPayLink, JSON.parse(message)).url : message
    if (!url) toast('支付宝跳转参数为空')
    else if (!(await openAppLink(url))) toast('未安装对应支付 App')
  } catch {
    console.warn('The cashier named no address for Alipay')
  }
}

async function jumpWxApplet(message: string) {
  try {
    const { userName, path, programType } = z.parse(Applet, JSON.parse(message))
    if (!userName) toast('微信小程序参数为空')
    else if (!(await weChat.isInstalled())) toast('请先安装微信')
    else void weChat.launchMiniProgram(userName, path, versions[programType])
  } catch {
    toast('打开微信小程序失败')
  }
}

const versions: Record<string, 'test' | 'preview'> = { 1: 'test', 2: 'preview' }
