import type { World } from './World'

const DAY_MS = 86400_000

/** What 小明 has already: an address, a bank card, money, points and a membership. */
export function seedMembers({ addresses, bankCards, members, clock }: World) {
  const ming = '1001'
  const home = { contact: '王小明', phone: '13800000001', province: '浙江省', city: '杭州市' }
  addresses.add(ming, {
    ...home,
    district: '余杭区',
    address: '文一西路969号3幢602室',
    regionCode: '33,3301,330110',
    latitude: 30.2797,
    longitude: 120.0218,
    isDefault: false,
  })
  addresses.add(ming, {
    ...home,
    district: '西湖区',
    address: '文三路90号东软创业大厦A座1208',
    regionCode: '33,3301,330106',
    latitude: 30.2767,
    longitude: 120.1303,
    isDefault: true,
  })
  bankCards.add(ming, {
    accountName: '王小明',
    accountNo: '6214830000001234',
    bankCode: 'CMB',
    accountBank: '招商银行杭州文三路支行',
  })
  members.join(ming, '1')

  // [days ago, what for, fen]
  const balance: [number, string, number][] = [
    [41, '新人奖励', 2000],
    [38, '订单返现', 1280],
    [33, '邀请好友奖励', 5000],
    [30, '余额支付', -3990],
    [26, '订单返现', 860],
    [22, '活动奖励', 8800],
    [19, '订单退款', 12900],
    [15, '余额支付', -6580],
    [11, '订单返现', 2140],
    [8, '邀请好友奖励', 5000],
    [5, '余额支付', -1990],
    [2, '订单返现', 3260],
  ]
  for (const [daysAgo, title, amount] of balance) {
    const movement = members.balance.add(ming, { amount, title, bizType: 'ORDER', orderNo: '' })
    movement.createTime = clock.now() - daysAgo * DAY_MS
  }
  const points: [number, string, number][] = [
    [40, '注册赠送', 100],
    [30, '购物赠送', 39],
    [24, '每日签到', 5],
    [23, '每日签到', 5],
    [18, '兑换优惠券', -80],
    [15, '购物赠送', 65.5],
    [6, '评价商品', 10],
    [1, '每日签到', 5],
  ]
  for (const [daysAgo, title, amount] of points) {
    const movement = members.points.add(ming, { amount, title, bizType: 'POINTS', orderNo: '' })
    movement.createTime = clock.now() - daysAgo * DAY_MS
  }
}
