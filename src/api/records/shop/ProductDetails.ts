import * as z from 'zod/mini'
import { amount, listOf, orNull, partOf, text, textOf, whole } from '../atoms'
import { ProductSku } from './ProductSku'
import { Venue } from './Venue'

/** A product with everything that its own page shows. */
export const ProductDetails = z.object({
  id: textOf('null'),
  name: text,
  subTitle: text,
  albumPics: listOf(z.string()),
  detailPics: listOf(z.string()),
  /** HTML, or the address of an HTML page. */
  richDesc: text,
  inventory: whole,
  sale: whole,
  minPrice: amount,
  maxPrice: amount,
  /** Values of the dictionary "mallServiceTag". */
  serviceTags: listOf(z.int()),
  exhibitionPark: Venue,
  skuStockList: listOf(ProductSku),
  /** Its place in the sales ranking of its category. */
  rankingInfo: partOf(z.object({ categoryName: text, rank: orNull(z.int()) })),
})
export type ProductDetails = z.infer<typeof ProductDetails>
