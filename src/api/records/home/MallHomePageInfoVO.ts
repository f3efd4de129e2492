import * as z from 'zod/mini'
import { id, jsonOf, listOf, partOf, text } from '../atoms'
import { ProductCategoryModel } from '../shop/ProductCategoryModel'
import { SalesRankingModel } from '../shop/SalesRankingModel'
import { BannerInfo } from './BannerInfo'
import { BrandActivityModel } from './BrandActivityModel'
import { HomeProductVO } from './HomeProductVO'
import { SpeakConfigModel } from './SpeakConfigModel'

const RecommendModel = z.object({ name: id, data: listOf(HomeProductVO) })
export type RecommendModel = z.infer<typeof RecommendModel>

const ProductGroupModel = z.object({ id, name: text, subtitle: text })
export type ProductGroupModel = z.infer<typeof ProductGroupModel>

const CategoryVO = z.object({
  children: listOf(ProductCategoryModel),
  hotExhibitionParks: listOf(BrandActivityModel),
  /** On the featured tab only. */
  recommendList: listOf(RecommendModel),
  /** On the other tabs. */
  rankings: partOf(SalesRankingModel),
})

/** What stands on one tab of the home page, above its endless products. */
export const MallHomePageInfoVO = z.object({
  category: partOf(CategoryVO),
  banners: listOf(BannerInfo),
  speakConfig: partOf(jsonOf(SpeakConfigModel)),
  productGroups: listOf(ProductGroupModel),
})
export type MallHomePageInfoVO = z.infer<typeof MallHomePageInfoVO>
