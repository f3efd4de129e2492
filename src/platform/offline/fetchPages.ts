import { when } from 'mobx'
import { connectivity } from '../connectivity/connectivity'
import { nav } from '../navigation'
import { idle } from '../time/idle'
import { pause } from '../time/pause'
import { fetchAhead } from './fetchAhead'

/** So many ms after the last touch, nothing on the screen moves any more. */
const REST_MS = 1000

/** Fetches the module that writes recorded voices, so that one can be recorded without a network. */
const fetchRecorder = () => fetchAhead(() => import('../recorder/writeWav'))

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
    // The styles of a new page make the browser lay out all pages again, which takes a frame or more. While a finger
    // moves something, that would be seen.
    while (performance.now() - touchedAt < REST_MS) await pause(REST_MS)
    await idle()
    await fetch()
  }
  life.abort()
}
