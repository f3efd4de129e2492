import * as z from 'zod/mini'
import { amount, id, listOf, number, text, textOf, whole } from '../atoms'

/** A product as lists show it. */
export const ListedProduct = z.object({
  id,
  name: text,
  albumPics: listOf(text),
  sale: whole,
  originalPrice: amount,
  maxPrice: number,
  memberPrice: number,
  fixedPriceActivityName: textOf(null),
  couponActivityName: textOf(null),
})
export type ListedProduct = z.infer<typeof ListedProduct>
