import * as z from 'zod/mini'
import { amount, listOrNull, text, textOf, whole, wholeAmount } from '../atoms'

/** A product in a sales ranking. */
export const SalesProduct = z.object({
  productId: textOf('null'),
  name: text,
  /** One picture. */
  albumPics: text,
  /** null: not known, which isn't 0. */
  todaySales: wholeAmount,
  sales: whole,
  originalPrice: amount,
  maxPrice: amount,
  memberPrice: amount,
})
export type SalesProduct = z.infer<typeof SalesProduct>

/** What sells best in a category, the best first. */
export const SalesRanking = z.object({
  totalTodaySales: whole,
  /** null: the category has no ranking. */
  products: listOrNull(SalesProduct),
})
export type SalesRanking = z.infer<typeof SalesRanking>
