import { Apis } from '@/api/Apis'
import type { Episode } from '@/api/records/drama/Episode'
import { nav } from '@/platform/navigation'

/** The lists of watched, collected and liked dramas. `first` gives the few that the user tab shows. */
export const dramaLists = [
  {
    title: '历史',
    nothing: '暂无历史记录',
    first: Apis.dramaInfoDramaViewListV1,
    all: Apis.dramaInfoDramaViewList,
  },
  { title: '收藏', nothing: '暂无收藏记录', first: Apis.dramaCollectPage, all: Apis.dramaCollectPage },
  { title: '点赞', nothing: '暂无点赞记录', first: Apis.dramaLikedPage, all: Apis.dramaLikedPage },
] as const

export const dramaTabTitles = dramaLists.map(({ title }) => title)
export const DRAMA_PAGE_SIZE = 10

/** Opens a drama from the list at `tab`. Only the first list, the history, tells the user's place in a drama. */
export const openFromList = (episode: Episode, tab: number) =>
  nav.to('/drama/detail', { videoInfo: episode, isPlace: tab === 0 })
