import { installPackages } from './install.mjs'
import { installChromium } from './installChromium.mjs'

installPackages()
installChromium()
const { register } = await import('tsx/esm/api')
register()
await import('../tests/bench/run.ts')
