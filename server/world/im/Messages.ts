import { randomUUID } from 'node:crypto'
import * as z from 'zod/mini'
import { CustomType } from '@/core/messaging/CustomType'
import { parseCustomMessage } from '@/core/messaging/parseCustomMessage'
import {
  ContentType,
  ErrorCode,
  FIRST_NOTICE,
  groupConversationID,
  MAX_CONTENT_LENGTH,
  MessageStatus,
  noticeConversationID,
  partnerOf,
  Role,
  SessionType,
  singleConversationID,
} from '@/platform/im_engine/codes'
import { ImError } from '@/platform/im_engine/ImError'
import { missingFile } from '@/platform/im_engine/media/addresses'
import { withPaths } from '@/platform/im_engine/media/pathsOfMessage'
import { elementOf, elementSchemas, type Message, type RevokedInfo } from '@/platform/im_engine/records'
import type { Messaging } from './Messaging'

/** A message of the server, with everybody who got it. */
interface Sent {
  message: Message
  conversationID: string
  readers: string[]
}
interface Conversation {
  messages: Sent[]
  sendTime: number
  /** How far each user has read. */
  read: Map<string, number>
}
export interface Target {
  userID?: string
  groupID?: string
}
type Notice = {
  conversationID: string
  sendID: string
  recvID?: string
  groupID?: string
  contentType: number
  detail: object
  /** The users who get the notice; everybody in the conversation if left out. */
  readers?: string[]
}

/** The application tells a group of its new administrators, and of what stands on top, by messages of its own. */
const ADMIN_NOTICES: readonly unknown[] = [CustomType.adminAdded, CustomType.adminRemoved, CustomType.pinned]

const CALL_ANSWERS: readonly unknown[] = [CustomType.callAccepted, CustomType.callRejected]

/** All conversations with their messages. */
export class Messages {
  private readonly conversations = new Map<string, Conversation>()
  private readonly byID = new Map<string, Sent>()

  constructor(private readonly im: Messaging) {}

  // ---- sending ----

  /** A message that is already here isn't sent again: the answer is the first one. */
  send(userID: string, { message: given, ...target }: Target & { message: unknown }): Message {
    const message = this.read(given)
    const known = this.byID.get(message.clientMsgID)
    if (known) {
      if (known.message.sendID !== userID) throw new ImError(ErrorCode.badArguments)
      return known.message
    }
    return this.post(this.address(userID, message, target)).message
  }

  /** Reaches the devices that are linked now, and is kept nowhere. */
  sendOnlineOnly(userID: string, { message: given, ...target }: Target & { message: unknown }): Message {
    const { message, readers } = this.address(userID, this.read(given), target)
    const sent: Message = { ...message, status: MessageStatus.sent, sendTime: this.im.now() }
    // The user's other phones stop ringing.
    const isAnswer = CALL_ANSWERS.includes(parseCustomMessage(message)?.customType)
    this.im.logs.signal(
      isAnswer ? readers : readers.filter((reader) => reader !== userID),
      'recvOnlineOnlyMessage',
      sent,
    )
    return sent
  }

  /** Tells everybody in a conversation what happened there. */
  notice({ conversationID, readers, contentType, detail, sendID, recvID = '', groupID = '' }: Notice) {
    this.post({
      conversationID,
      readers: readers ?? (groupID ? this.im.groups.get(groupID).memberIDs() : [sendID, recvID]),
      message: {
        ...blank,
        ...this.sender(sendID, groupID),
        clientMsgID: randomUUID(),
        recvID,
        groupID,
        sessionType: groupID ? SessionType.group : SessionType.single,
        contentType,
        notificationElem: { detail: JSON.stringify(detail) },
      },
    })
  }

  /** A word from the operator to one user. */
  systemNotice(userID: string, text: string) {
    this.post({
      conversationID: noticeConversationID(userID),
      readers: [userID],
      message: {
        ...blank,
        clientMsgID: randomUUID(),
        sendID: 'system',
        senderNickname: '系统通知',
        recvID: userID,
        sessionType: SessionType.notice,
        contentType: ContentType.systemNotice,
        notificationElem: { detail: JSON.stringify({ text }) },
      },
    })
  }

  /** The message with this id in a conversation. One that was taken back has the type `revoked` and no content. */
  find(conversationID: string, clientMsgID: string): Message | undefined {
    const sent = this.byID.get(clientMsgID)
    return sent?.conversationID === conversationID ? sent.message : undefined
  }

  // ---- taking back ----

  revoke(userID: string, { conversationID, clientMsgID }: { conversationID: string; clientMsgID: string }) {
    const sent = this.byID.get(clientMsgID)
    if (!sent || sent.conversationID !== conversationID) throw new ImError(ErrorCode.notFound)
    const { message } = sent
    const { groupID, sendID } = message
    const group = groupID ? this.im.groups.get(groupID) : undefined
    const revokerRole = group?.roleOf(userID) ?? 0
    if (group && !revokerRole) throw new ImError(ErrorCode.notAMember)
    if (message.contentType === ContentType.revoked) throw new ImError(ErrorCode.alreadyRevoked)
    // Whoever has left the group has no role in it any more, but only managers may take their messages back.
    const isManager = revokerRole >= Role.admin && revokerRole > (group?.roleOf(sendID) ?? 0)
    const mayRevoke = sendID === userID || isManager
    if (!mayRevoke || message.contentType >= FIRST_NOTICE) throw new ImError(ErrorCode.notAllowed)

    const info: RevokedInfo = {
      clientMsgID,
      revokerID: userID,
      revokerRole,
      revokerNickname: this.sender(userID, groupID).senderNickname,
      revokeTime: this.im.now(),
      sourceMessageSendID: sendID,
      sourceMessageSenderNickname: message.senderNickname,
    }
    // The users' logs hold this same object: devices that sync later never see the text.
    for (const key of Object.values(elementOf)) delete message[key]
    message.contentType = ContentType.revoked
    message.notificationElem = { detail: JSON.stringify(info) }
    this.im.logs.add(sent.readers, 'messageRevoked', info)
  }

  // ---- reading ----

  /** `time` is when it was read, perhaps without a link. Only the highest position counts. */
  markRead(
    userID: string,
    { conversationID, seq, time = this.im.now() }: { conversationID: string; seq: number; time?: number },
  ) {
    const conversation = this.conversationOf(userID, conversationID)
    const from = conversation.read.get(userID) ?? 0
    const to = Math.min(seq, conversation.messages.length)
    if (to <= from) return
    conversation.read.set(userID, to)
    const mark = { conversationID, userID, seq: to, readTime: Math.min(time, this.im.now()) }
    this.im.logs.add([userID], 'messagesRead', { ...mark, msgIDList: [] })

    const peerID = partnerOf(conversationID, userID)?.userID
    if (!peerID) return
    const msgIDList = conversation.messages
      .slice(from, to)
      .filter(({ message }) => message.sendID === peerID && message.contentType < FIRST_NOTICE)
      .map(({ message }) => message.clientMsgID)
    if (msgIDList.length > 0) this.im.logs.add([peerID], 'messagesRead', { ...mark, msgIDList })
  }

  seeMentions(userID: string, { conversationID, seq }: { conversationID: string; seq: number }) {
    this.conversationOf(userID, conversationID)
    this.im.logs.add([userID], 'mentionsSeen', { conversationID, seq })
  }

  // ---- own conversations ----

  set(
    userID: string,
    {
      conversationID,
      req,
    }: { conversationID: string; req: { recvMsgOpt?: 0 | 2; isPinned?: boolean; ex?: string } },
  ) {
    this.conversationOf(userID, conversationID)
    this.im.logs.add([userID], 'conversationSet', { conversationID, ...req })
  }

  /** Takes the messages up to `seq` from this user's devices; `isDeleted`: the conversation too. */
  clear(
    userID: string,
    { conversationID, seq, isDeleted }: { conversationID: string; seq: number; isDeleted: boolean },
  ) {
    const { messages } = this.conversationOf(userID, conversationID)
    const sendTime = messages[Math.min(seq, messages.length) - 1]?.message.sendTime ?? 0
    this.im.logs.add([userID], 'conversationCleared', { conversationID, seq, sendTime, isDeleted })
  }

  /** Tells the peer's devices that this user is typing. */
  type(userID: string, conversationID: string) {
    const peerID = partnerOf(conversationID, userID)?.userID
    if (!peerID || !this.im.friends.areFriends(userID, peerID) || this.im.friends.hasBlocked(peerID, userID))
      return
    const platformIDs = [...new Set([...this.im.logs.devicesOf(userID)].map((device) => device.platformID))]
    this.im.logs.signal([peerID], 'inputStateChanged', { userID, conversationID, platformIDs })
  }

  // ---- within ----

  /** Reads a message that a device sends. Only its id and its one element are used. */
  private read(given: unknown): Message {
    const { data: head } = headSchema.safeParse(given)
    const key = elementOf[head?.contentType ?? 0]
    if (!head || !key) throw new ImError(ErrorCode.badArguments)
    const element = elementSchemas[key].safeParse((given as Message)[key])
    if (!element.success || JSON.stringify(element.data).length > MAX_CONTENT_LENGTH)
      throw new ImError(ErrorCode.badArguments)
    const message = withPaths({ ...blank, ...head, [key]: element.data }, {})
    if (missingFile(message)) throw new ImError(ErrorCode.badArguments)
    return message
  }

  /** Checks that the user may write there, and says who reads it. */
  private address(userID: string, message: Message, { userID: peerID = '', groupID = '' }: Target) {
    if (!peerID === !groupID) throw new ImError(ErrorCode.badArguments)
    if (groupID) this.im.groups.get(groupID).checkMaySpeak(userID)
    else this.checkMayWrite(userID, peerID)
    if (ADMIN_NOTICES.includes(parseCustomMessage(message)?.customType))
      this.im.groups.get(groupID).checkRole(userID, Role.admin)
    return {
      conversationID: groupID ? groupConversationID(groupID) : singleConversationID(userID, peerID),
      readers: groupID ? this.im.groups.get(groupID).memberIDs() : [userID, peerID],
      message: {
        ...message,
        ...this.sender(userID, groupID),
        recvID: peerID,
        groupID,
        sessionType: groupID ? SessionType.group : SessionType.single,
      },
    }
  }

  private checkMayWrite(userID: string, peerID: string) {
    this.im.people.account(peerID)
    if (this.im.friends.hasBlocked(peerID, userID)) throw new ImError(ErrorCode.blacklisted)
    if (!this.im.friends.areFriends(userID, peerID)) throw new ImError(ErrorCode.notFriends)
  }

  private sender(userID: string, groupID: string) {
    const { nickname, faceURL } = groupID
      ? this.im.groups.get(groupID).personInfo(userID)
      : this.im.people.info(userID)
    return { sendID: userID, senderNickname: nickname, senderFaceUrl: faceURL }
  }

  private post(sent: Sent): Sent {
    const conversation = this.open(sent.conversationID)
    conversation.sendTime = Math.max(this.im.now(), conversation.sendTime + 1)
    conversation.messages.push(sent)
    sent.message.seq = conversation.messages.length
    sent.message.sendTime = conversation.sendTime
    sent.message.status = MessageStatus.sent
    this.byID.set(sent.message.clientMsgID, sent)
    this.im.logs.add(sent.readers, 'message', sent.message)
    return sent
  }

  private open(conversationID: string): Conversation {
    let conversation = this.conversations.get(conversationID)
    if (!conversation) {
      conversation = { messages: [], sendTime: 0, read: new Map() }
      this.conversations.set(conversationID, conversation)
    }
    return conversation
  }

  /** Fails for an id that is none of this user's. */
  private conversationOf(userID: string, conversationID: string): Conversation {
    const partner = partnerOf(conversationID, userID)
    const isOwn = partner && (!partner.groupID || this.im.groups.has(partner.groupID))
    if (!isOwn) throw new ImError(ErrorCode.notFound)
    return this.open(conversationID)
  }
}

const headSchema = z.object({ clientMsgID: z.uuid(), contentType: z.number() })

const blank = {
  sendID: '',
  recvID: '',
  groupID: '',
  sessionType: 0,
  status: MessageStatus.sending,
  seq: 0,
  sendTime: 0,
  isRead: false,
  hasReadTime: 0,
  senderNickname: '',
  senderFaceUrl: '',
} satisfies Partial<Message>
