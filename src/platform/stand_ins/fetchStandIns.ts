import { isSafari } from '../device/isSafari'

/**
 * Fetches what a browser lacks. Safari before 26.2 and Firefox before 147 have no Navigation API, that Safari has no
 * `scrollend` either, and no iPhone makes room for its keyboard.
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
