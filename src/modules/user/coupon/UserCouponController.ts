import { observable } from 'mobx'
import { Apis } from '@/api/Apis'
import { CouponStatusInfoModel } from '@/api/records/user/CouponStatusInfoModel'
import { COUPON_STATUSES } from '@/core/views/CouponItemWidget'
import { StackEntry } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { Loaded } from '@/x_app_design/refresh/Loaded'

const NOTHING = CouponStatusInfoModel.parse({})

/** The user's coupons: those to use, the used and the expired ones. */
export class UserCouponController {
  @observable accessor tab = 0
  private readonly page = find(StackEntry)
  private readonly tabs = COUPON_STATUSES.map(
    (_, type) => new Loaded((options) => Apis.mallCouponAvailableList({ type }, options), this.page.signal),
  )

  onInit() {
    void this.couponStatusInfo.reload()
  }

  /** The tab in view, with its coupons. */
  get couponStatusInfo() {
    return this.tabs[this.tab]!
  }

  /** How many there are of each kind; every tab knows it of all. */
  get counts() {
    const { availableNum, usedNum, expiredNum } =
      this.couponStatusInfo.value ?? this.tabs.find(({ value }) => value)?.value ?? NOTHING
    return [availableNum, usedNum, expiredNum]
  }

  select(tab: number) {
    if (tab === this.tab) return
    this.tab = tab
    void this.couponStatusInfo.reload()
  }
}
