/*
 * Builds the application, serves it from a local server and runs the measurements of this
 * directory one after another, then prints their rows as a table. All of them share one server, so
 * what one adds to its world is there for the next unless the server is reset. Phones aren't
 * shared.
 */
import { readdirSync } from 'node:fs'
import { buildApplication } from '@tests/buildApplication'
import { openBrowser } from '@tests/openBrowser'
import { openPhone, prepare } from '@tests/phones'
import type { Browser } from 'playwright-core'
import { builtApplication } from '../../server/builtApplication'
import { startServer } from '../../server/startServer'
import type { Bench, Measure, Row } from './Bench'

const SIMPLEST = `<!doctype html><script type="module">
const text = document.createElement('p')
text.textContent = '首页'
document.body.append(text)
</script>`

const dist = await buildApplication()
const server = await startServer({
  async pages(app, local) {
    app.get('/simplest', (_, reply) => reply.type('text/html; charset=utf-8').send(SIMPLEST))
    await builtApplication(dist)(app, local)
  },
})
/** Each phone has a browser of its own: what the former one still had to do ends with it. */
let browser: Browser | undefined

const bench: Bench = {
  server,
  // Closes the former page's browser, so a measurement can't use two pages at once. By default the
  // processor runs four times slower.
  async openPage(person, slowdown = 4) {
    await browser?.close()
    browser = await openBrowser()
    const phone = await openPhone(browser, server)
    // `tsx`, which runs this file, adds calls of `__name` to functions. Pages don't have that helper.
    await phone.addInitScript({ content: 'globalThis.__name = (named) => named' })
    const page = await phone.newPage()
    await prepare(page, server, person)
    const devTools = await phone.newCDPSession(page)
    await devTools.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
    return page
  },
}

/** `npm run bench -- chat` runs only the file `chat.ts`. */
const [, , only = ''] = process.argv
/**
 * The lower-case first letter leaves out `Bench.ts`, and `run.ts` mustn't import itself. The
 * argument is a prefix: `c` runs chat, contacts and conversations.
 */
const files = readdirSync(import.meta.dirname).filter(
  (file) => /^[a-z].*\.ts$/.test(file) && file !== 'run.ts' && file.startsWith(only),
)
const rows: Row[] = []
for (const file of files) {
  const { default: measure }: { default: Measure } = await import(`./${file}`)
  rows.push(...(await measure(bench)))
}

const shown = (value: number, unit: string) => `${Math.round(value)} ${unit}`.trim()
/**
 * The goal is checked before rounding, so 300.4 against 300 prints as 300 ms and still counts as
 * exceeded. A simplest value of 0 leaves the ratio empty.
 */
const table = [
  ['', 'application', 'simplest page', 'ratio', 'goal'],
  ...rows.map(({ what, unit, value, simplest, goal }) => [
    what,
    shown(value, unit),
    shown(simplest, unit),
    simplest ? (value / simplest).toFixed(1) : '',
    goal ? `${shown(goal, unit)} ${value > goal ? 'EXCEEDED' : 'met'}` : '',
  ]),
]
const widths = table[0]!.map((_, column) => Math.max(...table.map((row) => row[column]!.length)))
for (const row of table) console.log(row.map((cell, column) => cell.padEnd(widths[column]!)).join('  '))

// The browser of the last measurement is still open here.
await browser?.close()
await server.close()
