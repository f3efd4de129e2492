import type { Page } from 'playwright-core'

interface TraceEvent {
  name: string
  ph: string
  pid: number
  tid: number
  ts: number
  dur?: number
  /** What it took of the processor, in microseconds: others that work on this machine don't count. */
  tdur?: number
  args: { name?: string }
}

/** The longest that the page's own thread was busy at one go with our code and what that made it draw, in ms. */
export async function longestTask(page: Page, act: () => Promise<void>): Promise<number> {
  const browser = page.context().browser()!
  await browser.startTracing(page, {
    categories: ['devtools.timeline', 'disabled-by-default-devtools.timeline'],
  })
  await act()
  const { traceEvents }: { traceEvents: TraceEvent[] } = JSON.parse(String(await browser.stopTracing()))
  const threadOf = ({ pid, tid }: TraceEvent) => `${pid}/${tid}`
  const mains = new Set(traceEvents.filter(({ args }) => args.name === 'CrRendererMain').map(threadOf))
  const events = traceEvents.filter((event) => event.ph === 'X' && mains.has(threadOf(event)))
  const calls = events.filter(({ name }) => name === 'FunctionCall')
  const tasks = events
    .filter(({ name }) => name === 'RunTask')
    .toSorted((a, b) => (b.tdur ?? 0) - (a.tdur ?? 0))
  // The browser's own errands, such as writing this very trace, aren't ours.
  const longest = tasks.find((task) =>
    calls.some(
      (call) =>
        threadOf(call) === threadOf(task) && call.ts >= task.ts && call.ts <= task.ts + (task.dur ?? 0),
    ),
  )
  return (longest?.tdur ?? 0) / 1000
}
