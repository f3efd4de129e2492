import newReleases from './pictures/drama_new_releases.svg'
import recommended from './pictures/drama_recommended.svg'
import trending from './pictures/drama_trending.svg'

/** The boards in the server's order, each with its banner. */
export const RANKS = [
  {
    tab: '推荐榜',
    title: '短剧推荐榜',
    subtitle: '高分口碑实时榜单・追剧必看指南',
    colours: ['#6b3fa0', '#9b6bc5'],
    picture: recommended,
  },
  {
    tab: '热播榜',
    title: '短剧热播榜',
    subtitle: '爆款剧情抢先看・追剧必备榜单',
    colours: ['#b05a28', '#e88a50'],
    picture: trending,
  },
  {
    tab: '新剧榜',
    title: '短剧新剧榜',
    subtitle: '上新短剧大盘点・好剧不容错过',
    colours: ['#1d5ea8', '#5b9bde'],
    picture: newReleases,
  },
] as const
