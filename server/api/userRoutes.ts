import { nothing, route } from './route'

export const userRoutes = [
  route('GET /app/user/info/person', nothing, ({ user }) => ({
    id: user.id,
    avatarUrl: user.avatarUrl,
    nickName: user.nickName,
    signature: user.signature,
    phone: user.phone,
    gender: user.gender,
    status: 1,
    hasRealName: user.hasRealName,
    cityName: '',
  })),

  route('GET /app/user/member/info/person', nothing, ({ user }) => ({
    id: user.id,
    avatarUrl: user.avatarUrl,
    nickName: user.nickName,
    phone: user.phone,
    integral: 0,
    couponNum: 0,
    supplyBonus: 0,
    memberLevelId: '0',
    isPayPassword: false,
  })),
]
