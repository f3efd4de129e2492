/*
 * Compares the frames while the home feed scrolls near its beginning with those after 50 pages of
 * products. Both are measured on the same page, so the short state has to come first.
 */
import type { Page } from 'playwright-core'
import { frameTime, type Measure } from './Bench'

const PAGES = 50
const PAGE_SIZE = 10

/** Scrolls down until this number of products is loaded. */
async function readOn(page: Page, products: number) {
  // Counts two products to a row of 280 pixels: 20 products need a height of 2,800, and 500 need
  // 70,000.
  await page.evaluate(
    (height) =>
      new Promise<void>((resolve) => {
        const list = [...document.querySelectorAll<HTMLElement>('[data-at-top]')].find(
          (element) => !element.closest('[inert]'),
        )!
        const timer = setInterval(() => {
          list.scrollTop = list.scrollHeight
          if (list.scrollHeight < height) return
          clearInterval(timer)
          // Moves ten screens back from the end; a shorter list stops at its top.
          list.scrollTop -= list.clientHeight * 10
          resolve()
        }, 50)
      }),
    (products / 2) * 280,
  )
}

const home: Measure = async ({ server, openPage }) => {
  server.world.mall.catalogue.grow(PAGES * PAGE_SIZE)
  const page = await openPage()
  await page.goto('/')
  await page.getByRole('tab', { name: '会员价' }).waitFor()
  await readOn(page, 2 * PAGE_SIZE)
  const simplest = await frameTime(page, -600)
  await readOn(page, PAGES * PAGE_SIZE)
  const value = await frameTime(page, -600)
  return [
    {
      what: 'Scrolling the feed after 50 pages, against its beginning: slower frames',
      unit: 'ms',
      value,
      simplest,
    },
  ]
}

export default home
