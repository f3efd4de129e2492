import { installPackages } from './install.mjs'
import { installChromium } from './installChromium.mjs'

/** Runs one of our files that need a browser, with its arguments: `node scripts/run.mjs tests/bench/run.ts chat`. */
installPackages()
installChromium()
const { register } = await import('tsx/esm/api')
register()
const [file] = process.argv.splice(2, 1)
await import(`../${file}`)
