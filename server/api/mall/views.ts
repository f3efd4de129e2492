import { longId } from '../../world/longId'
import type { Category, Product, Sku } from '../../world/mall/Catalogue'
import type { Coupon } from '../../world/mall/Coupons'
import type { MallVenue } from '../../world/mall/MallVenue'
import type { World } from '../../world/World'
import { writeTime } from '../../world/writeTime'

/** Prices are counted in fen and answered in yuan. */
export const yuan = (fen: number) => fen / 100

const seconds = (ms: number) => Math.floor(ms / 1000)

/** A moment as text with its time zone, so that countdowns are right in every time zone. */
export const zonedTime = (moment?: number) => (moment ? `${writeTime(moment)}+08:00` : '')

/** Picture `view` of a product, in the colour of this SKU or in its first. */
export function goodsPicture({ goods }: Product, sku?: Sku, view = 1): string {
  const options = [...(goods.seed.colours?.byOption.keys() ?? [])]
  const chosen = sku?.options.find(({ spec }) => spec === goods.seed.colours?.spec)?.option
  return `/media/goods/${goods.seed.id}-${Math.max(0, options.indexOf(chosen ?? ''))}-${view}.svg`
}

export const skuText = (sku: Sku) => sku.options.map(({ option }) => option).join(' ')

export const categoryView = ({ id, name }: Category) => ({
  id: Number(id),
  name,
  image: `/media/category/${id}.svg`,
})

export const couponView = (coupon: Coupon) => ({
  id: BigInt(coupon.id),
  name: coupon.name,
  preferentialAmount: yuan(coupon.amountFen),
  descForClient: `满${yuan(coupon.fromFen)}减${yuan(coupon.amountFen)}`,
  constraintNote: `${coupon.venue ? `限「${coupon.venue.seed.name}」` : '全场实物商品'}使用，满${yuan(coupon.fromFen)}元可用，限用一次。`,
  gmtStart: seconds(coupon.start),
  gmtEnd: seconds(coupon.end),
})

/** "Any three for 99 yuan", in the form of a coupon. */
function fixedPriceView({ seed, gmtStart, gmtEnd }: MallVenue) {
  if (!seed.fixedPrice) return []
  const text = `${seed.fixedPrice.price}元任选${seed.fixedPrice.pieces}件`
  return [
    {
      id: BigInt(longId(`3${seed.id}`)),
      name: text,
      preferentialAmount: seed.fixedPrice.price,
      descForClient: text,
      constraintNote: seed.description,
      gmtStart: seconds(gmtStart),
      gmtEnd: seconds(gmtEnd),
    },
  ]
}

export function promotions(venue: MallVenue, { mall }: World) {
  const coupon = mall.coupons.ofVenue(venue)
  return { couponList: coupon ? [couponView(coupon)] : [], fixedPriceList: fixedPriceView(venue) }
}

export function venueView(venue: MallVenue, world: World) {
  const categories = world.mall.catalogue.categories
  return {
    id: BigInt(venue.id),
    name: venue.seed.name,
    categoryId: categories.find(({ name }) => name === venue.seed.category)?.id ?? '',
    forever: venue.forever,
    gmtStart: venue.gmtStart,
    gmtEnd: venue.gmtEnd,
    onlineGmtStart: venue.onlineGmtStart,
    onlineGmtEnd: venue.onlineGmtEnd,
    venueStatus: venue.status(world.clock.now()),
    exhibitionParkLimit: { exhibitionParkQuota: venue.seed.quota ?? 0 },
    ...promotions(venue, world),
  }
}

export const activityView = (venue: MallVenue, world: World) => ({
  id: BigInt(venue.id),
  name: venue.seed.name,
  description: venue.seed.slogan,
  products: world.mall.catalogue
    .productsOf(venue)
    .slice(0, 4)
    .map((product) => {
      const { maxPrice, memberPrice } = prices(product)
      return { albumPics: [goodsPicture(product)], maxPrice, memberPrice }
    }),
})

/**
 * The dearest SKU comes first. A product's page opens on the first SKU in stock, and lists show the price of the same
 * one.
 */
const dearestFirst = ({ goods }: Product) => goods.skus.toSorted((a, b) => b.priceFen - a.priceFen)

export function prices(product: Product) {
  const skus = dearestFirst(product)
  const { priceFen, memberFen } = skus.find(({ stock }) => stock > 0) ?? skus[0]!
  return {
    // A made-up former price, which ends in 9.
    originalPrice: yuan(Math.ceil((priceFen * 1.28) / 1000) * 1000 - 100),
    maxPrice: yuan(priceFen),
    memberPrice: yuan(memberFen || priceFen),
  }
}

/** A product in a list. */
export function productCard(product: Product, world: World) {
  const { couponList, fixedPriceList } = promotions(product.venue, world)
  return {
    id: BigInt(product.id),
    name: product.goods.seed.name,
    albumPics: [goodsPicture(product)],
    sale: product.goods.sold,
    ...prices(product),
    fixedPriceActivityName: fixedPriceList[0]?.name ?? null,
    couponActivityName: couponList[0]?.descForClient ?? null,
  }
}

export const skuViews = (product: Product) =>
  dearestFirst(product).map((sku) => ({
    id: BigInt(sku.id),
    productId: BigInt(product.id),
    productName: product.goods.seed.name,
    pic: goodsPicture(product, sku),
    specs: sku.options.map(({ spec, option }) => ({ key: spec, value: option })),
    inventory: sku.stock,
    price: yuan(sku.priceFen),
    memberPrice: yuan(sku.memberFen || sku.priceFen),
    memberPrivilege: sku.memberFen ? 1 : 0,
  }))

export function rankingView(categoryId: string, world: World) {
  const products = world.mall.catalogue.ranking(categoryId)
  return {
    totalTodaySales: products.reduce((sum, { goods }) => sum + goods.soldToday, 0),
    products: products.slice(0, 20).map((product) => ({
      ...prices(product),
      productId: BigInt(product.id),
      name: product.goods.seed.name,
      albumPics: goodsPicture(product),
      todaySales: product.goods.soldToday,
      sales: product.goods.sold,
    })),
  }
}
