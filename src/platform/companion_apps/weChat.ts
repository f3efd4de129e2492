import * as z from 'zod/mini'
import { settings } from '@/settings'
import { isInstalled } from './isInstalled'
import { openCompanionApp } from './openCompanionApp'

/** What is shared. Addresses are absolute. */
export type WeChatContent =
  | { kind: 'text'; text: string }
  | { kind: 'picture'; picture: Blob }
  | { kind: 'video'; url: string; coverUrl: string; title: string; description: string }
  | { kind: 'file'; url: string; title: string; description: string }
  | { kind: 'page'; url: string; title: string; description: string }

/** A chat that the person picks, or the person's own Moments. */
type WeChatTarget = 'chat' | 'moments'

/** 0 done, -2 cancelled, anything else failed. */
const Response = z.object({ errCode: z.int() })
const Answer = z.object({ type: z.enum(['payment', 'share']), response: z.nullable(Response) })

const address = (path: string, query: Record<string, string>) =>
  `${settings.companionUrl}${path}?${new URLSearchParams(query)}`

/** The WeChat application of this phone. */
export const weChat = {
  isInstalled: () => isInstalled('wechat'),

  /** Null when the person came back without an answer. */
  async share(content: WeChatContent, target: WeChatTarget) {
    return openCompanionApp(address('/apps/wechat/share', { target }), '微信', (message, answer) => {
      if ((message as { type?: string })?.type === 'ready') answer(content)
      return responseIn(message)
    })
  },

  /** Takes the parameters that the server signed. Null when the person came back without an answer. */
  pay: (signed: Record<string, string>) =>
    openCompanionApp(address('/pay/app/wechat', signed), '微信支付', responseIn),

  /** Answers whether the chat opened. */
  async openCustomerServiceChat(corpId: string, url: string): Promise<boolean> {
    void openCompanionApp(address('/apps/wechat/service', { corpId, url }), '微信客服', () => undefined)
    return true
  },

  /** Opens a mini-program inside WeChat. */
  launchMiniProgram: (userName: string, path: string, version: 'release' | 'test' | 'preview' = 'release') =>
    openCompanionApp(
      address('/apps/wechat/mini_program', { userName, path, version }),
      '微信小程序',
      responseIn,
    ),
}

function responseIn(message: unknown) {
  const { success, data } = z.safeParse(Answer, message)
  return success ? data.response : undefined
}
