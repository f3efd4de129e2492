import { randomUUID } from 'node:crypto'
import { type ImDevice, imDevice, imSwitches, wakePhones } from '@tests/imDevice'
import { server } from '@tests/server'
import { afterEach, expect, it, vi } from 'vitest'
import type { ImEvents } from './ImEvents'
import { Link } from './link/Link'

const withHong = 'si_1001_1002'
const hiking = '1680000001'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/** Somebody writes from a phone that isn't part of the test. */
const write = (sender: string, content: string, target: { userID?: string; groupID?: string }) =>
  server.world.im.messages.send(sender, {
    message: { clientMsgID: randomUUID(), contentType: 101, textElem: { content } },
    ...target,
  })

const texts = async (device: ImDevice, conversationID: string, count: number) =>
  (await device.getHistory({ conversationID, count })).messageList.map(({ textElem }) => textElem?.content)

it('tells after a cut what was missed: each conversation once, then the messages, oldest first', async () => {
  const ming = await imDevice()
  await ming.enter('1001')
  await ming.goOffline()
  write('1002', '一', { userID: '1001' })
  write('1003', '二', { groupID: hiking })
  write('1002', '三', { userID: '1001' })
  server.world.accounts.change('1002', { nickName: '红红' })

  const told: string[] = []
  const tell = <E extends keyof ImEvents>(event: E, words: (value: ImEvents[E]) => unknown) =>
    ming.on(event, (value) => void told.push(`${event} ${words(value)}`))
  tell('syncStart', ({ reInstall }) => reInstall)
  tell('friendInfoChanged', ({ nickname }) => nickname)
  tell('conversationChanged', (list) => list.map(({ unreadCount }) => unreadCount))
  tell('unreadCountChanged', (total) => total)
  tell('newMessage', ({ textElem }) => textElem?.content)
  tell('missedMessage', ({ textElem }) => textElem?.content)
  tell('syncFinish', ({ reInstall }) => reInstall)
  await ming.goOnline()
  expect(told).toEqual([
    'syncStart false',
    'friendInfoChanged 红红',
    'conversationChanged 4,4',
    'unreadCountChanged 11',
    'missedMessage 一',
    'missedMessage 二',
    'missedMessage 三',
    'syncFinish false',
  ])
  expect(await ming.getConversations([withHong])).toMatchObject([{ showName: '红红' }])
})

it('takes for sent what the server tells, whether it says so or not', async () => {
  const ming = await imDevice()
  await ming.enter('1001')
  const arrival = ming.next('newMessage')
  const { status: _, ...told } = write('1002', '到了', { userID: '1001' })
  Object.assign(server.world.im.logs.of('1001').at(-1)!, { record: told })
  expect(await arrival).toMatchObject({ status: 2, textElem: { content: '到了' } })
})

it('doesn’t bring back what the user deletes while the phone catches up', async () => {
  const ming = await imDevice()
  await ming.enter('1001')
  await ming.goOffline()
  const { clientMsgID } = write('1002', '一', { userID: '1001' })
  write('1002', '二', { userID: '1001' })
  const remove = () => ming.deleteMessage(clientMsgID)
  ming.on('syncProgress', () => void remove())
  const told = ming.hear('missedMessage')
  await ming.goOnline()
  expect(told.map(({ textElem }) => textElem?.content)).toEqual(['二'])
})

it('gives an answer before it tells of anything that the answer can’t know', async () => {
  const { groups } = server.world.im
  const ming = await imDevice()
  await ming.enter('1001')
  const known: string[] = []
  ming.on('groupMemberAdded', ({ userID }) => void known.push(userID))
  const { members } = groups
  vi.spyOn(groups, 'members').mockImplementationOnce((...args) => {
    setImmediate(() => groups.enter(groups.get(hiking), '1012', { joinSource: 3 }))
    return members.apply(groups, args)
  })
  // The answer and the new member arrive while the phone is still storing all this.
  for (let no = 0; no < 200; no++) groups.edit('1001', { groupID: hiking, groupName: `爬山 ${no}` })
  const all = await ming.getGroupMemberList({ groupID: hiking, filter: 0, offset: 0, count: 100 })
  expect(all.map(({ userID }) => userID)).not.toContain('1012')
  expect(known).toEqual([])
  await vi.waitFor(() => expect(known).toEqual(['1012']))
})

it('copies everything anew after a re-install, as it was, and tells only the sum', async () => {
  const ming = await imDevice()
  await ming.enter('1001')
  await ming.markAsRead(withHong)
  await ming.clearConversation('si_1001_1003')
  const state = async () => ({
    conversations: ming.sortConversations(await ming.getAllConversations()),
    history: await ming.getHistory({ conversationID: `gr_${hiking}`, count: 100 }),
    friends: await ming.getFriends({ filterBlack: false }),
    groups: await ming.getJoinedGroups(),
    unread: await ming.getUnreadCount(),
  })
  const before = await state()
  const told = () => server.world.im.logs.of('1001').slice(-2)
  // The mark waits for its turn and may arrive after the call.
  await vi.waitFor(() =>
    expect(new Set(told().map(({ kind }) => kind))).toEqual(new Set(['messagesRead', 'conversationCleared'])),
  )
  const messages = ming.hear('missedMessage')
  const changes = ming.hear('conversationChanged')
  const sums = ming.hear('unreadCountChanged')

  const isDown = ming.next('connecting')
  imSwitches.reinstall('1001')
  await isDown
  expect(await ming.goOnline()).toEqual({ reInstall: true })
  expect(await state()).toEqual(before)
  expect({ messages, changes, sums }).toEqual({ messages: [], changes: [], sums: [before.unread] })
})

it('keeps through a re-install what only this phone knows', async () => {
  const ming = await imDevice('knows')
  await ming.enter('1001')
  // The new log tells of this again, and what came after it stays all the same.
  await ming.deleteConversation(withHong)
  const haveArrived = ming.next('newMessage', ({ textElem }) => textElem?.content === '三')
  const [, second] = ['一', '二', '三'].map((text) => write('1002', text, { userID: '1001' }))
  await haveArrived
  await ming.deleteMessage(second!.clientMsgID)
  const call = await ming.createCustomMessage({ data: '{"customType":901}', description: '' })
  await ming.addLocalMessage({ message: call, senderID: '1002', userID: '1001' })
  imSwitches.failSends('1001', '1302', 1)
  const refused = await ming.createTextMessage('没发出去')
  await expect(ming.sendMessage({ message: refused, userID: '1002' })).rejects.toThrow()
  await ming.setConversationDraft({ conversationID: withHong, draftText: '写到一半' })
  await ming.goOffline()
  const state = async (phone: ImDevice) => ({
    chat: await phone.getConversations([withHong]),
    history: await phone.getHistory({ conversationID: withHong, count: 100 }),
  })
  const before = await state(ming)
  expect(before.history.messageList.map(({ contentType }) => contentType)).toEqual([101, 101, 110, 101])
  await ming.logout()

  imSwitches.reinstall('1001')
  imSwitches.link('1001', true)
  const again = await imDevice('knows')
  await again.enter('1001')
  await vi.waitFor(async () => expect(await state(again)).toEqual(before))
})

it('copies everything anew when the log has lost what this phone has read', async () => {
  const ming = await imDevice()
  await ming.enter('1001')
  await ming.goOffline()
  const log = server.world.im.logs.of('1001') as unknown[]
  log.length -= 2
  write('1002', '还在吗', { userID: '1001' })
  const isCopied = ming.next('syncFinish', ({ reInstall }) => reInstall)
  imSwitches.link('1001', true)
  wakePhones()
  await isCopied
  expect(await texts(ming, withHong, 1)).toEqual(['还在吗'])
})

it('reads without a link, refuses what needs one, and hands marks in later without covering what nobody saw', async () => {
  const [ming, hong] = [await imDevice(), await imDevice()]
  await ming.enter('1001')
  await hong.enter('1002')
  await ming.goOffline()

  expect(await ming.getFriendsInfo({ userIDList: ['1002', '1004'], filterBlack: true })).toHaveLength(1)
  expect(await ming.isJoinedGroup(hiking)).toBe(true)
  expect(await ming.getGroupMembersInfo({ groupID: hiking, userIDList: ['1001'] })).toMatchObject([
    { roleLevel: 100 },
  ])
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const refused = expect(ming.getUsersInfo(['1004'])).rejects.toMatchObject({ code: '10000' })
  await vi.advanceTimersByTimeAsync(10_000)
  await refused
  vi.useRealTimers()

  await ming.markAsRead(withHong)
  write('1002', '没看到吧', { userID: '1001' })
  const receipt = hong.next('messagesRead')
  await ming.goOnline()
  expect((await receipt).msgIDList).toHaveLength(2)
  expect(await ming.getConversations([withHong])).toMatchObject([{ unreadCount: 1 }])
})

it('tells the server also of what was read while it took note of less', async () => {
  const ming = await imDevice()
  await ming.enter('1001')
  let takeNote = () => {}
  const noted = new Promise<void>((resolve) => {
    takeNote = resolve
  })
  const calls = vi.spyOn(Link.prototype, 'call').mockReturnValueOnce(noted)
  await ming.markAsRead(withHong)
  const arrival = ming.next('newMessage')
  write('1002', '还有', { userID: '1001' })
  await arrival
  await ming.markAsRead(withHong)
  takeNote()
  await vi.waitUntil(() => calls.mock.calls.length === 2)
})

it('keeps the users of one phone apart, and brings a returning one only the difference', async () => {
  const phone = await imDevice()
  await phone.enter('1001')
  await phone.setConversationDraft({ conversationID: withHong, draftText: '写到一半' })
  const heard = phone.hear('newMessage')
  await phone.enter('1002')
  write('1003', '给小明', { userID: '1001' })
  expect(phone.userInfo).toMatchObject({ userID: '1002', nickname: '小红' })
  expect(await phone.getConversations(['si_1001_1003'])).toEqual([])
  await phone.logout()
  expect(phone.userID).toBe('')
  await expect(phone.getAllConversations()).rejects.toMatchObject({ code: '10001' })

  const starts = phone.hear('syncStart')
  const missed = phone.hear('missedMessage')
  await phone.enter('1001')
  expect(starts).toEqual([{ reInstall: false }])
  expect(missed).toMatchObject([{ textElem: { content: '给小明' } }])
  expect(heard).toEqual([])
  expect(await phone.getConversations([withHong])).toMatchObject([{ draftText: '写到一半' }])
})

it('ends the link with its token, and takes a fresh one', async () => {
  const phone = await imDevice()
  await expect(phone.login({ userID: '1001', token: 'guess' })).rejects.toMatchObject({ code: '1507' })
  const { imToken } = server.world.sessions.start('1002')
  await expect(phone.login({ userID: '1001', token: imToken })).rejects.toMatchObject({ code: '1502' })

  await phone.enter('1001')
  const kicked = phone.next('tokenRefused')
  imSwitches.kick('1001')
  await kicked
  const synced = phone.next('syncFinish')
  await phone.login({ userID: '1001', token: server.world.sessions.start('1001').imToken })
  await synced

  const expired = phone.next('tokenRefused')
  server.world.sessions.endAllOf('1001')
  await expired
})

it('runs logins one after the other, answers a token refresh at once and drops what was overtaken', async () => {
  const phone = await imDevice()
  const login = (userID: string) =>
    phone.login({ userID, token: server.world.sessions.start(userID).imToken })
  const overtaken = login('1002')
  const latest = login('1001')
  await expect(overtaken).rejects.toMatchObject({ code: '10001' })
  expect(await latest).toMatchObject({ userID: '1001' })

  await phone.next('syncFinish')
  const attempts = phone.hear('connecting')
  await login('1001')
  await phone.getUsersInfo(['1002'])
  expect(attempts).toEqual([])

  const late = login('1002')
  await phone.logout()
  await expect(late).rejects.toMatchObject({ code: '10001' })
  expect(phone.userInfo).toBeNull()
})

it('starts without a network from what it has', async () => {
  const phone = await imDevice()
  await phone.enter('1001')
  await phone.logout()
  imSwitches.link('1001', false)
  expect(await phone.login({ userID: '1001', token: 'any' })).toMatchObject({ nickname: '小明' })
  expect(await texts(phone, withHong, 1)).toEqual(['我知道一家新开的杭帮菜'])
})

it('asks less and less often while the phone’s database fails, and catches up once it works', async () => {
  const phone = await imDevice()
  await phone.enter('1001')
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  const failure = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
    throw new DOMException('Internal error', 'UnknownError')
  })
  let isBroken = phone.next('connecting')
  write('1002', '听得见吗', { userID: '1001' })
  const waits: number[] = []
  for (let no = 0; no < 4; no++) {
    await isBroken
    isBroken = phone.next('connecting')
    const start = Date.now()
    await vi.advanceTimersToNextTimerAsync()
    waits.push(Date.now() - start)
  }
  expect(waits).toEqual([1000, 2000, 4000, 8000])
  await isBroken
  failure.mockRestore()
  const synced = phone.next('syncFinish')
  await vi.advanceTimersToNextTimerAsync()
  await synced
  expect(await texts(phone, withHong, 1)).toEqual(['听得见吗'])
})

it('connects once it knows its user, even if they look at the phone while their store is being opened', async () => {
  // The store of a second page: looking for unsent messages in it takes a moment.
  const { result } = await new Promise<IDBOpenDBRequest>((resolve) => {
    const request = indexedDB.open('slow/1001/2')
    request.onsuccess = () => resolve(request)
  })
  result.close()
  const request = async (_name: string, _options: object, work: (lock: object) => unknown) => {
    wakePhones()
    await work({})
  }
  const phone = await imDevice('slow', undefined, { request } as unknown as LockManager)
  const users: string[] = []
  phone.on('connecting', () => void users.push(phone.userID))
  await phone.enter('1001')
  expect(users).toEqual(['1001'])
})

it('knows on a new phone which groups its user is in, before they have arrived', async () => {
  const stranger = server.world.im.groups.create('1001', { groupInfo: {}, memberUserIDs: [] })
  const phone = await imDevice()
  const answers = phone
    .next('syncStart')
    .then(() => Promise.all([hiking, stranger.groupID].map((groupID) => phone.isJoinedGroup(groupID))))
  await phone.enter('1002')
  expect(await answers).toEqual([true, false])
})
