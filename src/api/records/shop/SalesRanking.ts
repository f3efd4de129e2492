import * as z from 'zod/mini'
import { listOf, orNull, text, textOf, whole } from '../atoms'

/** A product in a sales ranking. */
export const SalesProduct = z.object({
  productId: textOf('null'),
  name: text,
  /** One picture. */
  albumPics: text,
  todaySales: orNull(z.int()),
  sales: whole,
  originalPrice: orNull(z.number()),
  maxPrice: orNull(z.number()),
  memberPrice: orNull(z.number()),
})
export type SalesProduct = z.infer<typeof SalesProduct>

/** What sells best in a category, the best first. */
export const SalesRanking = z.object({
  totalTodaySales: whole,
  /** null: the category has no ranking. */
  products: orNull(listOf(SalesProduct)),
})
export type SalesRanking = z.infer<typeof SalesRanking>
