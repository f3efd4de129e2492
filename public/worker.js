// Stands beside the page: starts the application whatever the network does, and shows its notifications, which Android's
// pages can't do.

/**
 * One version of the application: its document, what the splash and the tabs need, and the list of these files. Beside it
 * the files of the version before, which may still run.
 */
const KEPT = 'version'
/** Where former workers kept the document alone: without its files it would open nothing. */
const FORMER = 'application'
/** So long the network has time to bring a newer version. */
const PATIENCE_MS = 2500

self.addEventListener('install', (event) => {
  self.skipWaiting()
  // Only the opening of pages concerns this worker; all other requests needn't wake it.
  event
    .addRoutes?.([
      { condition: { urlPattern: { pathname: '/assets/*' } }, source: { cacheName: KEPT } },
      { condition: { not: { requestMode: 'navigate' } }, source: 'network' },
    ])
    .catch(() => {})
})

self.addEventListener('activate', (event) => {
  event.waitUntil(Promise.all([self.registration.navigationPreload?.enable(), caches.delete(FORMER)]))
})

self.addEventListener('fetch', (event) => {
  const { request } = event
  if (request.destination === 'document') event.respondWith(openPage(event))
  else if (new URL(request.url).pathname.startsWith('/assets/')) event.respondWith(keptOrFetched(request))
})

self.addEventListener('message', (event) => {
  if (event.data === 'keep') event.waitUntil(fetch('/').then(keep))
})

const keptOrFetched = async (request) => (await findKept(request)) ?? fetch(request)

/** Nothing where the phone can't read what it keeps: the network may still have it. */
const findKept = (request) => caches.match(request, { cacheName: KEPT }).catch(() => {})

/** A newer version opens once all that it starts with is here; until then the kept one does. */
async function openPage(event) {
  const arriving = arrivalOf(event)
  const kept = await findKept('/')
  if (!kept) return arriving
  const opening = arriving.then(async (answer) => {
    // Also 404: every address of a whole server opens the application.
    if (answer.status >= 400) return kept
    await keep(answer.clone())
    return answer
  })
  // What comes too late for this start is there for the next one.
  event.waitUntil(opening.catch(() => {}))
  return Promise.race([
    opening.catch(() => kept),
    new Promise((resolve) => setTimeout(resolve, PATIENCE_MS, kept)),
  ])
}

const arrivalOf = async ({ request, preloadResponse }) => (await preloadResponse) ?? fetch(request)

/**
 * Puts this document's version in the place of the one that was kept. Fails if the network breaks off, or the server has
 * yet to get what the document begins with; what else it doesn't have, or the phone has no room for, leaves the former
 * version kept.
 */
async function keep(document) {
  // What isn't the application may be large: nobody waits for its end.
  if (!document.ok || !document.headers.get('content-type')?.startsWith('text/html')) return
  const text = await document.clone().text()
  const list = listOf(text)
  if (!list) return
  const cache = await caches.open(KEPT)
  const former = (await (await cache.match('/'))?.text()) ?? ''
  if (former === text) return
  const first = [...text.matchAll(/"(\/assets\/[^"]+\.(?:js|css))"/g)].map(([, file]) => fetch(file))
  if (!(await Promise.all(first)).every(({ ok }) => ok)) throw new Error('The newer version has yet to arrive')
  const listed = await fetch(list)
  if (!listed.headers.get('content-type')?.includes('json')) return
  const files = [list, ...(await listed.json())]
  const running = (await (await cache.match(listOf(former) ?? ''))?.json()) ?? []
  const here = (await cache.keys()).map(({ url }) => new URL(url).pathname)
  const missing = files.filter((file) => !here.includes(file))
  const answers = await Promise.all(missing.map((file) => fetch(file)))
  if (!answers.every(({ ok }) => ok)) return
  const bodies = await Promise.all(answers.map((answer) => answer.blob()))
  try {
    for (const [at, file] of missing.entries()) await cache.put(file, new Response(bodies[at], answers[at]))
    await cache.put('/', document)
  } catch {
    for (const file of missing) await cache.delete(file)
    return
  }
  for (const file of here) if (!['/', ...files, ...running].includes(file)) await cache.delete(file)
}

/** Where a version's document has the list of its files: beside its main script. */
const listOf = (document) => /src="(\/assets\/[^"]+\.js)"/.exec(document)?.[1].replace(/js$/, 'json')

self.addEventListener('notificationclick', (event) => {
  event.notification.close()
  event.waitUntil(
    self.clients
      .matchAll({ type: 'window', includeUncontrolled: true })
      .then(([page]) => (page ? page.focus() : self.clients.openWindow('/'))),
  )
})
