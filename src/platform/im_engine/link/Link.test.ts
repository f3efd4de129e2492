import { imDevice, imSwitches, wakePhones } from '@tests/imDevice'
import { server } from '@tests/server'
import { afterEach, expect, it, vi } from 'vitest'
import WebSocket from 'ws'
import { Gate } from '../../../../server/im/Gate'
import { serverTime } from '../../time/serverTime'

const hiking = '1680000001'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  Line.holdUp(false)
})

/** A line that falls silent without breaking: what was said waits in it, and arrives later. */
class Line extends WebSocket {
  private static held?: (() => void)[]

  static holdUp(on: boolean) {
    const held = Line.held ?? []
    Line.held = on ? [] : undefined
    for (const send of held) send()
  }

  override send(data: string) {
    const send = () => super.send(data)
    if (Line.held) Line.held.push(send)
    else send()
  }
}

it('has nothing done that was told as failed, and everything that is meant to wait', async () => {
  const ming = await imDevice(undefined, Line)
  await ming.enter('1001')
  Line.holdUp(true)
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  const dismissal = expect(ming.dismissGroup(hiking)).rejects.toMatchObject({ code: '10000' })
  const message = await ming.createTextMessage('晚一点也好')
  const sending = ming.sendMessage({ message, groupID: hiking })
  // As long as the link stands it isn't told: the server may have done it.
  await vi.advanceTimersByTimeAsync(11_000)
  Line.holdUp(false)
  await dismissal
  expect(await sending).toMatchObject({ status: 2 })
  expect(server.world.im.groups.get(hiking).info().status).toBe(0)
})

it('has a new link two seconds after the phone has woken with a dead one', async () => {
  const ming = await imDevice(undefined, Line)
  await ming.enter('1001')
  const attempts = ming.hear('connecting')
  Line.holdUp(true)
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  wakePhones()
  await vi.advanceTimersByTimeAsync(1900)
  expect(attempts).toHaveLength(0)
  await vi.advanceTimersByTimeAsync(200)
  expect(attempts).toHaveLength(1)
})

it('tells as done what is done, though the answer came over the next link after its time', async () => {
  const ming = await imDevice()
  await ming.enter('1001')
  imSwitches.loseAnswers('1001', 1)
  const isDown = ming.next('connecting')
  const dismissal = ming.dismissGroup(hiking)
  await isDown
  server.world.clock.move(10_001)
  await ming.goOnline()
  await dismissal
  expect(await ming.isJoinedGroup(hiking)).toBe(false)
})

it('gets a list as it is by then, if the link has broken before the first answer', async () => {
  const ming = await imDevice()
  await ming.enter('1001')
  imSwitches.loseAnswers('1001', 1)
  const isDown = ming.next('connecting')
  const answer = ming.getGroupMemberList({ groupID: hiking, filter: 0, offset: 0, count: 100 })
  await isDown
  server.world.im.groups.kick('1001', { groupID: hiking, userIDList: ['1003'] })
  await ming.goOnline()
  expect((await answer).map(({ userID }) => userID)).not.toContain('1003')
})

it('asks no third time if the server says again that a call was late', async () => {
  const ming = await imDevice()
  await ming.enter('1001')
  const asked = vi.spyOn(Gate.of(server.world), 'hasAnswered')
  let now = server.world.im.now()
  vi.spyOn(server.world.im, 'now').mockImplementation(() => (now += 3_600_000))
  await expect(ming.getUsersInfo(['1002'])).rejects.toMatchObject({ code: '10000' })
  expect(asked).toHaveBeenCalledTimes(2)
})

it('is understood by the server whatever becomes of the phone’s clock', async () => {
  const ming = await imDevice()
  await ming.enter('1001')
  server.world.clock.move(3_600_000)
  expect(await ming.getUsersInfo(['1002'])).toMatchObject([{ nickname: '小红' }])
  expect(Math.abs(serverTime.now - server.world.clock.now())).toBeLessThan(1000)
})

it('doesn’t take a slow network for a wrong clock', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  class SlowLine extends WebSocket {
    constructor(address: string) {
      super(address)
      this.once('message', () => vi.setSystemTime(Date.now() + 3000))
    }
  }
  const ming = await imDevice(undefined, SlowLine as typeof WebSocket)
  await ming.enter('1001')
  expect(serverTime.now).toBe(Date.now())
})
