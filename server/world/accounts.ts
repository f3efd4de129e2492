import { Refusal } from './Refusal'
import type { World } from './World'

/** The code that every text message carries: nobody gets one here. */
const SMS_CODE = '123456'

/** A person of the world. The same id names the account, the messaging user and the member. */
export interface Account {
  id: string
  nickName: string
  phone: string
  password: string
  avatarUrl: string
  signature: string
  /** 1 man, 2 woman, 0 unknown. */
  gender: number
  hasRealName: boolean
  /** Takes friend requests. */
  allowAddFriend: boolean
  createTime: number
}

type Changed = Partial<Omit<Account, 'id'>>

export class Accounts {
  private readonly byId = new Map<string, Account>()
  private readonly watchers = new Set<(account: Account, changed: Changed) => void>()
  private readonly farewells = new Set<(account: Account) => void>()
  private nextId = 1001

  constructor(private readonly world: World) {}

  add(given: Partial<Account> & { phone: string }): Account {
    const id = given.id ?? String(this.nextId)
    this.nextId = Math.max(this.nextId, Number(id)) + 1
    const account: Account = {
      nickName: `用户${given.phone.slice(-4)}`,
      password: '',
      avatarUrl: `/media/avatar/${id}.svg`,
      signature: '',
      gender: 0,
      hasRealName: false,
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
    return this.all().find((account) => account.phone === phone)
  }

  all(): Account[] {
    return [...this.byId.values()]
  }

  sendCode(phone: string) {
    if (!/^1\d{10}$/.test(phone)) throw new Refusal('手机号格式不正确')
  }

  /** A number that nobody has yet gets a new, empty account. */
  signInByCode(phone: string, code: string): Account {
    this.sendCode(phone)
    if (code !== SMS_CODE) throw new Refusal('验证码错误')
    return this.byPhone(phone) ?? this.add({ phone })
  }

  signInByPassword(phone: string, password: string): Account {
    const account = this.byPhone(phone)
    if (!account?.password || account.password !== password) throw new Refusal('手机号或密码错误')
    return account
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

  /** The account is still there when `farewell` runs. */
  onRemove(farewell: (account: Account) => void) {
    this.farewells.add(farewell)
  }
}
