import { scriptedMeeting } from '@tests/scriptedMeeting'
import { expect, it, vi } from 'vitest'
import * as dialogs from '@/design/dialog/askToConfirm'
import { feedback } from '@/design/overlay/feedback'
import { inviteToMeeting } from '@/modules/meeting/share/inviteToMeeting'
import { nav } from '@/platform/navigation'
import { PeopleController } from './PeopleController'
import '@tests/application'

vi.mock(import('@/modules/meeting/share/inviteToMeeting'), async (load) => ({
  ...(await load()),
  inviteToMeeting: vi.fn(async () => {}),
}))

async function people(args = {}) {
  const meeting = await scriptedMeeting(args)
  const confirm = vi.spyOn(dialogs, 'askToConfirm').mockResolvedValue(true)
  const hong = meeting.state.find('1002')!
  return { ...meeting, confirm, hong, controller: new PeopleController(meeting.room) }
}

it.each([
  ['', ['小明', '小红', 'Anna', '用户anonymou']],
  [' 红 ', ['小红']],
  ['AN', ['Anna', '用户anonymou']],
  ['1001', ['小明']],
  ['nobody', []],
])('finds "%s" in names and ids', async (keyword, names) => {
  const { controller, tell } = await people()
  tell('userJoined', { userId: '7', nickname: 'Anna' })
  tell('userJoined', { userId: 'anonymous' })
  controller.keyword = keyword
  expect(controller.filteredParticipants.map(({ displayName }) => displayName)).toEqual(names)
})

it('asks for what the host wants, as things stand at the tap', async () => {
  const { controller, hong, asked, tell } = await people()
  const act = () => {
    controller.toggleMute(hong)
    controller.toggleChatMute(hong)
    controller.toggleAdmin(hong)
    return asked.splice(0)
  }
  expect(act()).toEqual([
    ['muteUser', true, '1002'],
    ['chatMuteUser', '1002', true],
    ['setRole', '1002', 'admin'],
  ])
  tell('streamUpdate', { userId: '1002', hasAudio: false })
  tell('userChatMuted', { targetUserId: '1002', chatMuted: true })
  tell('roleChanged', { targetUserId: '1002', role: 'admin' })
  expect(act()).toEqual([
    ['muteUser', false, '1002'],
    ['chatMuteUser', '1002', false],
    ['setRole', '1002', 'guest'],
  ])
})

it('leaves a guest their own microphone, and refuses everybody else’s', async () => {
  const { controller, hong, state, asked } = await people({ creatorId: '1002' })
  expect([await controller.toggleMute(hong), feedback.shown?.text]).toEqual([
    false,
    '仅主持人/管理员可管理他人静音',
  ])
  expect(await controller.manageMute(state.me)).toBe(false)
  await controller.toggleMute(state.me)
  await vi.waitUntil(() => state.me.hasAudio)
  expect(asked).toEqual([])
})

it('does nothing to anybody when the user isn’t sure, or has lost the lead meanwhile', async () => {
  const { controller, hong, asked, tell, confirm } = await people()
  confirm.mockResolvedValueOnce(false)
  expect(await controller.removeFromMeeting(hong)).toBe(false)

  confirm.mockImplementationOnce(async () => {
    tell('hostTransferred', { newHostId: '1002' })
    return true
  })
  expect(await controller.removeFromMeeting(hong)).toBe(false)
  expect([asked, feedback.shown?.text]).toEqual([[], '仅主持人/管理员可移除参会人'])
})

it('hands the meeting over only to somebody who is there', async () => {
  const { controller, hong, state, asked, tell, confirm } = await people()
  confirm.mockImplementationOnce(async () => {
    tell('userLeft', { userId: '1002' })
    return true
  })
  await controller.transferHost(hong)
  expect([asked, state.isHost, feedback.shown?.text]).toEqual([[], true, '转让主持人失败，请重试'])
})

it('invites those who aren’t there yet, and tells them of all', async () => {
  const { controller } = await people()
  const chosen = ['1002', '1003'].map((userId) => ({
    userId,
    nickname: userId,
    faceUrl: '',
    memberCount: 1,
    isGroup: false,
  }))
  const open = vi.spyOn(nav, 'to').mockResolvedValue(chosen as never)
  await controller.inviteFriends()
  expect(open).toHaveBeenCalledWith('/meeting/select_participants', ['1001', '1002'])
  expect(inviteToMeeting).toHaveBeenCalledWith(
    expect.objectContaining({ meetingId: 'm1', meetingName: '周会', participants: chosen }),
    [chosen[1]],
  )
})
