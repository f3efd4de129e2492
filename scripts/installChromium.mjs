import { execFileSync } from 'node:child_process'
import { findChromium } from './findChromium.mjs'
import { run } from './install.mjs'

/** Makes sure that the tests find a Chromium. If there is none, installs Debian's or playwright's own. */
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
