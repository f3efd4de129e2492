import { observable, observableRef, reaction, when } from 'mobx'
import { Apis } from '@/api/Apis'
import { retries } from '@/design/refresh/retries'
import { connectivity } from '@/platform/connectivity/connectivity'
import { ErrorCode } from '@/platform/im_engine/codes'
import { ImError } from '@/platform/im_engine/ImError'
import { find, type Type } from '@/platform/registry'
import { LoginSession } from '../session/LoginSession'

const NO_STORE: string[] = [ErrorCode.store, ErrorCode.full]

/** How long a page waits for the stored messages. A phone that can't store messages will never have them. */
const OPENING_MS = 10_000

/** What the messaging module does for the shell and the session. The account has one: it ends with the login. */
export interface MessagingModule {
  /** Answers false when the server refuses the token. */
  login(login: { userID: string; imToken: string }): Promise<boolean>
  /** The id of the user whose messages can be read now; "" until then. Observable, as the counts are. */
  readonly userID: string
  /** What the server had is here, or can't be had now. Observable, too. */
  readonly isSettled: boolean
  /** Muted conversations don't count. */
  readonly unreadMsgCount: number
  readonly unhandledFriendApplicationCount: number
  readonly unhandledGroupApplicationCount: number
}

/** The way to messaging for those who must not know its module. Until the module is there, nothing is unread. */
export class Messaging {
  @observableRef private accessor type: Type<MessagingModule> | null = null
  /** The phone refuses to keep messages: its storage is full, or closed to the application. */
  @observable accessor hasNoStore = false
  private readonly session = find(LoginSession)
  private fetchModule: () => Promise<unknown> = async () => {}
  private loading: Promise<unknown> | null = null
  private leaving: Promise<unknown> | null = null
  /** The user who couldn't be signed in to messaging, because the server couldn't be reached. */
  private leftOut = ''

  private get module(): MessagingModule | null {
    return this.type && this.session.isLoggedIn ? find(this.type) : null
  }

  get unreadMsgCount() {
    return this.module?.unreadMsgCount ?? 0
  }

  get unhandledFriendApplicationCount() {
    return this.module?.unhandledFriendApplicationCount ?? 0
  }

  get unhandledGroupApplicationCount() {
    return this.module?.unhandledGroupApplicationCount ?? 0
  }

  get unhandledApplicationCount() {
    return this.unhandledFriendApplicationCount + this.unhandledGroupApplicationCount
  }

  /** From now on `fetchModule` brings the module as soon as somebody is signed in. It has to `fill` this. */
  follow(fetchModule: () => Promise<unknown>) {
    this.fetchModule = fetchModule
    // Without the module no message comes and no call rings. So it is missed like a page that was opened: see
    // `bringMissingCode`.
    const bring = () => {
      if (!this.session.isLoggedIn || this.type) return
      this.load().catch((error) => console.warn('Loading messaging:', error))
    }
    // If it didn't arrive over the last network, another network may bring it.
    reaction(() => this.session.isLoggedIn && connectivity.type, bring, { fireImmediately: true })
    retries.follow(bring)
  }

  /** The module has been loaded: from now on it follows the session, beginning with the login in force. */
  fill(type: Type<MessagingModule>) {
    this.type = type
    this.session.subscribe({
      onLogin: (imToken) => void this.login(imToken),
      onRefresh: (imToken) => void this.login(imToken),
    })
    retries.follow(() => this.leftOut === this.session.userInfo?.id && this.login())
  }

  /** The messages of the signed-in user can be read. */
  get isAtHand() {
    const { userInfo } = this.session
    return userInfo !== null && this.module?.userID === userInfo.id
  }

  /** For work that can wait: resolves once the signed-in user's messages have arrived, or can't. */
  async settled() {
    const isSettled = () => !this.session.isLoggedIn || this.hasNoStore || Boolean(this.module?.isSettled)
    await when(isSettled, { timeout: OPENING_MS }).catch(() => {})
  }

  /** For pages that work with messages: waits until those of the signed-in user are at hand. */
  async ready() {
    await this.load()
    await when(() => this.isAtHand || this.hasNoStore, { timeout: OPENING_MS })
    if (!this.isAtHand) throw new Error('The phone keeps no messages')
  }

  /**
   * Signs the user out by `signOut`. The server ends messaging before it answers. That mustn't look as if another
   * device had ended the login.
   */
  async leave(signOut: () => Promise<unknown>) {
    this.leaving = signOut()
    try {
      await this.leaving
    } finally {
      this.leaving = null
    }
  }

  /** Signs the current user in to messaging. Without a token, or when it is refused, the server is asked for one. */
  async login(imToken = '') {
    await this.leaving?.catch(() => {})
    const { session, module } = this
    const userID = session.userInfo?.id
    if (!module || !userID) return
    this.hasNoStore = false
    this.leftOut = ''
    try {
      if (imToken && (await module.login({ userID, imToken }))) return
      const { userToken } = await Apis.imUserToken({ platformID: 2 }, { quiet: true })
      if (userID !== session.userInfo?.id || (await module.login({ userID, imToken: userToken }))) return
    } catch (error) {
      if (userID !== session.userInfo?.id) return
      this.hasNoStore = error instanceof ImError && NO_STORE.includes(error.code)
      if (!this.hasNoStore) this.leftOut = userID
      console.warn('Signing in to messaging:', error)
      return
    }
    if (userID !== session.userInfo?.id) return
    // The login is good for no messages any more: another device has taken its place.
    session.onLoginOver()
  }

  private load(): Promise<unknown> {
    this.loading ??= this.fetchModule().catch((cause) => {
      this.loading = null
      // An error of its own: some wait for this only to have a page ahead, and the module is missed all the same.
      throw new Error('Messaging didn’t arrive', { cause })
    })
    return this.loading
  }
}
