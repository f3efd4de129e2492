/*
 * Fakes the browser's permission and microphone calls to count how often the voice view asks.
 */
import { expect, it, vi } from 'vitest'
import { InputPanels } from './InputPanels'
import { TextEditing } from './TextEditing'

it('has the phone ask for the microphone before anybody speaks, and only once', async () => {
  let state = 'prompt'
  const getUserMedia = vi.fn(async () => {
    state = 'granted'
    return { getTracks: () => [] }
  })
  const query = vi.fn(async () => ({ state }))
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia }, permissions: { query } })
  const panels = new InputPanels(new TextEditing())
  // `close()` leaves the voice view open, so each round also resets `open`; otherwise the second
  // `toggleVoice()` would only focus the field.
  for (const times of [1, 2]) {
    panels.toggleVoice()
    await vi.waitUntil(() => query.mock.calls.length === times)
    panels.close()
    panels.open = null
  }
  expect(getUserMedia).toHaveBeenCalledTimes(1)
})
