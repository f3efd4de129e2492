import * as z from 'zod/mini'
import { needed, text, wholeAmount } from './atoms'

/** A messaging user as others see them. */
export const FoundUser = z.object({
  userID: needed,
  nickname: text,
  faceURL: text,
  signature: text,
  /** 1: man. */
  gender: wholeAmount,
  /** 1: takes friend requests. */
  allowAddFriend: wholeAmount,
})
export type FoundUser = z.infer<typeof FoundUser>
