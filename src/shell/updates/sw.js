// The service worker. The build puts the list of its files, `precache`, before this.

// copies of before may hold a page in the place of a script
const cacheName = 'precache-v2'

const toAddress = (path) => new URL(path, self.registration.scope).href

/** Where a file is kept: with its revision, so that two builds can stand side by side. */
const toKey = ({ url, revision }) => toAddress(revision ? `${url}?revision=${revision}` : url)

const page = toAddress('index.html')

const keys = new Map(precache.map((entry) => [toAddress(entry.url), toKey(entry)]))

/**
 * Asks the web server for a file. While a release is being copied, some answer a missing one with the page,
 * which the browser may keep in its place: that is asked for again, past what the browser kept.
 */
async function fetchFile(address, cache) {
  const response = await fetch(address, { cache })
  const isPage = response.headers.get('Content-Type')?.startsWith('text/html')
  if (response.ok && (!isPage || address === page)) return response
  if (cache !== 'reload') return fetchFile(address, 'reload')
  throw new Error(`${address} is not there: ${response.status}`)
}

/**
 * Whether an answer is the page that starts this build. A network may send one of its own, and a web server that is
 * late the one of the build before: kept, it would be all that the device opens from then on.
 */
async function startsThisBuild(response) {
  const files = (await response.text()).match(/\/assets\/[\w.-]+/g)
  return files?.every((path) => keys.has(toAddress(path)))
}

async function download(cache, entry) {
  const address = toAddress(entry.url)
  const response = await fetchFile(address, entry.revision ? 'reload' : 'default')
  if (address === page && !(await startsThisBuild(response.clone()))) {
    throw new Error(`${address} starts something else`)
  }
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

/** None either where the browser can't open what it keeps, as on a full disk: the web server still answers. */
async function findKept(key) {
  try {
    const cache = await caches.open(cacheName)
    return await cache.match(key)
  } catch {
    return undefined
  }
}

async function answer(request, key) {
  const kept = await findKept(key)
  if (kept) return kept
  return request.mode === 'navigate' ? fetch(request) : fetchFile(request.url, 'default')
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
  // the platform may live at the same address: signing in elsewhere starts with a page of its own
  if (pathname.startsWith('/v1/')) return
  // every other path of the site is one of the app's own
  const key = keys.get(request.mode === 'navigate' ? page : origin + pathname)
  if (key) event.respondWith(answer(request, key))
})
