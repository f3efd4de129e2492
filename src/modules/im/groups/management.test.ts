/*
 * Drives the controllers of the group pages, without their views, against a simulated server. A
 * test signs a member in, opens a page and acts either through its controller or, as somebody
 * else, directly on the server's groups. Changes reach the controllers with a delay, so the tests
 * wait with `when` or `vi.waitFor` before they check the texts, the toast, the open pages and what
 * the server holds. The navigation stack and the spies are shared by all tests and are put back
 * after each one.
 */
import { openChat } from '@tests/openChat'
import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signInPhone } from '@tests/signInPhone'
import { when } from '@tests/when'
import { afterEach, expect, it, vi } from 'vitest'
import * as dialogs from '@/design/dialog/askToConfirm'
import { MessagingQuestion } from '@/design/dialog/MessagingQuestion'
import { feedback } from '@/design/overlay/feedback'
import { imEngine } from '@/platform/im_engine'
import { ErrorCode, groupConversationID, Role } from '@/platform/im_engine/codes'
import { ImError } from '@/platform/im_engine/ImError'
import { nav } from '@/platform/navigation'
import { SelectContactsController } from '../choosing/select_contacts/SelectContactsController'
import { AddGroupAdminController } from './admins/add/AddGroupAdminController'
import { GroupManageMemberController } from './admins/GroupManageMemberController'
import { AnnouncementController } from './announcement/AnnouncementController'
import { EditGroupNameController } from './edit_name/EditGroupNameController'
import { GroupBlacklistController } from './group_blacklist/GroupBlacklistController'
import { GroupManageController } from './manage/GroupManageController'

const [ming, hong, gang, yue] = ['1001', '1002', '1003', '1012']
const groupID = '1680000001'

const groups = () => server.world.im.groups
const roleOf = (userID: string) => groups().get(groupID).roleOf(userID)
const toast = () => feedback.shown?.text
const openPages = () => nav.stack.map(({ name }) => name)

// Pages left on the stack would stay open in the next test, and its checks of the stack's length
// and names would fail.
afterEach(() => {
  vi.restoreAllMocks()
  nav.backTo('/')
})

it('mutes all, lets members befriend each other, and hands the group over', async () => {
  await signInPhone(ming)
  const manage = await openPage(GroupManageController, '/group_manage', { groupID })
  // The role isn't known as soon as the page opens, so the test waits for it before it reads the
  // settings.
  await when(() => manage.group.isOwner)
  expect([manage.isMute, manage.isApplyMemberFriend]).toEqual([false, false])
  await manage.muteAll(true)
  expect([manage.isMute, toast()]).toEqual([true, '已全体禁言'])
  await manage.applyMemberFriend(true)
  expect([manage.isApplyMemberFriend, toast()]).toEqual([true, '成员互加好友开启'])
  // The server itself has to refuse an ordinary member's words. A changed switch on the page alone
  // wouldn't prove that.
  expect(() => groups().get(groupID).checkMaySpeak(gang)).toThrow()

  const [heir] = await imEngine.getGroupMembersInfo({ groupID, userIDList: [hong] })
  // Takes the place of a choice in the member list: the settings page hears the answer that the
  // list would give, and its listener hands the group to the first member in it.
  nav.top!.hear('/group_member_list', [heir])
  // The former owner is an ordinary member now, so the page has closed and only the root is left.
  await when(() => nav.stack.length === 1)
  expect([roleOf(ming), roleOf(hong)]).toEqual([Role.member, Role.owner])
})

it('closes on whoever loses the right to it, and leaves the others open', async () => {
  await signInPhone(hong)
  await openPage(GroupManageController, '/group_manage', { groupID })
  await openPage(SelectContactsController, '/select_contacts', { action: 'addMember', groupID })
  await openPage(EditGroupNameController, '/edit_group_name', { groupID, type: 'groupNickname' })
  const announcement = await openPage(AnnouncementController, '/group_ac', { groupID })
  await when(() => announcement.type === 'edit')
  // Takes the administrator's role from the user while four pages of the group are open. The three
  // that need the role close, although another page lies on top of them, and the announcement
  // stays to be read.
  groups().setMember(ming, { groupID, userID: hong, roleLevel: Role.member })
  await when(() => announcement.type === 'readOnly')
  expect(openPages()).toEqual(['/', '/group_ac'])
  // An ordinary member may still change their own nickname, so this page stays open until the user
  // is removed from the group.
  await openPage(EditGroupNameController, '/edit_group_name', { groupID, type: 'myGroupMemberNickname' })
  groups().kick(ming, { groupID, userIDList: [hong] })
  await when(() => nav.stack.length === 2)
  expect(openPages()).toEqual(['/', '/group_ac'])
})

it('publishes an announcement, and keeps what is being written while another comes', async () => {
  await signInPhone(ming)
  const ask = vi.spyOn(dialogs, 'askToConfirm').mockResolvedValue(true)
  const page = await openPage(AnnouncementController, '/group_ac', { groupID })
  await when(() => page.type === 'edit')
  const old = page.text
  page.edit()
  expect([page.type, page.text]).toEqual(['publish', old])
  // Both refusals ignore space around the text: blanks and a line break count as empty, and the
  // old text between two spaces counts as unchanged.
  for (const [text, refusal] of [
    [' \n ', '发布内容不能为空'],
    [` ${old} `, '发布内容不能与上次发布内容相同！'],
  ] as const) {
    page.write(text)
    await page.publish()
    expect(toast()).toBe(refusal)
  }

  page.write('改到周日')
  // An announcement by another administrator updates the group's data but must not overwrite the
  // draft.
  groups().edit(hong, { groupID, notification: '周六照旧' })
  await when(() => page.group.groupInfo!.notification === '周六照旧')
  expect(page.text).toBe('改到周日')
  // An answer of `undefined` leaves the draft alone. Only `false` drops it, and then the page
  // shows the text that has come meanwhile, not the one from which editing began.
  ask.mockResolvedValueOnce(undefined)
  await page.cancel()
  expect(page.text).toBe('改到周日')
  ask.mockResolvedValueOnce(false)
  await page.cancel()
  expect([page.type, page.text]).toEqual(['edit', '周六照旧'])

  page.edit()
  page.write(' 改到周日 ')
  // A failed request comes out of `publish` as an error and leaves the draft as typed, with its
  // spaces, so that a second try can send it. The server then gets it trimmed, and the page
  // closes.
  vi.spyOn(imEngine, 'setGroupInfo').mockRejectedValueOnce(new ImError(ErrorCode.noLink))
  await expect(page.publish()).rejects.toThrow('no link')
  expect(page.text).toBe(' 改到周日 ')
  await page.publish()
  expect([groups().get(groupID).facts.notification, openPages()]).toEqual(['改到周日', ['/']])
  expect(page.publisher!.userID).toBe(ming)
})

it('tells a former administrator that only managers can publish', async () => {
  await signInPhone(hong)
  const page = await openPage(AnnouncementController, '/group_ac', { groupID })
  await when(() => page.type === 'edit')
  page.write('改到周日')
  // The user loses the role while the question is open and then says yes. A check made only before
  // the question would miss this.
  vi.spyOn(dialogs, 'askToConfirm').mockImplementation(async () => {
    groups().setMember(ming, { groupID, userID: hong, roleLevel: Role.member })
    await when(() => page.type === 'readOnly')
    return true
  })
  await page.publish()
  expect([toast(), openPages()]).toEqual(['只有群主或者管理员才能修改群公告', ['/', '/group_ac']])
})

it('asks for an announcement where there is none', async () => {
  groups().edit(ming, { groupID, notification: '' })
  await signInPhone(ming)
  const page = await openPage(AnnouncementController, '/group_ac', { groupID })
  // With no announcement to show, the page starts in the state for writing, without a call of
  // `edit`.
  await when(() => page.type === 'publish')
  vi.spyOn(dialogs, 'askToConfirm').mockResolvedValue(false)
  page.write('周六')
  await page.cancel()
  expect([page.type, page.text]).toEqual(['edit', ''])
})

it('appoints administrators and dismisses them, and tells it in the open chat', async () => {
  await signInPhone(ming)
  const chat = await openChat({ groupID })
  // An empty list or a message without custom data gives `null` here instead of an error in
  // `JSON.parse`.
  const newest = () => JSON.parse(chat.messageController.messageList.all.at(-1)?.customElem?.data ?? 'null')
  const admins = await openPage(GroupManageMemberController, '/group_manage_member', { groupID })
  const names = () => admins.members.value?.map(({ nickname }) => nickname)
  await when(() => admins.canAddAdmin)
  expect(names()).toEqual(['小明', '小红'])

  const add = await openPage(AddGroupAdminController, '/group_manage_member_add', { groupID })
  // Of the three members, one is the owner and one an administrator already, so a single candidate
  // is left.
  await when(() => add.filteredMemberList.length === 1)
  add.searchText = '小红'
  expect(add.filteredMemberList).toEqual([])
  // The space before the name is ignored by the search.
  add.searchText = ' 刚'
  const [member] = add.filteredMemberList
  add.toggleChecked(member!)
  const refusal = new ImError(ErrorCode.notAllowed)
  vi.spyOn(imEngine, 'setGroupMemberInfo').mockRejectedValueOnce(refusal)
  // After a refusal the page stays and the choice is kept, so the user can try again without
  // choosing anew.
  await add.submit()
  expect([toast(), add.isChecked(member!)]).toEqual(['添加失败，请重试', true])
  // Another member leaves meanwhile.
  groups().enter(groups().get(groupID), yue, { joinSource: 3 })
  // The newcomer stands first after the reload, and the next lines rely on this order.
  await add.members.reload()
  const [leaver] = add.members.value!
  add.toggleChecked(leaver!)
  expect([leaver!.userID, add.selectedList.length]).toEqual([yue, 2])
  // Whoever leaves the group must vanish from the choice as well as from the list. Otherwise the
  // toast would count two administrators instead of one.
  groups().quit(yue, groupID)
  await when(() => add.members.value!.length === 1 && add.selectedList.length === 1)
  // Two calls at once are like a double tap and must appoint the member only once. The count of
  // messages at the end of the test checks this too.
  await Promise.all([add.submit(), add.submit()])
  expect([toast(), openPages().at(-1), roleOf(gang)]).toEqual([
    '已添加1名管理员',
    '/group_manage_member',
    Role.admin,
  ])
  // The message in the chat and the longer list arrive after `submit` has ended, so both are
  // waited for.
  await vi.waitFor(() => expect(newest()).toEqual({ customType: 1505, text: '已将小刚添加为管理员' }))
  await vi.waitFor(() => expect(names()).toHaveLength(3))

  vi.spyOn(dialogs, 'askToConfirm').mockResolvedValue(true)
  await admins.removeAdmin(member!)
  expect([toast(), roleOf(gang)]).toEqual(['已移除管理员', Role.member])
  await vi.waitFor(() => expect(names()).toEqual(['小明', '小红']))
  await vi.waitFor(() => expect(newest()).toEqual({ customType: 1506, text: '已将小刚移出管理员' }))
  const conversationID = groupConversationID(groupID)
  const { messageList } = await imEngine.getHistory({ conversationID, count: 10 })
  expect(messageList.filter(({ customElem }) => customElem?.data.includes('1505'))).toHaveLength(1)
})

it('takes people off the blacklist one by one until it is known to be empty', async () => {
  // 25 people are more than the 20 of a first page, so the test also covers loading the rest.
  const blocked = Array.from({ length: 25 }, (_, no) =>
    server.world.accounts.add({ phone: `139${10_000_000 + no}`, nickName: `路人${no}` }),
  )
  groups().block(ming, { groupID, userIDList: blocked.map(({ id }) => id) })
  await signInPhone(ming)
  const page = await openPage(GroupBlacklistController, '/group_blacklist', { groupID })
  const names = () => page.blacklist.items.map(({ nickname }) => nickname)
  await when(() => names().length === 20)

  // The first question is answered with no, all later ones with yes.
  const ask = vi.spyOn(dialogs, 'askToConfirm').mockResolvedValueOnce(false).mockResolvedValue(true)
  const [first] = page.blacklist.items
  await page.removeFromBlacklist(first!)
  expect(ask).toHaveBeenLastCalledWith({ look: MessagingQuestion, message: '确定将 "路人0" 移出群黑名单？' })
  // Only the next request fails. The person stays on the list, and the same call succeeds when it
  // is repeated.
  server.switches.fail('/api/app/im/group/cancelGroupBlack', { times: 1 })
  await page.removeFromBlacklist(first!)
  expect([toast(), names()[0]]).toEqual(['操作失败，请重试', '路人0'])
  await page.removeFromBlacklist(first!)
  expect([toast(), groups().get(groupID).blocked.size]).toEqual(['已移出群黑名单', 24])
  // The people behind them have moved up.
  await vi.waitFor(() => expect(names().at(-1)).toBe('路人20'))
  // Numbers 1 to 20 are loaded now, and 21 to 24 are still to come. An offset that ignored the
  // removal would skip one, and the set shows that nobody is listed twice.
  await page.blacklist.loadMore()
  expect([names().length, new Set(names()).size]).toEqual([24, 24])

  // The page belongs to the owner, so it closes when the group is handed to somebody else on the
  // server.
  groups().transfer(ming, { groupID, userID: hong })
  await when(() => nav.stack.length === 1)
})
