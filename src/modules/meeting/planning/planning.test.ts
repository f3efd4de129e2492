import { imSwitches } from '@tests/imDevice'
import { meetingPlan } from '@tests/meetingPlan'
import { openPage, reloadPage, topPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signInPhone } from '@tests/signInPhone'
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import type { ParticipantInfo } from '@/api/records/meeting/NewMeeting'
import { feedback } from '@/design/overlay/feedback'
import type { Message } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'
import { serverTime } from '@/platform/time/serverTime'
import { SelectParticipantsController } from '../participants/SelectParticipantsController'
import { CreateMeetingController } from './create/CreateMeetingController'
import { EditMeetingController } from './edit/EditMeetingController'

const MINUTE_MS = 60_000
const participant = (userId: string, given: Partial<ParticipantInfo> = {}): ParticipantInfo => {
  return { userId, nickname: userId, faceUrl: '', memberCount: 1, isGroup: false, ...given }
}
const HIKING = participant('1680000001', { nickname: '周末爬山', memberCount: 3, isGroup: true })

beforeEach(() => signInPhone())

const newMeeting = () =>
  openPage(CreateMeetingController, '/meeting/create', { targetName: '周末爬山', participant: HIKING })
const planned = () => server.world.meetings.get(nav.top!.args!['meetingId' as never])

it('plans a meeting once, invites those who were chosen, and leads to its page', async () => {
  const controller = await newMeeting()
  const { form } = controller
  form.duration = 90
  form.requirePassword = true
  await Promise.all([controller.createMeeting(), controller.createMeeting()])
  expect(nav.stack.map(({ name }) => name)).toEqual(['/', '/meeting/detail'])
  expect(planned()).toMatchObject({
    meetingName: '周末爬山的会议',
    subject: '周末爬山的会议 (时长: 90分钟)',
    endTime: form.startTime + 90 * MINUTE_MS,
    password: expect.stringMatching(/^\d{4}$/),
    participants: [HIKING],
  })
  expect(planned().roomId).toMatch(/^[A-HJ-NP-Z2-9]{9}$/)
  const invitations = server.world.im.logs
    .of('1002')
    .filter(({ kind, record }) => kind === 'message' && JSON.stringify(record).includes(planned().id))
  expect(invitations).toHaveLength(1)
  const { data } = (invitations[0]!.record as Message).customElem!
  expect(data).toMatch(/^{"customType":205,"data":{"id":"\d+","meetingName":.*,"creatorAvatar":"[^"]*"}}$/)
})

it('plans a meeting once though its answer was lost, and another one as soon as something is changed', async () => {
  const controller = await newMeeting()
  const names = () => server.world.meetings.of('1001').map(({ meetingName }) => meetingName)
  server.switches.lose('/api/app/meeting/add', { times: 2 })
  for (const name of ['碰头', '碰头', '出发']) {
    controller.form.meetingName = name
    await controller.createMeeting().catch(() => {})
  }
  expect(names().filter((name) => name === '碰头' || name === '出发')).toHaveLength(2)
})

it('lets a meeting begin now by the server’s time, whatever the phone’s clock says', async () => {
  const clock = vi.spyOn(serverTime, 'now', 'get').mockReturnValue(Date.now() - 70 * MINUTE_MS)
  onTestFinished(() => void clock.mockRestore())
  const controller = await newMeeting()
  await controller.createMeeting()
  expect(planned().startTime).toBe(serverTime.now)
})

it('leads to the meeting’s page also while nobody can be reached', async () => {
  const controller = await newMeeting()
  imSwitches.holdSends('1001', true)
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  void controller.createMeeting()
  await vi.waitUntil(() => {
    vi.advanceTimersByTime(1000)
    return nav.top!.name === '/meeting/detail'
  })
})

it('keeps what was chosen when the server refuses it, and over a reload all but the password', async () => {
  const { form } = await newMeeting()
  Object.assign(form, { meetingName: '出发前碰头', requirePassword: true, password: '0412' })
  const controller = await reloadPage(CreateMeetingController)
  expect(controller.form).toMatchObject({ meetingName: '出发前碰头', participants: [HIKING] })
  expect(JSON.stringify(nav.top!.saved)).not.toContain('0412')
  const { password } = controller.form
  // The meeting's time passes while the form is open.
  controller.form.startTime -= 60 * MINUTE_MS
  server.switches.fail('/api/app/meeting/add', { times: 1 })
  await expect(controller.createMeeting()).rejects.toThrow()
  expect(feedback.shown?.text).toMatch(/^创建会议失败：/)
  expect(controller.form.password).toBe(password)
  await controller.createMeeting()
  expect(planned().password).toBe(password)
  expect(planned().endTime).toBeGreaterThan(Date.now())
})

it.each([
  [{ meetingName: '  ' }, '请输入会议名称'],
  [{ meetingName: '会'.repeat(51) }, '会议名称不能超过50个字符'],
  [{ requirePassword: true, password: '123' }, '密码长度为4-8位'],
  [{ duration: 20 }, '会议时长不能少于30分钟'],
])('refuses %o', async (given, problem) => {
  const controller = await newMeeting()
  Object.assign(controller.form, given)
  await controller.createMeeting()
  expect([feedback.shown?.text, nav.top!.name]).toEqual([problem, '/meeting/create'])
})

it('says what is wrong until it is right', async () => {
  const controller = await newMeeting()
  const { form } = controller
  const errors = () => [form.meetingNameError, form.passwordError]
  Object.assign(form, { meetingName: '', requirePassword: true, password: '123' })
  expect(errors()).toEqual(['', ''])
  await controller.createMeeting()
  expect(errors()).toEqual(['请输入会议名称', '密码长度为4-8位'])
  Object.assign(form, { meetingName: '周会', requirePassword: false })
  expect(errors()).toEqual(['', ''])
})

it('changes a meeting, and loses nobody whom the picker can’t show', async () => {
  const { id } = server.world.meetings.add(
    { id: '1001' },
    {
      ...meetingPlan(server.world),
      duration: 90,
      muteOnEntryMode: 7,
      allowAddParticipants: false,
      participants: [participant('1004'), participant('1002'), participant('1003')],
      subject: '周会 (时长: 90分钟)',
    },
  )
  const controller = await openPage(EditMeetingController, '/meeting/edit', { meetingId: id })
  await vi.waitUntil(() => controller.record.value)
  const { form } = controller
  expect(form).toMatchObject({ durationText: '1小时30分', muteOnEntryText: '关闭', showMoreOptions: true })

  const choosing = form.showSelectParticipants()
  const picker = await topPage(SelectParticipantsController)
  await vi.waitUntil(() => picker.filteredList.length >= 5)
  const [hong, gang] = picker.checkedList
  expect([hong?.nickname, gang?.nickname]).toEqual(['小红', '小刚'])
  picker.toggleSelected(hong!)
  picker.toggleSelected(picker.filteredList.find(({ sourceID }) => sourceID === HIKING.userId)!)
  picker.confirmSelection()
  await choosing
  expect(form.participants.map(({ userId }) => userId)).toEqual(['1004', '1003', HIKING.userId])

  form.meetingName = '双周会'
  const again = await reloadPage(EditMeetingController)
  await vi.waitUntil(() => again.record.value)
  await again.updateMeeting()
  expect(server.world.meetings.get(id)).toMatchObject({
    meetingName: '双周会',
    subject: '周会 (时长: 90分钟)',
    participants: [{ userId: '1004' }, { userId: '1003' }, { userId: HIKING.userId, memberCount: 3 }],
  })
  expect([feedback.shown?.text, nav.top!.name]).toEqual(['会议已更新', '/'])
})
