import * as z from 'zod/mini'

/** Where the operator answers its customers on WeChat. */
export const WeChatConfig = z.object({ WECHAT_CUSTOMER_SERVICE_URL: z.string(), CORP_ID: z.string() })
export type WeChatConfig = z.infer<typeof WeChatConfig>
