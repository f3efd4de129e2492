import { randomUUID } from 'node:crypto'
import { roomPhone } from '@tests/roomPhone'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { expect, it, vi } from 'vitest'
import { LoginSession } from '@/core/session/LoginSession'
import { find } from '@/platform/registry'
import { MeetingLog } from '../log/MeetingLog'
import { SignalLink, SignalLost } from './SignalLink'
import { Signalling } from './Signalling'
import { type SignalHandlers, signals } from './signals'

const ROOM = '8812'
const STREAM = { hasAudio: true, hasVideo: false, streamUrl: 'webrtc://host/live/8812_1001' }

/** A stay of the signed-in person in the room, which notes all signals, like "userJoined 1002". */
function begin() {
  const heard: string[] = []
  const handlers = Object.fromEntries(
    Object.keys(signals).map((action) => [
      action,
      ({ userId }: { userId?: string }) => heard.push(userId ? `${action} ${userId}` : action),
    ]),
  ) as SignalHandlers
  const life = new AbortController()
  const member = { roomId: ROOM, userId: '1001', stayId: randomUUID(), nickname: '小明', faceUrl: null }
  const room = new Signalling(member, handlers, life.signal)
  return { room, heard, leave: () => life.abort() }
}

async function enter() {
  const stay = begin()
  await stay.room.join()
  await vi.waitFor(() => expect(stay.heard).toContain('roomUsers'))
  return stay
}

const other = (userId: string) => roomPhone(userId, ROOM)

it('tells everybody in a room who comes, what they send and when they go', async () => {
  await signIn()
  const { room, heard, leave } = await enter()
  room.announce(STREAM)
  const hong = await other('1002')
  await hong.heard({ action: 'roomUsers', publishingUserIds: ['1001'] })
  hong.ask('stream/publish', { hasAudio: true, hasVideo: true })
  hong.ask('stream/update', { hasVideo: false })
  hong.close()
  await vi.waitFor(() =>
    expect(heard.slice(-4)).toEqual([
      'userJoined 1002',
      'streamPublished 1002',
      'streamUpdate 1002',
      'userLeft 1002',
    ]),
  )
  const gang = await other('1003')
  leave()
  await gang.heard({ action: 'userLeft', userId: '1001' })
  await vi.waitUntil(() => !room.isConnected)
  expect(() => room.endMeeting()).toThrow(SignalLost)
})

it('isn’t in a room that its user has left while the phone was still entering', async () => {
  await signIn()
  const { room, leave } = begin()
  const subscribe = vi.spyOn(SignalLink.prototype, 'subscribe')
  const entering = room.join()
  await vi.waitFor(() => expect(subscribe).toHaveBeenCalledTimes(2), { interval: 10 })
  leave()
  await entering
  const hong = await other('1002')
  expect(hong.messages).toMatchObject([{ action: 'roomUsers', users: [{ userId: '1002' }] }])
})

it('tries again where the service says nothing at first', async () => {
  await signIn()
  const { room, leave } = begin()
  const unheard = vi.spyOn(WebSocket.prototype, 'send').mockImplementation(() => {})
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const onTried = vi.fn()
  void room.join().then(onTried)
  await vi.waitFor(async () => {
    await vi.advanceTimersByTimeAsync(1000)
    expect(onTried).toHaveBeenCalled()
  })
  unheard.mockRestore()
  await vi.waitUntil(() => room.isConnected)
  vi.useRealTimers()
  leave()
})

it('comes back after a cut and says again what it sends', async () => {
  await signIn()
  const { room, leave } = await enter()
  room.announce(STREAM)
  server.switches.dropConnections()
  await vi.waitFor(() => expect(room.isConnected).toBe(false))
  room.announce({ ...STREAM, hasAudio: false })
  const hong = await other('1002')
  await vi.waitFor(() => expect(room.isConnected).toBe(true), 5000)
  await hong.heard({ action: 'streamPublished', userId: '1001', hasAudio: false })
  leave()
})

it('counts no command as done that a dead link has lost, and opens another link', async () => {
  await signIn()
  const { room, heard, leave } = await enter()
  const hong = await other('1002')
  const swallowed = vi.spyOn(SignalLink.prototype, 'send').mockImplementation(() => {})
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const transfer = expect(room.transferHost('1002')).rejects.toThrow(SignalLost)
  await vi.advanceTimersByTimeAsync(5000)
  await transfer
  expect(room.isConnected).toBe(false)
  swallowed.mockRestore()
  await vi.advanceTimersByTimeAsync(1000)
  vi.useRealTimers()
  await vi.waitFor(() => expect(room.isConnected).toBe(true), 5000)
  await room.transferHost('1002')
  expect(heard.at(-1)).toBe('hostTransferred')
  await hong.heard({ action: 'hostTransferred', newHostId: '1002' })
  leave()
})

it('notices by itself that its link is dead', async () => {
  await signIn()
  const { room, heard, leave } = await enter()
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  server.switches.dropConnections()
  await vi.waitUntil(() => !room.isConnected)
  await vi.waitUntil(() => room.isConnected)
  await vi.advanceTimersByTimeAsync(20_000)
  await vi.waitUntil(() => heard.includes('chatHistory'))
  const swallowed = vi.spyOn(SignalLink.prototype, 'send').mockImplementation(() => {})
  await vi.advanceTimersByTimeAsync(25_000)
  const isConnected = room.isConnected
  swallowed.mockRestore()
  vi.useRealTimers()
  leave()
  expect(isConnected).toBe(false)
})

it('keeps its link where something comes, though not what was asked for', async () => {
  await signIn()
  const { room, leave } = await enter()
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  server.switches.dropConnections()
  await vi.waitUntil(() => !room.isConnected)
  await vi.waitUntil(() => room.isConnected)
  const there = server.world.rooms.find(ROOM)!
  vi.spyOn(there, 'tellChat')
    .mockImplementationOnce(() => there.tellAll({ action: 'chatHistory', chatMessages: null }))
    .mockImplementation(() => there.tellAll({ action: 'somethingNew' }))
  const giveUp = vi.spyOn(SignalLink.prototype, 'giveUp')
  for (let seconds = 0; seconds < 60; seconds++) {
    await vi.advanceTimersByTimeAsync(1000)
    // Answers need no timer, but a moment.
    for (let turn = 0; turn < 20; turn++) await new Promise(setImmediate)
  }
  vi.useRealTimers()
  leave()
  expect(giveUp).not.toHaveBeenCalled()
  expect(room.isConnected).toBe(true)
})

it('is back in the room as soon as it can send again after a silence', async () => {
  await signIn()
  const { room, leave } = await enter()
  room.announce(STREAM)
  const hong = await other('1002')
  const swallowed = vi.spyOn(SignalLink.prototype, 'send').mockImplementation(() => {})
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  room.announce(null)
  await vi.advanceTimersByTimeAsync(5000)
  await hong.heard({ action: 'userLeft', userId: '1001' })
  swallowed.mockRestore()
  // From here on nothing ends the wait before the next attempt but the stream.
  vi.useRealTimers()
  room.announce(STREAM)
  await hong.heard({ action: 'streamPublished', userId: '1001' })
  leave()
})

it('enters with a new token where the server refuses the one that the phone thinks good', async () => {
  await signIn()
  server.world.sessions.expire()
  const { room, leave } = await enter()
  expect(room.isConnected).toBe(true)
  leave()
})

it('notes what was said and heard, but not the login', async () => {
  const log = vi.spyOn(MeetingLog, 'log')
  await signIn()
  const { leave } = await enter()
  leave()
  const lines = log.mock.calls.flat().join('\n')
  log.mockRestore()
  for (const event of ['joinRoom sent', 'action: roomUsers', 'leaveRoom sent']) expect(lines).toContain(event)
  expect(lines).not.toContain(find(LoginSession).token)
})

it('lets only the host and admins lead a room', async () => {
  await signIn()
  const { room, heard, leave } = await enter()
  const hong = await other('1002')
  hong.ask('room/mute', { muted: true, targetUserId: '1001' })
  hong.ask('room/setRole', { targetUserId: '1002', role: 'admin' })
  hong.ask('room/chat', { senderId: '1002', content: '你好' })
  await vi.waitFor(() => expect(heard.at(-1)).toBe('chatMessage'))
  expect(heard).not.toContain('muteUser 1001')

  room.setRole('1002', 'admin')
  await hong.heard({ action: 'roleChanged', targetUserId: '1002', role: 'admin' })
  hong.ask('room/mute', { muted: true, targetUserId: '1001' })
  await vi.waitFor(() => expect(heard).toContain('muteUser 1001'))

  // Nobody can send a signal in another person's name.
  hong.ask('room/end', { userId: '1001' })
  await hong.heard({ action: 'cut' })
  room.blacklistUser('1002')
  await (await other('1002')).heard({ action: 'joinRejected', reason: 'blacklisted' })
  leave()
})

it('lets a second phone of a user replace the first one, which has no say any more', async () => {
  await signIn()
  const { heard, leave } = await enter()
  const first = await other('1002')
  const second = await other('1002')
  await first.heard({ action: 'joinRejected', reason: 'elsewhere' })
  first.ask('room/leave')
  second.ask('room/chat', { content: '还在' })
  await vi.waitFor(() => expect(heard.at(-1)).toBe('chatMessage'))
  expect(heard).not.toContain('userLeft 1002')
  leave()
})
