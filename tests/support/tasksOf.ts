import type { Page } from 'playwright-core'

interface TraceEvent {
  name: string
  ph: string
  pid: number
  tid: number
  ts: number
  dur?: number
  /**
   * The processor time of the task in microseconds. Unlike `dur`, it doesn't grow when other programs use this machine.
   */
  tdur?: number
  args: { name?: string }
}

interface Task {
  ms: number
  /** Whether the browser has drawn a frame in this task. That is only known while the page requests every frame. */
  isFrame: boolean
}

/** The tasks of the page's main thread that ran our code, or the drawing that it caused, in order. */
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
      // Leaves out the browser's own tasks, such as writing this trace.
      .filter((event) => event.name === 'RunTask' && inside(event, 'FunctionCall'))
      .map((task) => ({ ms: (task.tdur ?? 0) / 1000, isFrame: inside(task, 'FireAnimationFrame') }))
  )
}
