import { asPerson } from '@tests/asPerson'
import { enterChat } from '@tests/chatWalk'
import { journey } from '@tests/journey'
import { openMeeting } from '@tests/openMeeting'
import { swipeAside } from '@tests/swipe'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'

journey('two people hear each other, and see the host', async (walk) => {
  const enter = openMeeting(walk)
  const ming = await enter('小明')
  const hong = await enter('小红')
  const hears = (page: Page, name: string) =>
    page.getByRole('listitem').filter({ hasText: name }).getByLabel('正在说话').waitFor()
  await hears(hong, '小明')
  await hong.getByRole('button', { name: '开启语音' }).tap()
  await hears(ming, '小红')

  const seesPicture = (page: Page) =>
    page.waitForFunction(() => document.querySelector('video')?.matches('[data-here] *'))
  await ming.getByRole('button', { name: '开启视频' }).tap()
  await seesPicture(hong)
  await hong.getByRole('button', { name: '共享屏幕' }).tap()
  await ming.getByText('小红 正在共享屏幕').waitFor()
  await seesPicture(ming)

  // After the screen share the camera is on again, also after a reload of the page that sends it.
  await hong.getByRole('button', { name: '停止共享' }).tap()
  await seesPicture(hong)
  await hong.reload()
  await seesPicture(hong)
})

journey('after a reload people are back in their meeting, as they were', async (walk) => {
  const enter = openMeeting(walk)
  const [ming, hong] = [await enter('小明'), await enter('小红')]
  const isIn = (page: Page) => page.getByText(/^\d\d:\d\d$/).waitFor()
  // Whoever has closed the microphone can open it again at once, but not by a tap that comes while the page opens.
  const waits = (name: string) => ming.getByRole('button', { name }).getAttribute('data-needs-look')
  expect(await waits('关闭语音')).toBeNull()
  await ming.getByRole('button', { name: '关闭语音' }).tap()
  expect(await waits('开启语音')).toBeNull()
  await ming.reload()
  await isIn(ming)
  expect(await waits('开启语音')).not.toBeNull()
  // During a meeting, a newer version asks before it reloads the page.
  await ming.route('/', (route) => route.fulfill({ body: 'newer' }))
  await ming.evaluate(() => void dispatchEvent(new Event('vite:preloadError')))
  await ming.getByText('会议或通话将短暂中断').waitFor()
  await ming.getByRole('button', { name: '稍后' }).tap()

  await hong.getByRole('button', { name: '开启语音' }).tap()
  await hong.getByRole('button', { name: '离开', exact: true }).tap()
  await hong.getByRole('button', { name: '最小化（保持连接）' }).tap()
  const small = hong.getByRole('button', { name: '回到会议' })
  // The small card stays on the screen after it was moved, and after the phone was turned.
  await swipeAside(small)
  await hong.setViewportSize({ width: 812, height: 375 })
  await expect.poll(async () => await small.boundingBox()).toSatisfy(({ y, height }) => y + height < 375)
  await hong.setViewportSize({ width: 375, height: 812 })
  await hong.reload()
  // The meeting's page lies below and shows that 小红 is back in the room.
  await hong.getByText('(2人)').waitFor()
  await small.tap()
  await hong.getByRole('button', { name: '关闭语音' }).waitFor()
})

journey('the meeting in one tab doesn’t hear what is dictated in another', async (walk) => {
  const ming = await openMeeting(walk)('小明')
  await ming.getByRole('button', { name: '关闭语音' }).waitFor()
  const other = asPerson(await ming.context().newPage(), () => walk.moveClock(1000))
  await other.goto('/')
  await enterChat(other, '小红')
  await other.getByRole('button', { name: '语音' }).tap()
  await other.getByRole('button', { name: '按住 说话' }).hover()
  await other.mouse.down()
  await ming.getByRole('button', { name: '开启语音' }).waitFor()
  await other.close()
  await ming.getByRole('button', { name: '关闭语音' }).waitFor()
})

journey('the small meeting can be opened, and left unheard, while something loads', async (walk) => {
  const ming = await openMeeting(walk)('小明')
  await ming.getByRole('button', { name: '关闭语音' }).waitFor()
  await ming.goto('/common/feedback')
  await ming
    .getByRole('img', { name: '麦克风已打开' })
    .or(ming.getByText('我', { exact: true }))
    .waitFor()
  const answer = walk.server.switches.hold('/api/app/user/feedback')
  await ming.getByRole('textbox').fill('很好用')
  await ming.getByRole('button', { name: '提交反馈' }).tap()
  await ming.getByText('加载中').waitFor()
  await ming.getByRole('button', { name: '回到会议' }).tap()
  await ming.getByRole('button', { name: '关闭语音' }).tap()
  await ming.getByRole('button', { name: '开启语音' }).waitFor()
  answer()
})
