import { askToConfirm } from '@/design/dialog/askToConfirm'
import { retries } from '@/design/refresh/retries'
import { nav } from '@/platform/navigation'
import { isMissed } from '@/platform/offline/fetchAhead'
import { keepNewestVersion, opensAnew } from '@/platform/offline/keptVersion'
import { tabNotes } from '@/platform/preferences/tabNotes'
import { pause } from '@/platform/time/pause'

const AGAIN_MS = 5000
/** A reload that hasn't helped isn't repeated for so long. */
const RELOAD_EVERY_MS = 60_000
const RELOADED = 'reloadedAt'

/**
 * A page or a dialog that was opened may lack its code: the network has failed, or the servers have a newer version and
 * the phone hasn't kept this one yet. Then a whole version is fetched, and what is on the screen asks again. If that
 * fails too, only a reload helps: most browsers never ask again for a module that has failed once. After it the open
 * pages come back by themselves, and who `isTalking` in a meeting or a call goes back into it.
 */
export function bringMissingCode(isTalking: () => Promise<boolean>) {
  let isBusy = false
  addEventListener('vite:preloadError', async ({ payload }) => {
    // The caller of `import` hears of the failure only after this event.
    await pause(0)
    if (isBusy || !isMissed(payload)) return
    isBusy = true
    try {
      if (await opensAnew()) await reload(isTalking)
      // Nothing happens if the user has left the page meanwhile: then nobody asks again.
      else setTimeout(() => retries.tell(), (await keepNewestVersion()) ? 0 : AGAIN_MS)
    } catch (error) {
      console.warn('Bringing what is missing:', error)
    } finally {
      isBusy = false
    }
  })
}

async function reload(isTalking: () => Promise<boolean>) {
  const rest = Number(tabNotes.get(RELOADED) ?? 0) + RELOAD_EVERY_MS - Date.now()
  if (rest > 0) return void setTimeout(() => retries.tell(), rest)
  if (!(await isAgreed(isTalking))) return
  tabNotes.set(RELOADED, Date.now())
  location.reload()
}

/** A reload interrupts a call and loses what was written, unless its page keeps it. So the user is asked first. */
async function isAgreed(isTalking: () => Promise<boolean>) {
  const fields = document.querySelectorAll<HTMLInputElement>(
    'input:not([type="search"], [enterkeyhint="search"]), textarea:not([data-kept] *)',
  )
  const kept = JSON.stringify(nav.stack.map((page) => page.kept))
  const losses = [
    (await isTalking()) && '会议或通话将短暂中断',
    [...fields].some(({ value }) => value && !kept.includes(JSON.stringify(value))) && '未保存的内容将会丢失',
  ].filter(Boolean)
  if (!losses.length) return true
  return askToConfirm({
    title: '需要重新加载',
    message: `重新加载后才能打开此页面，${losses.join('，')}。`,
    cancelText: '稍后',
    confirmText: '重新加载',
  })
}
