import { askToConfirm } from '@/design/dialog/askToConfirm'
import { retries } from '@/design/refresh/retries'
import { nav } from '@/platform/navigation'
import { isMissed } from '@/platform/offline/fetchAhead'
import { hasKeptVersion, keepNewestVersion, loadAnew } from '@/platform/offline/keptVersion'
import { tabNotes } from '@/platform/preferences/tabNotes'
import { pause } from '@/platform/time/pause'

/** Servers that lack a file may do so for days: each time the phone waits twice as long. */
const AGAIN_MS = 5000
const LONGEST_MS = 300_000
/** A reload that hasn't helped isn't repeated for so long, and then for twice as long. */
const RELOAD_EVERY_MS = 60_000
const RELOADED = 'reloadedAt'
const EVERY = 'reloadEvery'

/**
 * A page or a dialog that was opened may lack its code, and so may messaging: the network has failed, or the servers
 * have a newer version and the phone hasn't kept this one yet. Then a whole version is fetched, and whoever needs the
 * code asks again. If that fails too, only a reload helps: most browsers never ask again for a module that has failed
 * once. After it the open pages come back by themselves, and who `isTalking` in a meeting or a call goes back into it.
 */
export function bringMissingCode(isTalking: () => Promise<boolean>) {
  let isBusy = false
  let wait = AGAIN_MS
  const bring = async () => {
    if (await hasKeptVersion()) return reload(isTalking)
    const keeping = await keepNewestVersion()
    // A phone that keeps nothing gets everything from the server.
    const keepsNone = keeping === 'full' || keeping === 'refused'
    if (keepsNone && (await fetch('/', { cache: 'no-cache' })).ok) return reload(isTalking)
    // Nothing happens if the user has left the page meanwhile: then nobody asks again.
    setTimeout(() => retries.tell(), keeping === 'kept' ? 0 : wait)
    wait = keeping === 'kept' ? AGAIN_MS : Math.min(2 * wait, LONGEST_MS)
  }
  addEventListener('vite:preloadError', async ({ payload }) => {
    // The caller of `import` hears of the failure only after this event.
    await pause(0)
    if (!isMissed(payload) || isBusy) return
    isBusy = true
    try {
      await bring()
    } catch (error) {
      console.warn('Bringing what is missing:', error)
    } finally {
      isBusy = false
    }
  })
}

async function reload(isTalking: () => Promise<boolean>) {
  const every = tabNotes.get<number>(EVERY) ?? RELOAD_EVERY_MS
  const rest = Number(tabNotes.get(RELOADED) ?? 0) + every - Date.now()
  if (rest > 0) {
    // What is missing may be kept, but only half of it: the worker looks through the files.
    void keepNewestVersion()
    return void setTimeout(() => retries.tell(), rest)
  }
  if (!(await isAgreed(isTalking))) return
  tabNotes.set(RELOADED, Date.now())
  tabNotes.set(EVERY, 2 * every)
  await loadAnew()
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
    message: `重新加载后才能继续使用，${losses.join('，')}。`,
    cancelText: '稍后',
    confirmText: '重新加载',
  })
}
