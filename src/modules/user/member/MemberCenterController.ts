import { Apis } from '@/api/Apis'
import { Loaded } from '@/design/refresh/Loaded'
import { eachView, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

/** The user's membership and its benefits. */
export class MemberCenterController {
  private readonly page = find(OpenPage)
  readonly membership = new Loaded((options) => Apis.userMemberLevelVipInfo(options), this.page.signal)

  onInit() {
    eachView(this.page, () => this.membership.renew())
  }
}
