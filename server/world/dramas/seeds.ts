/** The sample films. Every drama begins with its own film and goes on with the others. */
const FILMS = [
  'lantern',
  'desert',
  'palace',
  'rain',
  'harbour',
  'rooftop',
  'snow',
  'meadow',
  'train',
  'hill',
  'camp',
  'sea',
]

/** The film of an episode, from 1. */
export const filmOf = ({ film }: Drama, episode: number) =>
  FILMS[(FILMS.indexOf(film) + episode - 1) % FILMS.length]

/**
 * The names are the same words that dramas carry in `tags`, so a name can be given to
 * `Dramas.meeting` as it stands.
 */
export const categories = [
  { id: '201', name: '都市', sort: 1 },
  { id: '202', name: '古装', sort: 2 },
  { id: '203', name: '悬疑', sort: 3 },
]

/**
 * `Dramas` copies the array of dramas but not the objects in it, so a change to one drama shows
 * wherever that object is used.
 */
export interface Drama {
  id: string
  /**
   * Must be one of `FILMS`, because `filmOf` counts on from its place there: "hill" is at 9, so
   * episode 4 gives (9 + 4 - 1) % 12 = 0, "lantern".
   */
  film: string
  title: string
  /**
   * At least 1: `seedDramas` divides by it to choose an episode.
   */
  episodes: number
  views: number
  /** Its category and all conditions of the filters that it meets. */
  tags: string[]
  /**
   * Null where a drama has no introduction, as with d19, so whoever shows it must cope without
   * one.
   */
  introduction: string | null
}

/**
 * Lets the list below write tags as one string. They are split at single spaces, so "古装 会员" gives
 * two tags, while a doubled space would add an empty one.
 */
const drama = (
  id: string,
  film: string,
  title: string,
  episodes: number,
  views: number,
  tags: string,
  introduction: string | null,
): Drama => ({ id, film, title, episodes, views, tags: tags.split(' '), introduction })

/**
 * The order counts: `seedDramas` marks the first twelve by their position, so a drama put in among
 * them shifts the marks. Ids must differ, since `Dramas.get` answers the first match.
 */
export const dramas = [
  drama(
    'd1',
    'hill',
    '山那边的来信',
    48,
    1_286_000,
    '都市 家庭 女生 已完结 免费',
    '支教老师收到一封没有署名的信，寄信人就住在山的另一边。为了找到他，她翻过了三座山，也翻开了村里二十年没人提起的往事。每一集，信里的话都有了新的意思。',
  ),
  drama(
    'd2',
    'rooftop',
    '屋顶上的夏天',
    24,
    86_400,
    '都市 甜宠 女生 已完结 免费 本月',
    '老楼要拆了，四个邻居决定把最后一个夏天留在屋顶。',
  ),
  drama(
    'd3',
    'palace',
    '宫墙外的月亮',
    60,
    123_456_789,
    '古装 甜宠 女生 已完结 会员',
    '小绣娘误入深宫，只想在中秋之前回家。',
  ),
  drama(
    'd4',
    'rain',
    '雨停之前',
    36,
    9_876,
    '都市 悬疑 男生 更新中 免费 今日 本周 本月',
    '一场暴雨困住了便利店里的七个陌生人。',
  ),
  drama(
    'd5',
    'lantern',
    '灯会那一夜',
    12,
    352_000,
    '古装 悬疑 女生 已完结 免费 本周 本月',
    '花灯上的谜面，指向二十年前走失的妹妹。',
  ),
  drama(
    'd6',
    'train',
    '末班列车',
    45,
    4_180_000,
    '悬疑 都市 男生 已完结 会员',
    '末班车每晚多出一位乘客，只有列车员看得见。',
  ),
  drama(
    'd7',
    'snow',
    '雪落小站',
    3,
    7_210,
    '都市 家庭 女生 已完结 免费 今日 本周 本月',
    '大雪封路，小站站长煮了一锅面。',
  ),
  drama('d8', 'camp', '营地来客', 20, 64_000, '悬疑 男生 更新中 会员 本月', '露营第一晚，帐篷外有人借火。'),
  drama(
    'd9',
    'sea',
    '听海的人',
    30,
    980_000,
    '都市 家庭 女生 已完结 免费',
    '灯塔守护人把每天的海浪声录下来，寄给一个听不见的朋友。',
  ),
  drama(
    'd10',
    'harbour',
    '港口旧事',
    28,
    153_000,
    '悬疑 家庭 男生 已完结 免费',
    '一只没有主人的集装箱，让三家人重新说话。',
  ),
  drama(
    'd11',
    'meadow',
    '草原上的约定',
    16,
    28_700,
    '都市 逆袭 男生 更新中 免费 本周 本月',
    '十年前埋下的酒，今年该挖出来了。',
  ),
  drama(
    'd12',
    'desert',
    '沙漠里的花',
    52,
    2_460_000,
    '都市 逆袭 女生 已完结 会员',
    '她在沙漠里种花，所有人都说种不活。',
  ),
  drama(
    'd13',
    'palace',
    '御膳房的小厨娘',
    40,
    760_000,
    '古装 逆袭 女生 已完结 免费',
    '一碗阳春面，让她从洗菜丫头做到掌勺。',
  ),
  drama(
    'd14',
    'rain',
    '伞下的陌生人',
    22,
    45_300,
    '都市 甜宠 女生 更新中 免费 今日 本周 本月',
    '借出去的伞，每个雨天都会自己回来。',
  ),
  drama(
    'd15',
    'lantern',
    '河灯下的誓言',
    32,
    318_000,
    '古装 甜宠 女生 已完结 会员',
    '每年放一盏灯，第七年灯里有了回信。',
  ),
  drama(
    'd16',
    'train',
    '十二号车厢的秘密',
    18,
    92_600,
    '悬疑 男生 更新中 会员 本周 本月',
    '车票上没有十二号车厢，可它每晚都在。',
  ),
  drama(
    'd17',
    'snow',
    '雪山下的诊所',
    26,
    540_000,
    '都市 家庭 男生 已完结 免费',
    '城里来的医生，第一位病人是一头牦牛。',
  ),
  drama(
    'd18',
    'rooftop',
    '天台上的早餐店',
    14,
    33_900,
    '都市 逆袭 男生 更新中 免费 本月',
    '被辞退的第二天，他在公司楼顶卖起了豆浆。',
  ),
  // What a drama can do without, and a title that is too long for its place.
  drama(
    'd19',
    'harbour',
    '海港城里最后一位修钟表的老师傅和他的三个徒弟',
    8,
    1_204,
    '家庭 男生 已完结 免费 本月',
    null,
  ),
]
