import { type ImDevice, imDevice } from '@tests/imDevice'
import { expect, it, vi } from 'vitest'
import type { Message } from './records'

const withHong = 'si_1001_1002'
const hiking = '1680000001'
const hikingChat = `gr_${hiking}`

async function phones(...people: string[]): Promise<ImDevice[]> {
  return Promise.all(
    people.map(async (userID) => {
      const phone = await imDevice()
      await phone.enter(userID)
      return phone
    }),
  )
}
const say = async (phone: ImDevice, content: string, target: { userID?: string; groupID?: string }) =>
  phone.sendMessage({ message: await phone.createTextMessage(content), ...target })
const info = async (phone: ImDevice, conversationID: string) =>
  (await phone.getConversations([conversationID]))[0]!
const history = async (phone: ImDevice, conversationID: string, count = 100) =>
  (await phone.getHistory({ conversationID, count })).messageList

it('counts what others wrote, never what one wrote oneself, until it is read, on all own phones, and leaves muted chats out of the sum', async () => {
  const [ming, tablet, hong] = await phones('1001', '1001', '1002')
  const start = await ming!.getUnreadCount()
  await say(tablet!, '我来了', { userID: '1002' })
  await vi.waitFor(async () =>
    expect(await history(ming!, withHong, 1)).toMatchObject([{ textElem: { content: '我来了' } }]),
  )
  expect([await ming!.getUnreadCount(), await tablet!.getUnreadCount()]).toEqual([start, start])

  const second = vi.fn()
  tablet!.on('unreadCountChanged', second)
  const arrival = tablet!.next('newMessage')
  await say(hong!, '在吗', { userID: '1001' })
  await arrival
  await vi.waitFor(async () => expect(await ming!.getUnreadCount()).toBe(start + 1))

  const follows = tablet!.next('conversationChanged', ([one]) => one?.unreadCount === 0)
  await ming!.markAsRead(withHong)
  expect(await info(ming!, withHong)).toMatchObject({ unreadCount: 0, latestMsg: { isRead: true } })
  await follows
  expect(await history(tablet!, withHong)).toEqual(await history(ming!, withHong))
  expect(await tablet!.getUnreadCount()).toBe(start - 2)

  await ming!.setConversation({ conversationID: hikingChat, req: { recvMsgOpt: 2 } })
  expect(await ming!.getUnreadCount()).toBe(start - 5)
  await vi.waitFor(() => expect(second).toHaveBeenLastCalledWith(start - 5))
})

it.each([
  [['1001'], 1, true],
  [['AtAllTag'], 2, false],
  [['atAllTag'], 2, false],
  [['AtAllTag', '1001'], 3, true],
  [['1003'], 0, false],
])(
  'marks a group chat in which %s were mentioned, until that is taken back',
  async (atUserIDList, groupAtType, isAtSelf) => {
    const [ming, hong] = await phones('1001', '1002')
    await ming!.markMentionsSeen(hikingChat)
    const arrival = ming!.next('newMessage')
    const message = await hong!.createAtTextMessage({ text: '@', atUserIDList, atUserInfoList: [] })
    const { clientMsgID } = await hong!.sendMessage({ message, groupID: hiking })
    expect(await arrival).toMatchObject({ atTextElem: { isAtSelf } })
    expect(await info(ming!, hikingChat)).toMatchObject({ groupAtType })
    const revoked = ming!.next('messageRevoked')
    await hong!.revokeMessage({ conversationID: hikingChat, clientMsgID })
    await revoked
    expect(await info(ming!, hikingChat)).toMatchObject({ groupAtType: 0 })
  },
)

it.each([{ groupID: hiking }, { userID: '1001' }])(
  'calls nobody again when a mention is passed on to %o',
  async (target) => {
    const [ming, hong] = await phones('1001', '1002')
    await ming!.markMentionsSeen(hikingChat)
    const mention = await hong!.createAtTextMessage({
      text: '@所有人 @小明 集合',
      atUserIDList: ['AtAllTag', '1001'],
      atUserInfoList: [{ atUserID: '1001', groupNickname: '小明' }],
      quoteMessage: await hong!.createTextMessage('几点'),
    })
    const arrival = ming!.next('newMessage')
    await hong!.sendMessage({ message: await hong!.createForwardMessage(mention), ...target })
    expect(await arrival).toMatchObject({
      atTextElem: {
        text: '@所有人 @小明 集合',
        atUserList: [],
        isAtSelf: false,
        quoteMessage: { textElem: { content: '几点' } },
      },
    })
    const chat = await info(ming!, 'userID' in target ? withHong : hikingChat)
    expect(chat.groupAtType).toBe(0)
  },
)

it('puts an announcement behind a mention', async () => {
  const [ming, hong] = await phones('1001', '1002')
  await ming!.markMentionsSeen(hikingChat)
  const announced = ming!.next('conversationChanged', ([one]) => one?.groupAtType === 4)
  await hong!.setGroupInfo({ groupID: hiking, notification: '这周不爬' })
  await announced
  expect((await info(ming!, hikingChat)).unreadCount).toBe(4)
  const mentioned = ming!.next('conversationChanged', ([one]) => one?.groupAtType === 1)
  const message = await hong!.createAtTextMessage({ text: '@', atUserIDList: ['1001'], atUserInfoList: [] })
  await hong!.sendMessage({ message, groupID: hiking })
  await mentioned
})

it('takes a message back everywhere, in its place, and leaves its quotes', async () => {
  const [ming, hong, gang] = await phones('1001', '1002', '1003')
  const said = await say(gang!, '说错了', { groupID: hiking })
  const quote = await hong!.createQuoteMessage({ quoteText: '？', quoteMessage: said })
  await hong!.sendMessage({ message: quote, groupID: hiking })
  const told = [ming!, hong!, gang!].map((phone) => phone.next('messageRevoked'))
  await hong!.revokeMessage({ conversationID: hikingChat, clientMsgID: said.clientMsgID })
  for (const event of told) {
    expect(await event).toMatchObject({ revokerID: '1002', revokerRole: 60, sourceMessageSendID: '1003' })
  }
  const [revoked, quoting] = await history(ming!, hikingChat, 2)
  expect(revoked).toMatchObject({
    clientMsgID: said.clientMsgID,
    contentType: 2101,
    sendID: '1003',
    seq: said.seq,
  })
  expect(revoked?.textElem).toBeUndefined()
  expect(quoting?.quoteElem?.quoteMessage?.textElem?.content).toBe('说错了')
})

it('clears and deletes for the user alone, on all own phones', async () => {
  const [ming, tablet, hong] = await phones('1001', '1001', '1002')
  const hint = await ming!.createCustomMessage({ data: '{"customType":911}', description: '' })
  await ming!.addLocalMessage({ message: hint, userID: '1002' })
  expect((await info(ming!, withHong)).latestMsg).toMatchObject({ status: 2, isRead: true, seq: 0 })
  const all = await history(hong!, withHong)

  const cleared = tablet!.next('conversationChanged')
  await ming!.clearConversation(withHong)
  expect(await history(ming!, withHong)).toEqual([])
  expect(await ming!.getAllConversations()).toContainEqual(
    expect.objectContaining({ conversationID: withHong, latestMsg: null, unreadCount: 0 }),
  )
  expect(await cleared).toMatchObject([{ latestMsg: null, unreadCount: 0 }])

  const changes = ming!.hear('conversationChanged')
  const gone = [ming!, tablet!].map((phone) => phone.next('conversationDeleted'))
  await ming!.deleteConversation(withHong)
  expect(await Promise.all(gone)).toEqual([[withHong], [withHong]])
  for (const phone of [ming!, tablet!]) {
    const listed = (await phone.getAllConversations()).map(({ conversationID }) => conversationID)
    expect(listed).not.toContain(withHong)
  }
  expect(changes).toEqual([])
  expect(await history(hong!, withHong)).toEqual(all)
  await ming!.deleteConversation('si_1001_1003')
  expect(await ming!.getAllConversations()).toHaveLength(3)
  await ming!.deleteConversation('si_1001_1004')
  await expect(ming!.deleteConversation('__folded__')).rejects.toMatchObject({ code: '1004' })

  const back = ming!.next('newConversation')
  await say(hong!, '还在吗', { userID: '1001' })
  expect(await back).toMatchObject([{ conversationID: withHong, unreadCount: 1 }])
})

it('lists a conversation from its first draft on, and sorts by it', async () => {
  const [ming] = await phones('1001')
  const created = await ming!.getConversationWith({ sourceID: '1004', sessionType: 1 })
  expect(created).toMatchObject({ conversationID: 'si_1001_1004', showName: '小美', latestMsg: null })
  expect(await ming!.getAllConversations()).not.toContainEqual(created)
  await expect(ming!.getConversationWith({ sourceID: '1', sessionType: 3 })).rejects.toMatchObject({
    code: '1203',
  })

  const listed = ming!.next('newConversation')
  await ming!.setConversationDraft({ conversationID: created.conversationID, draftText: '你好' })
  await listed
  const sorted = ming!.sortConversations(await ming!.getAllConversations())
  expect(sorted.slice(0, 2).map(({ conversationID }) => conversationID)).toEqual([withHong, 'si_1001_1004'])
  const changes = ming!.hear('conversationChanged')
  await ming!.setConversationDraft({ conversationID: created.conversationID, draftText: '你好' })
  expect(changes).toEqual([])
})

it('finds words in any letter case: conversations by page, or the messages of one', async () => {
  const [ming] = await phones('1001')
  for (const content of ['Hello 甲', 'HELLO 乙', '再见']) await say(ming!, content, { userID: '1002' })
  await say(ming!, 'hello 丙', { groupID: hiking })
  const search = (pageIndex: number, count: number, conversationID?: string) =>
    ming!.searchMessages({ conversationID, keywordList: ['hello'], pageIndex, count })
  const words = (messages: Message[]) => messages.map(({ textElem }) => textElem?.content)

  const everywhere = await search(1, 20)
  expect(everywhere.totalCount).toBe(3)
  expect(everywhere.searchResultItems.map(({ showName, messageCount }) => [showName, messageCount])).toEqual([
    ['周末爬山', 1],
    ['小红', 2],
  ])
  expect(words(everywhere.searchResultItems[1]!.messageList)).toEqual(['HELLO 乙', 'Hello 甲'])
  expect((await search(2, 1)).searchResultItems).toMatchObject([{ showName: '小红' }])
  expect(words((await search(2, 1, withHong)).searchResultItems[0]!.messageList)).toEqual(['Hello 甲'])
  expect((await search(3, 1, withHong)).searchResultItems).toEqual([])

  const pictures = await ming!.searchMessages({
    conversationID: hikingChat,
    keywordList: [],
    messageTypeList: [102],
    pageIndex: 1,
    count: 2,
  })
  expect(pictures.searchResultItems).toMatchObject([{ messageCount: 3, messageList: [{}, {}] }])
})

it('finds after the first search what has come since, and nothing that has gone', async () => {
  const [ming, hong] = await phones('1001', '1002')
  const find = async () => {
    const result = await ming!.searchMessages({
      keywordList: ['暗号'],
      pageIndex: 1,
      count: 20,
      newestOnly: true,
    })
    return result.searchResultItems.map(({ messageCount, messageList }) => [
      messageCount,
      ...messageList.map(({ textElem }) => textElem?.content),
    ])
  }
  expect(await find()).toEqual([])
  const mine = await say(ming!, '暗号一', { userID: '1002' })
  const theirs = ming!.next('newMessage')
  await say(hong!, '暗号二', { userID: '1001' })
  const { clientMsgID } = await theirs
  expect(await find()).toEqual([[2, '暗号二']])
  await ming!.deleteMessage(clientMsgID)
  expect(await find()).toEqual([[1, '暗号一']])
  await ming!.revokeMessage({ conversationID: withHong, clientMsgID: mine.clientMsgID })
  expect(await find()).toEqual([])
  await say(ming!, '暗号三', { userID: '1002' })
  expect(await find()).toEqual([[1, '暗号三']])
  await ming!.clearConversation(withHong)
  expect(await find()).toEqual([])
})

it('shows the peer typing', async () => {
  const [ming, hong] = await phones('1001', '1002')
  const typing = hong!.next('inputStateChanged')
  await ming!.tellTyping(withHong)
  expect(await typing).toEqual({ userID: '1001', conversationID: withHong, platformIDs: [2] })
})

it('follows a group from its founding to the day one leaves', async () => {
  const [ming, hong] = await phones('1001', '1002')
  const joined = hong!.next('joinedGroupAdded')
  const { groupID } = await ming!.createGroup({
    groupInfo: { groupName: '看电影', faceURL: '' },
    memberUserIDs: ['1002'],
  })
  expect(await joined).toMatchObject({ groupID, groupName: '看电影', memberCount: 2, ownerUserID: '1001' })
  expect(await ming!.isJoinedGroup(groupID)).toBe(true)
  await say(ming!, '周五晚上？', { groupID })

  const muted = hong!.next('groupMemberInfoChanged')
  await ming!.changeGroupMemberMute({ groupID, userID: '1002', seconds: 86_400 })
  expect((await muted).muteEndTime).toBeGreaterThan(Date.now())
  await expect(say(hong!, '好', { groupID })).rejects.toMatchObject({ code: '1402' })

  const left = ming!.next('groupMemberDeleted')
  await hong!.quitGroup(groupID)
  expect(await left).toMatchObject({ userID: '1002' })
  expect(await hong!.isJoinedGroup(groupID)).toBe(false)
  const seen = (await history(hong!, `gr_${groupID}`)).map(({ contentType }) => contentType)
  expect(seen).toEqual([1501, 101, 1512, 101, 1504])
  await expect(say(hong!, '好', { groupID })).rejects.toMatchObject({ code: '1203' })
  expect(await hong!.getGroupsInfo([groupID])).toMatchObject([{ memberCount: 1, notification: '' }])
})
