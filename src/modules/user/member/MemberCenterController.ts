import { Apis } from '@/api/Apis'
import { LoginSession } from '@/core/session/LoginSession'
import { Loaded } from '@/design/refresh/Loaded'
import { eachView, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

/** The user's membership and its benefits. */
export class MemberCenterController {
  private readonly page = find(OpenPage)
  private readonly session = find(LoginSession)
  readonly membership = new Loaded((options) => Apis.userMemberLevelVipInfo(options), this.page.signal)

  onInit() {
    eachView(this.page, () => {
      void this.membership.renew()
      // Other pages ask the session whether the user is a member.
      void this.session.updateMemberInfo({ quiet: true }).catch(() => {})
    })
  }
}
