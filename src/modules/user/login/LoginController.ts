import { observable, when } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { checkPhone, PHONE_LENGTH } from '@/core/session/checkPhone'
import { LoginSession } from '@/core/session/LoginSession'
import { RealNameQuestion } from '@/core/session/RealNameQuestion'
import { SmsCode } from '@/core/session/SmsCode'
import { toast } from '@/design/overlay/feedback'
import { nav, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { pause } from '@/platform/time/pause'

const CLOSE_AFTER_MS = 500

export class LoginController {
  @observable accessor agreed = false
  /** True to sign in with the account's password, false with a code that is sent as a text message. */
  @observable accessor passwordLogin = false
  @observable accessor phone = ''
  @observable accessor password = ''
  @observable accessor isLoggingIn = false
  readonly code = new SmsCode(async () => {
    if (checkPhone(this.phone)) return Apis.userLoginSmsCode({ phone: this.phone })
  })

  private readonly session = find(LoginSession)
  private readonly page = find(OpenPage)

  onInit() {
    this.page.keep(this, z.object({ phone: z.string(), passwordLogin: z.boolean(), agreed: z.boolean() }))
    // The login that this device remembers may succeed while the page is open. Then the page isn't needed.
    when(
      () => this.session.isLoggedIn && !this.isLoggingIn,
      () => this.page.closeItself(true),
      { signal: this.page.signal },
    )
  }

  onClose() {
    // If nobody signed in, the dialogs of the former user close, so that a guest doesn't see them.
    if (!this.session.isLoggedIn) nav.closeForeignDialogs()
  }

  async login() {
    if (this.isLoggingIn) return
    const fault = this.findFault()
    if (fault) return toast(fault)
    this.isLoggingIn = true
    try {
      const { phone, password, code } = this
      await this.session.signIn(
        this.passwordLogin
          ? await Apis.userLoginPassword({ phone, password })
          : await Apis.userLoginPhone({ phone, smsCode: code.text }),
      )
      await pause(CLOSE_AFTER_MS)
    } finally {
      this.isLoggingIn = false
    }
    this.page.closeItself(true)
    await find(RealNameQuestion).ask()
  }

  private findFault(): string | null {
    const { phone, password, code } = this
    if (!this.agreed) return '请先阅读并同意用户协议和隐私政策'
    if (!this.passwordLogin) return phone && code.text ? null : '请填写手机号和验证码'
    if (!phone) return '请填写手机号'
    if (phone.length < PHONE_LENGTH) return '手机号长度不能小于11位'
    if (phone.length > PHONE_LENGTH) return '手机号长度不能大于11位'
    return password.length < 6 ? '密码长度不能小于6位' : null
  }
}
