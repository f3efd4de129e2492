import { askToConfirm } from '@/design/dialog/askToConfirm'
import { isMissed } from '@/platform/offline/fetchAhead'
import { dropKeptVersion } from '@/platform/offline/keepForOffline'
import { tabNotes } from '@/platform/preferences/tabNotes'
import { pause } from '@/platform/time/pause'

const LEFT_ENTRY = 'leftEntry'

/**
 * A newer version on the server leaves a running application without the modules that it hasn't fetched yet. Then the
 * document is loaded anew; the pages that stood open come back by themselves, and whoever `isTalking` in a meeting or a
 * call goes back into it.
 */
export function followNewVersions(isTalking: () => Promise<boolean>) {
  let isRenewing = false
  addEventListener('vite:preloadError', async ({ payload }) => {
    // Whoever has asked for the module hears of the failure only after this event.
    await pause(0)
    if (isRenewing || !isMissed(payload)) return
    isRenewing = true
    try {
      const entry = document.querySelector('script[type="module"]')!.getAttribute('src')!
      // The document has been reloaded for this version already, and the server still sent the old one. Another
      // reload wouldn't help.
      if (tabNotes.get(LEFT_ENTRY) === entry) return
      if (!(await isOutdated(entry)) || !(await mayRenew(isTalking))) return
      tabNotes.set(LEFT_ENTRY, entry)
      await dropKeptVersion()
      location.reload()
    } catch (error) {
      // There is no network, which is why the module didn't arrive.
      console.warn('Looking for a newer version:', error)
    } finally {
      isRenewing = false
    }
  })
}

/** Asks the server for the document and compares the name of its script, which changes with each build. */
async function isOutdated(entry: string) {
  const newest = await fetch('/', { cache: 'no-cache' })
  return newest.ok && !(await newest.text()).includes(entry)
}

/** A reload would lose what the user is writing on a covered page, and interrupt a call. So he is asked first. */
async function mayRenew(isTalking: () => Promise<boolean>) {
  const fields = document.querySelectorAll<HTMLInputElement>('input:not([type="search"]), textarea')
  const losses = [
    (await isTalking()) && '会议或通话将短暂中断',
    [...fields].some(({ value }) => value) && '未保存的内容将会丢失',
  ].filter(Boolean)
  if (!losses.length) return true
  return askToConfirm({
    title: '应用已更新',
    message: `重新加载后才能打开此页面，${losses.join('，')}。`,
    cancelText: '稍后',
    confirmText: '重新加载',
  })
}
