import { server } from '@tests/server'
import { expect, it, vi } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import { hearCashier } from './hearCashier'

it.each([
  ['jumpAlipay', ' {"url":""}', '支付宝跳转参数为空'],
  ['jumpAlipay', 'javascript:alert(1)', '未安装对应支付 App'],
  ['jumpWxApplet', '{"path":"pages/pay"}', '微信小程序参数为空'],
  ['jumpWxApplet', '{"userName":"gh_1"}', '请先安装微信'],
  ['jumpWxApplet', 'gh_1', '打开微信小程序失败'],
])('says why %s with %s leads nowhere', async (channel, message, text) => {
  server.world.installedApps.clear()
  hearCashier({ type: 'channel', channel, message }, () => {})
  await vi.waitFor(() => expect(feedback.shown?.text).toBe(text))
})
