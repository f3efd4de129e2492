import * as z from 'zod/mini'
import { id, jsonOf, listOf, partOf, text } from '../atoms'
import { ProductCategory } from '../shop/ProductCategory'
import { SalesRanking } from '../shop/SalesRanking'
import { HomeBanner } from './HomeBanner'
import { HomeProduct } from './HomeProduct'
import { ListedVenue } from './ListedVenue'
import { SpeakConfig } from './SpeakConfig'

const Recommendation = z.object({ name: text, data: listOf(HomeProduct) })

const ProductGroup = z.object({ id, name: text, subtitle: text })
export type ProductGroup = z.infer<typeof ProductGroup>

const TabContent = z.object({
  children: listOf(ProductCategory),
  hotExhibitionParks: listOf(ListedVenue),
  /** On the featured tab only. */
  recommendList: listOf(Recommendation),
  /** On the other tabs. */
  rankings: partOf(SalesRanking),
})

/** What stands on one tab of the home page, above its endless products. */
export const HomeContent = z.object({
  category: partOf(TabContent),
  banners: listOf(HomeBanner),
  speakConfig: partOf(jsonOf(SpeakConfig)),
  productGroups: listOf(ProductGroup),
})
export type HomeContent = z.infer<typeof HomeContent>
