import { journey } from '@tests/journey'
import { untilKept } from '@tests/untilKept'

const SAID = '对了，周六爬完山一起吃饭？'

journey('a word leads to what was said, without a network too', async ({ openApp }) => {
  const page = await openApp('小明')
  await page.getByRole('navigation').getByText('消息').tap()
  // The home tab may still be there. Its search button finds products, and has a longer name.
  await page.getByRole('button', { name: '搜索', exact: true }).tap()
  await page.getByText('暂无内容').waitFor()
  await untilKept(page)
  await page.context().setOffline(true)
  await page.getByPlaceholder('搜索').fill('一起吃饭')
  await page.getByRole('button', { name: '搜索' }).tap()
  await page.getByText('聊天记录').waitFor()

  // The chat opens above the results, which stay as they were.
  await page.getByRole('button', { name: /小红/ }).tap()
  await page.getByRole('log').getByText(SAID).waitFor()
  await page.getByRole('button', { name: '返回' }).tap()
  await page.getByRole('button', { name: /小红/ }).tap()
  await page.getByRole('log').getByText(SAID).waitFor()
  await page.context().setOffline(false)

  await page.getByRole('button', { name: '聊天设置' }).tap()
  await page.getByText('查找聊天内容').tap()
  await page.getByRole('button', { name: '搜索' }).tap()
  await page.getByPlaceholder('搜索').fill('爬完山')
  await page.getByRole('button', { name: new RegExp(SAID) }).tap()
  await page.getByRole('log').getByText(SAID).waitFor()
})
