import { reaction } from 'mobx'
import { DividendPool } from '@/core/parameters/DividendPool'
import { loadParameter } from '@/core/parameters/loadParameter'
import { LoginSession } from '@/core/session/LoginSession'
import { Loaded } from '@/design/refresh/Loaded'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { OpenPage } from '@/platform/navigation'
import { preferences } from '@/platform/preferences/preferences'
import { find } from '@/platform/registry'

const POOL = 'APP_DIV_POOL_BANNER'

/**
 * Loads the parts of the user tab that are the same for everybody. The user's own records are in the `LoginSession`.
 */
export class UserController {
  private readonly page = find(OpenPage)
  private readonly session = find(LoginSession)
  readonly appPoolModel = new Loaded(
    (options) => loadParameter(POOL, DividendPool, options),
    this.page.signal,
  )

  onInit() {
    // Shows the banner of the last time until the present one is loaded.
    this.appPoolModel.value = preferences.read(POOL, DividendPool) ?? null
    // Nobody may have opened the tab yet, so a failure isn't told.
    void this.load({ quiet: true })
    // The user may have changed his name, picture or membership on another phone.
    reaction(
      () => lifecycle.isInFront,
      (isInFront) => isInFront && this.session.isLoggedIn && this.session.updateRecords({ quiet: true }),
      { signal: this.page.signal },
    )
  }

  /** Loads the tab again. Answers whether everything came. */
  loadData(): Promise<boolean> {
    return this.load({ quiet: false })
  }

  private async load({ quiet }: { quiet: boolean }): Promise<boolean> {
    const { appPoolModel, session } = this
    if (!(await (quiet ? appPoolModel.renew() : appPoolModel.reload()))) return false
    preferences.set(POOL, appPoolModel.value)
    if (session.isLoggedIn) await session.updateRecords({ quiet })
    return true
  }
}
