import { observableShallow } from 'mobx'
import type { Message } from '@/platform/im_engine/records'

/** The messages that an open chat holds. Records are never changed: a patch puts a new one in the old one's place. */
export class MessageList {
  /** Oldest first. For reading only. */
  @observableShallow accessor all: Message[] = []
  private readonly byID = new Map<string, Message>()

  get length() {
    return this.all.length
  }

  has(clientMsgID: string): boolean {
    return this.byID.has(clientMsgID)
  }

  get(clientMsgID: string): Message | undefined {
    return this.byID.get(clientMsgID)
  }

  /** Nothing happens when the message is here already. */
  add(message: Message) {
    if (this.has(message.clientMsgID)) return
    this.byID.set(message.clientMsgID, message)
    this.all.push(message)
  }

  /** Answers how many of these older messages were new. */
  prepend(older: Message[]): number {
    const fresh = older.filter(({ clientMsgID }) => !this.has(clientMsgID))
    for (const message of fresh) this.byID.set(message.clientMsgID, message)
    this.all.unshift(...fresh)
    return fresh.length
  }

  patch(clientMsgID: string, fields: Partial<Message>) {
    const old = this.byID.get(clientMsgID)
    if (!old) return
    const message = { ...old, ...fields }
    this.byID.set(clientMsgID, message)
    this.all[this.all.indexOf(old)] = message
  }

  remove(clientMsgID: string) {
    const old = this.byID.get(clientMsgID)
    if (!old) return
    this.byID.delete(clientMsgID)
    this.all.splice(this.all.indexOf(old), 1)
  }

  clear() {
    this.byID.clear()
    this.all = []
  }
}
