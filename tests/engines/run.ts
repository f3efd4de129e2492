import { mkdirSync, writeFileSync } from 'node:fs'
import { buildApplication } from '@tests/buildApplication'
import { startServer } from '../../server/startServer'
import { chromium, oldChromium } from './chromium'
import { firefox } from './firefox'
import { Person } from './Person'
import type { Phone } from './Phone'
import { signIn, steps } from './walk'
import { webkit } from './webkit'

const PICTURES = 'test-results'

/** `npm run engines -- firefox` walks through one engine only. */
const [, , only = ''] = process.argv
const server = await startServer({ dist: await buildApplication() })
const hong = new Person(await chromium.start(chromium.find()[0]!, server.url))
await hong.opens('/')
await hong.taps('关闭')
await signIn(hong, '13800000002')

// Whoever stops the walk ends what it has started.
for (const signal of ['SIGINT', 'SIGTERM']) process.once(signal, () => process.exit(1))

let hasFailed = false
for (const engine of [chromium, oldChromium, firefox, webkit]) {
  if (!engine.name.toLowerCase().includes(only.toLowerCase())) continue
  const binaries = engine.find()
  if (!binaries.length) console.log(`\n${engine.name} isn't here. To get it: ${engine.howToGet}`)
  for (const binary of binaries) {
    const phone = await engine.start(binary, server.url)
    console.log(`\n${phone.browser}`)
    await walk(phone)
    await phone.close()
  }
}
process.exit(hasFailed ? 1 : 0)

async function walk(phone: Phone) {
  const ming = new Person(phone)
  for (const [name, go] of Object.entries(steps)) {
    const began = Date.now()
    const [lack, failure] = await go({ ming, hong, server }).then(
      (lack) => [lack],
      (error: Error) => [undefined, error.message],
    )
    const seconds = Math.round((Date.now() - began) / 1000)
    console.log(lack ? `  – ${name}: ${lack}` : `  ${failure ? '✗' : '✓'} ${name} (${seconds} s)`)
    if (!failure) continue
    hasFailed = true
    console.log(`    ${failure}`)
    await keepPicture(phone, name).catch(() => console.log('    The browser has ended.'))
  }
}

async function keepPicture(phone: Phone, name: string) {
  const path = `${PICTURES}/${phone.browser}, ${name}.png`
  const picture = await phone.picture()
  mkdirSync(PICTURES, { recursive: true })
  writeFileSync(path, Buffer.from(picture, 'base64'))
  console.log(`    ${path}`)
}
