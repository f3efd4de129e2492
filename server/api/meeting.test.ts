import { randomUUID } from 'node:crypto'
import { meetingPlan } from '@tests/meetingPlan'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { expect, it } from 'vitest'
import { Apis } from '@/api/Apis'

const HOUR_MS = 3600_000

const plan = () => ({
  ...meetingPlan(server.world),
  id: null,
  // Whoever a phone names, it is the one who asks.
  creatorId: '1003',
  creatorName: '小刚',
  creatorAvatar: null,
})

/** Enters the meeting's room. Gives what is told there from then on. */
function enter(userId: string) {
  const told: string[] = []
  const tell = (message: object) => {
    const { action } = message as { action: string }
    // Phones ask what has become of it as soon as they hear of the end.
    const status = action === 'roomDestroyed' && server.world.meetings.inRoom('7001')?.meetingStatus
    told.push(status ? `${action} ${status}` : action)
  }
  server.world.rooms
    .open('7001')
    .join({ userId, stayId: userId, nickname: userId, seat: { tell, tellAsAll: tell } })
  return told
}

it('keeps a meeting, says who is there, and ends it when its time is up', async () => {
  await signIn()
  const { id } = await Apis.meetingAdd(plan())
  const told = enter('1001')
  await Apis.meetingUpdateStatus({ id, status: 1 })
  expect(await Apis.meetingInfo({ id })).toMatchObject({
    id,
    meetingStatus: 1,
    creatorId: '1001',
    creatorName: '小明',
    onlineUsers: [{ userId: '1001' }],
  })
  await Apis.meetingExtendDuration({ extendMinutes: 30, roomId: '7001' })
  server.world.clock.move(HOUR_MS)
  expect(told.at(-1)).toBe('meetingStarted')
  server.world.clock.move(HOUR_MS / 2)
  expect(told.slice(-3)).toEqual(['meetingEndingSoon', 'meetingEnded', 'roomDestroyed 2'])
  expect(await Apis.meetingInfo({ id })).toMatchObject({ meetingStatus: 2, duration: 90, onlineUsers: [] })
})

it('lets only its creator change it, its people start it, and those who lead it extend it', async () => {
  await signIn('1002')
  const { id } = await Apis.meetingAdd({ ...plan(), password: '0412' })
  await signIn()
  await expect(Apis.meetingUpdateStatus({ id, status: 1 })).rejects.toThrow('只有参会人可以开始会议')
  enter('1001')
  await expect(Apis.meetingUpdate({ ...plan(), id })).rejects.toThrow('只有创建者可以修改会议')
  await expect(Apis.meetingUpdateStatus({ id, status: 3 })).rejects.toThrow('只有创建者可以取消会议')
  expect((await Apis.meetingInfo({ id })).password).toBeNull()
  await expect(Apis.meetingExtendDuration({ extendMinutes: 30, roomId: '7001' })).rejects.toThrow()
})

it('shows what is left of a meeting to those who were invited, and to whom they show it', async () => {
  await signIn('1002')
  const [record] = await Apis.meetingRecordList({ userId: '1002' })
  const asked = { meetingId: record!.meetingId, userId: '1002' }
  expect(record).toMatchObject({ meetingName: '周末爬山准备会', creatorName: '小明', recordType: 2 })
  expect(await Apis.meetingRecordDetail(asked)).toMatchObject({ status: 'completed', ownerId: '1001' })
  expect(await Apis.meetingSummary(asked)).toMatchObject({ decisions: ['周六早上七点出发'] })
  expect(await Apis.meetingTranscription(asked)).toHaveLength(8)
  expect(await Apis.meetingMyRecordings({ userId: '1002', page: 1, size: 20 })).toMatchObject({ list: [] })

  await signIn('1003')
  expect(await Apis.meetingRecordList({ userId: '1003' })).toEqual([])
  for (const ask of [Apis.meetingRecordDetail, Apis.meetingSummary, Apis.meetingTranscription])
    await expect(ask(asked)).rejects.toThrow('会议记录不存在')
  const data = JSON.stringify({ customType: 905, data: { meetingId: asked.meetingId } })
  const message = { clientMsgID: randomUUID(), contentType: 110, customElem: { data } }
  server.world.im.messages.send('1001', { message, userID: '1003' })
  expect(await Apis.meetingSummary(asked)).toMatchObject({ decisions: ['周六早上七点出发'] })
})
