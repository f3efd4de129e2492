import { observer } from 'mobx-react-lite'
import type { ProductListVO } from '@/api/records/shop/ProductListVO'
import { BannerUtil } from '@/core/common/BannerUtil'
import { FailedView } from '@/core/views/FailedView'
import { FeedSkeleton } from '@/core/views/FeedSkeleton'
import { addToCart } from '@/modules/product/purchase/addToCart'
import { nav } from '@/platform/navigation'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { Waterfall } from '@/x_app_design/refresh/Waterfall'
import { XDefaultWidget } from '@/x_app_design/state/XDefaultWidget'
import { ActivityStatusBar } from '../cards/ActivityStatusBar'
import { BannerWidget } from '../cards/BannerWidget'
import { HomeLabelLayoutWidget } from '../cards/HomeLabelLayoutWidget'
import { HomeProductCard } from '../cards/HomeProductCard'
import { HomeProductStatusBar } from '../cards/HomeProductStatusBar'
import { HomeTopSwiperItemWidget } from '../cards/HomeTopSwiperItemWidget'
import { FactProductRankingListWidget } from '../ranking/FactProductRankingListWidget'
import type { HomeService } from './HomeService'
import { HomeSkeleton } from './HomeSkeleton'
import styles from './HomeWidget.module.css'
import { PinnedSection } from './PinnedSection'

interface Props {
  service: HomeService
}

/** A tab of the home page. */
export const HomeWidget = observer(function HomeWidget({ service }: Props) {
  const { homePageInfo, isSelectedProductPage } = service
  if (!homePageInfo) {
    if (service.hasFailed) return <FailedView onRetry={() => service.requestData()} />
    return <HomeSkeleton isFeatured={isSelectedProductPage} />
  }
  const { banners, category } = homePageInfo
  const activities = category?.hotExhibitionParks ?? []
  return (
    // Whoever touches the goods is likely to open one.
    <div className={styles.tab} onPointerDown={() => nav.preload('/product')}>
      <PageFrame
        padding={0}
        background="none"
        paging={service.productList}
        endless
        onRefresh={() => service.requestData()}
      >
        <div>
          {isSelectedProductPage ? (
            <BannerWidget banners={banners} onTap={(banner) => BannerUtil.push(banner)} />
          ) : (
            <HomeTopSwiperItemWidget
              categories={category?.children ?? []}
              onTap={({ id }) => nav.to('/product/search', { category2LevelId: id })}
            />
          )}
          <HomeLabelLayoutWidget activities={activities} />
          {isSelectedProductPage ? (
            <>
              <Recommended service={service} />
              <GroupedFeed service={service} />
            </>
          ) : (
            <>
              {!activities.length && <div className={styles.gap} />}
              <Feed service={service} />
            </>
          )}
        </div>
      </PageFrame>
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
          <XDefaultWidget type="product" height={222} />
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
  if (!productList.isLoaded && productList.state === 'failed')
    return <FailedView onRetry={() => productList.reload()} />
  if (productList.isEmpty && !ranking) return <XDefaultWidget type="product" height={420} />
  return (
    <div className={styles.tiles}>
      {productList.isLoaded ? (
        <Waterfall items={ranking ? [ranking, ...productList.items] : productList.items}>
          {(tile) =>
            'products' in tile ? (
              <FactProductRankingListWidget
                rankingModel={tile}
                onMoreTap={() => nav.to('/product/rankingList.dart', { categoryId: service.id })}
                onAddCart={addToCart}
              />
            ) : (
              productCard(tile)
            )
          }
        </Waterfall>
      ) : (
        <FeedSkeleton />
      )}
    </div>
  )
})

const productCard = (product: ProductListVO) => (
  <HomeProductCard
    product={product}
    onTap={({ id }) => nav.to('/product', { id })}
    onAddCart={({ id }) => addToCart(id)}
  />
)
