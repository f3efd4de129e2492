import { execFileSync } from 'node:child_process'
import { findChromium } from './findChromium.mjs'
import { run } from './install.mjs'

/** Leaves a Chromium that the tests find: one that is there, Debian's, or playwright's own. */
export function installChromium() {
  if (findChromium()) return
  console.log('Installing Chromium')
  if (process.getuid?.() === 0 && installFromDebian() && findChromium()) return
  run(process.execPath, 'node_modules/playwright-core/cli.js', 'install', 'chromium')
}

function installFromDebian() {
  try {
    const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' }
    execFileSync('apt-get', ['update', '-q'], { stdio: 'inherit' })
    const packages = ['chromium-headless-shell', 'fonts-noto-cjk']
    execFileSync('apt-get', ['install', '-qy', '--no-install-recommends', ...packages], {
      stdio: 'inherit',
      env,
    })
    return true
  } catch {
    return false
  }
}
