import { randomUUID } from 'node:crypto'
import { Addresses } from './Addresses'
import { Accounts } from './accounts'
import { Agent } from './agent/Agent'
import { seedAgent } from './agent/seedAgent'
import { Clock } from './Clock'
import { Dramas } from './dramas/Dramas'
import { seedDramas } from './dramas/seedDramas'
import { FeaturedMessages } from './im/FeaturedMessages'
import { Messaging } from './im/Messaging'
import { seedChats } from './im/seedChats'
import type { KeptMessage } from './keptMessage'
import { longId } from './longId'
import { Members } from './Members'
import { Mall } from './mall/Mall'
import { seedMall } from './mall/seedMall'
import { Meetings } from './meetings/Meetings'
import { Rooms } from './meetings/Rooms'
import { seedMeetings } from './meetings/seedMeetings'
import { Owned } from './Owned'
import { parametersOf } from './parameters'
import { people } from './people'
import { Sessions } from './Sessions'
import { Stickers } from './Stickers'
import { Storage } from './Storage'
import { seedMembers } from './seedMembers'
import { seedMovements } from './seedMovements'
import { newestPackage, version } from './version'

interface BankCard {
  accountName: string
  accountNo: string
  bankCode: string
  accountBank: string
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
  readonly dramas = new Dramas(this)
  readonly agent = new Agent(this)
  readonly meetings = new Meetings(this)
  readonly rooms = new Rooms(this)
  readonly addresses = new Addresses(this)
  readonly stickers = new Stickers(this)
  readonly bankCards = new Owned<BankCard>(this)
  readonly feedback = new Owned<{ content: string }>(this)
  readonly bookmarks = new Owned<KeptMessage>(this)
  readonly featured = new FeaturedMessages(this)
  /** The texts of transcribed recordings. */
  readonly transcripts = new Owned<{ sentences: string[] }>(this)
  /** The phones that reported themselves, by their id. */
  readonly devices = new Map<string, { userId: string }>()
  /** Who has written which day's group password. */
  readonly foundPasswords = new Set<string>()
  /** Other companies' applications that the phone has. */
  readonly installedApps = new Set(['wechat', 'alipay', 'amap', 'baidu'])
  /** The secret with which phones prove to the media server that they may use it. */
  readonly mediaSecret = randomUUID().replaceAll('-', '')
  /** The newest version of the application that the operator has published. */
  readonly version = { ...version }
  /** The operator's parameters by their keys. Tests may change them. */
  readonly parameters: ReturnType<typeof parametersOf>
  private lastId = 100_000

  constructor() {
    for (const person of people) this.accounts.add(person)
    seedChats(this)
    seedMembers(this)
    seedMall(this)
    seedMovements(this)
    seedDramas(this)
    seedAgent(this)
    seedMeetings(this)
    this.parameters = parametersOf(this)
    this.storage.objects.set(version.objectKey, newestPackage)
    this.im.groups.numberByTime()
  }

  newId(): string {
    return longId(++this.lastId)
  }
}
