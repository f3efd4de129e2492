/*
 * Watches dramas as a user does, by flicks and by the list of episodes, and checks which film
 * plays. The journeys start from the user's own dramas, where an episode is already remembered.
 * They cover resuming on a second phone, controls that reset with each episode, and films that are
 * late or missing.
 */
import { playing, plays } from '@tests/films'
import { flick } from '@tests/flick'
import { journey } from '@tests/journey'
import { passTimeUntil } from '@tests/passTime'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'

async function choose(page: Page, episode: number) {
  await page.getByRole('button', { name: /选集/ }).tap()
  await page.getByRole('tab', { name: '选集' }).tap()
  // Matched exactly, because '1' would otherwise also fit 10 and 11.
  await page.getByRole('button', { name: String(episode), exact: true }).tap()
  // Waits until the sheet has gone. A real finger is never so quick that it still touches it.
  await page.waitForFunction(() => document.elementFromPoint(180, 550)?.closest('[data-route]:not([inert])'))
}

journey('a drama is watched by flicks, and goes on where it was left on any phone', async ({ openApp }) => {
  let page = await openApp('小明', '/user/drama')
  await page.getByText('宫墙外的月亮').tap()
  await plays(page, '第11集')
  await flick(page, -300)
  await plays(page, '第12集')
  await page.getByRole('button', { name: '点赞' }).tap()
  await page.getByRole('button', { name: '点赞', pressed: true }).waitFor()
  await page.goBack()
  await page.getByText('我的短剧').waitFor()
  // Leaving the drama must stop its film, not just cover it.
  await expect.poll(() => playing(page)).toEqual([])

  // The second phone starts with nothing from the first, so both the twelfth episode and the like
  // must have come from the server.
  page = await openApp('小明', '/user/drama')
  await page.getByText('宫墙外的月亮').tap()
  await plays(page, '第12集')
  await page.getByRole('button', { name: '点赞', pressed: true }).waitFor()
})

journey('what is hidden over an episode shows again over the others', async ({ openApp }) => {
  const page = await openApp('小明', '/user/drama')
  await page.getByText('宫墙外的月亮').tap()
  await plays(page, '第11集')
  await page.getByRole('button', { name: '清屏' }).tap()
  await page.getByRole('button', { name: '清屏', pressed: true }).waitFor()
  // The third of these stands in the view of the eleventh.
  for (const episode of ['第12集', '第13集', '第14集']) {
    await flick(page, -300)
    await plays(page, episode)
    await page.getByRole('button', { name: '清屏', pressed: false }).waitFor()
    await page.getByRole('button', { name: '点赞' }).waitFor()
  }
})

journey(
  'a film that doesn’t come shows its cover, and plays as soon as it can',
  async ({ openApp, server, moveClock }) => {
    const page = await openApp('小明', '/user/drama')
    await page.getByText('营地来客').tap()
    await plays(page, '第16集')
    // Cut only once the sixteenth episode plays, so that the application has started normally and
    // just the next film is lacking.
    const mend = server.switches.cut('/media/samples')
    await choose(page, 10)
    await expect.poll(() => playing(page)).toEqual([])
    mend()
    // Time is passed until some film plays; the line after it makes sure that it is the tenth.
    await passTimeUntil(moveClock, async () => (await playing(page)).length > 0)
    await plays(page, '第10集')

    // The film of the fourth episode doesn't exist on the server.
    await choose(page, 4)
    await page.getByText('本集暂时无法播放').waitFor()
    // A missing film must not block the way: the flick still leads from the fourth episode to the
    // fifth.
    await flick(page, -300)
    await plays(page, '第5集')
  },
)
