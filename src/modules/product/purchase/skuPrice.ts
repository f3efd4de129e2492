import type { ProductSku } from '@/api/records/shop/ProductSku'
import { ownPrice } from '@/core/prices/ownPrice'

/** The price of a SKU for the present user: members may have a lower one. */
export const skuPrice = ({ price, memberPrice, memberPrivilege }: ProductSku) =>
  ownPrice(price, memberPrivilege === 0 ? null : memberPrice)
