import { when } from 'mobx'
import { connectivity } from '../connectivity/connectivity'
import { nav } from '../navigation'
import { idle } from '../time/idle'

/** Fetches the pages one after the other while nothing else happens: they open at once then, also without a network. */
export async function fetchPages() {
  for (const name of nav.pagesToFetch) {
    await when(() => connectivity.isOnline)
    await idle()
    await nav.preload(name)
  }
}
