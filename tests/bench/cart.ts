/*
 * Measures how a long cart compares with a short one. `openCart` fills a cart from the catalogue
 * and opens it, `measureCart` scrolls it and then ticks a line repeatedly, and the exported
 * measure sets 1,000 lines against 20 as the simplest case.
 */
import { buildScript } from '@tests/buildApplication'
import type { fillCart } from '@tests/fillCart'
import { type Bench, frameTime, type Measure, median } from './Bench'

const RUNS = 9

async function openCart({ server, openPage }: Bench, lines: number) {
  const { catalogue } = server.world.mall
  if (lines > catalogue.products.length) catalogue.grow(lines)
  const cart = catalogue.products.slice(-lines).map(({ id, goods, venue }) => ({
    exhibitionId: venue.id,
    productId: id,
    productSkuId: goods.skus[0]!.id,
    name: goods.seed.name,
    image: '',
    quantity: 1,
    selected: false,
  }))
  const page = await openPage('小明')
  // Puts `fillCart` on the page as a global, since a function passed to `evaluate` can't bring its
  // imports along.
  await page.addScriptTag({ content: await buildScript('tests/support/fillCart.ts') })
  await page.evaluate(
    (cart) => (globalThis as unknown as { fillCart: typeof fillCart }).fillCart('1001', cart),
    cart,
  )
  await page.goto('/shopping_cart')
  await page.getByRole('button', { name: '全选' }).waitFor()
  return page
}

async function measureCart(bench: Bench, lines: number) {
  const page = await openCart(bench, lines)
  const frame = await frameTime(page, -600)
  const times: number[] = []
  for (let run = 0; run < RUNS; run++) {
    times.push(
      await page.evaluate(
        () =>
          new Promise<number>((resolve) => {
            const start = performance.now()
            const mark = document.querySelector<HTMLElement>('[aria-label^="选择"]')!
            mark.click()
            // The frame callback runs before the browser paints and the timeout after it, so the
            // time covers the drawing as well as the click.
            requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - start)))
          }),
      ),
    )
    // A pause, so that work left over from one tick doesn't count in the next.
    await page.waitForTimeout(500)
  }
  // Of nine times the fifth in order is taken, so a single slow run doesn't move the result.
  return { frame, tick: median(times) }
}

const cart: Measure = async (bench) => {
  // The awaits run one after the other, so the two carts don't slow each other down.
  const [long, short] = [await measureCart(bench, 1000), await measureCart(bench, 20)]
  return [
    {
      what: 'Scrolling a cart of 1,000 lines, against one of 20: slower frames',
      unit: 'ms',
      value: long.frame,
      simplest: short.frame,
    },
    {
      what: 'Ticking a line of 1,000, against one of 20',
      unit: 'ms',
      value: long.tick,
      simplest: short.tick,
    },
  ]
}

export default cart
