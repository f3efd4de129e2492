import * as z from 'zod/mini'
import { flag, flagOf, needed, text, whole } from './atoms'

/** The current user. The id names the messaging user too. */
export const UserInfo = z.object({
  id: needed,
  avatarUrl: text,
  nickName: text,
  referralCode: text,
  signature: text,
  phone: text,
  /** Its label stands in the dictionary "gender". */
  gender: whole,
  hasRealName: flag,
  cityName: text,
  /** For signing in; null where the server doesn't tell. */
  hasPassword: flagOf(null),
})
export type UserInfo = z.infer<typeof UserInfo>
