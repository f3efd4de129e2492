import * as z from 'zod/mini'
import { id, listOf, listOrNull, text, textOf, whole } from '../atoms'

/** A line of the cart on the device: one SKU in one exhibition venue. */
export const KeptLine = z.object({
  exhibitionId: id,
  productId: id,
  productSkuId: id,
  name: z.string(),
  image: z.string(),
  quantity: z.int(),
  /** Ticked for checkout. */
  selected: z.boolean(),
})
export type KeptLine = z.infer<typeof KeptLine>

/** One user's cart as the device keeps it, without prices. */
export const KeptCart = z.object({
  userId: textOf('null'),
  initCartOrderParamList: listOf(KeptLine),
  /** How many pieces the cart holds, over all lines. */
  skuTotalCount: whole,
  /** The paid orders whose pieces have left the cart. null where an earlier version has written it. */
  paidOrders: listOrNull(text),
})
export type KeptCart = z.infer<typeof KeptCart>
