// While a release is being copied, the page may be there before its scripts: it tries again until the app has
// taken the place of the notice. This script runs before the others, to hear which of them don't come.
let isIncomplete = false
const handleError = ({ target }) => {
  if (target instanceof HTMLScriptElement) isIncomplete = true
}
addEventListener('error', handleError, true)

const findNotice = () => document.getElementById('loading')

async function startAgain() {
  const notice = findNotice()
  if (!notice) return
  if (!isIncomplete) {
    // all came, and didn't run: trying again would only use up the visitor's data
    notice.textContent = 'De app werkt niet in deze browser. Werk je browser bij, of gebruik een andere.'
    return
  }
  const scripts = [...document.querySelectorAll('script[src], link[rel=modulepreload]')]
  // past what the browser keeps: some servers answer a missing script with a page
  await Promise.allSettled(scripts.map(({ src, href }) => fetch(src || href, { cache: 'reload' })))
  if (findNotice()) window.location.reload()
}

// until then they may still be under way
addEventListener('load', () => setTimeout(startAgain, 5000))
