import { idle } from '../time/idle'

/** They stay read as long as somebody holds them. */
const held: HTMLImageElement[] = []

/** Drawings that a page shows all at once are read before, while nothing else happens: each takes a slow phone 10 ms. */
export async function readAhead(pictures: string[]) {
  for (const src of pictures) {
    await idle()
    held.push(Object.assign(new Image(), { src }))
  }
}
