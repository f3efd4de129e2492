import { type ImDevice, imDevice, imSwitches, wakePhones } from '@tests/imDevice'
import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn as signInAs } from '@tests/signIn'
import { signInPhone } from '@tests/signInPhone'
import { when } from '@tests/when'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Apis } from '@/api/Apis'
import { Messaging } from '@/core/messaging/Messaging'
import { voicePlayer } from '@/core/messaging/voicePlayer'
import { LoginSession } from '@/core/session/LoginSession'
import { logout } from '@/modules/user/setting/logout'
import { connectivity } from '@/platform/connectivity/connectivity'
import { imEngine } from '@/platform/im_engine'
import { type ConversationInfo, messageSchema } from '@/platform/im_engine/records'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { nav } from '@/platform/navigation'
import { notifications } from '@/platform/notifications'
import { SoundPlayer } from '@/platform/player'
import { find } from '@/platform/registry'
import * as vibration from '@/platform/vibrate'
import { BlacklistController } from '../people/blacklist/BlacklistController'
import { GlobalSearchController } from '../search/global/GlobalSearchController'
import { MessageAlerts } from '../tab/alerts/MessageAlerts'
import { ConversationController } from './conversations/ConversationController'
import { GroupListController } from './groups/GroupListController'
import { MessagingSession } from './MessagingSession'
import { messagingPreferences } from './messagingPreferences'
import { userProfileOf } from './people/userProfileOf'
import { friendApplicationKey } from './requests/friendApplicationKey'
import { COUNTED_APPLICATIONS } from './UnseenApplications'

const session = find(LoginSession)
const messaging = find(Messaging)

async function signIn(userID: string) {
  await signInPhone(userID)
  await when(() => conversations().isKnown === true)
}
const conversations = () => find(ConversationController)
const names = () => conversations().conversationList.map(({ info }) => info.showName)
const rowOf = (name: string) => conversations().conversationList.find(({ info }) => info.showName === name)!
const remove = (name: string) => imEngine.deleteConversation(rowOf(name).info.conversationID)
const openPages = () => nav.stack.map(({ name }) => name)

let hong: ImDevice
async function hears(userID: string, text: string, times = 1) {
  for (let no = 0; no < times; no++) {
    await hong.sendMessage({ message: await hong.createTextMessage(text), userID })
  }
}

beforeEach(async () => {
  // The application is in the background, where no sound is played.
  lifecycle.isInFront = false
  hong = await imDevice()
  await hong.enter('1002')
  await signIn('1001')
})
afterEach(async () => {
  await session.signOut()
  vi.restoreAllMocks()
})

it('keeps one row for each conversation, changed in place and moved to where it belongs', async () => {
  const row = rowOf('小刚')
  const before = messaging.unreadMsgCount
  expect([names()[0], names().at(-1)]).toEqual(['小红', '小刚'])
  const { conversationID } = rowOf('高三（2）班').info
  await imEngine.setConversationDraft({ conversationID, draftText: '明天' })
  // 小红 is pinned.
  await when(() => names()[1] === '高三（2）班')

  const gang = await imDevice()
  await gang.enter('1003')
  await gang.sendMessage({ message: await gang.createTextMessage('在吗'), userID: '1001' })
  await when(() => names()[1] === '小刚')
  expect(rowOf('小刚')).toBe(row)
  expect(row.info).toMatchObject({ latestMsg: { textElem: { content: '在吗' } } })
  expect(messaging.unreadMsgCount).toBe(before + 1)
})

it('ends with a sign-out, and asks for nothing in the name of who leaves', async () => {
  const asked = vi.spyOn(Apis, 'imUserToken')
  const ended = vi.fn()
  imEngine.on('tokenRefused', ended)
  const { userLoginLogout } = Apis
  // Messaging hears of it first.
  vi.spyOn(Apis, 'userLoginLogout').mockImplementation(async () => {
    await userLoginLogout()
    await vi.waitFor(() => expect(ended).toHaveBeenCalled())
  })
  await logout()
  expect(session.isLoggedIn).toBe(false)
  expect(asked).not.toHaveBeenCalled()
})

it('holds back what can wait until the messages have come; a guest waits for none', async () => {
  await session.signOut()
  await messaging.settled()
  await signInPhone('1001')
  await messaging.settled()
  expect(find(MessagingSession).sync).toBe('done')
})

it('folds groups behind one row that counts for all of them', async () => {
  const [folded] = conversations().foldedList
  expect(rowOf('折叠的聊天').info).toMatchObject({
    unreadCount: folded!.info.unreadCount,
    latestMsg: folded!.info.latestMsg,
  })
  const fold = ({ conversationID }: ConversationInfo, isFolded: boolean) =>
    imEngine.setConversation({ conversationID, req: { ex: JSON.stringify({ isFolded }) } })

  const { info } = rowOf('周末爬山')
  await fold(info, true)
  expect(names()).not.toContain('周末爬山')
  expect(rowOf('折叠的聊天').info).toMatchObject({
    unreadCount: folded!.info.unreadCount + info.unreadCount,
    latestMsg: info.latestMsg,
  })

  await fold(info, false)
  await fold(folded!.info, false)
  expect(names()).not.toContain('折叠的聊天')
  expect(names()).toContain(folded!.info.showName)
})

it('drops what is deleted, here and on another device', async () => {
  await remove('小刚')
  expect(names()).not.toContain('小刚')
  const tablet = await imDevice()
  await tablet.enter('1001')
  await tablet.deleteConversation(rowOf('小红').info.conversationID)
  await when(() => !names().includes('小红'))
  await expect(remove('折叠的聊天')).rejects.toThrow()
  expect(names()).toContain('折叠的聊天')
})

it('keeps a chat in which somebody writes while it is being deleted', async () => {
  const { messages } = server.world.im
  const { clear } = messages
  vi.spyOn(messages, 'clear').mockImplementationOnce((userID, wanted) => {
    clear.call(messages, userID, wanted)
    const message = { clientMsgID: crypto.randomUUID(), contentType: 101, textElem: { content: '在吗' } }
    messages.send('1003', { message, userID })
  })
  await remove('小刚')
  expect(rowOf('小刚').info).toMatchObject({ unreadCount: 1, latestMsg: { textElem: { content: '在吗' } } })
})

it('opens chats over the tabs, and system notices not at all', async () => {
  const closed = conversations().toChat({ conversationInfo: rowOf('周末爬山').info })
  expect(openPages()).toEqual(['/', '/chat'])
  nav.back()
  await closed

  imSwitches.notice('1001', '系统维护')
  await when(() => conversations().conversationList.some(({ info }) => info.conversationType === 4))
  const notice = conversations().conversationList.find(({ info }) => info.conversationType === 4)!
  expect(notice.info.unreadCount).toBe(1)
  await conversations().toChat({ conversationInfo: notice.info })
  expect(notice.info.unreadCount).toBe(0)
  await conversations().toChat({})
  expect(openPages()).toEqual(['/'])

  void conversations().toChat({ conversationInfo: rowOf('折叠的聊天').info })
  expect(openPages()).toEqual(['/', '/folded_conversations'])
})

it('shows nothing of the former user to the next one', async () => {
  await session.signOut()
  expect([names(), conversations().foldedList, messaging.unreadMsgCount]).toEqual([[], [], 0])
  await signIn('1004')
  expect(names()).toEqual([])
  await signIn('1002')
  expect(names()).toContain('小明')
  expect(conversations().foldedList).toEqual([])
})

it('shows the conversations before the server has said a word', async () => {
  const before = names()
  await session.signOut()
  const release = server.switches.hold('/api/ws')
  void session.signIn(server.world.sessions.start('1001'))
  await when(() => names().length > 0)
  expect(names()).toEqual(before)
  release()
})

it('counts requests until they have been seen', async () => {
  const mei = await imDevice()
  await mei.enter('1004')
  await mei.addFriend({ toUserID: '1001', reqMsg: '我是小美' })
  await when(() => messaging.unhandledFriendApplicationCount > 0)
  const waiting = await imEngine.getFriendApplicationListAsRecipient(COUNTED_APPLICATIONS)
  messagingPreferences.addSeenFriendApplications(waiting.map(friendApplicationKey))
  expect(messaging.unhandledFriendApplicationCount).toBe(0)
})

it.each([
  ['another device took its place', () => imSwitches.kick('1001')],
  ['the login has run out', () => server.world.sessions.expire({ refreshTokens: true })],
])('has the user sign in anew after %s, with all chats closed', async (_, end) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  void conversations().toChat({ conversationInfo: rowOf('小刚').info })
  end()
  await when(() => openPages().join() === '/,/login' && !session.isLoggedIn)
  await vi.waitFor(() => expect(names()).toEqual([]))
})

it('asks again about a login that is over, if the network broke off before the answer', async () => {
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const asked = vi.spyOn(Apis, 'imUserToken').mockRejectedValueOnce(new Error('No network'))
  imSwitches.kick('1001')
  await vi.waitFor(() => expect(warned).toHaveBeenCalledWith('Signing in to messaging:', expect.anything()))
  connectivity.type = 'none'
  connectivity.type = 'wifi'
  await when(() => openPages().join() === '/,/login')
  expect(asked).toHaveBeenCalledTimes(2)
})

it('notifies in the background, once for each conversation that was missed', async () => {
  const show = vi.spyOn(notifications, 'show').mockResolvedValue()
  await hears('1001', '在吗')
  await vi.waitFor(() => expect(show).toHaveBeenCalledOnce())
  expect(show).toHaveBeenCalledWith({ tag: expect.anything(), title: '小红', body: '在吗' })

  imSwitches.link('1001', false)
  await hears('1001', '很急', 3)
  expect(show).toHaveBeenCalledOnce()
  imSwitches.link('1001', true)
  await vi.waitFor(() => expect(show).toHaveBeenCalledTimes(2), 5000)
  expect(show.mock.lastCall).toMatchObject([{ body: '很急' }])
})

it('rings and vibrates in front, but not into a voice message', async () => {
  vi.stubGlobal('Audio', EventTarget)
  lifecycle.isInFront = true
  const ring = vi.spyOn(SoundPlayer.prototype, 'openBriefly').mockResolvedValue()
  const vibrate = vi.spyOn(vibration, 'vibrate')
  const message = messageSchema.parse({ contentType: 101, sendID: '1002', sessionType: 1 })
  voicePlayer.playingId = 'a voice'
  await find(MessageAlerts).showNotification(message)
  expect(vibrate).not.toHaveBeenCalled()
  voicePlayer.stopAllPlaying()
  await find(MessageAlerts).showNotification(message)
  expect([ring, vibrate].map(({ mock }) => mock.calls.length)).toEqual([1, 1])
})

it('shows a name that another phone has given the user', async () => {
  server.world.accounts.change('1001', { nickName: '爬山的小明' })
  await when(() => session.userInfo?.nickName === '爬山的小明')
})

it('claims nothing about chats, people and groups on a new phone that has not reached the messages yet', async () => {
  await session.signOut()
  imSwitches.link('1003', false)
  await signInAs('1003')
  await when(() => conversations().isKnown === false)
  const ming = userProfileOf('1001')
  await ming.load()
  const blocked = await openPage(BlacklistController, '/blacklist')
  const { groups } = await openPage(GroupListController, '/group_list')
  const search = await openPage(GlobalSearchController, '/global_search')
  search.setText('小')
  search.search()
  await when(() => blocked.blacklist === null && groups.failure !== null)
  await when(() => [search.contacts, search.groups, search.chats, search.files].every((list) => list.failure))
  expect([names(), ming.isFriendship, groups.value]).toEqual([[], undefined, null])

  imSwitches.link('1003', true)
  wakePhones()
  await when(() => conversations().isKnown === true && ming.isFriendship === true)
  await when(() => blocked.blacklist?.length === 0 && groups.value !== null)
  await when(() => search.contacts.items.length > 0 && search.files.isEmpty)
  expect(names()).toContain('周末爬山')
})
