import { fakeDevices, Stream, type Track } from '@tests/fakeDevices'
import { openPage, topPage } from '@tests/openPage'
import { scriptedMeeting, somebody } from '@tests/scriptedMeeting'
import { signIn } from '@tests/signIn'
import { expect, it, onTestFinished, vi } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import { MeetingLog } from '@/live/log/MeetingLog'
import { RoomStay } from '@/live/media/RoomStay'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { phoneLine } from '@/platform/lifecycle/phoneLine'
import { nav } from '@/platform/navigation'
import { permissions } from '@/platform/permissions'
import { find } from '@/platform/registry'
import { enterRoom } from './enterRoom'
import { MeetingRoomController } from './MeetingRoomController'
import { RunningMeeting } from './RunningMeeting'
import '@tests/application'

const toast = () => feedback.shown?.text
const asGuest = { creatorId: '1002' }

const before = (hasAudio: boolean, hasVideo = false) => ({
  args: {},
  stayId: 's1',
  hasAudio,
  hasVideo,
  cameraSide: 'front' as const,
})

it.each([
  ['the host', {}, undefined, '声'],
  ['a guest', asGuest, undefined, ''],
  ['a host who was muted back', {}, before(false), ''],
  ['a host who was seen back', {}, before(true, true), '声像'],
  ['a guest who spoke back', asGuest, before(true, true), '声'],
  ['a host of whom nothing is known back', {}, null, ''],
])('lets %s in with microphone and camera as they should be', async (_, args, former, sent) => {
  const { state, stay } = await scriptedMeeting(args, former)
  const { hasAudio, hasVideo } = state.me
  expect((hasAudio ? '声' : '') + (hasVideo ? '像' : '')).toBe(sent)
  expect(stay.startPublish).toHaveBeenCalledOnce()
})

it('keeps the phone busy from the tap on, while the user is still asked for the microphone', async () => {
  await signIn()
  const asked = vi.spyOn(permissions, 'status').mockReturnValue(new Promise(() => {}))
  const room = enterRoom({ roomId: '88120', roomTitle: '周会', userId: '1001', userName: '小明', ...asGuest })
  await vi.waitUntil(() => asked.mock.calls.length)
  expect(phoneLine.busy).toBe(true)
  room.finish()
  expect(phoneLine.busy).toBe(false)
})

it('begins over no call that has come while its page was opening', async () => {
  await signIn()
  const call = new AbortController()
  phoneLine.take(call.signal)
  const args = { roomId: '88120', roomTitle: '周会', userId: '1001', userName: '小明' }
  const { signal } = await openPage(MeetingRoomController, '/meeting/room', args)
  call.abort()
  expect([signal.aborted, find(RunningMeeting).room, nav.top!.name]).toEqual([true, null, '/'])
})

it.each(['/meeting/room', '/meeting/transcription'] as const)(
  'knows whether %s was opened by the user or by a reload',
  async (name) => {
    vi.spyOn(RoomStay, 'join').mockReturnValue(new Promise(() => {}))
    await signIn()
    const args = { roomId: '88120', roomTitle: '周会', userId: '1001', userName: '小明' }
    const opened = await openPage(MeetingRoomController, name, args)
    expect(opened.former).toBeUndefined()
    const saved = nav.top!.saved!
    opened.finish()
    nav.restore([{ name: '/' }, saved])
    const restored = await topPage(MeetingRoomController)
    expect(restored.former).toBeNull()
    restored.finish()
  },
)

it('goes on with the same stay after a reload, with the name that the user has taken and the time since they came', async () => {
  const document = new EventTarget()
  vi.stubGlobal('addEventListener', document.addEventListener.bind(document))
  const join = vi.spyOn(RoomStay, 'join').mockReturnValue(new Promise(() => {}))
  join.mockClear()
  await signIn()
  const args = { roomId: '88120', roomTitle: '周会', userId: '1001', userName: '小明' }
  const { state } = await openPage(MeetingRoomController, '/meeting/room', args)
  state.me.learn({ nickname: '明明' })
  state.joinedAt = Date.now() - 60_000
  await vi.waitUntil(() => join.mock.calls.length === 1)
  document.dispatchEvent(new Event('pagehide'))
  vi.unstubAllGlobals()
  const saved = nav.top!.saved!
  find(RunningMeeting).room!.finish()
  nav.restore([{ name: '/' }, saved])
  const restored = await topPage(MeetingRoomController)
  expect([restored.state.me.nickname, restored.state.firstJoinedAt]).toEqual(['明明', state.joinedAt])
  // Whoever was removed meanwhile doesn't come back by a reload.
  await vi.waitUntil(() => join.mock.calls.length === 2)
  const [former, present] = join.mock.calls.map(([{ stayId }]) => stayId)
  expect(present).toBe(former)
  restored.finish()
})

it.each(['isPublishing', 'isConnected'] as const)(
  'tells whoever speaks that nobody hears them any more, once %s is over',
  async (line) => {
    vi.useFakeTimers()
    onTestFinished(() => void vi.useRealTimers())
    const { room, state, link } = await scriptedMeeting()
    // Also if the connection has stood for a moment only.
    await vi.advanceTimersByTimeAsync(500)
    link[line] = false
    expect(state.isConnected).toBe(false)
    await vi.advanceTimersByTimeAsync(2000)
    expect(toast()).toBeUndefined()
    await vi.advanceTimersByTimeAsync(1000)
    expect([toast(), room.signal.aborted]).toEqual(['网络异常', false])
    link[line] = true
    expect(state.isConnected).toBe(true)
  },
)

it('opens a guest’s microphone only as the host allows it, and always closes it', async () => {
  const { room, state, tell, link } = await scriptedMeeting(asGuest)
  tell('muteUser', { muteType: 'all', muted: true })
  // Without a connection the phone wouldn't hear that the muting is lifted.
  link.isConnected = false
  expect(state.isMicrophoneLocked).toBe(false)
  tell('muteUser', { muteType: 'all', muted: true })
  await room.media.toggleMute()
  expect([state.me.hasAudio, toast()]).toEqual([false, '主持人已开启全体静音，请等待主持人解除'])

  tell('muteUser', { muteType: 'single', userId: '1001', muted: false })
  await vi.waitUntil(() => state.me.hasAudio)
  await room.media.toggleMute()
  expect(state.me.hasAudio).toBe(false)

  tell('userChatMuted', { targetUserId: '1001', chatMuted: true })
  tell('muteUser', { muteType: 'all', muted: false })
  tell('muteUser', { muteType: 'single', userId: '1001', muted: false })
  await new Promise(setImmediate)
  await room.media.toggleMute()
  expect([state.me.hasAudio, toast()]).toEqual([false, '您已被禁言，不能打开麦克风'])
})

it.each(['single', 'all'])('brings nobody back speaking who was muted meanwhile (%s)', async (muteType) => {
  const muting = { userId: '1001', muteType, muted: true }
  const { state } = await scriptedMeeting(asGuest, before(true), muting)
  expect(state.me.hasAudio).toBe(false)
})

it('keeps a microphone closed that the host has locked while the phone was still asking for it', async () => {
  const { room, state, tell } = await scriptedMeeting(asGuest)
  fakeDevices(async () => {
    tell('muteUser', { muteType: 'all', muted: true })
    return new Stream()
  })
  await room.media.toggleMute()
  expect(state.me.hasAudio).toBe(false)
})

it('leaves a microphone that can’t be opened and a camera that the user has closed when it comes back into the room', async () => {
  const { room, state, tell } = await scriptedMeeting({}, before(false, true))
  await vi.waitUntil(() => state.me.hasVideo)
  await room.media.toggleVideo()
  fakeDevices(() => Promise.reject(new DOMException('', 'NotReadableError')))
  await room.media.toggleMute()
  expect([toast(), room.media.current.hasAudio]).toEqual(['麦克风权限未授予', false])
  fakeDevices()
  tell('roomUsers', { users: [somebody('1001', '小明')], publishingUserIds: [] })
  await new Promise(setImmediate)
  expect([state.me.hasAudio, state.me.hasVideo]).toEqual([false, false])
})

it('leaves the camera to the host alone, and closes it when the host hands the meeting over', async () => {
  const { room, state, tell } = await scriptedMeeting()
  await room.media.toggleVideo()
  expect(state.picture).toEqual({ user: state.me, kind: 'camera' })

  tell('hostTransferred', { newHostId: '1002' })
  expect([state.isHost, state.me.hasVideo, state.picture]).toEqual([false, false, null])
  await room.media.toggleVideo()
  expect(toast()).toBe('只有主持人才能开启视频')
})

it('plays a person who comes back and tells only what the stream contains', async () => {
  const { stay, tell } = await scriptedMeeting()
  tell('userLeft', { userId: '1002' })
  expect(stay.remoteUsers.has('1002')).toBe(false)
  tell('userJoined', somebody('1002', '小红'))
  tell('streamUpdate', { ...somebody('1002', '小红'), hasAudio: true })
  await vi.waitUntil(() => stay.remoteUsers.has('1002'))
})

type Meeting = Awaited<ReturnType<typeof scriptedMeeting>>

it.each<[string, (meeting: Meeting) => unknown, isOpened: boolean]>([
  ['had closed it', ({ room }) => room.media.toggleMute(), false],
  ['was speaking', () => {}, true],
  [
    'was muted alone before',
    ({ tell }) => tell('muteUser', { userId: '1001', muteType: 'single', muted: true }),
    false,
  ],
  [
    'may not speak any more',
    ({ tell }) => tell('userChatMuted', { targetUserId: '1001', chatMuted: true }),
    false,
  ],
])('gives a user who %s the microphone as it was, once all may speak again', async (_, act, isOpened) => {
  const meeting = await scriptedMeeting(asGuest, before(true))
  const { state, tell } = meeting
  await act(meeting)
  tell('muteUser', { muteType: 'all', muted: true })
  expect(state.me.hasAudio).toBe(false)
  tell('muteUser', { muteType: 'all', muted: false })
  await new Promise(setImmediate)
  expect([state.me.hasAudio, toast() === '主持人已打开您的麦克风']).toEqual([isOpened, isOpened])
})

it('opens no microphone in a pocket, but when its user can read that it is open, if they may still speak', async () => {
  const { state, tell } = await scriptedMeeting(asGuest, before(true))
  onTestFinished(() => {
    lifecycle.isInFront = true
  })
  tell('muteUser', { muteType: 'all', muted: true })
  lifecycle.isInFront = false
  tell('muteUser', { muteType: 'all', muted: false })
  await new Promise(setImmediate)
  expect(state.me.hasAudio).toBe(false)
  lifecycle.isInFront = true
  await new Promise(setImmediate)
  expect([state.me.hasAudio, toast()]).toEqual([true, '主持人已打开您的麦克风'])

  lifecycle.isInFront = false
  expect(state.me.hasAudio).toBe(true)
  for (const muted of [true, false, true]) tell('muteUser', { muteType: 'all', muted })
  lifecycle.isInFront = true
  await new Promise(setImmediate)
  expect(state.me.hasAudio).toBe(false)
})

const dictate = () => {
  const message = new AbortController()
  phoneLine.record(message.signal)
  return () => message.abort()
}
const takePhoneCall = ({ local }: Meeting) => {
  const track = local.audio as unknown as Track
  track.mute(true)
  return () => track.mute(false)
}

it.each([
  ['dictates a message', dictate],
  ['has a call of the phone itself', takePhoneCall],
])('lets nobody hear a user who %s, and afterwards only one who knows it', async (_, begin) => {
  const all = (muted: boolean) => ({ muteType: 'all', muted })
  const one = (muted: boolean) => ({ muteType: 'single', userId: '1001', muted })
  const heard: unknown[] = []
  for (const signals of [[], [all(true)], [all(true), all(false)], [one(true), all(false)], [one(false)]]) {
    const meeting = await scriptedMeeting(asGuest, before(true))
    const { room, state, tell } = meeting
    await vi.waitUntil(() => state.me.hasAudio)
    feedback.dismiss()
    feedback.isVisible = false
    const end = begin(meeting)
    for (const signal of signals) tell('muteUser', signal)
    await new Promise(setImmediate)
    expect([state.me.hasAudio, toast()]).toEqual([false, undefined])
    end()
    heard.push([state.me.hasAudio, toast()])
    room.finish()
  }
  const isTold = '主持人已打开您的麦克风'
  expect(heard).toEqual([
    [true, undefined],
    [false, undefined],
    [true, isTold],
    [false, undefined],
    [true, undefined],
  ])
})

it('tells somebody who dictates only afterwards that the host has opened their microphone', async () => {
  const { state, tell } = await scriptedMeeting(asGuest)
  const end = dictate()
  tell('muteUser', { muteType: 'single', userId: '1001', muted: false })
  await new Promise(setImmediate)
  expect([state.me.hasAudio, toast()]).toEqual([false, undefined])
  end()
  expect([state.me.hasAudio, toast()]).toEqual([true, '主持人已打开您的麦克风'])
})

it('says in the user’s language that the microphone can’t be opened', async () => {
  const { stay, tell } = await scriptedMeeting()
  stay.startPublish.mockRejectedValueOnce(
    new DOMException('Could not start audio source', 'NotReadableError'),
  )
  tell('roomUsers', { users: [], publishingUserIds: [] })
  await vi.waitUntil(toast)
  expect(toast()).toBe('无法获取摄像头或麦克风权限，推流失败')
})

it('locks the microphone of a user who hears only after a silence that they may not speak', async () => {
  const { state, tell } = await scriptedMeeting(asGuest, before(true))
  tell('roomUsers', { users: [{ ...somebody('1001', '小明'), chatMuted: true }], publishingUserIds: [] })
  expect([state.me.hasAudio, toast()]).toEqual([false, '您已被禁言，麦克风已锁定'])
})

it('fetches the picture that is seen, and only sound of everybody else', async () => {
  const { state, stay, tell } = await scriptedMeeting(asGuest)
  const played = () =>
    Object.fromEntries([...stay.remoteUsers].map(([id, { receivesVideo }]) => [id, receivesVideo]))
  tell('streamPublished', { userId: '1003', hasAudio: true })
  tell('streamUpdate', { userId: '1002', hasVideo: true })
  await vi.waitUntil(() => stay.remoteUsers.size === 2)
  expect(played()).toEqual({ 1002: true, 1003: false })

  tell('screenShareStarted', { screenSharerId: '1003' })
  await vi.waitUntil(() => !played()[1002])
  expect(played()).toEqual({ 1002: false, 1003: true })

  state.isMinimized = true
  await vi.waitUntil(() => !played()[1003])
  tell('userLeft', { userId: '1003' })
  expect([played(), state.currentSharerId]).toEqual([{ 1002: false }, null])
})

it('takes the room over as the server tells it, after each way in', async () => {
  const { state, tell } = await scriptedMeeting()
  const hong = state.find('1002')
  tell('userJoined', { userId: '1003', nickname: '小刚' })
  tell('roomUsers', {
    users: [
      { ...somebody('1002', '小红'), role: 'host', hasVideo: true },
      { ...somebody('1004', ''), role: 'admin', streamType: 'screen' },
      somebody('1001', '小明'),
    ],
    publishingUserIds: ['1002'],
  })
  expect(state.onlineUsers.map(({ displayName }) => displayName)).toEqual(['小明', '小红', '用户1004'])
  expect([state.host, hong?.hasAudio, state.find('1004')?.isAdmin]).toEqual([hong, true, true])
  expect(state.picture).toEqual({ user: state.find('1004'), kind: 'screen' })
})

it('has no host while the host is away, also where the user has planned the meeting', async () => {
  const { state, tell } = await scriptedMeeting()
  const me = { ...somebody('1001', '小明'), role: 'guest' as const }
  tell('roomUsers', { users: [me], publishingUserIds: [] })
  expect(state.isHost).toBe(false)
  tell('userJoined', { ...somebody('1002', '小红'), role: 'host' })
  expect(state.host?.displayName).toBe('小红')
})

it.each([
  ['userRemoved', { userId: '1001' }, '您已被移出会议'],
  ['userBlacklisted', { targetUserId: '1001', blacklisted: true }, '您已被主持人拉黑'],
  ['joinRejected', { userId: '1001', reason: 'blacklisted' }, '您已被拉黑，无法进入会议。'],
  ['joinRejected', { reason: '会议已结束' }, '会议已结束'],
  ['joinRejected', { userId: '1001', reason: 'elsewhere' }, '您已在其他设备进入会议'],
  ['roomDestroyed', {}, '主持人已结束会议\nAI总结生成中，请稍后在会议详情查看'],
  ['meetingEnded', {}, '会议已到期自动结束\nAI总结生成中，请稍后在会议详情查看'],
] as const)('ends with %s, once, and tells why', async (action, message, farewell) => {
  const { room, stay, state, tell } = await scriptedMeeting()
  state.hadTranscription = true
  tell(action, message)
  tell('meetingEnded', {})
  expect([toast(), stay.signal.aborted, nav.top?.name]).toEqual([farewell, true, '/'])
  const meeting = find(RunningMeeting)
  expect(meeting.room).toBeNull()
  expect(meeting.takeEndedInfo('m1')).toMatchObject({ title: room.args.roomTitle, participantCount: 2 })
  expect(meeting.takeEndedInfo('m1')).toBeNull()
})

it('notes who led and who was muted for whoever reads the log', async () => {
  const log = vi.spyOn(MeetingLog, 'log')
  const { tell } = await scriptedMeeting()
  log.mockClear()
  tell('muteUser', { userId: '1002', muteType: 'single', muted: true })
  tell('hostTransferred', { newHostId: '1002' })
  expect(log.mock.calls.flat()).toEqual([
    '[MeetingRoom] Received muteUser - userId=1002, muteType=single, muted=true',
    '[MeetingRoom] hostTransferred - oldHost=1001, newHost=1002',
  ])
})

it('marks who speaks, also during the pauses between words', async () => {
  vi.useFakeTimers()
  try {
    const { Speaking } = await import('./Speaking')
    const { Participant } = await import('./Participant')
    const user = new Participant('1002')
    user.hasAudio = true
    const speaking = new Speaking(new AbortController().signal)
    const heard = [20, 21, 5, 400, 30, 5, 499, 1].map((step) => {
      if (step > 100) vi.advanceTimersByTime(step)
      else speaking.hear(user, step)
      return user.isSpeaking
    })
    expect(heard).toEqual([false, true, true, true, true, true, true, true])
    vi.advanceTimersByTime(1)
    expect(user.isSpeaking).toBe(false)
  } finally {
    vi.useRealTimers()
  }
})
