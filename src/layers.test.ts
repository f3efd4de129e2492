import { readdirSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { expect, it } from 'vitest'

/** Folders from the lowest to the highest: each uses only itself and those before it. */
const LAYERS = [
  'platform',
  'x_app_design',
  'api',
  'core',
  'im_common',
  'im_live',
  'modules',
  'routes',
  'gallery',
]
const layerOf = (path: string) => LAYERS.findIndex((layer) => path.startsWith(`${layer}/`))
const moduleOf = (path: string) => /^modules\/\w+/.exec(path)?.[0]

/** The one file of a module that names pages of other modules: each tab is such a page, fetched when it opens. */
const TABS = 'modules/index/tabs.ts'

const files = readdirSync(import.meta.dirname, { recursive: true, encoding: 'utf8' }).filter(
  (path) => /\.tsx?$/.test(path) && !/\.test\./.test(path),
)

/** All that a file imports, as paths in this folder: `from '…'`, `import '…'` and `import('…')`. */
function importsOf(path: string): string[] {
  const text = readFileSync(join(import.meta.dirname, path), 'utf8')
  return [...text.matchAll(/\b(?:from|import)\b[\s(]*'([@.][^']*)'/g)].map(([, name]) =>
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
        return isForeign && file !== TABS && /Page$|\/views\//.test(used)
      })
      .map((used) => `${file} uses ${used}`),
  )
  expect(wrong).toEqual([])
})
