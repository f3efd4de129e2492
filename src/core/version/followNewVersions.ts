import { XCustomDialog } from '@/x_app_design/dialog/XCustomDialog'

const LEFT_ENTRY = 'leftEntry'

/**
 * A newer version on the server leaves a running application without the modules that it hasn't fetched yet. Then the
 * document is loaded anew; the pages that stood open come back by themselves.
 */
export function followNewVersions() {
  let isRenewing = false
  addEventListener('vite:preloadError', async () => {
    if (isRenewing) return
    isRenewing = true
    try {
      const entry = document.querySelector('script[type="module"]')!.getAttribute('src')!
      // Loading this one anew has brought it again: another time wouldn't help.
      if (sessionStorage.getItem(LEFT_ENTRY) === entry) return
      if (!(await isOutdated(entry)) || !(await mayRenew())) return
      sessionStorage.setItem(LEFT_ENTRY, entry)
      location.reload()
    } catch (error) {
      // There is no network, which is why the module didn't arrive.
      console.warn('Looking for a newer version:', error)
    } finally {
      isRenewing = false
    }
  })
}

/** The build names its entry by the content. */
async function isOutdated(entry: string) {
  const newest = await fetch('/', { cache: 'no-cache' })
  return newest.ok && !(await newest.text()).includes(entry)
}

/** What somebody is writing on a page below isn't thrown away unasked. */
async function mayRenew() {
  const fields = document.querySelectorAll<HTMLInputElement>('input:not([type="search"]), textarea')
  if (![...fields].some(({ value }) => value)) return true
  return XCustomDialog.show({
    title: '应用已更新',
    message: '重新加载后才能打开此页面，未保存的内容将会丢失。',
    cancelText: '稍后',
    confirmText: '重新加载',
  })
}
