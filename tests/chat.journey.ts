import { enterChat, write } from '@tests/chatWalk'
import { journey } from '@tests/journey'
import { swipe } from '@tests/swipe'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { singleConversationID } from '@/platform/im_engine/codes'
import { ImSwitches } from '../server/im/ImSwitches'

/** The time at which a message was read, which stands below it. */
const READ = /\d:\d\d$/
const rows = (page: Page) => page.getByRole('log').locator('> div > div')

/** Whether a finger can touch a message directly after the list has moved. */
const meetsRowWhileItMoves = (page: Page) =>
  page.getByRole('log').evaluate(async (list) => {
    list.scrollTop -= 10
    for (let frame = 0; frame < 2; frame++) await new Promise(requestAnimationFrame)
    return list.firstElementChild!.contains(document.elementFromPoint(180, 400))
  })

journey(
  'two friends write to each other, and see what the other does',
  async ({ server, openApp, moveClock }) => {
    const [ming, hong] = [await openApp('小明'), await openApp('小红')]
    await enterChat(ming, '小红')
    await write(ming, '周六去爬山吗？')
    const mine = rows(ming).filter({ hasText: '周六去爬山吗？' })
    await mine.waitFor()
    expect(await mine.textContent()).not.toMatch(READ)

    await enterChat(hong, '小明')
    await hong.getByText('周六去爬山吗？').waitFor()
    await mine.filter({ hasText: READ }).waitFor()
    const isTyping = ming.getByText('对方正在输入...').waitFor()
    await hong.getByLabel('输入消息').pressSequentially('去！几点出发？', { delay: 100 })
    await isTyping
    await hong.getByRole('button', { name: '发送' }).click()
    await ming.getByText('去！几点出发？').waitFor()

    await moveClock(1000)
    server.world.accounts.change('1002', { nickName: '红红' })
    await ming.getByText('红红', { exact: true }).waitFor()
  },
)

journey(
  'a short chat is complete also on a phone that is slow to measure it, without gaps for what it doesn’t know',
  async ({ server, openApp }) => {
    const { im } = server.world
    im.friends.befriend('1001', '1004')
    const conversationID = singleConversationID('1001', '1004')
    im.messages.notice({ conversationID, sendID: '1001', recvID: '1004', contentType: 1999, detail: {} })
    const page = await openApp('小美')
    await page.addInitScript(() => {
      const { ResizeObserver } = window
      window.ResizeObserver = class extends ResizeObserver {
        constructor(tell: ResizeObserverCallback) {
          super((...news) => setTimeout(() => tell(...news), 200))
        }
      }
    })
    await page.reload()
    await enterChat(page, '小明')
    await page.getByText('你们已成为好友').waitFor()
    const heights = () => rows(page).evaluateAll((all) => all.map((row) => (row as HTMLElement).offsetHeight))
    await expect.poll(heights).toEqual([expect.any(Number), 0])
  },
)

journey('three people read along in a group', async ({ openApp }) => {
  const people = [await openApp('小明'), await openApp('小红'), await openApp('小刚')]
  for (const page of people) await enterChat(page, '周末爬山')
  const texts = ['出发了', '等等我', '山脚见']
  for (const [at, text] of texts.entries()) {
    await write(people[at]!, text)
    for (const page of people) await page.getByText(text, { exact: true }).waitFor()
  }
  for (const page of people) {
    const last = await rows(page).allTextContents()
    expect(last.slice(-3).map((row) => texts.find((text) => row.includes(text)))).toEqual(texts)
  }
})

journey('a long chat is read upwards while new messages come', async ({ server, openApp }) => {
  new ImSwitches(server).fill('1001', { conversations: 1, messages: 1000 })
  const [ming, hong] = [await openApp('小明'), await openApp('小红')]
  await enterChat(ming, '第 1 群')
  await ming.getByText('第 1000 条消息').waitFor()

  for (let at = 0; at < 4; at++) await swipe(ming, 600)
  await expect.poll(() => rows(ming).last().textContent()).not.toContain('第 1000 条消息')
  expect(await rows(ming).count()).toBeLessThan(60)
  expect(await meetsRowWhileItMoves(ming)).toBe(true)
  // Older messages may still be added before this one and change its index, so it is found by its text from now on.
  const text = await ming
    .getByText(/第 \d+ 条消息/)
    .nth(5)
    .textContent()
  const reading = ming.getByText(text!, { exact: true })
  const place = await reading.boundingBox()

  await enterChat(hong, '第 1 群')
  await write(hong, '你们在哪？')
  await write(hong, '我到了')
  await ming.getByText('2条新消息').waitFor()
  expect(await reading.boundingBox()).toEqual(place)
  await ming.getByText('2条新消息').click()
  await ming.getByText('我到了').waitFor()
  await ming.getByText('2条新消息').waitFor({ state: 'detached' })
})

journey('a chat works without a network, and opens again after a reload', async ({ openApp }) => {
  const [ming, hong] = [await openApp('小明'), await openApp('小红')]
  await enterChat(ming, '小红')
  await ming.context().setOffline(true)
  await write(ming, '隧道里没信号')
  await ming.getByText('隧道里没信号').waitFor()
  await ming.context().setOffline(false)
  await enterChat(hong, '小明')
  await hong.getByText('隧道里没信号').waitFor()

  await ming.reload()
  await ming.getByText('隧道里没信号').waitFor()
  await write(hong, '收到')
  await ming.getByText('收到', { exact: true }).waitFor()
})
