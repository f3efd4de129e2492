import { Apis } from '@/api/Apis'
import { LoginSession } from '@/core/session/LoginSession'
import { Loaded } from '@/design/refresh/Loaded'
import { eachView, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

/** The benefits of a membership. Whether the user has one, and until when, the session knows. */
export class MemberCenterController {
  private readonly page = find(OpenPage)
  private readonly session = find(LoginSession)
  readonly privileges = new Loaded(async (options) => {
    const [{ privileges }] = await Promise.all([
      Apis.userMemberLevelVipInfo(options),
      this.session.updateMemberInfo(options),
    ])
    return privileges
  }, this.page.signal)

  onInit() {
    eachView(this.page, () => this.privileges.renew())
  }
}
