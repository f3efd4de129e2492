import { observable, observableRef } from 'mobx'
import { Apis } from '@/api/Apis'
import { CouponStatusInfoModel } from '@/api/records/user/CouponStatusInfoModel'
import { Newest } from '@/platform/state/Newest'

/** The user's coupons: those to use, the used and the expired ones. */
export class UserCouponController {
  @observable accessor tab = 0
  @observableRef accessor couponStatusInfo = CouponStatusInfoModel.parse({})
  private readonly newest = new Newest()

  onInit() {
    void this.load()
  }

  select(tab: number) {
    if (tab === this.tab) return
    this.tab = tab
    void this.load()
  }

  private async load() {
    const info = await this.newest.of(Apis.mallCouponAvailableList({ type: this.tab }))
    if (info) this.couponStatusInfo = info
  }
}
