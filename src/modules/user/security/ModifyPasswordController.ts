import { computed, observable } from 'mobx'
import { Apis } from '@/api/Apis'
import { isRefusal } from '@/api/isRefusal'
import { LoginSession } from '@/core/session/LoginSession'
import { SmsCode } from '@/core/session/SmsCode'
import { toast } from '@/design/overlay/feedback'
import { holdOffSecondTap, nav, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { pause } from '@/platform/time/pause'
import { firstPayPasswordForm, loginPasswordForm, PASSWORD_LENGTH, payPasswordForm } from './passwordForms'

const CLOSE_AFTER_MS = 500
/** This page and the ones that lead to it. They close after the password was changed. */
const WAY = ['/user/setting', '/user/account_security', '/user/modify_password']

/**
 * Changes the password for signing in or for paying. The user enters the new password, then a code that is sent to
 * their phone.
 */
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

  submitPasswords() {
    const fault = this.findFault()
    if (fault) return toast(fault)
    this.step = 'verification'
    holdOffSecondTap()
  }

  /** Goes back to the form. The typed passwords stay, so that the user can correct them. */
  backToForm() {
    this.step = 'form'
  }

  submitCode() {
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
      if (!isRefusal(error)) throw error
      // The user may have set a password on another phone meanwhile. Then the old one has to be entered, for which this
      // form had no field.
      await this.session.updateMemberInfo({ quiet: true }).catch(() => {})
      if (form !== this.form) this.backToForm()
      throw error
    }
  }

  private findFault(): string | undefined {
    // The code would go nowhere.
    if (!this.phone) return '请先绑定手机号'
    for (const { key, name } of this.form) {
      const { length } = this.typed[key]
      if (!length) return `${name}不能为空`
      if (length < PASSWORD_LENGTH) return `${name}不能小于${PASSWORD_LENGTH}位`
      if (length > PASSWORD_LENGTH && !this.loginPassword) return `${name}不能大于${PASSWORD_LENGTH}位`
    }
    if (this.typed.new !== this.typed.again) return '两次密码不一致'
  }
}
