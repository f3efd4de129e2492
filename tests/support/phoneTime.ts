import type { BrowserContext } from 'playwright-core'

interface PhoneTime {
  /** Sets how far the phone's clock is ahead of this machine's. Timers that have become due run now. */
  moveTo(aheadMs: number): Promise<void>
}
declare const phoneTime: PhoneTime

const LONG_MS = 600

/**
 * Sets how far a phone's clock is ahead of this machine's, also for pages that it opens later. Timers of 0.6 s or
 * longer run only by this: a toast stays, and no request times out, however busy the machine is. Animations and short
 * timers run as usual.
 */
export async function setPhoneTime(phone: BrowserContext, aheadMs: number) {
  const time = { aheadMs, longMs: LONG_MS }
  await phone.addInitScript(keepTime, time)
  const frames = phone.pages().flatMap((page) => page.frames())
  // A page may close while this runs. Then its clock doesn't matter.
  await Promise.all(frames.map((frame) => frame.evaluate(keepTime, time).catch(() => {})))
}

/** Runs in the page: first when it opens, then whenever its clock is moved. */
function keepTime({ aheadMs, longMs }: { aheadMs: number; longMs: number }): Promise<void> {
  if ('phoneTime' in window) return phoneTime.moveTo(aheadMs)
  interface Wait {
    at: number
    run(): void
    timer?: number
  }
  const waits = new Map<number, Wait>()
  let ahead = aheadMs
  let lastId = 0
  // A frame contains the page of another application, whose timers all run as usual. A payment application, for
  // example, returns by itself.
  const isFrame = window !== top
  const { Date: MachineDate, setTimeout: start, clearTimeout: stop } = window

  const now = () => MachineDate.now() + ahead
  window.Date = new Proxy(MachineDate, {
    construct: (type, given, made) => Reflect.construct(type, given.length ? given : [now()], made),
    get: (type, name) => (name === 'now' ? now : Reflect.get(type, name)),
  })

  const timers = (isRepeated: boolean) =>
    function wait(act: (...given: unknown[]) => void, ms = 0, ...given: unknown[]) {
      const id = ++lastId
      const begin = () => {
        const run = () => {
          if (isRepeated) begin()
          else waits.delete(id)
          act(...given)
        }
        waits.set(id, { at: ahead + ms, run, timer: ms < longMs || isFrame ? start(run, ms) : undefined })
      }
      begin()
      return id
    }
  const callOff = (id?: number) => {
    stop(waits.get(id!)?.timer)
    waits.delete(id!)
  }

  /** Runs each timer in a task of its own, as browsers do: if one fails, the other ones still run. */
  const moveTo: PhoneTime['moveTo'] = async (aheadMs) => {
    ahead = Math.max(ahead, aheadMs)
    const due = [...waits].filter(([, { at }]) => at <= ahead).toSorted(([, a], [, b]) => a.at - b.at)
    for (const [id, wait] of due) {
      start(() => {
        // An earlier timer may have cancelled this one.
        if (waits.get(id) !== wait) return
        stop(wait.timer)
        wait.run()
      })
    }
    await new Promise((resolve) => start(resolve))
  }

  Object.assign(window, {
    setTimeout: timers(false),
    setInterval: timers(true),
    clearTimeout: callOff,
    clearInterval: callOff,
    phoneTime: { moveTo } satisfies PhoneTime,
  })
  return Promise.resolve()
}
