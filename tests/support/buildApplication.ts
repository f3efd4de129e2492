import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { build } from 'vite'

const root = fileURLToPath(new URL('../..', import.meta.url))

/**
 * The built application's folder. Built afresh, so that a journey never walks through yesterday's pages, and aside from
 * `dist`: neither a second run nor a running `npm start` loses its pages meanwhile.
 */
export const buildApplication = () => buildAside('index.html')

/** The folder of the developers' gallery: `/gallery.html#media`. */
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

/** A module of ours as a plain script, to run in a page. */
export async function buildScript(path: string): Promise<string> {
  const lib = { entry: `${root}${path}`, formats: ['iife' as const], name: 'script' }
  // A library leaves this to whoever builds with it.
  const define = { 'process.env.NODE_ENV': '"production"' }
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

/** The test runner's NODE_ENV would put React's development version into the build. */
async function building<T>(work: () => Promise<T>): Promise<T> {
  const { NODE_ENV } = process.env
  process.env.NODE_ENV = 'production'
  try {
    return await work()
  } finally {
    process.env.NODE_ENV = NODE_ENV
  }
}
