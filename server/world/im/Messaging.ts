import type { World } from '../World'
import { Friends } from './Friends'
import { FriendThreads } from './FriendThreads'
import { Groups } from './Groups'
import { Logs } from './Logs'
import { Messages } from './Messages'
import { People } from './People'

/**
 * Friends, groups and messages with all their rules, for the messaging engine and the operator's API alike.
 * Each action takes the acting user first and fails with an `ImError`.
 */
export class Messaging {
  readonly logs = new Logs()
  readonly people: People
  readonly friends: Friends
  readonly threads: FriendThreads
  readonly groups: Groups
  readonly messages: Messages

  constructor(private readonly world: World) {
    this.people = new People(world)
    this.friends = new Friends(this)
    this.threads = new FriendThreads(this)
    this.groups = new Groups(this)
    this.messages = new Messages(this)

    world.accounts.onChange(({ id }, changed) => {
      if (changed.nickName === undefined && changed.avatarUrl === undefined) return
      this.logs.add([id], 'selfInfoUpdated', this.people.info(id))
      this.friends.onProfileChange(id)
      this.groups.onProfileChange(id)
    })
    world.accounts.onRemove(({ id }) => {
      this.friends.forget(id)
      this.threads.forget(id)
      this.groups.forget(id)
    })
  }

  now(): number {
    return this.world.clock.now()
  }

  after(ms: number, run: () => void) {
    this.world.clock.after(ms, run)
  }
}
