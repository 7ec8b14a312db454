// While a release is being copied, the page may be there before its scripts: it tries again until the app has
// taken the place of the notice.
const isWaiting = () => document.getElementById('loading') !== null

async function startAgain() {
  if (!isWaiting()) return
  const scripts = [...document.querySelectorAll('script[src], link[rel=modulepreload]')]
  // past what the browser keeps: some servers answer a missing script with a page
  await Promise.allSettled(scripts.map(({ src, href }) => fetch(src || href, { cache: 'reload' })))
  if (isWaiting()) window.location.reload()
}

// until then they may still be under way
addEventListener('load', () => setTimeout(startAgain, 5000))
