import * as z from 'zod/mini'

/**
 * The records of the messaging engine. Times are ms of the server's clock, durations s, sizes bytes.
 * A schema fills what is missing and fails on a wrong type: phones pass over such a record for good.
 * No DOM here: the server imports this file.
 */

/** Records from elsewhere leave unknown fields out or write null. */
function filled<Out, In>(schema: z.ZodMiniType<Out, In>, empty: Out) {
  const fill = z.transform((value: unknown) => value ?? empty) as unknown as z.ZodMiniType<In, unknown>
  return z.pipe(fill, schema)
}
const maybe = <Out, In>(schema: z.ZodMiniType<Out, In>) => z.optional(filled(z.optional(schema), undefined))
/** Marks that turn the writing direction round. A link or a file's name could read as another one by them. */
const TURNS = /[\u202a-\u202e\u2066-\u2069]/g
const text = filled(z.string().check(z.overwrite((value) => value.replace(TURNS, ''))), '')
const number = filled(z.number(), 0)
const flag = filled(z.boolean(), false)
const texts = filled(z.array(z.string()), [])
const oneOf = <const T extends number>(...values: [T, ...T[]]) => filled(z.literal(values), values[0])
/** Older records of groups have a 2. */
const sessionType = <const T extends number>(...values: [T, ...T[]]) =>
  z.pipe(
    z.transform((value: unknown) => (value === 2 ? 3 : (value ?? values[0]))),
    z.literal(values),
  )

// ---- messages ----

const pictureSchema = z.object({ url: text, width: number, height: number, size: number, type: text })
const atUserInfoSchema = z.object({ atUserID: text, groupNickname: text })

const noPicture = { url: '', width: 0, height: 0, size: 0, type: '' }
const picture = filled(pictureSchema, noPicture)

const atText = {
  text,
  atUserList: texts,
  isAtSelf: flag,
  atUsersInfo: filled(z.array(atUserInfoSchema), []),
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
  faceElem: z.object({ index: filled(z.number(), -1), data: text }),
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
  /** Messages that were kept by other phones have other things here. */
  attachedInfo: z.catch(maybe(z.object({ notSenderNotificationPush: flag })), undefined),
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
  /** 2: muted. */
  recvMsgOpt: oneOf(0, 2),
  unreadCount: number,
  groupAtType: oneOf(0, 1, 2, 3, 4),
  latestMsg: z.pipe(
    z.transform((value: unknown) => value ?? null),
    z.nullable(messageSchema),
  ),
  latestMsgSendTime: number,
  draftText: text,
  draftTextTime: number,
  isPinned: flag,
  ex: text,
})
export type ConversationInfo = z.infer<typeof conversationInfoSchema>

// ---- people ----

export const userInfoSchema = z.object({
  userID: text,
  nickname: text,
  faceURL: text,
  remark: text,
  /** 2: no notifications at all. */
  globalRecvMsgOpt: number,
})
export type UserInfo = z.infer<typeof userInfoSchema>

/** A friend of the user's. */
export const friendInfoSchema = z.object({
  userID: text,
  nickname: text,
  faceURL: text,
  remark: text,
})
export type FriendInfo = z.infer<typeof friendInfoSchema>

/** Somebody whom the user has blocked. */
export const blacklistInfoSchema = z.object({
  userID: text,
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
  groupID: text,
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
  userID: text,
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
