/** Addresses that would run or read something inside this application instead of leaving it. */
const REFUSED = new Set([
  'javascript:',
  'data:',
  'blob:',
  'file:',
  'content:',
  'filesystem:',
  'about:',
  'view-source:',
])

/** Hands addresses to the system: a web page to the browser, `tel:` to the dialler, others to their application. */
export const launcher = {
  canOpen(address: string): boolean {
    try {
      return !REFUSED.has(new URL(address).protocol)
    } catch {
      return false
    }
  },

  /** Answers whether the address was one to hand over. */
  open(address: string): boolean {
    if (!launcher.canOpen(address)) return false
    const link = document.createElement('a')
    link.href = address
    link.rel = 'noopener noreferrer'
    // The system takes other schemes over without leaving the page.
    if (/^https?:/i.test(link.href)) link.target = '_blank'
    link.click()
    return true
  },
}
