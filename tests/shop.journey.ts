import { doubleTap } from '@tests/doubleTap'
import { journey } from '@tests/journey'
import { readToast } from '@tests/toasts'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { longId } from '../server/world/longId'

/**
 * Waits for a button and tells whether it ignores taps at first. That protects users who tap twice from buying by
 * accident.
 */
const takesNoTapAtFirst = (page: Page, text: string) =>
  page.evaluate(async (text) => {
    for (;;) {
      const button = [...document.querySelectorAll('button')].find(({ textContent }) => textContent === text)
      if (button && !button.closest('[data-phase="entering"]'))
        return getComputedStyle(button).pointerEvents === 'none'
      await new Promise(requestAnimationFrame)
    }
  }, text)

journey(
  'a T-shirt: size and colour, into the cart, counted, kept through reload and sign-out, bought',
  async ({ server, openApp, moveClock }) => {
    const page = await openApp('小明', `/product?id=${longId(5001)}`)
    await doubleTap(page.getByRole('button', { name: '加入购物车' }))
    for (const option of ['炭黑', 'L']) await page.getByRole('button', { name: option, exact: true }).tap()
    await page.getByRole('button', { name: '增加' }).tap()
    await page.getByRole('button', { name: '添加购物车' }).tap()
    await readToast(page, '添加购物车成功')

    await page.goto('/shopping_cart')
    await page.getByText('炭黑 L').waitFor()
    await page.getByRole('button', { name: '增加' }).tap()
    await page.getByRole('status').getByText('3', { exact: true }).waitFor()
    await page.reload()
    await page.getByRole('status').getByText('3', { exact: true }).waitFor()

    await page.goto('/')
    await page.getByRole('button', { name: '我的' }).tap()
    await page.getByText('用户设置').tap()
    await page.getByText('退出登录').tap()
    await page.getByRole('button', { name: '购物车', exact: true }).tap()
    await page.getByRole('button', { name: '立即登录' }).tap()
    await page.getByRole('tab', { name: '账号登录' }).tap()
    await page.getByPlaceholder('请填写手机号码').fill('13800000001')
    await page.getByPlaceholder('请输入密码').fill('abc123')
    await page.getByRole('button', { name: '同意用户协议和隐私政策' }).tap()
    await page.getByRole('button', { name: '登录', exact: true }).tap()
    await moveClock(1000)

    await page.getByText('炭黑 L').waitFor()
    await page.getByRole('button', { name: '全选' }).tap()
    await page.getByText('合计：¥223.80').waitFor()
    const isHeldOff = takesNoTapAtFirst(page, '立即支付')
    await page.getByRole('button', { name: '结算(1)' }).tap()
    expect(await isHeldOff).toBe(true)
    await page.getByText('应付').waitFor()
    await page.getByText('余额').tap()
    await page.getByRole('button', { name: '立即支付' }).tap()
    await page.getByText('下单成功').waitFor()
    const [order] = server.world.mall.orders.of('1001')
    expect(
      order!.lines.map(({ sku, quantity }) => [sku.options.map(({ option }) => option), quantity]),
    ).toEqual([[['炭黑', 'L'], 3]])
  },
)

journey('a cup changes its colour in the cart, leaves it, and is bought at once', async ({ openApp }) => {
  const page = await openApp('小明', `/product?id=${longId(5609)}`)
  await page.getByRole('button', { name: '加入购物车' }).tap()
  await page.getByRole('button', { name: '添加购物车' }).tap()
  await readToast(page, '添加购物车成功')
  await page.goto('/shopping_cart')
  await page.getByRole('button', { name: '雾霾蓝' }).tap()
  await page.getByRole('button', { name: '炭黑' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await page.getByRole('button', { name: '炭黑' }).waitFor()
  await page.getByRole('button', { name: '手作粗陶马克杯', exact: true }).tap()
  await page.getByText('还剩').waitFor()
  await page.goBack()
  await page.getByRole('button', { name: '删除' }).tap()
  await page.getByText('暂无商品').waitFor()

  await page.goto(`/product?id=${longId(5609)}`)
  await page.getByRole('button', { name: '会员价' }).tap()
  await page.getByRole('button', { name: '立即购买' }).tap()
  await page.getByText('应付').waitFor()
  await page.getByText('手作粗陶马克杯').waitFor()
})

journey('whoever taps on and on where 立即购买 was pays nothing', async ({ openApp }) => {
  const page = await openApp('小明', `/product?id=${longId(5609)}`)
  await page.getByRole('button', { name: '会员价' }).tap()
  const buy = page.getByRole('button', { name: '立即购买' })
  await buy.tap({ trial: true })
  const { x, y, width, height } = (await buy.boundingBox())!
  const touch = await page.context().newCDPSession(page)
  // The moments of the taps are given, because a busy machine would otherwise tap too slowly.
  const tap = async (timestamp: number) => {
    const touchPoints = [{ x: x + width / 2, y: y + height / 2 }]
    await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints, timestamp })
    await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp })
  }
  const start = Date.now() / 1000
  await tap(start)
  const pay = page.getByRole('button', { name: '立即支付' })
  // Its own wait is over, as on a phone that stood still meanwhile.
  await pay.tap({ trial: true })
  for (const later of [0.3, 0.6, 0.9, 1.2]) await tap(start + later)
  expect(await page.evaluate('toasts')).not.toContain('请选择支付方式')
  await tap(Math.max(start + 2, Date.now() / 1000))
  await readToast(page, '请选择支付方式')
})

journey('what checkout finds sold out leads back to a cart that knows it', async ({ server, openApp }) => {
  const page = await openApp('小明', `/product?id=${longId(5609)}`)
  const tap = (name: string) => page.getByRole('button', { name, exact: true }).tap()
  for (const id of [5609, 5610].map(longId)) {
    await page.goto(`/product?id=${id}`)
    await tap('加入购物车')
    await tap('添加购物车')
    await readToast(page, '添加购物车成功')
  }
  await page.goto('/shopping_cart')
  await tap('全选')
  // The ticks show at once, the sum only after the server has priced the cart.
  await page.getByText(/合计：¥[1-9]/).waitFor()
  server.world.mall.catalogue.get(longId(5609))!.goods.skus[0]!.stock = 0
  await tap('结算(2)')
  await page.getByText('「手作粗陶马克杯」库存不足').waitFor()
  await tap('返回购物车')
  await page.getByText('失效商品(1)').waitFor()
  await tap('结算(1)')
  await page.getByText('应付').waitFor()
})
