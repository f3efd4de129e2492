import { journey } from './support/journey'

journey('the application opens on its tabs', async ({ openApp }) => {
  const page = await openApp()
  await page.getByRole('button', { name: '首页' }).waitFor()
})

journey('a phone that knows its user opens signed in', async ({ openApp }) => {
  const page = await openApp('小明')
  await page.getByRole('button', { name: '我的' }).tap()
  await page.getByText('小明').waitFor()
})
