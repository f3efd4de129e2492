/*
 * Runs requestPermission against a stubbed navigator and answers its dialogs through nav. The
 * stub's camera request and its permission query share one state, so what the user answers to the
 * first shows in the second. The table of cases also counts the camera requests and checks that no
 * dialog stays open.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { nav } from '@/platform/navigation'
import { requestPermission } from './requestPermission'

type State = 'granted' | 'denied' | 'prompt'

/** A browser whose user gives these answers, one after the other, when asked for the camera. */
function browser(state: State, ...answers: State[]) {
  const getUserMedia = vi.fn(async () => {
    // 'prompt' as an answer is a plain refusal: the request fails, but the state isn't 'denied',
    // so the camera is asked for once more.
    state = answers.shift()!
    if (state !== 'granted') throw Object.assign(new Error('No'), { name: 'NotAllowedError' })
    return { getTracks: () => [] }
  })
  vi.stubGlobal('navigator', {
    mediaDevices: { getUserMedia },
    permissions: { query: async () => ({ state }) },
  })
  return getUserMedia
}
afterEach(() => vi.unstubAllGlobals())

/** Answers each dialog that comes up. */
async function answerDialogs(...answers: boolean[]) {
  for (const answer of answers) {
    await vi.waitFor(() => expect(nav.top).toBeDefined())
    nav.back(answer)
  }
}

it.each<[string, State, State[], boolean[], boolean]>([
  ['goes on at once with what is granted', 'granted', [], [], true],
  ['explains, asks and goes on', 'prompt', ['granted'], [true], true],
  ['never asks whom the reason does not convince', 'prompt', [], [false], false],
  ['asks once more after a plain refusal', 'prompt', ['prompt', 'granted'], [true], true],
  ['says where to allow what was refused for good', 'prompt', ['denied'], [true, false], false],
])('%s', async (_, state, answers, dialogs, expected) => {
  const getUserMedia = browser(state, ...answers)
  // Both run together, since the request waits for its dialogs: awaiting it first would never end.
  const [isGranted] = await Promise.all([requestPermission('camera'), answerDialogs(...dialogs)])
  expect(isGranted).toBe(expected)
  expect(getUserMedia).toHaveBeenCalledTimes(answers.length)
  expect(nav.top).toBeUndefined()
})

it('refuses what nothing explains, without a question', async () => {
  vi.stubGlobal('isSecureContext', true)
  browser('prompt')
  // permissionReasons has no entry for location, so the error is thrown and caught before a dialog
  // opens.
  expect(await requestPermission('location')).toBe(false)
})
