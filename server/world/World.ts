import { Accounts } from './accounts'
import { Clock } from './Clock'
import { Messaging } from './im/Messaging'
import { seedChats } from './im/seedChats'
import { Mall } from './mall/Mall'
import { people } from './people'
import { Sessions } from './Sessions'
import { Storage } from './Storage'

/** All data of the local server, in memory, with its rules. Each start and each test gets a fresh one. */
export class World {
  readonly clock = new Clock()
  readonly accounts = new Accounts(this)
  readonly sessions = new Sessions(this)
  readonly im = new Messaging(this)
  readonly storage = new Storage(this)
  readonly mall = new Mall(this)

  constructor() {
    for (const person of people) this.accounts.add(person)
    seedChats(this)
  }
}
