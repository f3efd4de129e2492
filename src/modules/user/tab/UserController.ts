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

/** What the user tab loads for everybody; the user's own records are the session's. */
export class UserController {
  private readonly page = find(OpenPage)
  private readonly session = find(LoginSession)
  readonly appPoolModel = new Loaded(
    (options) => loadParameter(POOL, DividendPool, options),
    this.page.signal,
  )

  onInit() {
    // As it was the last time, so that the tab stands from the start.
    this.appPoolModel.value = preferences.read(POOL, DividendPool) ?? null
    void this.loadData()
    // Another phone may have changed name, picture or membership meanwhile.
    reaction(
      () => lifecycle.isInFront,
      (isInFront) => isInFront && this.session.isLoggedIn && this.session.updateRecords({ quiet: true }),
      { signal: this.page.signal },
    )
  }

  /** Answers whether it succeeded. */
  async loadData(): Promise<boolean> {
    if (!(await this.appPoolModel.reload())) return false
    preferences.set(POOL, this.appPoolModel.value)
    if (this.session.isLoggedIn) await this.session.updateRecords()
    return true
  }
}
