import type { Changes } from './changes'
import {
  ContentType,
  FIRST_NOTICE,
  GroupAtType,
  groupConversationID,
  isEveryone,
  MessageStatus,
  noticeConversationID,
  SessionType,
  singleConversationID,
} from './codes'
import {
  type ConversationInfo,
  elementOf,
  type FriendInfo,
  type GroupInfo,
  type Message,
  type RevokedInfo,
} from './records'
import { within } from './store/ranges'
import type { StoredConversation } from './store/tables'
import type { Update } from './store/Update'

/** What this device is doing at the moment. It needn't be told about changes that it has made itself. */
export interface Doings {
  /** False while a sync brings what was missed. */
  isLive: boolean
  /** True while the whole log is copied: what is only on this phone was made after the changes that come now. */
  isReInstall: boolean
  isSending(clientMsgID: string): boolean
  /** Whether the message was deleted here before the server had answered. */
  isDropped(clientMsgID: string): boolean
  /** The message with the paths that its files have on this page. */
  asShown(message: Message): Message
}

type Apply<Kind extends keyof Changes> = (
  update: Update,
  record: Changes[Kind],
  doings: Doings,
) => Promise<void> | void

/** What each kind of change does to the store, and which events tell of it. */
export const applyChange: { [Kind in keyof Changes]: Apply<Kind> } = {
  async message(update, sent, doings) {
    if (doings.isDropped(sent.clientMsgID)) return
    const isMine = sent.sendID === update.me
    const message: Message = {
      ...sent,
      status: MessageStatus.sent,
      isRead: isQuiet(sent.contentType),
      ...(sent.atTextElem && {
        atTextElem: { ...sent.atTextElem, isAtSelf: sent.atTextElem.atUserList.includes(update.me) },
      }),
    }
    const conversationID = conversationOf(message, update.me)
    const known = isMine ? await update.unsent(message.clientMsgID) : undefined
    if (known) {
      await update.replace(known, message)
      update.tx.delete('files', within(conversationID, message.clientMsgID))
    } else {
      await update.place(conversationID, message)
    }

    const row = await update.conversation(conversationID)
    if (message.sessionType === SessionType.notice) row.info.showName = message.senderNickname
    if (!isMine) raiseMention(row, message)
    // The chat that has sent this message may have been closed. Another open chat may still show it as being sent.
    if (known) update.news.tellMissed(doings.asShown(message))
    else if (doings.isSending(message.clientMsgID)) return
    else if (doings.isLive) update.news.tell('newMessage', message)
    else update.news.tellMissed(message)
  },

  async messageRevoked(update, info) {
    const known = await update.tx.messageByID(info.clientMsgID)
    if (known) await update.replace(known, revoked(known.message, info))
    if (known?.message.atTextElem) await recountMentions(update, known.conversationID)
    update.news.tellLast('messageRevoked', info)
  },

  async messagesRead(update, { msgIDList, ...mark }) {
    const { conversationID, userID, seq } = mark
    const row = await update.conversation(conversationID)
    const isMine = userID === update.me
    if (seq <= (isMine ? row.readSeq : row.peerReadSeq)) return
    update.tx.put('readMarks', mark)
    if (isMine) {
      row.readSeq = seq
      if (seq >= row.topSeq) row.info.unreadCount = 0
      else await update.recount(conversationID)
    } else {
      row.peerReadSeq = seq
      update.news.tellLast('messagesRead', { userID, msgIDList })
    }
  },

  async conversationSet(update, { conversationID, ...settings }) {
    const row = await update.conversation(conversationID)
    const { info } = row
    const { recvMsgOpt = info.recvMsgOpt, isPinned = info.isPinned, ex = info.ex } = settings
    Object.assign(info, { recvMsgOpt, isPinned, ex })
    row.isListed = true
  },

  async mentionsSeen(update, { conversationID, seq }) {
    const { info, mentionSeq } = await update.conversation(conversationID)
    if (mentionSeq <= seq) info.groupAtType = GroupAtType.none
  },

  async conversationCleared(update, { conversationID, seq, sendTime, isDeleted }, doings) {
    const row = await update.conversation(conversationID)
    const staying = (await update.tx.unsentMessages()).filter(
      (stored) =>
        stored.conversationID === conversationID &&
        (doings.isReInstall || doings.isSending(stored.message.clientMsgID)),
    )
    const files = await Promise.all(
      staying.map(({ message }) => update.tx.getAll('files', within(conversationID, message.clientMsgID))),
    )
    update.tx.delete('messages', IDBKeyRange.bound([conversationID], [conversationID, sendTime, seq, []]))
    update.tx.delete('files', within(conversationID))
    // Messages without a number were made on this device: a hint, or a message that failed.
    for (const stored of await update.tx.getAll('messages', within(conversationID))) {
      if (stored.message.seq === 0 && !doings.isReInstall) await update.remove(stored)
    }
    if (row.mentionSeq <= seq) row.info.groupAtType = GroupAtType.none
    // The row keeps its place in the list.
    row.info.latestMsgSendTime = sendTime
    await update.recount(conversationID)
    update.news.tellLast('historyCleared', { conversationID, sendTime })
    // A message that is being sent while its chat is emptied still arrives, and stays in the store until then.
    for (const { message } of staying) await update.place(conversationID, message)
    for (const file of files.flat()) update.tx.put('files', file)
    if (!isDeleted) return
    // A muted or folded chat that comes back stays muted and folded.
    Object.assign(row.info, { isPinned: false, latestMsgSendTime: 0 })
    if (!doings.isReInstall) Object.assign(row.info, { draftText: '', draftTextTime: 0 })
    row.isListed = row.info.latestMsg !== null || row.info.draftText !== ''
  },

  selfInfoUpdated(update, info) {
    update.tx.setFact('self', info)
    update.news.tell('selfInfoUpdated', info)
  },

  async friendAdded(update, friend) {
    await putFriend(update, friend)
    update.news.tell('friendAdded', friend)
  },
  friendDeleted(update, friend) {
    update.tx.delete('friends', friend.userID)
    update.news.tell('friendDeleted', friend)
  },
  async friendInfoChanged(update, friend) {
    await putFriend(update, friend)
    update.news.tell('friendInfoChanged', friend)
  },
  blacklistAdded(update, info) {
    update.tx.put('blacklist', info)
    update.news.tell('blacklistAdded', info)
  },
  blacklistDeleted(update, info) {
    update.tx.delete('blacklist', info.userID)
    update.news.tell('blacklistDeleted', info)
  },

  async joinedGroupAdded(update, { group, member }) {
    update.tx.put('groups', { info: group, member })
    await showGroup(update, group)
    update.news.tell('joinedGroupAdded', group)
  },
  joinedGroupDeleted(update, group) {
    update.tx.delete('groups', group.groupID)
    update.news.tell('joinedGroupDeleted', group)
  },
  async groupInfoChanged(update, group) {
    const known = await update.tx.get('groups', group.groupID)
    if (known) update.tx.put('groups', { ...known, info: group })
    await showGroup(update, group)
    update.news.tell('groupInfoChanged', group)
  },
  groupMemberAdded: (update, member) => update.news.tell('groupMemberAdded', member),
  groupMemberDeleted: (update, member) => update.news.tell('groupMemberDeleted', member),
  async groupMemberInfoChanged(update, member) {
    const known = member.userID === update.me && (await update.tx.get('groups', member.groupID))
    if (known) update.tx.put('groups', { ...known, member })
    update.news.tell('groupMemberInfoChanged', member)
  },

  // Requests stay at the server: lists of them are asked there.
  friendApplicationAdded: ({ news }, info) => news.tell('friendApplicationAdded', info),
  friendApplicationAccepted: ({ news }, info) => news.tell('friendApplicationAccepted', info),
  friendApplicationRejected: ({ news }, info) => news.tell('friendApplicationRejected', info),
  friendApplicationDeleted: ({ news }, info) => news.tell('friendApplicationDeleted', info),
  groupApplicationAdded: ({ news }, info) => news.tell('groupApplicationAdded', info),
  groupApplicationAccepted: ({ news }, info) => news.tell('groupApplicationAccepted', info),
  groupApplicationRejected: ({ news }, info) => news.tell('groupApplicationRejected', info),
  groupApplicationDeleted: ({ news }, info) => news.tell('groupApplicationDeleted', info),
}

/** Most notices only tell what happened: nobody has to read them. */
const isQuiet = (contentType: number) => contentType >= FIRST_NOTICE && !loudNotices.includes(contentType)
const loudNotices: number[] = [ContentType.systemNotice, ContentType.announcement, ContentType.revoked]

function conversationOf({ sessionType, groupID, sendID, recvID }: Message, me: string): string {
  if (sessionType === SessionType.notice) return noticeConversationID(me)
  return groupID ? groupConversationID(groupID) : singleConversationID(me, sendID === me ? recvID : sendID)
}

function raiseMention(row: StoredConversation, { contentType, atTextElem, seq }: Message) {
  const { info } = row
  const isFirst = info.groupAtType === GroupAtType.none
  const mentioned =
    (atTextElem?.isAtSelf ? GroupAtType.me : 0) |
    (atTextElem?.atUserList.some(isEveryone) ? GroupAtType.everyone : 0)
  if (mentioned) {
    const before = info.groupAtType === GroupAtType.announcement ? GroupAtType.none : info.groupAtType
    info.groupAtType = (before | mentioned) as ConversationInfo['groupAtType']
  } else if (contentType === ContentType.announcement && isFirst) {
    info.groupAtType = GroupAtType.announcement
  } else {
    return
  }
  if (isFirst) row.firstMentionSeq = seq
  row.mentionSeq = seq
}

/** A message that called the user has gone. Others may still call them. */
async function recountMentions(update: Update, conversationID: string) {
  const row = await update.conversation(conversationID)
  if (row.info.groupAtType === GroupAtType.none) return
  const unread: Message[] = []
  for await (const page of update.newest(conversationID)) unread.unshift(...page.unread)
  const from = row.firstMentionSeq ?? 0
  row.info.groupAtType = GroupAtType.none
  for (const message of unread) if (message.seq >= from) raiseMention(row, message)
}

function revoked(message: Message, info: RevokedInfo): Message {
  const notice: Message = {
    ...message,
    contentType: ContentType.revoked,
    notificationElem: { detail: JSON.stringify(info) },
  }
  for (const element of Object.values(elementOf)) delete notice[element]
  return notice
}

async function putFriend(update: Update, friend: FriendInfo) {
  update.tx.put('friends', friend)
  const { info } = await update.conversation(singleConversationID(update.me, friend.userID))
  Object.assign(info, { showName: friend.remark || friend.nickname, faceURL: friend.faceURL })
}

async function showGroup(update: Update, { groupID, groupName, faceURL }: GroupInfo) {
  const { info } = await update.conversation(groupConversationID(groupID))
  Object.assign(info, { showName: groupName, faceURL })
}
