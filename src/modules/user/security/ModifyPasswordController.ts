import { computed, observable } from 'mobx'
import { Apis } from '@/api/Apis'
import { HttpFailure } from '@/api/HttpFailure'
import { LoginSession } from '@/core/session/LoginSession'
import { SmsCode } from '@/core/session/SmsCode'
import { toast } from '@/design/overlay/feedback'
import { holdOffSecondTap, nav, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { pause } from '@/platform/time/pause'
import { firstPayPasswordForm, loginPasswordForm, PASSWORD_LENGTH, payPasswordForm } from './passwordForms'

const CLOSE_AFTER_MS = 500
/** What the user has come through to get here. */
const WAY = ['/user/setting', '/user/account_security', '/user/modify_password']

/** A new password for signing in or for paying: first the password, then a code sent to the user's phone. */
export class ModifyPasswordController {
  @observable accessor step: 'form' | 'verification' = 'form'
  @observable accessor typed = { old: '', new: '', again: '' }
  readonly code = new SmsCode(() => Apis.userInfoSendOriginalPhoneCode(), '发送验证码')
  private readonly session = find(LoginSession)
  private readonly page = find(OpenPage)

  constructor(readonly loginPassword: boolean) {}

  get phone() {
    return this.session.userInfo?.phone ?? ''
  }

  private get hasPayPassword() {
    return this.session.memberInfo?.isPayPassword !== false
  }

  @computed get title() {
    if (this.step === 'verification') return '验证手机号'
    if (this.loginPassword) return '修改密码'
    return this.hasPayPassword ? '修改支付密码' : '设置支付密码'
  }

  @computed get form() {
    if (this.loginPassword) return loginPasswordForm
    return this.hasPayPassword ? payPasswordForm : firstPayPasswordForm
  }

  modifyPasswordAction() {
    const fault = this.findFault()
    if (fault) return toast(fault)
    this.step = 'verification'
    holdOffSecondTap()
  }

  /** What was typed stays, to be mended. */
  backToForm() {
    this.step = 'form'
  }

  verifyCodeAction() {
    if (!this.code.check()) return
    return this.page.occupy(async () => {
      await this.save()
      toast('修改成功')
      await pause(CLOSE_AFTER_MS)
      for (const entry of nav.stack) if (WAY.includes(entry.name)) entry.close()
    })
  }

  private async save() {
    const body = { password: this.typed.new, code: this.code.text }
    if (this.loginPassword) {
      await Apis.userInfoUpdatePassword(body)
      void this.session.updateUserInfo()
    } else {
      await this.savePayPassword(body)
      void this.session.updateMemberInfo()
    }
  }

  private async savePayPassword(body: { password: string; code: string }) {
    const { form } = this
    try {
      await Apis.userMemberInfoSetPayPwd(
        this.hasPayPassword ? { ...body, oldPassword: this.typed.old } : body,
      )
    } catch (error) {
      if (!(error instanceof HttpFailure && error.kind === 'refused')) throw error
      // A password set on another phone meanwhile has to be typed first, and this form had no field for it.
      await this.session.updateMemberInfo({ quiet: true }).catch(() => {})
      if (form !== this.form) this.backToForm()
      throw error
    }
  }

  private findFault(): string | undefined {
    for (const { key, name } of this.form) {
      const { length } = this.typed[key]
      if (!length) return `${name}不能为空`
      if (length < PASSWORD_LENGTH) return `${name}不能小于${PASSWORD_LENGTH}位`
      if (length > PASSWORD_LENGTH && !this.loginPassword) return `${name}不能大于${PASSWORD_LENGTH}位`
    }
    if (this.typed.new !== this.typed.again) return '两次密码不一致'
  }
}
