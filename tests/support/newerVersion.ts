import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll } from 'vitest'

const NAMED = /[\w.-]+-[\w-]{8}(?=\.\w+)/g
const TEXT = /\.(js|css|json|html)$/

/**
 * Writes a copy of a built application as if something had changed in each of its files: all have other names, as the
 * build names them by their content. Its document says `data-version="…"`. Gives its folder.
 */
export function newerVersion(dist: string, version: string): string {
  const folder = mkdtempSync(join(tmpdir(), 'application-'))
  afterAll(() => rmSync(folder, { recursive: true, force: true }))
  mkdirSync(join(folder, 'assets'))
  const files = readdirSync(dist, { recursive: true, encoding: 'utf8' }).filter((file) =>
    /\.(?!gz$)\w+$/.test(file),
  )
  const known = new Set(files.flatMap((file) => file.match(NAMED) ?? []))
  const renamed = (text: string) => text.replace(NAMED, (name) => (known.has(name) ? name + version : name))
  for (const file of files) {
    const content = readFileSync(join(dist, file))
    const text = () => renamed(String(content)).replace('<html', `<html data-version="${version}"`)
    writeFileSync(join(folder, renamed(file)), TEXT.test(file) ? text() : content)
  }
  return folder
}
