import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { build } from 'vite'

const root = fileURLToPath(new URL('../..', import.meta.url))

/**
 * Builds the application and gives its folder. It is built each time, so that journeys never test an older version. The
 * folder isn't `dist`, whose files a running `npm start` still needs. A second test run has a folder of its own too.
 */
export const buildApplication = () => buildAside('index.html')

/** Builds the developers' gallery and gives its folder. `/gallery.html#media` opens a page of it. */
export const buildGallery = () => buildAside('gallery.html')

async function buildAside(page: string): Promise<string> {
  const outDir = mkdtempSync(join(tmpdir(), 'application-'))
  process.once('exit', () => rmSync(outDir, { recursive: true, force: true }))
  const rolldownOptions = { input: `${root}${page}` }
  await building(() =>
    build({ root, logLevel: 'warn', build: { outDir, emptyOutDir: true, rolldownOptions } }),
  )
  return outDir
}

/** Builds one of our modules as a plain script that can run in a page. */
export async function buildScript(path: string): Promise<string> {
  const lib = { entry: `${root}${path}`, formats: ['iife' as const], name: 'script' }
  const define = {
    // Vite doesn't replace this when it builds a library.
    'process.env.NODE_ENV': '"production"',
    // A plain script has no address of its own. Its workers are those of the application that the page's server has.
    'import.meta.url': 'location.href',
  }
  const built = await building(() =>
    build({
      root,
      logLevel: 'warn',
      define,
      build: { write: false, lib, rolldownOptions: { output: { codeSplitting: false } } },
    }),
  )
  const [bundle] = built as { output: { code: string }[] }[]
  return bundle!.output[0]!.code
}

/** With the test runner's NODE_ENV, the build would contain React's development version. */
async function building<T>(work: () => Promise<T>): Promise<T> {
  const { NODE_ENV } = process.env
  process.env.NODE_ENV = 'production'
  try {
    return await work()
  } finally {
    process.env.NODE_ENV = NODE_ENV
  }
}
