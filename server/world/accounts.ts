import { isIdNumber } from './idNumber'
import { Refusal } from './Refusal'
import type { World } from './World'

/**
 * The codes that are always right, since this server sends no text messages. Signing in takes six digits, changes to
 * the account take four.
 */
const SMS_CODES = ['123456', '1234']

/** A person of the world. The same id names the account, the messaging user and the member. */
export interface Account {
  id: string
  nickName: string
  phone: string
  password: string
  payPassword: string
  avatarUrl: string
  signature: string
  /** 1 man, 2 woman, 0 unknown. */
  gender: number
  hasRealName: boolean
  /** The name on the identity card. */
  username: string
  idNumber: string
  /** Takes friend requests. */
  allowAddFriend: boolean
  createTime: number
}

type Changed = Partial<Omit<Account, 'id'>>

export class Accounts {
  private readonly byId = new Map<string, Account>()
  private readonly watchers = new Set<(account: Account, changed: Changed) => void>()
  private readonly farewells = new Set<(account: Account) => void>()
  /** No id comes again after a restart: phones still hold messages to the people who had the former ones. */
  private nextId: number

  constructor(private readonly world: World) {
    this.nextId = Math.floor(world.clock.now() / 1000)
  }

  add(given: Partial<Account> & { phone: string }): Account {
    const id = given.id ?? String(this.nextId++)
    const account: Account = {
      nickName: `用户${given.phone.slice(-4)}`,
      password: '',
      payPassword: '',
      avatarUrl: `/media/avatar/${id}${given.gender ? `-${given.gender}` : ''}.svg`,
      signature: '',
      gender: 0,
      hasRealName: false,
      username: '',
      idNumber: '',
      allowAddFriend: true,
      createTime: this.world.clock.now(),
      ...given,
      id,
    }
    this.byId.set(id, account)
    return account
  }

  get(id: string): Account | undefined {
    return this.byId.get(id)
  }

  byPhone(phone: string): Account | undefined {
    return phone ? this.all().find((account) => account.phone === phone) : undefined
  }

  all(): Account[] {
    return [...this.byId.values()]
  }

  sendCode(phone: string) {
    if (!/^1\d{10}$/.test(phone)) throw new Refusal('手机号格式不正确')
  }

  checkCode(code: string) {
    if (!SMS_CODES.includes(code)) throw new Refusal('验证码错误')
  }

  /** Signs in by phone number and code. An unknown number gets a new, empty account. */
  signInByCode(phone: string, code: string): Account {
    this.sendCode(phone)
    this.checkCode(code)
    return this.byPhone(phone) ?? this.add({ phone })
  }

  signInByPassword(phone: string, password: string): Account {
    const account = this.byPhone(phone)
    if (!account?.password || account.password !== password) throw new Refusal('手机号或密码错误')
    return account
  }

  /** Sets a person's phone number. Another account that had this number loses it. */
  bindPhone(id: string, phone: string, code: string) {
    this.sendCode(phone)
    this.checkCode(code)
    const former = this.byPhone(phone)
    if (former && former.id !== id) this.change(former.id, { phone: '' })
    this.change(id, { phone })
  }

  setPassword(id: string, password: string, code: string) {
    this.checkCode(code)
    if (password.length < 6) throw new Refusal('密码不能小于6位')
    this.change(id, { password })
  }

  setPayPassword(id: string, password: string, code: string, oldPassword = '') {
    this.checkCode(code)
    if (this.get(id)?.payPassword !== oldPassword) throw new Refusal('原支付密码错误')
    if (password.length !== 6) throw new Refusal('支付密码必须为6位')
    this.change(id, { payPassword: password })
  }

  verifyName(id: string, username: string, idNumber: string) {
    if (!username.trim() || !isIdNumber(idNumber)) throw new Refusal('身份信息有误，请重新上传身份证')
    this.change(id, { username, idNumber, hasRealName: true })
  }

  /** The one way to change a person: messaging, members and orders hear of it. */
  change(id: string, fields: Changed) {
    const account = this.byId.get(id)
    if (!account) throw new Error(`No account ${id}`)
    Object.assign(account, fields)
    for (const watcher of this.watchers) watcher(account, fields)
  }

  onChange(watcher: (account: Account, changed: Changed) => void) {
    this.watchers.add(watcher)
  }

  remove(id: string) {
    const account = this.byId.get(id)
    if (account) for (const farewell of this.farewells) farewell(account)
    this.byId.delete(id)
  }

  /** Runs `farewell` before an account is removed. */
  onRemove(farewell: (account: Account) => void) {
    this.farewells.add(farewell)
  }
}
