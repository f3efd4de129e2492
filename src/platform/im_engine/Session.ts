import { reaction } from 'mobx'
import { connectivity } from '../connectivity/connectivity'
import { lifecycle } from '../lifecycle/lifecycle'
import type { Doings } from './applyChange'
import { ErrorCode } from './codes'
import { Errands } from './Errands'
import type { Events } from './Events'
import { ImError } from './ImError'
import type { ImEvents } from './ImEvents'
import type { Config } from './Logins'
import { Link, type SocketClass } from './link/Link'
import { Sync } from './link/Sync'
import { PathsOfPage } from './media/PathsOfPage'
import { type UserInfo, userInfoSchema } from './records'
import { Sends } from './Sends'
import { News } from './store/News'
import type { Store } from './store/Store'
import { tableNames } from './store/tables'
import { Update } from './store/Update'
import { Words } from './store/Words'

interface Setup extends Omit<Config, 'dataDir'> {
  userID: string
  token: string
  Socket: SocketClass
  store: Store
  events: Events
}

/**
 * How long a login waits until the server has checked the token. If that takes longer, a refused token is told by an
 * event.
 */
const FIRST_WORD_MS = 1000

/** One user's time on this device, from login to logout. Nothing of it reaches the next one. */
export class Session {
  readonly userID: string
  readonly store: Store
  readonly link: Link
  readonly sync = new Sync(this)
  readonly sends = new Sends(this)
  readonly errands = new Errands(this)
  readonly paths = new PathsOfPage()
  readonly words: Words
  userInfo: UserInfo
  private readonly ending = new AbortController()
  private readonly stopWaking: () => void
  private hearFirstWord?: (refusal?: ImError) => void

  constructor(private readonly setup: Setup) {
    this.userID = setup.userID
    this.store = setup.store
    this.words = new Words(setup.store)
    this.userInfo = userInfoSchema.parse({ userID: setup.userID })
    this.link = new Link(setup.Socket, setup.wsAddr, {
      introduce: async () => ({
        userID: this.userID,
        token: this.setup.token,
        platformID: setup.platformID,
        ...(await this.sync.position()),
      }),
      onConnecting: () => this.events.raise('connecting', undefined),
      onFailed: ({ code, message }) => {
        this.hearFirstWord?.()
        this.events.raise('connectFailed', { code, message })
      },
      onRefused: (error) => {
        this.sync.take('refused')
        if (this.hearFirstWord) this.hearFirstWord(error)
        else this.events.raise('tokenRefused', undefined)
      },
      onFrame: (frame) => this.sync.take(frame),
      onBroken: () => this.sync.take('broken'),
    })
    this.stopWaking = reaction(
      () => lifecycle.isInFront && connectivity.isOnline,
      (isAwake) => {
        if (!isAwake) return
        this.link.wake()
        // Perhaps the user was away to make room on the phone.
        void this.sync.lookForRoom()
      },
    )
  }

  /** The events of this session. After its end it raises none. */
  readonly events = {
    raise: <E extends keyof ImEvents>(event: E, value: ImEvents[E]) => {
      if (!this.isOver) this.setup.events.raise(event, value)
    },
  }

  /** Aborts when the session ends, and with it all uploads. */
  get life(): AbortSignal {
    return this.ending.signal
  }

  get isOver(): boolean {
    return this.life.aborted
  }

  get token() {
    return this.setup.token
  }

  get apiAddr() {
    return this.setup.apiAddr
  }

  get offlinePushInfo() {
    return this.setup.offlinePushInfo?.()
  }

  /** Fails only when the server refuses the token. */
  async start(): Promise<void> {
    const stored = await this.store.read(['facts'], (tx) => tx.fact('self'))
    if (stored) this.userInfo = stored
    await this.sends.takeOver().catch((error) => console.warn('Taking over what was left:', error))
    const firstWord = new Promise<void>((resolve, reject) => {
      this.hearFirstWord = (refusal) => (refusal ? reject(refusal) : resolve())
      setTimeout(resolve, FIRST_WORD_MS)
    })
    this.link.open()
    try {
      await firstWord
    } finally {
      this.hearFirstWord = undefined
    }
  }

  /** A fresh token of the same user; the link comes back if the old token had ended it. */
  renew(token: string) {
    this.setup.token = token
    this.link.open()
  }

  /** The server has refused a file with this token. If it has ended, the next link says so, and it is renewed. */
  doubt(token: string) {
    if (token === this.token) this.link.restart(0)
  }

  onWelcome(self: UserInfo) {
    this.userInfo = self
    this.hearFirstWord?.()
  }

  end() {
    this.ending.abort()
    this.sends.end()
    this.hearFirstWord?.(new ImError(ErrorCode.notLoggedIn))
    this.stopWaking()
    this.link.end()
    this.store.close()
  }

  doings(sync: Pick<Doings, 'isLive' | 'isReInstall'>): Doings {
    return {
      ...sync,
      isSending: (id) => this.sends.isRunning(id),
      isDropped: (id) => this.sends.isDropped(id),
      asShown: (message) => this.paths.asShown(message),
    }
  }

  /** Changes the store, then tells what came of it. */
  async change<T>(work: (update: Update) => Promise<T>): Promise<T> {
    const { news, made } = await this.store.write(tableNames, async (tx) => {
      const news = new News(this.events)
      const update = new Update(tx, news, this.userID)
      const made = await work(update)
      await update.finish()
      return { news, made }
    })
    news.raise()
    return made
  }
}
