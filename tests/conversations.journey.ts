/*
 * Drives the conversation list on phones signed in by name, against one server per journey. One
 * journey lets a message from a second phone change the order, the preview and the unread count,
 * then moves the clock a day. The other holds back the connection during a reload, deletes a
 * conversation and logs out, after which no row may be left.
 */
import { enterChat, write } from '@tests/chatWalk'
import { journey } from '@tests/journey'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'

const openMessages = (page: Page) => page.getByRole('navigation').getByText('消息').tap()
const rowOf = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^${name}`) })
const names = async (page: Page) => {
  // Rows are the buttons with a time in them, outside inert parts. The name is the first line of a
  // row's text.
  const rows = await page.locator('button:has(time):not([inert] *)').allInnerTexts()
  return rows.map((text) => text.split('\n')[0])
}

journey("a message moves its row in the other's open list", async ({ openApp, moveClock }) => {
  const [ming, gang] = [await openApp('小明'), await openApp('小刚')]
  await openMessages(ming)
  // A new phone receives the conversations one after the other, so the list is complete only after a moment.
  await expect.poll(() => names(ming)).toEqual(['小红', '周末爬山', '高三（2）班', '折叠的聊天', '小刚'])
  await ming.getByRole('navigation').getByText('8', { exact: true }).waitFor()

  await enterChat(gang, '小明')
  await write(gang, '周六几点？')

  await rowOf(ming, '小刚').getByText('[1条] 周六几点？').waitFor()
  // 小红 stays first because she is pinned.
  await expect.poll(() => names(ming)).toEqual(['小红', '小刚', '周末爬山', '高三（2）班', '折叠的聊天'])
  await ming.getByRole('navigation').getByText('9', { exact: true }).waitFor()
  // Read before the clock moves, because afterwards the same time must stand behind 昨天.
  const time = await rowOf(ming, '小刚').locator('time').innerText()
  await moveClock(24 * 3600_000)
  await rowOf(ming, '小刚').getByText(`昨天 ${time}`).waitFor()
})

journey(
  'conversations are there before the server answers, and gone with their user',
  async ({ server, openApp }) => {
    const page = await openApp('小明')
    await openMessages(page)
    await rowOf(page, '小红').waitFor()
    // Held before the reload, so the row that appears next can't have come over this connection.
    const release = server.switches.hold('/api/ws')
    await page.reload()
    await openMessages(page)
    await rowOf(page, '小红').waitFor()
    release()

    // Starts from the container around the row, so that 删除 of another conversation isn't tapped.
    const row = page.locator('[data-scroll-x]', { has: rowOf(page, '小刚') })
    await row.getByLabel('删除').tap()
    await page.getByRole('dialog').getByRole('button', { name: '删除' }).tap()
    await rowOf(page, '小刚').waitFor({ state: 'detached' })

    await page.getByRole('navigation').getByText('我的').tap()
    await page.getByText('用户设置').tap()
    await page.getByText('退出登录').tap()
    await openMessages(page)
    await page.getByText('暂无数据').waitFor()
    await expect.poll(() => names(page)).toEqual([])
    expect(await page.getByText('搜索').count()).toBe(0)
  },
)
