import { Owned } from '../Owned'
import { Refusal } from '../Refusal'
import type { World } from '../World'
import { categories, type Drama, dramas } from './seeds'

/** Somebody's own mark on a drama, with the episode that it is about. */
interface Mark {
  dramaId: string
  /** The episode's number, from 1. */
  episode: number
}
export type MarkKind = 'watched' | 'collected' | 'liked'

/** The short dramas, and what each person has watched, collected and liked. */
export class Dramas {
  readonly all: Drama[] = [...dramas]
  readonly categories = categories
  readonly watched: Owned<Mark>
  readonly collected: Owned<Mark>
  readonly liked: Owned<Mark>

  constructor(world: World) {
    this.watched = new Owned(world)
    this.collected = new Owned(world)
    this.liked = new Owned(world)
  }

  get(id: string): Drama {
    const drama = this.all.find((one) => one.id === id)
    if (!drama) throw new Refusal('短剧不存在')
    return drama
  }

  /** The dramas that meet all of these conditions. */
  meeting(tags: string[]): Drama[] {
    return this.all.filter((drama) => tags.every((tag) => drama.tags.includes(tag)))
  }

  isMarked(kind: MarkKind, userId: string | undefined, { dramaId, episode }: Mark): boolean {
    return this[kind].of(userId ?? '').some((mark) => mark.dramaId === dramaId && mark.episode === episode)
  }

  /** Answers whether it is marked now. */
  toggle(kind: MarkKind, userId: string, { dramaId, episode }: Mark): boolean {
    const marks = this[kind]
    const former = marks.of(userId).find((mark) => mark.dramaId === dramaId && mark.episode === episode)
    if (former) marks.remove(userId, former.id)
    else marks.add(userId, { dramaId, episode })
    return !former
  }

  /** The history has each drama once, with the episode that somebody watched last. */
  watch(userId: string, mark: Mark) {
    const former = this.watched.of(userId).find(({ dramaId }) => dramaId === mark.dramaId)
    if (former) this.watched.remove(userId, former.id)
    this.watched.add(userId, mark)
  }
}
