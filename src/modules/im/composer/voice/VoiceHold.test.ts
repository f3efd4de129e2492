/*
 * Drives a `VoiceHold` without a microphone or a real screen. A plain `EventTarget` receives the
 * global pointer listeners, and the mocked `Recording.start` returns a promise that a test settles
 * through `answerPrompt`. `press` brings the hold to a running recording, `touch` sends the later
 * pointer events, and `onEnd` collects the results in `ends`. The state is rebuilt before each
 * test, and aborting `life` afterwards ends a hold that is still open.
 */
import type { PointerEvent } from 'react'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { nav, route } from '@/platform/navigation'
import { Recording } from '@/platform/recorder/Recording'
import { VoiceHold, type VoiceRecordZone } from './VoiceHold'

let screen: EventTarget
let life: AbortController
let hold: VoiceHold
let ends: [VoiceRecordZone, seconds: number | undefined][]
let recording: Recording
let answerPrompt: (error?: Error) => void

beforeEach(() => {
  screen = new EventTarget()
  vi.stubGlobal('addEventListener', screen.addEventListener.bind(screen))
  nav.configure({ routes: { '/': route(async () => ({})) }, home: '/' })
  nav.restore([{ name: '/' }])
  life = new AbortController()
  ends = []
  recording = { seconds: 3, amplitude: -10 } as Recording
  vi.spyOn(Recording, 'start').mockReturnValue(
    new Promise((resolve, reject) => {
      answerPrompt = (error) => (error ? reject(error) : resolve(recording))
    }),
  )
  hold = new VoiceHold({
    signal: life.signal,
    overlay: () => null,
    levels: { everyMs: 10, count: 2 },
    zoneAt: ({ y }) => (y < 0 ? 'cancel' : 'send'),
    onEnd: (zone, recorded) => void ends.push([zone, recorded?.seconds]),
  })
  return () => life.abort()
})

/**
 * `VoiceHold` stops a recording only by aborting the signal it gave to `start`, so the latest
 * signal tells whether it still runs.
 */
const isRecording = () => !vi.mocked(Recording.start).mock.lastCall![0].aborted

const touch = (type: string, pointerId = 1, clientY = 0) =>
  screen.dispatchEvent(Object.assign(new Event(type), { pointerId, clientX: 0, clientY }))

async function press({ isAllowed = true } = {}) {
  const currentTarget = { setPointerCapture: vi.fn() }
  hold.onPointerDown({
    currentTarget,
    pointerId: 1,
    button: 0,
    clientX: 0,
    clientY: 0,
  } as never as PointerEvent)
  // The hold begins in a timer even without a delay, so the zone is still null right after the
  // press.
  await vi.waitFor(() => expect(hold.zone).toBe('send'))
  if (!isAllowed) return
  answerPrompt()
  await vi.waitFor(() => expect(hold.levels).toEqual([-10, -10]))
}

it('records as long as the finger that began it stays, wherever it goes', async () => {
  await press()
  expect([isRecording(), hold.seconds]).toEqual([true, 3])
  touch('pointerup', 2)
  touch('pointermove', 1, -5)
  expect([hold.zone, ends]).toEqual(['cancel', []])
  // The finger lets go at y = 0, and `pointerup` moves before it ends, so the zone goes from
  // cancel back to send.
  touch('pointerup')
  expect([hold.zone, ends]).toEqual([null, [['send', 3]]])
  expect(isRecording()).toBe(false)
})

// The options name no `interrupted` zone, so an interruption uses the current one, which is send.
it.each([
  ['the phone takes the finger away', () => touch('pointercancel')],
  ['a dialog comes up', () => void nav.show(() => null)],
  ['a call comes in', () => void nav.holdBack(() => {})],
  [
    'another application comes in front',
    () => {
      lifecycle.isInFront = false
      lifecycle.isInFront = true
    },
  ],
  ['a minute is full', () => void Object.assign(recording, { seconds: 60 })],
])('ends as if let go when %s', async (_, interrupt) => {
  await press()
  interrupt()
  await vi.waitFor(() => expect(ends).toEqual([['send', recording.seconds]]))
  // The finger leaves after the end, which must not run `onEnd` a second time.
  touch('pointerup')
  expect(ends).toHaveLength(1)
  expect(isRecording()).toBe(false)
})

it('comes to nothing when its page closes', async () => {
  await press()
  life.abort()
  // `onEnd` doesn't run once the owner's signal has aborted, so nothing is collected.
  expect([hold.zone, ends]).toEqual([null, []])
  expect(isRecording()).toBe(false)
})

it('waits for no answer to the phone’s question once the finger has left', async () => {
  await press({ isAllowed: false })
  touch('pointerup')
  // The zone is set before the microphone answers, so `onEnd` runs even here, but with a null
  // recording.
  expect([isRecording(), ends]).toEqual([false, [['send', undefined]]])
  answerPrompt()
  await Promise.resolve()
  expect(hold.zone).toBeNull()
})

it.each([
  ['NotFoundError', () => feedback.shown?.text, '录音启动失败'],
  ['NotAllowedError', () => nav.top?.kind, 'dialog'],
])('says why nothing is recorded: %s', async (name, shown, expected) => {
  await press({ isAllowed: false })
  // The error's name alone decides between the dialog and the toast.
  answerPrompt(new DOMException('', name))
  await vi.waitFor(() => expect(shown()).toBe(expected))
  expect(ends).toEqual([['cancel', undefined]])
})
