import { RealNamePromptDialog } from '@/design/dialog/RealNamePromptDialog'
import { nav } from '@/platform/navigation'
import { account, find } from '@/platform/registry'
import { LoginSession } from './LoginSession'

/** Asks whoever is signed in to verify their real name: once, however many pages want it asked. */
export class RealNameQuestion {
  private isAsked = false
  private readonly session = find(LoginSession)

  async ask() {
    const { userInfo } = this.session
    if (this.isAsked || !userInfo || userInfo.hasRealName) return
    this.isAsked = true
    if (await RealNamePromptDialog.show()) void nav.to('/user/identity_verification')
  }
}

account.lazyPut(RealNameQuestion)
