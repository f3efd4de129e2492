import { randomUUID } from 'node:crypto'
import { imDevice, imSwitches, wakePhones } from '@tests/imDevice'
import { server } from '@tests/server'
import { expect, it, vi } from 'vitest'
import WebSocket from 'ws'
import type { Change } from './changes'

const withHong = 'si_1001_1002'

/** Somebody writes from a phone that isn't part of the test. */
const write = (content: string) =>
  server.world.im.messages.send('1002', {
    message: { clientMsgID: randomUUID(), contentType: 101, textElem: { content } },
    userID: '1001',
  })

/** The log of 小明 is written anew. */
function replaceLog(change: (log: Change[]) => Change[]) {
  const log = server.world.im.logs.of('1001') as Change[]
  const after = change([...log]).map((entry, at) => ({ ...entry, no: at + 1 }))
  log.splice(0, log.length, ...after)
  imSwitches.reinstall('1001')
}

/** The server begins anew from a backup that lacks the last messages of 小红. */
function loseLast(count: number) {
  const { messages } = Reflect.get(server.world.im.messages, 'conversations').get(withHong)
  messages.length -= count
  replaceLog((log) => log.slice(0, -count))
}

it('takes nothing for read that came after the backup from which the server was restored', async () => {
  const ming = await imDevice()
  await ming.enter('1001')
  const haveArrived = ming.next('newMessage', ({ textElem }) => textElem?.content === '二')
  write('一')
  write('二')
  await haveArrived
  await ming.goOffline()
  await ming.markAsRead(withHong)

  loseLast(2)
  write('三')
  write('四')
  await ming.goOnline()
  await ming.getUsersInfo(['1002'])
  expect(await ming.getConversations([withHong])).toMatchObject([{ unreadCount: 4 }])
})

it.each(['clearConversation', 'markAsRead'] as const)(
  '%s hits no message that has got the number of another one',
  async (act) => {
    let lost = ''
    class LossySocket extends WebSocket {
      override send(frame: string) {
        if (lost || !frame.includes('"seq"')) super.send(frame)
        else lost = frame
      }
    }
    const ming = await imDevice(undefined, LossySocket)
    await ming.enter('1001')
    const haveArrived = ming.next('newMessage', ({ textElem }) => textElem?.content === '二')
    write('一')
    write('二')
    await haveArrived
    const isOver = ming[act](withHong).catch(() => {})
    await vi.waitUntil(() => lost)
    await ming.goOffline()
    loseLast(2)
    write('三')
    write('四')
    await ming.goOnline()
    await isOver
    await ming.getUsersInfo(['1002'])
    expect(await ming.getConversations([withHong])).toMatchObject([
      { unreadCount: 4, latestMsg: { textElem: { content: '四' } } },
    ])
  },
)

it('keeps what was said with somebody whom the server doesn’t know any more', async () => {
  const ming = await imDevice()
  await ming.enter('1001')
  const before = await ming.getHistory({ conversationID: withHong, count: 100 })
  await ming.goOffline()
  replaceLog((log) => log.filter(({ kind }) => kind !== 'friendAdded' && kind !== 'friendInfoChanged'))
  const asked = vi.spyOn(server.world.im.people, 'infos').mockReturnValue([])
  await ming.goOnline()
  await vi.waitFor(() => expect(asked).toHaveBeenCalled())
  await ming.getUsersInfo([])
  expect(await ming.getHistory({ conversationID: withHong, count: 100 })).toEqual(before)
})

it('learns whom a draft is for after the page has ended too early', async () => {
  const ming = await imDevice('early')
  await ming.enter('1001')
  const { conversationID } = await ming.getConversationWith({ sourceID: '1004', sessionType: 1 })
  await ming.setConversationDraft({ conversationID, draftText: '你好' })
  const [before] = await ming.getConversations([conversationID])
  await ming.goOffline()
  imSwitches.reinstall('1001')
  ming.on('syncFinish', () => void ming.logout())
  await ming.goOnline()
  const again = await imDevice('early')
  await again.enter('1001')
  await vi.waitFor(async () => expect(await again.getConversations([conversationID])).toEqual([before]))
})

it('doesn’t bring back what was deleted while the new log was on its way', async () => {
  const [groupID] = imSwitches.fill('1001', { conversations: 1, messages: 2000 })
  const newest = { conversationID: `gr_${groupID}`, count: 1 }
  const ming = await imDevice('deletes')
  await ming.enter('1001')
  const { messageList } = await ming.getHistory(newest)
  await ming.goOffline()
  imSwitches.reinstall('1001')
  const isDeleted = ming.next('syncStart').then(() => ming.deleteMessage(messageList[0]!.clientMsgID))
  imSwitches.link('1001', true)
  wakePhones()
  await isDeleted
  await ming.logout()
  const again = await imDevice('deletes')
  await again.enter('1001')
  expect((await again.getHistory(newest)).messageList).toMatchObject([{ seq: messageList[0]!.seq - 1 }])
})

it('empties a chat whole while the new log is on its way', async () => {
  const [groupID] = imSwitches.fill('1001', { conversations: 1, messages: 1000 })
  const conversationID = `gr_${groupID}`
  const ming = await imDevice()
  await ming.enter('1001')
  await ming.goOffline()
  imSwitches.reinstall('1001')
  const isCleared = ming.next('syncProgress').then(() => ming.clearConversation(conversationID))
  await ming.goOnline()
  await isCleared
  expect((await ming.getHistory({ conversationID, count: 1 })).messageList).toEqual([])
})
