/*
 * Walks through the application while the answers of the test server are altered, and checks the
 * text that the pages then show. `changeEach` turns a rule for single values into a change of a
 * complete answer, which `server.switches.change` takes together with a path. The first journey
 * sets its change before the phone opens, so the purchase and the refund both run on altered
 * amounts. The second opens the phone first and empties the answers afterwards, then loads one
 * address after another.
 */
import { journey } from '@tests/journey'
import { expect } from 'vitest'

/** Changes each text, number and flag of an answer. */
const changeEach = (change: (value: unknown, key: string) => unknown) => {
  const changed = (value: unknown, key = ''): unknown => {
    // The items of a list are judged by the key of the list, since they have no names of their
    // own.
    if (Array.isArray(value)) return value.map((one) => changed(one, key))
    // `typeof null` is 'object', so the second test hands null to the rule as a single value;
    // `Object.entries` would throw on it.
    if (typeof value !== 'object' || !value) return change(value, key)
    return Object.fromEntries(Object.entries(value).map(([name, one]) => [name, changed(one, name)]))
  }
  return (answer: unknown) => changed(answer)
}

/** What a discount leaves of an amount: 79.9 becomes 79.9049. */
const withAllDecimals = changeEach((value) =>
  typeof value === 'number' && !Number.isInteger(value) ? value + 0.0049 : value,
)

/** Without these a record means nothing. */
const NEEDED = /^(|id|\w+I[dD]|status|startTime|value|code|token|expire)$/
/**
 * Objects and lists keep their shape, and only single values become null: `{ id: 'a', goods: {
 * name: 'b' } }` becomes `{ id: 'a', goods: { name: null } }`.
 */
const least = changeEach((value, key) => (NEEDED.test(key) ? value : null))

journey(
  'amounts are readable though the operator doesn’t round: of a product, an order, its refund and the wallet',
  async ({ server, openApp, moveClock }) => {
    const { mall, members } = server.world
    members.balance.add('1001', { amount: 500_00, title: '活动奖励', bizType: '', orderNo: '' })
    server.switches.change('/api', withAllDecimals)
    const nuts = mall.catalogue.products.find(({ goods }) => goods.seed.name === '每日坚果混合装')!
    const page = await openApp('小明', `/product?id=${nuts.id}`)
    const tap = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).first().tap()
    const read = async (text: string) => {
      await page.getByText(text).filter({ visible: true }).first().waitFor()
      // An amount shown as ¥79.9049 fails by its third decimal, while ¥79.90 passes.
      expect(await page.locator('body').innerText()).not.toMatch(/NaN|undefined|null|¥\s*[\d,]*\.\d{3}/)
    }

    await read('每日坚果混合装')
    await tap(/¥/)
    await tap('7袋')
    await tap('立即购买')
    await read('合计 ¥')
    await tap('余额支付')
    await tap('立即支付')
    await read('下单成功')
    await moveClock(2300)

    await page.goto(`/order/detail?id=${mall.orders.of('1001')[0]!.id}`)
    await read('商品总额')
    await tap('申请退款')
    await page.getByText('请选择退款原因').tap()
    await page.getByText('不想要了').tap()
    await tap('提交修改')
    await read('不可修改，最多')
    await tap('提交')
    await read('您已成功发起退款申请')
    await moveClock(120_000)
    await read('退款成功')
    await page.goto('/user/wallet')
    await read('退款')
  },
)

journey(
  'no page fails or reads null where the operator tells the least that it may',
  async ({ server, openApp }) => {
    const { mall, meetings } = server.world
    const [product] = mall.catalogue.products
    const page = await openApp('小明')
    server.switches.change('/api/app', least)
    for (const address of [
      '/user',
      '/dramas/index',
      `/order/detail?id=${mall.orders.of('1001')[0]!.id}`,
      `/order/refund_detail?afsId=${mall.afterSales.of('1001')[0]!.id}`,
      `/product?id=${product!.id}`,
      `/activity/detail?id=${product!.venue.id}`,
      '/user/wallet',
      `/meeting/detail?meetingId=${meetings.of('1001')[0]!.id}`,
    ]) {
      await page.goto(address)
      // Text that comes from late answers would otherwise miss the check below.
      await page.waitForLoadState('networkidle')
      expect(await page.locator('body').innerText(), address).not.toMatch(
        /NaN|undefined|null|\[object|Invalid|加载失败|请求出错/,
      )
    }
  },
)
