import { observable } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { LoginSession } from '@/core/session/LoginSession'
import { toast } from '@/design/overlay/feedback'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

export const MAX_NAME_LENGTH = 15
/** The length in UTF-16 units, as the server counts it: an emoji counts as two. */
export const MAX_SIGNATURE_LENGTH = 500

/** The form for the user's name and signature. */
export class ProfileEditController {
  private readonly page = find(OpenPage)
  private readonly session = find(LoginSession)
  @observable accessor nickName = this.session.userInfo?.nickName ?? ''
  @observable accessor signature = this.session.userInfo?.signature ?? ''

  onInit() {
    this.page.keep(this, z.object({ nickName: z.string(), signature: z.string() }))
  }

  async updatePerson() {
    const { nickName, signature } = this
    if (!nickName) return toast('请输入昵称')
    // The text field has a limit too, but counts an emoji as one character. The server counts it as two.
    if (nickName.length > MAX_NAME_LENGTH) return toast('昵称不能超过15个字符')
    await this.page.occupy(async () => {
      await Apis.userInfoUpdatePerson({ nickName, signature }, { loading: true })
      // The changes are saved now, even if this phone can't load them.
      await this.session.updateUserInfo({ quiet: true }).catch(() => {})
      this.page.close(true)
    })
  }
}
