import { type ImDevice, imDevice, imSwitches } from '@tests/imDevice'
import { afterEach, expect, it, vi } from 'vitest'
import { localFiles } from '../files'
import type { Message } from './records'

const withHong = 'si_1001_1002'
const toHong = { userID: '1002' }

afterEach(() => vi.useRealTimers())

async function two(): Promise<[ImDevice, ImDevice]> {
  const [ming, hong] = [await imDevice(), await imDevice()]
  await ming.enter('1001')
  await hong.enter('1002')
  return [ming, hong]
}
const newest = async (device: ImDevice, count = 1) =>
  (await device.getAdvancedHistoryMessageList({ conversationID: withHong, count })).messageList

it('keeps a refused message as failed, and sends it once when it is sent again', async () => {
  const [ming, hong] = await two()
  imSwitches.failSends('1001', '1302', 1)
  // A chat that was opened anew since hears of it too.
  const told = ming.next('recvOfflineMessage')
  const message = await ming.createTextMessage('再试一次')
  await expect(ming.sendMessage({ message, ...toHong })).rejects.toMatchObject({ code: '1302' })
  expect(await newest(ming)).toEqual([await told])
  expect(await told).toMatchObject({ status: 3, clientMsgID: message.clientMsgID })

  const sent = await ming.sendMessage({ message: (await newest(ming))[0]!, ...toHong })
  expect(sent).toMatchObject({ status: 2, clientMsgID: message.clientMsgID })
  await ming.sendMessage({ message, ...toHong })
  expect(await newest(ming, 2)).toEqual([expect.not.objectContaining({ seq: sent.seq }), sent])
  await vi.waitFor(async () => expect(await newest(hong)).toEqual([sent]))
})

it('repeats a message whose answer was lost, and the other phone gets it once', async () => {
  const [ming, hong] = await two()
  const arrivals = hong.hear('recvNewMessage')
  imSwitches.loseAnswers('1001', 1)
  const isDown = ming.next('connecting')
  const sending = ming.sendMessage({ message: await ming.createTextMessage('收到吗'), ...toHong })
  await isDown
  await ming.goOnline()
  expect(arrivals).toEqual([await sending])
})

it('gives up after 30 s without an answer, and corrects itself when the server has the message', async () => {
  const [ming] = await two()
  imSwitches.holdSends('1001', true)
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const stored = ming.next('conversationChanged')
  const sending = ming.sendMessage({ message: await ming.createTextMessage('慢'), ...toHong })
  const failed = expect(sending).rejects.toMatchObject({ code: '10000' })
  await stored
  await vi.advanceTimersByTimeAsync(30_000)
  await failed
  vi.useRealTimers()
  expect(await newest(ming)).toMatchObject([{ status: 3 }])

  const corrected = ming.next('recvOfflineMessage')
  imSwitches.holdSends('1001', false)
  expect(await corrected).toMatchObject({ status: 2, textElem: { content: '慢' } })
  expect(await newest(ming)).toEqual([await corrected])
})

const pathOf = (bytes: string, name: string, type: string) =>
  localFiles.pathOf(new File([bytes], name, { type }))

it('uploads a picture first; what was said after it comes after it, but a file lets others pass', async () => {
  const [ming, hong] = await two()
  const arrivals = hong.hear('recvNewMessage')
  const path = pathOf('picture', 'a.png', 'image/png')
  const filePath = pathOf('file', 'plan.pdf', 'application/pdf')
  const sends = [
    ming.sendMessage({
      message: await ming.createFileMessageFromFullPath({ filePath, fileName: '计划.pdf' }),
      ...toHong,
    }),
    ming.sendMessage({ message: await ming.createImageMessageFromFullPath(path), ...toHong }),
    ming.sendMessage({ message: await ming.createTextMessage('好看吗'), ...toHong }),
  ]
  const [file, picture] = (await Promise.all(sends)) as [Message, Message, Message]
  await vi.waitFor(() => expect(arrivals).toHaveLength(3))
  const order = arrivals.map(({ contentType }) => contentType)
  expect(order.indexOf(102)).toBeLessThan(order.indexOf(101))

  expect(picture.pictureElem).toMatchObject({ sourcePath: path, sourcePicture: { size: 7 } })
  expect(file.fileElem?.sourceUrl).toMatch(/\/object\/[-\w]+\.pdf$/)
  const received = arrivals.find(({ contentType }) => contentType === 102)!.pictureElem!
  expect(received.sourcePath).toBe('')
  expect(await (await fetch(received.snapshotPicture.url)).text()).toBe('picture')
})

it('keeps the bytes of an unsent picture over a restart', async () => {
  const ming = await imDevice('kept')
  await ming.enter('1001')
  await ming.goOffline()
  const message = await ming.createImageMessageFromFullPath(pathOf('picture', 'a.png', 'image/png'))
  const stored = ming.next('conversationChanged')
  const cut = expect(ming.sendMessage({ message, ...toHong })).rejects.toMatchObject({ code: '10001' })
  await stored
  await ming.logout()
  await cut

  const restarted = await imDevice('kept')
  const told = restarted.next('recvOfflineMessage')
  imSwitches.link('1001', true)
  await restarted.enter('1001')
  const [failed] = await newest(restarted)
  expect([failed?.status, (await told).status]).toEqual([3, 3])
  expect(await (await fetch(failed!.pictureElem!.sourcePath)).text()).toBe('picture')
  const sent = await restarted.sendMessage({ message: failed!, ...toHong })
  expect(await (await fetch(sent.pictureElem!.sourcePicture.url)).text()).toBe('picture')
})

it('hands an online-only message to the phones that are linked, and keeps it nowhere', async () => {
  const [ming, hong] = await two()
  const call = await ming.createCustomMessage({ data: '{"customType":200}', description: '' })
  const before = await newest(ming)
  const ring = hong.next('recvOnlineOnlyMessage')
  await ming.sendMessage({ message: call, ...toHong, isOnlineOnly: true })
  expect(await ring).toMatchObject({ clientMsgID: call.clientMsgID, sendID: '1001' })
  await hong.logout()
  await ming.sendMessage({ message: call, ...toHong, isOnlineOnly: true })
  expect(await newest(ming)).toEqual(before)
  await expect(ming.sendMessage({ message: call, userID: '1004', isOnlineOnly: true })).rejects.toMatchObject(
    { code: '1303' },
  )
})

it('tells the other phones of whoever answers a call, so that they stop ringing', async () => {
  const [ming, hong] = await two()
  const other = await imDevice()
  await other.enter('1002')
  const [atMing, atHong, atOther] = [ming, hong, other].map((phone) => phone.hear('recvOnlineOnlyMessage'))
  for (const customType of [203, 201]) {
    const message = await hong.createCustomMessage({ data: JSON.stringify({ customType }), description: '' })
    await hong.sendMessage({ message, userID: '1001', isOnlineOnly: true })
  }
  await vi.waitFor(() => expect([atMing, atHong, atOther].map((heard) => heard!.length)).toEqual([2, 0, 1]))
})
