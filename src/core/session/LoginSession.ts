import { computed, observableRef, reaction, runInAction } from 'mobx'
import { Apis } from '@/api/Apis'
import { type CallOptions, Http } from '@/api/Http'
import type { LoginInfo } from '@/api/records/LoginInfo'
import type { Member } from '@/api/records/Member'
import type { UserInfo } from '@/api/records/UserInfo'
import { retries } from '@/design/refresh/retries'
import { connectivity } from '@/platform/connectivity/connectivity'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { nav } from '@/platform/navigation'
import { fetchAhead } from '@/platform/offline/fetchAhead'
import { account } from '@/platform/registry'
import { clock } from '@/platform/time/clock'
import { pause } from '@/platform/time/pause'
import { readTime } from '@/platform/time/readTime'
import { Login, LoginOver } from './Login'
import { openLogin } from './openLogin'
import { type UserRecords, userRecords } from './userRecords'

const CHECK_EVERY_MS = 300_000
/** How long the start waits for new tokens. After that the user sees their records as the device keeps them. */
const RENEWED_AT_LATEST_MS = 700
/** How long a page that needs an account waits for a login that is being restored. */
const RESTORED_AT_LATEST_MS = 3000

/**
 * What other parts of the application do when somebody signs in or the login changes. What has to end with the login
 * belongs to the `account` instead. Each listener waits for the one that subscribed before it.
 */
interface SessionListener {
  /** Signed in, on the login page or from what the device remembers. */
  onLogin?(imToken: string): unknown
  /** The tokens are new, the user is the same. */
  onRefresh?(imToken: string): unknown
}

interface Departure {
  /** Whether the user has signed out. After a login that ended by itself their pages wait for them. */
  hasLeft: boolean
  lead?: () => void
}

/** The login session: who uses the application, from start to start. */
export class LoginSession {
  @observableRef accessor userInfo: UserInfo | null = null
  /** The membership record. It stays after the user has signed out, until somebody signs in. */
  @observableRef accessor memberInfo: Member | null = null

  /** The login in force. It is there before `userInfo`, which has to be loaded first. */
  @observableRef private accessor login: Login | null = null
  private readonly listeners = new Set<SessionListener>()
  private readonly life = new AbortController()
  private restoring: Promise<void> | null = null
  private clearing: Promise<void> | null = null

  get isLoggedIn() {
    return this.userInfo !== null
  }

  /**
   * Whether the user has members' prices and rights. Their record may be days old, and the membership over since; one
   * whose end can't be read goes on.
   */
  @computed get isMember(): boolean {
    const { isLoggedIn, memberInfo } = this
    if (!isLoggedIn || !memberInfo?.memberLevel || memberInfo.memberLevelId === '0') return false
    return !clock.hasPassed(readTime(memberInfo.expireTime ?? ''))
  }

  get token(): string | null {
    return this.login?.token ?? null
  }

  onInit() {
    Http.changeAuth(null, () => this.renewForGuest())
    const { signal } = this.life
    const timer = setInterval(() => this.keepAlive(), CHECK_EVERY_MS)
    signal.addEventListener('abort', () => clearInterval(timer))
    reaction(
      () => connectivity.isOnline && lifecycle.isInFront,
      (isBack) => isBack && this.keepAlive(),
      { signal },
    )
    reaction(
      () => this.isLoggedIn,
      (isLoggedIn) => isLoggedIn && retries.tell(),
      { signal },
    )
  }

  onClose() {
    this.life.abort()
  }

  /** Gives the undo. Whoever comes late hears of the login at once. */
  subscribe(listener: SessionListener): () => void {
    this.listeners.add(listener)
    if (this.isLoggedIn && this.login) void call(listener, 'onLogin', this.login.imToken)
    return () => this.listeners.delete(listener)
  }

  /**
   * Restores the login that the device remembers. It fails if the network breaks off. The login is kept then, and
   * restored as soon as the network or the application is back; it is also tried again every five minutes.
   */
  restore(): Promise<void> {
    this.restoring ??= this.restoreStored().finally(() => {
      this.restoring = null
    })
    return this.restoring
  }

  /** Whether somebody is signed in. A login that the device remembers may still be on its way: that is waited for. */
  async isRestored(): Promise<boolean> {
    if (!this.isLoggedIn) await Promise.race([pause(RESTORED_AT_LATEST_MS), this.restore().catch(() => {})])
    return this.isLoggedIn
  }

  /** Signs somebody in with what the server answered to their password or code. */
  async signIn(info: LoginInfo) {
    await this.clearing
    const former = this.login
    const isNewcomer = !this.isLoggedIn
    this.login = null
    this.become(null)
    this.memberInfo = null
    // Another user's records would be taken for this one's at the next start.
    userRecords.removeCopy()
    await former?.end()
    const login = await Login.begin(info)
    this.login = login
    await this.enter(login)
    if (login !== this.login) return
    await this.tell('onLogin', info.imToken)
    if (isNewcomer && this.userInfo) {
      const { id } = this.userInfo
      fetchAhead(() => import('./reportDevice'))
        .then((module) => module?.reportDevice(id))
        .catch((error) => console.warn('Reporting the device:', error))
    }
  }

  /** Signs out on this device. `lead` opens what is shown from then on. */
  async signOut(lead?: () => void) {
    await this.clearing
    await this.clear({ hasLeft: true, lead })
  }

  /**
   * The login has ended by itself: what the user had open waits behind the login page, or behind the pages of whoever
   * has signed in on this device since, in another tab.
   */
  async onLoginOver() {
    await this.clear({ hasLeft: false })
    if (!(await this.isRestored())) void openLogin()
  }

  /** Renews the token if need be; no without a login, and while the server can't be reached. */
  async isTokenValid(): Promise<boolean> {
    if (!this.login) return false
    if (this.login.isFresh) return true
    return this.login.renew().then(
      () => true,
      () => false,
    )
  }

  /** For WebSockets, which get no HTTP status 401: refreshes the tokens, unless `token` has been replaced already. */
  async renewRefused(token: string) {
    if (this.login) await this.renewFor(this.login, token)
  }

  /** Loads the user's record again after they have changed it, or may have done so on another phone. */
  async updateUserInfo(options?: CallOptions) {
    const { login } = this
    const userInfo = await Apis.userInfoPerson(options)
    if (login !== this.login) return
    this.userInfo = userInfo
    userRecords.writeCopy(userInfo.id, { userInfo })
  }

  async updateMemberInfo(options?: CallOptions) {
    const { login } = this
    const memberInfo = await Apis.userMemberInfoPerson(options)
    if (login !== this.login) return
    this.memberInfo = memberInfo
    userRecords.writeCopy(account.person, { memberInfo })
  }

  /** Loads the user's and the member's record again, for pages that show what another phone may have changed. */
  async updateRecords(options?: CallOptions) {
    await Promise.all([this.updateUserInfo(options), this.updateMemberInfo(options)])
  }

  private async restoreStored() {
    await this.clearing
    if (this.isLoggedIn) return
    const login = this.login ?? (await Login.stored())
    if (!login || (this.login && this.login !== login)) return
    this.login = login
    const wasFresh = login.isFresh
    try {
      if (!wasFresh) await this.renewAtStart(login)
    } catch (error) {
      if (!(error instanceof LoginOver)) throw error
      if (login === this.login) await this.clear({ hasLeft: false })
      return
    }
    const isRenewed = !wasFresh && login.isFresh
    await this.enter(login, { quiet: true })
    if (login !== this.login) return
    void this.tell('onLogin', login.imToken)
    if (isRenewed) void this.reload(login)
  }

  /** With old tokens the user still reads what the device keeps; the first request that is refused renews them. */
  private async renewAtStart(login: Login) {
    const renewing = login.renew()
    if (!userRecords.readCopy(login.person)) return renewing
    await Promise.race([
      pause(RENEWED_AT_LATEST_MS),
      renewing.catch((error) => {
        if (error instanceof LoginOver) throw error
      }),
    ])
  }

  /** From here on the user is signed in, unless the login has been ended meanwhile. */
  private async enter(login: Login, options?: CallOptions) {
    if (login !== this.login) return
    this.take(login)
    const records = userRecords.readCopy(login.person) ?? (await userRecords.load(options))
    if (login !== this.login) return
    this.become(records)
    const { id } = records.userInfo
    userRecords.removeCopy()
    userRecords.writeCopy(id, records)
    await login.belongTo(id)
  }

  /** Requests carry the login's token from now on. */
  private take(login: Login) {
    Http.changeAuth(login.token, (refused) => this.renewFor(login, refused))
    login.onRenewed = () => {
      if (login !== this.login) return
      this.take(login)
      void this.reload(login)
    }
  }

  /** After a refresh. */
  private async reload(login: Login) {
    try {
      // A 401 must not ask for yet another refresh, which would lead here again.
      const records = await userRecords.load({ quiet: true, renew: false })
      if (login !== this.login) return
      this.become(records)
      userRecords.writeCopy(records.userInfo.id, records)
      await this.tell('onRefresh', login.imToken)
    } catch (error) {
      // The tokens are new and good: the records can wait for the next time.
      console.warn('Loading the user after a refresh:', error)
    }
  }

  /** From here on the application is this user's, or nobody's: what belonged to the one before ends. */
  private become(records: UserRecords | null, { hasLeft = false } = {}) {
    const person = records?.userInfo.id ?? ''
    runInAction(() => {
      const isAnother = person !== account.person
      if (isAnother && account.person) nav.closePersonal({ hasLeft })
      Object.assign(this, records ?? { userInfo: null })
      account.change(person)
      if (isAnother && person) nav.reopenPersonal()
    })
  }

  private clear(how: Departure): Promise<void> {
    this.clearing ??= this.forget(how).finally(() => {
      this.clearing = null
    })
    return this.clearing
  }

  /**
   * The device forgets first: a reload right after the page has shown nobody signed in mustn't bring the login back.
   */
  private async forget({ hasLeft, lead }: Departure) {
    const { person } = account
    const { login } = this
    this.login = null
    // What the user's pages still send fails, and opens no login page.
    Http.changeAuth(null)
    if (login || hasLeft) userRecords.removeCopy(login?.person)
    // Signing out before the login was restored ends the one that the device remembers.
    const kept = login ?? (hasLeft ? await Login.stored() : null)
    await kept?.end()
    Http.changeAuth(null, () => this.renewForGuest(person))
    lead?.()
    this.become(null, { hasLeft })
  }

  /** A request of this login was refused: refreshes once for all that wait, or has the user sign in anew. */
  private async renewFor(login: Login, refusedToken: string): Promise<string | null> {
    // A late answer to a login that is over says nothing about the one in force.
    if (login !== this.login) return null
    try {
      if (refusedToken === login.token) await login.renew()
      return login.token
    } catch (error) {
      if (!(error instanceof LoginOver)) throw error
      if (login === this.login) void this.onLoginOver()
      // By the time the request fails nobody is signed in any more, so its caller asks no further.
      await this.clearing
      return null
    }
  }

  /**
   * A request without a login was refused. The device may remember a login that couldn't be restored so far for want of
   * a network. A request that the `former` user's pages had sent isn't repeated in another user's name.
   */
  private async renewForGuest(former = ''): Promise<string | null> {
    await this.restore()
    if (!this.isLoggedIn) void openLogin()
    return this.isLoggedIn && (!former || former === account.person) ? this.token : null
  }

  private async keepAlive() {
    if (!connectivity.isOnline) return
    try {
      if (this.isLoggedIn) await this.isTokenValid()
      else await this.restore()
    } catch (error) {
      console.warn('Restoring the login:', error)
    }
  }

  private async tell(event: keyof SessionListener, imToken = '') {
    const { login } = this
    for (const listener of this.listeners) {
      if (login === this.login) await call(listener, event, imToken)
    }
  }
}

async function call(listener: SessionListener, event: keyof SessionListener, imToken: string) {
  try {
    await listener[event]?.(imToken)
  } catch (error) {
    console.error(`${event}:`, error)
  }
}
