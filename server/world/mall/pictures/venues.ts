/*
 * Draws the pictures of venues, namely logo and page head, and the banners of the mall.
 * `venuePicture` finds a venue by id and `bannerPicture` a banner by name, and both return
 * undefined when there is none. Head and banner share `ground` as their backdrop and put product
 * figures from `figure` on it. Goods are linked to venues and banners by seed names, so renaming a
 * seed means changing the lists here as well.
 */
import { own } from '../../own'
import { goodsSeeds } from '../seeds/goods'
import { type VenueSeed, venues } from '../seeds/venues'
import { document, figure, inset } from './goods'
import { Pen } from './Pen'

/**
 * A venue with `alsoSells` shows exactly those names, in that order, whatever the seeds say of
 * their venue. For the others a seed's `venueId` decides, and the brand counts only where it is
 * missing; so a seed bound to one venue does not turn up at another of the same brand.
 */
const goodsOf = ({ id, brand, alsoSells }: VenueSeed) =>
  alsoSells
    ? alsoSells.map((name) => goodsSeeds.find((seed) => seed.name === name))
    : goodsSeeds.filter((seed) => (seed.venueId ? seed.venueId === id : seed.brand === brand))

/**
 * A brand of two characters is written whole at size 122; any other is cut to its first character
 * at size 180. The baseline moves with it, to 244 for two and 253 for one, to keep the text in the
 * middle of the ring.
 */
function logo({ brand, colour }: VenueSeed): string {
  const pen = new Pen(colour)
  const characters = brand.length === 2 ? brand : brand.slice(0, 1)
  return document(
    100,
    100,
    pen.definitions +
      inset(
        pen,
        pen.box(0, 0, 400, 400, 0, pen.aslant(pen.tone(0.1), pen.tone(-0.28))) +
          pen.oval(200, 200, 158, 158, 'none', 'stroke="#fffaf0" stroke-width="5" opacity=".65"') +
          pen.blur(130, 100, 190, 130, '#ffffff', 0.35) +
          pen.text(
            200,
            262 - characters.length * 9,
            characters.length === 2 ? 122 : 180,
            characters,
            '#fffaf0',
            'font-weight="700"',
          ),
        0,
        0,
        100,
      ),
  )
}

/** Wide ground in the brand's colour, on which goods stand. */
function ground(pen: Pen, width: number, height: number): string {
  // Positions and radii are shares of width and height, so one ground fits the head at 375 by 190
  // and banners of either height. The circles may reach beyond the given height; whoever draws a
  // taller picture has to cover that part.
  return (
    pen.definitions +
    `<rect width="${width}" height="${height}" fill="${pen.tone(0.5)}"/>` +
    `<circle cx="${width * 0.76}" cy="${height * 0.5}" r="${height * 0.62}" fill="${pen.tone(0.3)}"/>` +
    `<circle cx="${width * 0.14}" cy="${height * 1.1}" r="${height * 0.6}" fill="${pen.tone(0.64)}"/>` +
    `<path d="M0 ${height * 0.84} Q${width * 0.4} ${height * 0.74} ${width} ${height * 0.86} V${height} H0 Z" fill="${pen.tone(0.14)}" opacity=".5"/>`
  )
}

/** The head of the venue's page. Its upper part lies under the page's bar, and cards cover all below 139. */
function head(venue: VenueSeed): string {
  const goods = goodsOf(venue)
  const pen = new Pen(venue.colour)
  // Steps of three spread the choice over the list: seven goods give the places 0, 3 and 6. With
  // three goods the first appears three times, and `index` as the option then shows it in
  // different colours if it has them. The list must not be empty, as the remainder by 0 finds no
  // seed.
  const figures = [0, 1, 2].map((index) =>
    figure(goods[(index * 3) % goods.length]!, index, 132 + index * 78, 42 + (index % 2) * 6, 92),
  )
  // The plain strip starts at 189, one unit above the end of the ground, so no gap shows between
  // them. It must come after the ground, whose circles reach below 190.
  return document(
    375,
    260,
    ground(pen, 375, 190) +
      `<rect y="189" width="375" height="71" fill="${pen.tone(0.6)}"/>` +
      pen.text(70, 94, 26, venue.brand, pen.tone(-0.55), 'font-weight="700"') +
      pen.text(70, 118, 11, venue.slogan, pen.tone(-0.45)) +
      figures.join(''),
  )
}

/**
 * Any part other than 'logo' gives the head.
 */
export function venuePicture(id: string, part: string): string | undefined {
  const venue = venues.find((one) => one.id === id)
  if (venue) return part === 'logo' ? logo(venue) : head(venue)
}

interface Banner {
  colour: string
  title: string
  line: string
  button: string
  /** The goods on the banner; without them it shows films. */
  goods?: string[]
  /**
   * Height of the picture, 120 when left out.
   */
  height?: number
}

/**
 * Kept apart because two entries of `banners` use it, once as it is and once with another height.
 */
const pool: Banner = {
  colour: '#f0cf7c',
  title: '灵气分红池',
  line: '每天签到，一起分红',
  button: '去领取',
  goods: ['人工吹制玻璃花瓶', '手工编织收纳筐', '手作粗陶马克杯'],
}

/**
 * The keys are the names that `bannerPicture` accepts. Each name under `goods` must equal that of
 * a seed exactly, since the lookup there expects to find it.
 */
const banners: Record<string, Banner> = {
  'stock-up': {
    colour: '#b79af5',
    title: '年中囤货节',
    line: '跨品牌满159减30',
    button: '去囤货',
    goods: ['每日坚果混合装', '高钙纯牛奶', '无糖白桃气泡水'],
  },
  autumn: {
    colour: '#e0a79a',
    title: '初秋新衣橱',
    line: '羊毛与亚麻，刚好的温度',
    button: '去看看',
    goods: ['小羊毛圆领开衫', '英伦双排扣风衣', '法式方领碎花连衣裙'],
  },
  member: {
    colour: '#e6c27a',
    title: '萤伴会员',
    line: '会员价、免运费、短剧畅看',
    button: '去开通',
    goods: ['会员月卡', '会员年卡', '每日坚果混合装'],
  },
  points: {
    colour: '#9d95c9',
    title: '灵气明细',
    line: '每一点灵气，从哪来到哪去',
    button: '看一看',
    goods: ['手工编织收纳筐', '便携固体香膏', '手作粗陶马克杯'],
  },
  speak: {
    colour: '#9fc0ec',
    title: '言叙叙',
    line: '有话就说，说给大家听',
    button: '说一句',
    goods: ['手作粗陶马克杯', '每日坚果混合装', '手工编织收纳筐'],
  },
  care: {
    colour: '#a3cdb4',
    title: '换季护肤指南',
    line: '三步稳住敏感肌',
    button: '读一读',
    goods: ['玻尿酸保湿精华液', '积雪草舒缓面霜', '氨基酸洁面乳'],
  },
  memory: {
    colour: '#b9a3ee',
    title: '助手的记忆',
    line: '告诉它一次，次次都记得',
    button: '记一条',
    goods: ['便携固体香膏', '手作粗陶马克杯', '手工编织收纳筐'],
  },
  meeting: {
    colour: '#8cc3b4',
    title: '视频会议',
    line: '约上朋友，随时开会',
    button: '发起会议',
    goods: ['半入耳真无线耳机', '手作粗陶马克杯', '静音无线鼠标'],
  },
  recordings: {
    colour: '#a9b8c9',
    title: '我的录制',
    line: '开过的会，随时回看',
    button: '去回看',
  },
  theme: {
    colour: '#8f9fd6',
    title: '主题设置',
    line: '看看萤伴的主题和配色',
    button: '去看看',
    goods: ['手工编织收纳筐', '人工吹制玻璃花瓶', '手作粗陶马克杯'],
  },
  episodes: {
    colour: '#8fb0d9',
    title: '刷短剧',
    line: '手指一滑，就是下一集',
    button: '开始刷',
  },
  dramas: {
    colour: '#c78fb4',
    title: '短剧剧场',
    line: '一集三分钟，越看越上头',
    button: '去追剧',
  },
  garden: pool,
  /** The same on the user's own page, where it is a little higher. */
  pool: { ...pool, height: 144 },
}

/**
 * The colours of the three film posters on banners without goods, from left to right.
 */
const FILMS = ['#5b6fb5', '#d9795d', '#4f9a8b']

/**
 * x and y are the upper left corner of a card of 52 by 76. The play triangle runs from y + 27 to y
 * + 41, so its middle lies on the centre of the white circle at y + 34.
 */
function poster(pen: Pen, colour: string, x: number, y: number): string {
  return (
    pen.blur(x + 26, y + 80, 32, 7) +
    pen.box(x, y, 52, 76, 6, pen.down(pen.tone(0.45, colour), pen.tone(-0.25, colour))) +
    pen.oval(x + 26, y + 34, 13, 13, '#fffaf0', 'opacity=".85"') +
    pen.path(`M${x + 22} ${y + 27}v14l11 -7z`, colour)
  )
}

export function bannerPicture(name: string): string | undefined {
  const banner = own(banners, name)
  if (!banner) return
  const { colour, title, line, button, goods, height = 120 } = banner
  const pen = new Pen(colour)
  // Only a missing `goods` leads to the films; an empty list would leave the right side bare. The
  // index also serves as the colour option, which `figure` wraps round: the third thing, if it has
  // two colours, shows its first.
  const figures =
    goods?.map((one, index) =>
      figure(
        goodsSeeds.find((seed) => seed.name === one)!,
        index,
        158 + index * 61,
        16 + (index % 2) * 8,
        88,
      ),
    ) ?? FILMS.map((film, index) => poster(pen, film, 170 + index * 58, 16 + (index % 2) * 8))
  // Texts and figures are laid out for a height of 120 and moved down by half of what is added: 12
  // for a banner of 144. The ground stays outside the group because it already fills the real
  // height.
  return document(
    355,
    height,
    `${ground(pen, 355, height)}<g transform="translate(0 ${(height - 120) / 2})">${
      pen.text(86, 46, 23, title, pen.tone(-0.62), 'font-weight="700"') +
      pen.text(86, 66, 11, line, pen.tone(-0.5)) +
      `<rect x="52" y="80" width="68" height="22" rx="11" fill="${pen.tone(-0.4)}"/>` +
      pen.text(86, 95, 11, button, '#fffaf0', 'font-weight="600"') +
      figures.join('')
    }</g>`,
  )
}
