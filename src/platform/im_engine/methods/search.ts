/*
 * Searches messages by keyword and type in the session's word index, held in memory, and reads
 * from the store only what the asked page shows. Hits are gathered for each conversation, ordered
 * with the newest first, and cut to a page. Then itemOf fetches the messages, adds paths and read
 * state, and builds the result. The index must be ready before it is read, which searchMessages
 * awaits itself.
 */
import type { ImEngine, SearchResultItem } from '../ImEngine'
import type { Message } from '../records'
import type { Session } from '../Session'
import { isLater, placeOf } from '../store/ranges'
import { withReadState } from '../store/readState'
import type { Transaction } from '../store/Transaction'
import type { Entry } from '../store/Words'

/** What was found in one conversation, the newest first. */
interface Found {
  conversationID: string
  /**
   * All hits of the conversation, not just those on the page: their number is shown with the
   * result.
   */
  hits: Entry[]
}

export function searchMethods(current: () => Session) {
  return {
    prepareSearch: async () => current().words.ready(),

    async searchMessages({
      conversationID,
      keywordList,
      messageTypeList = [],
      pageIndex,
      count,
      newestOnly,
    }) {
      const session = current()
      // An empty keyword is dropped, since it would be found in every text. The entry's words are
      // compared as they are, so they have to be in lower case already.
      const keywords = keywordList.filter(Boolean).map((keyword) => keyword.toLowerCase())
      const isHit = ({ contentType, words }: Entry) => {
        if (messageTypeList.length > 0 && !messageTypeList.includes(contentType)) return false
        // Without keywords a search by type alone finds all messages of these types. With neither
        // there are no hits.
        if (keywords.length === 0) return messageTypeList.length > 0
        return keywords.some((keyword) => words.includes(keyword))
      }

      await session.words.ready()
      const { chats } = session.words
      const searched = conversationID ? [conversationID] : [...chats.keys()]
      const found = searched.flatMap((conversationID): Found | [] => {
        // The chat runs from oldest to newest. filter makes a new array, so reverse leaves the
        // index itself in its order.
        const hits = (chats.get(conversationID) ?? []).filter(isHit).reverse()
        return hits.length > 0 ? { conversationID, hits } : []
      })
      // Conversations are ordered by their newest hit. There is one for each, as those without
      // hits were left out above.
      found.sort((a, b) => (isLater(b.hits[0]!, a.hits[0]!) ? 1 : -1))
      // Pages count from 1: page 2 with a count of 20 takes the places 20 to 39.
      const from = (pageIndex - 1) * count
      const onPage = <T>(all: T[]) => all.slice(from, from + count)
      // Within one conversation a page counts messages. Over all of them it counts conversations,
      // each with all its hits or just the newest.
      const shown = conversationID
        ? found.map((one) => ({ ...one, shown: onPage(one.hits) }))
        : onPage(found).map((one) => ({ ...one, shown: newestOnly ? one.hits.slice(0, 1) : one.hits }))
      const items = await session.store.read(['conversations', 'messages', 'readMarks', 'files'], (tx) =>
        Promise.all(shown.map((one) => itemOf(tx, session, one))),
      )
      return {
        totalCount: found.reduce((sum, { hits }) => sum + hits.length, 0),
        searchResultItems: items.flat(),
      }
    },
  } satisfies Partial<ImEngine>
}

async function itemOf(
  tx: Transaction,
  { words, userID, paths }: Session,
  { conversationID, hits, shown }: Found & { shown: Entry[] },
): Promise<SearchResultItem[]> {
  // A page beyond the last hit, or a conversation whose row is gone, gives no item.
  const row = shown.length > 0 && (await tx.get('conversations', conversationID))
  if (!row) return []
  const messages = await messagesOf(tx, conversationID, words.chats.get(conversationID)!, shown)
  await paths.recall(tx, conversationID, messages)
  const read = await withReadState(tx, row, messages, userID)
  // messagesOf gives the oldest first, the result wants the newest first.
  const messageList = read.reverse().map((message) => paths.asShown(message))
  const { conversationType, showName, faceURL } = row.info
  return [{ conversationID, conversationType, showName, faceURL, messageCount: hits.length, messageList }]
}

/** Reading one message by itself takes as long as reading so many messages in a row. */
const COST_OF_ONE = 10

/** Oldest first. One may have been deleted this moment. */
async function messagesOf(
  tx: Transaction,
  conversationID: string,
  chat: Entry[],
  shown: Entry[],
): Promise<Message[]> {
  // shown has the newest first and is never empty here, as itemOf has returned before that.
  const [newest, oldest] = [shown[0]!, shown.at(-1)!]
  // Three hits up to 30 entries apart are read as one range. At 31 or more, each is fetched by
  // itself.
  if (chat.indexOf(newest) - chat.indexOf(oldest) > shown.length * COST_OF_ONE) {
    const places = shown.toReversed().map((entry) => placeOf(conversationID, entry))
    const found = await Promise.all(places.map((place) => tx.get('messages', place)))
    return found.flatMap((stored) => stored?.message ?? [])
  }
  // The range also takes in the messages between the hits, so those that weren't found are sorted
  // out by id afterwards.
  const range = IDBKeyRange.bound(placeOf(conversationID, oldest), placeOf(conversationID, newest))
  const wanted = new Set(shown.map(({ clientMsgID }) => clientMsgID))
  const found = await tx.getAll('messages', range)
  return found.flatMap(({ message }) => (wanted.has(message.clientMsgID) ? message : []))
}
