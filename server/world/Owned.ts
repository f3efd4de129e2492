import { Refusal } from './Refusal'
import type { World } from './World'

interface Kept {
  id: string
  userId: string
  createTime: number
}

/** Records that belong to one person each, newest first. Nobody reaches another's, whatever id they ask for. */
export class Owned<T extends object> {
  private records: (T & Kept)[] = []

  constructor(private readonly world: World) {
    world.accounts.onRemove(({ id }) => {
      this.records = this.records.filter(({ userId }) => userId !== id)
    })
  }

  of(userId: string): (T & Kept)[] {
    return this.records.filter((record) => record.userId === userId)
  }

  get(userId: string, id: string): T & Kept {
    const record = this.of(userId).find((one) => one.id === id)
    if (!record) throw new Refusal('记录不存在')
    return record
  }

  add(userId: string, fields: T): T & Kept {
    const record = { ...fields, id: this.world.newId(), userId, createTime: this.world.clock.now() }
    this.records.unshift(record)
    return record
  }

  remove(userId: string, id: string) {
    const record = this.get(userId, id)
    this.records = this.records.filter((one) => one !== record)
  }
}
