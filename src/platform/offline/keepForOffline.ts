/** As the worker calls it. */
const KEPT = 'version'

/**
 * Has the worker keep the version that runs, so that it starts whatever the network does. It keeps one version: a newer
 * one takes its place.
 */
export async function keepForOffline() {
  // Pages that came unencrypted from another machine can keep nothing.
  if (!navigator.serviceWorker) return
  const registration = await navigator.serviceWorker.register('/worker.js')
  const kept = await (await caches.match('/', { cacheName: KEPT }))?.text()
  const entry = document.querySelector('script[type="module"]')!.getAttribute('src')!
  if (kept?.includes(entry)) return
  // The worker of a former version may not know how to keep this one.
  await registration.update()
  const { installing, waiting, active } = registration
  ;(installing ?? waiting ?? active)!.postMessage('keep')
}

/** The next start waits for the server, however long it takes: the kept version lacks what was asked for. */
export const dropKeptVersion = async () => void (await globalThis.caches?.delete(KEPT))
