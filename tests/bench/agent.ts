import { longestTask } from '@tests/longestTask'
import type { Page } from 'playwright-core'
import type { LocalServer } from '../../server/startServer'
import { type Bench, type Measure, median, type Row } from './Bench'

const RUNS = 9
/** The agent's speed in this measurement: several times that of a real model. */
const PACE = 0.05

/** The longest task between the question and the end of the answer. */
const longestStep = (page: Page, question: string) =>
  longestTask(page, async () => {
    const stop = page.getByRole('button', { name: '停止' })
    await page.getByPlaceholder('发送消息...').fill(question)
    // On a busy machine a short answer may be complete before the click has returned, so the wait begins before it.
    const hasBegun = stop.waitFor()
    await page.getByRole('button', { name: '发送' }).click()
    await hasBegun
    await stop.waitFor({ state: 'detached' })
  })

async function growing({ server, openPage }: Bench, slowdown: number): Promise<Row[]> {
  server.world.agent.pace = PACE
  const page = await openPage('小红', slowdown)
  await page.goto('/agent/chat')
  // Otherwise the page's own first drawing would count as a step of the first answer.
  await page.waitForLoadState('networkidle')
  const simplest = await longestStep(page, '攻略')
  const rows: Row[] = []
  for (const [what, question] of [
    ['Answer of 20,000 characters grows: longest step', '长文'],
    ['The same in one paragraph', '长段'],
  ] as const)
    rows.push({
      what: slowdown > 1 ? `${what}, ${slowdown} times slower` : what,
      unit: 'ms',
      value: await longestStep(page, question),
      simplest,
      goal: slowdown > 1 ? undefined : 50,
    })
  return rows
}

/** Creates a conversation with this number of messages and gives its id. */
function fill({ world }: LocalServer, messages: number): string {
  const session = world.agent.newSession('1001')
  for (let at = 1; at <= messages; at++)
    session.messages.push({
      uuid: world.newId(),
      role: at % 2 ? 'user' : 'assistant',
      type: at % 2 ? 'user' : 'assistant',
      content: `第 ${at} 句，**一共** ${messages} 句`,
      contentBlocks: [],
    })
  return session.id
}

async function opening({ server, openPage }: Bench): Promise<Row> {
  const page = await openPage('小明')
  const times: number[][] = [[], []]
  for (let run = 0; run < RUNS; run++)
    for (const [at, messages] of [500, 5].entries()) {
      await page.goto(`/agent/chat?sessionId=${fill(server, messages)}`)
      const time = await page.evaluate(async (text) => {
        while (!document.querySelector('[role=log]')?.textContent?.includes(text))
          await new Promise(requestAnimationFrame)
        return performance.now()
      }, `第 ${messages} 句`)
      times[at]!.push(time)
    }
  const [value, simplest] = times.map(median) as [number, number]
  return { what: 'Agent chat of 500 messages opened, against one of 5', unit: 'ms', value, simplest }
}

const agent: Measure = async (bench) => [
  ...(await growing(bench, 1)),
  ...(await growing(bench, 4)),
  await opening(bench),
]

export default agent
