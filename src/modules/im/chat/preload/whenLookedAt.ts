/** What only passes by isn't looked at. */
const SETTLING_MS = 500
const VISIBLE_PART = 0.1

/** Does something once a view has stood on the screen for a moment. Gives the undo. */
export function whenLookedAt(view: Element, act: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined
  const observer = new IntersectionObserver(
    (entries) => {
      clearTimeout(timer)
      if (entries.at(-1)!.isIntersecting) timer = setTimeout(act, SETTLING_MS)
    },
    { threshold: VISIBLE_PART },
  )
  observer.observe(view)
  return () => {
    clearTimeout(timer)
    observer.disconnect()
  }
}
