/*
 * Covers the agent's start page and its memory. A guest taps a card, logs in on the way and then
 * finds earlier conversations and the quota; after that, a remembered entry is swiped aside and
 * removed only once the dialog is confirmed and the server agrees.
 */
import { journey } from '@tests/journey'
import { swipeAside } from '@tests/swipe'
import { expect } from 'vitest'

journey('a guest sees what the agent can do; what was done with it comes with the login', async (walk) => {
  const page = await walk.openApp()
  await page.getByRole('button', { name: 'Fen AI' }).tap()
  const card = page.getByRole('button', { name: /^写作助手/ })
  await card.tap()
  await page.getByText('账号登录').tap()
  await page.getByPlaceholder('请填写手机号码').fill('13800000001')
  await page.getByPlaceholder('请输入密码').fill('abc123')
  await page.getByLabel('同意用户协议和隐私政策').tap()
  await page.getByRole('button', { name: '登录', exact: true }).tap()

  // The locator looks the card up anew at each use, so it still works after the login.
  await card.tap()
  await page.getByText('今天回家会堵在雨里吗？').waitFor()
  await page.goBack()
  await page.getByRole('button', { name: '用量配额' }).tap()
  await page.getByText('1236000 / 2000000 tokens').waitFor()
})

journey('the agent forgets something only when it is told so twice', async ({ openApp, server }) => {
  const page = await openApp('小明', '/agent/memory')
  const row = page.getByRole('button', { name: /^口味/ })
  // The row is back when its left edge is at 0 again; polled, because it may still be sliding.
  const isBack = () => expect.poll(async () => (await row.boundingBox())?.x).toBe(0)
  const swipeAndAnswer = async (answer: string) => {
    await swipeAside(row)
    await page.getByRole('dialog').getByRole('button', { name: answer }).tap()
  }

  await swipeAndAnswer('取消')
  await isBack()
  // Fails a single time: the first confirmed deletion has to leave the row in place, the next one
  // removes it.
  server.switches.fail('/api/app/agent/memory/delete', { times: 1 })
  await swipeAndAnswer('删除')
  await page.getByText('删除失败').waitFor()
  await isBack()
  await swipeAndAnswer('删除')
  await row.waitFor({ state: 'detached' })
  await page.getByRole('button', { name: /^工作/ }).waitFor()
})
