import { execFileSync } from 'node:child_process'
import { fileURLToPath } from 'node:url'

const root = fileURLToPath(new URL('../..', import.meta.url))

/** The built application's folder. Built afresh, so that a journey never walks through yesterday's pages. */
export function buildApplication(): string {
  // The test runner's NODE_ENV would put React's development version into the build.
  const env = { ...process.env, NODE_ENV: 'production' }
  execFileSync(process.execPath, ['node_modules/vite/bin/vite.js', 'build', '--logLevel', 'warn'], {
    cwd: root,
    env,
    stdio: 'inherit',
  })
  return `${root}dist`
}
