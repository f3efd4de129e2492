import { observable } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { checkPhone } from '@/core/session/checkPhone'
import { SmsCode } from '@/core/session/SmsCode'
import { UserInfoService } from '@/core/session/UserInfoService'
import { StackEntry } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { Helper } from '@/x_app_design/overlay/Helper'

/** Moves the account to another phone number: first the old phone proves itself, then the new one. */
export class BindMobileController {
  @observable accessor step: 'start' | 'verifyOld' | 'bindNew' = 'start'
  @observable accessor newPhone = ''
  readonly oldCode = new SmsCode(() => this.sendTo(this.oldPhone, () => Apis.userInfoSendOriginalPhoneCode()))
  readonly newCode = new SmsCode(
    () => this.sendTo(this.newPhone, () => Apis.userLoginSmsCode({ phone: this.newPhone })),
    '发送验证码',
  )
  private readonly session = find(UserInfoService)
  private readonly page = find(StackEntry)

  onInit() {
    this.page.keep(this, z.object({ step: z.enum(['start', 'verifyOld', 'bindNew']), newPhone: z.string() }))
  }

  get oldPhone() {
    return this.session.userInfo?.phone ?? ''
  }

  async verifyOldPhone() {
    if (!this.oldCode.check()) return
    if (await Apis.userInfoVerifyOriginalPhoneCode({ code: this.oldCode.text })) this.step = 'bindNew'
    else this.oldCode.refuse()
  }

  async bindNewPhone() {
    if (!this.newCode.check() || !checkPhone(this.newPhone)) return
    await this.page.occupy(async () => {
      await Apis.userInfoBindPhone({ phone: this.newPhone, code: this.newCode.text })
      await this.session.updateUserInfo()
      Helper.toast('绑定成功')
      this.newPhone = ''
      this.step = 'start'
      this.oldCode.reset()
      this.newCode.reset()
    })
  }

  private async sendTo(phone: string, send: () => Promise<boolean>) {
    return checkPhone(phone) ? send() : undefined
  }
}
