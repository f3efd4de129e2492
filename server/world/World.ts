import { Addresses } from './Addresses'
import { Accounts } from './accounts'
import { Clock } from './Clock'
import { Messaging } from './im/Messaging'
import { seedChats } from './im/seedChats'
import { Members } from './Members'
import { Mall } from './mall/Mall'
import { seedMall } from './mall/seedMall'
import { Owned } from './Owned'
import { people } from './people'
import { Sessions } from './Sessions'
import { Storage } from './Storage'
import { seedMembers } from './seedMembers'

interface BankCard {
  accountName: string
  accountNo: string
  bankCode: string
  accountBank: string
}

/** A chat message that somebody keeps, in the API's own form. */
interface Bookmark {
  bookmarkType: number
  belongUserId: string
  message: string
  content?: string
  fileUrl?: string
  thumbnailUrl?: string
  size?: number
  duration?: number
}

/** All data of the local server, in memory, with its rules. Each start and each test gets a fresh one. */
export class World {
  readonly clock = new Clock()
  readonly accounts = new Accounts(this)
  readonly sessions = new Sessions(this)
  readonly im = new Messaging(this)
  readonly storage = new Storage(this)
  readonly mall = new Mall(this)
  readonly members = new Members(this)
  readonly addresses = new Addresses(this)
  readonly bankCards = new Owned<BankCard>(this)
  readonly bookmarks = new Owned<Bookmark>(this)
  /** The phones that reported themselves, by their id. */
  readonly devices = new Map<string, { userId: string }>()
  /** Other companies' applications that the phone has. */
  readonly installedApps = new Set(['wechat', 'alipay'])
  /** The newest version of the application that the operator has published. */
  readonly version = {
    versionNumber: 100,
    versionName: '1.0.0',
    updateType: 1,
    publishStatus: 1,
    platform: 'Android',
    downloadUrl: '',
    fileSize: 38.6,
    updateContent: `1. 消息、商城、短剧、会议，一个账号全都有
2. Fen AI 上线：提问、整理资料、做计划，随时帮忙
3. 群聊支持置顶消息和精华
4. 会员购物享专属价，短剧免费看全集
5. 修复了一些小问题，用起来更顺手`,
    functionDesc: '连接彼此，故事新生',
  }
  private lastId = 100_000

  constructor() {
    for (const person of people) this.accounts.add(person)
    seedChats(this)
    seedMembers(this)
    seedMall(this)
  }

  newId(): string {
    return String(++this.lastId)
  }
}
