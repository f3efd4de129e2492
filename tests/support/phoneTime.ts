import type { BrowserContext } from 'playwright-core'

interface PhoneTime {
  /** So far ahead is the phone of this machine. What has waited for it happens now. */
  moveTo(aheadMs: number): Promise<void>
}
declare const phoneTime: PhoneTime

const LONG_MS = 600

/**
 * Sets how far a phone is ahead of this machine, also for the pages that it opens later. What takes longer than a touch
 * happens only so: a toast stays, nothing is given up, however busy the machine is. Animations and short waits go on.
 */
export async function setPhoneTime(phone: BrowserContext, aheadMs: number) {
  const time = { aheadMs, longMs: LONG_MS }
  await phone.addInitScript(keepTime, time)
  const frames = phone.pages().flatMap((page) => page.frames())
  // A page that goes meanwhile has no time any more.
  await Promise.all(frames.map((frame) => frame.evaluate(keepTime, time).catch(() => {})))
}

/** Runs in the page: first when it opens, then whenever its time is moved. */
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
  // In a frame lives somebody else's page, which goes its own way: a payment app returns when it is done.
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

  /** Each on its own, as the browser does it: one that fails is an error of the page and stops no other. */
  const moveTo: PhoneTime['moveTo'] = async (aheadMs) => {
    ahead = Math.max(ahead, aheadMs)
    const due = [...waits].filter(([, { at }]) => at <= ahead).toSorted(([, a], [, b]) => a.at - b.at)
    for (const [id, wait] of due) {
      start(() => {
        // One before it may have called it off.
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
