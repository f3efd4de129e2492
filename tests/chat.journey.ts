import type { Page } from 'playwright-core'
import { journey } from './support/journey'

async function openChat(page: Page, name: string) {
  await page.getByRole('navigation').getByText('消息').click()
  await page.getByRole('button', { name: new RegExp(`^${name}`) }).click()
}

async function write(page: Page, text: string) {
  await page.getByLabel('输入消息').fill(text)
  await page.getByRole('button', { name: '发送' }).click()
}

journey('two friends write to each other', async ({ openApp }) => {
  const [ming, hong] = [await openApp('小明'), await openApp('小红')]
  await openChat(ming, '小红')
  await openChat(hong, '小明')
  await write(ming, '周六去爬山吗？')
  await hong.getByText('周六去爬山吗？').waitFor()
  await write(hong, '去！几点出发？')
  await ming.getByText('去！几点出发？').waitFor()
})
