import { enterChat, write } from '@tests/chatWalk'
import { journey } from '@tests/journey'
import { swipeAside } from '@tests/swipe'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'

/** Takes from the browser what Safari got with iOS 26.2 only. */
async function makeOlder(page: Page) {
  await page.addInitScript(() => {
    for (const name of ['navigation', 'onscrollend']) Reflect.deleteProperty(window, name)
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
    await applet.locator('h1').evaluate((title, step) => {
      title.innerHTML = `<a href="${step}">${step}</a>`
    }, step)
    await applet.getByText(step, { exact: true }).tap()
  }
  await page.evaluate(() => history.back())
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

journey(
  'the keyboard of an iPhone lies over the page, and leaves what one writes in view',
  async ({ openApp }) => {
    const page = await openApp('小明')
    await page.addInitScript(() => {
      Reflect.deleteProperty(Navigator.prototype, 'virtualKeyboard')
      Object.defineProperty(VisualViewport.prototype, 'height', {
        get: () => innerHeight - (document.activeElement?.matches('input, textarea') ? 336 : 0),
      })
      for (const type of ['focusin', 'focusout'])
        addEventListener(type, () => setTimeout(() => visualViewport!.dispatchEvent(new Event('resize'))))
    })
    await page.reload()
    // A phone without a home button keeps its lower edge free.
    await page.addStyleTag({ content: ':root:root { --safe-bottom: 34px }' })
    await page.getByRole('button', { name: '消息' }).tap()
    await page.getByText('周末爬山').tap()
    const field = page.getByRole('textbox')
    const bottom = () => field.evaluate((element) => element.getBoundingClientRect().bottom)
    const before = await bottom()
    await field.tap()
    await expect.poll(bottom).toBeCloseTo(before - 336 + 34, 0)
    // The emojis take the keyboard's place.
    await page.getByRole('button', { name: '表情' }).tap()
    await page.getByRole('button', { name: '键盘' }).waitFor()
    await expect.poll(bottom).toBeCloseTo(before - 336 + 34, 0)
    await page.goBack()
    await expect.poll(bottom).toBeCloseTo(before, 0)
  },
)

journey(
  'a film from the album of an iPhone, which reads only what plays, can be sent',
  async ({ openApp }) => {
    const page = await openApp('小明')
    await page.addInitScript(() => {
      const { play, addEventListener: listen } = HTMLMediaElement.prototype
      const played = new WeakSet<HTMLMediaElement>()
      Object.assign(HTMLMediaElement.prototype, {
        play(this: HTMLMediaElement) {
          played.add(this)
          return play.call(this)
        },
        addEventListener(this: HTMLMediaElement, type: string, act: () => void, options?: object) {
          const isLate = ['loadeddata', 'seeked'].includes(type)
          listen.call(this, type, isLate ? () => played.has(this) && act() : act, options)
        },
      })
    })
    await page.reload()
    await enterChat(page, '小红')
    await page.getByRole('button', { name: '更多' }).tap()
    const chooser = page.waitForEvent('filechooser')
    await page.getByRole('button', { name: '相册' }).tap()
    await (await chooser).setFiles('server/media/samples/city.mp4')
    await page.getByText('确认(1/9)').tap()
    await page.getByText('00:08').waitFor()
  },
)

journey('the back swipe of an iPhone moves the pages, and they don’t move once more', async ({ openApp }) => {
  const page = await openApp('小明')
  await page.getByRole('button', { name: '我的', exact: true }).tap()
  await page.getByText('用户设置').tap()
  await page.getByText('账户安全').waitFor()
  const moving = await page.evaluate(async () => {
    Object.defineProperty(PopStateEvent.prototype, 'hasUAVisualTransition', { value: true })
    history.back()
    await new Promise((moved) => addEventListener('popstate', moved))
    await new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn)))
    // What fades in or out by itself, such as the sign for loading, is no page.
    const changes = document.getAnimations().filter((one) => one instanceof CSSTransition)
    return changes.filter(({ transitionProperty }) => transitionProperty === 'transform').length
  })
  expect(moving).toBe(0)
  await page.getByRole('navigation').waitFor()
})

journey('an iPhone tells of a message by a sound long after the last tap', async ({ openApp }) => {
  const page = await openApp('小明')
  await page.addInitScript(() => {
    Object.defineProperty(Navigator.prototype, 'vendor', { value: 'Apple Computer, Inc.' })
    const media = HTMLMediaElement.prototype
    const { set, get } = Object.getOwnPropertyDescriptor(media, 'muted')!
    const free = new WeakSet<HTMLMediaElement>()
    Object.defineProperty(media, 'muted', {
      get,
      set(this: HTMLMediaElement, isMuted: boolean) {
        if (window.event?.type === 'click') free.add(this)
        set!.call(this, isMuted)
      },
    })
    const { play } = media
    media.play = async function () {
      if (!free.has(this)) throw new DOMException('No tap', 'NotAllowedError')
      document.body.dataset.heard = this.src
      return play.call(this)
    }
  })
  await page.reload()
  await page.getByRole('button', { name: '我的', exact: true }).tap()
  await page.getByText('用户设置').waitFor()
  const friend = await openApp('小红')
  await enterChat(friend, '小明')
  await write(friend, '到了吗？')
  await page.locator('body[data-heard*="message_ring"]').waitFor()
})
