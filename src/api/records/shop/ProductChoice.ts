import * as z from 'zod/mini'
import { flag, listOf, orEmpty, text, whole } from '../atoms'
import { ProductSku } from './ProductSku'
import { Venue } from './Venue'

/** What one chooses from when buying a product. */
export const ProductChoice = z.object({
  /** How many pieces one buyer may have; 0: any number. */
  perLimit: whole,
  isPromotion: flag,
  exhibitionPark: orEmpty(Venue),
  /** Such as { name: 颜色, list: [红色, 蓝色] }. */
  skuList: listOf(z.object({ name: text, list: listOf(text) })),
  skuStockList: listOf(ProductSku),
})
export type ProductChoice = z.infer<typeof ProductChoice>
