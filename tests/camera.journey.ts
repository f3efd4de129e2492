import { enterChat } from '@tests/chatWalk'
import { runningDevices, watchDevices } from '@tests/devices'
import { journey } from '@tests/journey'
import { openMeeting } from '@tests/openMeeting'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'

/** Puts another application in front, or closes it. */
const leave = (page: Page, state: DocumentVisibilityState) =>
  page.evaluate((visibilityState) => {
    Object.defineProperty(document, 'visibilityState', { value: visibilityState, configurable: true })
    document.dispatchEvent(new Event('visibilitychange'))
  }, state)

journey('the camera belongs to whatever films in front', async (walk) => {
  const ming = await openMeeting(walk)('小明')
  const runs = (...devices: string[]) => expect.poll(() => runningDevices(ming)).toEqual(devices)
  await ming.getByRole('button', { name: '关闭语音' }).waitFor()
  await watchDevices(ming)
  await ming.getByRole('button', { name: '开启视频' }).tap()
  await runs('video')
  await ming.getByRole('button', { name: '结束', exact: true }).tap()
  await ming.getByRole('button', { name: '最小化（保持连接）' }).tap()
  await ming.getByRole('button', { name: '返回', exact: true }).tap()

  await enterChat(ming, '小红')
  await ming.getByRole('button', { name: '更多' }).tap()
  await ming.getByText('拍照', { exact: true }).tap()
  await runs('audio', 'video')
  await leave(ming, 'hidden')
  await runs()
  await leave(ming, 'visible')
  await runs('audio', 'video')
  await ming.getByRole('button', { name: '取消', exact: true }).tap()
  await runs('video')
})
