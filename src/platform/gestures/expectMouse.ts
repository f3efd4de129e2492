import { fetchAhead } from '../offline/fetchAhead'

/**
 * Loads the module that lets a mouse drag as a finger does. It is loaded when the first mouse moves: a phone never
 * needs it.
 */
export function expectMouse() {
  const first = new AbortController()
  addEventListener(
    'pointermove',
    ({ pointerType }) => {
      if (pointerType !== 'mouse') return
      first.abort()
      void fetchAhead(() => import('./mouse/followMouse')).then((module) => module?.followMouse())
    },
    { signal: first.signal, passive: true },
  )
}
