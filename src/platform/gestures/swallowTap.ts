/** For a long press: until the next touch, the end of this one is no tap, and the phone opens no menu of its own. */
export function swallowTap() {
  const next = new AbortController()
  const swallow = (event: Event) => {
    event.preventDefault()
    event.stopPropagation()
  }
  for (const type of ['click', 'contextmenu'])
    addEventListener(type, swallow, { capture: true, signal: next.signal })
  addEventListener('pointerdown', () => next.abort(), { capture: true, once: true })
}
