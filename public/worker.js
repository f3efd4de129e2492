// Stands beside the page: starts the application whatever the network and the servers do, and shows its notifications,
// which Android's pages can't do.

/**
 * One whole version of the application: its document, the list of its files, and these. Beside it the files of the
 * version before, which may still run. It is replaced only by another whole one.
 */
const KEPT = 'version'
/** So long the network has time to bring a newer version. */
const PATIENCE_MS = 2500
/** So long a file may take. A connection that dies without a word would hold up all later versions. */
const LONGEST_MS = 60_000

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
  const { navigationPreload: preload } = self.registration
  // Elsewhere a preload that fails ends the whole opening, whatever this worker answers. Only Chromium has this field.
  const preparing = navigator.userAgentData ? preload?.enable() : preload?.disable()
  // The page that has brought this worker takes its files from here too.
  event.waitUntil(Promise.all([preparing, self.clients.claim()]))
})

self.addEventListener('fetch', (event) => {
  const { request } = event
  if (request.destination === 'document') event.respondWith(openPage(event))
  else if (new URL(request.url).pathname.startsWith('/assets/')) event.respondWith(keptOrFetched(request))
})

/** A page wants the newest version to be kept, and hears what `keep` answers. */
self.addEventListener('message', (event) => {
  if (event.data !== 'keep') return
  // The browser may have stored an older document, and take it for fresh.
  const keeping = fetch('/', { cache: 'no-cache' }).then((document) => keep(document, { isAsked: true }))
  event.waitUntil(keeping.catch(() => 'missing').then((answer) => event.ports[0].postMessage(answer)))
})

const keptOrFetched = async (request) => (await findKept(request)) ?? fetch(request)

/** Nothing where the phone can't read what it keeps: the network may still have it. */
const findKept = (request) => caches.match(request, { cacheName: KEPT }).catch(() => {})

/** A newer version opens once all of it is here; until then the kept one does. */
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

let last = Promise.resolve()

/**
 * Puts this document's version in the place of the one that was kept. Answers "kept", "full" if the phone has no room,
 * or "missing" if this isn't the application. Fails if some of its files can't be had: the network breaks off, or the
 * version has yet to reach the server, or one of several servers. Who asks for it misses something: the same version is
 * looked through as well.
 */
async function keep(document, { isAsked = false } = {}) {
  // What isn't the application may be large: nobody waits for its end.
  if (!document.ok || !isPage(document)) return 'missing'
  const text = await document.text()
  if (!listOf(text)) return 'missing'
  // A new answer, since browsers open no page with one that has come by way of another address.
  const kept = new Response(text, document)
  // One after the other: quick starts would fetch the same version several times, and delete each other's files.
  last = last.catch(() => {}).then(() => replaceKept(kept, text, isAsked))
  return last
}

async function replaceKept(document, text, isAsked) {
  const cache = await caches.open(KEPT)
  const former = (await (await cache.match('/'))?.text()) ?? ''
  if (former === text && !isAsked) return 'kept'
  const list = listOf(text)
  const listed = await fetchFile(list, (bytes) => new Response(bytes).json())
  const files = await listed.clone().json()
  // Lists of former versions don't have them.
  const ends = JSON.parse(files['/assets/ends'] ?? '{}')
  const running = (await (await cache.match(listOf(former) ?? ''))?.json()) ?? {}
  const here = (await cache.keys()).map(({ url }) => new URL(url).pathname)
  const isWhole = async (file, content) => endOf(await content.text()).includes(ends[file] ?? '')
  // Former workers have kept what was only half on the server.
  const isKept = async (file) => here.includes(file) && (!ends[file] || isWhole(file, await cache.match(file)))
  const missing = []
  for (const file of Object.keys(files)) if (!(await isKept(file).catch(() => false))) missing.push(file)
  const arrived = []
  // One after the other: together they would take all connections that the phone has to the server from its user.
  for (const file of missing)
    arrived.push(unpacked(file, files[file]) ?? (await fetchFile(file, (content) => isWhole(file, content))))
  try {
    await Promise.all(missing.map((file, at) => cache.put(file, arrived[at])))
    await cache.put(list, listed)
    await cache.put('/', document)
  } catch {
    for (const file of missing) await cache.delete(file)
    return 'full'
  }
  const needed = ['/', list, ...Object.keys({ ...files, ...running })]
  for (const file of here) if (!needed.includes(file)) await cache.delete(file)
  return 'kept'
}

/** The list brings the small files with it: most of them are smaller than what a request of their own would take. */
const unpacked = (file, text) =>
  text && new Response(text, { headers: { 'content-type': file.endsWith('.css') ? 'text/css' : 'text/javascript' } })

/**
 * Many servers answer what they don't have with the application's document, and a file that is on its way to them may
 * be only half there. The browser, or a cache before the server, may have stored that for good: so it is asked for once
 * more, and then by an address that none of them knows.
 */
async function fetchFile(file, isWhole) {
  for (const [address, cache] of [[file], [file, 'reload'], [`${file}?${Date.now()}`]]) {
    // Whatever the user does meanwhile comes first.
    const answer = await fetch(address, { cache, priority: 'low', signal: AbortSignal.timeout(LONGEST_MS) })
    if (!answer.ok || isPage(answer)) continue
    try {
      const bytes = await answer.blob()
      if (await isWhole(bytes)) return new Response(bytes, answer)
    } catch {
      // Half of a compressed file, or of the list, can't be read.
    }
  }
  throw new Error(`The server doesn't have ${file}`)
}

/**
 * The last letters of a file: what is only half there lacks them. Its size would say less, since proxies shorten files,
 * or add to them.
 */
const endOf = (text) => text.slice(-200).replace(/\W/g, '')

const isPage = ({ headers }) => headers.get('content-type')?.startsWith('text/html')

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
