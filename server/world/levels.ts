/**
 * Exports a list that holds one membership level, with its rights built once when the module
 * loads. The helper fills in the flags that the rights have in common, so a call gives only icon,
 * name and explanation. Importers share these objects, and a change made by one is seen by the
 * others.
 */
const privilege = (icon: string, privilegeName: string, illustrate: string) => ({
  rightIcon: `/media/icon/${icon}.svg`,
  privilegeName,
  illustrate,
  privilegeType: icon,
  allowDel: 0,
  open: 1,
  isRule: '',
  defValue: 0,
})

/** The levels of membership, in the API's own form. */
export const levels = [
  {
    id: '1',
    createTime: '2026-01-01 00:00:00',
    updateTime: '2026-01-01 00:00:00',
    levelName: '萤火会员',
    icon: '/media/icon/crown.svg',
    discount: 9.5,
    limitNum: 0,
    description: '购物享会员价，短剧免费看全集',
    sort: 1,
    canApply: true,
    autoUpgrade: false,
    upgradePoint: 0,
    upgradeBalance: 0,
    upgradeCommission: 0,
    upgradeSuperCommission: 0,
    distributionAuth: '',
    memberLevelRights: [
      privilege('discount', '会员价', '全场商品95折起'),
      privilege('drama', '短剧畅看', '会员剧集免费看'),
      privilege('delivery', '免运费', '每月3张免运费券'),
      privilege('gift', '生日礼', '生日当月双倍灵气'),
      privilege('service', '专属客服', '优先接入人工客服'),
    ],
    validityDays: 365,
    recommend: true,
    dailyCost: 0.27,
    level: 1,
  },
]
