import * as z from 'zod/mini'
import { get, of, post } from '../endpoint'
import { AppVersion } from '../records/AppVersion'
import { listOf, orEmpty, orNone, partOf, text, textOf } from '../records/atoms'
import { Dictionary } from '../records/Dictionary'
import { LoginInfo } from '../records/LoginInfo'
import { Member } from '../records/Member'
import { pagerOf } from '../records/PageOf'
import { UserInfo } from '../records/UserInfo'
import { BalanceMovement } from '../records/user/BalanceMovement'
import { BoundCard, CardKind } from '../records/user/BoundCard'
import { MemberRights } from '../records/user/MemberRights'
import { PointsMovement } from '../records/user/PointsMovement'
import { Region } from '../records/user/Region'
import { UserAddress } from '../records/user/UserAddress'

/** Whether it was done; a server that doesn't say no has done it. */
const unlessDenied = z.transform((data) => data !== false)

// Base services and application

/** A parameter of the operator by its key: JSON written as text, or the text of a page. */
export const baseCommParam = get('/app/base/comm/param', {
  open: true,
  query: of<{ key: string }>(),
  data: textOf(null),
})
/** The regions inside the region `id`: `type` is 1 for provinces (`id` 0), 2 for cities, 3 for districts. */
export const baseCommArea = get('/app/base/comm/area', {
  loading: true,
  query: of<{ type: number; id: string | 0 }>(),
  data: listOf(Region),
})
export const baseCommUploadSts = get('/app/base/comm/uploadSts', { open: true, cache: false })
export const dictInfoData = get('/app/dict/info/data', {
  open: true,
  data: z.record(z.string(), partOf(listOf(Dictionary))),
})
export const appVersionInfo = get('/app/app/version/info', { open: true, data: AppVersion })
export const appVersionDeviceReport = post('/app/app/version/device/report', {
  open: true,
  body: of<DeviceReport>(),
})

interface DeviceReport {
  userId: string
  deviceId: string
  deviceModel: string
  /** The client id of the push service. */
  cid: string
  deviceBrand: string
  osType: string
  osVersion: string
  appVersion: string
  networkType: string
  platform: string
  deviceToken: string
}

// Login and session

export const userLoginSmsCode = post('/app/user/login/smsCode', {
  open: true,
  loading: true,
  body: of<{ phone: string }>(),
  data: unlessDenied,
})
export const userLoginPhone = post('/app/user/login/phone', {
  open: true,
  body: of<{ phone: string; smsCode: string }>(),
  data: LoginInfo,
})
export const userLoginPassword = post('/app/user/login/password', {
  open: true,
  body: of<{ phone: string; password: string }>(),
  data: LoginInfo,
})
export const userLoginRefreshToken = post('/app/user/login/refreshToken', {
  open: true,
  body: of<{ refreshToken: string }>(),
  data: LoginInfo,
})
export const userLoginLogout = post('/app/user/login/logout')

// Profile and account security

export const userInfoPerson = get('/app/user/info/person', { data: UserInfo })
export const userInfoUpdatePerson = post('/app/user/info/updatePerson', { body: of<ProfileChange>() })
export const userInfoLogoff = post('/app/user/info/logoff', { loading: true })
export const userFeedback = post('/app/user/feedback', { loading: true, body: of<{ content: string }>() })
export const userInfoSendOriginalPhoneCode = post('/app/user/info/sendOriginalPhoneCode', {
  loading: true,
  data: unlessDenied,
})
export const userInfoVerifyOriginalPhoneCode = post('/app/user/info/verifyOriginalPhoneCode', {
  loading: true,
  query: of<{ code: string }>(),
  data: unlessDenied,
})
/** `code` is the code that was sent to the new phone number. */
export const userInfoBindPhone = post('/app/user/info/bindPhone', {
  query: of<{ phone: string; code: string }>(),
})
export const userInfoUpdatePassword = post('/app/user/info/updatePassword', {
  loading: true,
  body: of<{ password: string; code: string }>(),
})

type ProfileChange =
  | { nickName: string; signature: string }
  | { gender: number }
  | { avatarUrl: string }
  | {
      idCardBackImage: string
      idCardFrontImage: string
      username: string
      idNumber: string
      hasRealName: true
    }

// Member record

export const userMemberInfoPerson = get('/app/user/member/info/person', { data: orEmpty(Member) })
export const userMemberLevelVipInfo = get('/app/user/member/level/vipInfo', { data: orEmpty(MemberRights) })
/** Reads an uploaded photo of an identity card; only its front says whose it is. */
export const userMemberInfoOcr = post('/app/user/member/info/ocr', {
  loading: true,
  body: of<{ image: string }>(),
  data: orEmpty(z.object({ name: text, idNumber: text })),
})
export const userMemberInfoSetPayPwd = post('/app/user/member/info/setPayPwd', {
  loading: true,
  /** `oldPassword` is needed if the account has a password already. */
  body: of<{ password: string; code: string; oldPassword?: string }>(),
})

// Shipping addresses

export const userAddressDefault = get('/app/user/address/default', { data: orNone(UserAddress) })
export const userAddressList = post('/app/user/address/list', { data: listOf(UserAddress) })
export const userAddressInfo = get('/app/user/address/info', {
  loading: true,
  query: of<{ id: string }>(),
  data: UserAddress,
})
export const userAddressAdd = post('/app/user/address/add', { loading: true, body: of<UserAddress>() })
export const userAddressUpdate = post('/app/user/address/update', { loading: true, body: of<UserAddress>() })
/** `ids` holds one id, although its name says otherwise. */
export const userAddressDelete = post('/app/user/address/delete', {
  loading: true,
  body: of<{ ids: string }>(),
})
export const userAddressSetDefault = post('/app/user/address/setDefault', {
  loading: true,
  body: of<{ id: string }>(),
})

// Wallet, bank cards and points

export const userBankCardList = get('/app/user/bank/card/list', {
  loading: true,
  data: listOf(BoundCard),
})
export const userBankCardCodes = get('/app/user/bank/card/codes', {
  loading: true,
  data: listOf(CardKind),
})
export const userBankCardAdd = post('/app/user/bank/card/add', {
  loading: true,
  body: of<{ accountName: string; accountNo: string; bankCode: string; accountBank: string }>(),
})
export const userBankCardDelete = post('/app/user/bank/card/delete', {
  loading: true,
  body: of<{ id: string }>(),
})
export const userBalanceDetailPage = get('/app/user/balance/detailPage', {
  loading: true,
  query: of<{ page: number; size: number }>(),
  data: pagerOf(BalanceMovement),
})
export const userIntegralList = get('/app/user/integral/list', {
  loading: true,
  query: of<{ changeDirection: 'ALL' | 'ADD' | 'SUB' }>(),
  data: listOf(PointsMovement),
})

// Chat favourites

export const userBookmarkPage = get('/app/user/bookmark/page', {
  query: of<{ page: number; size: number; bookmarkType?: number; content?: string }>(),
})
export const userBookmarkAdd = post('/app/user/bookmark/add', { body: of<Bookmark>() })
export const userBookmarkDelete = get('/app/user/bookmark/delete', {
  loading: true,
  cache: false,
  query: of<{ id: string }>(),
})

/** A chat message that the user wants to keep. Which of the optional fields it has depends on the message's kind. */
export interface Bookmark {
  /** The message's content type. */
  bookmarkType: number
  content?: string
  fileUrl?: string
  thumbnailUrl?: string
  size?: number
  duration?: number
  belongUserId: string
  /** The whole message as JSON. */
  message: string
}
