/*
 * Times the first start of the application on a slow connection, first until products show and
 * then until messages do. Each run opens a new browser, so nothing is left from the run before.
 */
import type { Page } from 'playwright-core'
import { type Bench, type Measure, median, type Row } from './Bench'

const RUNS = 3
/**
 * Latency is in milliseconds and throughput in bytes per second, so downloads get 1.6 megabits per
 * second.
 */
const SLOW = { offline: false, latency: 400, downloadThroughput: 200_000, uploadThroughput: 100_000 }
/** For the products and the messages together. */
const GOAL_MS = 5500

const seen = (page: Page, text: RegExp) => page.getByText(text).first().waitFor()

/** The first start on a new phone: the time until products show, then the time until messages show. */
async function firstStart({ openPage }: Bench, person: string) {
  const page = await openPage(person)
  const devTools = await page.context().newCDPSession(page)
  await devTools.send('Network.enable')
  await devTools.send('Network.emulateNetworkConditions', SLOW)
  const start = performance.now()
  // Returns as soon as the response arrives; waiting for the whole load could count time after the
  // products show.
  await page.goto('/', { waitUntil: 'commit' })
  await seen(page, /已售\d+件/)
  const goods = performance.now()
  await page.getByRole('navigation').getByRole('button', { name: /^消息/ }).tap()
  await seen(page, /周末爬山/)
  return { goods: goods - start, messages: performance.now() - goods }
}

const slowNetwork: Measure = async (bench) => {
  const runs: Awaited<ReturnType<typeof firstStart>>[] = []
  for (let run = 0; run < RUNS; run++) runs.push(await firstStart(bench, '小明'))
  const [goods, messages] = [median(runs.map((run) => run.goods)), median(runs.map((run) => run.messages))]
  const row = (what: string, value: number, goal?: number): Row => ({
    what: `First start on a slow network: ${what}`,
    unit: 'ms',
    value,
    simplest: 0,
    goal,
  })
  // The last row adds the two medians, and only this sum has a goal.
  return [row('goods', goods), row('then the messages', messages), row('together', goods + messages, GOAL_MS)]
}

export default slowNetwork
