import { when } from 'mobx'
import { connectivity } from '../connectivity/connectivity'
import { nav } from '../navigation'
import { idle } from '../time/idle'
import { pause } from '../time/pause'

/** So long after a finger has left the screen, nothing moves on it any more. */
const REST_MS = 1000

/** A voice that is spoken without a network must find what writes its file. */
const fetchRecorder = () => import('../recorder/writeWav').catch(() => {})

/**
 * Fetches the pages one after the other while nothing else happens: they open at once then, also without a network. A
 * phone that saves data fetches what is opened.
 */
export async function fetchPages() {
  if (connectivity.savesData) return
  const life = new AbortController()
  let touchedAt = -REST_MS
  for (const type of ['touchstart', 'touchend'])
    addEventListener(type, ({ timeStamp }) => (touchedAt = timeStamp), { passive: true, signal: life.signal })
  for (const fetch of [...nav.pagesToFetch.map((name) => () => nav.preload(name)), fetchRecorder]) {
    await when(() => connectivity.isOnline)
    // The styles of each page cost the others a frame or more, which one sees while a finger moves them.
    while (performance.now() - touchedAt < REST_MS) await pause(REST_MS)
    await idle()
    await fetch()
  }
  life.abort()
}
