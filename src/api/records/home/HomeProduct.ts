import * as z from 'zod/mini'
import { amount, id, listOf, number, text, whole } from '../atoms'
import { PriceReduction } from '../order/PriceReduction'

/** A recommended product, as one activity offers it. */
export const HomeProduct = z.object({
  productId: id,
  productName: text,
  albumPics: listOf(text),
  /** Stands in for missing `albumPics`. */
  widePic: text,
  sale: whole,
  originalPrice: amount,
  maxPrice: number,
  memberPrice: number,
  fixedPriceActivityEntityList: listOf(PriceReduction),
  couponActivityEntityList: listOf(PriceReduction),
})
export type HomeProduct = z.infer<typeof HomeProduct>
