import { computed, observable } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { checkPhone } from '@/core/session/checkPhone'
import { LoginSession } from '@/core/session/LoginSession'
import { SmsCode } from '@/core/session/SmsCode'
import { toast } from '@/design/overlay/feedback'
import { eachView, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

type Step = z.infer<typeof Step>
const Step = z.enum(['start', 'verifyOld', 'bindNew'])

/** Moves the account to another phone number. The user confirms first the old number with a code, then the new one. */
export class BindMobileController {
  @observable accessor reached: Step = 'start'
  @observable accessor newPhone = ''
  readonly oldCode = new SmsCode(() => this.sendTo(this.oldPhone, () => Apis.userInfoSendOriginalPhoneCode()))
  readonly newCode = new SmsCode(
    () => this.sendTo(this.newPhone, () => Apis.userLoginSmsCode({ phone: this.newPhone })),
    '发送验证码',
  )
  private readonly session = find(LoginSession)
  private readonly page = find(OpenPage)

  onInit() {
    this.page.keep(this, z.object({ reached: Step, newPhone: z.string() }))
    eachView(this.page, () => this.session.updateUserInfo({ quiet: true }))
  }

  /** If another account has taken over the old number, there is nothing to confirm for it. */
  @computed get step(): Step {
    return this.oldPhone ? this.reached : 'bindNew'
  }

  get oldPhone() {
    return this.session.userInfo?.phone ?? ''
  }

  changePhone() {
    this.reached = 'verifyOld'
  }

  async verifyOldPhone() {
    if (!this.oldCode.check()) return
    if (await Apis.userInfoVerifyOriginalPhoneCode({ code: this.oldCode.text })) this.reached = 'bindNew'
    else this.oldCode.refuse()
  }

  async bindNewPhone() {
    if (!this.newCode.check() || !checkPhone(this.newPhone)) return
    await this.page.occupy(async () => {
      await Apis.userInfoBindPhone({ phone: this.newPhone, code: this.newCode.text })
      // The number is bound now, even if this phone can't load the user's new record.
      await this.session.updateUserInfo({ quiet: true }).catch(() => {})
      toast('绑定成功')
      this.newPhone = ''
      this.reached = 'start'
      this.oldCode.reset()
      this.newCode.reset()
    })
  }

  private async sendTo(phone: string, send: () => Promise<boolean>) {
    return checkPhone(phone) ? send() : undefined
  }
}
