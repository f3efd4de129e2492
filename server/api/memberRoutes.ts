import * as z from 'zod/mini'
import type { Movement } from '../world/Members'
import { writeTime } from '../world/writeTime'
import { pageOf, paging } from './inputs'
import { nothing, route } from './route'

export const memberRoutes = [
  route('GET /app/user/member/info/person', nothing, ({ user, world: { members, addresses, mall } }) => {
    const points = members.pointsOf(user.id)
    const membership = members.membershipOf(user.id)
    return {
      id: user.id,
      avatarUrl: user.avatarUrl,
      nickName: user.nickName,
      phone: user.phone,
      commission: 0,
      deposit: 0,
      supplyBonus: members.balanceOf(user.id) / 100,
      redEnvelope: 0,
      couponNum: mall.coupons.heldBy(user.id).unused.length,
      integral: points.now,
      totalIntegral: points.gained,
      totalExpendIntegral: points.spent,
      restrictTypes: [],
      memberLevel: membership?.level ?? null,
      memberLevelId: membership?.level.id ?? '',
      expireTime: membership ? writeTime(membership.end) : null,
      isPayPassword: user.payPassword !== '',
      userAddressList: addresses.of(user.id).map((address) => ({
        id: BigInt(address.id),
        contact: address.contact,
        city: address.city,
        district: address.district,
        address: address.address,
        create_time: writeTime(address.createTime),
        is_default: address.isDefault,
      })),
    }
  }),

  route('GET /app/user/member/level/vipInfo', nothing, ({ user, world: { members } }) => {
    const membership = members.membershipOf(user.id)
    return {
      nickName: user.nickName,
      avatarUrl: user.avatarUrl,
      levelId: membership?.level.id ?? null,
      levelIcon: members.level.icon,
      levelName: members.level.levelName,
      levelBackground: '',
      expireTime: membership ? writeTime(membership.end) : null,
      productList: [],
      privileges: members.level.memberLevelRights,
    }
  }),

  route('GET /app/user/balance/detailPage', z.object(paging), ({ user, input, world }) =>
    pageOf(
      world.members.balance.of(user.id).map((movement) => ({
        ...movementView(movement),
        gainBalanceType: movement.title,
        balanceValue: Math.abs(movement.amount) / 100,
      })),
      input,
    ),
  ),

  route(
    'GET /app/user/integral/list',
    z.object({ changeDirection: z.enum(['ALL', 'ADD', 'SUB']) }),
    ({ user, input, world }) =>
      world.members.points
        .of(user.id)
        .map((movement) => ({
          ...movementView(movement),
          gainIntegralType: movement.title,
          integralValue: Math.abs(movement.amount),
        }))
        .filter(
          ({ changeDirection }) =>
            input.changeDirection === 'ALL' || input.changeDirection === changeDirection,
        ),
  ),
]

const movementView = (movement: Movement & { userId: string; createTime: number }) => ({
  userId: movement.userId,
  bizOrderNo: movement.orderNo,
  bizType: movement.bizType,
  detailName: movement.title,
  changeDirection: movement.amount > 0 ? 'ADD' : 'SUB',
  createTime: writeTime(movement.createTime),
})
