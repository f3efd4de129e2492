/*
 * Two people chat, record and transcribe in one meeting, and what one of them writes or starts has
 * to show on the other's page. Speech and summary are awaited while the test moves the clock on.
 * After the meeting has ended, its recording must be there to play.
 */
import { journey } from '@tests/journey'
import { openMeeting } from '@tests/openMeeting'
import { passTimeUntil } from '@tests/passTime'
import type { Page } from 'playwright-core'

async function choose(page: Page, entry: string) {
  await page.getByRole('button', { name: '更多' }).click()
  // Names given as strings also match a part of a longer name, so without `exact` the entry 录制
  // would fit a button such as 录制结束 too.
  await page.getByRole('button', { name: entry, exact: true }).click()
}

async function write(page: Page, text: string) {
  await page.getByRole('textbox').fill(text)
  await page.getByRole('button', { name: '发送' }).click()
}

journey('what is written and said in a meeting is there for all, and found afterwards', async (walk) => {
  const enter = openMeeting(walk)
  const [ming, hong] = await Promise.all([enter('小明'), enter('小红')])

  await choose(ming, '聊天')
  await write(ming, '听得到吗？')
  await choose(hong, '聊天')
  await hong.getByText('听得到吗？').waitFor()
  await write(hong, '很清楚')
  await ming.getByText('很清楚').waitFor()
  for (const page of [ming, hong]) await page.getByRole('button', { name: '关闭', exact: true }).click()

  await choose(ming, '录制')
  await hong.getByText('录制中').waitFor()
  await choose(hong, '转写')
  await hong.getByText('转写中').click()
  const heard = hong.getByText('周末去爬山，大家觉得几点出发合适？')
  await passTimeUntil(walk.moveClock, () => heard.isVisible())
  await hong.getByRole('button', { name: '停止转写' }).click()
  const summary = hong.getByText('会议AI总结')
  await passTimeUntil(walk.moveClock, () => summary.isVisible())

  await ming.getByRole('button', { name: '关闭', exact: true }).click()
  await ming.getByText('查看转写文件').click()
  await ming.getByText('录制中').click()
  await ming.getByRole('button', { name: '录制结束' }).click()
  await ming.getByRole('button', { name: '停止', exact: true }).click()
  await ming.getByText('录制中').waitFor({ state: 'detached' })
  await ming.getByRole('button', { name: '结束', exact: true }).click()
  await ming.getByRole('button', { name: '结束会议' }).click()
  await ming.getByRole('button', { name: '确定' }).click()

  await ming.getByRole('button', { name: '关闭', exact: true }).click()
  await ming.getByRole('button', { name: '查看回放' }).click()
  // `duration` is NaN until the browser has read the video's metadata, and NaN > 1 is false, just
  // as the 0 for a missing video is. So this waits for a film that has loaded and lasts longer
  // than a second.
  await ming.waitForFunction(() => (document.querySelector('video')?.duration ?? 0) > 1)
})
