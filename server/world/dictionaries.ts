interface Entry {
  name: string
  value: unknown
  remark?: string
  options?: Entry[]
}

/** The coded values that the application shows by name. Entries with options are the headings of a filter. */
const dictionaries: Record<string, Entry[]> = {
  gender: [
    { name: '男', value: 1 },
    { name: '女', value: 2 },
  ],
  mallServiceTag: [
    { name: '7天无理由退货', value: 7, remark: '签收后7天内，商品完好可无理由退货' },
    { name: '极速退款', value: 6, remark: '申请后最快1小时退款到账' },
    { name: '假一赔三', value: 3, remark: '正品保障，若为假货，按实付金额三倍赔偿' },
  ],
  dramaFilterCondition: [
    filter('题材', 'theme', '都市', '甜宠', '古装', '悬疑', '逆袭', '家庭'),
    filter('受众', 'audience', '男生', '女生'),
    filter('状态', 'state', '已完结', '更新中'),
    filter('费用', 'fee', '免费', '会员'),
  ],
  dramaNewReleasesCond: [
    filter('上新', 'released', '今日', '本周', '本月'),
    filter('题材', 'theme', '都市', '甜宠', '古装', '悬疑'),
  ],
}

function filter(name: string, value: string, ...options: string[]): Entry {
  return { name, value, options: options.map((option) => ({ name: option, value: option })) }
}

/** The dictionaries in the API's own form. Their ids are longer than a JavaScript number can hold. */
export const dictionaryEntries = Object.fromEntries(
  Object.entries(dictionaries).map(([type, entries], typeNumber) => {
    let id = 1_790_000_000_000_000_000n + BigInt(typeNumber * 1000)
    const list: object[] = []
    const add = ({ options = [], ...entry }: Entry, parentId: bigint | null) => {
      const own = ++id
      list.push({ id: own, typeId: typeNumber + 1, parentId, ...entry, orderNum: list.length + 1 })
      for (const option of options) add(option, own)
    }
    for (const entry of entries) add(entry, null)
    return [type, list]
  }),
)
