/*
 * Asks the user to confirm, then deletes the account on the server, signs out and removes what the
 * phone keeps of that person. A refusal by the server stops everything after it, so the user stays
 * signed in and keeps their data.
 */
import { Apis } from '@/api/Apis'
import { Messaging } from '@/core/messaging/Messaging'
import { forgetPerson } from '@/core/session/forgetPerson'
import { signOut } from '@/core/session/signOut'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { OpenPage } from '@/platform/navigation'
import { account, find } from '@/platform/registry'

/** Deletes the user's account. */
export class CancelAccountController {
  private readonly page = find(OpenPage)

  /** The server checks the conditions, and its answer names one that isn't met. */
  async closeAccount() {
    const isMeant = await askToConfirm({
      title: '申请注销？',
      message: '申请注销后账号无法恢复，请确保已满足注销条件，请慎重考虑',
    })
    if (!isMeant) return
    // Taken before signing out, since `account` then no longer stands for this person.
    const { person } = account
    await this.page.occupy(async () => {
      await find(Messaging).leave(async () => {
        await Apis.userInfoLogoff()
        await signOut()
      })
      // The account is gone by now, so a failed cleanup is only logged and doesn't make the
      // deletion look failed.
      await forgetPerson(person).catch((error) => console.warn('Removing what the phone keeps:', error))
    })
  }
}
