import type { BrowserContext, Page } from 'playwright-core'

interface Listening {
  toasts: string[]
}

/** A toast gives way to the next one, maybe before anybody has looked: the phone's pages remember what they have said. */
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

/** Waits until the page says this, or has said it since the last toast that was read. */
export async function readToast(page: Page, text: string) {
  await page.waitForFunction((text) => {
    const { toasts } = globalThis as unknown as Listening
    const at = toasts.findIndex((toast) => toast.includes(text))
    return at >= 0 && toasts.splice(0, at + 1)
  }, text)
}
