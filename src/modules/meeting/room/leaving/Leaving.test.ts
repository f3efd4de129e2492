import { scriptedMeeting } from '@tests/scriptedMeeting'
import { expect, it, vi } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import { nav } from '@/platform/navigation'
import { EndSheet, type WayOut } from './EndSheet'
import { TransferHostDialog } from './TransferHostDialog'
import '@tests/application'

const choose = (way: WayOut | undefined) => vi.spyOn(EndSheet, 'show').mockResolvedValue(way)
const planned = { meetingStartTime: Date.now() + 3600_000 }

it.each([
  ['a guest just goes', { creatorId: '1002' }, false, []],
  ['a host alone ends it', {}, true, [['endMeeting']]],
  ['a host alone before its time just goes', planned, true, []],
])('lets %s', async (_, args, isAlone, commands) => {
  const { room, tell, asked } = await scriptedMeeting(args)
  if (isAlone) tell('userLeft', { userId: '1002' })
  choose('leave')
  await room.leaving.askHowToLeave()
  expect([room.signal.aborted, asked]).toEqual([true, commands])
})

it('lets a host go once somebody else leads the meeting', async () => {
  const { room, asked } = await scriptedMeeting()
  choose('leave')
  const transfer = vi.spyOn(TransferHostDialog, 'show').mockResolvedValueOnce(undefined)
  await room.leaving.askHowToLeave()
  expect([room.signal.aborted, asked]).toEqual([false, []])

  transfer.mockResolvedValue('1002')
  vi.spyOn(room, 'ask').mockResolvedValueOnce(false)
  await room.leaving.askHowToLeave()
  expect([room.signal.aborted, feedback.shown?.text]).toEqual([false, '转让主持人失败，请重试'])

  await room.leaving.askHowToLeave()
  expect([room.signal.aborted, asked]).toEqual([true, [['transferHost', '1002']]])
})

it('asks about more time only as long as the meeting runs', async () => {
  const { room, tell } = await scriptedMeeting()
  tell('meetingEndingSoon', {})
  expect(nav.top?.kind).toBe('dialog')
  room.finish()
  expect(nav.top?.name).toBe('/')
})
