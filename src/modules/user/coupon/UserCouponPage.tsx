import { observer } from 'mobx-react-lite'
import { COUPON_STATUSES, CouponCard } from '@/core/views/CouponCard'
import { LoadedView } from '@/core/views/LoadedView'
import { AppBar } from '@/design/bar/AppBar'
import { PageFrame } from '@/design/page/PageFrame'
import { EmptyState } from '@/design/state/EmptyState'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { TabBar } from '@/design/tabs/TabBar'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { UserCouponController } from './UserCouponController'
import styles from './UserCouponPage.module.css'

const UserCouponPage = observer(function UserCouponPage() {
  const controller = useController(UserCouponController)
  const tabs = ['未使用', '已使用', '已过期'].map((name, at) => `${name}${controller.counts[at] ?? ''}`)
  return (
    <PageFrame
      appBar={
        <AppBar
          title="优惠券"
          bottom={
            <TabBar
              labels={tabs}
              index={controller.tab}
              onChange={(tab) => controller.select(tab)}
              className={styles.tabs}
            />
          }
        />
      }
    >
      <LoadedView of={controller.coupons} waiting={<ListSkeleton rows={3} picture={80} />}>
        {({ couponList }) =>
          couponList.length > 0 ? (
            couponList.map((coupon, i) => (
              <CouponCard key={coupon.id || i} coupon={coupon} status={COUPON_STATUSES[controller.tab]!} />
            ))
          ) : (
            <EmptyState type="data" />
          )
        }
      </LoadedView>
    </PageFrame>
  )
})

export default definePage({ bind: () => lazyPut(UserCouponController), view: UserCouponPage })
