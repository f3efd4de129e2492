import { expect, it, vi } from 'vitest'
import { watchTouch } from './watchTouch'

/** The finger's place on the screen, in pixels from above, at these moments. */
type Way = [type: 'touchstart' | 'touchmove' | 'touchend', y: number, ms: number][]

it.each<[string, Way, number[]]>([
  [
    'a flick of which a slow phone tells no move',
    [
      ['touchstart', 400, 0],
      ['touchend', 350, 60],
    ],
    [-1],
  ],
  [
    'a flick whose one move comes late',
    [
      ['touchstart', 400, 0],
      ['touchmove', 250, 80],
      ['touchend', 250, 80],
    ],
    [-1],
  ],
  [
    'a flick after a rest',
    [
      ['touchstart', 400, 0],
      ['touchmove', 370, 616],
      ['touchend', 340, 632],
    ],
    [-1],
  ],
  [
    'a flick downwards',
    [
      ['touchstart', 400, 0],
      ['touchmove', 430, 16],
      ['touchend', 460, 32],
    ],
    [1],
  ],
  [
    'a finger that rested',
    [
      ['touchstart', 400, 0],
      ['touchmove', 350, 60],
      ['touchend', 350, 200],
    ],
    [],
  ],
  [
    'a slow finger',
    [
      ['touchstart', 400, 0],
      ['touchmove', 395, 60],
      ['touchend', 390, 120],
    ],
    [],
  ],
])('hears %s', (_, way, flicks) => {
  const surface = new EventTarget()
  const onFlick = vi.fn()
  const end = watchTouch(surface as HTMLElement, { onFlick })
  for (const [type, clientY, timeStamp] of way) {
    const event = new Event(type)
    Object.defineProperty(event, 'timeStamp', { value: timeStamp })
    surface.dispatchEvent(Object.assign(event, { changedTouches: [{ clientX: 0, clientY }] }))
  }
  expect(onFlick.mock.calls.flat()).toEqual(flicks)
  end()
})
