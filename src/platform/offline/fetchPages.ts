import { when } from 'mobx'
import { connectivity } from '../connectivity/connectivity'
import { rest } from '../gestures/rest'
import { nav } from '../navigation'
import { fetchAhead } from './fetchAhead'

/** Fetches the module that writes recorded voices, so that one can be recorded without a network. */
const fetchRecorder = () => fetchAhead(() => import('../recorder/writeWav'))

/**
 * Fetches the pages one after the other while nothing else happens: they open at once then, also without a network. A
 * phone that saves data fetches what is opened.
 */
export async function fetchPages() {
  if (connectivity.savesData) return
  for (const fetch of [...nav.pagesToFetch.map((name) => () => nav.preload(name)), fetchRecorder]) {
    await when(() => connectivity.isOnline)
    // The styles of a new page make the browser lay out all pages again, which takes a frame or more. While a finger
    // moves something, that would be seen.
    await rest()
    await fetch()
  }
}
