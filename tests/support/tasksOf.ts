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

interface Task {
  ms: number
  /** The browser drew the page in it. Known while something asks for each frame. */
  isFrame: boolean
}

/** What the page's own thread does at one go with our code, and with what that makes it draw, in their order. */
export async function tasksOf(page: Page, act: () => Promise<void>): Promise<Task[]> {
  const browser = page.context().browser()!
  await browser.startTracing(page, {
    categories: ['devtools.timeline', 'disabled-by-default-devtools.timeline'],
  })
  await act()
  const { traceEvents }: { traceEvents: TraceEvent[] } = JSON.parse(String(await browser.stopTracing()))
  const threadOf = ({ pid, tid }: TraceEvent) => `${pid}/${tid}`
  const mains = new Set(traceEvents.filter(({ args }) => args.name === 'CrRendererMain').map(threadOf))
  const events = traceEvents
    .filter((event) => event.ph === 'X' && mains.has(threadOf(event)))
    .toSorted((a, b) => a.ts - b.ts)
  const inside = (task: TraceEvent, name: string) =>
    events.some(
      (event) =>
        event.name === name &&
        threadOf(event) === threadOf(task) &&
        event.ts >= task.ts &&
        event.ts <= task.ts + (task.dur ?? 0),
    )
  return (
    events
      // The browser's own errands, such as writing this very trace, aren't ours.
      .filter((event) => event.name === 'RunTask' && inside(event, 'FunctionCall'))
      .map((task) => ({ ms: (task.tdur ?? 0) / 1000, isFrame: inside(task, 'FireAnimationFrame') }))
  )
}
