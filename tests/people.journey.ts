/*
 * Checks the contacts in two ways. In the first journey two strangers send a request, answer each
 * other, become friends and chat, each on their own phone. In the second, hundreds of people are
 * added directly on the server, and a row that somebody reads must keep its place on the screen
 * while others come, go or change their names. The same helpers measure the list of friends and
 * the members of a group.
 */
import { journey } from '@tests/journey'
import { readToast } from '@tests/toasts'
import type { Locator, Page } from 'playwright-core'
import { expect } from 'vitest'

/** The friend below this letter in the list of contacts, which has been open all the time. */
const friend = (page: Page, letter: string, name: string) =>
  page.locator(`[data-route="/to_contacts"] :has(> h2:text-is("${letter}")) ~ * button`, { hasText: name })

/**
 * Needs the contacts to lie somewhere below the present page in the history. It takes as many
 * steps back as that needs, and none if they are open already.
 */
async function backToContacts(page: Page) {
  while (!page.url().endsWith('/to_contacts')) await page.goBack()
}

journey('strangers become friends and talk at once', async ({ openApp, moveClock }) => {
  const [mei, ming] = [await openApp('小美', '/to_contacts'), await openApp('小明', '/to_contacts')]
  await mei.getByRole('button', { name: '添加' }).tap()
  await mei.getByRole('button', { name: '添加好友' }).tap()
  await mei.getByLabel('搜索手机号').fill('13800000001')
  await mei.getByLabel('搜索手机号').press('Enter')
  await mei.getByRole('button', { name: '小明' }).tap()
  await mei.getByRole('button', { name: '添加' }).tap()
  await mei.getByLabel('发送好友申请').fill('我是小美，一起爬山吗？')
  await mei.getByRole('button', { name: '发送' }).tap()
  await readToast(mei, '发送成功')

  // The badge counts the requests that the user hasn't seen. It disappears when they are opened.
  await ming.getByRole('button', { name: '新的好友 1' }).tap()
  await ming.getByText('我是小美，一起爬山吗？').waitFor()
  await ming.getByRole('button', { name: '查看' }).tap()
  await ming.getByText('回复').tap()
  await ming.getByLabel('回复内容').fill('你是哪位小美？')
  await ming.getByRole('button', { name: '发送' }).tap()
  await ming.getByText('你:你是哪位小美？').waitFor()

  await backToContacts(mei)
  await mei.getByRole('button', { name: '新的好友' }).tap()
  await mei.getByText('等待验证').tap()
  await mei.getByText('小明:你是哪位小美？').waitFor()
  await mei.getByText('回复').tap()
  await mei.getByLabel('回复内容').fill('兰姐的同事')
  await mei.getByRole('button', { name: '发送' }).tap()
  await mei.getByText('你:兰姐的同事').waitFor()
  await backToContacts(mei)

  await ming.getByRole('button', { name: '接受' }).tap()
  await readToast(ming, '添加成功')
  await ming.getByText('已同意').waitFor()
  await moveClock(2500)
  await backToContacts(ming)
  // `exact` proves that the badge has gone: with a request still counted, the name would be 新的好友
  // 1.
  await ming.getByRole('button', { name: '新的好友', exact: true }).waitFor()
  await friend(ming, 'X', '小美').waitFor()

  await friend(mei, 'X', '小明').tap()
  await mei.getByRole('button', { name: '发消息' }).tap()
  await mei.getByLabel('输入消息').fill('周六见！')
  await mei.getByRole('button', { name: '发送' }).tap()
  await friend(ming, 'X', '小美').tap()
  await ming.getByRole('button', { name: '发消息' }).tap()
  await ming.getByText('周六见！').waitFor()
})

/**
 * Thirty surnames, given out in turn. Person 234 gets the one at 234 % 30 = 24, which is 唐, and so
 * stands under T.
 */
const SURNAMES = '王李张刘陈杨黄赵吴周徐孙马朱胡郭何高林罗郑梁谢宋唐许韩冯邓曹'

/** How far down the screen a row stands, and the length of its list. While the list draws the row anew, it has neither. */
async function measure(row: Locator) {
  for (;;) {
    const size = await row.evaluate((element) => {
      let list: Element | null = element
      // Climbs from the row to the nearest ancestor that scrolls. A row that was just taken out of
      // the page has none, so `list` ends as null and the loop asks again.
      while (list && getComputedStyle(list).overflowY !== 'auto') list = list.parentElement
      return list && { place: element.getBoundingClientRect().y, length: list.scrollHeight }
    })
    if (size) return size
  }
}

/** Nobody notices a single pixel, by which some versions of Chromium round differently. */
const standsAt = (row: Locator, place: number) =>
  expect.poll(async () => Math.abs((await measure(row)).place - place)).toBeLessThan(1.5)

/** Runs `change`, waits until the length of the list shows it, and checks that the row hasn't moved. */
async function stays(row: Locator, change: () => void) {
  const { place, length } = await measure(row)
  change()
  // Without this wait the row could be checked before the change was drawn. A change that leaves
  // the length as it was would therefore time out here.
  await expect.poll(async () => (await measure(row)).length).not.toBe(length)
  await standsAt(row, place)
}

journey(
  'a long list stays where somebody reads it, whoever comes and goes above',
  async ({ openApp, server }) => {
    const { im, accounts } = server.world
    const [ming, groupID] = ['1001', '1680000001']
    const people = Array.from({ length: 360 }, (_, no) => {
      // The surname decides the letter, and the number keeps names and phones distinct: person 234
      // is 唐同学234 with the phone 13910000234.
      const nickName = `${SURNAMES[no % 30]}同学${no}`
      return accounts.add({ phone: `139${10_000_000 + no}`, nickName, avatarUrl: '' }).id
    })
    const join = (userID: string) => im.groups.enter(im.groups.get(groupID), userID, { joinSource: 3 })
    // The first 300 are friends and members from the start. The other 60 come later, while a list
    // is being read.
    for (const id of people.slice(0, 300)) {
      im.friends.befriend(id, ming)
      join(id)
    }

    // A name of digits stands under #. The journey uses this row to see whether the jump to that
    // letter arrives.
    const { id: last } = accounts.add({ phone: '13999999999', nickName: '007', avatarUrl: '' })
    im.friends.befriend(last, ming)

    const page = await openApp('小明', '/to_contacts')
    // The list has measured few of its rows yet, and takes itself for shorter than it is.
    await page.getByText('#', { exact: true }).last().tap()
    const { height } = page.viewportSize()!
    // The jump has worked when the row begins above the lower edge of the screen.
    await expect
      .poll(async () => (await measure(page.getByRole('button', { name: '007' }))).place)
      .toBeLessThan(height)
    await page.getByText('T', { exact: true }).last().tap()
    const friend = page.getByRole('button', { name: /唐同学234$/ })
    // Person 4 is a 陈, under C, so a row disappears above the one that is being read.
    await stays(friend, () => im.friends.delete(ming, people[4]!))
    // Person 5 is a 杨, under Y and below the reader. The new name moves him to A, above the
    // reader, and the next line takes him away from there.
    await stays(friend, () => accounts.change(people[5]!, { nickName: '阿杨' }))
    await stays(friend, () => im.friends.delete(ming, people[5]!))
    // Sixty friends at once, two for each surname, so rows appear both above and below.
    await stays(friend, () => people.slice(300).forEach((id) => void im.friends.befriend(id, ming)))

    const { place } = await measure(friend)
    await friend.tap()
    await page.getByRole('button', { name: '发消息' }).waitFor()
    // Changes the list while another page is open. After the way back the row must stand where it
    // stood before the tap.
    accounts.change(people[6]!, { nickName: '阿黄' })
    await page.goBack()
    await page.getByText('A', { exact: true }).last().waitFor()
    await standsAt(friend, place)

    await page.goto('/group_list')
    await page.getByRole('button', { name: '周末爬山' }).tap()
    await page.getByRole('button', { name: '聊天设置' }).tap()
    await page.getByText('更多', { exact: true }).tap()
    const member = page.getByRole('button', { name: /同学288$/ })
    await member.scrollIntoViewIfNeeded()
    await stays(member, () => join(people[300]!))
    await stays(member, () => im.groups.kick(ming, { groupID, userIDList: [people[299]!] }))
    // Starts at 301 because person 300 has joined two lines above. The remaining 59 join at once.
    await stays(member, () => people.slice(301).forEach(join))
  },
)
