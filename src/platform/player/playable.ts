import { isSafari } from '../device/isSafari'

const makers = { audio: () => new Audio(), video: () => document.createElement('video') }
type Kind = keyof typeof makers

/** So many may begin before the next tap: a ring and the sound of a message, and the three films of a reel. */
const WANTED: Record<Kind, number> = { audio: 2, video: 3 }
const spare: Record<Kind, HTMLMediaElement[]> = { audio: [], video: [] }
/** No tap has come since these were made. */
const locked = new Set<HTMLMediaElement>()

// Safari lets an element sound only within five seconds after a tap, unless a tap has changed that element: then for good.
// So each tap changes those that are there, and some more. Elsewhere one tap anywhere is enough for all of them.
if (isSafari()) addEventListener('click', unlock, { capture: true })

function unlock() {
  for (const kind of ['audio', 'video'] as const)
    while (spare[kind].length < WANTED[kind]) spare[kind].push(create(kind))
  for (const element of locked) {
    element.muted = !element.muted
    element.muted = !element.muted
  }
  locked.clear()
}

function create(kind: Kind) {
  const element = makers[kind]()
  if (isSafari()) locked.add(element)
  return element
}

/** An element that may sound at any time once the user has tapped something. */
export const playable = <K extends Kind>(kind: K) =>
  (spare[kind].pop() ?? create(kind)) as ReturnType<(typeof makers)[K]>
