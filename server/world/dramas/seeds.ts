/** Each has a film and a cover of its name among the samples. */
const drama = (
  id: string,
  sample: string,
  title: string,
  episodes: number,
  views: number,
  introduction: string,
) => ({
  id,
  sample,
  title,
  episodes,
  views,
  introduction,
})

export const dramas = [
  drama(
    'd1',
    'hill',
    '山那边的来信',
    48,
    1_286_000,
    '支教老师收到一封没有署名的信，寄信人就住在山的另一边。',
  ),
  drama('d2', 'rooftop', '屋顶上的夏天', 24, 86_400, '老楼要拆了，四个邻居决定把最后一个夏天留在屋顶。'),
  drama('d3', 'palace', '宫墙外的月亮', 60, 123_456_789, '小绣娘误入深宫，只想在中秋之前回家。'),
  drama('d4', 'rain', '雨停之前', 36, 9_876, '一场暴雨困住了便利店里的七个陌生人。'),
  drama('d5', 'lantern', '灯会那一夜', 12, 352_000, '花灯上的谜面，指向二十年前走失的妹妹。'),
  drama('d6', 'train', '末班列车', 45, 4_180_000, '末班车每晚多出一位乘客，只有列车员看得见。'),
  drama('d7', 'snow', '雪落小站', 3, 7_210, '大雪封路，小站站长煮了一锅面。'),
  drama('d8', 'camp', '营地来客', 20, 64_000, '露营第一晚，帐篷外有人借火。'),
  drama('d9', 'sea', '听海的人', 30, 980_000, '灯塔守护人把每天的海浪声录下来，寄给一个听不见的朋友。'),
  drama('d10', 'harbour', '港口旧事', 28, 153_000, '一只没有主人的集装箱，让三家人重新说话。'),
  drama('d11', 'meadow', '草原上的约定', 16, 28_700, '十年前埋下的酒，今年该挖出来了。'),
  drama('d12', 'desert', '沙漠里的花', 52, 2_460_000, '她在沙漠里种花，所有人都说种不活。'),
]
export type Drama = (typeof dramas)[number]
