import { Owned } from '../Owned'
import type { World } from '../World'
import { dramas } from './seeds'

/** Somebody's own mark on a drama, with the episode that he was at. */
interface Mark {
  dramaId: string
  /** From 1. */
  episode: number
}

/** The short dramas, and what each person has watched, collected and liked. */
export class Dramas {
  readonly all = dramas
  readonly watched: Owned<Mark>
  readonly collected: Owned<Mark>
  readonly liked: Owned<Mark>

  constructor(world: World) {
    this.watched = new Owned(world)
    this.collected = new Owned(world)
    this.liked = new Owned(world)
  }
}
