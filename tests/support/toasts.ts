import type { BrowserContext, Page } from 'playwright-core'

interface Listening {
  toasts: string[]
}

/**
 * Makes the phone's pages remember their toasts, because the next one may replace a toast before the test has looked.
 */
export const rememberToasts = (phone: BrowserContext) =>
  phone.addInitScript(() => {
    const toasts: string[] = []
    let last = ''
    Object.assign(globalThis, { toasts })
    new MutationObserver(() => {
      const text = document.querySelector('[role="status"][data-visible]')?.textContent ?? ''
      if (text && text !== last) toasts.push(text)
      last = text
    }).observe(document, { subtree: true, childList: true, characterData: true, attributes: true })
  })

/** Waits for a toast with this text. One that has shown since the last `readToast` counts too. */
export async function readToast(page: Page, text: string) {
  await page.waitForFunction((text) => {
    const { toasts } = globalThis as unknown as Listening
    const at = toasts.findIndex((toast) => toast.includes(text))
    return at >= 0 && toasts.splice(0, at + 1)
  }, text)
}
