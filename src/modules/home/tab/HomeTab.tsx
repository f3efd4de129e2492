import { observer } from 'mobx-react-lite'
import type { HomeContent } from '@/api/records/home/HomeContent'
import type { ListedProduct } from '@/api/records/shop/ListedProduct'
import { FeedSkeleton } from '@/core/views/FeedSkeleton'
import { LoadedView } from '@/core/views/LoadedView'
import { NextFrame } from '@/design/refresh/NextFrame'
import { RefreshView } from '@/design/refresh/RefreshView'
import { Waterfall } from '@/design/refresh/Waterfall'
import { EmptyState } from '@/design/state/EmptyState'
import { ActivityStatusBar } from '@/design/tabs/ActivityStatusBar'
import { BannerUtil } from '@/modules/home/tab/BannerUtil'
import { addToCart } from '@/modules/product/purchase/addToCart'
import { nav } from '@/platform/navigation'
import { BrandActivities } from '../cards/BrandActivities'
import { FeaturedBanners } from '../cards/FeaturedBanners'
import { HomeProductCard } from '../cards/HomeProductCard'
import { HomeProductStatusBar } from '../cards/HomeProductStatusBar'
import { SubCategories } from '../cards/SubCategories'
import { RankingCard } from '../ranking/RankingCard'
import { GroupInvitation } from '../speak/GroupInvitation'
import type { HomeService } from './HomeService'
import { HomeSkeleton } from './HomeSkeleton'
import styles from './HomeTab.module.css'
import { PinnedSection } from './PinnedSection'

interface Props {
  service: HomeService
}

export const HomeTab = observer(function HomeTab({ service }: Props) {
  return (
    <LoadedView of={service.info} waiting={<HomeSkeleton isFeatured={service.isFeatured} />}>
      {(info) => <Goods service={service} info={info} />}
    </LoadedView>
  )
})

const Goods = observer(function Goods({ service, info }: Props & { info: HomeContent }) {
  const { isFeatured } = service
  const { banners, category } = info
  const activities = category?.hotExhibitionParks ?? []
  return (
    // A user who touches the products is likely to open one, so its page is loaded now.
    <div
      className={styles.tab}
      data-featured={isFeatured ? '' : undefined}
      onPointerDown={() => nav.preload('/product')}
    >
      <RefreshView paging={service.productList} endless onRefresh={() => service.requestData()}>
        <div>
          {isFeatured ? (
            <FeaturedBanners banners={banners} onTap={(banner) => BannerUtil.push(banner)} />
          ) : (
            <SubCategories
              categories={category?.children ?? []}
              onTap={({ id }) => nav.to('/product/search', { category2LevelId: id })}
            />
          )}
          <BrandActivities
            activities={activities}
            aside={isFeatured && service.speakEnable && <GroupInvitation />}
          />
          {isFeatured ? (
            <>
              <Recommended service={service} />
              <GroupedFeed service={service} />
            </>
          ) : (
            <>
              {!activities.length && <div className={styles.gap} />}
              <NextFrame waiting={<div className={styles.room} />}>
                <Feed service={service} />
              </NextFrame>
            </>
          )}
        </div>
      </RefreshView>
    </div>
  )
})

const Recommended = observer(function Recommended({ service }: Props) {
  const { recommendList, activityIndex, recommendProducts } = service
  return (
    <PinnedSection
      strip={
        <ActivityStatusBar
          titles={recommendList.map(({ name }) => name)}
          selectedIndex={activityIndex}
          onTap={(index) => {
            service.activityIndex = index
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

const GroupedFeed = observer(function GroupedFeed({ service }: Props) {
  const groups = service.homePageInfo!.productGroups
  return (
    <PinnedSection
      strip={
        groups.length > 0 && (
          <HomeProductStatusBar
            groups={groups}
            selectedIndex={service.productGroupIndex}
            onTap={(index) => service.changeProductGroup(index)}
          />
        )
      }
    >
      <Feed service={service} />
    </PinnedSection>
  )
})

const Feed = observer(function Feed({ service }: Props) {
  const { productList, ranking } = service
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
                    rankingModel={tile}
                    onMoreTap={() => nav.to('/product/rankingList.dart', { categoryId: service.id })}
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
