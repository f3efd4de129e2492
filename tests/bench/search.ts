import type { Page } from 'playwright-core'
import { ImSwitches } from '../../server/im/ImSwitches'
import { type Bench, type Measure, median } from './Bench'

const RUNS = 9
const STARTS = 5
/** The shortest time in which somebody types a word. */
const WRITING_MS = 1000

/** The time from the tap on 搜索 until the first found message is on the screen. */
async function searchTime(page: Page, word: string, writingMs: number): Promise<number> {
  await page.getByRole('button', { name: '搜索' }).click()
  await page.getByPlaceholder('搜索').fill(word)
  await page.waitForTimeout(writingMs)
  const time = await page.evaluate(async (word) => {
    const start = performance.now()
    document.querySelector<HTMLElement>('[data-route="/global_search"] [type="submit"]')!.click()
    const found = () =>
      [...document.querySelectorAll('[data-route="/global_search"] mark')].some(
        ({ textContent }) => textContent === word,
      )
    while (!found()) await new Promise(requestAnimationFrame)
    return performance.now() - start
  }, word)
  await page.goBack()
  await page.locator('[data-route="/global_search"]').waitFor({ state: 'detached' })
  return time
}

/**
 * The time of a usual search, and that of the first search after a start if the user pastes the word instead of typing
 * it.
 */
async function searchTimes({ server, openPage }: Bench, userID: string, conversations: number) {
  new ImSwitches(server).fill(userID, { conversations, messages: 100 })
  const page = await openPage(server.world.accounts.get(userID)!.nickName)
  const start = async () => {
    await page.goto('/')
    await page.getByRole('navigation').getByText('消息').click()
    // The first visit copies all messages to the phone, so it isn't measured.
    await page.getByText('第 100 条消息').first().waitFor({ timeout: 60_000 })
  }
  await start()
  const usual: number[] = []
  for (let run = 0; run < RUNS; run++) usual.push(await searchTime(page, `第 ${run + 10} 条`, WRITING_MS))
  const first: number[] = []
  for (let run = 0; run < STARTS; run++) {
    await start()
    first.push(await searchTime(page, `第 ${run + 10} 条`, 0))
  }
  return { usual: median(usual), first: median(first) }
}

const search: Measure = async (bench) => {
  const many = await searchTimes(bench, '1003', 100)
  const few = await searchTimes(bench, '1004', 1)
  return [
    {
      what: 'Search in 10,000 messages until the first hit shows, against one in 100',
      unit: 'ms',
      value: many.usual,
      simplest: few.usual,
      goal: 200,
    },
    {
      what: 'The same as the first search after a start',
      unit: 'ms',
      value: many.first,
      simplest: few.first,
      goal: 300,
    },
  ]
}

export default search
