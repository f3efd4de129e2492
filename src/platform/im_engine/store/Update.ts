import { MessageStatus, partnerOf } from '../codes'
import { conversationInfoSchema, type Message } from '../records'
import type { News } from './News'
import { before, isLater, placeOf, within } from './ranges'
import { withReadState } from './readState'
import type { Transaction } from './Transaction'
import type { StoredConversation, StoredMessage } from './tables'

interface OpenRow {
  row: StoredConversation
  /** The row as it is stored, as JSON; "" for a new row. */
  before: string
  /** True if the row's newest message has to be looked up again. */
  isStale?: boolean
}

/** One change of the store: conversations, counters and news follow from the messages that it moves. */
export class Update {
  private readonly open = new Map<string, OpenRow>()
  private waiting?: Promise<StoredMessage[]>
  /** The ids of all rows, where many are going to be asked for. */
  private stored?: Set<string>

  constructor(
    readonly tx: Transaction,
    readonly news: News,
    readonly me: string,
  ) {}

  /** Most conversations of a first sync are new: this spares looking for each of them in the store. */
  async expectMany() {
    this.stored = new Set(await this.tx.conversationIDs())
  }

  /** The row to read and to change: `finish` writes what differs. Made when there is none yet. */
  async conversation(conversationID: string): Promise<StoredConversation> {
    const known = await this.knownConversation(conversationID)
    if (known) return known
    const row = newConversation(conversationID, this.me)
    this.open.set(conversationID, { row, before: '' })
    return row
  }

  async knownConversation(conversationID: string): Promise<StoredConversation | undefined> {
    const known = this.open.get(conversationID)
    if (known) return known.row
    if (this.stored && !this.stored.has(conversationID)) return undefined
    const row = await this.tx.get('conversations', conversationID)
    if (row) this.open.set(conversationID, { row, before: JSON.stringify(row) })
    return row
  }

  /**
   * The user's own unsent message with this id. This is asked for every message of a sync, so the ids are read once.
   */
  async unsent(clientMsgID: string): Promise<StoredMessage | undefined> {
    this.waiting ??= this.tx.unsentMessages()
    return (await this.waiting).find(({ message }) => message.clientMsgID === clientMsgID)
  }

  async place(conversationID: string, message: Message) {
    const row = await this.conversation(conversationID)
    this.put(conversationID, message)
    if (!row.info.latestMsg || isLater(message, row.info.latestMsg)) setLatest(row, message)
    if (message.seq > row.topSeq) row.topSeq = message.seq
    if (this.isUnread(row, message)) row.info.unreadCount++
    row.isListed = true
  }

  /** The record changes, and perhaps its place. */
  async replace({ conversationID, message: old }: StoredMessage, message: Message) {
    const row = await this.conversation(conversationID)
    this.tx.delete('messages', placeOf(conversationID, old))
    this.put(conversationID, message)
    if (message.seq > row.topSeq) row.topSeq = message.seq
    this.open.get(conversationID)!.isStale = true
  }

  /** A message that waits stands behind all others in an open chat, and so it does here. */
  async replaceAtEnd(stored: StoredMessage, message: Message): Promise<Message> {
    const row = await this.conversation(stored.conversationID)
    const last = row.info.latestMsg
    const isLast = !last || last.clientMsgID === message.clientMsgID
    const sendTime = isLast ? message.sendTime : Math.max(message.sendTime, last.sendTime + 1)
    const moved = { ...message, sendTime }
    await this.replace(stored, moved)
    setLatest(row, moved)
    return moved
  }

  async remove({ conversationID, message }: StoredMessage) {
    const row = await this.conversation(conversationID)
    this.tx.delete('messages', placeOf(conversationID, message))
    this.tx.delete('files', within(conversationID, message.clientMsgID))
    if (this.isUnread(row, message)) row.info.unreadCount--
    this.open.get(conversationID)!.isStale = true
  }

  /** Keeps the text that the user is writing in a conversation since `time`; "" for none. */
  async setDraft(conversationID: string, draftText: string, time: number) {
    const row = await this.conversation(conversationID)
    if (row.info.draftText === draftText) return
    Object.assign(row.info, { draftText, draftTextTime: draftText ? time : 0 })
    if (draftText) row.isListed = true
  }

  /** After changes that went past the methods above. */
  async recount(conversationID: string) {
    const { info } = await this.conversation(conversationID)
    info.latestMsg = null
    info.unreadCount = 0
    for await (const { messages, unread } of this.newest(conversationID)) {
      info.latestMsg ??= messages.at(-1)!
      info.unreadCount += unread.length
    }
  }

  /** The newest messages, page by page: it goes back as far as there are unread ones, and no further. */
  async *newest(conversationID: string): AsyncGenerator<{ messages: Message[]; unread: Message[] }> {
    const row = await this.conversation(conversationID)
    for (let range = within(conversationID); ; ) {
      const { found, isEnd } = await this.tx.lastMessages(range, PAGE)
      const messages = found.map(({ message }) => message)
      const [oldest] = messages
      if (!oldest) return
      yield { messages, unread: messages.filter((message) => this.isUnread(row, message)) }
      if (isEnd || (oldest.seq > 0 && oldest.seq <= row.readSeq)) return
      range = before(placeOf(conversationID, oldest))
    }
  }

  /** Writes what differs and adds it to the news. */
  async finish() {
    let growth = 0
    for (const [conversationID, { row, before, isStale }] of this.open) {
      const { info } = row
      if (isStale) {
        const newest = await this.tx.lastMessages(within(conversationID), 1)
        info.latestMsg = newest.found[0]?.message ?? null
      }
      if (info.latestMsg) {
        const [latest] = await withReadState(this.tx, row, [info.latestMsg], this.me)
        info.latestMsg = latest!
        info.latestMsgSendTime = latest!.sendTime
      }
      if (JSON.stringify(row) === before) continue
      this.tx.put('conversations', row)
      const old: StoredConversation | undefined = before ? JSON.parse(before) : undefined
      growth += shownUnread(row) - shownUnread(old)
      const wasListed = old?.isListed ?? false
      if (!row.isListed) {
        if (wasListed) this.news.tellDeleted(conversationID)
      } else if (!wasListed || JSON.stringify(old?.info) !== JSON.stringify(info)) {
        this.news.tellConversation(info, !wasListed)
      }
    }
    if (growth === 0) return
    const total = ((await this.tx.fact('unread')) ?? 0) + growth
    this.tx.setFact('unread', total)
    this.news.tellUnread(total)
  }

  private put(conversationID: string, message: Message) {
    const isUnsent = message.status !== MessageStatus.sent ? 1 : message.seq === 0 ? 2 : undefined
    this.tx.put('messages', { conversationID, message, ...(isUnsent && { isUnsent }) })
  }

  private isUnread(row: StoredConversation, message: Message): boolean {
    return message.sendID !== this.me && !message.isRead && message.seq > row.readSeq
  }
}

const PAGE = 100

function setLatest({ info }: StoredConversation, message: Message) {
  info.latestMsg = message
  info.latestMsgSendTime = message.sendTime
}

/** Muted conversations don't count. */
const shownUnread = (row?: StoredConversation) => (row?.info.recvMsgOpt === 0 ? row.info.unreadCount : 0)

/** Friends and groups give their rows a name and a face as soon as they are known. */
function newConversation(conversationID: string, me: string): StoredConversation {
  const partner = partnerOf(conversationID, me)
  return {
    info: conversationInfoSchema.parse({ ...partner, conversationID, showName: partner?.userID }),
    isListed: false,
    topSeq: 0,
    readSeq: 0,
    peerReadSeq: 0,
    firstMentionSeq: 0,
    mentionSeq: 0,
  }
}
