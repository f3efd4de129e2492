import * as z from 'zod/mini'
import { orNull, text } from './atoms'

/** The current user. The id names the messaging user too. */
export const UserInfo = z.object({
  id: z.string(),
  unionid: orNull(z.string()),
  avatarUrl: z.string(),
  nickName: z.string(),
  username: orNull(z.string()),
  referralCode: orNull(z.string()),
  signature: orNull(z.string()),
  phone: orNull(z.string()),
  /** Its label stands in the dictionary "gender". */
  gender: z.int(),
  status: z.int(),
  /** ISO 8601. */
  birthday: orNull(z.string()),
  hasRealName: orNull(z.boolean()),
  cityName: text,
  /** For signing in; null where the server doesn't tell. */
  hasPassword: orNull(z.boolean()),
})
export type UserInfo = z.infer<typeof UserInfo>
