import type { HomeProductVO } from '@/api/records/home/HomeProductVO'
import type { ProductListVO } from '@/api/records/shop/ProductListVO'

/** A recommended product in the form of the other lists. */
export function productCardOf(product: HomeProductVO): ProductListVO {
  const { productId, productName, albumPics, widePic, sale, originalPrice, maxPrice, memberPrice } = product
  const [fixedPrice] = product.fixedPriceActivityEntityList
  const [coupon] = product.couponActivityEntityList
  return {
    id: productId,
    name: productName,
    albumPics: albumPics.length || !widePic ? albumPics : [widePic],
    sale,
    originalPrice,
    maxPrice,
    memberPrice,
    fixedPriceActivityName: fixedPrice?.descForClient ?? null,
    couponActivityName: coupon ? `${coupon.name}:${coupon.descForClient}` : null,
  }
}
