import { type ImDevice, imSwitches, ownDevice } from '@tests/imDevice'
import { openChat } from '@tests/openChat'
import { when } from '@tests/when'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import { imEngine } from '@/platform/im_engine'

let ming: ImDevice
let groupID: string

beforeEach(async () => {
  ;[groupID] = imSwitches.fill('1001', { conversations: 1, messages: 1000 }) as [string]
  ming = await ownDevice()
  await ming.enter('1001')
})

async function stored(count = 2000) {
  const conversationID = `gr_${groupID}`
  return (await imEngine.getHistory({ conversationID, count })).messageList
}
const ids = (messages: { clientMsgID: string }[]) => messages.map(({ clientMsgID }) => clientMsgID)

it('reads page after page until the first message', async () => {
  const { messageController, messageList } = await openChat({ groupID })
  expect(messageList.length).toBe(15)
  const [first, second] = [messageController.loadOlder(), messageController.loadOlder()]
  await Promise.all([first, second])
  expect(messageList.length).toBe(30)
  while (messageController.hasMoreOlder) await messageController.loadOlder(200)
  expect(ids(messageList.all)).toEqual(ids(await stored()))
})

it('jumps to a message that lies up to 750 messages back, to one that was searched for wherever it lies', async () => {
  const all = await stored()
  const show = vi.fn()
  const { messageController, messageList } = await openChat({ groupID }, all[10])
  messageController.view = { toEnd() {}, look() {}, show }
  await when(() => messageController.locatedID !== null)
  expect(show).toHaveBeenCalledExactlyOnceWith(all[10]!.clientMsgID)
  expect(ids(messageList.all)).toEqual(ids(all.slice(-messageList.length)))

  const other = await openChat({ groupID })
  await other.messageController.onPosition(all.at(-700)!)
  expect(other.messageController.locatedID).toBe(all.at(-700)!.clientMsgID)
  other.leave()
  const third = await openChat({ groupID })
  await third.messageController.onPosition(all[0]!)
  expect(feedback.shown?.text).toBe('未找到该引用消息')
})

it('has no gap when everything is copied anew while its reader goes back, and goes on', async () => {
  const { messageController, messageList } = await openChat({ groupID })
  const look = () => void messageController.loadOlder(100)
  messageController.view = { toEnd() {}, show() {}, look }
  const read = imEngine.getHistory
  // The first half is here again, the rest is still on its way.
  const half = (await stored()).slice(0, 500)
  const store = vi
    .spyOn(imEngine, 'getHistory')
    .mockImplementationOnce(async (page) => ({ ...(await read(page)), messageList: half.slice(-300) }))
  await Promise.all([messageController.loadOlder(300), messageController.reload()])
  store.mockRestore()
  await messageController.loadOlder()
  expect(messageList.length).toBe(415)
  expect(ids(messageList.all)).toEqual(ids(await stored(messageList.length)))
})

it('brings back nothing that the user deletes while the chat is read anew', async () => {
  const { messageController, messageList } = await openChat({ groupID })
  const { clientMsgID } = messageList.all.at(-1)!
  const read = imEngine.getHistory
  const store = vi.spyOn(imEngine, 'getHistory').mockImplementationOnce(async (page) => {
    const answer = await read(page)
    messageList.remove(clientMsgID)
    return answer
  })
  await messageController.reload()
  store.mockRestore()
  expect([messageList.length, messageList.has(clientMsgID)]).toEqual([14, false])
})

it('says that a page could not be read, or not within 15 s, and reads it when asked again', async () => {
  const { messageController, messageList } = await openChat({ groupID })
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const store = vi.spyOn(imEngine, 'getHistory')
  try {
    for (const answer of [Promise.reject(new Error('full')), new Promise<never>(() => {})]) {
      store.mockReturnValueOnce(answer)
      const loading = messageController.loadOlder()
      vi.advanceTimersByTime(15_000)
      await loading
      expect([messageController.hasLoadFailed, messageList.length]).toEqual([true, 15])
    }
  } finally {
    vi.useRealTimers()
    vi.restoreAllMocks()
  }
  await messageController.load()
  expect([messageController.hasLoadFailed, messageList.length]).toEqual([false, 30])
})

it('keeps what is on its way when everything is installed anew', async () => {
  const chat = await openChat({ groupID })
  imSwitches.holdSends('1001', true)
  const sending = chat.sendMessage(await imEngine.createTextMessage('还在路上'))
  const synced = ming.next('syncFinish', ({ reInstall }) => reInstall)
  imSwitches.reinstall('1001')
  await synced
  const before = chat.messageList.all[0]
  await when(() => chat.messageList.all[0] !== before)
  expect(chat.messageList.all.at(-1)).toMatchObject({ status: 1, textElem: { content: '还在路上' } })
  imSwitches.holdSends('1001', false)
  await sending
  expect(ids(chat.messageList.all)).toEqual(ids(await stored(chat.messageList.length)))
})
