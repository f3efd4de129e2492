import { reaction } from 'mobx'
import type { VirtualizerHandle } from 'virtua'

/** The list stops following the film for this long after the user has scrolled it. */
const LEFT_ALONE_MS = 3000
/** The list scrolls smoothly over this many rows at most. A longer way would lead over rows that aren't drawn yet. */
const GLIDE_ROWS = 10

/**
 * Keeps the sentence that is being said in the middle of the list, unless the user has just scrolled. Returns a
 * function that ends this.
 */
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
  // After a flick the list goes on scrolling without the finger. That counts as scrolling by the user.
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
