import { observer } from 'mobx-react-lite'
import type { HomeContent } from '@/api/records/home/HomeContent'
import type { ListedProduct } from '@/api/records/shop/ListedProduct'
import { FeedSkeleton } from '@/core/views/FeedSkeleton'
import { LoadedView } from '@/core/views/LoadedView'
import { NextFrame } from '@/design/refresh/NextFrame'
import { RefreshView } from '@/design/refresh/RefreshView'
import { Waterfall } from '@/design/refresh/Waterfall'
import { EmptyState } from '@/design/state/EmptyState'
import { TitleTabs } from '@/design/tabs/TitleTabs'
import { addToCart } from '@/modules/product/purchase/addToCart'
import { nav } from '@/platform/navigation'
import { FeaturedBanners } from '../cards/FeaturedBanners'
import { HomeProductCard } from '../cards/HomeProductCard'
import { ProductGroupStrip } from '../cards/ProductGroupStrip'
import { SubCategories } from '../cards/SubCategories'
import { Venues } from '../cards/Venues'
import { RankingCard } from '../ranking/RankingCard'
import { GroupInvitation } from '../speak/GroupInvitation'
import type { CategoryTab } from './CategoryTab'
import { HomeSkeleton } from './HomeSkeleton'
import styles from './HomeTab.module.css'
import { openBanner } from './openBanner'
import { PinnedSection } from './PinnedSection'

interface Props {
  tab: CategoryTab
}

export const HomeTab = observer(function HomeTab({ tab }: Props) {
  return (
    <LoadedView of={tab.info} waiting={<HomeSkeleton isFeatured={tab.isFeatured} />}>
      {(info) => <Goods tab={tab} info={info} />}
    </LoadedView>
  )
})

const Goods = observer(function Goods({ tab, info }: Props & { info: HomeContent }) {
  const { isFeatured } = tab
  const { banners, category } = info
  const venues = category?.hotExhibitionParks ?? []
  return (
    // A user who touches the products is likely to open one, so its page is loaded now.
    <div
      className={styles.tab}
      data-featured={isFeatured ? '' : undefined}
      onPointerDown={() => nav.preload('/product')}
    >
      <RefreshView paging={tab.productList} endless onRefresh={() => tab.load()}>
        <div>
          {isFeatured ? (
            <FeaturedBanners banners={banners} onTap={openBanner} />
          ) : (
            <SubCategories
              categories={category?.children ?? []}
              onTap={({ id }) => nav.to('/product/search', { category2LevelId: id })}
            />
          )}
          <Venues venues={venues} aside={isFeatured && tab.hasSpeakGroup && <GroupInvitation />} />
          {isFeatured ? (
            <>
              <Recommended tab={tab} />
              <GroupedFeed tab={tab} />
            </>
          ) : (
            <>
              {!venues.length && <div className={styles.gap} />}
              <NextFrame waiting={<div className={styles.room} />}>
                <Feed tab={tab} />
              </NextFrame>
            </>
          )}
        </div>
      </RefreshView>
    </div>
  )
})

const Recommended = observer(function Recommended({ tab }: Props) {
  const { recommendList, recommendIndex, recommendProducts } = tab
  return (
    <PinnedSection
      strip={
        <TitleTabs
          titles={recommendList.map(({ name }) => name)}
          selectedIndex={recommendIndex}
          onTap={(index) => {
            tab.recommendIndex = index
          }}
        />
      }
    >
      {recommendProducts.length > 0 ? (
        <div className={styles.tiles}>
          <Waterfall items={recommendProducts}>{productCard}</Waterfall>
        </div>
      ) : (
        <div className={styles.nothing}>
          <EmptyState type="product" height={222} />
        </div>
      )}
    </PinnedSection>
  )
})

const GroupedFeed = observer(function GroupedFeed({ tab }: Props) {
  const groups = tab.info.value!.productGroups
  return (
    <PinnedSection
      strip={
        groups.length > 0 && (
          <ProductGroupStrip
            groups={groups}
            selectedIndex={tab.productGroupIndex}
            onTap={(index) => tab.changeProductGroup(index)}
          />
        )
      }
    >
      <Feed tab={tab} />
    </PinnedSection>
  )
})

const Feed = observer(function Feed({ tab }: Props) {
  const { productList, ranking } = tab
  return (
    <LoadedView
      of={productList}
      waiting={
        <div className={styles.tiles}>
          <FeedSkeleton />
        </div>
      }
    >
      {(products) =>
        products.length > 0 || ranking ? (
          <div className={styles.tiles}>
            <Waterfall items={ranking ? [ranking, ...products] : products}>
              {(tile) =>
                'products' in tile ? (
                  <RankingCard
                    ranking={tile}
                    onMoreTap={() => nav.to('/product/rankingList.dart', { categoryId: tab.id })}
                    onAddCart={addToCart}
                  />
                ) : (
                  productCard(tile)
                )
              }
            </Waterfall>
          </div>
        ) : (
          <EmptyState type="product" height={420} />
        )
      }
    </LoadedView>
  )
})

const productCard = (product: ListedProduct) => (
  <HomeProductCard
    product={product}
    onTap={({ id }) => nav.to('/product', { id })}
    onAddCart={({ id }) => addToCart(id)}
  />
)
