import * as z from 'zod/mini'
import { exact, flag, listOf, number, partOf, text, textOf, whole, wholeListOf } from '../atoms'

const CouponActivity = z.object({ id: textOf('null'), name: text, desc: text })

const SkuStock = z.object({ id: textOf(''), pic: text, skus: text })

const ProductItem = z.object({
  productId: textOf('null'),
  productSkuId: textOf('null'),
  exhibitionId: textOf('null'),
  name: text,
  image: text,
  salesPrice: number,
  inventory: whole,
  quantity: exact,
  selected: flag,
  /** The variants of the product; the one with the id `productSkuId` is in the cart. */
  skuStockList: listOf(SkuStock),
})
export type ProductItem = z.infer<typeof ProductItem>
const products = wholeListOf(ProductItem)

const CartVenueGroup = z.object({
  id: textOf('0'),
  name: text,
  couponActivity: partOf(CouponActivity),
  fixedPriceActivity: partOf(CouponActivity),
  productList: products,
})
export type CartVenueGroup = z.infer<typeof CartVenueGroup>

/**
 * The cart with its prices, by exhibition venue. Its lines are read all or none: with one left out the sums would be
 * wrong.
 */
export const PricedCart = z.object({
  productPrice: number,
  activityPrice: number,
  couponPrice: number,
  memberAmount: number,
  totalPrice: exact,
  exhibitionParkProductList: wholeListOf(CartVenueGroup),
  invalidProductList: products,
})
export type PricedCart = z.infer<typeof PricedCart>
