import { observer } from 'mobx-react-lite'
import { COUPON_STATUSES, CouponItemWidget } from '@/core/views/CouponItemWidget'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { XCustomAppBar } from '@/x_app_design/bar/XCustomAppBar'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { XTabBar } from '@/x_app_design/tabs/XTabBar'
import { UserCouponController } from './UserCouponController'
import styles from './UserCouponPage.module.css'

const UserCouponPage = observer(function UserCouponPage() {
  const controller = useController(UserCouponController)
  const { availableNum, usedNum, expiredNum, couponList } = controller.couponStatusInfo
  const tabs = [`未使用${availableNum}`, `已使用${usedNum}`, `已过期${expiredNum}`]
  return (
    <PageFrame
      appBar={
        <XCustomAppBar
          title="优惠券"
          bottom={
            <XTabBar
              labels={tabs}
              index={controller.tab}
              onChange={(tab) => controller.select(tab)}
              className={styles.tabs}
            />
          }
        />
      }
    >
      {couponList.map((coupon, i) => (
        <CouponItemWidget key={coupon.id || i} coupon={coupon} status={COUPON_STATUSES[controller.tab]} />
      ))}
    </PageFrame>
  )
})

export default definePage({ bind: () => lazyPut(UserCouponController), view: UserCouponPage })
