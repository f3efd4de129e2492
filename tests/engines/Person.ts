import type { Phone, Point } from './Phone'

const PATIENCE_MS = 20_000
/** Nobody taps what has appeared only just now, and the application ignores such taps. */
const LOOK_MS = 500
const TAP_MS = 60

export const sleep = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

/** Does with a phone what people do: looks for words, taps, writes, drags. */
export class Person {
  constructor(readonly phone: Phone) {}

  /** Runs a function in the page. It can use only its arguments. */
  async run<A extends unknown[], T>(act: (...args: A) => T, ...args: A): Promise<Awaited<T>> {
    // `tsx`, which runs this file, adds calls of `__name` to functions.
    const script = `((__name) => (${act})(...${JSON.stringify(args)}))((named) => named)`
    return (await this.phone.run(script)) as Awaited<T>
  }

  /** Waits until this is true in the page. */
  async until<A extends unknown[]>(what: string, act: (...args: A) => unknown, ...args: A) {
    const end = Date.now() + PATIENCE_MS
    // The page may be on its way to another address.
    while (!(await this.run(act, ...args).catch(() => false))) {
      if (Date.now() > end) throw new Error(`Waited in vain: ${what}`)
      await sleep(100)
    }
  }

  /** Waits until this stands on the screen, uncovered: a text, or the name of a button, field or picture. */
  async sees(words: string | RegExp): Promise<Point> {
    const pattern =
      typeof words === 'string' ? `^${words.replace(/[.+*?^$()[\]{}|\\]/g, '\\$&')}$` : words.source
    await this.until(String(words), placeOf, pattern)
    return (await this.run(placeOf, pattern)) ?? this.sees(words)
  }

  /** Touches what bears these words, for so many ms. */
  async taps(words: string | RegExp, ms = TAP_MS) {
    await this.sees(words)
    await sleep(LOOK_MS)
    await this.phone.touch([await this.sees(words)], ms)
  }

  async writes(field: string | RegExp, text: string) {
    await this.taps(field)
    await this.phone.type(text)
  }

  /** Moves a finger up or down over the middle of the screen, in so many ms. */
  async drags(distance: number, ms: number) {
    const path = Array.from({ length: 13 }, (_, step) => ({ x: 180, y: 400 + distance * (step / 12 - 0.5) }))
    await sleep(LOOK_MS)
    await this.phone.touch(path, ms)
  }

  async opens(address: string) {
    await this.phone.open(address)
    await this.until('the start', () => {
      const pages = [...document.querySelectorAll('[data-route]')]
      return pages.length > 0 && pages.every((page) => page.getAttribute('data-route') !== '/splash')
    })
  }
}

/** Runs in the page: the middle of the last element that bears these words and can be touched there. */
function placeOf(pattern: string): Point | null {
  const words = new RegExp(pattern, 'u')
  const bears = (element: Element) => {
    const own = [...element.childNodes].filter((node) => node.nodeType === Node.TEXT_NODE)
    const names = ['aria-label', 'placeholder', 'alt'].map((name) => element.getAttribute(name))
    return [own.map(({ nodeValue }) => nodeValue).join(''), ...names].some(
      (name) => name && words.test(name.trim()),
    )
  }
  for (const element of [...document.body.querySelectorAll('*')].reverse()) {
    if (!bears(element)) continue
    const { x, y, width, height } = element.getBoundingClientRect()
    const middle = { x: x + width / 2, y: y + height / 2 }
    if (element.contains(document.elementFromPoint(middle.x, middle.y))) return middle
  }
  return null
}
