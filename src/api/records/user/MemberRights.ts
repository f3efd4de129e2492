import * as z from 'zod/mini'
import { id, listOf, text } from '../atoms'

const Privilege = z.object({ rightIcon: text, privilegeName: text, illustrate: text })
export type Privilege = z.infer<typeof Privilege>

/** The user as a member, with the rights of their level. */
export const MemberRights = z.object({
  nickName: text,
  avatarUrl: text,
  /** Empty for who is no member. */
  levelId: id,
  /** The end of the membership. */
  expireTime: text,
  privileges: listOf(Privilege),
})
export type MemberRights = z.infer<typeof MemberRights>
