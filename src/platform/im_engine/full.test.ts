import { fillPhone } from '@tests/fillPhone'
import { type ImDevice, imDevice, imSwitches, wakePhones } from '@tests/imDevice'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { storedFiles } from '../files/storedFiles'
import { ErrorCode } from './codes'

const withHong = { conversationID: 'si_1001_1002', count: 3 }
const toMing = { userID: '1001' }

afterEach(() => void vi.restoreAllMocks())

let ming: ImDevice
let hong: ImDevice
beforeEach(async () => {
  ming = await imDevice('ming')
  hong = await imDevice('hong')
  await ming.enter('1001')
  await hong.enter('1002')
})

const say = async (text: string) =>
  hong.sendMessage({ message: await hong.createTextMessage(text), ...toMing })
const lastTexts = async () => {
  const { messageList } = await ming.getHistory(withHong)
  return messageList.map(({ textElem }) => textElem?.content)
}

/** The phone is full until the copies of opened files have gone, and a moment longer, as browsers are. */
async function fillWithCopies() {
  await storedFiles.writeCopy('report.pdf', new Blob(['much']))
  let hasCopies = true
  let failuresLeft = 1
  fillPhone('ming', () => hasCopies || failuresLeft-- > 0)
  const { dropCopies } = storedFiles
  vi.spyOn(storedFiles, 'dropCopies').mockImplementationOnce(async () => {
    const hasDropped = await dropCopies.call(storedFiles)
    hasCopies = false
    return hasDropped
  })
}

it('makes room for the messages of a new page with the copies of opened files', async () => {
  await fillWithCopies()
  const page = await imDevice('ming, second page')
  await page.enter('1001')
  expect(await page.getAllConversations()).toEqual(await ming.getAllConversations())
})

it('makes room for a new message with them, and tells it once', async () => {
  await fillWithCopies()
  const [heard, full] = [ming.hear('newMessage'), ming.hear('storeFull')]
  await Promise.all([ming.next('newMessage'), say('有地方吗')])
  expect([heard.length, full, await lastTexts()]).toEqual([1, [], expect.arrayContaining(['有地方吗'])])
  expect(await storedFiles.readCopy('report.pdf')).toBeUndefined()
})

it('says that the phone is full, lets calls through, and misses nothing once there is room', async () => {
  let isFull = true
  fillPhone('ming', () => isFull)
  const heard = ming.hear('newMessage')
  await Promise.all([ming.next('storeFull'), say('一'), say('二')])

  const message = await hong.createCustomMessage({ data: 'ring', description: '' })
  const ring = ming.next('recvOnlineOnlyMessage')
  await hong.sendMessage({ message, ...toMing, isOnlineOnly: true })
  expect(await ring).toMatchObject({ customElem: { data: 'ring' } })
  const own = await ming.createTextMessage('听得见吗')
  await expect(ming.sendMessage({ message: own, userID: '1002' })).rejects.toMatchObject({
    code: ErrorCode.full,
  })
  await ming.goOffline()
  const stillFull = ming.next('storeFull')
  imSwitches.link('1001', true)
  wakePhones()
  await stillFull

  isFull = false
  const synced = ming.next('syncFinish')
  wakePhones()
  await synced
  expect([heard, (await lastTexts()).slice(-2)]).toEqual([[], ['一', '二']])
})
