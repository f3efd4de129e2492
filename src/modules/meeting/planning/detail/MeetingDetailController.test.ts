import { meetingPlan } from '@tests/meetingPlan'
import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { beforeEach, expect, it, vi } from 'vitest'
import type { CreateMeetingParam } from '@/api/records/meeting/CreateMeetingParam'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { Helper } from '@/x_app_design/overlay/Helper'
import { RunningMeeting } from '../../room/RunningMeeting'
import { MeetingDetailController } from './MeetingDetailController'
import { recordingLength } from './RecordingCard'

const HOUR_MS = 3600_000

beforeEach(() => signIn())

/** Of 小红, unless another one is named. */
const plan = (given: Partial<CreateMeetingParam> = {}, id = '1002') =>
  server.world.meetings.add({ id }, { ...meetingPlan(server.world), ...given })

async function open({ id }: { id: string }) {
  const controller = await openPage(MeetingDetailController, '/meeting/detail', { meetingId: id })
  await vi.waitUntil(() => controller.meeting)
  return controller
}

it('leads into the room once, however often it is tapped', async () => {
  const controller = await open(plan())
  await Promise.all([controller.joinMeeting(), controller.joinMeeting()])
  expect(nav.stack.map(({ name }) => name)).toEqual(['/', '/meeting/detail', '/meeting/room'])
  expect(nav.top!.args).toMatchObject({
    roomId: '7001',
    roomTitle: '周会',
    userName: '小明',
    creatorId: '1002',
  })
})

it('asks who wasn’t invited for the password', async () => {
  const controller = await open(plan({ requirePassword: true, password: '0412' }))
  const page = nav.top
  Helper.toast('-')
  for (const [password, toast, top] of [
    [undefined, '-', '/meeting/detail'],
    ['0413', '会议密码错误', '/meeting/detail'],
    [' 0412', '会议密码错误', '/meeting/room'],
  ]) {
    const joining = controller.joinMeeting()
    await vi.waitUntil(() => nav.top !== page)
    nav.back(password)
    await joining
    expect([Helper.shown?.text, nav.top!.name]).toEqual([toast, top])
  }
})

it('lets nobody into a meeting that has ended since it was shown, but into one that was extended', async () => {
  const meeting = plan({ endTime: Date.now() + 20 })
  const controller = await open(meeting)
  meeting.endTime += HOUR_MS
  await controller.joinMeeting()
  expect(nav.top!.name).toBe('/meeting/room')
  nav.back()
  server.world.meetings.end(meeting)
  await controller.joinMeeting()
  expect([Helper.shown?.text, nav.top!.name]).toEqual(['会议已结束，无法进入', '/meeting/detail'])
})

it('shows what is left of a meeting, and offers right after it to share it', async () => {
  const controller = await open(server.world.meetings.pastOf('1001').find(({ left }) => left?.summary)!)
  await vi.waitUntil(() => controller.summary.value)
  expect(controller.isEnded).toBe(true)
  const ended = { title: '周会', startTime: 0, durationSeconds: 60, participantCount: 2 }
  const take = vi
    .spyOn(find(RunningMeeting), 'takeEndedInfo')
    .mockReturnValueOnce({ ...ended, meetingId: controller.meetingId })
  void controller.refresh()
  await vi.waitUntil(() => nav.top!.kind === 'sheet')
  take.mockRestore()
})

it('is cancelled by its creator after another question', async () => {
  const meeting = plan({}, '1001')
  const controller = await open(meeting)
  for (const [answer, status] of [
    [false, 0],
    [true, 3],
  ] as const) {
    const cancelling = controller.cancelMeeting()
    nav.back(answer)
    await cancelling
    expect([controller.meeting!.meetingStatus, meeting.meetingStatus]).toEqual([status, status])
  }
})

it.each([
  [59, '59秒'],
  [125, '2分钟'],
  [3725, '1h2m'],
])('a recording of %i s is %s long', (seconds, text) => expect(recordingLength(seconds)).toBe(text))
