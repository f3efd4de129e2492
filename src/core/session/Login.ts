import { Apis } from '@/api/Apis'
import { HttpFailure } from '@/api/HttpFailure'
import type { LoginInfo } from '@/api/records/LoginInfo'
import { keptTokens, oneTabAtATime, type Tokens } from './keptTokens'

/** How long before its end a token already counts as expired. */
const MARGIN_S = 300

/**
 * The login is over and the user has to sign in again: the server refuses to refresh the tokens, or the device now
 * remembers another login or none.
 */
export class LoginOver extends Error {}

/**
 * One login on this device with its tokens. It lasts through every refresh of the tokens, until the user signs out or
 * another login takes its place. It neither uses nor changes the tokens that the device remembers for another person.
 */
export class Login {
  private renewing: Promise<void> | null = null
  /** Runs once for each refresh, however many requests were waiting for it. */
  onRenewed?: () => void

  private constructor(private tokens: Tokens) {}

  /** Begins a login with new tokens. The device remembers them, and forgets any earlier login. */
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

  /** The id of the signed-in user; "" until the server has told it. */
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

  /** Ends the login by signing out: the device forgets the tokens. */
  async end() {
    await keptTokens.replace(null, this.recognition())
  }

  private async refresh() {
    const kept = await keptTokens.read()
    if (!this.recognition()(kept)) throw new LoginOver()
    // Another tab may have refreshed the tokens already, which uses up our refresh token. Then the new tokens lie on
    // the device.
    if (kept.auth_token !== this.token && isAhead(kept.token_expiry)) this.tokens = kept
    else await this.exchange(kept)
    this.onRenewed?.()
  }

  private async exchange({ refresh_token: refreshToken }: Tokens) {
    // Whether the token is still good only the server can say: this phone's clock may be wrong by years.
    if (!refreshToken) throw new LoginOver()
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

  /** Makes a test for stored tokens: whether they belong to this login, or to a later login of the same person. */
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
  auth_user: person,
})
