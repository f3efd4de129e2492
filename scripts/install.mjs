import { execFileSync } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

export const root = fileURLToPath(new URL('..', import.meta.url))
process.chdir(root)

/** Runs a command and shows its output. If it fails, this process ends with the same exit code. */
export function run(command, ...args) {
  try {
    execFileSync(command, args, { stdio: 'inherit' })
  } catch (error) {
    if (error.code) console.error(error.message)
    process.exit(error.status || 1)
  }
}

export function npm(...args) {
  const own = process.env.npm_execpath
  if (own) run(process.execPath, own, ...args)
  else run('npm', ...args)
}

/** Installs the packages, unless those that the lock file names are there already. */
export function installPackages() {
  const wanted = packagesOf('package-lock.json')
  const there = packagesOf('node_modules/.package-lock.json')
  const isMissing = ([path, { version, optional }]) => path && !optional && there[path]?.version !== version
  if (!Object.entries(wanted).some(isMissing)) return
  console.log('Installing packages')
  // The log level hides warnings of packages that ask for a newer Node.js than they need.
  npm('ci', '--include=dev', '--no-audit', '--no-fund', '--loglevel=error')
}

function packagesOf(lockFile) {
  try {
    return JSON.parse(readFileSync(lockFile, 'utf8')).packages
  } catch {
    return {}
  }
}
