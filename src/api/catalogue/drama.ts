import { get, of, post } from '../endpoint'
import { flagOf, listOf } from '../records/atoms'
import { DramaInfoCategory } from '../records/drama/DramaInfoCategory'
import { Episode } from '../records/drama/Episode'
import { listUnder } from '../records/listUnder'
import { pagerOf } from '../records/PageOf'

export const dramaInfoCategoryV1 = get('/app/drama/info/categoryV1', {
  open: true,
  data: listOf(DramaInfoCategory),
})
/** `userId` is null for whoever isn't signed in. */
export const dramaInfoPage = get('/app/drama/info/page', {
  open: true,
  query: of<{ page: number; size: number; userId: string | null }>(),
  data: pagerOf(Episode),
})
export const dramaInfoPageDramaV4 = get('/app/drama/info/pageDramaV4', {
  open: true,
  query: of<DramaQuery>(),
  data: pagerOf(Episode),
})
export const dramaInfoRank = get('/app/drama/info/rank', {
  open: true,
  query: of<{ page: number; size: number; rankType: number; categoryId?: string }>(),
  data: listUnder(['list'], Episode),
})
/** `channel`: the chosen conditions, joined by ",". */
export const dramaInfoNewDramaListV1 = get('/app/drama/info/newDramaListV1', {
  open: true,
  query: of<{ page: number; size: number; channel: string }>(),
  data: pagerOf(Episode),
})
/** The episodes of a drama, in their order. */
export const dramaInfoListV2 = get('/app/drama/info/listV2', {
  query: of<{ dramaId: string }>(),
  data: listOf(Episode),
})
/** Keeps in the history that the user watches this episode. */
export const dramaInfoDramaView = get('/app/drama/info/dramaView', {
  cache: false,
  query: of<{ dramaId: string; dramaItemId: string }>(),
})
/** What the user has watched, newest first; each drama with the episode where they are. */
export const dramaInfoDramaViewList = post('/app/drama/info/dramaViewList', {
  loading: true,
  body: of<{ page: number; size: number }>(),
  data: pagerOf(Episode),
})
/** The same list as `dramaInfoDramaViewList`. */
export const dramaInfoDramaViewListV1 = get('/app/drama/info/dramaViewListV1', {
  query: of<{ page: number; size: number }>(),
  data: pagerOf(Episode),
})
/**
 * Likes an episode, or takes the like back. Answers whether the episode is liked now; null where the server doesn't
 * say. The next endpoint works in the same way.
 */
export const dramaInfoLike = post('/app/drama/info/like', { body: of<{ id: string }>(), data: flagOf(null) })
export const dramaInfoCollect = post('/app/drama/info/collect', {
  body: of<{ id: string }>(),
  data: flagOf(null),
})
export const dramaLikedPage = get('/app/drama/liked/page', {
  query: of<{ page: number; size: number }>(),
  data: pagerOf(Episode),
})
export const dramaCollectPage = get('/app/drama/collect/page', {
  query: of<{ page: number; size: number }>(),
  data: pagerOf(Episode),
})

/** A search sets `title`, the filter page the chosen conditions. */
interface DramaQuery {
  page: number
  size: number
  title?: string
  userId?: string | null
  categoryId?: string
  /** Conditions, joined by ",". */
  targetList?: string
}
