import { reaction } from 'mobx'
import type { VirtualizerHandle } from 'virtua'

/** So long after he has moved the list whoever reads elsewhere is left there. */
const LEFT_ALONE_MS = 3000
/** A longer way isn't glided: the rows on it have yet to be drawn. */
const GLIDE_ROWS = 10

/** Keeps the sentence that is heard in the middle of its list, unless somebody moves the list himself. Gives the undo. */
export function followSpeech(
  scroller: HTMLElement,
  list: VirtualizerHandle,
  heard: () => number,
): () => void {
  const life = new AbortController()
  const options = { signal: life.signal, passive: true }
  let movedAt = Number.NEGATIVE_INFINITY
  const isLeftAlone = () => performance.now() - movedAt < LEFT_ALONE_MS
  const leaveAlone = () => {
    movedAt = performance.now()
  }
  for (const event of ['touchstart', 'touchmove', 'wheel'])
    scroller.addEventListener(event, leaveAlone, options)
  // A list that was flicked moves on after the finger has gone.
  scroller.addEventListener('scroll', () => isLeftAlone() && leaveAlone(), options)

  const show = (index: number, smooth: boolean) => list.scrollToIndex(index, { align: 'center', smooth })
  if (heard() >= 0) show(heard(), false)
  reaction(
    heard,
    (index, before) => {
      if (!isLeftAlone()) show(index, Math.abs(index - before) <= GLIDE_ROWS)
    },
    options,
  )
  return () => life.abort()
}
