import { observableRef } from 'mobx'
import { Apis } from '@/app/api/Apis'
import { find } from '@/platform/registry'
import { UserInfoService } from '../session/UserInfoService'

/** What the messaging module does for the shell and the session. */
export interface MessagingModule {
  login(login: { userID: string; imToken: string }): Promise<unknown>
  logout(): Promise<unknown>
  /** Observable, as the other counts. Muted conversations don't count. */
  readonly unreadMsgCount: number
  readonly unhandledFriendApplicationCount: number
  readonly unhandledGroupApplicationCount: number
}

/** The way to messaging for those who must not know its module. Until the module is there, nothing is unread. */
export class Messaging {
  @observableRef private accessor module: MessagingModule | null = null
  private readonly session = find(UserInfoService)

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

  /** The module has been loaded: from now on it follows the session, beginning with the login in force. */
  fill(module: MessagingModule) {
    this.module = module
    this.session.subscribe({
      onLogin: (imToken) => this.login(imToken),
      onRefresh: (imToken) => this.login(imToken),
      onLogout: () => module.logout(),
    })
  }

  /** Signs the current user in to messaging. Without a token the server is asked for one. */
  async login(imToken = '') {
    const { userInfo } = this.session
    const token = imToken || (await Apis.imUserToken({ platformID: 2 }, { quiet: true })).userToken
    if (!userInfo || userInfo.id !== this.session.userInfo?.id) return
    // Not waited for: it goes on trying by itself while there is no link.
    this.module
      ?.login({ userID: userInfo.id, imToken: token })
      .catch((error) => console.warn('Signing in to messaging:', error))
  }
}
