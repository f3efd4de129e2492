import { journey } from '@tests/journey'
import { readToast } from '@tests/toasts'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'

/** Puts the product of the open sheet into the cart. */
async function putIntoCart(page: Page) {
  await page.getByRole('button', { name: '添加购物车' }).tap()
  await readToast(page, '添加购物车成功')
}

journey('a product into the cart: by category, by search, by ranking', async ({ server, openApp }) => {
  const page = await openApp('小明')
  await page.getByRole('button', { name: '全部分类' }).tap()
  await page.getByRole('tab', { name: '数码' }).tap()
  await page.getByRole('tab', { name: '智能穿戴' }).tap()
  const band = page.getByRole('article').filter({ hasText: '心率血氧手环' })
  await band.getByRole('button', { name: '加入购物车' }).tap()
  await putIntoCart(page)

  await page.getByText('搜索品牌名/商品名').tap()
  await page.getByPlaceholder('搜索商品').fill('没有这样的东西')
  await page.keyboard.press('Enter')
  await page.getByText('更多推荐商品').waitFor()
  await page.getByPlaceholder('搜索商品').fill('马克杯')
  await page.getByRole('button', { name: '搜索', exact: true }).tap()
  await page.getByRole('button', { name: '手作粗陶马克杯' }).tap()
  await page.getByRole('button', { name: '加入购物车' }).tap()
  await putIntoCart(page)
  await page.goBack()
  await page.getByPlaceholder('搜索商品').fill('')
  await page.getByRole('button', { name: '搜索', exact: true }).tap()
  await page.getByRole('button', { name: '没有这样的东西' }).waitFor()

  await page.goto('/product/rankingList.dart?categoryId=300')
  await page.getByRole('tab', { name: '家居' }).tap()
  const best = server.world.mall.catalogue.ranking('700')[0]!
  const row = page.getByRole('article').filter({ hasText: best.goods.seed.name })
  await row.getByLabel('第1名').waitFor()
  await row.getByText(`今日热销${best.goods.soldToday}件`).waitFor()
  await row.getByRole('button', { name: '加入购物车' }).tap()
  await putIntoCart(page)
  await page.getByRole('button', { name: '购物车，3件' }).tap()
  await page.getByText('心率血氧手环').waitFor()
  await page.getByText('手作粗陶马克杯').waitFor()
  expect(await page.getByText(best.goods.seed.name).count()).toBe(1)
})
