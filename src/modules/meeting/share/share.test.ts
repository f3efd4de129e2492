import { imDevice } from '@tests/imDevice'
import { signInPhone } from '@tests/signInPhone'
import { expect, it, onTestFinished, vi } from 'vitest'
import type { ParticipantInfo } from '@/api/records/meeting/NewMeeting'
import { Link } from '@/platform/im_engine/link/Link'
import { invitationFromRoom, inviteToMeeting } from './inviteToMeeting'
import { endedText } from './MeetingEndedSheet'
import { sendMeetingShare } from './sendMeetingShare'

const HIKING = '1680000001'
const participant = (userId: string, isGroup = false): ParticipantInfo => {
  return { userId, nickname: userId, faceUrl: '', memberCount: 1, isGroup }
}

it('invites each person and each group once, whoever can’t be reached', async () => {
  await signInPhone()
  const hong = await imDevice()
  await hong.enter('1002')
  const heard = hong.hear('newMessage')
  const people = [participant('nobody'), participant('1002'), participant(HIKING, true)]
  const room = {
    meetingId: '7',
    roomId: 'ABC234',
    roomTitle: '周会',
    hostId: '1003',
    userName: '小明',
    avatarUrl: '',
  }
  await inviteToMeeting(invitationFromRoom(room, people), people)
  await expect.poll(() => heard.length).toBe(2)
  expect(heard.map(({ groupID }) => groupID)).toEqual(['', HIKING])
  const { data } = heard[0]!.customElem!
  expect(Object.keys(JSON.parse(data).data).join()).toBe(
    'meetingId,meetingName,roomId,startTime,endTime,duration,meetingStatus,requirePassword,password,' +
      'muteOnEntryMode,allowAddParticipants,participants,subject,meetingType,creatorId,creatorName,creatorAvatar',
  )
  expect(JSON.parse(data)).toMatchObject({ customType: 205, data: { meetingId: '7', creatorId: '1003' } })
})

it('shares a meeting with nothing but what others may know of it, and says whom that has reached', async () => {
  await signInPhone()
  const hong = await imDevice()
  await hong.enter('1002')
  const heard = hong.next('newMessage')
  const share = {
    meetingId: '7',
    roomId: 'ABC234',
    meetingName: '周会',
    startTime: 5,
    duration: 30,
    meetingStatus: 2,
    creatorId: '1001',
    creatorName: null,
  }
  const sent = await sendMeetingShare({ ...share, password: '0412' } as typeof share, {
    checkedList: [{ userID: '1002' }, { userID: 'nobody' }],
  })
  expect(sent).toEqual([true, false])
  const { customElem } = await heard
  expect(customElem).toMatchObject({
    description: '会议分享',
    data: JSON.stringify({ customType: 905, data: { ...share, creatorName: '' } }),
  })
})

it('says what closed applications show of a meeting, and of the words with it', async () => {
  await signInPhone()
  const calls = vi.spyOn(Link.prototype, 'call')
  onTestFinished(() => void calls.mockRestore())
  const share = { meetingId: '7', roomId: 'ABC234', meetingName: '周会', startTime: 5, duration: 30 }
  await sendMeetingShare(
    { ...share, meetingStatus: 2, creatorId: '1001', creatorName: null },
    { checkedList: [{ userID: '1002' }], customEx: '一起看' },
    'meeting',
  )
  const sent = calls.mock.calls.flatMap(([op, args]) => (op === 'sendMessage' ? (args as object) : []))
  expect(sent).toMatchObject([
    { offlinePushInfo: { title: '萤伴', desc: '你收到了一条新消息', iOSBadgeCount: true } },
    { offlinePushInfo: { title: '会议分享', desc: '周会', ex: 'meeting' } },
  ])
})

it.each([
  [3, 3725, '2025-03-07 09:05 · 3人参会 · 时长1小时2分'],
  [0, 3600, '2025-03-07 09:05 · 时长1小时0分'],
  [1, 59, '2025-03-07 09:05 · 1人参会 · 时长0分'],
  [0, 0, '2025-03-07 09:05'],
])('sums up a meeting of %i people and %i seconds', (participantCount, durationSeconds, text) => {
  const startTime = new Date(2025, 2, 7, 9, 5).getTime()
  expect(endedText({ title: '周会', startTime, participantCount, durationSeconds })).toBe(text)
})
