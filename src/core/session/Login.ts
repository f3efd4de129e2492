import { Apis } from '@/api/Apis'
import { HttpFailure } from '@/api/HttpFailure'
import type { LoginInfo } from '@/api/records/LoginInfo'
import { secureStore } from '@/platform/secure_store/secureStore'

/** Tokens count as expired so long before the server thinks so. */
const MARGIN_S = 300

const KEYS = ['auth_token', 'im_token', 'token_expiry', 'refresh_token', 'refresh_expiry'] as const
type Tokens = Record<(typeof KEYS)[number], string>

/** Nothing but a new login helps: the server refuses the refresh, or there is nothing to refresh with. */
export class LoginOver extends Error {}

/** One login on this device with its tokens. It lives on through every refresh, until the user signs out. */
export class Login {
  private ended = false
  private writing: Promise<void> = Promise.resolve()
  private renewing: Promise<void> | null = null
  /** Told once for each refresh, however many wait for it. */
  onRenewed?: () => void

  private constructor(private tokens: Tokens) {}

  static async begin(info: LoginInfo): Promise<Login> {
    const login = new Login(tokensOf(info))
    await login.save()
    return login
  }

  /** The login that the device remembers. */
  static async stored(): Promise<Login | null> {
    const tokens = await readTokens()
    return tokens.auth_token ? new Login(tokens) : null
  }

  get token() {
    return this.tokens.auth_token
  }

  get imToken() {
    return this.tokens.im_token
  }

  get isFresh() {
    return isAhead(this.tokens.token_expiry)
  }

  /**
   * Gets new tokens; however many ask at a time, the server is asked once. Fails with `LoginOver`, or as the request
   * did: then the login is as good as before.
   */
  renew(): Promise<void> {
    this.renewing ??= oneTabAtATime(() => this.refresh()).finally(() => {
      this.renewing = null
    })
    return this.renewing
  }

  /** Signed out: the device forgets it. */
  async end() {
    this.ended = true
    await this.writing
    await secureStore.remove(...KEYS)
  }

  private async refresh() {
    const stored = await readTokens()
    // Another tab may have used up our refresh token: what it got in exchange is on the device.
    if (stored.auth_token !== this.token && isAhead(stored.token_expiry)) this.tokens = stored
    else await this.exchange(stored)
    this.onRenewed?.()
  }

  private async exchange({ refresh_token: refreshToken, refresh_expiry: expiry }: Tokens) {
    if (!refreshToken || (Number(expiry) && !isAhead(expiry))) throw new LoginOver()
    try {
      this.tokens = tokensOf(await Apis.userLoginRefreshToken({ refreshToken }, { quiet: true }))
    } catch (error) {
      const isRefused = error instanceof HttpFailure && (error.kind === 'refused' || error.code === 401)
      throw isRefused ? new LoginOver() : error
    }
    await this.save()
  }

  private save() {
    // A refresh that ends after the user has signed out must not bring the login back.
    if (!this.ended) {
      this.writing = secureStore.write(this.tokens)
    }
    return this.writing
  }
}

const now = () => Math.round(Date.now() / 1000)

const isAhead = (seconds: string) => now() < Number(seconds)

const tokensOf = (info: LoginInfo): Tokens => ({
  auth_token: info.token,
  im_token: info.imToken,
  token_expiry: String(now() - MARGIN_S + info.expire),
  refresh_token: info.refreshToken,
  refresh_expiry: String(now() - MARGIN_S + info.refreshExpire),
})

async function readTokens(): Promise<Tokens> {
  const values = await Promise.all(KEYS.map(async (key) => [key, (await secureStore.read(key)) ?? '']))
  return Object.fromEntries(values)
}

/** Browsers without locks, and pages without a secure context, do without. */
const oneTabAtATime = <T>(work: () => Promise<T>): Promise<T> =>
  globalThis.navigator?.locks ? navigator.locks.request('login', work) : work()
