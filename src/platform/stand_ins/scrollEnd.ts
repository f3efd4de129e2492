/** Nothing has moved for so long: it has come to rest. */
const REST_MS = 100

const timers = new Map<EventTarget, ReturnType<typeof setTimeout>>()
let fingers = 0

const countFingers = ({ touches }: TouchEvent) => {
  fingers = touches.length
}

/** As the browsers do that have the event, it waits until nobody holds what has moved. */
function expectRest(target: EventTarget) {
  clearTimeout(timers.get(target))
  const timer = setTimeout(() => {
    if (fingers) return expectRest(target)
    timers.delete(target)
    target.dispatchEvent(new Event('scrollend', { bubbles: target === document }))
  }, REST_MS)
  timers.set(target, timer)
}

addEventListener('scroll', ({ target }) => expectRest(target!), { capture: true, passive: true })
addEventListener(
  'touchstart',
  (event) => {
    countFingers(event)
    // Of an element that has left the page meanwhile nobody else hears when the finger is lifted.
    for (const type of ['touchend', 'touchcancel'])
      event.target!.addEventListener(type, countFingers as EventListener)
  },
  { capture: true, passive: true },
)

export {}
