import { readFileSync } from 'node:fs'
import type { Page } from 'playwright-core'

const [policy] = /default-src.*/.exec(readFileSync('docs/operating.md', 'utf8'))!

/** From now on the page obeys the content security policy that operators are advised to set. */
export const obeyPolicy = (page: Page) =>
  page.evaluate(
    (content) => {
      const rule = Object.assign(document.createElement('meta'), { content })
      rule.httpEquiv = 'Content-Security-Policy'
      document.head.append(rule)
    },
    // The scripts that stand in the document have run.
    policy.replace(" 'sha256-…'", ''),
  )
