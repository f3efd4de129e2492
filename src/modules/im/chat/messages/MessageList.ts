import { observableShallow, runInAction } from 'mobx'
import { markNewTimes } from '@/modules/im/messages/time/markNewTimes'
import { isLater } from '@/platform/im_engine'
import { MessageStatus } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'

const isPending = ({ status }: Message) => status === MessageStatus.sending

/**
 * The messages that an open chat holds, in the order of the engine's store. Records are never changed: a patch puts a
 * new one in the old one's place, so that a row draws again only when its own message is another.
 */
export class MessageList {
  /** Oldest first. For reading only. */
  @observableShallow accessor all: Message[] = []
  /** The latest change put older messages in front: the view holds the others where they are. */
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

  /** Adds a message in its place, which is nearly always the end, or replaces the record that is here. */
  add(message: Message) {
    if (this.has(message.clientMsgID)) return this.patch(message.clientMsgID, message)
    const place = this.placeFor(message)
    const lastMarked = this.all.slice(0, place).findLast(({ exMap }) => exMap?.showTime)
    const marked = markNewTimes(lastMarked ? [lastMarked, message] : [message])
    this.insert(place, marked.at(-1)!)
  }

  /** Adds a page of history. What is here already stays as it is. */
  prepend(page: Message[]) {
    const fresh = page.filter(({ clientMsgID }) => !this.has(clientMsgID))
    const [first] = this.all
    const older = markNewTimes(first ? fresh.filter((message) => isLater(first, message)) : fresh)
    runInAction(() => {
      for (const message of older) this.byID.set(message.clientMsgID, message)
      this.all.unshift(...older)
      // Some arrived while the page was read.
      for (const message of fresh.slice(older.length)) this.add(message)
      this.hasGrownInFront = true
    })
  }

  patch(clientMsgID: string, fields: Partial<Message>) {
    const old = this.byID.get(clientMsgID)
    if (!old) return
    // No news: the row isn't drawn again.
    if (Object.entries(fields).every(([key, value]) => old[key as keyof Message] === value)) return
    const message = { ...old, ...fields, exMap: old.exMap }
    const place = this.all.indexOf(old)
    this.byID.set(clientMsgID, message)
    if (message.sendTime === old.sendTime || this.isInOrder(message, place)) {
      this.all[place] = message
      return
    }
    runInAction(() => {
      this.all.splice(place, 1)
      this.insert(this.placeFor(message), message)
    })
  }

  /** What has become of a message on its way. It may be told twice, and after the news that the peer has read it. */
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

  /** Removes all others. */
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

  /** A message on its way will be later than all that has arrived: it waits at the end. */
  private placeFor(message: Message): number {
    if (isPending(message)) return this.all.length
    return this.all.findLastIndex((other) => !isPending(other) && isLater(message, other)) + 1
  }

  /** Messages still on their way don't count: they get their time with the server's answer, and move then. */
  private isInOrder(message: Message, place: number): boolean {
    const before = this.all.slice(0, place).findLast((other) => !isPending(other))
    const after = this.all.slice(place + 1).find((other) => !isPending(other))
    return (!before || isLater(message, before)) && (!after || isLater(after, message))
  }
}
