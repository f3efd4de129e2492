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
  if (await isKept()) return
  // The worker of a former version may not know how to keep this one.
  await registration.update()
  const { installing, waiting, active } = registration
  ;(installing ?? waiting ?? active)!.postMessage('keep')
}

/**
 * The next start waits for the server, however long it takes, since the kept version lacks what was asked for. One that is
 * newer than the running version stays: it has it.
 */
export async function dropKeptVersion() {
  if (globalThis.caches && (await isKept())) await caches.delete(KEPT)
}

/** Whether the version that is kept is the one that runs. */
async function isKept(): Promise<boolean> {
  const entry = document.querySelector('script[type="module"]')!.getAttribute('src')!
  const kept = await caches.match('/', { cacheName: KEPT })
  return (await kept?.text())?.includes(entry) ?? false
}
