import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { journey } from './support/journey'

/** From a product's page to its checkout. */
async function buy(page: Page, pieces: number) {
  await page.getByRole('button', { name: /¥/ }).click()
  for (let more = 1; more < pieces; more++) await page.getByRole('button', { name: '增加' }).click()
  await page.getByRole('button', { name: '立即购买' }).click()
  await page.getByText('确认订单').waitFor()
}

journey(
  'buying at once with a coupon and points, paid by an application, from the balance and at the cashier',
  async ({ server, openApp, moveClock }) => {
    const { mall, members } = server.world
    const nuts = mall.catalogue.products.find(
      ({ goods, park }) => goods.seed.name === '每日坚果混合装' && park.id === '1017',
    )!
    const movement = { amount: 500_00, title: '', bizType: '', orderNo: '' }
    members.balance.add('1001', movement)
    const page = await openApp('小明', `/product?id=${nuts.id}`)
    const pay = async (channel: string) => {
      await page.getByRole('button', { name: channel, exact: true }).click()
      await page.getByRole('button', { name: '立即支付' }).click()
    }
    const seeOrder = async (text: string | RegExp) => {
      await page.getByText('下单成功').waitFor()
      await page.getByText(text).waitFor()
      expect(mall.orders.of('1001')[0]!.status).toBe('WAIT_FOR_SEND')
      await moveClock(2300)
      await page.getByRole('button', { name: '返回' }).click()
    }

    await buy(page, 2)
    await page.getByText('¥103.84').first().waitFor()
    await page.getByRole('button', { name: '积分抵扣' }).click()
    await page.getByRole('button', { name: '不使用积分' }).click()
    await page.getByText('合计 ¥129.8').waitFor()
    await moveClock(2300)
    await page.getByRole('button', { name: '积分抵扣' }).click()
    await page.getByRole('button', { name: '使用积分抵扣' }).click()
    await page.getByText('已抵扣¥25.96，剩余现金支付').waitFor()
    await moveClock(2300)
    await page.getByRole('button', { name: '优惠券' }).click()
    await page.getByText('囤货节满减券').waitFor()
    await page.getByRole('button', { name: '确定' }).click()
    await pay('微信支付')
    await page.frameLocator('iframe').getByRole('button', { name: '立即支付' }).click()
    await moveClock(600)
    await seeOrder(/云购-微信支付｜预计商品/)

    await buy(page, 1)
    await pay('余额支付')
    await seeOrder(/余额支付｜/)

    await buy(page, 1)
    await pay('支付宝')
    await page.frameLocator('iframe').getByRole('button', { name: '取消' }).click()
    await moveClock(600)
    await page.getByText('下单失败').waitFor()
    expect(mall.orders.of('1001')[0]!.status).toBe('WAIT_FOR_PAY')
    await moveClock(2300)
    await page.getByRole('button', { name: '返回' }).click()

    await buy(page, 1)
    await pay('湘翎支付')
    await page.getByText('一 付 即 达').waitFor()
    await moveClock(1800)
    const cashier = page.frameLocator('iframe')
    await cashier.getByRole('button', { name: '银行卡支付' }).click()
    await cashier.getByRole('button', { name: '返回商家' }).click()
    await seeOrder(/预计商品/)
  },
)
