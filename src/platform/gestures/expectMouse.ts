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
      import('./mouse/followMouse').then(
        ({ followMouse }) => followMouse(),
        (error) => console.warn('Following the mouse:', error),
      )
    },
    { signal: first.signal, passive: true },
  )
}
