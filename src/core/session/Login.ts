import { Apis } from '@/api/Apis'
import { HttpFailure } from '@/api/HttpFailure'
import type { LoginInfo } from '@/api/records/LoginInfo'
import { keptTokens, oneTabAtATime, type Tokens } from './keptTokens'

/** Tokens count as expired so long before the server thinks so. */
const MARGIN_S = 300

/** Nothing but a new login helps: the server refuses the refresh, or the device remembers somebody else or nobody. */
export class LoginOver extends Error {}

/**
 * One login on this device with its tokens. It lives on through every refresh, until the user signs out, or another one
 * signs in. What the device keeps of another person's login it neither uses nor touches.
 */
export class Login {
  private renewing: Promise<void> | null = null
  /** Told once for each refresh, however many wait for it. */
  onRenewed?: () => void

  private constructor(private tokens: Tokens) {}

  /** The device remembers it in the place of any other. */
  static async begin(info: LoginInfo): Promise<Login> {
    const tokens = tokensOf(info, '')
    await keptTokens.replace(tokens)
    return new Login(tokens)
  }

  /** The login that the device remembers. */
  static async stored(): Promise<Login | null> {
    const tokens = await keptTokens.read()
    return tokens.auth_token ? new Login(tokens) : null
  }

  get token() {
    return this.tokens.auth_token
  }

  get imToken() {
    return this.tokens.im_token
  }

  /** The id of whose login it is; "" until it has been told. */
  get person() {
    return this.tokens.auth_user
  }

  get isFresh() {
    return isAhead(this.tokens.token_expiry)
  }

  async belongTo(person: string) {
    if (person === this.person) return
    await this.renewing?.catch(() => {})
    const isOwn = this.recognition()
    this.tokens = { ...this.tokens, auth_user: person }
    await keptTokens.replace(this.tokens, isOwn)
  }

  /**
   * Gets new tokens; however many ask at a time, the server is asked once. Fails with `LoginOver`, or as the request
   * did: then the login is as good as before.
   */
  renew(): Promise<void> {
    this.renewing ??= oneTabAtATime('login', () => this.refresh()).finally(() => {
      this.renewing = null
    })
    return this.renewing
  }

  /** Signed out: the device forgets it. */
  async end() {
    await keptTokens.replace(null, this.recognition())
  }

  private async refresh() {
    const kept = await keptTokens.read()
    if (!this.recognition()(kept)) throw new LoginOver()
    // Another tab may have used up our refresh token: what it got in exchange is on the device.
    if (kept.auth_token !== this.token && isAhead(kept.token_expiry)) this.tokens = kept
    else await this.exchange(kept)
    this.onRenewed?.()
  }

  private async exchange({ refresh_token: refreshToken, refresh_expiry: expiry }: Tokens) {
    if (!refreshToken || (Number(expiry) && !isAhead(expiry))) throw new LoginOver()
    try {
      const info = await Apis.userLoginRefreshToken({ refreshToken }, { quiet: true })
      const tokens = tokensOf(info, this.person)
      // Whoever has signed out or in meanwhile must not find this login again.
      if (!(await keptTokens.replace(tokens, this.recognition()))) throw new LoginOver()
      this.tokens = tokens
    } catch (error) {
      const isRefused = error instanceof HttpFailure && (error.kind === 'refused' || error.code === 401)
      throw isRefused ? new LoginOver() : error
    }
  }

  /** Tells whether tokens are of this login, or of a later one of the same person. */
  private recognition() {
    const { token, person } = this
    return (kept: Tokens) => kept.auth_token === token || (person !== '' && kept.auth_user === person)
  }
}

const now = () => Math.round(Date.now() / 1000)

const isAhead = (seconds: string) => now() < Number(seconds)

const tokensOf = (info: LoginInfo, person: string): Tokens => ({
  auth_token: info.token,
  im_token: info.imToken,
  token_expiry: String(now() - MARGIN_S + info.expire),
  refresh_token: info.refreshToken,
  refresh_expiry: String(now() - MARGIN_S + info.refreshExpire),
  auth_user: person,
})
