/*
 * Checks the controller of the member list, without its view, against a simulated server. `crowd`
 * makes the group larger than one page, and `openList` opens the list and returns it with a
 * promise of its answer and a function that reads the visible names. The tests then change the
 * group on the server or hold, fail and replace the answers to a search, and look at what the list
 * shows, lets choose and hands back.
 */
import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signInPhone } from '@tests/signInPhone'
import { when } from '@tests/when'
import { afterEach, expect, it, vi } from 'vitest'
import { EVERYONE, type GroupMemberListArgs } from '@/core/messaging/GroupMemberList'
import * as dialogs from '@/design/dialog/askToConfirm'
import { imEngine } from '@/platform/im_engine'
import { nav } from '@/platform/navigation'
import { GroupMemberListController } from './GroupMemberListController'

const [ming, hong, gang, mei] = ['1001', '1002', '1003', '1004']
const groupID = '1680000001'
const SEARCH = '/api/app/im/group/getGroupMemberInfoByNickname'

const groups = () => server.world.im.groups

afterEach(() => {
  vi.restoreAllMocks()
  nav.backTo('/')
})

/** Adds members who have joined after the others. The last one comes first. */
function crowd(count: number) {
  const group = groups().get(groupID)
  // An ordinary member serves as the pattern for all who are added, so they differ from him only
  // in ID and time of joining.
  const first = group.members.get(gang)!
  for (let no = 1; no <= count; no++) {
    const { id } = server.world.accounts.add({ nickName: `队员${no}`, phone: `139${10_000_000 + no}` })
    // Each one joins later than the one before, and the latest comes first. With 700 added, number
    // 700 stands right behind the owner and the administrator.
    group.members.set(id, { ...first, userID: id, joinTime: first.joinTime + no })
  }
}

async function openList(args: Omit<GroupMemberListArgs, 'groupID'> = {}) {
  // This must come before the list opens, while `nav.top` is still the page that will hear the
  // answer.
  const answer = new Promise((resolve) => nav.top!.onAnswer('/group_member_list', resolve))
  const list = await openPage(GroupMemberListController, '/group_member_list', { groupID, ...args })
  // The user's role has to be known too. Until then it counts as 0, and a list for removing
  // members would hide everybody.
  await when(() => list.members.isLoaded && list.group.roleLevel !== null)
  return { list, answer, names: () => list.filteredMemberList.map(({ nickname }) => nickname) }
}

it('goes on where it has stopped, whoever comes, goes or rises meanwhile', async () => {
  crowd(700)
  await signInPhone(ming)
  const { list, names } = await openList()
  expect([names().length, ...names().slice(0, 3)]).toEqual([500, '小明', '小红', '队员700'])

  const last = names().at(-1)!
  const { userID } = list.filteredMemberList[2]!
  groups().kick(ming, { groupID, userIDList: [userID] })
  groups().setMember(ming, { groupID, userID: gang, roleLevel: 60 })
  server.world.im.friends.befriend(ming, mei)
  groups().invite(ming, { groupID, userIDList: [mei], reason: '' })
  await vi.waitFor(() => expect(names().slice(0, 5)).toEqual(['小明', '小刚', '小红', '小美', '队员699']))
  // A change doesn't add a member who isn't loaded yet.
  const firstOfCrowd = groups().get(groupID).memberIDs()[3]!
  groups().setMember(firstOfCrowd, { groupID, userID: firstOfCrowd, nickname: '新名字' })
  // 501 members are loaded by now: the first 500 without the one removed, and with the new
  // administrator and the newcomer. The three loads start at 501, 601 and 701. The last brings
  // only 2, fewer than a page of 100, so `hasMore` ends as false.
  await list.members.loadMore()
  await list.members.loadMore()
  await list.members.loadMore()
  expect([names().length, new Set(names()).size, names().at(-1)]).toEqual([703, 703, '新名字'])
  expect(names()).toContain(last)
  expect(list.members.hasMore).toBe(false)
})

it('finds those at hand while one types, and all others as soon as the server answers', async () => {
  crowd(600)
  await signInPhone(ming)
  const { list, names } = await openList({ opType: 'call', excludeUserIDs: [hong] })
  expect(names().slice(0, 2)).toEqual(['队员600', '队员599'])
  const release = server.switches.hold(SEARCH)
  list.search.write(' 小 ')
  // The user and the excluded member are hidden, and the third match lies beyond the first 500. He
  // can appear only with the server's answer, which is held back until `release`.
  expect(names()).toEqual([])
  release()
  await vi.waitFor(() => expect(names()).toEqual(['小刚']))

  server.switches.fail(SEARCH)
  list.search.write('队员60')
  // When the server's search fails, the matches among the loaded members remain.
  expect(names()).toEqual(['队员600'])
  list.search.write('')
  // Without a keyword the 500 loaded members are back, less the user and the excluded one.
  expect(names()).toHaveLength(498)
})

// The first answer holds a record without ID and name, which must be dropped without losing the
// one beside it. The second isn't a list at all and counts as an answer that names nobody.
it.each([
  ['the members whom it can read', [{ roleLevel: 7 }, { userID: mei, nickname: '小美' }], ['小美']],
  ['nobody where there is no list', null, []],
])('finds %s', async (_, answer, found) => {
  await signInPhone(ming)
  const { list, names } = await openList()
  server.switches.change(SEARCH, () => answer)
  list.search.write('美')
  await vi.waitFor(() => expect([names(), list.isNobodyFound]).toEqual([found, !found.length]))
})

// A row holds the `opType`, further arguments, the greatest number to choose, the names offered
// and whether everyone can be picked at once. The limit of 3 is the size of the group, as it is
// below 10. Only "followNotify" has its own limit, 4 unless the arguments set another.
it.each([
  ['at', {}, 3, ['小红', '小刚'], true],
  ['call', {}, 3, ['小红', '小刚'], false],
  ['del', {}, 3, ['小红', '小刚'], false],
  ['followNotify', {}, 4, ['小红', '小刚'], false],
  ['followNotify', { maxSelCount: 1 }, 1, ['小红', '小刚'], false],
  ['followNotify', { excludeUserIDs: [gang] }, 4, ['小红'], false],
] as const)(
  'lets an owner choose for "%s" %o up to %i of %j',
  async (opType, args, most, people, everyone) => {
    await signInPhone(ming)
    const { list, answer, names } = await openList({ opType, ...(args as object) })
    expect([list.maxLength, names(), list.offersEveryone]).toEqual([most, people, everyone])
    // Clicks beyond the limit do nothing: with a limit of 1, the second click leaves the first
    // member chosen.
    for (const member of list.filteredMemberList) list.clickMember(member)
    const chosen = people.slice(0, most)
    expect(list.selectedList.map(({ nickname }) => nickname)).toEqual(chosen)
    if (everyone) list.selectEveryone()
    else list.confirmSelectedMember()
    expect(await answer).toEqual(everyone ? [EVERYONE] : list.selectedList)
  },
)

it('lists everybody to look at, whom an administrator may remove, and one to be the next owner', async () => {
  await signInPhone(hong)
  const removing = await openList({ opType: 'del' })
  // An administrator sees only members of a lower role, so the owner and she herself are missing.
  expect(removing.names()).toEqual(['小刚'])
  const [member] = removing.list.filteredMemberList
  removing.list.clickMember(member!)
  groups().kick(ming, { groupID, userIDList: [gang] })
  // A member who is removed by somebody else also drops out of the choice.
  await when(() => removing.list.selectedList.length === 0)

  nav.backTo('/')
  const looking = await openList()
  // Looking hides nobody, not even the user. The third member is missing because he has just been
  // removed.
  expect([looking.names(), looking.list.isMultiSelMode]).toEqual([['小明', '小红'], false])
  looking.list.clickMember(looking.list.filteredMemberList[1]!)
  expect(nav.top).toMatchObject({ name: '/user_profile_panel', args: { userID: hong, groupID } })

  nav.backTo('/')
  const { list, answer } = await openList({ opType: 'transferRight' })
  const [owner] = list.filteredMemberList
  const ask = vi.spyOn(dialogs, 'askToConfirm').mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  // Awaited, so that the refusal has taken effect before the check that the list is still open.
  // The second click is confirmed and closes it with that one member as the answer.
  await list.clickMember(owner!)
  expect(nav.top!.name).toBe('/group_member_list')
  list.clickMember(owner!)
  expect(await answer).toEqual([owner])
  expect(ask).toHaveBeenLastCalledWith({ title: '群主权限转让', message: '确定将群主转让给：小明？' })
  expect(imEngine.userID).toBe(hong)
})
