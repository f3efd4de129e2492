import { Turns } from '../state/Turns'
import { ErrorCode } from './codes'
import type { Events } from './Events'
import { ImError } from './ImError'
import type { SocketClass } from './link/Link'
import type { OfflinePushInfo } from './operations'
import type { UserInfo } from './records'
import { Session } from './Session'
import { Store } from './store/Store'

/** What the engine needs from its surroundings. */
export interface Platform {
  indexedDB?: IDBFactory
  WebSocket: SocketClass
  /** The browser's locks. Without them two pages of one user would write into the same store. */
  locks?: Pick<LockManager, 'request'>
}

export interface Config {
  /** 2 for a phone, 8 for a tablet. */
  platformID: 2 | 8
  /** The address of the server's HTTP endpoints, for uploads. */
  apiAddr: string
  /** The address of the link. */
  wsAddr: string
  /** What the names of the stores on this phone begin with. */
  dataDir: string
  /** What goes with each message that has nothing of its own. */
  offlinePushInfo?(): OfflinePushInfo
}

/** Who is logged in. Logins and logouts run one after the other; one that was overtaken does nothing. */
export class Logins {
  private config?: Config
  private session?: Session
  private release = () => {}
  /** The user of the latest call; "" after a logout. */
  private wanted = ''
  private readonly turns = new Turns()

  constructor(
    private readonly platform: Platform,
    private readonly events: Events,
  ) {}

  get current(): Session | undefined {
    return this.session?.isOver ? undefined : this.session
  }

  setUp(config: Config) {
    this.config = config
  }

  login(userID: string, token: string): Promise<UserInfo> {
    this.wanted = userID
    if (this.session?.userID !== userID) this.session?.end()
    return this.turns.take(() => this.enter(userID, token))
  }

  async logout() {
    this.wanted = ''
    this.session?.end()
    await this.turns.take(() => this.leave())
  }

  forget(userID: string): Promise<void> {
    return this.turns.take(async () => {
      const { platform, config } = this
      if (!config || !platform.indexedDB || this.wanted === userID) return
      const stores = await storesOf(`${config.dataDir}/${userID}`, platform)
      for (const name of stores) await Store.remove(platform.indexedDB, name)
    })
  }

  private async enter(userID: string, token: string): Promise<UserInfo> {
    if (this.wanted !== userID) throw new ImError(ErrorCode.notLoggedIn)
    const { current } = this
    if (current) {
      current.renew(token)
      return { ...current.userInfo }
    }
    await this.leave()
    try {
      const session = await this.open(userID, token)
      this.session = session
      if (this.wanted !== userID) throw new ImError(ErrorCode.notLoggedIn)
      await session.start()
      return { ...session.userInfo }
    } catch (error) {
      await this.leave()
      throw error
    }
  }

  private async leave() {
    this.session?.end()
    this.session = undefined
    this.release()
    this.release = () => {}
  }

  private async open(userID: string, token: string): Promise<Session> {
    const { platform, config } = this
    if (!config || !platform.indexedDB) throw new ImError(ErrorCode.store)
    const first = `${config.dataDir}/${userID}`
    const { name, release } = await freeName(first, platform.locks)
    this.release = release
    const session = new Session({
      ...config,
      userID,
      token,
      Socket: platform.WebSocket,
      store: await Store.open(platform.indexedDB, name),
      events: this.events,
    })
    await this.clearOthers(session, first, name).catch((error) =>
      console.warn('Taking over what other pages have left:', error),
    )
    return session
  }

  /**
   * Other pages of this user have left stores behind that may not be opened again for a long time. What only they have
   * comes here. Of their messages only the first store keeps a copy, for the next start.
   */
  private async clearOthers(session: Session, first: string, own: string) {
    const { indexedDB, locks } = this.platform
    if (!indexedDB || !locks) return
    for (const name of await storesOf(first, this.platform)) {
      const release = name !== own && (await lockIfFree(locks, name))
      if (!release) continue
      const store = await Store.open(indexedDB, name)
      try {
        await session.sends.takeFrom(store)
        store.close()
        if (name !== first) await Store.remove(indexedDB, name)
      } finally {
        store.close()
        release()
      }
    }
  }
}

/** The names of a user's stores: one for each page that was open at the same time. */
async function storesOf(first: string, { indexedDB }: Platform): Promise<string[]> {
  const known = (await indexedDB?.databases?.().catch(() => [])) ?? []
  return known.flatMap(({ name }) => (name === first || name?.startsWith(`${first}/`) ? name : []))
}

/** Takes a lock. Answers the function that frees it; undefined if another page has the lock. */
function lockIfFree(locks: NonNullable<Platform['locks']>, name: string): Promise<(() => void) | undefined> {
  return new Promise((resolve) => {
    locks
      .request(name, { ifAvailable: true }, (lock) => {
        if (lock) return new Promise<void>((free) => resolve(free))
        resolve(undefined)
      })
      // A browser that refuses locks refuses all site data: opening the store says so.
      .catch(() => resolve(() => {}))
  })
}

/** A second page of the same user counts as another device, with a store of its own. */
async function freeName(name: string, locks: Platform['locks']): Promise<{ name: string; release(): void }> {
  if (!locks) return { name, release() {} }
  for (let page = 1; ; page++) {
    const own = page === 1 ? name : `${name}/${page}`
    const release = await lockIfFree(locks, own)
    if (release) return { name: own, release }
  }
}
