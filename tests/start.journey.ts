import { journey } from './support/journey'

journey('the application opens on its tabs', async ({ openApp }) => {
  const page = await openApp()
  await page.getByText('首页').first().waitFor()
})
