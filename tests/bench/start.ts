import { gzipSync } from 'node:zlib'
import type { Page } from 'playwright-core'
import { type Measure, median } from './Bench'

const RUNS = 7
/** The splash screen shows for this long, even if the tabs are ready earlier. */
const SPLASH_MS = 1000

interface Watching {
  shown: Promise<number>
}

/** The compressed size of the scripts that the document itself names. All others load after the first screen. */
async function scriptKbOf({ request }: Page, address: string) {
  const document = await (await request.get(address)).text()
  const scripts = [...document.matchAll(/(?:src|href)="([^"]+\.js)"/g)].map(([, name]) => request.get(name!))
  const sizes = (await Promise.all(scripts)).map(async (script) => gzipSync(await script.body()).length)
  return (await Promise.all(sizes)).reduce((sum, size) => sum + size, 0) / 1024
}

/** Opens an address. Gives the time until `selector` was on the screen, and the number of requests until then. */
async function load(page: Page, address: string, selector: string) {
  await page.addInitScript((selector) => {
    const watching = globalThis as unknown as Watching
    watching.shown = new Promise((resolve) => {
      const observer = new MutationObserver(() => {
        if (!document.querySelector(selector)) return
        observer.disconnect()
        requestAnimationFrame(() => resolve(performance.now()))
      })
      observer.observe(document, { childList: true, subtree: true })
    })
  }, selector)
  await page.goto(address)
  const { time, requests } = await page.evaluate(async () => {
    const time = await (globalThis as unknown as Watching).shown
    // Others may have begun before this answer arrives. The document itself isn't in the list.
    const before = performance.getEntriesByType('resource').filter(({ startTime }) => startTime < time)
    return { time, requests: before.length + 1 }
  })
  return { time, requests, scriptKb: await scriptKbOf(page, address) }
}

type Load = Awaited<ReturnType<typeof load>>

const start: Measure = async ({ openPage }) => {
  const application: Load[] = []
  const simplest: Load[] = []
  for (let run = 0; run < RUNS; run++) {
    application.push(await load(await openPage(), '/', 'nav'))
    simplest.push(await load(await openPage(), '/simplest', 'p'))
  }
  const row = (key: 'time' | 'requests' | 'scriptKb') => ({
    value: median(application.map((run) => run[key])) - (key === 'time' ? SPLASH_MS : 0),
    simplest: median(simplest.map((run) => run[key])),
  })
  return [
    { what: 'Start: tabs shown after the splash', unit: 'ms', ...row('time') },
    { what: 'Start: requests until then', unit: '', ...row('requests') },
    { what: 'Start: JavaScript, compressed', unit: 'KB', ...row('scriptKb'), goal: 200 },
  ]
}

export default start
