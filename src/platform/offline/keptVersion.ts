import { rest } from '../gestures/rest'
import { pause } from '../time/pause'

/** As the worker calls it. */
const KEPT = 'version'
/** Servers that have only a part of a newer version soon have the rest. Those that don't are asked ever more rarely. */
const AGAIN_MS = 30_000
/** The phone itself has the files. */
const ASKING_MS = 5000
/** The browser may end the worker without a word. */
const LONGEST_MS = 120_000

/**
 * What becomes of a version that the phone is to keep. It may be `missing` for now: some of its files have yet to reach
 * the server, or one of several servers. Phones without room are `full`, and `refused` are pages that came unencrypted
 * from another machine, and browsers that keep no site data.
 */
type Keeping = 'kept' | 'missing' | 'full' | 'refused'

/**
 * Has the worker keep the version that runs: it starts whatever the network does, and has all its pages whatever the
 * servers have meanwhile. Ends when its files are at hand; answers false if a newer version has taken its place.
 */
export async function keepVersion(): Promise<boolean> {
  const entry = document.querySelector('script[type="module"]')!.getAttribute('src')!
  const isHere = async () => (await hasKeptVersion()) && (await isKept(entry))
  for (let wait = AGAIN_MS; !(await isHere()); wait *= 2) {
    // Storing some 400 files keeps the phone busy for a second or more. Whatever a finger moves would halt.
    await rest()
    const keeping = await keepNewestVersion()
    if (keeping === 'kept') return isHere()
    if (keeping !== 'missing') return true
    await pause(wait)
  }
  return true
}

/** Has the worker fetch the newest version and keep it. */
export async function keepNewestVersion(): Promise<Keeping> {
  if (!navigator.serviceWorker) return 'refused'
  try {
    return await askWorker()
  } catch (error) {
    console.warn('Keeping the application:', error)
    return error instanceof DOMException ? 'refused' : 'missing'
  }
}

/** The document is stored last: without it the phone was closed before all files were. */
export const hasKeptVersion = () => isKept('/')

/**
 * Loads the application anew. The browser would go on with what this tab has in its memory, which may be only half of a
 * file. It forgets that once the file is asked for in another way than by `import`.
 */
export async function loadAnew() {
  try {
    const files = await (await caches.open(KEPT)).keys()
    const signal = AbortSignal.timeout(ASKING_MS)
    await Promise.all(files.map((file) => fetch(file, { signal })))
  } catch {
    // The phone keeps nothing, or the worker doesn't answer: a reload may help all the same.
  }
  location.reload()
}

const isKept = async (address: string) => {
  // Browsers that refuse all site data fail here.
  const kept = await globalThis.caches?.match(address, { cacheName: KEPT }).catch(() => undefined)
  return kept !== undefined
}

async function askWorker(): Promise<Keeping> {
  const registration = await navigator.serviceWorker.register('/worker.js')
  // The worker of a former version may not know how to keep this one.
  if (!registration.installing) await registration.update()
  const { installing, waiting, active } = registration
  const { port1, port2 } = new MessageChannel()
  const answer = new Promise<Keeping>((resolve) => {
    port1.onmessage = ({ data }) => resolve(data)
  })
  ;(installing ?? waiting ?? active)!.postMessage('keep', [port2])
  return Promise.race([answer, pause(LONGEST_MS).then(() => 'missing' as const)])
}
