import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signInPhone } from '@tests/signInPhone'
import { when } from '@tests/when'
import { afterEach, expect, it, vi } from 'vitest'
import { type OpenChat, openChats } from '@/core/messaging/openChats'
import type { UserProfilePanelArgs } from '@/core/messaging/UserProfilePanelArgs'
import * as dialogs from '@/design/dialog/askToConfirm'
import { feedback } from '@/design/overlay/feedback'
import { ConversationController } from '@/modules/im/records/conversations/ConversationController'
import { userProfileOf } from '@/modules/im/records/people/userProfileOf'
import { imEngine } from '@/platform/im_engine'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { FriendSetupController } from './friend_setup/FriendSetupController'
import { recommend } from './friend_setup/recommend'
import { MuteDurationSheet } from './panel/MuteDurationSheet'
import { UserProfilePanelController } from './panel/UserProfilePanelController'
import { SetFriendRemarkController } from './set_remark/SetFriendRemarkController'

const [ming, hong, gang, mei] = ['1001', '1002', '1003', '1004']
const hiking = '1680000001'

afterEach(() => vi.restoreAllMocks())

async function openPanel(args: UserProfilePanelArgs) {
  const panel = await openPage(UserProfilePanelController, '/user_profile_panel', args)
  await panel.userInfo.load()
  if (panel.member) await when(() => panel.member!.memberInfo !== null)
  return panel
}

/** What the panel offers besides the person's name. */
function offered(panel: UserProfilePanelController): string {
  const parts = {
    id: panel.showsID,
    add: panel.canAdd,
    info: panel.canViewInfo,
    manage: panel.member?.canManageMember,
    friend: panel.userInfo.isFriendship,
  }
  return Object.entries(parts)
    .filter(([, isOffered]) => isOffered)
    .map(([part]) => part)
    .join(' ')
}
const closed = { applyMemberFriend: 0, lookMemberInfo: 1 } as const

it.each<[string, string, UserProfilePanelArgs, string, object?]>([
  ['oneself', ming, { userID: ming }, 'id info'],
  ['a friend', ming, { userID: hong }, 'id info friend'],
  ['a stranger', ming, { userID: mei }, 'id add'],
  [
    'a friend in a group that the user manages',
    ming,
    { userID: hong, groupID: hiking },
    'id info manage friend',
  ],
  ['the owner', hong, { userID: ming, groupID: hiking }, 'id info friend'],
  ['a member of a group without new friends', gang, { userID: hong, groupID: hiking }, 'id info'],
  ['the same from a card', gang, { userID: hong, groupID: hiking, forceCanAdd: true }, 'id add info'],
  [
    'a member of an open group',
    gang,
    { userID: hong, groupID: hiking },
    'add info',
    { applyMemberFriend: 1 },
  ],
  ['a member of a closed group', gang, { userID: hong, groupID: hiking }, 'id', closed],
])('offers for %s what the relation allows', async (_, me, args, parts, groupFacts = {}) => {
  const { groups } = server.world.im
  Object.assign(groups.get(hiking).facts, groupFacts)
  groups.edit(ming, { groupID: hiking, ex: 'changed' })
  await signInPhone(me)
  expect(offered(await openPanel(args))).toBe(parts)
})

it('offers to add a person only once the server has said that they accept requests', async () => {
  server.world.accounts.change(ming, { allowAddFriend: false })
  await signInPhone(mei)
  expect(offered(await openPanel({ userID: ming }))).toBe('id')
})

it('shows a change of a person on all pages about them', async () => {
  const phone = await signInPhone(mei)
  const below = await openPanel({ userID: ming })
  const above = await openPanel({ userID: ming })
  const both = () => [below, above].map((panel) => `${panel.showName} ${offered(panel)}`)
  const become = (text: string) => vi.waitFor(() => expect(both()).toEqual([text, text]))
  await become('小明 id add')
  server.world.im.friends.befriend(mei, ming)
  await become('小明 id info friend')
  await phone.setFriendRemark({ userID: ming, remark: '山友' })
  await become('小明(山友) id info friend')
  server.world.accounts.change(ming, { nickName: '明明' })
  await become('明明(山友) id info friend')
  server.world.im.friends.delete(ming, mei)
  await become('明明 id add')
})

it('fills the panel of a member that was opened without a connection, once it is back', async () => {
  const phone = await signInPhone(ming)
  await phone.goOffline()
  const args = { userID: hong, groupID: hiking }
  const panel = await openPage(UserProfilePanelController, '/user_profile_panel', args)
  await vi.waitFor(() => expect(offered(panel)).toBe('id info friend'))
  await phone.goOnline()
  await vi.waitFor(() => expect(offered(panel)).toBe('id info manage friend'))
})

it('mutes a member for as long as was chosen, and lets them speak again', async () => {
  await signInPhone(hong)
  const panel = await openPanel({ userID: gang, groupID: hiking })
  const show = vi.spyOn(MuteDurationSheet, 'show').mockResolvedValueOnce(undefined).mockResolvedValue(86_400)
  await panel.toggleMute()
  expect(panel.member!.memberMuted).toBe(false)
  await panel.toggleMute()
  expect(panel.member!.memberMuted).toBe(true)
  await panel.toggleMute()
  expect([panel.member!.memberMuted, show.mock.calls.length]).toEqual([false, 2])
})

it('puts a member on the group’s blacklist before removing them', async () => {
  vi.spyOn(dialogs, 'askToConfirm').mockResolvedValue(true)
  await signInPhone(ming)
  const panel = await openPanel({ userID: gang, groupID: hiking })
  const group = server.world.im.groups.get(hiking)
  server.switches.fail('/api/app/im/group/setGroupBlack', { times: 1 })
  await panel.addToGroupBlacklist()
  expect([feedback.shown?.text, group.members.has(gang)]).toEqual(['操作失败，请重试', true])
  await panel.addToGroupBlacklist()
  expect([feedback.shown?.text, group.members.has(gang)]).toEqual(['已加入群黑名单并移出群聊', false])
  expect([group.blocked.has(gang), nav.top!.name]).toEqual([true, '/'])
})

it('asks before blocking a friend, but not before unblocking them', async () => {
  const show = vi.spyOn(dialogs, 'askToConfirm').mockResolvedValueOnce(false).mockResolvedValue(true)
  await signInPhone(ming)
  const setup = await openPage(FriendSetupController, '/friend_setup', { userID: hong })
  const states = []
  for (let time = 0; time < 3; time++) {
    await setup.toggleBlacklist()
    states.push(setup.friend.isBlacklist)
  }
  expect([states, show.mock.calls.length]).toEqual([[false, true, false], 2])
})

it('ends a friendship together with its chat, and goes back to the person', async () => {
  vi.spyOn(dialogs, 'askToConfirm').mockResolvedValue(true)
  await signInPhone(ming)
  const panel = await openPanel({ userID: hong })
  const setup = await openPage(FriendSetupController, '/friend_setup', { userID: hong })
  await setup.deleteFromFriendList()
  const chats = find(ConversationController).conversationList.map(({ info }) => info.userID)
  expect([chats.includes(gang), chats.includes(hong)]).toEqual([true, false])
  expect([server.world.im.friends.areFriends(ming, hong), nav.stack.length]).toEqual([false, 2])
  expect(offered(panel)).toBe('id add')
})

it('removes the chat once the friendship has ended, also if the network broke off in between', async () => {
  vi.spyOn(dialogs, 'askToConfirm').mockResolvedValue(true)
  await signInPhone(ming)
  const setup = await openPage(FriendSetupController, '/friend_setup', { userID: hong })
  const chats = async () => (await imEngine.getAllConversations()).map(({ userID }) => userID)
  for (const step of ['deleteFriend', 'deleteConversation'] as const) {
    vi.spyOn(imEngine, step).mockRejectedValueOnce(new Error('No network'))
    await expect(setup.deleteFromFriendList()).rejects.toThrow('No network')
    expect(await chats()).toContain(hong)
  }
  await setup.deleteFromFriendList()
  expect(await chats()).not.toContain(hong)
})

it('leaves nobody in the chat of a friendship that has ended', async () => {
  vi.spyOn(dialogs, 'askToConfirm').mockResolvedValue(true)
  await signInPhone(ming)
  openChats.push({ conversationInfo: { userID: hong } } as OpenChat)
  await openPanel({ userID: hong })
  const setup = await openPage(FriendSetupController, '/friend_setup', { userID: hong })
  await setup.deleteFromFriendList()
  openChats.pop()
  expect(nav.stack).toHaveLength(1)
})

it('saves a remark once for two taps, and keeps what was typed when that fails', async () => {
  const phone = await signInPhone(ming)
  const page = await openPage(SetFriendRemarkController, '/set_friend_remark', { userID: hong })
  page.text = ' 红领队 '
  server.world.im.friends.delete(hong, ming)
  await page.save()
  expect([feedback.shown?.text, page.text, nav.stack.length]).toEqual(['保存失败', ' 红领队 ', 2])
  server.world.im.friends.befriend(hong, ming)
  await Promise.all([page.save(), page.save()])
  expect([feedback.shown?.text, nav.stack.length]).toEqual(['保存成功', 1])
  expect((await phone.getFriendsInfo({ userIDList: [hong], filterBlack: false }))[0]!.remark).toBe('红领队')
})

async function loadedProfile(userID: string) {
  const profile = userProfileOf(userID)
  await profile.load()
  return profile
}

it.each([
  ['to all', [{ userID: gang }, { groupID: hiking }], '发送成功'],
  ['to some', [{ userID: mei }, { userID: gang }], '发送失败'],
  ['to nobody', [{}], '发送失败'],
])('says whether a recommendation went %s', async (_, checkedList, text) => {
  await signInPhone(ming)
  vi.spyOn(nav, 'to').mockResolvedValue({ checkedList } as never)
  await recommend(await loadedProfile(hong))
  expect(feedback.shown?.text).toBe(text)
})

it('recommends a person after the words that go with it, and by the name that all know', async () => {
  const phone = await signInPhone(ming)
  await phone.setFriendRemark({ userID: hong, remark: '领队' })
  vi.spyOn(nav, 'to').mockResolvedValue({ checkedList: [{ userID: gang }], customEx: ' 认识一下 ' } as never)
  await recommend(await loadedProfile(hong))
  const conversationID = `si_${ming}_${gang}`
  const { messageList } = await phone.getHistory({ conversationID, count: 2 })
  const words = messageList.map(({ textElem, cardElem }) => textElem?.content ?? cardElem?.nickname)
  expect(words).toEqual(['认识一下', '小红'])
})
