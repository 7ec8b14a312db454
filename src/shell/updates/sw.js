// The service worker. The build puts the list of its files, `precache`, before this.

const cacheName = 'precache-v1'

const toAddress = (path) => new URL(path, self.registration.scope).href

/** Where a file is kept: with its revision, so that two builds can stand side by side. */
const toKey = ({ url, revision }) => toAddress(revision ? `${url}?revision=${revision}` : url)

const keys = new Map(precache.map((entry) => [toAddress(entry.url), toKey(entry)]))

async function download(cache, entry) {
  const response = await fetch(toAddress(entry.url), { cache: entry.revision ? 'reload' : 'default' })
  if (!response.ok) throw new Error(`${entry.url} answered ${response.status}`)
  // a page may not be answered with a response that was redirected
  const { headers } = response
  await cache.put(toKey(entry), response.redirected ? new Response(response.body, { headers }) : response)
}

async function install() {
  const cache = await caches.open(cacheName)
  const present = new Set((await cache.keys()).map(({ url }) => url))
  const missing = precache.filter((entry) => !present.has(toKey(entry)))
  // a few at a time: the page that is being used goes first
  const work = async () => {
    for (let entry = missing.pop(); entry; entry = missing.pop()) await download(cache, entry)
  }
  await Promise.all([work(), work(), work(), work()])
}

async function removeOlderBuilds() {
  for (const name of await caches.keys()) {
    if (name.startsWith('precache-') && name !== cacheName) await caches.delete(name)
  }
  const cache = await caches.open(cacheName)
  const current = new Set(keys.values())
  for (const request of await cache.keys()) {
    if (!current.has(request.url)) await cache.delete(request)
  }
}

async function answer(request, key) {
  const cache = await caches.open(cacheName)
  return (await cache.match(key)) ?? fetch(request)
}

self.addEventListener('message', ({ data }) => {
  if (data?.type === 'SKIP_WAITING') self.skipWaiting()
})

self.addEventListener('install', (event) => event.waitUntil(install()))

self.addEventListener('activate', (event) => event.waitUntil(removeOlderBuilds()))

self.addEventListener('fetch', (event) => {
  const { request } = event
  if (request.method !== 'GET') return
  const { origin, pathname } = new URL(request.url)
  // every path of the site is one of the app's own
  const key = keys.get(request.mode === 'navigate' ? toAddress('index.html') : origin + pathname)
  if (key) event.respondWith(answer(request, key))
})
