/**
 * Has the worker keep the version that runs, so that it starts whatever the network does. It keeps one version: a newer
 * one takes its place.
 */
export async function keepForOffline() {
  // Pages that came unencrypted from another machine can keep nothing.
  if (!navigator.serviceWorker) return
  await navigator.serviceWorker.register('/worker.js')
  const kept = await (await caches.match('/'))?.text()
  const entry = document.querySelector('script[type="module"]')!.getAttribute('src')!
  if (!kept?.includes(entry)) (await navigator.serviceWorker.ready).active!.postMessage('keep')
}

/** The next start waits for the server, however long it takes: the kept version lacks what was asked for. */
export const dropKeptVersion = async () => void (await globalThis.caches?.delete('application'))
