/**
 * Builds the fixed record of a single membership level when the module loads. The helper makes
 * each of its rights and uses the icon name twice: 'gift' becomes the path /media/icon/gift.svg
 * and also the privilegeType, so renaming an icon changes both.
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

/** What every member has, however long the membership lasts. */
export const level = {
  id: '1',
  createTime: '2026-01-01 00:00:00',
  updateTime: '2026-01-01 00:00:00',
  levelName: '萤火会员',
  icon: '/media/icon/crown.svg',
  discount: 9.5,
  description: '购物享会员价，短剧免费看全集',
  sort: 1,
  canApply: true,
  autoUpgrade: false,
  memberLevelRights: [
    privilege('discount', '会员价', '多数商品95折'),
    privilege('drama', '短剧畅看', '会员剧集免费看'),
    privilege('delivery', '免运费', '偏远地区除外'),
    privilege('gift', '生日礼', '生日当月有惊喜'),
    privilege('service', '专属客服', '优先接入人工客服'),
    privilege('crown', '会员日', '每月八日专享好物'),
  ],
  validityDays: 365,
  recommend: true,
  dailyCost: 0.32,
  level: 1,
}
