import { observable } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { LoginSession } from '@/core/session/LoginSession'
import { toast } from '@/design/overlay/feedback'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

export const MAX_NAME_LENGTH = 15
/** Counted as the server does, an emoji as two. */
export const MAX_SIGNATURE_LENGTH = 500

/** The user's name and signature as they are being written. */
export class UpdateController {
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
    // The field counts an emoji as one character, the server as two.
    if (nickName.length > MAX_NAME_LENGTH) return toast('昵称不能超过15个字符')
    await this.page.occupy(async () => {
      await Apis.userInfoUpdatePerson({ nickName, signature }, { loading: true })
      await this.session.updateUserInfo()
      this.page.close(true)
    })
  }
}
