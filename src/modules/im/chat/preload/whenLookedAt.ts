/** Views that only scroll past don't count. */
const SETTLING_MS = 500
const VISIBLE_PART = 0.1

/** Runs `act` once a view has been visible for a moment. Returns a function that calls it off. */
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
