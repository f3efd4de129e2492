import type { Page } from 'playwright-core'

const LOOKS = ['getByText', 'getByRole', 'getByLabel', 'getByPlaceholder', 'getByAltText'] as const

/**
 * Makes the methods of a page find only what a person could see and touch. Covered pages and the other tabs stay in the
 * document, and a closed page stays until it has slid away: the `getBy…` methods ignore them, `locator` finds
 * everything. (A page that is still sliding in lies beside the screen, and playwright would scroll to it.) `goto` and
 * `reload` end after the splash screen.
 */
export function asPerson(page: Page, passSplash: (page: Page) => Promise<void>): Page {
  const reachable = page.locator(':not([inert], [inert] *, [data-place] *, [data-phase="entering"] *)')
  readWholeWords(page)
  readWholeWords(Object.getPrototypeOf(reachable))
  for (const look of LOOKS) {
    const all = page[look].bind(page) as (...args: unknown[]) => ReturnType<Page[typeof look]>
    Object.assign(page, { [look]: (...args: unknown[]) => all(...args).and(reachable) })
  }
  for (const open of ['goto', 'reload'] as const) {
    const load = page[open].bind(page) as (...args: unknown[]) => ReturnType<Page[typeof open]>
    Object.assign(page, {
      async [open](...args: unknown[]) {
        const answer = await load(...args)
        if (await page.locator('#app').count()) await passSplash(page)
        return answer
      },
    })
  }
  return page
}

const READS_WORDS = Symbol()

/**
 * Names match only whole words: "小红" finds the row "小红 周六见", but "我的" doesn't find "我的钱包", which may appear beside it
 * at any moment.
 */
function readWholeWords(finder: Pick<Page, 'getByRole'> & { [READS_WORDS]?: true }) {
  if (finder[READS_WORDS]) return
  const { getByRole } = finder
  Object.assign(finder, {
    [READS_WORDS]: true,
    getByRole(this: Page, ...[role, options = {}]: Parameters<Page['getByRole']>) {
      const { name, exact } = options
      const isPart = typeof name === 'string' && exact === undefined
      return getByRole.call(this, role, isPart ? { ...options, name: wholeWords(name) } : options)
    },
  })
}

function wholeWords(text: string) {
  const escaped = text.replace(/[.*+?^${}()|[\]\\/]/g, '\\$&')
  // A word may begin or end directly beside a sign such as "¥" or "～".
  const before = /^[\p{L}\p{N}]/u.test(text) ? '(?<![\\p{L}\\p{N}])' : ''
  const after = /[\p{L}\p{N}]$/u.test(text) ? '(?![\\p{L}\\p{N}])' : ''
  return new RegExp(before + escaped + after, 'u')
}
