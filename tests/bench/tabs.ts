import { longestFrame } from '@tests/longestFrame'
import type { Locator, Page } from 'playwright-core'
import { type Measure, median } from './Bench'

const RUNS = 3
/** Long enough for everything to be drawn, also the parts below the visible one. */
const REST_MS = 1500
const GOAL_MS = 100

const ways: { what: string; back: (page: Page) => Locator; to: (page: Page) => Locator }[] = [
  {
    what: 'A category',
    back: (page) => page.getByRole('tab', { name: '精选' }),
    to: (page) => page.getByRole('tab', { name: '服饰' }),
  },
  ...['消息', '我的'].map((name) => ({
    what: name,
    back: (page: Page) => bottomTab(page, '首页'),
    to: (page: Page) => bottomTab(page, name),
  })),
]

const bottomTab = (page: Page, name: string) =>
  page.getByRole('navigation').getByRole('button', { name: new RegExp(`${name}$`) })

const tabs: Measure = async ({ openPage }) => {
  const times = ways.map(() => ({ first: [] as number[], again: [] as number[] }))
  for (let run = 0; run < RUNS; run++) {
    const page = await openPage('小明')
    await page.goto('/')
    await page
      .getByText(/已售\d+件/)
      .first()
      .waitFor()
    // By then the modules are loaded that the application fetches ahead.
    await page.waitForTimeout(5 * REST_MS)
    for (const [at, { back, to }] of ways.entries()) {
      const open = async () => {
        await to(page).tap()
        await page.waitForTimeout(REST_MS)
      }
      times[at]!.first.push(await longestFrame(page, open))
      await back(page).tap()
      await page.waitForTimeout(REST_MS)
      times[at]!.again.push(await longestFrame(page, open))
    }
  }
  return ways.map(({ what }, at) => ({
    what: `${what} opened for the first time, against the second: longest frame`,
    unit: 'ms',
    value: median(times[at]!.first),
    simplest: median(times[at]!.again),
    goal: GOAL_MS,
  }))
}

export default tabs
