/*
 * Checks the timing and arithmetic of the controls with fake timers and a player whose position
 * never changes, so each expected seek counts from 50,000 ms.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { VideoPlayer } from '@/platform/player'
import { durationLabel } from './durationLabel'
import { VideoControlsState } from './VideoControlsState'

const seek = vi.fn()
/** A hundred seconds long, at its middle. */
const player = { durationMs: 100_000, positionMs: 50_000, seek } as unknown as VideoPlayer
let controls: VideoControlsState

beforeEach(() => {
  vi.useFakeTimers()
  seek.mockClear()
  controls = new VideoControlsState(player)
  // Vitest runs a function returned from `beforeEach` after the test.
  return () => vi.useRealTimers()
})

it('shows the bars for three seconds, and for as long as the seek bar is held', () => {
  controls.tap(0.5, false)
  vi.advanceTimersByTime(2900)
  // Comes 100 ms before the bars would hide.
  controls.hold()
  vi.advanceTimersByTime(10_000)
  expect(controls.isShown).toBe(true)
  controls.hideLater()
  vi.advanceTimersByTime(3000)
  expect(controls.isShown).toBe(false)
})

it('moves ten seconds for each tap after a double tap on a side, all at once', () => {
  // The first tap only waits for a second; the other three add 10 seconds each.
  for (const _ of [1, 2, 3, 4]) {
    controls.tap(0.9, true)
    vi.advanceTimersByTime(200)
  }
  expect(controls.tapSeek?.seconds).toBe(30)
  // 200 of the 400 ms of waiting have already passed since the last tap, so the seek falls within
  // this step.
  vi.advanceTimersByTime(400)
  expect(seek.mock.calls).toEqual([[80_000]])
  vi.advanceTimersByTime(200)
  // The second tap cancelled the waiting single one, so the bars never came up.
  expect([controls.tapSeek, controls.isShown]).toEqual([null, false])
})

it('moves a tenth of the video with a swipe of 100 pixels, and stays at the last moment inside it', () => {
  controls.swipe(200)
  controls.swipe(300)
  expect(controls.swipeSeconds).toBe(10)
  // 700 pixels would mean 70 seconds and end at 120 of 100, so the 10 from before stay.
  controls.swipe(200 + 700)
  controls.endSwipe()
  expect(seek.mock.calls).toEqual([[60_000]])
  // A new swipe starts at its own first x; with 0 seconds it doesn't seek.
  controls.swipe(100)
  controls.endSwipe()
  expect(seek).toHaveBeenCalledOnce()
})

// Exactly an hour still counts in minutes; 90,000 seconds are a day and an hour.
it.each([
  [65, '01:05'],
  [3600, '60:00'],
  [3665, '01:01:05'],
  [90_000, '001:01:00:00'],
])('writes %i seconds as %s', (seconds, text) => expect(durationLabel(seconds * 1000)).toBe(text))
