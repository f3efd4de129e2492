import * as z from 'zod/mini'
import { get, of, post } from '../endpoint'
import { flag, jsonOf, listOf, needed, text } from '../records/atoms'
import { FoundUser } from '../records/FoundUser'
import { listUnder, pageUnder } from '../records/listUnder'
import { StickerItem } from '../records/StickerItem'
import type { Bookmark } from './account'

// Users, friends and requests

export const imUserToken = get('/app/im/user/token', {
  cache: false,
  query: of<{ platformID: 2 }>(),
  data: z.object({ userToken: needed }),
})
export const imUserInfo = get('/app/im/user/info', {
  query: of<{ userId: string }>(),
  data: z.extend(FoundUser, { userID: text }),
})
export const imUserSearch = get('/app/im/user/search', {
  query: of<{ keyword: string }>(),
  data: listOf(FoundUser),
})
/** The friend requests that the user has received … */
export const imGetFriendApplyList = get('/app/im/getFriendApplyList', {
  cache: false,
  query: of<{ pageNumber: number; showNumber: number }>(),
})
/** … and those that they have sent. */
export const imGetSelfFriendApplyList = get('/app/im/getSelfFriendApplyList', {
  cache: false,
  query: of<{ pageNumber: number; showNumber: number }>(),
})
/** The texts exchanged about a request; `id` is the applicant's and the target's id, joined by ":". */
export const imFindFriendMsgRecord = get('/app/im/findFriendMsgRecord', {
  cache: false,
  query: of<{ id: string }>(),
})
/** `add` begins the record, without it the texts are appended. */
export const imAddFriendMsgRecord = post('/app/im/addFriendMsgRecord', {
  body: of<{ id: string; add: boolean; reqMsg: { userId: string; msg: string }[] }>(),
})

// Groups

export const imGroupInBlack = get('/app/im/group/inBlack', {
  cache: false,
  query: of<{ groupID: string; userID: string }>(),
  data: flag,
})
export const imGroupSetGroupBlack = post('/app/im/group/setGroupBlack', {
  body: of<{ groupID: string; userIDList: string[] }>(),
})
export const imGroupCancelGroupBlack = post('/app/im/group/cancelGroupBlack', {
  body: of<{ groupID: string; userIDList: string[] }>(),
})
export const imGroupGetGroupBlackList = get('/app/im/group/getGroupBlackList', {
  query: of<{ page: number; size: number; groupID: string }>(),
  data: pageUnder(['list', 'records', 'rows'], FoundUser),
})
/** Members as the messaging engine's records have them. */
export const imGroupGetGroupMemberInfoByNickname = get('/app/im/group/getGroupMemberInfoByNickname', {
  query: of<{ nickname: string; groupId: string }>(),
})
/** The password of the day, which the operator rewards when it is written into a group. */
export const imGroupGetPasswordCode = get('/app/im/group/getPasswordCode')
/** Tells the server that the user has written the password into a group. */
export const imGroupCodeCache = get('/app/im/group/codeCache', { cache: false })

// Featured messages of a group

export const imGroupFeaturedPage = get('/app/im/group/featured/page', {
  query: of<{ size: number; page: number; groupId: string; createDay?: string; content?: string }>(),
})
export const imGroupFeaturedFindDataDay = get('/app/im/group/featured/findDataDay', {
  query: of<{ groupId: string }>(),
})
export const imGroupFeaturedAdd = post('/app/im/group/featured/add', { body: of<FeaturedMessage>() })
export const imGroupFeaturedAddBatch = post('/app/im/group/featured/addBatch', {
  body: of<{ list: FeaturedMessage[] }>(),
})
/** `id` is the id of the featured record, not the message's. */
export const imGroupFeaturedDelete = get('/app/im/group/featured/delete', {
  cache: false,
  query: of<{ id: string }>(),
})

/** `belongUserId` is the sender, `messageId` the message's client id. */
export interface FeaturedMessage extends Bookmark {
  groupId: string
  messageId: string
}

// Stickers

export const imStickerFavList = get('/app/im/sticker/fav/list', {
  query: of<{ page: number; size: number }>(),
  data: listUnder(['list'], StickerItem),
})
export const imStickerFavAdd = post('/app/im/sticker/fav/add', {
  body: of<
    Pick<StickerItem, 'stickerId' | 'packId' | 'name' | 'thumbnailUrl' | 'originalUrl' | 'width' | 'height'>
  >(),
})
export const imStickerFavRemove = post('/app/im/sticker/fav/remove', { body: of<{ stickerId: string }>() })
export const imStickerUpload = post('/app/im/sticker/upload', {
  body: of<{ ossUrl: string; name: string; width: number; height: number; fileSize: number }>(),
  data: StickerItem,
})

// Voice to text, and what the messaging server is told

/** Answers the id to ask for the result with. */
export const imSubmitTask = get('/app/im/submitTask', {
  cache: false,
  query: of<{ fileLink: string }>(),
  data: needed,
})
export const imGetTaskResult = get('/app/im/getTaskResult', {
  cache: false,
  query: of<{ taskId: string }>(),
  data: jsonOf(z.object({ Sentences: listOf(z.object({ Text: text })) })),
})
export const imWebhookCallback = post('/app/im/webhook/callback', { body: of<JoinedGroup>() })

type JoinedGroup = { groupID: string; callbackCommand: 'callbackAfterJoinGroupCommand' } & (
  | { userIDs: string[] }
  | { userID: string }
)
