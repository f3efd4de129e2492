/*
 * Answers what the application asks about conversations from the local store, and makes the user's
 * changes to them. Drafts stay in the store. Read marks and seen mentions are changed there at
 * once, and an errand written in the same transaction carries them to the server. Clearing and
 * deleting work the other way round: the store is only read, and the server is called directly. An
 * id that comes from outside is mostly checked against the user's own id first, so that a wrong
 * one fails before anything is written.
 */
import { serverTime } from '../../time/serverTime'
import {
  ErrorCode,
  GroupAtType,
  groupConversationID,
  noticeConversationID,
  partnerOf,
  SessionType,
  singleConversationID,
} from '../codes'
import type { ImEngine } from '../ImEngine'
import { ImError } from '../ImError'
import type { ConversationInfo, UserInfo } from '../records'
import type { Session } from '../Session'
import type { Errand, StoredConversation } from '../store/tables'
import type { Update } from '../store/Update'
import { ask } from './remote'

/**
 * A draft counts like a message: one begun at 900 lifts a conversation whose last message is of
 * 700 to 900.
 */
const lastTime = ({ draftTextTime, latestMsgSendTime }: ConversationInfo) =>
  Math.max(draftTextTime, latestMsgSendTime)

/**
 * Pinned ones come first whatever their time, then the latest: a pinned one of 100 stands before
 * an unpinned one of 900. The list is copied, since sort would reorder the caller's array.
 */
const sortConversations = (list: ConversationInfo[]) =>
  [...list].sort((a, b) => Number(b.isPinned) - Number(a.isPinned) || lastTime(b) - lastTime(a))

export function conversationMethods(current: () => Session) {
  // Rows that aren't listed stay in the store and can still be found by id, but don't appear in
  // the overall list.
  const listed = async () => {
    const rows = await current().store.read(['conversations'], (tx) => tx.getAll('conversations'))
    return rows.filter(({ isListed }) => isListed).map(({ info }) => info)
  }

  return {
    sortConversations,
    getAllConversations: listed,

    async getConversationWith({ sourceID, sessionType }) {
      // The session is taken once: after an await, current() might give another one, and the steps
      // must belong together.
      const session = current()
      const conversationID = conversationIDOf(sourceID, sessionType, session.userID)
      const partner = checked(conversationID, session)
      const known = await session.store.read(['conversations'], (tx) =>
        tx.get('conversations', conversationID),
      )
      if (known) return known.info
      // A group conversation is not made up here: without a stored row the user counts as no
      // member. Only conversations with a person or for notices go on to be created.
      if (partner.groupID) throw new ImError(ErrorCode.notAMember)
      // The profile is asked for before the change begins, so that the store's transaction needn't
      // wait for the network.
      const stranger = partner.userID ? await profileOf(session, partner.userID) : undefined
      return session.change(async (update) => {
        const { info } = await update.conversation(conversationID)
        if (stranger) Object.assign(info, { showName: stranger.nickname, faceURL: stranger.faceURL })
        return info
      })
    },

    async getConversations(conversationIDs) {
      const rows = await current().store.read(['conversations'], (tx) =>
        Promise.all(conversationIDs.map((id) => tx.get('conversations', id))),
      )
      // Unknown ids drop out, so the result can be shorter than the list of ids and can't be
      // matched to it by index.
      return rows.flatMap((row) => row?.info ?? [])
    },

    // A fact that hasn't been stored yet reads as "not complete", and below as no unread messages.
    isComplete: async () => (await current().store.read(['facts'], (tx) => tx.fact('isComplete'))) ?? false,

    getUnreadCount: async () => (await current().store.read(['facts'], (tx) => tx.fact('unread'))) ?? 0,

    async setConversationDraft({ conversationID, draftText }) {
      const session = current()
      checked(conversationID, session)
      await session.change((update) => update.setDraft(conversationID, draftText, serverTime.now))
    },

    async markAsRead(conversationID) {
      const session = current()
      await markHere(session, 'markConversationMessageAsRead', conversationID, (row, time, update) => {
        // With nothing unread the answer is false, and markHere then leaves no errand.
        if (row.info.unreadCount === 0) return false
        const { userID } = session
        update.tx.put('readMarks', { conversationID, userID, seq: row.topSeq, readTime: time })
        // The same topSeq goes into the user's read mark, into the row and, by markHere, into the
        // errand, so the three agree on how far was read.
        row.readSeq = row.topSeq
        row.info.unreadCount = 0
        return true
      })
    },

    async markMentionsSeen(conversationID) {
      await markHere(current(), 'resetConversationGroupAtType', conversationID, ({ info }) => {
        if (info.groupAtType === GroupAtType.none) return false
        info.groupAtType = GroupAtType.none
        return true
      })
    },

    async tellTyping(conversationID) {
      // A failure is swallowed as well, since nobody waits for this signal.
      const { link } = current()
      // It matters for a moment only: it doesn't wait for a link.
      if (link.isLinked) link.call('changeInputStates', conversationID).catch(() => {})
    },

    async clearConversation(conversationID) {
      await clear(current(), conversationID, false)
    },

    async deleteConversation(conversationID) {
      await clear(current(), conversationID, true)
    },
  } satisfies Partial<ImEngine>
}

function conversationIDOf(sourceID: string, sessionType: number, me: string): string {
  // For notices sourceID plays no part. Whatever is neither a notice nor single is taken for a
  // group.
  if (sessionType === SessionType.notice) return noticeConversationID(me)
  return sessionType === SessionType.single
    ? singleConversationID(me, sourceID)
    : groupConversationID(sourceID)
}

/** The user or group that the conversation is with. Fails for an id that no conversation of this user can have. */
function checked(conversationID: string, { userID }: Session) {
  const partner = partnerOf(conversationID, userID)
  if (!partner) throw new ImError(ErrorCode.notFound)
  return partner
}

/** None without a link: the conversation then bears the user's id. */
async function profileOf({ link }: Session, userID: string): Promise<UserInfo | undefined> {
  if (!link.isLinked) return undefined
  const [info] = await ask(link, 'getUsersInfo', [userID]).catch(() => [])
  return info
}

/** Changes the store at once, and leaves word for the server in the same transaction. */
async function markHere(
  session: Session,
  op: Errand['op'],
  conversationID: string,
  mark: (row: StoredConversation, time: number, update: Update) => boolean,
) {
  const isMarked = await session.change(async (update) => {
    const row = await update.knownConversation(conversationID)
    const time = serverTime.now
    // The callback alters the row in place and tells whether anything changed. An unknown
    // conversation or a false ends here, with no errand written.
    if (!row || !mark(row, time, update)) return false
    const args = { conversationID, seq: row.topSeq, time }
    // The key joins operation and conversation: a read mark and a mention mark of one conversation
    // stand side by side, while a repeated mark gets the same key again.
    update.tx.put('errands', { key: `${op} ${conversationID}`, op, args })
    return true
  })
  // The errands are started after the change is done, so that they find the one just written.
  if (isMarked) session.errands.run()
}

async function clear(session: Session, conversationID: string, isDeleted: boolean) {
  checked(conversationID, session)
  // The seq and the epoch are read in one transaction, so that they belong to the same state of
  // the store.
  const { seq, epoch } = await session.store.read(['conversations', 'facts'], async (tx) => {
    const row = await tx.get('conversations', conversationID)
    // While a log is copied, the newest messages aren't here yet.
    const seq = (await tx.fact('isComplete')) ? row?.topSeq : Number.MAX_SAFE_INTEGER
    return { seq, epoch: await tx.fact('epoch') }
  })
  // With a complete log and no row there is nothing to clear, and the server isn't called. During
  // copying seq is beyond any message, which the server takes as all.
  if (seq !== undefined)
    await session.link.call('clearConversation', { conversationID, seq, isDeleted }, { epoch })
}
