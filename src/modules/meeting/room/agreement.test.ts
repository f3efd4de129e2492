import { fakeDevices } from '@tests/fakeDevices'
import { meetingPlan } from '@tests/meetingPlan'
import { numbersFrom } from '@tests/numbersFrom'
import { Screen } from '@tests/scriptedMeeting'
import { server } from '@tests/server'
import { observable, reaction } from 'mobx'
import { expect, it, vi } from 'vitest'
import * as z from 'zod/mini'
import { LocalMedia } from '@/live/media/LocalMedia'
import { type Joining, RoomStay } from '@/live/media/RoomStay'
import { type SignalHandlers, signals } from '@/live/signalling/signals'
import { phoneLine } from '@/platform/lifecycle/phoneLine'
import { permissions } from '@/platform/permissions'
import { commandAt } from '../../../../server/meeting/commands'
import type { Seat } from '../../../../server/world/meetings/Room'
import { MeetingRoomController } from './MeetingRoomController'
import '@tests/application'

const ROOM = '7001'
const STEPS = 400

/** Lets everything happen that a step has set off. */
const settle = () => new Promise(setImmediate)

/** A phone with the application's meeting, linked to the server's room directly. What it says or hears can get lost. */
class Phone {
  meeting?: MeetingRoomController
  isSilent = false
  private joining?: Joining
  private seat?: Seat
  private local?: LocalMedia
  private screen = new Screen()
  private link = observable({ isConnected: false, isPublishing: false })

  constructor(readonly userId: string) {}

  enter() {
    const names = { roomTitle: '周会', userName: this.userId }
    this.meeting = new MeetingRoomController({
      roomId: ROOM,
      userId: this.userId,
      creatorId: '1001',
      ...names,
    })
    this.meeting.signal.addEventListener('abort', () => this.leave())
    void this.meeting.enter()
  }

  /** Stands in for `RoomStay.join`. */
  join(joining: Joining): RoomStay {
    this.joining = joining
    this.local = new LocalMedia(joining.signal, async () => {})
    this.screen = new Screen()
    this.link = observable({ isConnected: false, isPublishing: false })
    const { local, screen, link } = this
    const { signal } = joining
    const stay = {
      signal,
      local,
      screen,
      signalling: Object.assign(link, { getChatHistory() {} }),
      remoteUsers: new Map(),
      hearLevels() {},
      subscribe() {},
      unsubscribe() {},
      get isPublishing() {
        return link.isPublishing
      },
      startPublish: async () => {
        link.isPublishing = true
        this.say('stream/publish', this.stream)
      },
    }
    reaction(
      () => [local.hasAudio, screen.isOn],
      () => link.isPublishing && this.say('stream/update', this.stream),
      { signal },
    )
    setImmediate(() => this.connect())
    return stay as unknown as RoomStay
  }

  say(path: string, body: object = {}) {
    const room = server.world.rooms.find(ROOM)
    if (!this.isSilent && room?.seats(this.userId, this.seat))
      commandAt(`/app/${path}`)!(room, this.userId, body)
  }

  /** Nothing comes through any more. The server may notice it, or not before the phone is back. */
  fallSilent(isNoticed: boolean) {
    this.isSilent = true
    if (isNoticed) server.world.rooms.find(ROOM)!.lose(this.userId, this.seat!)
  }

  comeBack() {
    this.isSilent = false
    this.link.isConnected = false
    if (this.meeting) this.connect()
  }

  /** Who is there in the eyes of this phone, and as what. */
  get view() {
    const { onlineUsers, host, currentSharerId } = this.meeting!.state
    return onlineUsers
      .map((user) => {
        const { userId, isAdmin, isChatMuted, hasAudio } = user
        const role = user === host ? 'host' : isAdmin ? 'admin' : 'guest'
        return { userId, role, isChatMuted, hasAudio, isSharing: userId === currentSharerId }
      })
      .sort((one, other) => (one.userId < other.userId ? -1 : 1))
  }

  get isHeard() {
    return this.local!.hasAudio
  }

  get isSharing() {
    return this.screen.isOn
  }

  private get stream() {
    const streamType = this.screen.isOn ? 'screen' : 'camera'
    return { hasAudio: this.isHeard, hasVideo: this.screen.isOn, streamType }
  }

  private connect() {
    const { userId, joining, link } = this
    if (!joining || joining.signal.aborted || this.isSilent) return
    const hear = (message: object) => {
      if (this.isSilent || this.seat !== seat || joining.signal.aborted) return
      const action = Reflect.get(message, 'action') as keyof SignalHandlers
      const signal = z.parse(signals[action] as z.ZodMiniType, message)
      if (action === 'screenShareForceStop' && Reflect.get(message, 'forcedStopUserId') === userId)
        void this.screen.stop()
      ;(joining.handlers[action] as ((signal: unknown) => void) | undefined)?.(signal)
    }
    // Signals come one after another, never while another one is at work.
    const later = (message: object) => void setImmediate(() => hear(structuredClone(message)))
    const seat = { tell: later, tellAsAll: later }
    this.seat = seat
    link.isConnected = true
    server.world.rooms.open(ROOM).join({ userId, nickname: userId, stayId: joining.stayId, seat })
    if (link.isPublishing) this.say('stream/publish', this.stream)
  }

  private leave() {
    this.say('room/leave')
    this.meeting = undefined
  }
}

it.each([1, 2, 3, 4, 5])(
  'looks the same to everybody in the end, whatever has happened (%i)',
  async (seed) => {
    const next = numbersFrom(seed)
    const pick = <T>(from: T[]): T | undefined => from[Math.floor(next() * from.length)]
    server.world.meetings.add({ id: '1001' }, meetingPlan(server.world))
    fakeDevices()
    vi.spyOn(permissions, 'status').mockResolvedValue('granted')
    // Each phone has a line of its own.
    vi.spyOn(phoneLine, 'take').mockReturnValue(true)
    const phones = ['1001', '1002', '1003', '1004', '1005', '1006'].map((userId) => new Phone(userId))
    vi.spyOn(RoomStay, 'join').mockImplementation(async (joining) =>
      phones.find(({ userId }) => userId === joining.userId)!.join(joining),
    )
    const lead = (phone: Phone) => {
      const target = pick(phone.meeting!.state.onlineUsers.filter(({ userId }) => userId !== phone.userId))
      if (!target || !phone.meeting!.state.isHostOrAdmin) return
      const { userId: targetUserId, hasAudio, isChatMuted, isAdmin } = target
      const [path, body] = pick<[string, object]>([
        ['room/mute', { muted: hasAudio, targetUserId }],
        ['room/mute', { muted: true }],
        ['room/mute', { muted: false }],
        ['room/chatMute', { targetUserId, chatMuted: !isChatMuted }],
        ['room/remove', { targetUserId }],
        ['room/setRole', { targetUserId, role: isAdmin ? 'guest' : 'admin' }],
        ['room/transferHost', { newHostId: targetUserId }],
      ])!
      phone.say(path, body)
    }
    const deeds: ((phone: Phone) => unknown)[] = [
      lead,
      lead,
      lead,
      ({ meeting }) => meeting!.media.toggleMute(),
      ({ meeting }) => meeting!.media.toggleScreenShare(),
      ({ meeting }) => meeting!.finish(),
      (phone) => phone.fallSilent(next() < 0.5),
    ]
    for (let step = 0; step < STEPS; step++) {
      const phone = pick(phones)!
      if (phone.isSilent) phone.comeBack()
      else if (phone.meeting) pick(deeds)!(phone)
      else phone.enter()
      for (let turn = 0; turn < 4; turn++) await settle()
    }
    for (const phone of phones) if (phone.isSilent) phone.comeBack()
    for (let turn = 0; turn < 10; turn++) await settle()
    server.world.clock.move(60_000)
    for (let turn = 0; turn < 10; turn++) await settle()

    const there = phones.filter(({ meeting }) => meeting)
    const room = server.world.rooms.find(ROOM)!
    const truth = there.map(({ userId, isHeard, isSharing, meeting }) => ({
      userId,
      role: room.roleOf(userId),
      isChatMuted: meeting!.state.me.isChatMuted,
      hasAudio: isHeard,
      isSharing,
    }))
    expect(room.participants.map(({ userId }) => userId).sort()).toEqual(there.map(({ userId }) => userId))
    for (const phone of there) expect(phone.view, `as ${phone.userId} sees it`).toEqual(truth)
    expect(truth.map(({ role }) => role)).toContain('host')
    for (const { meeting } of there) meeting!.finish()
  },
)
