import { observable } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { SmsCode } from '@/core/session/SmsCode'
import { UserInfoService } from '@/core/session/UserInfoService'
import { StackEntry } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { Helper } from '@/x_app_design/overlay/Helper'

const PHONE_LENGTH = 11
const CODE_LENGTH = 4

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
    if (!isCode(this.oldCode)) return
    if (await Apis.userInfoVerifyOriginalPhoneCode({ code: this.oldCode.text })) this.step = 'bindNew'
    else Helper.toast('请输入正确的手机动态码')
  }

  async bindNewPhone() {
    if (!isCode(this.newCode) || !isPhone(this.newPhone)) return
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
    return isPhone(phone) ? send() : undefined
  }
}

function isPhone(phone: string): boolean {
  const isWhole = phone.length === PHONE_LENGTH
  if (!isWhole) Helper.toast('请输入正确的手机号码')
  return isWhole
}

function isCode({ text }: SmsCode): boolean {
  const isWhole = text.length === CODE_LENGTH
  if (!isWhole) Helper.toast('请输入正确的手机动态码')
  return isWhole
}
