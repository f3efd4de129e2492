import * as z from 'zod/mini'
import { amount, id, listOf, number } from '../atoms'

/** An exhibition venue with a few of its products. */
export const BrandActivity = z.object({
  id,
  name: id,
  description: id,
  products: listOf(z.object({ albumPics: listOf(id), maxPrice: amount, memberPrice: number })),
})
export type BrandActivity = z.infer<typeof BrandActivity>
