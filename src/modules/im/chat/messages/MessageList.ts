import { observableShallow, runInAction } from 'mobx'
import { markNewTimes } from '@/modules/im/messages/time/markNewTimes'
import { isLater } from '@/platform/im_engine'
import { MessageStatus } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'

const isPending = ({ status }: Message) => status === MessageStatus.sending

/**
 * The messages of an open chat, in the order of the engine's store. Records are never changed: a patch replaces the old
 * record by a new one, so that only the rows whose messages have changed are drawn again.
 */
export class MessageList {
  /** Oldest first. Only this class may change it. */
  @observableShallow accessor all: Message[] = []
  /** The last change added older messages in front. The view then has to keep the visible ones in their place. */
  hasGrownInFront = false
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

  /** Adds a message in its place, which is nearly always the end. If it is here already, updates it. */
  add(message: Message) {
    if (this.has(message.clientMsgID)) return this.patch(message.clientMsgID, message)
    const place = this.placeFor(message)
    const lastMarked = this.all.slice(0, place).findLast(({ exMap }) => exMap?.showTime)
    const marked = markNewTimes(lastMarked ? [lastMarked, message] : [message])
    this.insert(place, marked.at(-1)!)
  }

  /** Adds a page of history. Messages that are here already stay as they are. */
  prepend(page: Message[]) {
    const fresh = page.filter(({ clientMsgID }) => !this.has(clientMsgID))
    const [first] = this.all
    const older = markNewTimes(first ? fresh.filter((message) => isLater(first, message)) : fresh)
    runInAction(() => {
      for (const message of older) this.byID.set(message.clientMsgID, message)
      this.all.unshift(...older)
      // Some messages of the page aren't older than the first one here: they arrived while the page was read.
      for (const message of fresh.slice(older.length)) this.add(message)
      this.hasGrownInFront = true
    })
  }

  patch(clientMsgID: string, fields: Partial<Message>) {
    const old = this.byID.get(clientMsgID)
    if (!old) return
    // Nothing has changed, so the row needn't be drawn again.
    if (Object.entries(fields).every(([key, value]) => old[key as keyof Message] === value)) return
    const message = { ...old, ...fields, exMap: old.exMap }
    const place = this.all.indexOf(old)
    this.byID.set(clientMsgID, message)
    const isStill = message.sendTime === old.sendTime && isPending(message) === isPending(old)
    if (isStill || this.isInOrder(message, place)) {
      this.all[place] = message
      return
    }
    runInAction(() => {
      this.all.splice(place, 1)
      this.insert(this.placeFor(message), message)
    })
  }

  /** Notes the result of sending. The engine may report it twice, or after the other person has read the message. */
  settle(message: Message) {
    const known = this.get(message.clientMsgID)
    if (!known || known.status === MessageStatus.sent) return
    const { isRead, hasReadTime } = known
    this.patch(message.clientMsgID, { ...message, isRead, hasReadTime })
  }

  remove(clientMsgID: string) {
    const old = this.byID.get(clientMsgID)
    if (!old) return
    this.byID.delete(clientMsgID)
    this.hasGrownInFront = false
    this.all.splice(this.all.indexOf(old), 1)
  }

  /** Keeps the messages that pass the test and removes all others. */
  keep(test: (message: Message) => boolean) {
    this.all = this.all.filter(test)
    this.byID.clear()
    for (const message of this.all) this.byID.set(message.clientMsgID, message)
  }

  private insert(place: number, message: Message) {
    this.byID.set(message.clientMsgID, message)
    this.hasGrownInFront = false
    this.all.splice(place, 0, message)
  }

  /** A message that is being sent waits at the end: the server will give it the newest time. */
  private placeFor(message: Message): number {
    if (isPending(message)) return this.all.length
    return this.all.findLastIndex((other) => !isPending(other) && isLater(message, other)) + 1
  }

  /** Whether a message may stay in its place. Those being sent don't count: they move when they get their time. */
  private isInOrder(message: Message, place: number): boolean {
    const before = this.all.slice(0, place).findLast((other) => !isPending(other))
    const after = this.all.slice(place + 1).find((other) => !isPending(other))
    return (!before || isLater(message, before)) && (!after || isLater(after, message))
  }
}
