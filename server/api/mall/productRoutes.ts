import * as z from 'zod/mini'
import { shortId } from '../../world/longId'
import type { Product } from '../../world/mall/Catalogue'
import { chance } from '../../world/mall/chance'
import { productGroups } from '../../world/mall/productGroups'
import { Refusal } from '../../world/Refusal'
import type { World } from '../../world/World'
import { pageOf, paging } from '../inputs'
import { nothing, openRoute } from '../route'
import {
  categoryView,
  goodsPicture,
  prices,
  productCard,
  rankingView,
  skuViews,
  venueView,
  yuan,
} from './views'

const filter = z._default(z.string(), '')

const productQuery = z.object({
  ...paging,
  category1LevelId: filter,
  category2LevelId: filter,
  productGroupId: filter,
  exhibitionParkId: filter,
  nameLike: filter,
  /** 1 all, 2 the hottest first, 3 the newest first. */
  sortType: z._default(z.coerce.number(), 1),
})

const orders: Record<number, (a: Product, b: Product) => number> = {
  2: (a, b) => b.goods.sold - a.goods.sold,
  3: (a, b) => b.goods.createTime - a.goods.createTime,
}

function findProducts(
  { mall: { catalogue }, clock }: World,
  query: z.output<typeof productQuery>,
): Product[] {
  const venue = catalogue.venue(query.exhibitionParkId)
  const group = productGroups.find(({ id }) => id === query.productGroupId)
  const words = query.nameLike.trim().toLowerCase().split(/\s+/)
  const all = words[0] ? catalogue.onSale : catalogue.onShow
  const shelf = query.exhibitionParkId ? (venue ? catalogue.productsOf(venue) : []) : all
  const found = shelf.filter((product) => {
    const { seed, category, subCategory } = product.goods
    const text = [seed.name, seed.brand, seed.subTitle, seed.category, seed.subCategory]
      .join(' ')
      .toLowerCase()
    return (
      (!query.category1LevelId || category.id === query.category1LevelId) &&
      (!query.category2LevelId || subCategory.id === query.category2LevelId) &&
      (!query.productGroupId || group?.has(product)) &&
      words.every((word) => text.includes(word))
    )
  })
  const order = orders[query.sortType]
  if (order) return found.sort(order)
  if (query.category2LevelId || venue) return found
  // A feed of everything reads better than one shelf after the other, and begins with what can be bought.
  const now = clock.now()
  const place = ({ id, goods, venue }: Product) =>
    chance(shortId(id)) + (venue.isOpen(now) && goods.skus.some(({ stock }) => stock) ? 0 : 1)
  return found.sort((a, b) => place(a) - place(b))
}

function productOf(world: World, id: string): Product {
  const product = world.mall.catalogue.get(id)
  if (!product) throw new Refusal('商品不存在或已下架')
  return product
}

/** Most products are described in pictures, some in words, one on a page of its own. */
function description({ goods }: Product, origin: string) {
  const { brand, name, subTitle, specs } = goods.seed
  const kind = chance(`description ${goods.seed.id}`)
  if (kind > 0.15) {
    return {
      detailPics: [1, 2, 3].map((part) => `/media/goods/${goods.seed.id}-story-${part}.svg`),
      richDesc: '',
    }
  }
  if (kind > 0.12) return { detailPics: [], richDesc: `${origin}/mall/description/${goods.seed.id}` }
  const options = specs.map(
    (spec) => `<li>${spec.name}：${spec.options.map((one) => one.name).join('、')}</li>`,
  )
  return {
    detailPics: [],
    richDesc: `<h3>${name}</h3><p>${subTitle}。</p><ul>${options.join('')}</ul><p>${brand}官方正品，支持七天无理由退换。</p>`,
  }
}

const idInput = z.object({ id: z.string() })

export const productRoutes = [
  openRoute(
    'GET /app/mall/product/homepage/top/category',
    z.object({ showJingXuan: z._default(z.string(), 'false') }),
    ({ world, input }) => {
      const featured = input.showJingXuan === 'true' ? [{ id: '999', name: '精选', image: '' }] : []
      return [...featured, ...world.mall.catalogue.categories.map(categoryView)]
    },
  ),

  openRoute('GET /app/mall/product/homepage/sub/category', idInput, ({ world, input }) =>
    (world.mall.catalogue.category(input.id)?.children ?? []).map(categoryView),
  ),

  openRoute('GET /app/mall/product/page', productQuery, ({ world, input }) =>
    pageOf(
      findProducts(world, input).map((product) => productCard(product, world)),
      input,
    ),
  ),

  openRoute('GET /app/mall/product/recommend', nothing, ({ world }) =>
    world.mall.catalogue.onShow
      .sort((a, b) => b.goods.soldToday - a.goods.soldToday)
      .slice(0, 10)
      .map((product) => productCard(product, world)),
  ),

  openRoute('GET /app/mall/product/details', idInput, ({ world, input, origin }) => {
    const product = productOf(world, input.id)
    const { goods, venue } = product
    const rank = world.mall.catalogue.ranking(goods.category.id).findIndex((one) => one.goods === goods) + 1
    return {
      id: BigInt(product.id),
      name: goods.seed.name,
      subTitle: goods.seed.subTitle,
      albumPics: [1, 2, 3, 4].map((view) => goodsPicture(product, undefined, view)),
      ...description(product, origin),
      inventory: goods.skus.reduce((sum, { stock }) => sum + stock, 0),
      sale: goods.sold,
      maxPrice: prices(product).maxPrice,
      minPrice: yuan(Math.min(...goods.skus.map(({ priceFen }) => priceFen))),
      serviceTags: goods.seed.membershipDays ? [] : [7, 3, 6],
      exhibitionPark: venueView(venue, world),
      skuStockList: skuViews(product),
      rankingInfo: rank > 0 && rank <= 10 ? { categoryName: goods.category.name, rank } : null,
    }
  }),

  openRoute('GET /app/mall/product/getSku', idInput, ({ world, input }) => {
    const product = productOf(world, input.id)
    const { seed } = product.goods
    return {
      perLimit: seed.perLimit,
      isPromotion: chance(`promotion ${seed.id}`) < 0.4,
      exhibitionPark: venueView(product.venue, world),
      skuList: seed.specs.map(({ name, options }) => ({ name, list: options.map((option) => option.name) })),
      skuStockList: skuViews(product),
    }
  }),

  openRoute(
    'GET /app/mall/exhibition/park/details',
    z.object({ exhibitionId: z.string() }),
    ({ world, input }) => {
      const venue = world.mall.catalogue.venue(input.exhibitionId)
      if (!venue) throw new Refusal('活动不存在或已结束')
      const { couponList, fixedPriceList, venueStatus, ...view } = venueView(venue, world)
      return {
        id: view.id,
        name: view.name,
        description: venue.seed.description,
        iconImageUrl: `/media/park/${venue.seed.id}-logo.svg`,
        headImageUrl: `/media/park/${venue.seed.id}-head.svg`,
        gmtStart: view.gmtStart,
        gmtEnd: view.gmtEnd,
        onlineGmtStart: view.onlineGmtStart,
        // The page counts down to this moment, also where orders can be placed in the whole window.
        onlineGmtEnd: view.onlineGmtEnd || view.gmtEnd,
        venueStatus: venueStatus ?? 0,
        couponActivityNames: couponList.map(({ descForClient }) => descForClient).join('、'),
        fixedPriceActivityName: fixedPriceList[0]?.name ?? '',
        brandInfo: {
          name: venue.seed.brand,
          description: venue.seed.story,
          logos: [`/media/park/${venue.seed.id}-logo.svg`],
        },
      }
    },
  ),

  openRoute('GET /app/mall/category/salesRanking', z.object({ categoryId: z.string() }), ({ world, input }) =>
    rankingView(input.categoryId, world),
  ),
]
