import { installPackages, npm, run } from './install.mjs'
import { installChromium } from './installChromium.mjs'

installPackages()
installChromium()
npm('run', '--silent', 'check')
// Vitest runs the journeys last. They build the application first.
run(process.execPath, 'node_modules/vitest/vitest.mjs', 'run', ...process.argv.slice(2))
