import type { World } from './World'

const DAY_MS = 86400_000

/** What 小明 has already: two addresses, a bank card and a membership. */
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
  // One of 小明's orders is a card for a year, bought 70 days ago.
  members.join(ming, 365, clock.now() - 70 * DAY_MS)
}
