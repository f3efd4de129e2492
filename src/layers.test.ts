import { readdirSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { expect, it } from 'vitest'

/** The folders of a folder, the lowest first: each uses only itself and those before it. */
const FLOORS: Record<string, string[]> = {
  '.': ['platform', 'design', 'api', 'core', 'live', 'modules', 'routes', 'gallery'],
  'modules/im': [
    'records',
    'messages',
    'composer',
    'views',
    'kept',
    'chat',
    'choosing',
    'search',
    'places',
    'people',
    'groups',
    'tab',
  ],
}

/** The one file of a module that names pages of other modules: each tab is such a page, fetched when it opens. */
const TABS = 'modules/shell/tabs.ts'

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

/** -1 for what stands beside the floors or elsewhere. */
const floorIn = (folder: string, path: string) =>
  FLOORS[folder]!.findIndex((floor) => path.startsWith(join(folder, floor, '/')))

const leadsUp = (file: string, used: string) =>
  Object.keys(FLOORS).some((folder) => {
    const floor = floorIn(folder, file)
    return floor >= 0 && floorIn(folder, used) > floor
  })

const moduleOf = (path: string) => /^modules\/\w+/.exec(path)?.[0]

/** A module may use what another one has, except its pages and its folders `views`. */
const isOfOtherPages = (file: string, used: string) => {
  const isForeign = moduleOf(file) && moduleOf(used) && moduleOf(file) !== moduleOf(used)
  return isForeign && file !== TABS && /Page$|\/views\//.test(used)
}

it.each(Object.entries(FLOORS))('knows the floor of each folder in %s', (folder, floors) => {
  const entries = readdirSync(join(import.meta.dirname, folder), { withFileTypes: true })
  const folders = entries.filter((entry) => entry.isDirectory()).map(({ name }) => name)
  expect(folders.sort()).toEqual(floors.toSorted())
})

it('lets each part of the application use only what stands before it', () => {
  const wrong = files.flatMap((file) =>
    importsOf(file)
      .filter((used) => used.startsWith('..') || leadsUp(file, used) || isOfOtherPages(file, used))
      .map((used) => `${file} uses ${used}`),
  )
  expect(wrong).toEqual([])
})

it('waits for the answer to a question before it acts', () => {
  const hasty = files.filter((path) => {
    if (floorIn('.', path) === FLOORS['.']!.indexOf('gallery')) return false
    const text = readFileSync(join(import.meta.dirname, path), 'utf8')
    return /(?<!(?:await|return|=>|function)\s+)\baskToConfirm\(/.test(text)
  })
  expect(hasty).toEqual([])
})
