/*
 * Keeps the user's messaging session and mirrors the engine's state in observables for the views.
 * `initIMEngine` must come first: it subscribes to the events and sets the SDK up, after which
 * `login` and `logout` can reach the engine. `userID` isn't set by `login` but by the engine's
 * `connecting` event, when local data can be read. A token that was refused, by an error or by an
 * event, is remembered so that it isn't tried again.
 */
import { observable, observableRef } from 'mobx'
import { Messaging, type MessagingModule } from '@/app/core/messaging/Messaging'
import { getPlatform } from '@/im_common/config/getPlatform'
import { DataSp } from '@/im_common/preferences/DataSp'
import { ImError, type ImEvents, imEngine } from '@/platform/im_engine'
import { ErrorCode } from '@/platform/im_engine/codes'
import { find } from '@/platform/registry'
import { settings } from '@/settings'

export interface IMSdkStatus {
  status:
    | 'connecting'
    | 'connectionFailed'
    | 'connectionSucceeded'
    | 'syncStart'
    | 'syncProgress'
    | 'syncEnded'
    | 'syncFailed'
  /** 0 to 100, of `syncProgress`. */
  progress?: number
  /** The store was empty and gets everything. */
  reInstall?: boolean
}

/**
 * Ties each function's parameter to the payload of its event, so a wrong payload fails to compile.
 */
type Statuses = { [E in keyof ImEvents]?: (value: ImEvents[E]) => IMSdkStatus }

/**
 * Each key is subscribed to in `initIMEngine`; an entry added here needs no further wiring.
 */
const STATUSES: Statuses = {
  connecting: () => ({ status: 'connecting' }),
  connectFailed: () => ({ status: 'connectionFailed' }),
  connectSuccess: () => ({ status: 'connectionSucceeded' }),
  syncStart: ({ reInstall }) => ({ status: 'syncStart', reInstall }),
  syncProgress: (progress) => ({ status: 'syncProgress', progress }),
  syncFinish: ({ reInstall }) => ({ status: 'syncEnded', reInstall }),
  syncFailed: ({ reInstall }) => ({ status: 'syncFailed', reInstall }),
}

/**
 * Login errors that condemn the token itself. Trying again with the same token would be no use,
 * unlike after a lost connection.
 */
const REFUSALS: string[] = [
  ErrorCode.tokenExpired,
  ErrorCode.tokenInvalid,
  ErrorCode.tokenUnknown,
  ErrorCode.tokenKicked,
]

/** The user's messaging session. What happens in it is heard from the engine itself: `imEngine.on`. */
export class IMController implements MessagingModule {
  /**
   * Empty while nobody's data may be shown. Views react to it, so it changes only in `forget` and
   * `onStoreOpen`.
   */
  @observable accessor userID = ''
  /** The newest state of link and sync. */
  @observableRef accessor imSdkStatus: IMSdkStatus = { status: 'connecting' }
  @observable accessor unreadMsgCount = 0
  readonly unhandledFriendApplicationCount = 0
  readonly unhandledGroupApplicationCount = 0

  private readonly messaging = find(Messaging)
  /**
   * The last token that was turned down; a different one passes the check in `login`.
   */
  private refusedToken = ''

  async initIMEngine() {
    for (const event of Object.keys(STATUSES) as (keyof ImEvents)[]) {
      // `Object.keys` loses the link between an event and its payload, so the cast lets one loop
      // serve all of them.
      const statusOf = STATUSES[event] as (value: unknown) => IMSdkStatus
      imEngine.on(event, (value) => {
        this.imSdkStatus = statusOf(value)
      })
    }
    // A second listener for `connecting`, beside the one that sets the status.
    imEngine.on('connecting', () => this.onStoreOpen())
    imEngine.on('totalUnreadMsgCountChanged', (total) => {
      this.unreadMsgCount = total
    })
    for (const event of ['kickedOffline', 'userTokenExpired', 'userTokenInvalid'] as const)
      imEngine.on(event, () => this.onRefused())
    // Comes after the subscriptions, so that events raised during the setup are heard.
    await imEngine.initSDK({
      platformID: getPlatform(),
      apiAddr: settings.imApiUrl,
      wsAddr: settings.imWsUrl,
      dataDir: 'im',
      logLevel: 5,
    })
  }

  /**
   * Answers true when the engine has accepted the login and false when the token is refused. Other
   * failures are thrown.
   */
  async login({ userID, imToken }: { userID: string; imToken: string }): Promise<boolean> {
    if (imToken === this.refusedToken) return false
    // Must run before the certificate is stored, because `forget` sets it to null. A repeated
    // login of the same user keeps ID and unread count on show.
    if (userID !== this.userID) this.forget()
    // Stored before the engine is asked: if the refusal comes as an event, `onRefused` looks for
    // the token here.
    DataSp.loginCertificate = { userID, imToken }
    try {
      await imEngine.login({ userID, token: imToken })
      return true
    } catch (error) {
      // Only an `ImError` with one of the listed codes becomes false; a network failure, for
      // example, goes on to the caller.
      if (!(error instanceof ImError && REFUSALS.includes(error.code))) throw error
      this.refusedToken = imToken
      return false
    }
  }

  async logout() {
    // First, so that views which follow `userID` drop the user's data without waiting for the
    // engine.
    this.forget()
    await imEngine.logout()
  }

  /** Nothing of the last user is shown from here on. */
  private forget() {
    this.userID = ''
    this.unreadMsgCount = 0
    DataSp.loginCertificate = null
  }

  /** The engine begins to link: what the device holds can be read, and is shown without waiting for the server. */
  private async onStoreOpen() {
    const { userID } = imEngine
    // The engine links again after each lost connection. For the same user there is nothing to set
    // up anew.
    if (userID === this.userID) return
    this.userID = userID
    const total = await imEngine.getTotalUnreadMsgCount()
    // The user can change while the total is fetched. If A's total arrives when `userID` is
    // already B or empty, it is dropped.
    if (userID === this.userID) this.unreadMsgCount = total
  }

  /** The server has ended this device's session. */
  private onRefused() {
    // Noted before the new login is asked for, so that an attempt with the same token ends at the
    // first check in `login`.
    this.refusedToken = DataSp.loginCertificate?.imToken ?? ''
    void this.messaging.login()
  }
}
