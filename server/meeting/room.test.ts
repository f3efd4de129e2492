import { randomUUID } from 'node:crypto'
import { meetingPlan } from '@tests/meetingPlan'
import { roomPhone } from '@tests/roomPhone'
import { server } from '@tests/server'
import { expect, it, vi } from 'vitest'
import type { NewMeeting } from '@/api/records/meeting/NewMeeting'
import { onFilmTime } from '../world/meetings/Recording'
import { commandAt } from './commands'

const ROOM = '7001'
const enter = (userId: string, roomId = ROOM) => roomPhone(userId, roomId)

const participant = (userId: string) => ({
  userId,
  faceUrl: '',
  nickname: userId,
  memberCount: 1,
  isGroup: false,
})

/** A meeting that 小明 has planned. */
const plan = (given: Partial<NewMeeting> = {}) =>
  server.world.meetings.add({ id: '1001' }, { ...meetingPlan(server.world), ...given })

/** What somebody is told until they are in or have been sent away. */
async function greeting(userId: string) {
  const { messages } = await enter(userId)
  const isLast = ({ action }: Record<string, unknown>) => action === 'roomUsers' || action === 'joinRejected'
  await vi.waitFor(() => expect(messages.some(isLast)).toBe(true))
  return messages
    .slice(0, messages.findIndex(isLast) + 1)
    .map(({ action, muteType, reason }) => [action, muteType ?? reason].filter(Boolean).join(' '))
}

it('mutes those who come as the meeting and its host say', async () => {
  const { id } = plan({ muteOnEntryMode: 1, requirePassword: true, password: '0123' })
  const ming = await enter('1001')
  expect(ming.messages[0]).toMatchObject({ action: 'roomUsers', users: [{ role: 'host' }] })
  server.world.meetings.admit('1002', id, '0123')
  expect(await greeting('1002')).toEqual(['muteUser single', 'roomUsers'])
  // Who comes back isn't muted again.
  expect(await greeting('1002')).toEqual(['roomUsers'])

  ming.ask('room/mute', { muteType: 'all', muted: true })
  await ming.heard({ action: 'muteUser' })
  expect(await greeting('1002')).toEqual(['muteUser all', 'roomUsers'])
  ming.ask('room/mute', { muteType: 'single', muted: false, targetUserId: '1002' })
  await ming.heard({ action: 'muteUser', muted: false })
  expect(await greeting('1002')).toEqual(['roomUsers'])
})

it('lets in who was invited or knows the password, until the meeting is over', async () => {
  const { meetings, im } = server.world
  const { id } = plan({ requirePassword: true, password: '0123', participants: [participant('1003')] })
  const invite = (sender: string, userID: string) => {
    const data = JSON.stringify({ customType: 205, data: { meetingId: id } })
    const message = { clientMsgID: randomUUID(), contentType: 110, customElem: { data } }
    im.messages.send(sender, { message, userID })
  }
  expect(meetings.admit('1003', id, '')).toBe(true)
  expect(await greeting('1002')).toEqual(['joinRejected password'])
  // Whoever isn't admitted can't invite anybody.
  invite('1002', '1001')
  expect(meetings.admit('1002', id, '0124')).toBe(false)
  invite('1001', '1002')
  expect(meetings.admit('1002', id, '')).toBe(true)
  expect(meetings.admit('1004', id, '0123')).toBe(true)
  expect(await greeting('1004')).toEqual(['roomUsers'])

  const ming = await enter('1001')
  ming.ask('room/end')
  await ming.heard({ action: 'roomDestroyed' })
  expect(await greeting('1004')).toEqual(['joinRejected 会议已结束'])
})

it('obeys the plan that is made while people are in the room already', async () => {
  const hong = await enter('1002')
  const gang = await enter('1003')
  plan({ requirePassword: true, password: '0123', participants: [participant('1003')] })
  await hong.heard({ action: 'joinRejected', reason: 'password' })
  await gang.heard({ action: 'hostTransferred', newHostId: '1001' })
  const ming = await enter('1001')
  expect(ming.messages[0]).toMatchObject({ users: [{ userId: '1003', role: 'guest' }, { role: 'host' }] })
  ming.ask('room/recording/start', { viewMode: 'followHost', multiStream: false })
  await gang.heard({ action: 'recordingStarted' })
})

it('lets one share at a time, and those who lead can end it', async () => {
  const ming = await enter('1001')
  const hong = await enter('1002')
  const screen = { hasAudio: true, hasVideo: true, streamType: 'screen' }
  hong.ask('stream/publish', screen)
  await ming.heard({ action: 'screenShareStarted', screenSharerId: '1002' })
  ming.ask('stream/publish', screen)
  await hong.heard({ action: 'screenShareForceStop', screenSharerId: '1001', forcedStopUserId: '1002' })
  ming.ask('stream/update', { streamType: 'camera' })
  await hong.heard({ action: 'screenShareStopped', screenSharerId: '1001' })

  for (const streamType of ['camera', 'screen']) hong.ask('stream/update', { streamType })
  await ming.heard({ action: 'screenShareStarted', screenSharerId: '1002' })
  hong.ask('screenShare/forceStop', { targetUserId: '1002' })
  ming.ask('screenShare/forceStop', { targetUserId: '1002' })
  await hong.heard({ action: 'screenShareForceStop', forcedStopUserId: '1002' })
  const gang = await enter('1003')
  expect(gang.messages[0]).toMatchObject({ users: [{ userId: '1001' }, { streamType: 'camera' }, {}] })
})

it.each([
  ['removed', 'room/remove'],
  ['blacklisted', 'room/blacklist'],
] as const)('keeps out who was %s while the phone was silent', async (reason, path) => {
  const ming = await enter('1001')
  const hong = await enter('1002')
  ming.ask(path, { targetUserId: '1002' })
  await ming.heard({ action: 'userLeft', userId: '1002' })
  const back = await hong.comeBack()
  expect(back.messages).toMatchObject([{ action: 'joinRejected', reason }])
  const anew = await enter('1002')
  expect(anew.messages).toMatchObject([{ action: reason === 'removed' ? 'roomUsers' : 'joinRejected' }])
})

it('lets nobody end somebody else’s stay by its id', async () => {
  const hong = await roomPhone('1002', ROOM, 'stay')
  await roomPhone('1003', ROOM, 'stay')
  await enter('1003')
  expect((await hong.comeBack()).messages).toMatchObject([{ action: 'roomUsers' }])
})

it.each(['counts as there', 'was dropped'])(
  'stays with the phone that came last when the first one, which %s while it was silent, is back',
  async (state) => {
    const ming = await enter('1001')
    const first = await enter('1002')
    if (state === 'was dropped') {
      first.close()
      await ming.heard({ action: 'userLeft', userId: '1002' })
    }
    const second = await enter('1002')
    expect((await first.comeBack()).messages).toMatchObject([{ action: 'joinRejected', reason: 'elsewhere' }])
    expect((await second.comeBack()).messages).toMatchObject([{ action: 'roomUsers' }])
  },
)

const SPEAKS = { hasAudio: true, streamType: 'camera' }

it('closes the microphones that were to be closed while their phones were silent', async () => {
  const ming = await enter('1001')
  const phones = [await enter('1002'), await enter('1003'), await enter('1004')]
  const [hong, gang, mei] = phones as [typeof ming, typeof ming, typeof ming]
  for (const phone of [ming, ...phones]) phone.ask('stream/publish', SPEAKS)
  await mei.heard({ action: 'streamPublished', userId: '1004' })
  const toldAtReturn = async (phone: typeof ming) => {
    const { messages } = await phone.comeBack()
    await vi.waitFor(() => expect(messages.some(({ action }) => action === 'roomUsers')).toBe(true))
    return messages.filter(({ action }) => action === 'muteUser').map(({ muteType }) => muteType)
  }
  ming.ask('room/mute', { muted: true, targetUserId: '1002' })
  // 小刚 hears it and obeys, then speaks again.
  ming.ask('room/mute', { muted: true, targetUserId: '1003' })
  await gang.heard({ action: 'muteUser', targetUserId: '1003' })
  for (const hasAudio of [false, true]) gang.ask('stream/update', { hasAudio })
  await ming.heard({ action: 'streamUpdate', userId: '1003', hasAudio: true })
  expect([await toldAtReturn(hong), await toldAtReturn(gang)]).toEqual([['single'], []])

  // This concerns also the host, who may speak while everybody else is muted.
  mei.ask('room/leave')
  ming.ask('room/mute', { muted: true })
  await ming.heard({ action: 'muteUser', muteType: 'all' })
  expect(await toldAtReturn(ming)).toEqual(['all'])
})

it('knows that a phone sends which says after a cut only that its microphone is closed', async () => {
  const ming = await enter('1001')
  const hong = await enter('1002')
  hong.ask('stream/publish', { hasAudio: true, hasVideo: false })
  hong.close()
  await ming.heard({ action: 'userLeft', userId: '1002' })
  const back = await hong.comeBack()
  back.ask('stream/update', { hasAudio: false, hasVideo: false })
  await ming.heard({ action: 'streamPublished', userId: '1002', hasAudio: false })
  const gang = await enter('1003')
  expect(gang.messages[0]).toMatchObject({ action: 'roomUsers', publishingUserIds: ['1002'] })
})

it('goes on with a share that broke off, unless it was ended meanwhile', async () => {
  const ming = await enter('1001')
  const hong = await enter('1002')
  const screen = { ...SPEAKS, streamType: 'screen' }
  hong.ask('stream/publish', screen)
  await ming.heard({ action: 'screenShareStarted', screenSharerId: '1002' })
  hong.close()
  await ming.heard({ action: 'screenShareStopped', screenSharerId: '1002' })
  ming.messages.length = 0
  const back = await hong.comeBack()
  back.ask('stream/publish', screen)
  await ming.heard({ action: 'screenShareStarted', screenSharerId: '1002' })

  back.close()
  await ming.heard({ action: 'screenShareStopped', screenSharerId: '1002' })
  ming.ask('stream/publish', screen)
  await ming.heard({ action: 'screenShareStarted', screenSharerId: '1001' })
  ming.messages.length = 0
  const again = await hong.comeBack()
  again.ask('stream/publish', screen)
  await again.heard({ action: 'screenShareForceStop', forcedStopUserId: '1002', screenSharerId: '1001' })
  await ming.heard({ action: 'streamPublished', userId: '1002', streamType: 'camera' })
  expect(ming.messages.map(({ action }) => action)).not.toContain('screenShareForceStop')
})

it('has somebody who leads it, also when the host doesn’t come back', async () => {
  plan()
  const { clock } = server.world
  const gang = await enter('1003')
  // The host hasn't come yet.
  clock.move(120_000)
  const ming = await enter('1001')
  const hong = await enter('1002')
  const away = async (phone: typeof ming, userId: string) => {
    phone.close()
    await gang.heard({ action: 'userLeft', userId })
    clock.move(59_000)
  }
  await away(ming, '1001')
  const back = await ming.comeBack()
  clock.move(2000)
  expect(back.messages[0]).toMatchObject({
    users: [{ userId: '1003' }, {}, { userId: '1001', role: 'host' }],
  })
  back.ask('room/setRole', { targetUserId: '1002', role: 'admin' })
  await hong.heard({ action: 'roleChanged' })

  gang.messages.length = 0
  await away(back, '1001')
  clock.move(1000)
  await gang.heard({ action: 'hostTransferred', newHostId: '1002' })
  await away(hong, '1002')
  clock.move(1000)
  await gang.heard({ action: 'hostTransferred', newHostId: '1003' })
  expect(gang.messages.filter(({ action }) => action === 'hostTransferred')).toHaveLength(2)
})

it('lets those who lead it hand it over, and forgets a call when the last has left', async () => {
  const ming = await enter('1001', 'call')
  const hong = await enter('1002', 'call')
  hong.ask('room/transferHost', { newHostId: '1002' })
  ming.ask('room/setRole', { targetUserId: '1002', role: 'admin' })
  await hong.heard({ action: 'roleChanged' })
  // An administrator who leaves names the next host.
  hong.ask('room/transferHost', { newHostId: '1002' })
  await hong.heard({ action: 'hostTransferred', newHostId: '1002' })
  ming.ask('room/leave')
  const again = await enter('1001', 'call')
  expect(again.messages[0]).toMatchObject({ users: [{ userId: '1002', role: 'host' }, { role: 'guest' }] })
  expect(hong.messages.filter(({ action }) => action === 'hostTransferred')).toHaveLength(1)
  again.close()
  hong.close()
  await vi.waitFor(() => expect(server.world.rooms.find('call')).toBeUndefined())
})

it('writes down what is said, and what it came to', async () => {
  const { left } = plan()
  const { clock } = server.world
  const ming = await enter('1001')
  const hong = await enter('1002')
  hong.ask('room/transcription/start')
  await ming.heard({ action: 'transcriptionStarted', startedBy: '1002' })
  clock.move(5000)
  expect(left.transcript).toEqual([])

  for (const phone of [ming, hong]) phone.ask('stream/publish', { hasAudio: true })
  await ming.heard({ action: 'streamPublished', userId: '1002' })
  clock.move(1000)
  const gang = await enter('1003')
  await gang.heard({ action: 'transcriptionStatus', active: true, recentSegments: left.transcript })
  expect(left.transcript).toMatchObject([{ userId: '1001', isFinal: false }])
  clock.move(4000)
  ming.ask('room/transcription/stop')
  await gang.heard({ action: 'transcriptionStopped' })
  const [first, second] = left.transcript
  expect([first, second]).toMatchObject([{ userId: '1001' }, { userId: '1002', isFinal: true }])
  expect(second!.timestamp).toBeGreaterThan(first!.timestamp)
  clock.move(5000)
  await gang.heard({ action: 'summaryReady', summary: left.summary })
  expect(left.summary).toMatchObject({
    participants: ['1001', '1002', '1003'],
    decisions: ['周六早上七点出发'],
  })
})

it('records for those who lead, and says so when nothing came of it', async () => {
  const { left } = plan()
  const ming = await enter('1001')
  const hong = await enter('1002')
  hong.ask('room/recording/start', { viewMode: 'followHost' })
  hong.ask('room/chat', { content: '好' })
  await ming.heard({ action: 'chatMessage' })
  expect(left.recording).toBeUndefined()

  ming.ask('room/recording/start', { viewMode: 'activeSpeaker', multiStream: false })
  await hong.heard({ action: 'recordingStarted', userId: '1001', viewMode: 'activeSpeaker' })
  ming.ask('room/recording/pause')
  await hong.heard({ action: 'recordingPaused' })
  const gang = await enter('1003')
  await gang.heard({ action: 'recordingStatus', userId: '1001', recordingStatus: 'paused' })
  ming.ask('room/recording/resume')
  await hong.heard({ action: 'recordingResumed' })
  ming.ask('room/recording/stop')
  await hong.heard({ action: 'recordingStopped' })
  await hong.heard({ action: 'recordingFailed' })
})

it('finds the place in the film where something was said', () => {
  // Filmed for 5 s, and again 10 s later.
  const spans = [
    { from: 1000, at: 0 },
    { from: 16_000, at: 5000 },
  ]
  const recorded = { fileUrl: '', thumbnailUrl: '', durationSeconds: 9, fileSize: 1, startTime: 1000, spans }
  expect([500, 1000, 4000, 9000, 17_000].map((moment) => onFilmTime(moment, recorded) - 1000)).toEqual([
    -500, 0, 3000, 5000, 6000,
  ])
})

it('obeys nobody who may not: a guest ends nothing, nobody removes the host, who is silenced says nothing', () => {
  const told: string[] = []
  const room = server.world.rooms.open(ROOM)
  for (const userId of ['1001', '1002', '1003'])
    room.join({
      userId,
      stayId: userId,
      seat: { tell() {}, tellAsAll: (message) => told.push(Reflect.get(message, 'action')) },
    })
  room.setRole('1001', '1002', 'admin')
  room.silence('1001', '1003', true)
  told.length = 0
  commandAt('/app/room/end')!(room, '1003', {})
  commandAt('/app/room/remove')!(room, '1002', { targetUserId: '1001' })
  commandAt('/app/room/blacklist')!(room, '1002', { targetUserId: '1001' })
  commandAt('/app/room/chat')!(room, '1003', { content: '卖登山杖' })
  expect(told).toEqual([])
})
