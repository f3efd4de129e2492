import { Apis } from '@/api/Apis'
import { LoginSession } from '@/core/session/LoginSession'
import { Loaded } from '@/design/refresh/Loaded'
import { eachView, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

const SHOWN = 5

/** The user's balance and its latest changes. */
export class UserWalletController {
  private readonly page = find(OpenPage)
  private readonly session = find(LoginSession)
  /** The latest changes. They are loaded together with the balance, so that the two agree. */
  readonly latest = new Loaded(async (options) => {
    const [{ list }] = await Promise.all([
      Apis.userBalanceDetailPage({ page: 1, size: SHOWN }, options),
      this.session.updateMemberInfo(options),
    ])
    return list
  }, this.page.signal)

  onInit() {
    eachView(this.page, () => this.latest.renew())
  }

  get supplyBonus() {
    return this.session.memberInfo?.supplyBonus ?? 0
  }

  get redEnvelope() {
    return this.session.memberInfo?.redEnvelope ?? 0
  }

  get couponNum() {
    return this.session.memberInfo?.couponNum ?? 0
  }
}
