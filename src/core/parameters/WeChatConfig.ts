import * as z from 'zod/mini'

/** How the application reaches WeChat. One missing key makes all of it useless. */
export const WeChatConfig = z.object({
  WECHAT_CUSTOMER_SERVICE_URL: z.string(),
  CORP_ID: z.string(),
  APP_ID: z.string(),
  UNIVERSAL_LINK: z.string(),
  JUMP_APP_STORE: z.string(),
})
export type WeChatConfig = z.infer<typeof WeChatConfig>
