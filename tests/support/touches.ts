import type { BrowserContext, Page } from 'playwright-core'

declare const touches: string[]

/**
 * Makes the phone's pages remember where they were touched and which element was hit. The picture after a failed
 * journey shows only the end.
 */
export const rememberTouches = (phone: BrowserContext) =>
  phone.addInitScript(() => {
    const touches: string[] = []
    Object.assign(globalThis, { touches })
    const nameOf = (target: EventTarget | null) => {
      if (!(target instanceof Element)) return 'document'
      const page = target.closest('[data-route]')?.getAttribute('data-route') ?? ''
      const text = target.getAttribute('aria-label') ?? target.textContent
      return `${page} <${target.localName} ${target.className}> ${text?.slice(0, 30)}`
    }
    for (const type of ['touchstart', 'touchend', 'mousedown', 'click', 'popstate'])
      addEventListener(
        type,
        ({ target }) => touches.push(`${new Date().toISOString().slice(11, 23)} ${type} ${nameOf(target)}`),
        { capture: true, passive: true },
      )
  })

export const touchesOf = (page: Page) => page.evaluate(() => touches.join('\n'))
