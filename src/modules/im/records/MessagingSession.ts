import { observable } from 'mobx'
import { Messaging, type MessagingModule } from '@/core/messaging/Messaging'
import { LoginSession } from '@/core/session/LoginSession'
import { requestNotifications } from '@/design/permission/requestPermission'
import { retries } from '@/design/refresh/retries'
import { keepData } from '@/platform/files/keepData'
import { ImError, type ImEvents, imEngine } from '@/platform/im_engine'
import { ErrorCode } from '@/platform/im_engine/codes'
import type { FriendApplicationInfo, GroupApplicationInfo } from '@/platform/im_engine/records'
import { find, type Lifecycle } from '@/platform/registry'
import { messagingPreferences } from './messagingPreferences'
import { followFriendRequests } from './requests/followFriendRequests'
import { followGroupRequests } from './requests/followGroupRequests'
import { friendApplicationKey } from './requests/friendApplicationKey'
import { groupApplicationKey } from './requests/groupApplicationKey'
import { COUNTED_APPLICATIONS, UnseenApplications } from './UnseenApplications'

type Sync = 'done' | 'failed'

const SYNCS = {
  connectFailed: 'failed',
  syncFinish: 'done',
  syncFailed: 'failed',
  storeFull: 'failed',
} as const satisfies { [E in keyof ImEvents]?: Sync }

const REFUSALS: string[] = [
  ErrorCode.tokenExpired,
  ErrorCode.tokenInvalid,
  ErrorCode.tokenUnknown,
  ErrorCode.tokenKicked,
]

/** The messaging session of the signed-in account. To hear what happens in it, use `imEngine.on`. */
export class MessagingSession implements MessagingModule, Lifecycle {
  @observable accessor userID = ''
  /** How the latest attempt has ended to bring here what the server has; null until the first one has. */
  @observable accessor sync: Sync | null = null
  @observable accessor unreadMsgCount = 0
  /** The phone has no room for new messages. They wait at the server. */
  @observable accessor isFull = false

  readonly friendApplications = new UnseenApplications<FriendApplicationInfo>({
    load: () => imEngine.getFriendApplicationListAsRecipient(COUNTED_APPLICATIONS),
    keyOf: friendApplicationKey,
    seen: () => messagingPreferences.getSeenFriendApplications(),
  })
  readonly groupApplications = new UnseenApplications<GroupApplicationInfo>({
    load: () => imEngine.getGroupApplicationListAsRecipient(COUNTED_APPLICATIONS),
    keyOf: groupApplicationKey,
    seen: () => messagingPreferences.getSeenGroupApplications(),
  })

  private readonly messaging = find(Messaging)
  private readonly life = new AbortController()
  private refusedToken = ''

  get isSettled() {
    return this.sync !== null
  }

  get unhandledFriendApplicationCount() {
    return this.friendApplications.count
  }

  get unhandledGroupApplicationCount() {
    return this.groupApplications.count
  }

  onInit() {
    const { signal } = this.life
    const on = <E extends keyof ImEvents>(event: E, act: (value: ImEvents[E]) => void) =>
      imEngine.on(event, act, signal)
    for (const event of Object.keys(SYNCS) as (keyof typeof SYNCS)[]) {
      on(event, () => {
        this.sync = SYNCS[event]
      })
    }
    on('connecting', () => this.onStoreOpen())
    on('storeFull', () => {
      this.isFull = true
    })
    on('unreadCountChanged', (total) => {
      this.unreadMsgCount = total
    })
    on('selfInfoUpdated', ({ nickname, faceURL }) => this.followProfile(nickname, faceURL))
    on('tokenRefused', () => this.onRefused())
    followFriendRequests(() => this.friendApplications.refresh(), signal)
    followGroupRequests(() => this.groupApplications.refresh(), signal)
    on('syncFinish', () => {
      this.isFull = false
      void this.friendApplications.refresh()
      void this.groupApplications.refresh()
      // What messaging was asked for may have failed with its connection, while the phone never was offline.
      retries.tell()
    })
  }

  onClose() {
    this.life.abort()
    messagingPreferences.loginCertificate = null
    void imEngine.logout()
  }

  async login({ userID, imToken }: { userID: string; imToken: string }): Promise<boolean> {
    if (imToken === this.refusedToken) return false
    messagingPreferences.loginCertificate = { userID, imToken }
    try {
      await imEngine.login({ userID, token: imToken })
    } catch (error) {
      if (!(error instanceof ImError && REFUSALS.includes(error.code))) throw error
      this.refusedToken = imToken
      return false
    }
    // Where notifications are allowed, some browsers promise to keep the stored messages without a further question.
    void requestNotifications().finally(keepData)
    return true
  }

  /** The engine begins to connect. The data on this device is shown now, without waiting for the server. */
  private async onStoreOpen() {
    if (this.userID) return
    this.userID = imEngine.userID
    this.unreadMsgCount = await imEngine.getUnreadCount().catch(() => 0)
  }

  /** The user has changed their name or picture on another phone. */
  private followProfile(nickName: string, avatarUrl: string) {
    const session = find(LoginSession)
    const { userInfo } = session
    if (userInfo?.nickName !== nickName || userInfo.avatarUrl !== avatarUrl)
      void session.updateUserInfo({ quiet: true })
  }

  /** The server has ended the session of this device. */
  private onRefused() {
    this.refusedToken = messagingPreferences.loginCertificate?.imToken ?? ''
    void this.messaging.login()
  }
}
