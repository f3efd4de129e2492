/*
 * Plans meetings from within a chat. In the first journey the other person enters through the
 * invitation there, and both pages have to show the end of the meeting. In the second, a slowed
 * answer and a held animation make the timing of a double tap repeatable, so that the second tap
 * falls on the meeting's page while its shield is still up.
 */
import { enterChat } from '@tests/chatWalk'
import { journey } from '@tests/journey'
import { pause } from '@/platform/time/pause'

journey('a meeting planned from a chat is entered by its card there', async ({ openApp }) => {
  const [ming, hong] = [await openApp('小明'), await openApp('小红')]
  await enterChat(hong, '小明')
  await enterChat(ming, '小红')
  await ming.getByRole('button', { name: '更多' }).click()
  await ming.getByRole('button', { name: '会议' }).click()
  await ming.getByRole('button', { name: '会议名称' }).click()
  await ming.getByRole('textbox').fill('出发前碰头')
  await ming.getByRole('button', { name: '确定' }).click()
  await ming.getByRole('button', { name: '完成' }).click()

  await hong.getByText('出发前碰头').click()
  await hong.getByRole('button', { name: '等待开始' }).click()
  await ming.getByRole('button', { name: '等待开始' }).click()
  await hong.getByText('小明', { exact: true }).waitFor()

  await ming.getByRole('button', { name: '结束' }).click()
  await ming.getByRole('button', { name: '结束会议' }).click()
  await ming.getByRole('button', { name: '确定' }).click()
  for (const page of [ming, hong]) await page.getByRole('button', { name: '会议已结束' }).waitFor()

  // The chat lies below the meeting's page. Both people see the invitation in it.
  await ming.goBack()
  await ming.getByText('出发前碰头').waitFor()
})

journey('an impatient second tap on 完成 doesn’t lead into the meeting', async ({ openApp }) => {
  const ming = await openApp('小明')
  await enterChat(ming, '小红')
  await ming.getByRole('button', { name: '更多' }).click()
  await ming.getByRole('button', { name: '会议' }).click()
  // The answer takes longer than a double tap does, and the test itself decides when the page takes taps again.
  await ming.route(/meeting\/add/, async (route) => {
    await pause(500)
    await route.continue()
  })
  await ming.evaluate(() => {
    const { animate } = Element.prototype
    // Calls the original method with the same `this` and arguments, so other animations run as
    // usual. Only those of an element whose class contains `_shield_` are paused. The patch has to
    // be in place before the first tap.
    Element.prototype.animate = function (...how) {
      const animation = animate.apply(this, how)
      if (this.matches('[class*="_shield_"]')) animation.pause()
      return animation
    }
  })
  // Measured once, before the first tap, because the second one must hit the same spot after the
  // page has changed.
  const done = (await ming.getByRole('button', { name: '完成' }).boundingBox())!
  const tap = () => ming.touchscreen.tap(done.x + done.width / 2, done.y + done.height / 2)
  await tap()
  const enter = ming.getByRole('button', { name: '等待开始' })
  await enter.waitFor()
  await tap()
  await ming.evaluate(() => {
    for (const animation of document.querySelector('[class*="_shield_"]')!.getAnimations()) animation.finish()
  })
  await enter.tap()
  await ming.getByRole('button', { name: '关闭语音' }).waitFor()
})
