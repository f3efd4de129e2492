/*
 * Keeps the user's messaging session in observable form: who is signed in, the state of the link,
 * the unread total and the unseen applications. `initIMEngine` subscribes to the engine's events
 * and then starts it; from there the events drive the state. `login` hands the credentials to the
 * engine, but `userID` is set only when the engine begins to connect. When the server refuses a
 * session, its token is remembered and a new login is requested.
 */
import { observable, observableRef } from 'mobx'
import { Messaging, type MessagingModule } from '@/core/messaging/Messaging'
import { getPlatform } from '@/im_common/config/getPlatform'
import { DataSp } from '@/im_common/preferences/DataSp'
import { ImError, type ImEvents, imEngine } from '@/platform/im_engine'
import { ErrorCode } from '@/platform/im_engine/codes'
import type { FriendApplicationInfo, GroupApplicationInfo } from '@/platform/im_engine/records'
import { find } from '@/platform/registry'
import { settings } from '@/settings'
import { PermissionManager } from '@/x_app_design/permission/PermissionManager'
import { friendApplicationKey } from '../contacts/friend_requests/friendApplicationKey'
import { groupApplicationKey } from '../groups/group_requests/groupApplicationKey'
import { COUNTED_APPLICATIONS, UnseenApplications } from './UnseenApplications'

export type IMSdkStatus =
  | 'connecting'
  | 'connectionFailed'
  | 'connectionSucceeded'
  | 'syncStart'
  | 'syncProgress'
  | 'syncEnded'
  | 'syncFailed'

type Events = (keyof ImEvents)[]

/**
 * The keys are also the list of events that `initIMEngine` subscribes to, so a new entry here is
 * all that another status needs.
 */
const STATUSES: { [E in keyof ImEvents]?: IMSdkStatus } = {
  connecting: 'connecting',
  connectFailed: 'connectionFailed',
  connectSuccess: 'connectionSucceeded',
  syncStart: 'syncStart',
  syncProgress: 'syncProgress',
  syncFinish: 'syncEnded',
  syncFailed: 'syncFailed',
}

/**
 * Codes that mean the token itself is no good. `login` answers false for these and throws every
 * other error.
 */
const REFUSALS: string[] = [
  ErrorCode.tokenExpired,
  ErrorCode.tokenInvalid,
  ErrorCode.tokenUnknown,
  ErrorCode.tokenKicked,
]

/** The user's messaging session. What happens in it is heard from the engine itself: `imEngine.on`. */
export class IMController implements MessagingModule {
  @observable accessor userID = ''
  /** The newest state of link and sync. */
  @observableRef accessor imSdkStatus: IMSdkStatus = 'connecting'
  @observable accessor unreadMsgCount = 0

  /**
   * Read anew at each change and after each sync, and cleared in `forget`.
   */
  readonly friendApplications = new UnseenApplications<FriendApplicationInfo>({
    load: () => imEngine.getFriendApplicationListAsRecipient(COUNTED_APPLICATIONS),
    keyOf: friendApplicationKey,
    seen: () => DataSp.getHaveReadUnHandleFriendApplication(),
  })
  readonly groupApplications = new UnseenApplications<GroupApplicationInfo>({
    load: () => imEngine.getGroupApplicationListAsRecipient(COUNTED_APPLICATIONS),
    keyOf: groupApplicationKey,
    seen: () => DataSp.getHaveReadUnHandleGroupApplication(),
  })

  private readonly messaging = find(Messaging)
  /**
   * The last token that was turned down. It keeps `login` from trying the same one again.
   */
  private refusedToken = ''

  get unhandledFriendApplicationCount() {
    return this.friendApplications.count
  }

  get unhandledGroupApplicationCount() {
    return this.groupApplications.count
  }

  /**
   * To be called once, as each call subscribes all listeners again. They are in place before
   * `initSDK`, so that no event of the starting engine is missed.
   */
  async initIMEngine() {
    for (const event of Object.keys(STATUSES) as Events) {
      imEngine.on(event, () => {
        this.imSdkStatus = STATUSES[event]!
      })
    }
    // A second listener for this event: the loop above has only recorded the status.
    imEngine.on('connecting', () => this.onStoreOpen())
    imEngine.on('totalUnreadMsgCountChanged', (total) => {
      this.unreadMsgCount = total
    })
    for (const event of ['kickedOffline', 'userTokenExpired', 'userTokenInvalid'] satisfies Events) {
      imEngine.on(event, () => this.onRefused())
    }
    for (const change of ['Added', 'Accepted', 'Rejected', 'Deleted'] as const) {
      imEngine.on(`friendApplication${change}`, () => this.friendApplications.refresh())
      imEngine.on(`groupApplication${change}`, () => this.groupApplications.refresh())
    }
    // The events above report single changes; after a sync both lists are read as a whole.
    imEngine.on('syncFinish', () => {
      void this.friendApplications.refresh()
      void this.groupApplications.refresh()
    })
    await imEngine.initSDK({
      platformID: getPlatform(),
      apiAddr: settings.imApiUrl,
      wsAddr: settings.imWsUrl,
      dataDir: 'im',
      logLevel: 5,
    })
  }

  async login({ userID, imToken }: { userID: string; imToken: string }): Promise<boolean> {
    if (imToken === this.refusedToken) return false
    // Must come before the certificate is stored, since `forget` sets it to null. Signing in again
    // as the same user keeps the counts on show.
    if (userID !== this.userID) this.forget()
    DataSp.loginCertificate = { userID, imToken }
    try {
      await imEngine.login({ userID, token: imToken })
    } catch (error) {
      // A failure of another kind, such as a lost connection, says nothing about the token: it
      // goes to the caller, and the token may be tried again.
      if (!(error instanceof ImError && REFUSALS.includes(error.code))) throw error
      this.refusedToken = imToken
      return false
    }
    // Not awaited, so the answer to the permission prompt doesn't hold up the login.
    void PermissionManager.requestNotificationPermission()
    return true
  }

  async logout() {
    // Comes first, so the state is emptied even if the engine's logout fails.
    this.forget()
    await imEngine.logout()
  }

  /** Nothing of the last user is shown from here on. */
  private forget() {
    this.userID = ''
    this.unreadMsgCount = 0
    this.friendApplications.clear()
    this.groupApplications.clear()
    DataSp.loginCertificate = null
  }

  /** The engine begins to link: what the device holds can be read, and is shown without waiting for the server. */
  private async onStoreOpen() {
    const { userID } = imEngine
    // Connecting again for the same user ends here, and the unread total isn't asked for a second
    // time.
    if (userID === this.userID) return
    this.userID = userID
    const total = await imEngine.getTotalUnreadMsgCount().catch(() => 0)
    // The user may have changed or signed out during the request; the total then belongs to
    // somebody else and is dropped.
    if (userID === this.userID) this.unreadMsgCount = total
  }

  /** The server has ended this device's session. */
  private onRefused() {
    // Has to be noted before the new login starts: if that comes back with the same token, `login`
    // returns false at once instead of going round in a circle.
    this.refusedToken = DataSp.loginCertificate?.imToken ?? ''
    void this.messaging.login()
  }
}
