import { asPerson } from '@tests/asPerson'
import { enterChat } from '@tests/chatWalk'
import { runningDevices, watchDevices } from '@tests/devices'
import { journey } from '@tests/journey'
import { meetingPlan } from '@tests/meetingPlan'
import { readToast } from '@tests/toasts'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { callRoomId } from '@/live/calls/callRoomId'

async function call(page: Page, kind: '语音通话' | '视频通话') {
  const button = page.getByRole('button', { name: '音视频通话' })
  if (!(await button.count())) await page.getByRole('button', { name: '更多' }).click()
  await button.click()
  await page.getByRole('dialog').getByText(kind).click()
}

/**
 * After the next reload the page plays no sound until it is touched. Browsers do that when it was the user who
 * reloaded the page.
 */
const holdSoundBack = (page: Page) =>
  page.addInitScript(() => {
    let isTouched = false
    addEventListener('pointerup', () => (isTouched = true), { capture: true })
    const { play } = HTMLMediaElement.prototype
    HTMLMediaElement.prototype.play = function () {
      return isTouched ? play.call(this) : Promise.reject(new DOMException('Not touched', 'NotAllowedError'))
    }
  })

/** Waits until the other person's picture moves and their sound arrives. */
const isThere = (page: Page) =>
  page.waitForFunction(() =>
    [...document.querySelectorAll('video')].some((view) => {
      const [sound] = (view.srcObject as MediaStream).getAudioTracks()
      return view.videoWidth > 0 && view.currentTime > 0 && sound?.muted === false
    }),
  )

journey('two people call, hear and see each other', async ({ openApp }) => {
  const [ming, hong, otherOfHong] = [await openApp('小明'), await openApp('小红'), await openApp('小红')]
  await enterChat(ming, '小红')
  await Promise.all([ming, hong].map(watchDevices))

  await call(ming, '视频通话')
  await Promise.all([hong, otherOfHong].map((page) => page.getByText('来电中...').waitFor()))
  await hong.getByRole('button', { name: '接听' }).click()
  await Promise.all([ming, hong].map(isThere))
  await otherOfHong.getByText('来电中...').waitFor({ state: 'detached' })

  await hong.getByRole('button', { name: '挂断' }).click()
  await ming.getByText(/^通话时长 \d\d:\d\d$/).waitFor()
  for (const page of [ming, hong]) await expect.poll(() => runningDevices(page)).toEqual([])
  await enterChat(hong, '小明')
  await hong.getByText(/^通话时长 \d\d:\d\d$/).waitFor()
})

journey('a call goes on over a reload, and ends when one doesn’t come back', async (walk) => {
  const { openApp, moveClock } = walk
  const [ming, hong] = [await openApp('小明'), await openApp('小红')]
  await enterChat(ming, '小红')
  await call(ming, '视频通话')
  await hong.getByRole('button', { name: '接听' }).click()
  await Promise.all([ming, hong].map(isThere))

  await ming.getByRole('button', { name: '静音' }).click()
  await ming.getByRole('button', { name: '摄像头', exact: true }).click()
  await holdSoundBack(ming)
  await ming.reload()
  await ming.getByText('轻触屏幕以播放声音').waitFor()
  await isThere(ming)
  for (const name of ['静音', '摄像头'])
    await ming.locator('[data-active]').getByText(name, { exact: true }).waitFor()
  await ming.getByRole('button', { name: '静音' }).tap()
  await ming.getByText('轻触屏幕以播放声音').waitFor({ state: 'detached' })

  await ming.close()
  const isOver = async () => !(await hong.getByRole('button', { name: '挂断' }).count())
  await expect.poll(async () => (await isOver()) || moveClock(2000)).toBe(true)
  await readToast(hong, '通话结束：网络异常')
})

journey('a call is refused, meets a busy phone, or isn’t heard', async ({ openApp, moveClock }) => {
  const [ming, hong, gang] = [await openApp('小明'), await openApp('小红'), await openApp('小刚')]
  await enterChat(ming, '小红')
  await enterChat(gang, '小明')
  await call(ming, '语音通话')
  await hong.getByText('来电中...').waitFor()
  await call(gang, '语音通话')
  await readToast(gang, '通话结束：对方已拒绝')
  await hong.getByRole('button', { name: '拒绝' }).click()
  await readToast(ming, '通话结束：对方已拒绝')

  await call(ming, '语音通话')
  await hong.getByText('来电中...').waitFor()
  await moveClock(30_000)
  await readToast(ming, '通话结束：超时无响应')
  await hong.getByText('来电中...').waitFor({ state: 'detached' })
  await enterChat(hong, '小明')
  await hong.getByText('已拒绝').waitFor()
})

journey(
  'a call goes on while a second phone tries to call the same friend, and ends with its room',
  async ({ openApp, server }) => {
    const [ming, hong, otherOfMing] = [await openApp('小明'), await openApp('小红'), await openApp('小明')]
    await enterChat(ming, '小红')
    await enterChat(otherOfMing, '小红')
    await call(ming, '视频通话')
    await hong.getByRole('button', { name: '接听' }).click()
    await Promise.all([ming, hong].map(isThere))

    await call(otherOfMing, '视频通话')
    await readToast(otherOfMing, '通话结束：对方已拒绝')
    await Promise.all([ming, hong].map(isThere))

    server.world.rooms.find(callRoomId('1001', '1002'))!.end()
    // `any`, because one of the two phones may hear first that the other one is gone, and then shows another text.
    await Promise.any([ming, hong].map((page) => readToast(page, '通话结束：网络异常')))
    for (const page of [ming, hong])
      await page.getByRole('button', { name: '挂断' }).waitFor({ state: 'detached' })
  },
)

journey('whoever goes into a meeting in another tab is heard there alone', async (walk) => {
  const { openApp, moveClock, server } = walk
  const [ming, hong] = [await openApp('小明'), await openApp('小红')]
  await enterChat(ming, '小红')
  await call(ming, '语音通话')
  await hong.getByRole('button', { name: '接听' }).click()
  await ming.getByText('通话中').waitFor()

  const { id } = server.world.meetings.add({ id: '1002' }, meetingPlan(server.world))
  const other = asPerson(await hong.context().newPage(), () => moveClock(1000))
  await other.goto(`/meeting/detail?meetingId=${id}`)
  await other.getByRole('button', { name: '等待开始' }).tap()
  await other.getByRole('button', { name: '关闭语音' }).waitFor()
  await ming.getByText(/^通话时长 \d\d:\d\d$/).waitFor()
})

journey('a call that is taken while something loads can be muted and ended', async ({ openApp, server }) => {
  const [ming, hong] = [await openApp('小明'), await openApp('小红', '/common/feedback')]
  await enterChat(ming, '小红')
  server.switches.hold('/api/app/user/feedback')
  await hong.getByRole('textbox').fill('很好用')
  await hong.getByRole('button', { name: '提交反馈' }).tap()
  await hong.getByText('加载中').waitFor()
  await call(ming, '语音通话')
  await hong.getByRole('button', { name: '接听' }).tap()
  await hong.getByText('通话中').waitFor()
  await hong.getByRole('button', { name: '静音' }).tap()
  await hong.getByRole('button', { name: '挂断' }).tap()
  await ming.getByText(/^通话时长 \d\d:\d\d$/).waitFor()
})
