import { isSafari } from '../device/isSafari'

/**
 * Safari before 26.2 and Firefox before 147 lack the Navigation API, and that Safari doesn't say either when something has
 * come to rest. No iPhone makes room for its keyboard. They alone fetch what stands in for it.
 */
export async function fetchStandIns() {
  try {
    await Promise.all([
      'navigation' in window || import('./navigation'),
      'onscrollend' in window || import('./scrollEnd'),
      'virtualKeyboard' in navigator || import('./keyboardRoom'),
      isSafari() && import('./leftStores'),
      isSafari() && import('./comingStyles'),
    ])
  } catch (error) {
    // The document shows what it shows for any part without which the application can't begin.
    document.querySelector('script[type="module"]')!.dispatchEvent(new Event('error'))
    throw error
  }
}
