import { buildApplication } from '@tests/buildApplication'
import { openBrowser } from '@tests/openBrowser'
import { openPhone, prepare } from '@tests/phones'
import type { Page } from 'playwright-core'
import { startServer } from '../server/startServer'

/** Takes the picture for the README again, from the running system. */
const PICTURE = 'docs/screens.jpg'

/** By then pages have slid in, and films and pictures have come. */
const REST_MS = 2000

const server = await startServer({ dist: await buildApplication() })
const browser = await openBrowser()

/** Takes a picture of this address as 小明 sees it, once `text` is there. */
async function screen(address: string, text: string, act?: (page: Page) => Promise<void>) {
  const phone = await openPhone(browser, server)
  const page = await phone.newPage()
  await prepare(page, server, '小明')
  await page.goto(address)
  await act?.(page)
  // The page below may say it too, and is covered by then.
  await page.getByText(text).filter({ visible: true }).first().waitFor()
  await page.waitForTimeout(REST_MS)
  const picture = await page.screenshot()
  await phone.close()
  return `data:image/png;base64,${picture.toString('base64')}`
}

const screens = [
  await screen('/', '人气热卖'),
  await screen('/', '周末爬山', async (page) => {
    await page.getByRole('navigation').getByText('消息').tap()
    await page.getByRole('button', { name: /^周末爬山/ }).tap()
  }),
  await screen('/agent/chat', '睡袋', async (page) => {
    await page.getByPlaceholder('发送消息...').fill('整理一份露营计划')
    await page.getByRole('button', { name: '发送' }).tap()
    await page.getByRole('button', { name: '开始执行' }).tap()
  }),
  await screen('/user/drama', '第11集', (page) => page.getByText('宫墙外的月亮').tap()),
]

const page = await browser.newPage({ viewport: { width: 1200, height: 660 } })
await page.setContent(`
  <style>
    body { display: flex; gap: 24px; justify-content: center; align-items: center; height: 100vh; margin: 0; background: #f1ecfd }
    img { width: 268px; border-radius: 20px; box-shadow: 0 6px 24px rgb(60 30 120 / 22%) }
  </style>
  ${screens.map((source) => `<img src="${source}">`).join('')}`)
await page.screenshot({ path: PICTURE, type: 'jpeg', quality: 82 })
console.log(PICTURE)
await browser.close()
await server.close()
