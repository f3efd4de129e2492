import { flick } from '@tests/flick'
import { journey } from '@tests/journey'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'

/** The episode whose film moves, and nothing beside it sounds. */
const playing = (page: Page) =>
  page
    .locator('video')
    .evaluateAll((videos) =>
      (videos as HTMLVideoElement[])
        .filter(({ paused, currentTime }) => !paused && currentTime > 0)
        .map((video) => video.closest('section')?.ariaLabel),
    )
const plays = (page: Page, episode: number) =>
  expect.poll(() => playing(page), { timeout: 30_000 }).toEqual([`第${episode}集`])

async function choose(page: Page, episode: number) {
  await page.getByRole('button', { name: /选集/ }).tap()
  await page.getByRole('tab', { name: '选集' }).tap()
  await page.getByRole('button', { name: String(episode), exact: true }).tap()
}

journey('a drama is watched by flicks, and goes on where it was left on any phone', async ({ openApp }) => {
  let page = await openApp('小明', '/user/drama')
  await page.getByText('宫墙外的月亮').tap()
  await plays(page, 11)
  await flick(page, -300)
  await plays(page, 12)
  await page.getByRole('button', { name: '点赞' }).tap()
  await page.getByRole('button', { name: '点赞', pressed: true }).waitFor()
  await page.goBack()
  await page.getByText('我的短剧').waitFor()
  expect(await playing(page)).toEqual([])

  page = await openApp('小明', '/user/drama')
  await page.getByText('宫墙外的月亮').tap()
  await plays(page, 12)
  await page.getByRole('button', { name: '点赞', pressed: true }).waitFor()
})

journey(
  'a film that doesn’t come shows its cover, and plays as soon as it can',
  async ({ openApp, server }) => {
    const page = await openApp('小明', '/user/drama')
    await page.getByText('营地来客').tap()
    await plays(page, 16)
    const mend = server.switches.cut('/media/samples')
    await choose(page, 10)
    await expect.poll(() => playing(page)).toEqual([])
    mend()
    await plays(page, 10)

    // The fourth one's film is lost for good.
    await choose(page, 4)
    await page.getByText('本集暂时无法播放').waitFor()
    await flick(page, -300)
    await plays(page, 5)
  },
)
