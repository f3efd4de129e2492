import { when } from 'mobx'
import { connectivity } from '../connectivity/connectivity'
import { nav } from '../navigation'
import { idle } from '../time/idle'

/** A voice that is spoken without a network must find what writes its file. */
const fetchRecorder = () => import('../recorder/writeWav').catch(() => {})

/** Fetches the pages one after the other while nothing else happens: they open at once then, also without a network. */
export async function fetchPages() {
  for (const fetch of [...nav.pagesToFetch.map((name) => () => nav.preload(name)), fetchRecorder]) {
    await when(() => connectivity.isOnline)
    await idle()
    await fetch()
  }
}
