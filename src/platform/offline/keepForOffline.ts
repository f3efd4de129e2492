/**
 * Keeps the application's document, so that it opens without a network. Its modules are in the browser's own cache,
 * since the build names them by their content.
 */
export async function keepForOffline() {
  // Pages that came unencrypted from another machine can keep nothing.
  if (!navigator.serviceWorker) return
  await navigator.serviceWorker.register('/worker.js')
  const kept = await (await caches.match('/'))?.text()
  const entry = document.querySelector('script[type="module"]')!.getAttribute('src')!
  if (!kept?.includes(entry)) await (await caches.open('application')).add('/')
}
