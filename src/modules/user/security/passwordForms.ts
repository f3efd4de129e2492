/** One field of a password form. Messages about the field call it by its `name`. */
interface PasswordInput {
  /**
   * Also the property of the controller's `typed` that holds the field's text.
   */
  key: 'old' | 'new' | 'again'
  title: string
  hint: string
  name: string
}

/**
 * The exact length for paying, but only the minimum for signing in: 7 characters pass there and
 * fail here.
 */
export const PASSWORD_LENGTH = 6

export const loginPasswordForm: PasswordInput[] = [
  { key: 'new', title: '输入新密码', hint: '请输入6-20位新密码', name: '新密码' },
  { key: 'again', title: '确认新密码', hint: '请再次输入6-20位新密码', name: '确认新密码' },
]

const payAgain: PasswordInput = {
  key: 'again',
  title: '确认支付密码',
  hint: '请再次输入6位新支付密码',
  name: '确认支付新密码',
}

/**
 * The controller compares these lists by identity to notice that another form is needed, so they
 * must stay constants and not be built at each use.
 */
export const firstPayPasswordForm: PasswordInput[] = [
  { key: 'new', title: '输入支付密码', hint: '请输入6位新支付密码', name: '新支付密码' },
  payAgain,
]

export const payPasswordForm: PasswordInput[] = [
  { key: 'old', title: '输入原支付密码', hint: '请输入原支付密码', name: '原支付密码' },
  { key: 'new', title: '输入新支付密码', hint: '请再次输入6位新支付密码', name: '新支付密码' },
  payAgain,
]
