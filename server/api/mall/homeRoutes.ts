/*
 * Builds the mall's home page, for the featured tab or for one category. The featured tab gets
 * banners, recommendations, product groups and the speak settings; a category gets its children
 * and ranking. Both get the venues that suit them, with their promotions. The data is computed
 * from the catalogue and the world's clock at each request.
 */
import * as z from 'zod/mini'
import { longId } from '../../world/longId'
import type { Product } from '../../world/mall/Catalogue'
import { productGroups } from '../../world/mall/productGroups'
import type { World } from '../../world/World'
import { openRoute } from '../route'
import { activityView, categoryView, goodsPicture, prices, promotions, rankingView } from './views'

/**
 * The id by which the application asks for the featured tab instead of a category.
 */
const FEATURED = '999'

/**
 * The link type decides how `linkUrl` is read: as a full web address, as a route within the
 * application, or as a page of the mini program named by `appId` in `extraParams`.
 */
const WEB_PAGE = 1
const ROUTE = 2
const MINI_PROGRAM = 4

/**
 * A function because the web page link needs the origin of the request. `name` isn't sent: it only
 * forms the picture's path, so 'care' becomes `/media/banner/care.svg`. Banners without
 * `extraParams` get an empty object, so the field is there in each.
 */
const banners = (origin: string) =>
  [
    {
      name: 'stock-up',
      title: '年中囤货节',
      linkType: ROUTE,
      linkUrl: '/activity/detail',
      extraParams: { id: longId(1017) },
    },
    { name: 'episodes', title: '刷短剧', linkType: ROUTE, linkUrl: '/drama/list' },
    { name: 'dramas', title: '短剧剧场', linkType: ROUTE, linkUrl: '/dramas/index' },
    { name: 'meeting', title: '视频会议', linkType: ROUTE, linkUrl: '/meeting/create' },
    { name: 'memory', title: '助手的记忆', linkType: ROUTE, linkUrl: '/agent/memory' },
    {
      name: 'autumn',
      title: '拾月初秋衣橱',
      linkType: ROUTE,
      linkUrl: '/activity/detail',
      extraParams: { id: longId(1002) },
    },
    { name: 'care', title: '换季护肤指南', linkType: WEB_PAGE, linkUrl: `${origin}/mall/article/care` },
    {
      name: 'garden',
      title: '灵气分红池',
      linkType: MINI_PROGRAM,
      linkUrl: 'pages/index',
      extraParams: { appId: 'dividend-pool', query: 'from=home' },
    },
    {
      name: 'member',
      title: '会员月卡和年卡',
      linkType: ROUTE,
      linkUrl: '/activity/detail',
      extraParams: { id: longId(1099) },
    },
    { name: 'points', title: '灵气明细', linkType: ROUTE, linkUrl: '/user/integral' },
    { name: 'speak', title: '言叙叙', linkType: ROUTE, linkUrl: '/speak' },
    { name: 'theme', title: '主题设置', linkType: ROUTE, linkUrl: '/common/theme' },
    { name: 'recordings', title: '我的录制', linkType: ROUTE, linkUrl: '/meeting/my-recordings' },
  ].map(({ name, extraParams = {}, ...banner }) => ({
    ...banner,
    thumbnailUrl: `/media/banner/${name}.svg`,
    extraParams,
  }))

function homeProduct(product: Product, world: World) {
  // Promotions belong to the venue, so products of the same venue show the same ones.
  const { couponList, fixedPriceList } = promotions(product.venue, world)
  return {
    productId: BigInt(product.id),
    productName: product.goods.seed.name,
    albumPics: [goodsPicture(product)],
    widePic: '',
    sale: product.goods.sold,
    ...prices(product),
    fixedPriceActivityEntityList: fixedPriceList,
    couponActivityEntityList: couponList,
  }
}

/**
 * `by` gives the number that a list is ranked by, and the larger one wins. For new arrivals that
 * is the creation time, so the latest comes first.
 */
const recommendations: { name: string; by(product: Product): number }[] = [
  { name: '人气热卖', by: ({ goods }) => goods.soldToday },
  { name: '新鲜上架', by: ({ goods }) => goods.createTime },
  { name: '大家常买', by: ({ goods }) => goods.sold },
]

/** The recommended products in groups of six, each product from another category. */
const recommendList = (world: World) =>
  recommendations.map(({ name, by }) => {
    // Takes the best product of each category. On a tie the one earlier in the ranking stays,
    // because only a strictly larger number replaces it. `reduce` has no start value and throws on
    // an empty list, so a category needs at least one ranked product.
    const best = world.mall.catalogue.categories.map(({ id }) =>
      world.mall.catalogue.ranking(id).reduce((first, other) => (by(other) > by(first) ? other : first)),
    )
    // `best` is a fresh array, so sorting it in place leaves the catalogue's own order alone. The
    // views are built after the cut, for six products at most.
    return {
      name,
      data: best
        .sort((a, b) => by(b) - by(a))
        .slice(0, 6)
        .map((product) => homeProduct(product, world)),
    }
  })

export const homeRoutes = [
  openRoute('GET /app/mall/home/page/info', z.object({ id: z.string() }), ({ world, input, origin }) => {
    const { catalogue } = world.mall
    // The featured tab needs no category of its own: `category` may be undefined, and children and
    // rankings then come out empty and null.
    const isFeatured = input.id === FEATURED
    const category = catalogue.category(input.id)
    // Venues name their category by its name, not by its id, hence the lookup before. Hidden
    // venues are dropped on both kinds of page, and so are those whose status is 4 at this moment.
    const activities = catalogue.venues
      .filter(({ seed }) => !seed.hidden && (isFeatured ? seed.featured : seed.category === category?.name))
      .filter((venue) => venue.status(world.clock.now()) !== 4)
    return {
      category: {
        children: category?.children.map(categoryView) ?? [],
        hotExhibitionParks: activities.map((venue) => activityView(venue, world)),
        recommendList: isFeatured ? recommendList(world) : [],
        rankings: category ? rankingView(category.id, world) : null,
      },
      banners: isFeatured ? banners(origin) : [],
      speakConfig: isFeatured ? JSON.stringify(world.parameters.SPEAK_CONFIG) : null,
      productGroups: isFeatured
        ? productGroups.map(({ id, name, subtitle }) => ({ id, name, subtitle }))
        : [],
    }
  }),
]
