import type { BrowserContext } from 'playwright-core'

/** From now on the phone's time can be moved. */
export async function installClock(phone: BrowserContext, time: number) {
  await phone.clock.install({ time })
  // The movable timers keep to themselves what is thrown in them.
  await phone.addInitScript(() => {
    for (const name of [
      'setTimeout',
      'setInterval',
      'requestAnimationFrame',
      'requestIdleCallback',
    ] as const) {
      const start = window[name] as (run: (...args: unknown[]) => void, ...rest: unknown[]) => number
      const startHeard: typeof start = (run, ...rest) =>
        start(
          (...args) => {
            try {
              run(...args)
            } catch (error) {
              reportError(error)
            }
          },
          ...rest,
        )
      Object.assign(window, { [name]: startHeard })
    }
  })
}
