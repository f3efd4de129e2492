/*
 * Runs the app in a browser without `navigation` and without `scrollend` events of its own. The
 * first journey mixes back steps, a mini-program and a reload, and checks after them which page is
 * shown. The second swipes a row and needs its dialog to appear although the browser doesn't
 * report the end of the scrolling.
 */
import { journey } from '@tests/journey'
import { swipeAside } from '@tests/swipe'
import type { Page } from 'playwright-core'

/** Takes from the browser what Safari got with iOS 26.2 only. */
async function makeOlder(page: Page) {
  // An init script runs before the page's own scripts at every load. So it takes effect with the
  // reload below, and still holds after the later ones.
  await page.addInitScript(() => {
    for (const name of ['navigation', 'onscrollend']) Reflect.deleteProperty(window, name)
    // Capturing on the window comes before listeners deeper in the page. A `scrollend` that a
    // script dispatches isn't trusted, so it still gets through.
    addEventListener('scrollend', (event) => event.isTrusted && event.stopImmediatePropagation(), true)
  })
  await page.reload()
}

journey('the back key and a reload keep their meaning on an older iPhone', async ({ openApp, moveClock }) => {
  const page = await openApp('小明')
  await makeOlder(page)
  await page.getByRole('button', { name: '我的', exact: true }).tap()

  // The steps of a mini-program stand in the same history as the pages.
  await page.getByRole('button', { name: '分红池' }).tap()
  const applet = page.frameLocator('iframe').frameLocator('iframe')
  for (const step of ['#1', '#2', '#3']) {
    // Turns the heading into a link to a fragment. The tap on it adds an entry to the history that
    // the page shares with its frames.
    await applet.locator('h1').evaluate((title, step) => {
      title.innerHTML = `<a href="${step}">${step}</a>`
    }, step)
    await applet.getByText(step, { exact: true }).tap()
  }
  await page.evaluate(() => history.back())
  // The step back leads from #3 to #2 inside the frame and doesn't touch the heading. It still
  // reads #3 unless the mini-program was closed or loaded anew.
  await applet.locator('h1').getByText('#3').waitFor()
  await page.getByRole('button', { name: '关闭小程序' }).tap()
  await moveClock(400)

  for (const entry of ['用户设置', '账户安全', '支付密码']) await page.getByText(entry, { exact: true }).tap()
  await page.getByText('输入支付密码', { exact: true }).waitFor()
  await page.reload()
  await page.getByText('输入支付密码', { exact: true }).waitFor()
  await page.getByRole('button', { name: '返回' }).tap()
  await page.getByText('支付密码', { exact: true }).waitFor()
  await page.evaluate(() => history.go(-1))
  await page.getByText('通知设置', { exact: true }).waitFor()
  await page.goBack()
  await page.getByRole('navigation').waitFor()
})

journey('a row that was swiped all the way comes to rest on an older iPhone', async ({ openApp }) => {
  const page = await openApp('小明', '/agent/memory')
  await makeOlder(page)
  await swipeAside(page.getByRole('button', { name: /^口味/ }))
  await page.getByRole('dialog').getByRole('button', { name: '取消' }).tap()
})
