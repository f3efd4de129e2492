import { readdirSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { expect, it } from 'vitest'

/** Each uses only itself and what stands before it. */
const LAYERS = ['platform', 'x_app_design', 'api', 'core', 'im_common', 'im_live', 'modules', 'routes']
const layerOf = (path: string) => LAYERS.findIndex((layer) => path.startsWith(`${layer}/`))
const moduleOf = (path: string) => /^modules\/\w+/.exec(path)?.[0]

const files = readdirSync(import.meta.dirname, { recursive: true, encoding: 'utf8' }).filter(
  (path) => /\.tsx?$/.test(path) && !/\.test\./.test(path),
)

/** What a file imports, as paths in this folder. Pages that are only fetched when they open don't count. */
function importsOf(path: string): string[] {
  const text = readFileSync(join(import.meta.dirname, path), 'utf8')
  return [...text.matchAll(/\bfrom '([@.][^']*)'/g)].map(([, name]) =>
    name!.startsWith('@/') ? name!.slice(2) : join(dirname(path), name!),
  )
}

it('lets each part of the application use only what stands before it', () => {
  const wrong = files.flatMap((file) =>
    importsOf(file)
      .filter((used) => {
        if (used.startsWith('..')) return true
        if (layerOf(file) >= 0 && layerOf(used) > layerOf(file)) return true
        const isForeign = moduleOf(file) && moduleOf(used) && moduleOf(file) !== moduleOf(used)
        return isForeign && /Page$|\/views\//.test(used)
      })
      .map((used) => `${file} uses ${used}`),
  )
  expect(wrong).toEqual([])
})
