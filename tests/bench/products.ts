/*
 * Compares scrolling through 1,000 products with scrolling through 20, once in a category and once
 * in search results. Each measurement loads its whole list before the frames are timed, so loading
 * further products doesn't disturb them.
 */
import type { Page } from 'playwright-core'
import { type Bench, frameTime, type Measure } from './Bench'

const SUB_CATEGORY = 'T恤衬衫'
const PAGE = '[data-route^="/product/"]'

/** Scrolls down until all products are loaded. */
async function loadAll(page: Page) {
  const end = page.locator(PAGE).getByText('我是有底线的')
  while (!(await end.isVisible())) {
    await page.evaluate(async (all) => {
      // Finds the list by its size, as an element over 400 pixels high whose content overflows.
      // There may be none yet, in which case the loop tries again in the next frame.
      const list = [...document.querySelectorAll(`${all} *`)].find(
        ({ scrollHeight, clientHeight }) => clientHeight > 400 && scrollHeight > clientHeight + 1,
      )
      list?.scrollTo(0, list.scrollHeight)
      await new Promise(requestAnimationFrame)
    }, PAGE)
  }
}

async function measure({ server, openPage }: Bench, count: number, address: string) {
  // Without this, the run with 20 would meet the catalogue that the run with 1,000 has grown.
  server.reset()
  server.world.mall.catalogue.grow(count, SUB_CATEGORY)
  const page = await openPage()
  await page.goto(address)
  await page.locator(PAGE).getByText('已售').first().waitFor()
  await loadAll(page)
  return frameTime(page)
}

const products: Measure = async (bench) => {
  const lists = [
    ['Scrolling 1,000 products of a category', '/product/classification.dart'],
    ['Scrolling 1,000 products found', '/product/search?category2LevelId=101'],
  ] as const
  const rows = []
  for (const [what, address] of lists) {
    const value = await measure(bench, 1000, address)
    const simplest = await measure(bench, 20, address)
    rows.push({ what: `${what}, against 20: slower frames`, unit: 'ms' as const, value, simplest })
  }
  return rows
}

export default products
