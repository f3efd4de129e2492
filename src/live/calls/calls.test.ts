import { type ImDevice, imDevice } from '@tests/imDevice'
import { openPage } from '@tests/openPage'
import { signInPhone } from '@tests/signInPhone'
import { afterEach, expect, it, vi } from 'vitest'
import { parseCustomMessage } from '@/core/messaging/parseCustomMessage'
import { LoginSession } from '@/core/session/LoginSession'
import { feedback } from '@/design/overlay/feedback'
import { CallController } from '@/modules/call/CallController'
import { imEngine } from '@/platform/im_engine'
import { type Message, messageSchema } from '@/platform/im_engine/records'
import { phoneLine } from '@/platform/lifecycle/phoneLine'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { RoomStay } from '../media/RoomStay'
import { Call } from './Call'
import { Calls } from './Calls'
import { readCallSignal } from './callSignals'

const [INVITED, ACCEPTED, REJECTED, CANCELLED, HUNG_UP] = [200, 201, 202, 203, 204]
const invitationOf = (inviterUserID: string, inviteeUserID: string, roomID = 'r1', mediaType = 'audio') => ({
  inviterUserID,
  inviteeUserIDList: [inviteeUserID],
  groupID: null,
  roomID,
  timeout: 30,
  mediaType,
  sessionType: 1,
  platformID: 2,
})

afterEach(() => find(LoginSession).signOut())

/** Another person's phone, with what it hears and says about calls. */
async function callPhone(userID: string) {
  const phone = await imDevice()
  await phone.enter(userID)
  const heard: string[] = []
  phone.on('recvOnlineOnlyMessage', (message) => {
    const { customType, data } = parseCustomMessage(message)!
    heard.push(`${customType} ${(data as { inviterUserID: string }).inviterUserID}`)
  })
  const say = async (customType: number, invitation: object, to = '1001') => {
    const message = await phone.createCustomMessage({
      data: JSON.stringify({ customType, data: invitation }),
      description: '',
    })
    await phone.sendMessage({ message, userID: to, isOnlineOnly: true })
  }
  const hears = (what: string, times = 1) =>
    vi.waitFor(() => expect(heard.filter((one) => one === what)).toHaveLength(times))
  return { say, hears }
}

/** The lines about calls in a chat. Without an id, the chat of 小明 and 小红. */
async function lines(phone: ImDevice, conversationID = 'si_1001_1002') {
  const { messageList } = await phone.getHistory({ conversationID, count: 20 })
  return messageList
    .map(parseCustomMessage)
    .flatMap((payload) => (payload?.customType === 901 ? payload.data : []))
}

const live = () => find(Calls)
const isOver = () => vi.waitFor(() => expect(live().latest?.signal.aborted).toBe(true))

it.each([
  ['the caller calls', INVITED, '1002', ['1002', '1001'], true],
  ['somebody calls in another’s name', INVITED, '1003', ['1002', '1001'], false],
  ['somebody calls another', INVITED, '1002', ['1002', '1003'], false],
  ['whom I call accepts', ACCEPTED, '1002', ['1001', '1002'], true],
  ['my other phone accepts', ACCEPTED, '1001', ['1002', '1001'], true],
  ['the caller accepts their own call', ACCEPTED, '1002', ['1002', '1001'], false],
  ['a third one refuses', REJECTED, '1003', ['1001', '1002'], false],
  ['the caller gives up', CANCELLED, '1002', ['1002', '1001'], true],
  ['a third one hangs up', HUNG_UP, '1003', ['1001', '1002'], false],
  ['a meeting invites', 205, '1002', ['1002', '1001'], false],
] as const)(
  'believes that %s only from those who may say it',
  (_, customType, sendID, [inviter, invitee], isHeard) => {
    vi.spyOn(imEngine, 'userID', 'get').mockReturnValue('1001')
    const data = JSON.stringify({ customType, data: invitationOf(inviter, invitee) })
    const message: Message = messageSchema.parse({
      clientMsgID: '1',
      contentType: 110,
      sendID,
      customElem: { data },
    })
    expect(readCallSignal(message) !== null).toBe(isHeard)
    vi.restoreAllMocks()
  },
)

it('rings for one call at a time, and no more once that is over', async () => {
  const phone = await signInPhone('1001')
  const [hong, gang] = [await callPhone('1002'), await callPhone('1003')]
  const call = invitationOf('1002', '1001')
  await hong.say(INVITED, call)
  await vi.waitFor(() => expect(phoneLine.busy).toBe(true))
  // 小红 accepts a call from 小明 that doesn't exist. Her own call to him mustn't count as taken then.
  await hong.say(ACCEPTED, invitationOf('1001', '1002'))
  await gang.say(INVITED, invitationOf('1003', '1001', 'r2'))
  await gang.hears('202 1003')
  // The user still sees who has called.
  await vi.waitFor(async () =>
    expect(await lines(phone, 'si_1001_1003')).toEqual([{ duration: 0, state: 'reject', type: 'audio' }]),
  )

  expect(live().latest?.isConnected).toBe(false)

  await hong.say(CANCELLED, call)
  await isOver()
  await hong.say(INVITED, call)
  await vi.waitFor(async () =>
    expect(await lines(phone)).toEqual([{ duration: 0, state: 'beCanceled', type: 'audio' }]),
  )
  expect(phoneLine.busy).toBe(false)
})

it('rings also if another make of phone writes numbers, and a word for a voice call of its own', async () => {
  await signInPhone()
  const hong = await callPhone('1002')
  const { inviterUserID, inviteeUserIDList } = invitationOf('1002', '1001')
  const people = { inviterUserID: Number(inviterUserID), inviteeUserIDList: inviteeUserIDList.map(Number) }
  await hong.say(INVITED, { ...people, roomID: 77, timeout: '60', mediaType: 'voice' })
  await vi.waitFor(() => expect(live().latest).toMatchObject({ roomID: '77', isVideo: false }))
})

it('rings as long as the caller says, and calls nobody for a user who never answers whether it may use the microphone', async () => {
  await signInPhone('1001')
  const hong = await callPhone('1002')
  await hong.say(INVITED, { ...invitationOf('1002', '1001'), timeout: 1 })
  await vi.waitFor(() => expect(phoneLine.busy).toBe(true))
  await isOver()
  expect([live().latest!.state, phoneLine.busy]).toEqual(['timeout', false])

  const call = new Call({ ...invitationOf('1001', '1002'), mediaType: 'audio', timeout: 1 })
  await vi.waitUntil(() => call.signal.aborted)
  expect(call.state).toBe('timeout')
})

it('rings at the other phone until the call is taken, and notes how it ended', async () => {
  const phone = await signInPhone('1001')
  const hong = await callPhone('1002')
  const call = live().begin('1002', 'video')
  call.ready()
  await hong.hears('200 1001')
  await hong.say(ACCEPTED, invitationOf('1001', '1002', call.roomID))
  await vi.waitFor(() => expect(call.isConnected).toBe(true))
  call.hangUp()
  await hong.hears('204 1001')
  await vi.waitFor(async () =>
    expect(await lines(phone)).toEqual([{ duration: 0, state: 'hangup', type: 'video' }]),
  )
})

it('goes on after a reload, unless the other one has hung up meanwhile', async () => {
  await signInPhone('1001')
  const [hong, gang] = [await callPhone('1002'), await callPhone('1003')]
  const invitation = { ...invitationOf('1001', '1002'), mediaType: 'audio' as const }
  const call = live().resume({ invitation, connectedAt: Date.now() - 60_000 })
  expect([call.isConnected, call.seconds]).toEqual([true, expect.closeTo(60, -1)])
  await hong.hears('200 1001')
  // Other callers have to wait until it is known whether the phone is busy.
  const another = invitationOf('1003', '1001', 'r2')
  await gang.say(INVITED, another)
  await hong.say(ACCEPTED, invitation)
  await gang.say(INVITED, another)
  await gang.hears('202 1003')
  // These signals come from her other phone, which has rung in vain.
  await hong.say(CANCELLED, invitation)
  await hong.say(HUNG_UP, invitation)
  await isOver()
  expect(call.state).toBe('beHangup')

  // Now 小红 comes back after a reload.
  await hong.say(ACCEPTED, invitation)
  await hong.hears('204 1001')
})

it('has one call at a time, which ends with its page', async () => {
  await signInPhone('1001')
  const call = live().begin('1002', 'audio')
  expect(live().begin('1003', 'audio').signal.aborted).toBe(true)
  void live().show(call, { targetUserId: '1002', targetName: '', targetAvatar: '', callType: 'audio' })
  nav.back()
  await isOver()
  expect(call.signal.aborted).toBe(true)
})

it('shows no call that was taken back while its caller’s name was looked up', async () => {
  await signInPhone('1001')
  const hong = await callPhone('1002')
  const lookUp = vi.spyOn(imEngine, 'getFriendsInfo').mockImplementationOnce(async () => {
    live().latest!.giveWay()
    return []
  })
  await hong.say(INVITED, invitationOf('1002', '1001'))
  await vi.waitUntil(() => lookUp.mock.settledResults[0])
  await new Promise(setImmediate)
  expect(nav.covers).toEqual([])
})

it('takes it for a refusal if the other person is no friend', async () => {
  await signInPhone('1001')
  const call = live().begin('1004', 'audio')
  call.ready()
  await isOver()
  expect(call.state).toBe('beRejected')
})

it('connects two who call each other at once', async () => {
  await signInPhone('1002')
  const ming = await callPhone('1001')
  const call = live().begin('1001', 'audio')
  call.ready()
  await ming.hears('200 1002')
  await ming.say(INVITED, invitationOf('1001', '1002', 'r1', 'video'), '1002')
  // The call of the person whose id comes first is kept, whether it is a voice call or a video call.
  await ming.hears('203 1002')
  await ming.hears('201 1001')
  expect([call.isConnected, call.isVideo]).toEqual([true, true])
  call.hangUp()
})

it('says that there is no microphone, and closes the camera where the other one, who called at the same time, only wants to talk', async () => {
  await signInPhone('1002')
  const ming = await callPhone('1001')
  const local = { hasAudio: false, hasVideo: true, setVideoMuted: vi.fn() }
  const stay = { local, signal: new AbortController().signal, remoteUsers: new Map() }
  const open = vi.spyOn(RoomStay, 'open').mockResolvedValue(stay as never)
  const partner = { targetUserId: '1001', targetName: '', targetAvatar: '' }
  live().begin('1001', 'video')
  const { call } = await openPage(CallController, '/call', { ...partner, callType: 'video' })
  await ming.hears('200 1002')
  expect(feedback.shown?.text).toBe('无法使用麦克风')
  expect(local.setVideoMuted).not.toHaveBeenCalled()
  await ming.say(INVITED, invitationOf('1001', '1002'), '1002')
  await vi.waitUntil(() => !call.isVideo)
  expect(local.setVideoMuted.mock.calls).toEqual([[true]])
  open.mockRestore()
})
