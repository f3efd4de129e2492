import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import { FeedSkeleton } from '@/core/views/FeedSkeleton'
import { LoadedView } from '@/core/views/LoadedView'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { ProductTile } from '@/core/views/ProductTile'
import { AppBar } from '@/design/bar/AppBar'
import { Card } from '@/design/form/Card'
import { FormRow } from '@/design/form/FormRow'
import { PageFrame } from '@/design/page/PageFrame'
import { trackScrolled } from '@/design/page/trackScrolled'
import { Waterfall } from '@/design/refresh/Waterfall'
import { EmptyState } from '@/design/state/EmptyState'
import { Skeleton } from '@/design/state/Skeleton'
import { TagLabel } from '@/design/tag/TagLabel'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { px } from '@/platform/screen/px'
import { BrandInfoDialog } from './BrandInfoDialog'
import { VenueController } from './VenueController'
import { VenueCountdown } from './VenueCountdown'
import styles from './VenuePage.module.css'

/** The page's bar has turned white after scrolling this far. */
const FADE = 150

const VenuePage = observer(function VenuePage() {
  const venue = useController(VenueController)
  const { details } = venue
  const scroller = useRef<HTMLDivElement>(null)
  useEffect(() => trackScrolled(scroller.current!, px(FADE)), [])
  return (
    <div className={styles.page}>
      {details && (
        <div className={styles.head}>
          <NetworkPicture src={details.headImageUrl} className={styles.picture} />
        </div>
      )}
      <PageFrame
        background="none"
        appBar={<AppBar title="会场详情" />}
        safeAreaTop={false}
        padding={0}
        scrollerRef={scroller}
        paging={details ? venue.productList : undefined}
        endless
        onRefresh={() => venue.load()}
        top={<div className={styles.bar} />}
      >
        <LoadedView of={venue.record} waiting={<Waiting />} onRetry={() => venue.load()}>
          {() => <Details />}
        </LoadedView>
      </PageFrame>
    </div>
  )
})

const Details = observer(function Details() {
  const venue = useController(VenueController)
  const { name, iconImageUrl, brandInfo, description } = venue.details!
  const promotions = [
    ['活动', venue.details!.fixedPriceActivityName],
    ['优惠券', venue.details!.couponActivityNames],
  ] as const
  return (
    <div className={styles.details}>
      <Card className={styles.brand}>
        <FormRow
          leading={<NetworkPicture src={iconImageUrl} className={styles.icon} />}
          title={<span className={styles.name}>{name}</span>}
          arrow
          onPress={() => BrandInfoDialog.show(brandInfo)}
        />
      </Card>
      <div className={styles.body}>
        <Card className={styles.info}>
          {venue.statusText && (
            <div className={styles.row}>
              <span>会场时间</span>
              <span className={styles.time}>
                {venue.statusText}
                <VenueCountdown deadline={venue.deadline} />
              </span>
            </div>
          )}
          {description && (
            <div className={styles.row}>
              <span>会场规则</span>
              <p>{description}</p>
            </div>
          )}
          {promotions.map(
            ([kind, text]) =>
              text && (
                <div key={kind} className={styles.row}>
                  <TagLabel background="rgb(254 36 66 / 10%)" color="var(--color-error)" radius={6}>
                    {kind}
                  </TagLabel>
                  <p>{text}</p>
                </div>
              ),
          )}
        </Card>
        <Products />
      </div>
    </div>
  )
})

const Products = observer(function Products() {
  const { productList } = useController(VenueController)
  return (
    <LoadedView of={productList} waiting={<FeedSkeleton />}>
      {(products) =>
        products.length > 0 ? (
          <Waterfall items={products}>{(product) => <ProductTile product={product} />}</Waterfall>
        ) : (
          <EmptyState type="product" height={600} />
        )
      }
    </LoadedView>
  )
})

const Waiting = () => (
  <div className={styles.pending}>
    <Skeleton height={70} radius={12} />
    <Skeleton height={155} radius={12} />
    <FeedSkeleton />
  </div>
)

export default definePage<'/activity/detail'>({
  bind: ({ id }) => lazyPut(VenueController, () => new VenueController(id)),
  view: VenuePage,
})
