import { installPackages } from './install.mjs'
import { installChromium } from './installChromium.mjs'

/** Runs a file of ours that needs a browser: `node scripts/run.mjs tests/bench/run.ts`, with what else it takes. */
installPackages()
installChromium()
const { register } = await import('tsx/esm/api')
register()
const [file] = process.argv.splice(2, 1)
await import(`../${file}`)
