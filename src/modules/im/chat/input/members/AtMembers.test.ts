/*
 * Checks the state behind the member picker against the test server, signed in as 1001 and looking
 * at a group of three. `members` is made anew before each test but not loaded, so each test calls
 * `load` itself, and it is closed afterwards to end its timer and its retries.
 */
import { ownDevice } from '@tests/imDevice'
import { server } from '@tests/server'
import { when } from '@tests/when'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Http } from '@/api/Http'
import { feedback } from '@/design/overlay/feedback'
import { retries } from '@/design/refresh/retries'
import { imEngine } from '@/platform/im_engine'
import { AtMembers } from './AtMembers'

const SEARCH = '/api/app/im/group/getGroupMemberInfoByNickname'
const HIKING = '1680000001'

let members: AtMembers

beforeEach(async () => {
  await (await ownDevice()).enter('1001')
  Http.changeAuth(server.world.sessions.start('1001').token)
  members = new AtMembers(HIKING)
})
afterEach(() => members.close())

const names = () => members.shown.map(({ nickname }) => nickname)

it('lists all members but the user, however many', async () => {
  const { accounts, im } = server.world
  const group = im.groups.get(HIKING)
  // With the three already there the group has 1203 members: two full pages of 500 and one of 203.
  // Without the user that makes 1202.
  for (let no = 1; no <= 1200; no++) {
    const person = accounts.add({ nickName: `队员${no}`, phone: `139${10_000_000 + no}`, password: 'abc123' })
    group.members.set(person.id, { ...group.members.get('1003')!, userID: person.id })
  }
  await members.load()
  expect(names()).toHaveLength(1202)
  expect(names()).not.toContain('小明')
})

it('lists them as soon as the network lets them come', async () => {
  vi.spyOn(imEngine, 'getGroupMemberList').mockRejectedValueOnce(new Error('No network'))
  await members.load()
  expect([members.hasFailed, names()]).toEqual([true, []])
  // Must start `load` again without the user's doing, so the failure gives way to loading at once.
  retries.tell()
  expect(members.isLoading).toBe(true)
  await when(() => names().length === 2)
})

it('shows the answer to the newest words only', async () => {
  await members.load()
  // The answer for 刚 is held back until the one for 小红 is there; released late, it must not
  // replace it.
  const release = server.switches.hold(`${SEARCH}?nickname=%E5%88%9A`)
  members.searchFor('刚')
  // Longer than the search delay of 300 ms, so that the first request is really under way.
  await new Promise((resolve) => setTimeout(resolve, 350))
  members.searchFor('小红')
  expect([members.isSearching, names()]).toEqual([true, []])
  await when(() => !members.isSearching)
  release()
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(names()).toEqual(['小红'])

  server.switches.fail(SEARCH)
  members.searchFor('小')
  await when(() => !members.isSearching)
  expect(names()).toEqual([])

  members.searchFor('')
  expect(names().sort()).toEqual(['小刚', '小红'])
})

it('chooses ten members at most, in their order', async () => {
  await members.load()
  const [first, second] = members.shown
  members.selectMany(true)
  members.toggle(second!)
  members.toggle(first!)
  members.toggle(second!)
  expect(members.selected).toEqual([first])
  // One member is still chosen, so nine of these fit and the tenth is refused.
  for (let no = 0; no < 10; no++) members.toggle({ ...first!, userID: `${no}` })
  expect(members.selected).toHaveLength(10)
  expect(feedback.shown?.text).toBe('最多只能 @10 人')
  members.selectMany(false)
  expect(members.selected).toEqual([])
})
