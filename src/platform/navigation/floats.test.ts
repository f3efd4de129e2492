import { expect, it, vi } from 'vitest'
import { float, floatPage, floats } from './floats'
import { nav } from './Navigator'
import { route } from './routes'

it('floats as long as its owner lives, and holds the back key meanwhile', () => {
  const owner = new AbortController()
  const onBack = vi.fn()
  float('来电', { signal: owner.signal, aboveDialogs: true, onBack })
  expect(floats.shown).toMatchObject([{ view: '来电', aboveDialogs: true }])
  expect(nav.userBack()).toBe(false)
  expect(onBack).toHaveBeenCalledOnce()

  owner.abort()
  expect(floats.shown).toEqual([])
  expect(nav.holds).toEqual([])
  float('来电', { signal: owner.signal })
  expect(floats.shown).toEqual([])
})

it('opens a page above all others until its owner or the back key closes it', () => {
  nav.configure({ routes: { '/': route(async () => ({})) }, home: '/' })
  for (const close of [(owner: AbortController) => owner.abort(), () => nav.userBack()]) {
    const owner = new AbortController()
    floatPage('/', undefined, owner.signal)
    expect([nav.isCovered, floats.shown.length]).toEqual([true, 1])
    close(owner)
    expect([nav.isCovered, floats.shown.length]).toEqual([false, 0])
  }
})
