import * as z from 'zod/mini'
import { flag, id, number, orNull } from './atoms'
import { MemberLevel } from './user/MemberLevel'

const UserAddressEntity = z.object({
  address: orNull(z.string()),
  city: orNull(z.string()),
  contact: orNull(z.string()),
  create_time: orNull(z.string()),
  district: orNull(z.string()),
  id: orNull(z.int()),
  is_default: orNull(z.boolean()),
})

/** The current user as a member: money, points and membership. */
export const Member = z.object({
  avatarUrl: orNull(z.string()),
  commission: orNull(z.number()),
  couponNum: orNull(z.int()),
  deposit: orNull(z.number()),
  id: orNull(z.string()),
  /** Points. */
  integral: number,
  memberLevel: orNull(MemberLevel),
  nickName: orNull(z.string()),
  phone: orNull(z.string()),
  redEnvelope: orNull(z.number()),
  restrictTypes: orNull(z.array(z.int())),
  /** The balance. */
  supplyBonus: orNull(z.number()),
  userAddressList: orNull(z.array(UserAddressEntity)),
  totalIntegral: orNull(z.number()),
  totalExpendIntegral: orNull(z.number()),
  /** The end of the membership. */
  expireTime: orNull(z.string()),
  memberLevelId: id,
  isPayPassword: flag,
})
export type Member = z.infer<typeof Member>
