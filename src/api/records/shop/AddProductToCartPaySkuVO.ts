import * as z from 'zod/mini'
import { flag, listOf, orEmpty, text } from '../atoms'
import { ExhibitionParkVO } from './ExhibitionParkVO'
import { ProductSku } from './ProductSku'

/** What one chooses from when buying a product. */
export const AddProductToCartPaySkuVO = z.object({
  /** How many pieces one buyer may have; 0: any number. */
  perLimit: z.int(),
  isPromotion: flag,
  exhibitionPark: orEmpty(ExhibitionParkVO),
  /** Such as { name: 颜色, list: [红色, 蓝色] }. */
  skuList: listOf(z.object({ name: text, list: listOf(z.string()) })),
  skuStockList: listOf(ProductSku),
})
export type AddProductToCartPaySkuVO = z.infer<typeof AddProductToCartPaySkuVO>
