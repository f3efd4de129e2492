/*
 * Opens a recorded meeting from the user's own page and taps a sentence of its transcript. The
 * marked sentence then has to follow the playback to the last one.
 */
import { journey } from '@tests/journey'
import { expect } from 'vitest'

journey('a past meeting is read and heard again: the transcript runs along', async ({ openApp }) => {
  const page = await openApp('小红')
  await page.getByRole('navigation').getByText('我的').tap()
  await page.getByRole('button', { name: '会议录制' }).tap()
  await page.getByText('周末爬山准备会').tap()
  await page.getByText('准备吃的 - 小红 - 周五').waitFor()

  await page.getByRole('tab', { name: '转写' }).tap()
  await page.getByText('集合就在地铁站东门，我六点五十到。').tap()
  const heard = () => page.locator('[aria-current="true"]').innerText()
  await expect.poll(heard).toContain('集合就在地铁站东门')
  // The film reaches the last sentence by itself, and the list scrolls to it.
  await expect.poll(heard).toContain('好的，那周六见！')
  // A trial tap waits until the sentence could be tapped but doesn't tap it, so the playback isn't
  // moved.
  await page.getByText('好的，那周六见！').tap({ trial: true })

  await page.goBack()
  await page.getByText('会议录制').waitFor()
  // Leaving the recording must take its video out of the page too.
  await expect.poll(() => page.locator('video').count()).toBe(0)
})
