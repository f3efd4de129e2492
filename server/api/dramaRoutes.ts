import * as z from 'zod/mini'
import type { Dramas } from '../world/dramas/Dramas'
import type { Drama } from '../world/dramas/seeds'
import { pageOf, paging } from './inputs'
import { route } from './route'

const list = (address: `${'GET' | 'POST'} /${string}`, kind: 'watched' | 'collected' | 'liked') =>
  route(address, z.object(paging), ({ user, input, world: { dramas } }) =>
    pageOf(
      dramas[kind].of(user.id).map(({ dramaId, episode }) => {
        const drama = dramas.all.find(({ id }) => id === dramaId)!
        return episodeView(drama, episode, user.id, dramas)
      }),
      input,
    ),
  )

export const dramaRoutes = [
  list('POST /app/drama/info/dramaViewList', 'watched'),
  list('GET /app/drama/info/dramaViewListV1', 'watched'),
  list('GET /app/drama/collect/page', 'collected'),
  list('GET /app/drama/liked/page', 'liked'),
]

/** An episode with its drama's own keys. */
function episodeView(drama: Drama, episode: number, userId: string, { collected, liked }: Dramas) {
  const isMarked = (marks: Dramas['liked']) =>
    marks.of(userId).some((mark) => mark.dramaId === drama.id && mark.episode === episode)
  return {
    id: `${drama.id}-${episode}`,
    dramaId: drama.id,
    title: drama.title,
    coverUrl: `/media/samples/${drama.sample}.jpg`,
    introduction: drama.introduction,
    videoUrl: `/media/samples/${drama.sample}.mp4`,
    dramaCount: drama.episodes,
    viewCount: drama.views,
    shareCount: Math.round(drama.views / 900),
    likeCount: Math.round(drama.views / 40),
    collectCount: Math.round(drama.views / 70),
    commentCount: 0,
    liked: isMarked(liked),
    collected: isMarked(collected),
    sort: episode,
    maxSort: drama.episodes,
  }
}
