/*
 * Takes orders through payment, cancelling, delivery, expiry and refunds, by taps on the page and
 * a clock that the tests move on. Results are read from the page, and for some journeys also from
 * the server's own orders and balances. Orders are picked by the name of a product, both in the
 * visible list and on the server.
 */
import { journey } from '@tests/journey'
import { otherApp } from '@tests/otherApp'
import { readToast } from '@tests/toasts'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import type { LocalServer } from '../server/startServer'

const MINUTE = 60_000
const HOUR = 60 * MINUTE
const TOAST_MS = 2300

const EARPHONES = '半入耳真无线耳机'
const POT = '珐琅铸铁汤锅'
const COFFEE = '意式拼配咖啡豆'

/**
 * Compares the first product of an order only, so an order with two products is found by the first
 * of them. Without a match it gives undefined, which is how the deletion is checked.
 */
const orderWith = ({ world }: LocalServer, goods: string) =>
  world.mall.orders.of('1001').find(({ lines }) => lines[0]!.product.goods.seed.name === goods)

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).tap()

async function tapAndRead(page: Page, name: string, text: string) {
  await tap(page, name)
  await readToast(page, text)
}

/** The order that contains these products, in the visible list. */
const card = (page: Page, goods: string) => page.locator('article:not([inert] *)', { hasText: goods })

journey('an unpaid order gets another address and is paid', async ({ server, openApp, moveClock }) => {
  const page = await openApp('小明')
  await tap(page, '我的')
  await tap(page, '待付款')
  await tap(page, '继续付款')
  await page.getByText('自动关闭订单').waitFor()

  // Looked up on the server, so that the same text serves to pick the address, to find it on the
  // page and to compare the order in the end.
  const { address } = server.world.addresses.of('1001')[1]!
  await tap(page, '修改')
  await page.getByText(address).tap()
  await page.getByText(address).waitFor()

  // No way of paying is chosen yet, so this first attempt must be answered with a request to
  // choose one.
  await tapAndRead(page, '继续支付', '请选择支付方式')
  await moveClock(TOAST_MS)
  await tap(page, '微信支付')
  await tap(page, '继续支付')
  await (await otherApp(page)).getByRole('button', { name: '立即支付' }).tap()
  await moveClock(600)
  await page.getByText('卖家正在准备商品，请耐心等待').waitFor()
  expect(orderWith(server, EARPHONES)).toMatchObject({ status: 'WAIT_FOR_SEND', address: { address } })

  await moveClock(TOAST_MS)
  await tap(page, '返回')
  await page.getByText('暂无订单').waitFor()
})

journey('an unpaid order is cancelled and deleted', async ({ server, openApp, moveClock }) => {
  const page = await openApp('小明', '/order/list')
  await tap(page, '取消订单')
  await tapAndRead(page, '确定', '取消成功!')
  await card(page, EARPHONES).getByText('买家取消关闭').waitFor()
  await moveClock(TOAST_MS)
  await card(page, EARPHONES).getByText(EARPHONES).tap()
  await tap(page, '删除订单')
  await tapAndRead(page, '确定', '删除成功!')
  await page.getByText('全部').waitFor()
  await card(page, EARPHONES).waitFor({ state: 'detached' })
  expect(orderWith(server, EARPHONES)).toBe(undefined)
})

journey('an order is reminded and received on two phones', async ({ openApp, moveClock }) => {
  const page = await openApp('小明', '/order/list?type=2')
  await card(page, POT).getByText('催发货').tap()
  await readToast(page, '催促成功!')
  // After this time the order has to stand under 待收货, without a further tap on it.
  await moveClock(2 * MINUTE)

  await page.getByRole('tab', { name: '待收货' }).tap()
  const other = await openApp('小明', '/order/list?type=3')
  await card(other, POT).getByText(POT).tap()
  await tap(other, '确认收货')
  await tapAndRead(other, '确定', '确认收货成功!')
  await other.getByText('写评论分享你的购物心情吧').waitFor()

  // The first phone doesn't know yet that the order has changed.
  await card(page, POT).getByText('确认收货').tap()
  await tapAndRead(page, '确定', '订单当前不能确认收货')
  // The refusal must also bring the outdated list up to date, so the card leaves it.
  await card(page, POT).waitFor({ state: 'detached' })
})

journey('an order that nobody pays is found by its name and closes', async ({ openApp, moveClock }) => {
  const page = await openApp('小明', '/order/list')
  // The DevTools session plays the input method: first a composition that isn't finished, then the
  // word that was chosen.
  const keyboard = await page.context().newCDPSession(page)
  const searches: (string | null)[] = []
  // Listens before anything is typed. A request without a `name` parameter adds null, which
  // `filter(Boolean)` drops later.
  page.on('request', (request) => searches.push(new URL(request.url()).searchParams.get('name')))
  await page.getByPlaceholder('请输入商品名称/订单号').tap()
  await keyboard.send('Input.imeSetComposition', { text: 'er’ji', selectionStart: 5, selectionEnd: 5 })
  await keyboard.send('Input.insertText', { text: '耳机' })
  await card(page, POT).waitFor({ state: 'detached' })
  // Had the unfinished er’ji been searched for as well, the set would hold a second value.
  // Repeated searches for the same word are allowed.
  expect(new Set(searches.filter(Boolean))).toEqual(new Set(['耳机']))

  await card(page, EARPHONES).getByText(EARPHONES).tap()
  await page.getByText(/剩余23:4\d:\d\d 自动关闭订单/).waitFor()
  // Time passes while the phone sleeps.
  await moveClock(HOUR)
  await page.getByText(/剩余22:4\d:\d\d 自动关闭订单/).waitFor()
  // Makes 24 hours in all. The order began with 23 hours and 40-odd minutes left, so 22 hours and
  // 40-odd remained after the first hour, and these 23 lead past its end.
  await moveClock(23 * HOUR)
  await page.getByText('超时未付款，订单已关闭').waitFor()
  await tap(page, '返回')
  await card(page, EARPHONES).getByText('支付超时关闭').waitFor()
})

journey('a broken product is sent back with its picture, and paid back', async ({ openApp, moveClock }) => {
  const page = await openApp('小明', '/order/list?type=4')
  await card(page, COFFEE).getByText(COFFEE).tap()
  await tap(page, '申请售后')
  await page.getByText('我要退款退货').tap()
  await page.getByText('请选择退款原因').tap()
  await page.getByText('商品破损').tap()
  await tap(page, '提交修改')
  await page.getByPlaceholder('上传有助处理退款').fill('袋子破了')
  await page.getByText('添加图片').tap()
  // Begins to wait before the tap, or the chooser could open while nobody listens. It is awaited
  // only after the tap, because without the tap no chooser would come.
  const chooser = page.waitForEvent('filechooser')
  await tap(page, '从相册中选取')
  await (await chooser).setFiles('server/media/samples/sea.jpg')
  const picture = page.getByRole('button', { name: '查看第1个' })
  await picture.waitFor()

  // While the camera was open, the phone has closed the page to save memory.
  await page.reload()
  // The text and the picture were not submitted yet, so the page itself has to bring them back
  // after the reload.
  await page.getByText('袋子破了').waitFor()
  await picture.waitFor()
  await tap(page, '提交')
  await page.getByText('您已成功发起退款申请').waitFor()

  // After two minutes the page must ask for the parcel's details, and three minutes after these
  // are submitted the money must be back.
  await moveClock(2 * MINUTE)
  await page.getByText('选择快递方式').tap()
  await page.getByText('顺丰速运').tap()
  await tap(page, '确定')
  await page.getByPlaceholder('请输入物流单号').fill('SF1234567890')
  await tap(page, '提交')
  await page.getByText('请等待商家收货并退款').waitFor()
  await moveClock(3 * MINUTE)
  await page.getByText('退款成功').waitFor()
  await page.getByText('协商历史').tap()
  await page.getByText('发起了退货退款申请，商品破损，袋子破了').waitFor()

  await page.goBack()
  await page.goBack()
  await page.getByText('已退款').waitFor()
  await page.goBack()
  await card(page, COFFEE).waitFor({ state: 'detached' })
})

journey('both products of an order are given back, one after the other', async (journey) => {
  const { server, openApp, moveClock } = journey
  const SHAMPOO = '生姜控油洗发水'
  const page = await openApp('小明', '/order/list?type=4')
  await card(page, SHAMPOO).getByText(SHAMPOO).tap()
  const giveBack = async () => {
    // Two products can offer this button. On the second run the first one left must belong to the
    // second product, which the amounts at the end confirm.
    await page.getByRole('button', { name: '申请售后', exact: true }).first().tap()
    await page.getByText('我要退款（无需退货）').tap()
    await page.getByText('请选择退款原因').tap()
    await page.getByText('不想要了').tap()
    await tap(page, '提交修改')
    await tap(page, '提交')
    await page.getByText('您已成功发起退款申请').waitFor()
  }
  await giveBack()
  await tap(page, '返回')
  await page.getByText('退款中').waitFor()
  await giveBack()
  await moveClock(2 * MINUTE)
  await page.getByRole('heading', { name: '退款成功' }).waitFor()
  // One step back leads to the order: the double tap on the button hasn't opened a second page.
  await tap(page, '返回')
  await page.getByText('已退款').waitFor()
  // One for each product. Only visible matches count, as other pages may still be in the document.
  expect(await page.getByText('退款成功', { exact: true }).filter({ visible: true }).count()).toBe(2)
  const { lines, payFen } = orderWith(server, SHAMPOO)!
  const [last, first] = server.world.members.balance.of('1001')
  // The newest entry of the balance comes first, so the refund of the second product stands before
  // that of the first.
  expect([last!.amount, first!.amount]).toEqual([lines[1]!.payFen, lines[0]!.payFen])
  // Both refunds together must give exactly what was paid, so not a single fen may get lost or be
  // added between the two products.
  expect(last!.amount + first!.amount).toBe(payFen)
})
