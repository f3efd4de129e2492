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
  /** Stands until the device uses what it was exchanged for: the answer may have got lost on its way. */
  formerRefreshToken: string
  refreshEnd: number
  /** The old phone was proved, so a new one may take its place. */
  phoneVerified: boolean
}

export interface LoginInfo {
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

  /** Whose messaging token this is. It is good as long as the login session that fetched it. */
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

  /** Gives the undo. */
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
