import { observable } from 'mobx'
import { Apis } from '@/api/Apis'
import { COUPON_STATUSES } from '@/core/views/CouponCard'
import { Loaded } from '@/design/refresh/Loaded'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

/** The user's coupons in three tabs: usable, used and expired. */
export class UserCouponController {
  @observable accessor tab = 0
  private readonly page = find(OpenPage)
  private readonly tabs = COUPON_STATUSES.map(
    (_, type) => new Loaded((options) => Apis.mallCouponAvailableList({ type }, options), this.page.signal),
  )

  onInit() {
    void this.coupons.reload()
  }

  /** The coupons of the shown tab. */
  get coupons() {
    return this.tabs[this.tab]!
  }

  /** The number of coupons in each tab, as far as it is known. The answer for any tab contains the numbers of all. */
  get counts(): (number | undefined)[] {
    const known = this.coupons.value ?? this.tabs.find(({ value }) => value)?.value
    return [known?.availableNum, known?.usedNum, known?.expiredNum]
  }

  select(tab: number) {
    if (tab === this.tab) return
    this.tab = tab
    void this.coupons.reload()
  }
}
