import { expect, it, vi } from 'vitest'
import { leaveFullScreen } from './leaveFullScreen'

it.each([
  ['a browser', { fullscreenElement: {} }, []],
  ['an iPhone', {}, [{ webkitDisplayingFullscreen: false }, { webkitDisplayingFullscreen: true }]],
])('ends the full screen of %s', (_, screen, films) => {
  const exitFullscreen = vi.fn(async () => {})
  const players = films.map((film) => ({ ...film, webkitExitFullscreen: vi.fn() }))
  vi.stubGlobal('document', { ...screen, exitFullscreen, querySelectorAll: () => players })
  leaveFullScreen()
  const left = [exitFullscreen, ...players.map(({ webkitExitFullscreen }) => webkitExitFullscreen)]
  expect(left.map(({ mock }) => mock.calls.length)).toEqual(films.length ? [0, 0, 1] : [1])
})
