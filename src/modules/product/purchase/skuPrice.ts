import type { ProductSku } from '@/api/records/shop/ProductSku'
import { ownPrice } from '@/core/prices/ownPrice'

/** What the person who looks at it pays for a variant of a product. */
export const skuPrice = ({ price, memberPrice, memberPrivilege }: ProductSku) =>
  ownPrice(price, memberPrivilege === 0 ? null : memberPrice)
