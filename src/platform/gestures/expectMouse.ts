/** A phone never needs what makes a mouse do as a finger does: it is fetched when the first mouse moves. */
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
