import { reaction } from 'mobx'
import { DividendPool } from '@/core/parameters/DividendPool'
import { loadParameter } from '@/core/parameters/loadParameter'
import { LoginSession } from '@/core/session/LoginSession'
import { Loaded } from '@/design/refresh/Loaded'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { OpenPage } from '@/platform/navigation'
import { preferences } from '@/platform/preferences/preferences'
import { find, has } from '@/platform/registry'
import { ShellController } from '../../shell/ShellController'
import { USER_TAB } from '../../shell/tabs'
import { DramaStrip } from './DramaStrip'

const POOL = 'APP_DIV_POOL_BANNER'

/**
 * Loads the parts of the user tab that are the same for everybody. The user's own records are in the `LoginSession`.
 */
export class UserController {
  private readonly page = find(OpenPage)
  private readonly session = find(LoginSession)
  /** null where a link has opened the tab as a page of its own. */
  private readonly shell = has(ShellController) ? find(ShellController) : null
  readonly pool = new Loaded((options) => loadParameter(POOL, DividendPool, options), this.page.signal)

  onInit() {
    // Shows the banner of the last time until the present one is loaded.
    this.pool.value = preferences.read(POOL, DividendPool) ?? null
    // The tab may be drawn before anybody opens it, so a failure isn't shown.
    void this.load({ quiet: true })
    const { signal } = this.page
    reaction(
      () => lifecycle.isInFront,
      (isInFront) => isInFront && this.renewRecords(),
      { signal },
    )
    // The tab may have been drawn long before the user turns to it.
    reaction(
      () => this.shell?.currentIndex === USER_TAB,
      (isShown) => isShown && this.renewRecords() && find(DramaStrip).dramaList.renew(),
      { signal },
    )
  }

  /** Loads the tab again. Answers whether everything came. */
  async load({ quiet = false } = {}): Promise<boolean> {
    const { pool, session } = this
    if (!(await (quiet ? pool.renew() : pool.reload()))) return false
    preferences.set(POOL, pool.value)
    if (session.isLoggedIn) await session.updateRecords({ quiet })
    return true
  }

  /** The user may have changed their name, picture or membership on another phone. Answers no for a guest. */
  private renewRecords() {
    if (this.session.isLoggedIn) void this.session.updateRecords({ quiet: true })
    return this.session.isLoggedIn
  }
}
