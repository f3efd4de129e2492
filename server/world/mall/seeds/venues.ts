const HOUR = 3600_000
const DAY = 24 * HOUR

interface CouponSeed {
  name: string
  /** In yuan. */
  amount: number
  from: number
}

export interface VenueSeed {
  id: string
  name: string
  brand: string
  /** Under the name on the home page. */
  slogan: string
  /** The rules of the activity, shown on its page. */
  description: string
  story: string
  colour: string
  /** The top category whose ranking belongs to it. */
  category: string
  /** Beginning and end, in milliseconds from the start of the world. Without it the venue is always open. */
  window?: [number, number]
  /** The hours in which its goods can be ordered. Without it that is the whole window. */
  online?: [number, number]
  coupon?: CouponSeed
  /** "Any `pieces` for `price` yuan". */
  fixedPrice?: { pieces: number; price: number }
  /** The most pieces of one product in one order. */
  quota?: number
  /** Points may pay for everything here, otherwise only for a part. */
  pointsPayAll?: boolean
  /** Shown in the home page's activity block of its category, and of the featured tab when `featured`. */
  featured?: boolean
  hidden?: boolean
  /** Goods of other venues that are sold here too, from the same stock. */
  alsoSells?: string[]
}

export const venues: VenueSeed[] = [
  {
    id: '1001',
    name: '棉日和·基础款焕新',
    brand: '棉日和',
    slogan: '满199减30',
    description: '全场基础款参与满减，优惠券每人限用一张。',
    story: '棉日和相信，衣服首先要让人舒服。从一朵新疆长绒棉开始，只做耐穿的日常。',
    colour: '#8ca7bf',
    category: '服饰',
    window: [-5 * DAY, 9 * DAY],
    coupon: { name: '棉日和满减券', amount: 30, from: 199 },
    featured: true,
  },
  {
    id: '1002',
    name: '拾月·初秋衣橱',
    brand: '拾月',
    slogan: '新衣上架，一件也好看',
    description: '羊毛与羊绒制品请干洗，尺码可在签收七日内免费更换一次。',
    story: '拾月是三位裁缝的工作室。每个月只上十款新衣，慢一点，也好一点。',
    colour: '#d59f97',
    category: '服饰',
    coupon: { name: '拾月新客券', amount: 40, from: 299 },
  },
  {
    id: '1003',
    name: '行野·越走越远',
    brand: '行野',
    slogan: '三十天试穿，不合脚就换',
    description: '运动鞋支持三十天试穿，鞋底不合脚也可以换。',
    story: '行野的第一双鞋，是为了走完一条三百公里的古道。',
    colour: '#5da6c6',
    category: '鞋靴',
    window: [-2 * DAY, 5 * DAY],
    coupon: { name: '行野满减券', amount: 50, from: 399 },
    featured: true,
  },
  {
    id: '1004',
    name: '素履·手工皮鞋',
    brand: '素履',
    slogan: '老师傅一天八双',
    description: '手工制作，颜色以实物为准。终身提供换底服务。',
    story: '素履往，无咎。老师傅一天只做八双鞋，每一双都走得很久。',
    colour: '#b9794a',
    category: '鞋靴',
    coupon: { name: '素履会员券', amount: 60, from: 500 },
  },
  {
    id: '1005',
    name: '驮月·说走就走',
    brand: '驮月',
    slogan: '行李箱五年质保',
    description: '行李箱五年质保，轮子和拉杆终身免费更换。',
    story: '把月亮驮在背上，去哪里都像回家。',
    colour: '#44695a',
    category: '箱包',
    coupon: { name: '驮月出行券', amount: 30, from: 259 },
  },
  {
    id: '1006',
    name: '半亩·皮具与帆布',
    brand: '半亩',
    slogan: '任选两件149元',
    description: '植鞣皮有天然纹路与色差，会随时间变深。',
    story: '半亩方塘一鉴开。半亩只用能越用越好看的材料。',
    colour: '#b9a27c',
    category: '箱包',
    window: [-1 * DAY, 6 * DAY],
    fixedPrice: { pieces: 2, price: 149 },
  },
  {
    id: '1007',
    name: '谷小满·零食任选',
    brand: '谷小满',
    slogan: '任选三件99元',
    description: '任选三件九十九元，可以混搭口味。每款每单限购六件。',
    story: '小满小满，江河渐满。谷小满把一年里最好的收成，装进小小一袋。',
    colour: '#e2a144',
    category: '食品',
    window: [-3 * DAY, 4 * DAY],
    fixedPrice: { pieces: 3, price: 99 },
    quota: 6,
    featured: true,
  },
  {
    id: '1008',
    name: '田间一味·产地直发',
    brand: '田间一味',
    slogan: '现摘现发，坏果包赔',
    description: '生鲜坏果包赔，签收二十四小时内拍照即可。',
    story: '我们替你去田间看一看，再把那一味带回来。',
    colour: '#7ea85a',
    category: '食品',
    coupon: { name: '田间尝鲜券', amount: 10, from: 69 },
  },
  {
    id: '1009',
    name: '云岭茶事·一盏清欢',
    brand: '云岭茶事',
    slogan: '海拔一千八的云雾茶',
    description: '茶叶请密封避光保存。',
    story: '海拔一千八百米的云雾里，三代人守着同一片茶山。',
    colour: '#6f9a5b',
    category: '酒水饮料',
    coupon: { name: '云岭品鉴券', amount: 20, from: 128 },
  },
  {
    id: '1010',
    name: '麦浪·冰爽囤货',
    brand: '麦浪',
    slogan: '整箱囤，更划算',
    description: '含酒精饮品仅限成年人购买。整箱发货，破损包赔。',
    story: '风吹麦浪的声音，是麦浪最想装进瓶子里的东西。',
    colour: '#e8b544',
    category: '酒水饮料',
    window: [-2 * DAY, 8 * DAY],
    coupon: { name: '麦浪畅饮券', amount: 15, from: 99 },
    featured: true,
  },
  {
    id: '1011',
    name: '汀兰·温和修护',
    brand: '汀兰',
    slogan: '敏感肌的温柔选择',
    description: '敏感肌请先在耳后试用。拆封后不影响换货。',
    story: '岸芷汀兰，郁郁青青。汀兰只用说得清来处的植物。',
    colour: '#9dc3a3',
    category: '美妆个护',
    window: [-4 * DAY, 7 * DAY],
    coupon: { name: '汀兰护肤券', amount: 20, from: 129 },
    featured: true,
  },
  {
    id: '1012',
    name: '绯色手记·今日妆',
    brand: '绯色手记',
    slogan: '彩妆任选两件168元',
    description: '彩妆任选两件一百六十八元。',
    story: '每一支口红，都是写给某一天的日记。',
    colour: '#c77f86',
    category: '美妆个护',
    fixedPrice: { pieces: 2, price: 168 },
  },
  {
    id: '1013',
    name: '一隅·慢慢布置',
    brand: '一隅',
    slogan: '让家慢慢变好看',
    description: '大件家具免费送货上门并安装。',
    story: '家不必很大，有一隅属于自己就很好。',
    colour: '#d6ac7c',
    category: '家居',
    coupon: { name: '一隅布置券', amount: 30, from: 199 },
    featured: true,
  },
  {
    id: '1014',
    name: '灶边·好好吃饭',
    brand: '灶边',
    slogan: '好好吃饭，好好生活',
    description: '锅具首次使用前请按说明开锅。',
    story: '灶边的灯亮着，就有人在等你回家吃饭。',
    colour: '#f08c6c',
    category: '家居',
    window: [-1 * DAY, 3 * DAY],
    coupon: { name: '灶边厨房券', amount: 25, from: 149 },
  },
  {
    id: '1015',
    name: '声屿·听见安静',
    brand: '声屿',
    slogan: '降噪好物满减',
    description: '耳机支持七天无理由退货，耳塞套请保持密封。',
    story: '声音是一座岛。我们造船，送你上岸。',
    colour: '#8ca7bf',
    category: '数码',
    coupon: { name: '声屿满减券', amount: 50, from: 299 },
  },
  {
    id: '1016',
    name: '极昼·新品首发季',
    brand: '极昼',
    slogan: '新品首发，满999减100',
    description: '数码产品全国联保，每人每款限购以商品页为准。',
    story: '极昼的工程师来自漠河，他们喜欢不会黑的天。',
    colour: '#b7a3d6',
    category: '数码',
    window: [-1 * DAY, 12 * DAY],
    coupon: { name: '极昼数码券', amount: 100, from: 999 },
    featured: true,
  },
  {
    id: '1017',
    name: '年中囤货节',
    brand: '萤伴优选',
    slogan: '跨品牌满159减30',
    description: '跨品牌囤货，满一百五十九减三十。部分商品与品牌馆同价同库存。',
    story: '萤伴优选的买手每周试用上百件商品，只留下自己也会回购的。',
    colour: '#a47cf9',
    category: '食品',
    window: [-2 * DAY, 6 * DAY],
    coupon: { name: '囤货节满减券', amount: 30, from: 159 },
    featured: true,
    alsoSells: [
      '每日坚果混合装',
      '高钙纯牛奶',
      '五常稻花香大米',
      '氨基酸洁面乳',
      '加厚纯棉浴巾',
      '无糖白桃气泡水',
      '316不锈钢保温杯',
      '意式拼配咖啡豆',
      '260克重磅纯棉圆领T恤',
      '生姜控油洗发水',
    ],
  },
  {
    id: '1018',
    name: '冬日新品预告',
    brand: '萤伴优选',
    slogan: '后天开抢，先睹为快',
    description: '新品限时首发，准点开抢。',
    story: '萤伴优选的买手每周试用上百件商品，只留下自己也会回购的。',
    colour: '#5da6c6',
    category: '服饰',
    window: [2 * DAY, 9 * DAY],
  },
  {
    id: '1019',
    name: '夜场限定',
    brand: '极昼',
    slogan: '今晚开售',
    description: '每晚限量开售，售完即止。',
    story: '极昼的工程师来自漠河，他们喜欢不会黑的天。',
    colour: '#33476b',
    category: '数码',
    window: [-1 * DAY, 5 * DAY],
    online: [9 * HOUR, 5 * DAY],
  },
  {
    id: '1020',
    name: '灵气兑换馆',
    brand: '萤伴优选',
    slogan: '灵气可抵全部金额',
    description: '这里的商品可以全部用灵气兑换。',
    story: '萤伴优选的买手每周试用上百件商品，只留下自己也会回购的。',
    colour: '#f0c05e',
    category: '家居',
    pointsPayAll: true,
    alsoSells: ['手工编织收纳筐', '便携固体香膏', '十二安加厚托特包', '手作粗陶马克杯'],
  },
  {
    id: '1021',
    name: '春茶尝鲜会',
    brand: '云岭茶事',
    slogan: '已结束',
    description: '春茶尝鲜已经结束，感谢光临。',
    story: '海拔一千八百米的云雾里，三代人守着同一片茶山。',
    colour: '#9db56b',
    category: '酒水饮料',
    window: [-30 * DAY, -3 * DAY],
    hidden: true,
    alsoSells: ['茉莉银毫', '白桃乌龙冷泡茶包'],
  },
  {
    id: '1099',
    name: '会员中心',
    brand: '萤伴会员',
    slogan: '权益即时生效',
    description: '会员权益即时生效，不支持退款。',
    story: '萤伴会员，陪你过好每一天。',
    colour: '#a47cf9',
    category: '服饰',
    hidden: true,
  },
]
