import { ImSwitches } from '../../server/im/switches'
import { type Bench, type Measure, median } from './Bench'

const RUNS = 9
/** Nobody writes a word faster. */
const WRITING_MS = 1000

/** From the tap on 搜索 until the first message that was found is on the screen. */
async function searchTime({ server, openPage }: Bench, userID: string, conversations: number) {
  new ImSwitches(server).fill(userID, { conversations, messages: 100 })
  const page = await openPage(server.world.accounts.get(userID)!.nickName)
  await page.goto('/')
  await page.getByRole('navigation').getByText('消息').click()
  // The first visit copies everything to the phone.
  await page.getByText('第 100 条消息').first().waitFor({ timeout: 60_000 })
  const times: number[] = []
  for (let run = 0; run < RUNS; run++) {
    await page.getByRole('button', { name: '搜索' }).click()
    const word = `第 ${run + 10} 条`
    await page.getByPlaceholder('搜索').fill(word)
    await page.waitForTimeout(WRITING_MS)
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
    times.push(time)
    await page.goBack()
    await page.locator('[data-route="/global_search"]').waitFor({ state: 'detached' })
  }
  return median(times)
}

const search: Measure = async (bench) => [
  {
    what: 'Search in 10,000 messages until the first hit shows, against one in 100',
    unit: 'ms',
    value: await searchTime(bench, '1003', 100),
    simplest: await searchTime(bench, '1004', 1),
    goal: 200,
  },
]

export default search
