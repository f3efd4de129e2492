/*
 * Drives the controllers of the group pages against a simulated server, without rendering
 * anything. A test signs in as one user, changes the server's world in the name of others, and
 * then waits for the controller to show the change, or calls the controller and reads the toast,
 * the page stack and the chats that were opened. Signing in has to come first, because it also
 * replaces `toChat` with a mock that fills the shared `opened`. Changes reach the controllers
 * asynchronously, hence the many waits.
 */
import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signInPhone } from '@tests/signInPhone'
import { when } from '@tests/when'
import { afterEach, expect, it, vi } from 'vitest'
import type { SelectedContact } from '@/core/messaging/SelectContacts'
import { feedback, toast } from '@/design/overlay/feedback'
import { messagingPreferences } from '@/modules/im/records/messagingPreferences'
import { ErrorCode, JoinSource } from '@/platform/im_engine/codes'
import { ImError } from '@/platform/im_engine/ImError'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { CreateGroupController } from '../choosing/create_group/CreateGroupController'
import { ConversationController } from '../records/conversations/ConversationController'
import { GroupListController } from '../records/groups/GroupListController'
import { MessagingSession } from '../records/MessagingSession'
import { GroupProfilePanelController } from './group_profile_panel/GroupProfilePanelController'
import { GroupRequestsController } from './group_requests/GroupRequestsController'
import { ProcessGroupRequestsController } from './process_group_requests/ProcessGroupRequestsController'

const [ming, hong, gang, mei, yue] = ['1001', '1002', '1003', '1004', '1012']
/**
 * The group 周末爬山, which `ming` owns when a test starts and which has three members.
 */
const hiking = '1680000001'
const opened: string[] = []

async function signIn(userID: string) {
  const phone = await signInPhone(userID)
  // One array serves all the tests, so it is emptied in place at each sign-in.
  opened.length = 0
  // Opens no chat but notes its target: the group's ID, or the user's ID for a chat with one
  // person.
  vi.spyOn(find(ConversationController), 'toChat').mockImplementation(
    async ({ groupID, userID }) => void opened.push((groupID ?? userID)!),
  )
  return phone
}
afterEach(() => vi.restoreAllMocks())

const groups = () => server.world.im.groups
const person = (userID: string, nickname: string): SelectedContact => ({
  userID,
  nickname,
  faceURL: '',
  remark: '',
})

it('lists the user’s own groups apart from the others, and follows changes', async () => {
  await signIn(ming)
  const list = await openPage(GroupListController, '/group_list')
  const names = () => [list.ownGroups, list.otherGroups].map((tab) => tab.map(({ groupName }) => groupName))
  const become = (...tabs: string[][]) => vi.waitFor(() => expect(names()).toEqual(tabs))
  await become(['周末爬山'], ['高三（2）班', '小区水果团购'])
  groups().create(hong, { groupInfo: { groupName: '读书会' }, memberUserIDs: [ming] })
  await become(['周末爬山'], ['高三（2）班', '小区水果团购', '读书会'])
  // The user stays a member after handing the group over, so it moves from the first list to the
  // second. Only being kicked takes it out of both.
  groups().transfer(ming, { groupID: hiking, userID: hong })
  groups().edit(hong, { groupID: hiking, groupName: '周日爬山' })
  await become([], ['周日爬山', '高三（2）班', '小区水果团购', '读书会'])
  groups().kick(hong, { groupID: hiking, userIDList: [ming] })
  await become([], ['高三（2）班', '小区水果团购', '读书会'])
})

it('lets strangers apply unless the group has blocked them, and members in as soon as they are', async () => {
  await signIn(mei)
  const panel = await openPage(GroupProfilePanelController, '/group_profile_panel', {
    groupID: hiking,
    joinGroupMethod: 'search',
  })
  const { group } = panel
  // Waits for a definite false, since `isJoinedGroup` can also be null while the answer is
  // unknown.
  await when(() => group.memberList.length === 3 && group.isJoinedGroup === false)
  // The block comes after the panel has loaded and still counts, because `enterGroup` asks the
  // server at the tap.
  groups().block(ming, { groupID: hiking, userIDList: [mei] })
  await panel.enterGroup()
  expect([feedback.shown?.text, nav.top!.name]).toEqual([
    '您已被该群拉黑，无法申请加入',
    '/group_profile_panel',
  ])

  // If the server doesn't answer, the user may ask to join.
  server.switches.fail('/api/app/im/group/inBlack', { times: 1 })
  // The second call returns at once, since the first sets `isEntering` before it awaits anything.
  // So the stack gains one page, not two. The user is still blocked here; it is the failed
  // question that lets them through.
  await Promise.all([panel.enterGroup(), panel.enterGroup()])
  expect(nav.stack.map(({ name }) => name)).toEqual([
    '/',
    '/group_profile_panel',
    '/send_verification_application',
  ])

  groups().unblock(ming, { groupID: hiking, userIDList: [mei] })
  groups().join(mei, { groupID: hiking, reason: '', joinSource: JoinSource.searched })
  groups().requests.accept(hong, { groupID: hiking, userID: mei })
  // The test never reloads the panel itself: the acceptance alone must bring the membership and
  // raise both the count and the list from 3 to 4.
  await when(
    () => group.isJoinedGroup === true && group.groupInfo?.memberCount === 4 && group.memberList.length === 4,
  )
  await panel.enterGroup()
  expect(opened).toEqual([hiking])
})

it('creates one group for two taps, for a lost answer and for a chat that did not open', async () => {
  const phone = await signIn(ming)
  const defaultCheckedList = [person(ming, '小明')]
  const checkedList = [person(hong, '小红'), person(gang, '小刚')]
  const create = await openPage(CreateGroupController, '/create_group', { checkedList, defaultCheckedList })
  const before = groups().joinedBy(ming).length

  const { createGroup } = phone
  // The group is really created and the call fails only afterwards, as when the answer is lost on
  // its way. This holds for one call; later ones reach the real function.
  vi.spyOn(phone, 'createGroup').mockImplementationOnce(async (group) => {
    await createGroup(group)
    throw new ImError(ErrorCode.noLink)
  })
  // Goes before the mock from `signIn`: the first chat fails to open, and the next one is noted in
  // `opened` again.
  vi.mocked(find(ConversationController).toChat).mockRejectedValueOnce(new Error('no chat'))
  // The double tap creates the group but loses the answer, the next try fails at the chat, and the
  // last one opens it. Through all of this the number of groups may rise by one only.
  await expect(Promise.all([create.completeCreation(), create.completeCreation()])).rejects.toThrow('no link')
  await expect(create.completeCreation()).rejects.toThrow('no chat')
  await create.completeCreation()

  const group = groups().joinedBy(ming).at(-1)!
  expect(groups().joinedBy(ming)).toHaveLength(before + 1)
  expect(opened).toEqual([group.groupID])
  expect(group.info()).toMatchObject({ groupName: '小明、小红、小刚', ownerUserID: ming, memberCount: 3 })
})

it('names whom it can’t invite, goes on without them, and opens no chat once the page is left', async () => {
  await signIn(ming)
  // From here on `hong` is no friend of the user, and the invitation is refused.
  server.world.im.friends.delete(ming, hong)
  const create = await openPage(CreateGroupController, '/create_group', {
    checkedList: [person(hong, '小红'), person(gang, '小刚')],
    defaultCheckedList: [person(ming, '小明')],
  })
  await create.completeCreation()
  // The first call takes 小红 off the list, so the name derived from the list shrinks too. It takes
  // a second call to create the group.
  expect([feedback.shown?.text, create.groupName]).toEqual(['无法邀请小红，已从名单中移除', '小明、小刚'])
  const creation = create.completeCreation()
  // Leaves while the creation is still under way. The group must exist afterwards, but `opened`
  // stays empty.
  nav.back()
  await creation
  expect([groups().joinedBy(gang).at(-1)!.info().groupName, opened]).toEqual(['小明、小刚', []])
})

it('opens the chat with the one who was chosen if nobody can be invited', async () => {
  await signIn(ming)
  server.world.im.friends.delete(ming, hong)
  const create = await openPage(CreateGroupController, '/create_group', {
    checkedList: [person(hong, '小红')],
    defaultCheckedList: [person(ming, '小明')],
  })
  const before = groups().joinedBy(ming).length
  // The only person chosen can't be invited, so no group comes about. Both calls together open a
  // single chat, the one with that person.
  await create.completeCreation()
  await create.completeCreation()
  expect([opened, groups().joinedBy(ming).length]).toEqual([[hong], before])
})

it('has nothing to offer of a group that was dissolved', async () => {
  await signIn(mei)
  const panel = await openPage(GroupProfilePanelController, '/group_profile_panel', {
    groupID: hiking,
    joinGroupMethod: 'qrcode',
  })
  const { group } = panel
  await when(() => group.groupInfo !== null)
  expect(group.isGone).toBe(false)
  // Leads a stranger to the application page, which now covers the panel. Outsiders aren't told of
  // the dissolution, so the panel learns of it only when `nav.back()` shows it again and the group
  // is reloaded.
  await panel.enterGroup()
  groups().dismiss(ming, hiking)
  nav.back()
  await when(() => group.isGone)
})

// A row holds the typed name, the nicknames with the creator's first, the resulting name and the
// refusal, empty if the group may be created. Blank input falls back to the nicknames, and empty
// nicknames are skipped. The three long nicknames with their two separators make 4 + 1 + 6 + 1 + 6
// = 18 characters, over the limit of 15. Eight emoji are refused as well: each takes two UTF-16
// units, which makes 16.
it.each([
  ['   ', ['小明', '', ''], '小明', ''],
  [' 周末 ', ['小明', '小红'], '周末', ''],
  ['', ['', ''], '', '群名称不能为空'],
  [
    '',
    ['小明同学', '张家口的小红', '小刚小刚小刚'],
    '小明同学、张家口的小红、小刚小刚小刚',
    '群名称不能超过15个字',
  ],
  ['😀'.repeat(8), ['小明'], '😀'.repeat(8), '群名称不能超过15个字'],
])('calls a group "%s" of %s: %s', async (name, nicknames, groupName, refusal) => {
  await signIn(ming)
  const [me, ...others] = nicknames.map((nickname, at) => person([ming, hong, gang][at]!, nickname))
  const create = await openPage(CreateGroupController, '/create_group', {
    checkedList: others,
    defaultCheckedList: [me!],
  })
  create.name = name
  expect(create.groupName).toBe(groupName)
  // Replaces any text left from before, so a '-' at the end proves that no refusal was shown.
  toast('-')
  await create.completeCreation()
  expect([feedback.shown?.text, opened.length]).toEqual(refusal ? [refusal, 0] : ['-', 1])
})

it('lists who wants to join, names the inviter as the group does, and marks all as seen', async () => {
  await signIn(ming)
  // The name in the group differs from the account's nickname, so the result shows which of them
  // is preferred.
  groups().setMember(gang, { groupID: hiking, userID: gang, nickname: '刚哥' })
  server.world.im.friends.befriend(gang, yue)
  groups().join(mei, { groupID: hiking, reason: '带上我', joinSource: JoinSource.searched })
  groups().invite(gang, { groupID: hiking, userIDList: [yue], reason: '' })
  const requests = await openPage(GroupRequestsController, '/group_requests')
  await when(() => requests.applicationList.length === 2)
  // Both requests are received ones and fit on one page, so they keep the server's order. `mei`
  // found the group by a search and has no inviter, which gives '-'.
  const [invited, searched] = requests.applicationList
  expect([invited, searched].map((one) => [one!.userID, requests.getInviterNickname(one!)])).toEqual([
    [yue, '刚哥'],
    [mei, '-'],
  ])
  // Loading the list is enough to mark its requests as seen; none of them has been opened.
  expect(messagingPreferences.getSeenGroupApplications()).toHaveLength(2)

  groups().requests.refuse(hong, { groupID: hiking, userID: mei })
  await when(() => requests.applicationList[1]!.handleResult === -1)
  // The refusal also sets off a reload, and the test waits for its end.
  await when(() => requests.applications.state === 'idle')
})

it('goes on where each side has stopped, and sorts by time once there is more than a page', async () => {
  await signIn(ming)
  const apply = (groupID: string, userID: string) => {
    // A second between requests gives each its own time, so that sorting by time has one possible
    // result.
    server.world.clock.move(1000)
    groups().join(userID, { groupID, reason: '', joinSource: JoinSource.searched })
  }
  for (let no = 0; no < 15; no++) {
    apply(hiking, server.world.accounts.add({ phone: `139${10_000_000 + no}`, nickName: `登山客${no}` }).id)
  }
  const book = groups().create(mei, { groupInfo: { groupName: '读书会' }, memberUserIDs: [] })
  apply(book.groupID, ming)

  const requests = await openPage(GroupRequestsController, '/group_requests')
  // Ten of the 15 received requests and the single sent one make 11. Neither side exceeds a page,
  // so the received ones lead and the user's own comes last, although it is the newest.
  await when(() => requests.applicationList.length === 11)
  const names = () => requests.applicationList.map(({ nickname }) => nickname)
  expect([names()[0], names()[10]]).toEqual(['登山客14', '小明'])
  await requests.applications.loadMore()
  // The second page starts at offset 10 for the received side and at 1 for the sent side, and
  // brings 5 and 0 more. With 15 received the list is sorted by time, which puts the user's own
  // request first. Both answers are shorter than 10, so there is nothing more to load.
  expect([names().length, names()[0], names()[15]]).toEqual([16, '小明', '登山客0'])
  expect(requests.applications.hasMore).toBe(false)
})

it('keeps every request when several arrive at once, on whatever page they are', async () => {
  await signIn(ming)
  const apply = (userID: string, groupID: string) => {
    server.world.clock.move(1000)
    groups().join(userID, { groupID, reason: '', joinSource: JoinSource.searched })
  }
  const people = Array.from({ length: 22 }, (_, no) =>
    server.world.accounts.add({ phone: `139${10_000_000 + no}`, nickName: `登山客${no}` }),
  )
  for (const { id } of people.slice(0, 9)) apply(id, hiking)
  for (let no = 0; no < 12; no++) {
    const { groupID } = groups().create(mei, { groupInfo: { groupName: `${no}` }, memberUserIDs: [] })
    apply(ming, groupID)
  }
  const requests = await openPage(GroupRequestsController, '/group_requests')
  // Nine received requests and the first 10 of the 12 sent ones. The next page adds the remaining
  // 2 and makes 21.
  await when(() => requests.applicationList.length === 19)
  await requests.applications.loadMore()
  expect(requests.applicationList).toHaveLength(21)

  // If one reload meets all three, it asks for 10, gets 10 that are no older than the oldest
  // shown, and so can't tell whether it has reached that one. It asks for 20 and gets 12, the
  // whole side: 12 + 12 = 24.
  for (const { id } of people.slice(9, 12)) apply(id, hiking)
  await when(() => requests.applicationList.length === 24)
  // Now 22 are received. With 12 shown, a reload starts at 20, finds that full of requests that
  // are new enough and goes on to 30, which returns all 22: 22 + 12 = 34.
  for (const { id } of people.slice(12)) apply(id, hiking)
  await when(() => requests.applicationList.length === 34)
  expect(requests.applications.hasMore).toBe(false)
})

it('reads no further when the oldest request that shows is replaced by a newer one', async () => {
  await signIn(ming)
  const apply = (userID: string) => {
    server.world.clock.move(1000)
    groups().join(userID, { groupID: hiking, reason: '', joinSource: JoinSource.searched })
  }
  const people = Array.from({ length: 25 }, (_, no) =>
    server.world.accounts.add({ phone: `139${10_000_000 + no}`, nickName: `登山客${no}` }),
  )
  for (const { id } of people) apply(id)
  const requests = await openPage(GroupRequestsController, '/group_requests')
  await when(() => requests.applicationList.length === 10)
  // The page shows 登山客24 down to 登山客15, and the last of them now asks again and moves to the top.
  // The reload reads 20, sees that they reach past the oldest time shown, and cuts the list back
  // to 10 with more to come. Searching for the old request itself would find nothing to stop at.
  apply(people[15]!.id)
  await when(() => requests.applicationList[0]?.nickname === '登山客15')
  expect(requests.applicationList).toHaveLength(10)
  expect(requests.applications.hasMore).toBe(true)
})

it('keeps the count and the list of waiting requests right while groups and applicants come and go', async () => {
  await signIn(gang)
  const { friendApplications, groupApplications } = find(MessagingSession)
  const waiting = (friends: number, groups: number) =>
    when(() => friendApplications.count === friends && groupApplications.count === groups)
  // As the counts below show, level 60 makes the group's waiting requests the user's concern, and
  // level 20 ends that.
  const appoint = (roleLevel: 20 | 60) =>
    groups().setMember(ming, { groupID: hiking, userID: gang, roleLevel })

  for (const id of [mei, yue]) groups().join(id, { groupID: hiking, reason: '', joinSource: JoinSource.code })
  server.world.im.friends.apply(yue, { toUserID: gang, reqMsg: '' })
  await waiting(1, 0)
  appoint(60)
  await waiting(1, 2)
  // Removing the account takes both of its requests along: the friend count falls from 1 to 0 and
  // the group count from 2 to 1.
  server.world.accounts.remove(yue)
  await waiting(0, 1)
  appoint(20)
  await waiting(0, 0)
  appoint(60)
  await waiting(0, 1)

  // The same changes again, now watched through an open list, in which the request from `mei` is
  // the one left.
  const { applications } = await openPage(GroupRequestsController, '/group_requests')
  await when(() => applications.items.length === 1)
  appoint(20)
  await when(() => applications.items.length === 0)
  appoint(60)
  await when(() => applications.items.length === 1)
  groups().dismiss(ming, hiking)
  await when(() => applications.items.length === 0)
})

it('lets an applicant in, refuses another, and says when somebody else was faster', async () => {
  await signIn(ming)
  const process = () => {
    groups().join(mei, { groupID: hiking, reason: '', joinSource: JoinSource.code })
    // The newest request comes first, so a count of 1 yields the one just made.
    const [applicationInfo] = groups().requests.received(ming, { offset: 0, count: 1, handleResults: [] })
    const args = { applicationInfo: applicationInfo!, inviterNickname: '-' }
    return openPage(ProcessGroupRequestsController, '/process_group_requests', args)
  }
  const isIn = () => groups().get(hiking).members.has(mei)

  const late = await process()
  expect(late.sourceFrom).toBe('扫描二维码')
  // Another manager decides while the page is open. The late approval then reports this, leaves
  // the page on the stack, which keeps its length of 2, and lets nobody in.
  groups().requests.refuse(hong, { groupID: hiking, userID: mei })
  await late.approve()
  expect([feedback.shown?.text, nav.stack.length, isIn()]).toEqual([
    '入群申请已经被群主或其他管理员处理',
    2,
    false,
  ])
  nav.back()
  const unwanted = await process()
  // The block is newer than the request, so it shows only when the approval is tried.
  groups().block(ming, { groupID: hiking, userIDList: [mei] })
  await unwanted.approve()
  expect([feedback.shown?.text, isIn()]).toEqual(['该用户已被本群拉黑，无法加入', false])
  groups().unblock(ming, { groupID: hiking, userIDList: [mei] })
  nav.back()
  await (await process()).reject()
  expect([nav.stack.length, isIn()]).toEqual([1, false])
  const last = await process()
  // Two taps must end as one approval: the applicant is in and just the root page remains.
  await Promise.all([last.approve(), last.approve()])
  expect([nav.stack.length, isIn()]).toEqual([1, true])
})
