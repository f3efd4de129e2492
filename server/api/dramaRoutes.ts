import * as z from 'zod/mini'
import type { Dramas, MarkKind } from '../world/dramas/Dramas'
import { type Drama, filmOf } from '../world/dramas/seeds'
import { Refusal } from '../world/Refusal'
import { countedPageOf, id, paging, text } from './inputs'
import { nothing, openRoute, route } from './route'

/** The tags of new dramas, the newest first. */
const RELEASED = ['今日', '本周', '本月']
const [RECOMMENDED, HOT, NEW] = [0, 1, 2]
/** How many episodes of each drama the feed contains, from the first one on. */
const FEED_EPISODES = 3
/** This episode has no film, so that developers see how the application shows that. */
const LOST_FILM = 'd8-4'

const conditions = z.pipe(
  text,
  z.transform((joined) => joined.split(',').filter(Boolean)),
)
const episodeId = z.object({ id })

const marked = (address: `${'GET' | 'POST'} /${string}`, kind: MarkKind) =>
  route(address, z.object(paging), ({ user, input, world: { dramas } }) =>
    countedPageOf(
      dramas[kind]
        .of(user.id)
        .map(({ dramaId, episode }) => episodeView(dramas, dramas.get(dramaId), episode, user.id)),
      input,
    ),
  )

const toggle = (address: `POST /${string}`, kind: MarkKind) =>
  route(address, episodeId, ({ user, input, world: { dramas } }) =>
    dramas.toggle(kind, user.id, markOf(dramas, input.id)),
  )

export const dramaRoutes = [
  marked('POST /app/drama/info/dramaViewList', 'watched'),
  marked('GET /app/drama/info/dramaViewListV1', 'watched'),
  marked('GET /app/drama/collect/page', 'collected'),
  marked('GET /app/drama/liked/page', 'liked'),
  toggle('POST /app/drama/info/like', 'liked'),
  toggle('POST /app/drama/info/collect', 'collected'),
  route('GET /app/drama/info/listV2', z.object({ dramaId: id }), ({ user, input, world: { dramas } }) => {
    const drama = dramas.get(input.dramaId)
    return Array.from({ length: drama.episodes }, (_, at) => episodeView(dramas, drama, at + 1, user.id))
  }),
  route(
    'GET /app/drama/info/dramaView',
    z.object({ dramaItemId: id }),
    ({ user, input, world: { dramas } }) => dramas.watch(user.id, markOf(dramas, input.dramaItemId)),
  ),
  openRoute('GET /app/drama/info/categoryV1', nothing, ({ world }) => world.dramas.categories),
  openRoute('GET /app/drama/info/page', z.object(paging), ({ user, input, world: { dramas } }) => {
    const episodes = Array.from({ length: FEED_EPISODES }, (_, at) =>
      dramas.all.map((drama) => episodeView(dramas, drama, at + 1, user?.id)),
    )
    return countedPageOf(episodes.flat(), input)
  }),
  openRoute(
    'GET /app/drama/info/pageDramaV4',
    z.object({ ...paging, title: text, categoryId: text, targetList: conditions }),
    ({ user, input, world: { dramas } }) => {
      const found = dramas
        .meeting([...categoryTag(dramas, input.categoryId), ...input.targetList])
        .filter(({ title }) => title.includes(input.title))
      return countedPageOf(firstEpisodes(dramas, found, user?.id), input)
    },
  ),
  openRoute(
    'GET /app/drama/info/rank',
    z.object({ ...paging, rankType: z.coerce.number(), categoryId: text }),
    ({ user, input, world: { dramas } }) => {
      const isRanked = {
        [RECOMMENDED]: ({ tags }: Drama) => tags.includes('已完结'),
        [HOT]: () => true,
        [NEW]: newness,
      }[input.rankType]
      if (!isRanked) throw new Refusal('榜单不存在')
      const found = dramas.meeting(categoryTag(dramas, input.categoryId)).filter(isRanked)
      // Each row tells how often its drama was watched.
      const ranked = found.toSorted((a, b) => b.views - a.views)
      return firstEpisodes(dramas, ranked, user?.id).slice(0, input.size)
    },
  ),
  openRoute(
    'GET /app/drama/info/newDramaListV1',
    z.object({ ...paging, channel: conditions }),
    ({ user, input, world: { dramas } }) => {
      const released = dramas.meeting(input.channel).filter(newness)
      const newest = released.toSorted((a, b) => newness(b) - newness(a))
      return countedPageOf(firstEpisodes(dramas, newest, user?.id), input)
    },
  ),
]

/** How new a drama is; 0 if it wasn't released lately. */
const newness = ({ tags }: Drama) => RELEASED.filter((tag) => tags.includes(tag)).length

const categoryTag = ({ categories }: Dramas, wanted: string) =>
  categories.filter(({ id }) => id === wanted).map(({ name }) => name)

/** "d6-12" is the twelfth episode of the drama d6. */
function markOf(dramas: Dramas, episodeId: string) {
  const [dramaId = '', number] = episodeId.split('-')
  const episode = Number(number)
  if (!(episode >= 1 && episode <= dramas.get(dramaId).episodes)) throw new Refusal('剧集不存在')
  return { dramaId, episode }
}

const firstEpisodes = (dramas: Dramas, found: Drama[], userId?: string) =>
  found.map((drama) => episodeView(dramas, drama, 1, userId))

/** An episode with its drama's own keys. */
function episodeView(dramas: Dramas, drama: Drama, episode: number, userId?: string) {
  const id = `${drama.id}-${episode}`
  const film = filmOf(drama, episode)
  const [liked, collected] = (['liked', 'collected'] as const).map((kind) =>
    dramas.isMarked(kind, userId, { dramaId: drama.id, episode }),
  )
  // One drama lacks its introduction and other optional fields.
  const isBare = !drama.introduction
  return {
    id,
    dramaId: drama.id,
    title: drama.title,
    coverUrl: isBare ? '' : `/media/samples/${drama.id}-cover.jpg`,
    introduction: drama.introduction,
    videoUrl: `/media/samples/${id === LOST_FILM ? 'lost' : film}.mp4`,
    dramaCount: drama.episodes,
    topics: isBare ? null : drama.tags.slice(0, 2),
    viewCount: drama.views,
    shareCount: Math.round(drama.views / 900),
    likeCount: Math.round(drama.views / 40) + Number(liked),
    collectCount: Math.round(drama.views / 70) + Number(collected),
    commentCount: 0,
    liked,
    collected,
    sort: episode,
    maxSort: drama.episodes,
    ...(newness(drama) && { tagName: '上新', tagColors: ['#FF7A45', '#FF4D6D'] }),
    ...(drama.views > 1_000_000 && { tagName: '热播', tagColors: ['#7D63E8', '#C294FF'] }),
  }
}
