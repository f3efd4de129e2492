import { ContentType } from '../codes'
import type { ImEngine } from '../ImEngine'
import type { Message } from '../records'
import type { Session } from '../Session'
import { isLater, placeOf, within } from '../store/ranges'
import { withReadState } from '../store/readState'
import type { StoredMessage } from '../store/tables'
import { announcementText } from './creating'

/** What a keyword is looked for in. */
const texts: Record<number, (message: Message) => string | undefined> = {
  [ContentType.text]: ({ textElem }) => textElem?.content,
  [ContentType.atText]: ({ atTextElem }) => atTextElem?.text,
  [ContentType.quote]: ({ quoteElem }) => quoteElem?.text,
  [ContentType.file]: ({ fileElem }) => fileElem?.fileName,
  [ContentType.card]: ({ cardElem }) => cardElem?.nickname,
  [ContentType.location]: ({ locationElem }) => locationElem?.description,
  [ContentType.announcement]: announcementText,
}

/** Messages in one transaction: writing stays possible in between. */
const PAGE = 1000

export function searchCalls(current: () => Session) {
  return {
    async searchLocalMessages({ conversationID, keywordList, messageTypeList = [], pageIndex, count }) {
      const session = current()
      const keywords = keywordList.filter(Boolean).map((keyword) => keyword.toLowerCase())
      const isHit = (message: Message) => {
        if (messageTypeList.length > 0 && !messageTypeList.includes(message.contentType)) return false
        if (keywords.length === 0) return messageTypeList.length > 0
        const text = texts[message.contentType]?.(message)?.toLowerCase()
        return text !== undefined && keywords.some((keyword) => text.includes(keyword))
      }

      const hits = new Map<string, Message[]>()
      for await (const stored of allMessages(session, conversationID)) {
        if (!isHit(stored.message)) continue
        const known = hits.get(stored.conversationID)
        if (known) known.push(stored.message)
        else hits.set(stored.conversationID, [stored.message])
      }

      const newestFirst = [...hits].map(([id, messages]) => ({ id, messages: messages.reverse() }))
      newestFirst.sort((a, b) => (isLater(b.messages[0]!, a.messages[0]!) ? 1 : -1))
      const from = (pageIndex - 1) * count
      const page = conversationID
        ? newestFirst.map(({ id, messages }) => ({ id, messages, shown: messages.slice(from, from + count) }))
        : newestFirst.slice(from, from + count).map((found) => ({ ...found, shown: found.messages }))
      const items = await Promise.all(
        page.filter(({ shown }) => shown.length > 0).map((found) => itemOf(session, found)),
      )
      return {
        totalCount: newestFirst.reduce((sum, { messages }) => sum + messages.length, 0),
        searchResultItems: items.flat(),
      }
    },
  } satisfies Partial<ImEngine>
}

/** In the order of the chats, a transaction at a time. */
async function* allMessages({ store }: Session, conversationID?: string): AsyncGenerator<StoredMessage> {
  const all = conversationID ? within(conversationID) : within()
  for (let range = all; ; ) {
    const page = await store.read(['messages'], (tx) => tx.getAll('messages', range, PAGE))
    yield* page
    const last = page.at(-1)
    if (!last || page.length < PAGE) return
    range = IDBKeyRange.bound(placeOf(last.conversationID, last.message), all.upper, true)
  }
}

function itemOf(
  session: Session,
  { id, messages, shown }: { id: string; messages: Message[]; shown: Message[] },
) {
  return session.store.read(['conversations', 'readMarks'], async (tx) => {
    const row = await tx.get('conversations', id)
    if (!row) return []
    const { conversationType, showName, faceURL } = row.info
    const read = await withReadState(tx, row, shown.toReversed(), session.userID)
    return [
      {
        conversationID: id,
        conversationType,
        showName,
        faceURL,
        messageCount: messages.length,
        messageList: read.reverse().map((message) => session.paths.asShown(message)),
      },
    ]
  })
}
