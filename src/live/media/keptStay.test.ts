import { afterEach, expect, it, vi } from 'vitest'
import { tabNotes } from '@/platform/preferences/tabNotes'
import { account } from '@/platform/registry'
import { type FormerStay, keptStay } from './keptStay'

afterEach(() => {
  vi.useRealTimers()
  tabNotes.clear()
})

const stay: FormerStay = {
  args: { roomId: '8812' },
  stayId: 's1',
  hasAudio: true,
  hasVideo: false,
  cameraSide: 'back',
}

/** 小明 is in a meeting, and his page closes. */
function leaveDocument(signal = new AbortController().signal, left = stay) {
  const page = new EventTarget()
  vi.stubGlobal('addEventListener', page.addEventListener.bind(page))
  account.change('1001')
  keptStay.keep('meeting', () => left, signal)
  expect(keptStay.kind).toBeUndefined()
  page.dispatchEvent(new Event('pagehide'))
}

it('leads back into the room once', () => {
  leaveDocument()
  expect([keptStay.kind, keptStay.take('call')]).toEqual(['meeting', null])
  expect(keptStay.take('meeting')).toMatchObject(stay)
  expect([keptStay.kind, keptStay.take('meeting')]).toEqual([undefined, null])
})

it('leads back also from a version that kept neither the camera’s side nor the stay’s name', () => {
  const { cameraSide: _, stayId: __, ...former } = stay
  leaveDocument(undefined, former as FormerStay)
  expect(keptStay.take('meeting')).toMatchObject(former)
})

it.each<[string, () => void]>([
  ['somebody else has signed in', () => account.change('1002')],
  ['nobody is signed in', () => account.change('')],
  ['it was long ago', () => vi.useFakeTimers({ now: Date.now() + 60_000 })],
])('leads nowhere when %s', (_, happens) => {
  leaveDocument()
  happens()
  expect([keptStay.kind, keptStay.take('meeting')]).toEqual([undefined, null])
})

it('leads nowhere when the stay was over before', () => {
  leaveDocument(AbortSignal.abort())
  expect(keptStay.kind).toBeUndefined()
})
