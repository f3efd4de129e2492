import { journey } from '@tests/journey'
import { swipe } from '@tests/swipe'
import { expect } from 'vitest'

journey('a drama is found by category, rank, conditions and title', async ({ openApp, moveClock }) => {
  const page = await openApp('小明', '/dramas/index')
  await page.getByText('山那边的来信').waitFor()
  await swipe(page, -500)
  const placeOf = () => page.getByText('末班列车').boundingBox()
  const place = await placeOf()

  await page.getByRole('tab', { name: '古装' }).tap()
  await page.getByText('宫墙外的月亮').waitFor()
  await page.getByRole('button', { name: '排行榜' }).waitFor({ state: 'detached' })
  await page.getByRole('tab', { name: '都市' }).tap()
  await expect.poll(placeOf).toEqual(place)
  await page.getByText('末班列车').tap()
  await page.getByRole('button', { name: '倍速' }).first().waitFor()
  await page.goBack()
  await expect.poll(placeOf).toEqual(place)

  await page.getByRole('button', { name: '排行榜' }).tap()
  await page.getByRole('tab', { name: '新剧榜' }).tap()
  await page.getByRole('button', { name: '古装', exact: true }).tap()
  await page.getByRole('button', { name: /^第1名 灯会那一夜/ }).waitFor()
  await page.goBack()

  await page.getByRole('button', { name: '筛选' }).tap()
  for (const name of ['更新中', '逆袭']) await page.getByRole('button', { name, exact: true }).tap()
  await page.getByText('我是有底线的').waitFor()
  await page.reload()
  await page.getByText('天台上的早餐店').waitFor()
  await page.getByText('山那边的来信').waitFor({ state: 'detached' })
  await page.goBack()
  await moveClock(300)

  await page.getByText('搜索短剧').tap()
  await page.getByPlaceholder('搜索短剧').fill('列车')
  await page.getByRole('button', { name: '搜索', exact: true }).tap()
  await page.getByRole('button', { name: /末班列车/ }).waitFor()
})
