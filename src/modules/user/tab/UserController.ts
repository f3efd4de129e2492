import { AppPoolModel } from '@/core/parameters/AppPoolModel'
import { loadParameter } from '@/core/parameters/loadParameter'
import { UserInfoService } from '@/core/session/UserInfoService'
import { StackEntry } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { Loaded } from '@/x_app_design/refresh/Loaded'

/** What the user tab loads for everybody; the user's own records are the session's. */
export class UserController {
  private readonly session = find(UserInfoService)
  readonly appPoolModel = new Loaded(
    (options) => loadParameter('APP_DIV_POOL_BANNER', AppPoolModel, options),
    find(StackEntry).signal,
  )

  onInit() {
    void this.loadData()
  }

  /** Answers whether it succeeded. */
  async loadData(): Promise<boolean> {
    if (!(await this.appPoolModel.reload())) return false
    if (this.session.isLoggedIn) await this.session.updateMemberInfo()
    return true
  }
}
