import { rest } from '../gestures/rest'

/** Browsers forget a picture that nobody refers to. */
const held: HTMLImageElement[] = []

/** Drawings that a page shows all at once are read before, while nothing moves: each takes a slow phone 10 ms. */
export async function readAhead(pictures: string[]) {
  for (const src of pictures) {
    await rest()
    held.push(Object.assign(new Image(), { src }))
  }
}
