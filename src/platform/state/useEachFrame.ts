import { autorun } from 'mobx'
import { useEffect, useRef, useState } from 'react'

/** What `read` finds in the state, drawn once a frame at most, however often it changes. */
export function useEachFrame<T>(read: () => T): T {
  const [value, show] = useState(read)
  const latest = useRef(read)
  latest.current = read
  useEffect(
    () => autorun(() => show(latest.current()), { scheduler: (run) => void requestAnimationFrame(run) }),
    [],
  )
  return value
}
