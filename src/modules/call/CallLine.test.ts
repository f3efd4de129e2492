import { expect, it, vi } from 'vitest'
import type { Call } from '@/live/calls/Call'
import type { RoomStay } from '@/live/media/RoomStay'
import type { MeetingSignalUser } from '@/live/signalling/signals'
import { CallLine } from './CallLine'

vi.useFakeTimers()

type Line = Awaited<ReturnType<typeof connectedLine>>

/** 小红 (1002) is in the call's room and sends sound and picture. */
async function connectedLine() {
  const life = new AbortController()
  const call = {
    peerID: '1002',
    isVideo: true,
    isFailing: false,
    isUnsure: true,
    lose: vi.fn(() => life.abort()),
  }
  const line = new CallLine(call as unknown as Call)
  let packets = 0
  const signs = { ofPeer: true, ofOwn: true }
  const stay = {
    signal: life.signal,
    signalling: { isConnected: true },
    get isPublishing() {
      return signs.ofOwn
    },
    enter: async () => {},
    startPublish: async () => {},
    subscribe: async () => {},
    countPackets: async () => (signs.ofPeer ? ++packets : packets),
  }
  const tell = (
    action: 'streamPublished' | 'streamUpdate' | 'userLeft',
    hasAudio: boolean,
    hasVideo: boolean,
  ) => line.handlers[action]?.({ userId: '1002', hasAudio, hasVideo } as MeetingSignalUser)
  await line.connect(stay as unknown as RoomStay)
  tell('streamPublished', true, true)
  await vi.advanceTimersByTimeAsync(10_000)
  return { call, signs, tell }
}

it('knows after a reload that the call goes on, as soon as the other person sends', async () => {
  const { call } = await connectedLine()
  expect(call.isUnsure).toBe(false)
  call.lose()
})

it.each<[string, number, boolean, (line: Line) => unknown]>([
  ['nothing is wrong', 300, false, () => {}],
  ['the other phone has gone', 12, false, ({ signs }) => Object.assign(signs, { ofPeer: false })],
  ['the other phone has gone', 22, true, ({ signs }) => Object.assign(signs, { ofPeer: false })],
  ['nothing gets out of the own phone', 22, true, ({ signs }) => Object.assign(signs, { ofOwn: false })],
  [
    'the other person has no microphone and turns the camera off',
    300,
    false,
    ({ signs, tell }) => {
      signs.ofPeer = false
      tell('streamUpdate', false, false)
    },
  ],
  [
    'they have done so, and leave',
    22,
    true,
    ({ signs, tell }) => {
      signs.ofPeer = false
      tell('streamUpdate', false, false)
      tell('userLeft', false, false)
    },
  ],
  [
    'they have muted themselves, and their phone goes',
    22,
    true,
    async ({ signs, tell }) => {
      tell('streamUpdate', false, false)
      await vi.advanceTimersByTimeAsync(4000)
      signs.ofPeer = false
    },
  ],
])('when %s, the call is lost within %i s: %s', async (_, seconds, isLost, happens) => {
  const line = await connectedLine()
  await happens(line)
  await vi.advanceTimersByTimeAsync(seconds * 1000)
  expect(line.call.lose).toHaveBeenCalledTimes(isLost ? 1 : 0)
  line.call.lose()
})
