import { rest } from '../gestures/rest'
import { pause } from '../time/pause'

/** As the worker calls it. */
const KEPT = 'version'
/** Servers that have only a part of a newer version soon have the rest. */
const AGAIN_MS = 30_000
/** The browser may end the worker without a word. */
const LONGEST_MS = 120_000

/** False for pages that came unencrypted from another machine, and for phones that refuse or have no room. */
let canKeep = Boolean(globalThis.navigator?.serviceWorker)

/**
 * Has the worker keep the version that runs: it starts whatever the network does, and has all its pages whatever the
 * servers have meanwhile. Ends when its files are at hand; answers false if a newer version has taken its place.
 */
export async function keepVersion(): Promise<boolean> {
  const entry = document.querySelector('script[type="module"]')!.getAttribute('src')!
  // The document is stored last: without it the phone was closed before all files were.
  const isHere = async () => !canKeep || Boolean((await findKept('/')) && (await findKept(entry)))
  while (!(await isHere())) {
    // Storing some 400 files keeps the phone busy for a second or more. While a finger moves something, that would be seen.
    await rest()
    if (await keepNewestVersion()) return isHere()
    await pause(AGAIN_MS)
  }
  return true
}

/**
 * Has the worker fetch the newest version and keep it. Answers whether it is whole: some of its files may have yet to
 * reach the server, or one of several servers.
 */
export async function keepNewestVersion(): Promise<boolean> {
  const answer = await askWorker().catch((error) => {
    console.warn('Keeping the application:', error)
    return error instanceof DOMException ? 'refused' : 'missing'
  })
  canKeep = answer === 'kept' || answer === 'missing'
  return answer !== 'missing'
}

/** Whether the application can be loaded anew: its kept version always can, else the server has to answer. */
export async function opensAnew(): Promise<boolean> {
  if (canKeep) return Boolean(await findKept('/'))
  return (await fetch('/', { cache: 'no-cache' })).ok
}

/** Nothing in browsers that refuse all site data. */
const findKept = (address: string) => caches.match(address, { cacheName: KEPT }).catch(() => undefined)

async function askWorker(): Promise<unknown> {
  const registration = await navigator.serviceWorker.register('/worker.js')
  // The worker of a former version may not know how to keep this one.
  if (!registration.installing) await registration.update()
  const { installing, waiting, active } = registration
  const { port1, port2 } = new MessageChannel()
  const answer = new Promise((resolve) => {
    port1.onmessage = ({ data }) => resolve(data)
  })
  ;(installing ?? waiting ?? active)!.postMessage('keep', [port2])
  return Promise.race([answer, pause(LONGEST_MS).then(() => 'missing')])
}
