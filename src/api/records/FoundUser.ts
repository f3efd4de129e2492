import * as z from 'zod/mini'
import { flag, orNull, text } from './atoms'

/** A messaging user's whole profile. A field that is null isn't known. */
export const FoundUser = z.object({
  userID: text,
  nickname: text,
  remark: text,
  faceURL: text,
  phoneNumber: text,
  areaCode: text,
  mobile: text,
  email: text,
  /** 1: man. */
  gender: orNull(z.int()),
  /** The birthday, in ms since 1970. */
  birth: orNull(z.int()),
  level: orNull(z.int()),
  status: orNull(z.int()),
  /** 1: takes friend requests. */
  allowAddFriend: orNull(z.int()),
  /** 1: the sound of new messages is on. */
  allowBeep: orNull(z.int()),
  /** 2: no notifications at all. */
  globalRecvMsgOpt: orNull(z.int()),
  ex: text,
  signature: text,
  isFriendship: flag,
  isBlacklist: flag,
})
export type FoundUser = z.infer<typeof FoundUser>
