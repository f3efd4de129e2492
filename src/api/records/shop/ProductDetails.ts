import * as z from 'zod/mini'
import { amount, listOf, orEmpty, partOf, text, textOf, whole, wholeAmount } from '../atoms'
import { ProductSku } from './ProductSku'
import { Venue } from './Venue'

/** A product with everything that its own page shows. */
export const ProductDetails = z.object({
  id: textOf('null'),
  name: text,
  subTitle: text,
  albumPics: listOf(text),
  detailPics: listOf(text),
  /** HTML, or the address of an HTML page. */
  richDesc: text,
  inventory: whole,
  sale: whole,
  minPrice: amount,
  maxPrice: amount,
  /** Values of the dictionary "mallServiceTag". */
  serviceTags: listOf(whole),
  exhibitionPark: orEmpty(Venue),
  skuStockList: listOf(ProductSku),
  /** Its place in the sales ranking of its category. */
  rankingInfo: partOf(z.object({ categoryName: text, rank: wholeAmount })),
})
export type ProductDetails = z.infer<typeof ProductDetails>
