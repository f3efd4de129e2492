import { randomUUID } from 'node:crypto'
import { Refusal } from './Refusal'
import type { World } from './World'

const TOKEN_LIFE_S = 2 * 3600
const REFRESH_LIFE_S = 7 * 24 * 3600

/** One login on one device. It lives through every refresh, and its messaging token with it. */
export interface Session {
  readonly userId: string
  readonly imToken: string
  /** Each token with the moment it ends. A refresh leaves older ones to run out by themselves. */
  readonly tokens: Map<string, number>
  refreshToken: string
  /**
   * The refresh token before the present one. It stays valid until the device uses the new one: the answer with the
   * new token may have been lost.
   */
  formerRefreshToken: string
  refreshEnd: number
  /** True after the user has proved that the old phone number is theirs: they may then set a new one. */
  phoneVerified: boolean
}

interface LoginInfo {
  token: string
  imToken: string
  expire: number
  refreshToken: string
  refreshExpire: number
}

export class Sessions {
  private readonly open = new Set<Session>()
  private readonly watchers = new Set<(session: Session) => void>()

  constructor(private readonly world: World) {
    world.accounts.onRemove(({ id }) => this.endAllOf(id))
  }

  start(userId: string): LoginInfo {
    const session: Session = {
      userId,
      imToken: randomUUID(),
      tokens: new Map(),
      refreshToken: '',
      formerRefreshToken: '',
      refreshEnd: 0,
      phoneVerified: false,
    }
    this.open.add(session)
    return this.renew(session)
  }

  refresh(refreshToken: string): LoginInfo {
    const session = this.find(
      (one) => one.refreshToken === refreshToken || one.formerRefreshToken === refreshToken,
    )
    if (!session || !refreshToken) throw new Refusal('登录已过期，请重新登录')
    session.formerRefreshToken = refreshToken
    return this.renew(session)
  }

  byToken(token: string): Session | undefined {
    const session = this.find((one) => (one.tokens.get(token) ?? 0) > this.world.clock.now())
    if (session && token === [...session.tokens.keys()].at(-1)) session.formerRefreshToken = ''
    return session
  }

  /** The session to which a messaging token belongs. The token is valid as long as the session. */
  byImToken(imToken: string): Session | undefined {
    return this.find((session) => session.imToken === imToken)
  }

  end(session: Session) {
    if (!this.open.delete(session)) return
    for (const watcher of this.watchers) watcher(session)
  }

  endAllOf(userId: string) {
    for (const session of [...this.open]) if (session.userId === userId) this.end(session)
  }

  /** Runs `watcher` whenever a session ends. The returned function removes it. */
  onEnd(watcher: (session: Session) => void): () => void {
    this.watchers.add(watcher)
    return () => this.watchers.delete(watcher)
  }

  /** Ends all session tokens now, as time would; with `refreshTokens` a new login is needed too. */
  expire({ refreshTokens = false } = {}) {
    for (const session of [...this.open]) {
      session.tokens.clear()
      if (refreshTokens) this.end(session)
    }
  }

  private find(test: (session: Session) => boolean): Session | undefined {
    for (const session of this.open) {
      if (session.refreshEnd <= this.world.clock.now()) this.end(session)
      else if (test(session)) return session
    }
  }

  private renew(session: Session): LoginInfo {
    const token = randomUUID()
    const now = this.world.clock.now()
    for (const [old, end] of session.tokens) if (end <= now) session.tokens.delete(old)
    session.tokens.set(token, now + TOKEN_LIFE_S * 1000)
    session.refreshToken = randomUUID()
    session.refreshEnd = now + REFRESH_LIFE_S * 1000
    return {
      token,
      imToken: session.imToken,
      expire: TOKEN_LIFE_S,
      refreshToken: session.refreshToken,
      refreshExpire: REFRESH_LIFE_S,
    }
  }
}
