import * as z from 'zod/mini'
import { flagIn, numberIn, textIn } from '../text/valueIn'

/**
 * The records of the messaging engine. Times are ms of the server's clock, durations s, sizes bytes.
 * No DOM here: the server imports this file.
 */

/**
 * Other servers and phones write records too. So each value is read for itself, and counts as missing if it isn't what
 * it should be: then it hides neither its record nor those behind it.
 */
const value = <T>(read: (given: unknown) => T) => z.transform(read) as unknown as z.ZodMiniType<T, T>

const valueOr = <T, M>(read: (given: unknown) => T | null, missing: M) =>
  value((given): T | M => read(given) ?? missing)
/** A setting that may be left as it was. */
export const settingOf = <T>(read: (given: unknown) => T | null) => z.optional(valueOr(read, undefined))

export const text = valueOr(textIn, '')
/** Of whom or what a record is. Without it the record says nothing. */
const id = z.pipe(text, z.string().check(z.minLength(1)))
export const texts = value((given) => (Array.isArray(given) ? given.flatMap((one) => textIn(one) ?? []) : []))

export const number = valueOr(numberIn, 0)
export const flag = valueOr(flagIn, false)
/** The first one stands for whatever isn't among them. */
const oneOf = <const T extends number>(...values: [T, ...T[]]) =>
  value((given) => values.find((one) => one === numberIn(given)) ?? values[0])
/** Older records of groups have a 2. */
const sessionType = <const T extends number>(...values: [T, ...T[]]) =>
  z.pipe(
    value((given) => (numberIn(given) === 2 ? 3 : given)),
    oneOf(...values),
  )
/** How a conversation tells of its messages. 2: it is muted, and so it is with any other number but 0. */
export function recvMsgOptIn(given: unknown): 0 | 2 | null {
  const read = numberIn(given)
  return read === null ? null : read ? 2 : 0
}

export const maybe = <Out, In>(schema: z.ZodMiniType<Out, In>) => z.catch(z.optional(schema), undefined)
/** Leaves out what can't be read. */
export const listOf = <Out>(schema: z.ZodMiniType<Out>) =>
  value((given) =>
    (Array.isArray(given) ? given : []).flatMap((one) => {
      const read = schema.safeParse(one)
      return read.success ? [read.data] : []
    }),
  )

// ---- messages ----

const pictureSchema = z.object({ url: text, width: number, height: number, size: number, type: text })
const atUserInfoSchema = z.object({ atUserID: text, groupNickname: text })

const picture = z.pipe(
  value((given) => Object(given)),
  pictureSchema,
)

const atText = {
  text,
  atUserList: texts,
  isAtSelf: flag,
  atUsersInfo: listOf(atUserInfoSchema),
}

const elements = {
  textElem: z.object({ content: text }),
  pictureElem: z.object({
    sourcePath: text,
    sourcePicture: picture,
    bigPicture: picture,
    snapshotPicture: picture,
  }),
  soundElem: z.object({ soundPath: text, sourceUrl: text, dataSize: number, duration: number }),
  videoElem: z.object({
    videoPath: text,
    videoUrl: text,
    videoType: text,
    videoSize: number,
    duration: number,
    snapshotPath: text,
    snapshotUrl: text,
    snapshotWidth: number,
    snapshotHeight: number,
  }),
  fileElem: z.object({ filePath: text, sourceUrl: text, fileName: text, fileSize: number }),
  cardElem: z.object({ userID: text, nickname: text, faceURL: text, ex: text }),
  locationElem: z.object({ latitude: number, longitude: number, description: text }),
  /** `index`: -1 for a sticker with a picture of its own. */
  faceElem: z.object({ index: valueOr(numberIn, -1), data: text }),
  customElem: z.object({ data: text, extension: text, description: text }),
  notificationElem: z.object({ detail: text }),
}

const head = {
  clientMsgID: text,
  sendID: text,
  recvID: text,
  groupID: text,
  sessionType: sessionType(0, 1, 3, 4),
  contentType: number,
  status: oneOf(1, 2, 3),
  seq: number,
  sendTime: number,
  isRead: flag,
  hasReadTime: number,
  senderNickname: text,
  senderFaceUrl: text,
  attachedInfo: maybe(z.object({ notSenderNotificationPush: flag })),
  exMap: maybe(z.record(z.string(), z.unknown())),
  textElem: maybe(elements.textElem),
  pictureElem: maybe(elements.pictureElem),
  soundElem: maybe(elements.soundElem),
  videoElem: maybe(elements.videoElem),
  fileElem: maybe(elements.fileElem),
  cardElem: maybe(elements.cardElem),
  locationElem: maybe(elements.locationElem),
  faceElem: maybe(elements.faceElem),
  customElem: maybe(elements.customElem),
  notificationElem: maybe(elements.notificationElem),
}

/** A message inside another one: it has lost its own quoted message. */
const quotedSchema = z.object({
  ...head,
  atTextElem: maybe(z.object(atText)),
  quoteElem: maybe(z.object({ text })),
})

const quotingElements = {
  atTextElem: z.object({ ...atText, quoteMessage: maybe(quotedSchema) }),
  quoteElem: z.object({ text, quoteMessage: maybe(quotedSchema) }),
}

export const messageSchema = z.object({
  ...head,
  atTextElem: maybe(quotingElements.atTextElem),
  quoteElem: maybe(quotingElements.quoteElem),
})

/** As it is stored and sent: without what its page keeps in it. */
export const plainMessageSchema = z.omit(messageSchema, { exMap: true })

/** The schema of each element by the message's field that holds it. */
export const elementSchemas = { ...elements, ...quotingElements }
type ElementKey = keyof typeof elementSchemas

/** The one element of each content type that people send; a notice has `notificationElem`. */
export const elementOf: Record<number, ElementKey> = {
  101: 'textElem',
  102: 'pictureElem',
  103: 'soundElem',
  104: 'videoElem',
  105: 'fileElem',
  106: 'atTextElem',
  108: 'cardElem',
  109: 'locationElem',
  110: 'customElem',
  114: 'quoteElem',
  115: 'faceElem',
}

export type AtUserInfo = z.infer<typeof atUserInfoSchema>
export type Message = z.infer<typeof messageSchema>

/** What became of a message that was taken back; also the `detail` of the notice in its place. */
export const revokedInfoSchema = z.object({
  clientMsgID: text,
  revokerID: text,
  /** 0 in single chats. */
  revokerRole: number,
  revokerNickname: text,
  revokeTime: number,
  sourceMessageSendID: text,
  sourceMessageSenderNickname: text,
})
export type RevokedInfo = z.infer<typeof revokedInfoSchema>

// ---- conversations ----

export const conversationInfoSchema = z.object({
  conversationID: text,
  conversationType: sessionType(1, 3, 4),
  userID: text,
  groupID: text,
  showName: text,
  faceURL: text,
  recvMsgOpt: valueOr(recvMsgOptIn, 0),
  unreadCount: number,
  groupAtType: oneOf(0, 1, 2, 3, 4),
  latestMsg: z.catch(z.nullable(messageSchema), null),
  latestMsgSendTime: number,
  draftText: text,
  draftTextTime: number,
  isPinned: flag,
  ex: text,
})
export type ConversationInfo = z.infer<typeof conversationInfoSchema>

// ---- people ----

export const userInfoSchema = z.object({
  userID: id,
  nickname: text,
  faceURL: text,
  remark: text,
  /** 2: no notifications at all. */
  globalRecvMsgOpt: number,
})
export type UserInfo = z.infer<typeof userInfoSchema>

/** A friend of the user's. */
export const friendInfoSchema = z.object({
  userID: id,
  nickname: text,
  faceURL: text,
  remark: text,
})
export type FriendInfo = z.infer<typeof friendInfoSchema>

/** Somebody whom the user has blocked. */
export const blacklistInfoSchema = z.object({
  userID: id,
  nickname: text,
  faceURL: text,
})
export type BlacklistInfo = z.infer<typeof blacklistInfoSchema>

/** 0 waiting, 1 accepted, -1 refused. */
const handleResult = oneOf(0, 1, -1)

export const friendApplicationInfoSchema = z.object({
  fromUserID: text,
  fromNickname: text,
  fromFaceURL: text,
  toUserID: text,
  toNickname: text,
  toFaceURL: text,
  handleResult,
  reqMsg: text,
  createTime: number,
})
export type FriendApplicationInfo = z.infer<typeof friendApplicationInfoSchema>

// ---- groups ----

export const groupInfoSchema = z.object({
  groupID: id,
  groupName: text,
  faceURL: text,
  notification: text,
  notificationUserID: text,
  notificationUpdateTime: number,
  ownerUserID: text,
  createTime: number,
  memberCount: number,
  /** 2: dismissed. 3: all muted. */
  status: oneOf(0, 2, 3),
  /** 1: members can't open each other's profiles. */
  lookMemberInfo: oneOf(0, 1),
  /** 1: members can't add each other as friends. */
  applyMemberFriend: oneOf(0, 1),
  ex: text,
})
export type GroupInfo = z.infer<typeof groupInfoSchema>

export const groupMembersInfoSchema = z.object({
  groupID: text,
  userID: id,
  /** 100 owner, 60 administrator, 20 member. */
  roleLevel: oneOf(20, 60, 100),
  joinTime: number,
  nickname: text,
  faceURL: text,
  joinSource: number,
  /** 0: not muted. The server sets that, and tells of it, also when the time is over. */
  muteEndTime: number,
  inviterUserID: text,
})
export type GroupMembersInfo = z.infer<typeof groupMembersInfoSchema>

export const groupApplicationInfoSchema = z.object({
  groupID: text,
  groupName: text,
  creatorUserID: text,
  userID: text,
  nickname: text,
  userFaceURL: text,
  handleResult,
  reqMsg: text,
  reqTime: number,
  joinSource: number,
  /** "" for somebody who has asked to join themselves. */
  inviterUserID: text,
})
export type GroupApplicationInfo = z.infer<typeof groupApplicationInfoSchema>
