import * as z from 'zod/mini'

/** The banner of the dividend pool, and the mini-program that it opens. */
export const DividendPool = z.object({
  displayEnabled: z.boolean(),
  bannerURL: z.string(),
  appId: z.string(),
})
