import * as z from 'zod/mini'
import { id, listOf, orNull, price, text, whole } from '../atoms'

/** A product as lists show it. */
export const ListedProduct = z.object({
  id,
  name: text,
  albumPics: listOf(text),
  sale: whole,
  originalPrice: price,
  maxPrice: price,
  memberPrice: price,
  fixedPriceActivityName: orNull(text),
  couponActivityName: orNull(text),
})
export type ListedProduct = z.infer<typeof ListedProduct>
