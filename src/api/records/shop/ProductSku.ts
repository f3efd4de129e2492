import * as z from 'zod/mini'
import { amount, listOf, text, textOf, whole, wholeAmount } from '../atoms'

/** One variant of a product, with its stock. */
export const ProductSku = z.object({
  id: textOf('null'),
  productId: textOf('null'),
  productName: text,
  pic: text,
  /** Such as { key: 颜色, value: 红色 }. */
  specs: listOf(z.object({ key: text, value: text })),
  inventory: whole,
  price: amount,
  memberPrice: amount,
  /** 0: no member price. */
  memberPrivilege: wholeAmount,
})
export type ProductSku = z.infer<typeof ProductSku>
