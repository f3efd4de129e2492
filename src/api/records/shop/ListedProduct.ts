import * as z from 'zod/mini'
import { id, listOf, orNull, price, whole } from '../atoms'

/** A product as lists show it. */
export const ListedProduct = z.object({
  id,
  name: id,
  albumPics: listOf(id),
  sale: whole,
  originalPrice: price,
  maxPrice: price,
  memberPrice: price,
  fixedPriceActivityName: orNull(z.string()),
  couponActivityName: orNull(z.string()),
})
export type ListedProduct = z.infer<typeof ListedProduct>
