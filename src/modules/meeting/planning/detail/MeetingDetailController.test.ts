import { meetingPlan } from '@tests/meetingPlan'
import { openPage } from '@tests/openPage'
import { scriptedMeeting } from '@tests/scriptedMeeting'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import type { NewMeeting } from '@/api/records/meeting/NewMeeting'
import { feedback, toast } from '@/design/overlay/feedback'
import { phoneLine } from '@/platform/lifecycle/phoneLine'
import { nav } from '@/platform/navigation'
import { serverTime } from '@/platform/time/serverTime'
import { MeetingDetailController } from './MeetingDetailController'

const HOUR_MS = 3600_000

beforeEach(() => signIn())

/** Plans a meeting of 小红's, or of the user with this `id`. */
const plan = (given: Partial<NewMeeting> = {}, id = '1002') =>
  server.world.meetings.add({ id }, { ...meetingPlan(server.world), ...given })

async function open({ id }: { id: string }, isInvited = false) {
  const controller = await openPage(MeetingDetailController, '/meeting/detail', { meetingId: id, isInvited })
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

it('ends no call that has come since the tap', async () => {
  const controller = await open(plan())
  const call = new AbortController()
  const joining = controller.joinMeeting()
  phoneLine.take(call.signal)
  await joining
  call.abort()
  expect(nav.top!.name).toBe('/meeting/detail')
})

it.each([
  ['keeps the password', null],
  ['blanks it', ''],
  ['tells it', '0412'],
])('asks who wasn’t invited for the password, where the server %s', async (_, told) => {
  server.switches.change('/api/app/meeting/info', (meeting) => ({ ...Object(meeting), password: told }))
  const controller = await open(plan({ requirePassword: true, password: '0412' }))
  const page = nav.top
  toast('-')
  for (const [password, toast, top] of [
    [undefined, '-', '/meeting/detail'],
    ['0413', '会议密码错误', '/meeting/detail'],
    [' 0412', '会议密码错误', '/meeting/room'],
  ]) {
    const joining = controller.joinMeeting()
    await vi.waitUntil(() => nav.top !== page)
    nav.back(password)
    await joining
    expect([feedback.shown?.text, nav.top!.name]).toEqual([toast, top])
  }
})

it.each([
  ['who made it', { id: '1001' }, false],
  ['who was invited', { participants: [{ userId: '1001' }] }, false],
  ['who came by an invitation', {}, true],
])('lets %s in without it', async (_, given, isInvited) => {
  const { id, ...told } = { id: '1002', ...given }
  const meeting = plan({ requirePassword: true, password: '0412' }, id)
  server.switches.change('/api/app/meeting/info', (record) => ({
    ...Object(record),
    password: '0412',
    ...told,
  }))
  const controller = await open(meeting, isInvited)
  await controller.joinMeeting()
  expect(nav.top!.name).toBe('/meeting/room')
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
  expect([feedback.shown?.text, nav.top!.name]).toEqual(['会议已结束，无法进入', '/meeting/detail'])
})

it('lets a user in whose phone has the wrong time', async () => {
  const startTime = Date.now() - 2 * HOUR_MS
  const clock = vi.spyOn(serverTime, 'now', 'get').mockReturnValue(startTime)
  onTestFinished(() => void clock.mockRestore())
  const controller = await open(plan({ startTime, endTime: startTime + HOUR_MS }))
  await controller.joinMeeting()
  expect(nav.top!.name).toBe('/meeting/room')
})

it('says when pulling it down has brought nothing', async () => {
  const controller = await open(plan())
  server.switches.fail('/api/app/meeting/info', { times: 1 })
  expect([await controller.refresh(), await controller.refresh()]).toEqual([false, true])
})

it('shows what is left of a meeting', async () => {
  const controller = await open(server.world.meetings.pastOf('1001').find(({ left }) => left?.summary)!)
  await vi.waitUntil(() => controller.summary.value?.found && controller.recording.value?.found)
  expect(controller.isEnded).toBe(true)
})

it('offers right after a meeting to share it, also when the meeting was minimised', async () => {
  const meeting = plan()
  const controller = await open(meeting)
  const { state, tell } = await scriptedMeeting({ meetingId: meeting.id })
  state.hadTranscription = true
  server.world.meetings.end(meeting)
  tell('roomDestroyed', {})
  await vi.waitUntil(() => nav.top!.kind === 'sheet')
  expect(controller.isEnded).toBe(true)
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
