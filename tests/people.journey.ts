import { journey } from '@tests/journey'
import { readToast } from '@tests/toasts'
import type { Page } from 'playwright-core'

/** Under the letter, in the contacts that have been open all the time. */
const friend = (page: Page, letter: string, name: string) =>
  page.locator(`[data-route="/to_contacts"] :has(> h2:text-is("${letter}")) ~ * button`, { hasText: name })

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

  // The badge counts what waits unseen, and is gone when it was seen.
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
