/** Files that are at hand or on their way. */
const fetches = new Map<string, Promise<unknown>>()

/** Whether browsers may keep what the web server sends: if not, each file would come twice. */
let isKept = true

/** Takes a whole file into what the browser keeps, where the import then finds it. */
async function fetchWhole(url: string, cache: RequestCache): Promise<void> {
  const response = await fetch(url, { cache })
  const isPage = response.headers.get('Content-Type')?.startsWith('text/html')
  if (!response.ok || isPage) throw new Error(`${url} is not there: ${response.status}`)
  isKept = !response.headers.get('Cache-Control')?.includes('no-store')
  await (isKept ? response.blob() : response.body?.cancel())
}

function fetchOnce(url: string): Promise<unknown> {
  const known = fetches.get(url)
  if (known) return known
  // the second time past what the browser kept, which may be the page of a network that asks for a login
  const fetching = fetchWhole(url, 'default').catch(() => fetchWhole(url, 'reload'))
  fetches.set(url, fetching)
  fetching.catch(() => fetches.delete(url))
  return fetching
}

/** Not where a policy or an extension forbids it: then even this script, which the browser has, can't be fetched. */
const canFetch = (): Promise<boolean> =>
  fetch(import.meta.url, { cache: 'force-cache' }).then(
    ({ ok }) => ok,
    () => false,
  )

/**
 * Fetches the files of a part of the app before it is imported. Some browsers remember until the page is reloaded that
 * an import failed, also when only a file that it needs was missing; what was fetched in vain can be tried again.
 */
export async function fetchFiles(urls: readonly string[]): Promise<void> {
  // a service worker has them at hand
  if (!isKept || navigator.serviceWorker?.controller) return
  const isInPage = (url: string) =>
    document.querySelector(`link[href="${url}"], script[src="${url}"]`) !== null
  const missing = urls.filter((url) => !isInPage(url))
  await Promise.all(missing.map(fetchOnce)).catch(async (cause) => {
    // the import may still succeed
    if (!(await canFetch())) return
    // as browsers say it
    throw new TypeError('Failed to fetch dynamically imported module', { cause })
  })
}
