import * as z from 'zod/mini'
import { keyed, text, textOf, wholeAmount } from '../atoms'

export const HomeBanner = z.object({
  thumbnailUrl: text,
  title: textOf(null),
  /** 1 a web page, 2 a page of the application, 4 a mini-program. */
  linkType: wholeAmount,
  linkUrl: text,
  /** The page's arguments, or the mini-program's `appId` and `query`. */
  extraParams: keyed,
})
export type HomeBanner = z.infer<typeof HomeBanner>
