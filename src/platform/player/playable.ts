import { isSafari } from '../device/isSafari'

const makers = { audio: () => new Audio(), video: () => document.createElement('video') }
type Kind = keyof typeof makers

/**
 * How many elements may be needed before the next tap: for a ring and a message's sound, and for a reel's three films.
 */
const WANTED: Record<Kind, number> = { audio: 2, video: 3 }
const spare: Record<Kind, HTMLMediaElement[]> = { audio: [], video: [] }
/** No tap has come since these were made. */
const locked = new Set<HTMLMediaElement>()

// In Safari an element may begin to sound only within five seconds after a tap, unless a tap has changed that very
// element: then it always may. So each tap changes all elements that are there, and makes some more. In other browsers
// one tap is enough for all elements.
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
