import { enterChat } from '@tests/chatWalk'
import { journey } from '@tests/journey'
import { otherApp } from '@tests/otherApp'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import type { LocalServer } from '../server/startServer'

/** A product that is sold in a venue with a coupon. */
const nutsOf = ({ world }: LocalServer) =>
  world.mall.catalogue.products.find(
    ({ goods, venue }) => goods.seed.name === '每日坚果混合装' && venue.seed.id === '1017',
  )!

/** Goes from a product's page to its checkout. */
async function buy(page: Page, pieces: number) {
  await page.getByRole('button', { name: /¥/ }).click()
  await page.getByRole('button', { name: '7袋', exact: true }).click()
  for (let more = 1; more < pieces; more++) await page.getByRole('button', { name: '增加' }).click()
  await page.getByRole('button', { name: '立即购买' }).click()
  await page.getByText('确认订单').waitFor()
}

async function payBy(page: Page, channel: string) {
  await page.getByRole('button', { name: channel, exact: true }).click()
  await page.getByRole('button', { name: '立即支付' }).click()
}

journey('buying at once with a coupon and points', async ({ server, openApp, moveClock }) => {
  const page = await openApp('小明', `/product?id=${nutsOf(server).id}`)
  await buy(page, 2)
  await page.getByText('合计 ¥103.84').waitFor()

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

  await payBy(page, '微信支付')
  await (await otherApp(page)).getByRole('button', { name: '立即支付' }).click()
  await moveClock(600)
  await page.getByText('下单成功').waitFor()
  await page.getByText(/云购-微信支付｜预计商品/).waitFor()
  expect(server.world.mall.orders.of('1001')[0]).toMatchObject({ status: 'WAIT_FOR_SEND', payFen: 103_84 })
})

journey(
  'paying from the balance; not at all, and then at the cashier',
  async ({ server, openApp, moveClock }) => {
    const { mall, members } = server.world
    members.balance.add('1001', { amount: 500_00, title: '', bizType: '', orderNo: '' })
    const page = await openApp('小明', `/product?id=${nutsOf(server).id}`)
    await buy(page, 1)
    await payBy(page, '余额支付')
    await page.getByText('下单成功').waitFor()
    expect(mall.orders.of('1001')[0]!.status).toBe('WAIT_FOR_SEND')
    await moveClock(2300)
    await page.getByRole('button', { name: '返回' }).click()

    await buy(page, 1)
    await payBy(page, '支付宝')
    await (await otherApp(page)).getByRole('button', { name: '取消' }).click()
    await moveClock(600)
    await page.getByText('订单待支付').waitFor()
    const [order] = mall.orders.of('1001')
    expect(order!.status).toBe('WAIT_FOR_PAY')
    await moveClock(2300)
    await page.getByRole('button', { name: '继续支付' }).click()

    await page.getByText('订单详情').waitFor()
    await page.getByRole('button', { name: '湘翎支付' }).click()
    await page.getByRole('button', { name: '继续支付' }).click()
    await page.getByText('一 付 即 达').waitFor()
    await moveClock(1800)
    const cashier = await otherApp(page, '收银台')
    await cashier.getByRole('button', { name: '支付宝支付' }).click()
    await (await otherApp(page, '支付宝')).getByRole('button', { name: '立即支付' }).click()
    await moveClock(1000)
    await cashier.getByRole('button', { name: '返回商家' }).click()
    await page.getByText('支付成功').waitFor()
    expect(order!.status).toBe('WAIT_FOR_SEND')
  },
)

journey('a membership is bought from the balance, and everything knows it at once', async (journey) => {
  const { server, openApp, moveClock } = journey
  const { addresses, members, mall } = server.world
  members.balance.add('1002', { amount: 200_00, title: '活动奖励', bizType: '', orderNo: '' })
  addresses.add('1002', { ...addresses.defaultOf('1001')!, contact: '小红' })

  const page = await openApp('小红', '/product/search')
  await page.getByPlaceholder('搜索商品').fill('会员年卡')
  await page.getByRole('button', { name: '搜索', exact: true }).click()
  await page.getByText('已售').click()
  await page.getByRole('button', { name: '¥118.0' }).click()
  await page.getByRole('button', { name: '立即购买' }).click()
  await payBy(page, '余额支付')
  await page.getByText('下单成功').waitFor()
  expect(mall.orders.of('1002')[0]).toMatchObject({ status: 'COMPLETE', payFen: 118_00 })

  await moveClock(2300)
  await page.getByRole('button', { name: '返回' }).click()
  await page.getByRole('button', { name: '会员价' }).waitFor()
  await page.getByRole('button', { name: '返回' }).click()
  await page.getByRole('button', { name: '返回' }).click()
  await page.getByRole('navigation').getByText('我的').click()
  await page.getByText('到期').waitFor()
  await page.getByRole('button', { name: '查看特权' }).click()
  await page.getByText('短剧畅看').waitFor()
  await page.getByText('到期').waitFor()
  await page.getByRole('button', { name: '返回' }).click()
  await page.getByRole('button', { name: '我的钱包' }).click()
  await page.getByText('82.00').waitFor()
  await page.getByText('- 118.0').waitFor()
})

journey(
  'whoever takes a call while they pay goes on paying after it',
  async ({ server, openApp, moveClock }) => {
    const page = await openApp('小明', `/product?id=${nutsOf(server).id}`)
    const hong = await openApp('小红')
    await enterChat(hong, '小明')
    await buy(page, 1)
    const release = server.switches.hold('/api/app/payment/info/unifiedPay')
    await payBy(page, '微信支付')
    await hong.getByRole('button', { name: '更多' }).click()
    await hong.getByRole('button', { name: '音视频通话' }).click()
    await hong.getByRole('dialog').getByText('语音通话').click()
    await page.getByRole('button', { name: '接听' }).click()
    await page.getByText('通话中').waitFor()
    release()
    await moveClock(3000)
    expect(await page.locator('iframe').count()).toBe(0)
    await page.getByRole('button', { name: '挂断' }).click()
    await (await otherApp(page)).getByRole('button', { name: '立即支付' }).click()
    await moveClock(600)
    await page.getByText('下单成功').waitFor()
    expect(server.world.mall.orders.of('1001')[0]!.status).toBe('WAIT_FOR_SEND')
  },
)
