import { randomUUID } from 'node:crypto'
import { openPage, reloadPage, topPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signInPhone } from '@tests/signInPhone'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import { retries } from '@/design/refresh/retries'
import { dayKey } from '@/modules/im/messages/time/dayKey'
import { imEngine } from '@/platform/im_engine'
import { type Message, messageSchema } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { ChatController } from '../chat/ChatController'
import { ChatSetupController } from '../people/chat_setup/ChatSetupController'
import { ConversationController } from '../records/conversations/ConversationController'
import { ConversationMessageSearchController } from './conversation/ConversationMessageSearchController'
import { ExpandChatHistoryController } from './expand/ExpandChatHistoryController'
import { GlobalSearchController } from './global/GlobalSearchController'
import { ChatHistoryController } from './history/ChatHistoryController'
import { historyTime, hitTime } from './hitTime'
import { jumpToMessage } from './jumpToMessage'
import { messagePreview } from './messagePreview'

const [ming, hong, gang] = ['1001', '1002', '1003'] as const
const hiking = '1680000001'
const withHong = 'si_1001_1002'

const send = (from: string, content: string, to: { userID?: string; groupID?: string }) =>
  server.world.im.messages.send(from, {
    message: { clientMsgID: randomUUID(), contentType: 101, textElem: { content } },
    ...to,
  })
const sendFile = (from: string, fileName: string, to: { userID?: string; groupID?: string }) =>
  server.world.im.messages.send(from, {
    message: {
      clientMsgID: randomUUID(),
      contentType: 105,
      fileElem: { sourceUrl: '/object/a.pdf', fileName, fileSize: 1 },
    },
    ...to,
  })
const words = (messages: Message[]) => messages.map(messagePreview)

beforeEach(async () => {
  send(hong, '暗号：山', { userID: ming })
  send(ming, '暗号：水', { userID: hong })
  send(gang, '群里的暗号', { groupID: hiking })
  sendFile(gang, '暗号.pdf', { groupID: hiking })
  await signInPhone(ming)
})
afterEach(() => vi.restoreAllMocks())

it('finds friends, groups, messages and files once the search is asked for, and forgets them with the text', async () => {
  const search = await openPage(GlobalSearchController, '/global_search')
  const hits = () => [
    search.contacts.items.map(({ nickname }) => nickname),
    search.groups.items.map(({ groupName }) => groupName),
    Object.fromEntries(
      search.chats.items.map(({ showName, messageCount, messageList }) => [
        showName,
        [messageCount, ...words(messageList)],
      ]),
    ),
    search.files.items.map(({ message }) => message.fileElem!.fileName),
  ]
  const become = (...found: unknown[]) => vi.waitFor(() => expect(hits()).toEqual(found))

  search.setText(' 暗号 ')
  expect(search.keyword).toBe('')
  search.search()
  await become([], [], { 周末爬山: [1, '群里的暗号'], 小红: [2, '暗号：水'] }, ['暗号.pdf'])

  // What fails comes as soon as it can.
  vi.spyOn(imEngine, 'searchFriends').mockRejectedValueOnce(new Error('Connection lost'))
  search.setText('小红')
  search.search()
  await vi.waitUntil(() => search.contacts.failure !== null)
  retries.tell()
  await become(['小红'], [], {}, [])

  search.setText(' ')
  await become([], [], {}, [])
})

/** The store finds twenty chats of one kind, and behind them one of the other. */
function findTwentyOne(before: number, last: number) {
  const found = (no: number, conversationType: number) => ({
    conversationID: String(no),
    conversationType,
    showName: '',
    faceURL: '',
    messageCount: 1,
    messageList: [],
  })
  vi.spyOn(imEngine, 'searchMessages').mockImplementation(async ({ pageIndex }) => ({
    totalCount: 21,
    searchResultItems:
      pageIndex === 1 ? Array.from({ length: 20 }, (_, no) => found(no, before)) : [found(20, last)],
  }))
}

it('shows a group that is found only behind many friends', async () => {
  findTwentyOne(1, 3)
  const search = await openPage(GlobalSearchController, '/global_search')
  search.setText('暗号')
  search.search()
  await vi.waitFor(() => expect(search.chats.items.at(-1)).toMatchObject({ conversationType: 3 }))
})

it('goes on to the next page until one has a chat of the wanted kind', async () => {
  findTwentyOne(3, 1)
  const args = { defaultSearchKey: '暗号', isGroupFilter: false }
  const { chats } = await openPage(ExpandChatHistoryController, '/expand_chat_history', args)
  await vi.waitFor(() => expect(chats.isLoaded).toBe(true))
  expect([chats.items.length, chats.isEmpty]).toEqual([0, false])
  await chats.loadMore()
  expect([chats.items.map(({ conversationID }) => conversationID), chats.hasMore]).toEqual([['20'], false])
})

it('lists the hits of one chat, newest first, and opens the chat over them at the one that is tapped', async () => {
  const args = { conversationID: withHong, keyword: '暗号', showName: '小红' }
  const search = await openPage(ConversationMessageSearchController, '/conversation_message_search', args)
  await vi.waitFor(() => expect(words(search.messages.items)).toEqual(['暗号：水', '暗号：山']))
  search.setText('')
  expect(search.messages.items).toHaveLength(2)

  void jumpToMessage(withHong, search.messages.items[1]!)
  await vi.waitFor(() => expect(nav.top!.name).toBe('/chat'))
  const chat = await topPage(ChatController)
  await vi.waitFor(() => expect(chat.messageController.locatedID).toBe(search.messages.items[1]!.clientMsgID))
  nav.back()
  expect(nav.top!.name).toBe('/conversation_message_search')
  search.search()
  expect(search.messages.items).toEqual([])

  await jumpToMessage(withHong, messageSchema.parse({ clientMsgID: 'deleted' }))
  expect(feedback.shown?.text).toBe('未搜索到相关结果')
})

it.each([
  ['from a hit', (message: Message) => jumpToMessage(withHong, message)],
  ['with a person', () => find(ConversationController).toChat({ userID: hong })],
])('opens no chat %s over the page to which somebody has gone back', async (_, open) => {
  const { latestMsg } = await imEngine.getConversationWith({ sourceID: hong, sessionType: 1 })
  void nav.to('/global_search')
  let isOver = false
  void open(latestMsg!).finally(() => {
    isOver = true
  })
  nav.back()
  await vi.waitUntil(() => isOver || nav.stack.length > 1)
  expect(nav.stack.map(({ name }) => name)).toEqual(['/'])
})

it('shows a hit once: after a reload its chat stands at the newest message', async () => {
  const conversationInfo = await imEngine.getConversationWith({ sourceID: hong, sessionType: 1 })
  const searchMessage = conversationInfo.latestMsg!
  const { messageController } = await openPage(ChatController, '/chat', { conversationInfo, searchMessage })
  await vi.waitFor(() => expect(messageController.locatedID).toBe(searchMessage.clientMsgID))
  const again = await reloadPage(ChatController)
  await again.messageController.load()
  expect([again.messageController.isFirstLoad, again.messageController.locatedID]).toEqual([false, null])
})

it('sorts what a chat holds by kind and day, narrows it with each letter, and leads back to the chat', async () => {
  sendFile(hong, '路线.pdf', { userID: ming })
  const conversationInfo = await imEngine.getConversationWith({ sourceID: hong, sessionType: 1 })
  const chat = await openPage(ChatController, '/chat', { conversationInfo })
  await openPage(ChatSetupController, '/chat_setup', { conversationInfo })
  const history = await openPage(ChatHistoryController, '/chat/history', { conversationInfo })
  const become = (...newest: string[]) =>
    vi.waitFor(() => expect(words(history.messages.value!).slice(0, newest.length)).toEqual(newest))
  await become('[文件] 路线.pdf', '暗号：水', '暗号：山')
  expect(words(history.files)).toEqual(['[文件] 路线.pdf'])
  expect(messagePreview(history.newestOfDay.get(dayKey(Date.now()))!)).toBe('[文件] 路线.pdf')

  for (const text of ['暗', '暗号：', '暗号：山']) history.setText(text)
  await become('暗号：山')
  expect([history.messages.value!.length, history.files]).toEqual([1, []])
  const [found] = history.messages.value!
  history.cancelSearch()
  await become('[文件] 路线.pdf')

  await history.locateMessage(found!)
  expect([nav.top!.name, chat.messageController.locatedID]).toEqual(['/chat', found!.clientMsgID])
})

it('words the time of a hit by its day', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2024, 2, 18, 16, 0) })
  try {
    const times: [Date, string, string][] = [
      [new Date(2024, 2, 18, 0, 30), '00:30', '上午 12:30'],
      [new Date(2024, 2, 18, 15, 7), '15:07', '下午 03:07'],
      [new Date(2024, 2, 17, 23, 59), '昨天', '昨天'],
      [new Date(2024, 2, 14, 9, 5), '2024/3/14', '周四'],
      [new Date(2024, 2, 5, 9, 5), '2024/3/5', '2024/3/5'],
    ]
    for (const [date, short, long] of times)
      expect([hitTime(date.getTime()), historyTime(date.getTime())]).toEqual([short, long])
    expect([hitTime(0), historyTime(0)]).toEqual(['', ''])
  } finally {
    vi.useRealTimers()
  }
})
