import { observable } from 'mobx'
import { onTestFinished, vi } from 'vitest'
import type { FormerStay } from '@/live/media/keptStay'
import { LocalMedia } from '@/live/media/LocalMedia'
import { type Joining, RoomStay } from '@/live/media/RoomStay'
import type { SignalHandlers } from '@/live/signalling/signals'
import { enterRoom } from '@/modules/meeting/room/enterRoom'
import type { MeetingRoomArgs } from '@/modules/meeting/room/MeetingRoomArgs'
import { permissions } from '@/platform/permissions'
import { fakeDevices } from './fakeDevices'

export class Screen {
  @observable accessor isOn = false
  start = vi.fn(async () => {
    this.isOn = true
  })
  stop = vi.fn(async () => {
    this.isOn = false
  })
}

type Told<Action extends keyof SignalHandlers> = Partial<Parameters<SignalHandlers[Action] & {}>[0]>

/**
 * Puts 小明 (1001) into a running meeting, without a network: the test plays the server with `tell`, and finds the
 * application's requests in `asked`. 小红 (1002) is in the room too. 小明 is the host unless `args` name another one. With
 * `former` they come back after a reload. A `muting` that holds is told before the list of people, as the server does.
 */
export async function scriptedMeeting(
  args: Partial<MeetingRoomArgs> = {},
  former?: FormerStay | null,
  muting?: Told<'muteUser'>,
) {
  const life = new AbortController()
  let handlers: SignalHandlers = {}
  const asked: unknown[][] = []
  const link = observable({ isConnected: true, isPublishing: false })
  const signalling = new Proxy(link, {
    get: (_, name) =>
      name === 'isConnected' ? link.isConnected : (...given: unknown[]) => void asked.push([name, ...given]),
  })
  fakeDevices()
  const local = new LocalMedia(life.signal, async () => {})
  const stay = {
    signal: life.signal,
    signalling,
    local,
    screen: new Screen(),
    hearLevels: vi.fn(),
    remoteUsers: observable.map<string, { receivesVideo: boolean }>([], { deep: false }),
    get isPublishing() {
      return link.isPublishing
    },
    startPublish: vi.fn(async () => {
      link.isPublishing = true
    }),
    subscribe(id: string, receivesVideo: boolean) {
      this.remoteUsers.set(id, { receivesVideo })
    },
    unsubscribe(id: string) {
      this.remoteUsers.delete(id)
    },
  }
  vi.spyOn(permissions, 'status').mockResolvedValue('granted')
  vi.spyOn(RoomStay, 'join').mockImplementation(async (joining: Joining) => {
    handlers = joining.handlers
    joining.signal.addEventListener('abort', () => life.abort())
    return stay as unknown as RoomStay
  })
  const meeting = { roomId: '88120', roomTitle: '周会', userId: '1001', userName: '小明', meetingId: 'm1' }
  const room = enterRoom({ ...meeting, ...args }, former)
  // The meeting's page isn't open in these tests, but the meeting behaves as if it were.
  room.state.isMinimized = false
  onTestFinished(() => room.finish())
  await vi.waitUntil(() => room.stay)

  /** Plays a signal from the server. Fields that are left out are null. */
  const tell = <Action extends keyof SignalHandlers>(action: Action, told: Told<Action>) => {
    const signal = new Proxy(told, { get: (fields, name) => Reflect.get(fields, name) ?? null })
    ;(handlers[action] as ((signal: unknown) => void) | undefined)?.(signal)
  }
  if (muting) tell('muteUser', muting)
  tell('roomUsers', {
    users: [somebody('1001', '小明'), somebody('1002', '小红')],
    publishingUserIds: ['1002'],
  })
  await vi.waitUntil(() => room.state.isConnected)
  asked.length = 0
  return { room, state: room.state, stay, local, link, asked, tell }
}

export const somebody = (userId: string, nickname: string) => ({
  userId,
  nickname,
  faceUrl: null,
  hasAudio: null,
  hasVideo: null,
  streamType: null,
  role: null,
  chatMuted: false,
})
