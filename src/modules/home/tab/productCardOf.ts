import type { HomeProduct } from '@/api/records/home/HomeProduct'
import type { ListedProduct } from '@/api/records/shop/ListedProduct'

/** Turns a recommended product into the record that the other lists use. */
export function productCardOf(product: HomeProduct): ListedProduct {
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
