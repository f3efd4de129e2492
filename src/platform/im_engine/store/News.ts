import type { Events } from '../Events'
import type { ImEvents } from '../ImEvents'
import type { ConversationInfo, Message } from '../records'
import type { Transaction } from './Transaction'

type Tellable = Exclude<
  keyof ImEvents,
  'newConversation' | 'conversationChanged' | 'conversationDeleted' | 'unreadCountChanged' | 'missedMessage'
>

/** What listeners hear once a change is stored: each conversation once, however often it changed. */
export class News {
  private readonly first: (() => void)[] = []
  private readonly told: (() => void)[] = []
  private missed: Message[] = []
  private readonly last: (() => void)[] = []
  /** By id; null for a conversation that isn't listed any more. */
  private readonly changed = new Map<string, ConversationInfo | null>()
  private readonly added = new Set<string>()
  private unread?: number

  constructor(private readonly events: Pick<Events, 'raise'>) {}

  tell<E extends Tellable>(event: E, value: ImEvents[E]) {
    this.told.push(() => this.events.raise(event, value))
  }

  /** Runs `run` as soon as the change is stored, before its events are raised. */
  onceStored(run: () => void) {
    this.first.push(run)
  }

  /** Tells what became of messages. It comes after all messages, since listeners have to know them by then. */
  tellLast<E extends Tellable>(event: E, value: ImEvents[E]) {
    this.last.push(() => this.events.raise(event, value))
  }

  /** A message that came while this device wasn't listening. */
  tellMissed(message: Message) {
    this.missed.push(message)
  }

  tellConversation(info: ConversationInfo, isNew: boolean) {
    this.changed.set(info.conversationID, info)
    if (isNew) this.added.add(info.conversationID)
  }

  tellDeleted(conversationID: string) {
    this.changed.set(conversationID, null)
  }

  tellUnread(total: number) {
    this.unread = total
  }

  add(later: News) {
    this.told.push(...later.told)
    this.missed.push(...later.missed)
    this.last.push(...later.last)
    for (const [conversationID, info] of later.changed) this.changed.set(conversationID, info)
    for (const conversationID of later.added) this.added.add(conversationID)
    this.unread = later.unread ?? this.unread
  }

  /** What pages have changed or deleted since isn't told as it was. */
  async refresh(tx: Transaction) {
    const stored = await Promise.all(this.missed.map(({ clientMsgID }) => tx.messageByID(clientMsgID)))
    this.missed = this.missed.filter((_, at) => stored[at])
    for (const conversationID of this.changed.keys()) {
      const row = await tx.get('conversations', conversationID)
      if (row) this.changed.set(conversationID, row.isListed ? row.info : null)
    }
  }

  raise() {
    for (const tell of [...this.first, ...this.told]) tell()
    const conversations = [...this.changed.values()].filter((info) => info !== null)
    const added = conversations.filter(({ conversationID }) => this.added.has(conversationID))
    const changed = conversations.filter(({ conversationID }) => !this.added.has(conversationID))
    if (added.length > 0) this.events.raise('newConversation', added)
    if (changed.length > 0) this.events.raise('conversationChanged', changed)
    const deleted = [...this.changed].flatMap(([conversationID, info]) => (info ? [] : conversationID))
    if (deleted.length > 0) this.events.raise('conversationDeleted', deleted)
    if (this.unread !== undefined) this.events.raise('unreadCountChanged', this.unread)
    for (const message of this.missed) this.events.raise('missedMessage', message)
    for (const tell of this.last) tell()
  }
}
