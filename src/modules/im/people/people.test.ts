/*
 * Drives the controllers of the contact pages against a test server, without drawing their views.
 * A typical test signs a phone in, opens a page to get its controller, changes something through
 * the phone or directly in `server.world`, and waits until the controller's state agrees. Where
 * the result of a page matters, its `closed` promise is taken from `nav.top` beforehand, because
 * the page is no longer on top once it has closed.
 */
import { loadAll } from '@tests/loadAll'
import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signInPhone } from '@tests/signInPhone'
import { when } from '@tests/when'
import { reaction } from 'mobx'
import { expect, it, onTestFinished, vi } from 'vitest'
import * as dialogs from '@/design/dialog/askToConfirm'
import { MessagingQuestion } from '@/design/dialog/MessagingQuestion'
import { feedback } from '@/design/overlay/feedback'
import { retries } from '@/design/refresh/retries'
import { messagingPreferences } from '@/modules/im/records/messagingPreferences'
import { imEngine } from '@/platform/im_engine'
import type { FriendApplicationInfo } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { pause } from '@/platform/time/pause'
import { SelectContactsController } from '../choosing/select_contacts/SelectContactsController'
import { ContactSearch } from '../choosing/select_contacts/sources/ContactSearch'
import { PickerSource } from '../choosing/select_contacts/sources/PickerSource'
import { MessagingSession } from '../records/MessagingSession'
import { FriendListController } from '../records/people/FriendListController'
import { AddContactsBySearchController } from './add_by_search/AddContactsBySearchController'
import { BlacklistController } from './blacklist/BlacklistController'
import { FriendRequestsController } from './friend_requests/FriendRequestsController'
import { ProcessFriendRequestsController } from './process_friend_requests/ProcessFriendRequestsController'
import { SendVerificationApplicationController } from './send_verification_application/SendVerificationApplicationController'

/**
 * The user IDs behind 小明, 小红, 小刚 and 小美, in this order. The tests count on 小明 starting with 小红 and
 * 小刚 as friends.
 */
const [ming, hong, gang, mei] = ['1001', '1002', '1003', '1004']
const hiking = '1680000001'

/**
 * Joins letter and nickname so that one comparison covers grouping, names and order: 小刚 under X
 * becomes "X小刚".
 */
const shown = (rows: { tagIndex: string; nickname: string }[]) =>
  rows.map(({ tagIndex, nickname }) => tagIndex + nickname)

it('keeps the friends current: new, renamed, blocked and gone', async () => {
  const phone = await signInPhone(ming)
  const controller = await openPage(FriendListController, '/friend_list')
  // Repeats the comparison until it holds, since changes reach the list some time after the call
  // that causes them.
  const becomes = (...rows: string[]) => vi.waitFor(() => expect(shown(controller.friendList)).toEqual(rows))
  await becomes('X小刚', 'X小红')

  // The remark 阿刚 moves the friend from X to A, but the nickname stays 小刚, hence "A小刚".
  await phone.setFriendRemark({ userID: gang, remark: '阿刚' })
  await becomes('A小刚', 'X小红')
  // Blocking hides a friend without ending the friendship. After unblocking he comes back under A,
  // so his remark has survived as well.
  await phone.addBlacklist(gang)
  await becomes('X小红')
  server.world.im.friends.befriend(mei, ming)
  await becomes('X小红', 'X小美')
  await phone.removeBlacklist(gang)
  await becomes('A小刚', 'X小红', 'X小美')
  // This rename comes from the friend's own account, not from the user's phone, and moves her from
  // X to H.
  server.world.accounts.change(hong, { nickName: '红豆' })
  await becomes('A小刚', 'H红豆', 'X小美')
  // The friendship ends while she is blocked, so lifting the block must not bring her back.
  await phone.addBlacklist(mei)
  await phone.deleteFriend(mei)
  await phone.removeBlacklist(mei)
  await becomes('A小刚', 'H红豆')
})

it('draws the list a few times, not once for each friend of many who go', async () => {
  const { accounts, im } = server.world
  // The number is added to a base of eight digits, which gives every account a different phone
  // number of the same length.
  const people = Array.from({ length: 50 }, (_, no) => accounts.add({ phone: `139${10_000_000 + no}` }).id)
  for (const id of people) im.friends.befriend(id, ming)
  await signInPhone(ming)
  const controller = await openPage(FriendListController, '/friend_list')
  // The 50 new friends and the two that 小明 already has. Counting starts after this, so that
  // loading the list doesn't add to the draws.
  await when(() => controller.friendList.length === 52)
  const draw = vi.fn()
  // `reaction` returns its disposer, which ends the observation when the test is over.
  onTestFinished(reaction(() => controller.friendList, draw))
  for (const id of people) {
    im.friends.delete(ming, id)
    // Spreads the deletions over at least 100 ms, so they don't all happen in one go.
    await pause(2)
  }
  await when(() => controller.friendList.length === 2)
  // With one draw for each deletion there would be 50, so the list has to take several changes
  // together.
  expect(draw.mock.calls.length).toBeLessThan(25)
})

it('asks once for two taps, says the message once when the request has to be repeated', async () => {
  const phone = await signInPhone(mei)
  const controller = await openPage(SendVerificationApplicationController, '/send_verification_application', {
    userID: ming,
  })
  // The spaces around the text must be gone in both the thread and the request checked below.
  controller.text = ' 你好，我是小美 '
  // The first attempt fails while the message is recorded. The user then sends again, and the
  // thread must still hold the text once at the end.
  server.switches.lose('/api/app/im/addFriendMsgRecord', { times: 1 })
  await expect(controller.send()).rejects.toThrow()
  server.world.accounts.change(ming, { allowAddFriend: false })
  // Stands for two quick taps. 小美 may not add 小明 at this point, so the page has to stay open and
  // say why.
  await Promise.all([controller.send(), controller.send()])
  expect(feedback.shown?.text).toBe('该用户已设置不可添加！')
  expect(nav.top!.name).toBe('/send_verification_application')

  server.world.accounts.change(ming, { allowAddFriend: true })
  await controller.send()
  expect(feedback.shown?.text).toBe('发送成功')
  expect(nav.top!.name).toBe('/')
  // The applicant's ID comes first in the key of the thread. The exact comparison would show a
  // message that was recorded twice.
  expect(server.world.im.threads.read(mei, `${mei}:${ming}`)).toEqual([
    { userId: mei, msg: '你好，我是小美' },
  ])
  const all = { offset: 0, count: 10, handleResults: [] }
  // For arrays `toMatchObject` also compares the length, so a second request in the list would
  // fail here.
  expect(server.world.im.friends.sent(mei, all)).toMatchObject([{ reqMsg: '你好，我是小美' }])
  await phone.logout()
})

it('lists the requests of both directions, marks the received ones as seen and follows changes', async () => {
  const phone = await signInPhone(ming)
  const { friends } = server.world.im
  friends.apply(ming, { toUserID: mei, reqMsg: '爬山吗' })
  // Gives the two requests different times, which makes the expected order, newest first, certain.
  server.world.clock.move(1000)
  friends.apply('1011', { toUserID: ming, reqMsg: '我是陈晨' })

  const { friendApplications } = find(MessagingSession)
  // One, although there are two requests: the one that 小明 sent himself doesn't count.
  await when(() => friendApplications.count === 1)
  const controller = await openPage(FriendRequestsController, '/friend_requests')
  await when(() => controller.applications.isLoaded)
  const [received, sent] = controller.applications.items
  expect([received!.reqMsg, sent!.reqMsg]).toEqual(['我是陈晨', '爬山吗'])
  // The key is made of applicant, receiver and creation time. Opening the page marks the received
  // request and leaves the sent one out.
  expect(messagingPreferences.getSeenFriendApplications()).toEqual([`1011-${ming}-${received!.createTime}`])
  await when(() => friendApplications.count === 0)

  // The refusal doesn't go through the page's controller, yet the request in its list has to
  // change to -1.
  await phone.refuseFriendApplication('1011')
  await when(() => controller.applications.items[0]!.handleResult === -1)
})

it('brings requests that failed to come as soon as the phone is linked again', async () => {
  const phone = await signInPhone(ming)
  server.world.im.friends.apply(mei, { toUserID: ming, reqMsg: '我是小美' })
  // Fails just the first load, so the next one can succeed.
  server.switches.fail('/api/app/im/getFriendApplyList', { times: 1 })
  const controller = await openPage(FriendRequestsController, '/friend_requests')
  await when(() => controller.applications.state === 'failed')
  // The test never asks the controller to load again. Going offline and online has to be enough.
  await phone.goOffline()
  await phone.goOnline()
  await when(() => controller.applications.items.length === 1)
})

it('takes turns in the thread of a request, and keeps a reply that did not get through', async () => {
  await signInPhone(ming)
  server.world.im.friends.apply(mei, { toUserID: ming, reqMsg: '我是小美' })
  const applicationInfo = server.world.im.friends.newestRequest(mei, ming) as FriendApplicationInfo
  // Hands over a copy, so the page doesn't share an object with the server's own record.
  const controller = await openPage(ProcessFriendRequestsController, '/process_friend_requests', {
    applicationInfo: { ...applicationInfo },
  })
  const { closed } = nav.top!
  const lines = () => controller.messages.map(({ userId, msg }) => `${controller.nameOf(userId)}:${msg}`)
  // The thread is still empty here, so the line comes from the text of the request.
  expect(lines()).toEqual(['小美:我是小美'])

  // After the failure the reply is kept for the next attempt, and it is still the user's turn
  // because the last message is from 小美.
  server.switches.lose('/api/app/im/addFriendMsgRecord', { times: 1 })
  await expect(controller.sendReply('你好')).rejects.toThrow()
  expect([controller.unsentReply, controller.mayReply]).toEqual(['你好', true])
  // The second call finds the first one under way and returns without sending.
  await Promise.all([controller.sendReply('你好'), controller.sendReply('你好')])
  expect([controller.unsentReply, controller.mayReply]).toEqual(['', false])
  // The first reply also writes the text of the request into the thread, so both lines are there
  // after reloading, and the reply appears once despite the failed attempt.
  expect(lines()).toEqual(['小美:我是小美', '你:你好'])

  // A new message from 小美 gives the turn back to the user, but the page learns of it by loading
  // the thread.
  server.world.im.threads.write(mei, `${mei}:${ming}`, [{ userId: mei, msg: '加我吧' }])
  await controller.loadThread()
  expect(controller.mayReply).toBe(true)
  await controller.acceptFriendApplication()
  expect(await closed).toBe(1)
  expect(server.world.im.friends.areFriends(ming, mei)).toBe(true)
})

// The columns are what the user wants, what has happened meanwhile, the result the page closes
// with, and the toast. The result follows what has happened, not the wish: refusing somebody who
// is a friend by now closes with 1.
it.each([
  ['accept', 'accepted by the other one', 1, '添加成功'],
  ['refuse', 'accepted by the other one', 1, '对方已经是您的好友'],
  ['accept', 'refused on another phone', -1, '该好友申请已经处理过了'],
  ['refuse', 'refused on another phone', -1, '拒绝成功'],
] as const)(
  'comes to an end with who wants to %s a request that was %s',
  async (wish, fate, result, toast) => {
    await signInPhone(ming)
    const { friends } = server.world.im
    // Both have applied to each other. That lets 小美 accept the request from 小明 while he is still
    // looking at hers.
    friends.apply(mei, { toUserID: ming, reqMsg: '我是小美' })
    friends.apply(ming, { toUserID: mei, reqMsg: '我是小明' })
    const applicationInfo = friends.newestRequest(mei, ming)!
    const controller = await openPage(ProcessFriendRequestsController, '/process_friend_requests', {
      applicationInfo,
    })
    const { closed } = nav.top!
    // Done directly on the server after the page has opened, so the page still holds the request
    // as it was before.
    if (fate === 'refused on another phone') friends.refuse(ming, mei)
    else friends.accept(mei, ming)
    await (wish === 'accept' ? controller.acceptFriendApplication() : controller.refuseFriendApplication())
    expect([await closed, feedback.shown?.text]).toEqual([result, toast])
  },
)

it('finds people page by page without repeating anybody, and drops hits as soon as the text changes', async () => {
  await signInPhone(mei)
  for (let at = 0; at < 45; at++) {
    server.world.accounts.add({ phone: `1390000${1000 + at}`, nickName: `登山客${at}` })
  }
  const controller = await openPage(AddContactsBySearchController, '/add_contacts_by_search', {
    searchType: 'user',
  })
  // The hits for the text without its spaces are expected. The 45 matching accounts need three
  // pages of 20, 20 and 5.
  controller.setText(' 登山客 ')
  await controller.search()
  expect(controller.users.items).toHaveLength(20)
  await loadAll(controller.users)
  // The set finds people who were missed, the length below finds people who were listed twice.
  // Both have to be 45.
  expect(new Set(controller.users.items.map(({ userID }) => userID)).size).toBe(45)
  expect(controller.users.items).toHaveLength(45)

  // Holds the answer back, so the text can change while the search for 小明 is still running.
  const release = server.switches.hold('/api/app/im/user/search')
  controller.setText('小明')
  const late = controller.search()
  controller.setText('小红')
  // The old hits are gone, but the list must not claim to be empty, because nobody has searched
  // for 小红 yet.
  expect([controller.users.items.length, controller.users.isEmpty]).toEqual([0, false])
  release()
  await late
  // The late answer belongs to the former text and must not count as a result for the new one.
  expect(controller.users.isLoaded).toBe(false)
})

// A phone number leads to the nickname, or to the number itself if the nickname is empty. A search
// by user ID shows the ID even though there is a nickname.
it.each([
  ['小明', { nickname: '小明', userID: ming }, '小明'],
  ['13800000001', { nickname: '小明', userID: ming }, '小明'],
  ['13800000001', { nickname: '', userID: ming }, '13800000001'],
  ['1001', { nickname: '小明', userID: ming }, ming],
])('shows whom the search for %s found', async (text, user, title) => {
  await signInPhone(mei)
  const controller = await openPage(AddContactsBySearchController, '/add_contacts_by_search', {
    searchType: 'user',
  })
  controller.setText(text)
  await controller.search()
  // The cast lets a user with just the two fields needed here stand for a full record.
  expect(controller.titleOf(user as never)).toBe(title)
})

it('lets friends be chosen who are not in the group yet, and answers them in their order', async () => {
  for (const id of ['1011', '1012']) server.world.im.friends.befriend(id, ming)
  await signInPhone(ming)
  const controller = await openPage(SelectContactsController, '/select_contacts', {
    action: 'addMember',
    groupID: hiking,
  })
  const { closed } = nav.top!
  // The two new friends and the two that 小明 already has. The third row is skipped below because
  // the test has no use for it.
  await when(() => controller.rows.length === 4)
  const [chen, xiaogang, , yue] = controller.rows
  // Confirming without a choice shows a message and leaves the page open, so the test can go on
  // with it.
  controller.confirm()
  expect(feedback.shown?.text).toBe('请至少选择一位成员')

  // Who is already in the group becomes known after the rows, so the taps have to wait for it.
  await when(() => controller.isDefaultChecked(xiaogang!))
  // The tap on 小刚 has no effect, as he is in the group already. The last row is tapped three
  // times, which means on, off and on again, so it ends up chosen.
  for (const row of [yue, xiaogang, chen, yue, yue]) controller.onTap(row!)
  controller.confirm()
  expect(await closed).toMatchObject([{ userID: '1011' }, { userID: '1012' }])
})

it('forgets a choice that is no friend any more', async () => {
  const phone = await signInPhone(ming)
  const controller = await openPage(SelectContactsController, '/select_contacts', {
    action: 'createGroup',
    defaultCheckedIDList: [ming],
  })
  const { closed } = nav.top!
  await when(() => controller.rows.length === 2)
  for (const row of controller.rows) controller.onTap(row)
  expect(controller.checkedList).toHaveLength(2)
  // He was chosen a moment ago. Losing the friendship has to take him out of the choice without
  // another tap.
  await phone.deleteFriend(gang)
  await when(() => controller.checkedList.length === 1)
  controller.confirm()
  expect(await closed).toMatchObject([{ userID: hong }])
})

it('chooses on further pages for the picker below, all at once or one who was searched', async () => {
  await signInPhone(ming)
  // 小刚 is checked from the start, so 小红 is the one friend who is left to choose.
  const picker = await openPage(SelectContactsController, '/select_contacts', {
    action: 'createGroup',
    defaultCheckedIDList: [ming, gang],
  })
  await when(() => picker.rows.length === 2)
  const friends = await openPage(PickerSource, '/select_contacts_from_friends')
  expect(friends.isSelectAll(picker.rows)).toBe(false)
  friends.selectAll(picker.rows)
  // Friends who are checked by default count as selected here, yet the result below contains just
  // the newly chosen one.
  expect(friends.isSelectAll(picker.rows)).toBe(true)
  // This is the page on top of the picker. Confirming closes it with the choice, and the picker is
  // on top again afterwards.
  const { closed } = nav.top!
  friends.confirm()
  expect(await closed).toMatchObject([{ userID: hong }])
  expect(nav.top?.name).toBe('/select_contacts')

  // With everybody selected already, the same call takes the choice back.
  friends.selectAll(picker.rows)
  expect(picker.checkedList).toEqual([])
  const search = await openPage(ContactSearch, '/select_contacts_from_search')
  search.text = ' 小 '
  expect(search.found.map(({ nickname }) => nickname)).toEqual(['小刚', '小红'])
  picker.onTap(search.found[1]!)
  // A group can be checked next to a friend, but the result for creating a group leaves it out:
  // two are checked, one is answered.
  picker.onTap({ userID: hiking, nickname: '周末爬山', faceURL: '', remark: '', isGroup: true })
  expect(picker.checkedList).toHaveLength(2)
  expect(picker.result).toMatchObject([{ userID: hong }])
})

it('asks before something is sent to friends and groups, and for whose card is sent', async () => {
  await signInPhone(ming)
  const picker = await openPage(SelectContactsController, '/select_contacts', {
    action: 'forward',
    summary: '[图片]',
  })
  const search = await openPage(ContactSearch, '/select_contacts_from_search')
  search.text = '小'
  await when(() => search.found.length === 3)
  // From here on `gang` is the row that was found and hides the ID of the same name.
  const [gang, , group] = search.found
  expect(group!.nickname).toBe('小区水果团购')
  nav.back()
  const source = await openPage(PickerSource, '/select_contacts_from_friends')
  const page = nav.top!
  // The group is tapped first, and the answer below keeps that order.
  for (const one of [group, gang]) picker.onTap(one!)
  // The user cancels first, and then confirms.
  for (const answer of [undefined, true]) {
    expect(nav.top).toBe(page)
    // `confirm` waits for the question, so it isn't awaited before `nav.back` has answered. After
    // the first round, which cancels, the same page must still be on top with its choice intact.
    const isDone = source.confirm()
    nav.back(answer)
    await isDone
  }
  expect(await page.closed).toEqual([
    group,
    { userID: gang!.userID, nickname: '小刚', faceURL: expect.anything(), remark: '' },
  ])
  nav.back()

  const cards = await openPage(SelectContactsController, '/select_contacts', { action: 'card' })
  const chosen = nav.top!.closed
  await when(() => cards.rows.length === 2)
  // Here a tap asks at once, without a separate confirmation. The first answer is no and the
  // second yes, so the second row, 小红, is the one sent.
  const ask = vi.spyOn(dialogs, 'askToConfirm').mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  cards.onTap(cards.rows[0]!)
  cards.onTap(cards.rows[1]!)
  expect(await chosen).toMatchObject([{ nickname: '小红' }])
  expect(ask).toHaveBeenLastCalledWith({
    look: MessagingQuestion,
    message: '确定发送该联系人到本聊天吗？',
  })
})

it('lists whom the user has blocked, and unblocks them after a question', async () => {
  const phone = await signInPhone(ming)
  await phone.addBlacklist(hong)
  const controller = await openPage(BlacklistController, '/blacklist')
  const names = () => controller.blacklist?.map(({ nickname }) => nickname)
  await vi.waitFor(() => expect(names()).toEqual(['小红']))
  await phone.addBlacklist(gang)
  // Whoever is blocked last comes last, which makes 小红 the first to be removed below.
  await vi.waitFor(() => expect(names()).toEqual(['小红', '小刚']))

  // The first question is cancelled and later ones are confirmed. That is why the first round
  // leaves both names and the second leaves 小刚.
  const show = vi.spyOn(dialogs, 'askToConfirm').mockResolvedValueOnce(undefined).mockResolvedValue(true)
  for (const rest of [['小红', '小刚'], ['小刚']]) {
    await controller.removeFromBlacklist(controller.blacklist![0]!)
    await vi.waitFor(() => expect(names()).toEqual(rest))
  }
  expect(show).toHaveBeenLastCalledWith({ look: MessagingQuestion, message: '确定将 "小红" 移出黑名单？' })
})

it('offers all members but oneself for removal, as soon as the network lets them come', async () => {
  await signInPhone(ming)
  // Only the first call for the members fails, and later ones reach the real method.
  vi.spyOn(imEngine, 'getGroupMemberList').mockRejectedValueOnce(new Error('No network'))
  const controller = await openPage(SelectContactsController, '/select_contacts', {
    action: 'remove',
    groupID: hiking,
  })
  await when(() => controller.members!.failure !== null)
  // Gives the signal to try again, in place of a network that has come back.
  retries.tell()
  // 小明 is a member too but is missing from the rows, as nobody can remove himself here.
  await vi.waitFor(() => expect(shown(controller.rows)).toEqual(['X小刚', 'X小红']))
})

it('has 2,000 friends at hand at once', async () => {
  const { friends } = server.world.im
  for (let at = 0; at < 2000; at++) {
    // The five surnames take turns, so the friends spread over several letters: number 7 is called
    // 张7.
    const { id } = server.world.accounts.add({
      phone: `139${10000000 + at}`,
      nickName: `${'王李张刘陈'[at % 5]}${at}`,
    })
    friends.befriend(id, mei)
  }
  await signInPhone(mei)
  const controller = await openPage(FriendListController, '/friend_list')
  // 小美 has no friends of her own at the start, so the number is exactly that of the accounts added
  // here.
  await when(() => controller.friendList.length === 2000)
})
