/*
 * Times how long the member list of a group takes to show, for 20 and for 2,000 members. The
 * groups are written straight into the server's world, and each is opened on a new phone. The list
 * is then opened and left several times from the chat's settings.
 */
import type { Page } from 'playwright-core'
import type { LocalServer } from '../../server/startServer'
import { type Measure, median } from './Bench'

const [SMALL, LARGE] = [20, 2000]
const RUNS = 7
/** The most rows that may be in the document: more than a screenful, but far fewer than the whole list. */
const MOST_ROWS = 40

function createGroup({ world }: LocalServer, userID: string, count: number): string {
  const groupName = `${count}人群`
  const { groupID } = world.im.groups.create(userID, { groupInfo: { groupName }, memberUserIDs: [] })
  const { members } = world.im.groups.get(groupID)
  const owner = members.get(userID)!
  // Starts at 1 because the owner already counts: a group of 20 gets 19 more members.
  for (let no = 1; no < count; no++) {
    // The count keeps the numbers of both groups apart: member 7 of 20 gets 13700200007, and
    // member 7 of 2,000 gets 13720000007.
    const phone = `137${String(count).padStart(4, '0')}${String(no).padStart(4, '0')}`
    // Without a picture, since drawing generated pictures would take longer than the list itself.
    const { id } = world.accounts.add({ phone, nickName: `队员${no}`, avatarUrl: '' })
    // Copies the owner's entry, so the other fields stay filled, and replaces only the ID and the
    // role.
    members.set(id, { ...owner, userID: id, roleLevel: 20 })
  }
  return groupName
}

/** The time from the tap on 更多 until the first members show. */
async function openMembers(page: Page): Promise<number> {
  const time = await page.evaluate(async (mostRows) => {
    // Lets the page finish earlier work first, so that it doesn't count.
    await new Promise((resolve) => requestIdleCallback(resolve))
    const start = performance.now()
    const more = [...document.querySelectorAll('[data-route="/group_chat_setup"] button')]
    more
      .find(({ textContent }) => textContent?.includes('更多'))!
      .dispatchEvent(new MouseEvent('click', { bubbles: true }))
    const rows = () =>
      [...document.querySelectorAll('[data-route="/group_member_list"] button')].filter(({ textContent }) =>
        textContent?.includes('队员'),
      ).length
    while (rows() < 8) await new Promise(requestAnimationFrame)
    const taken = performance.now() - start
    // A list that draws all its members fails here instead of giving a time; the small group can't
    // reach the limit.
    if (rows() > mostRows) throw new Error(`${rows()} rows are drawn`)
    return taken
  }, MOST_ROWS)
  await page.goBack()
  // Rows of a list that is still there would end the next run too early.
  await page.locator('[data-route="/group_member_list"]').waitFor({ state: 'detached' })
  return time
}

const members: Measure = async ({ server, openPage }) => {
  const times: number[] = []
  for (const count of [SMALL, LARGE]) {
    const name = createGroup(server, '1001', count)
    const page = await openPage('小明')
    await page.goto('/')
    await page.getByRole('navigation').getByText('消息').click()
    await page.getByRole('button', { name: new RegExp(`^${name}`) }).click()
    await page.getByRole('button', { name: '聊天设置' }).click()
    await page.getByText('更多').waitFor()
    const runs: number[] = []
    for (let run = 0; run < RUNS; run++) runs.push(await openMembers(page))
    times.push(median(runs))
  }
  const [simplest, value] = times as [number, number]
  return [{ what: 'The members of a group of 2,000, against one of 20', unit: 'ms', value, simplest }]
}

export default members
