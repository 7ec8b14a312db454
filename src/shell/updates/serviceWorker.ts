import { delay } from 'es-toolkit'
import { isInMobileShell } from '@/core/device/shell'
import { removeServiceWorkers } from './reload'

/** Whether the page runs what the web server has; so it seems while that doesn't answer. */
async function isNewestBuild(): Promise<boolean> {
  const script = document.querySelector('script[type=module]')?.getAttribute('src')
  try {
    const response = await fetch('/', { cache: 'no-cache' })
    return (await response.text()).includes(script ?? '')
  } catch {
    return true
  }
}

/** By itself the browser only looks for a newer build when a page starts, which for some is days ago. */
export async function lookForNewerBuild(): Promise<void> {
  try {
    const registration = await navigator.serviceWorker?.getRegistration()
    await registration?.update()
  } catch {
    // the next occasion will do
  }
}

/**
 * Lets the service worker keep the app at hand for when the network is gone. Tells when it holds a newer
 * build than the page runs; gives the function that ends the watching.
 */
export function watchServiceWorker(onNewerBuild: () => void): () => void {
  const container = navigator.serviceWorker
  if (!container || import.meta.env.DEV) return () => {}
  if (isInMobileShell()) {
    // the phone holds the files itself: a worker would start the app as it was before an update
    removeServiceWorkers().catch(() => {})
    return () => {}
  }
  const ending = new AbortController()
  const { signal } = ending

  async function handleWaiting(registration: ServiceWorkerRegistration) {
    if (container.controller || !(await isNewestBuild())) return onNewerBuild()
    // it takes over by itself, unless older windows hold on to the worker before it
    await delay(2000)
    // this page came from the web server: the next load must too, not from that older worker
    if (registration.waiting) await registration.unregister().catch(() => {})
  }

  function watchInstalling(registration: ServiceWorkerRegistration) {
    const { installing } = registration
    installing?.addEventListener(
      'statechange',
      () => {
        // a device's first service worker has none to wait for
        if (installing.state === 'installed' && registration.active) void handleWaiting(registration)
      },
      { signal },
    )
  }

  container.register('/sw.js', { scope: '/' }).then(
    (registration) => {
      if (signal.aborted) return
      if (registration.waiting && registration.active) void handleWaiting(registration)
      watchInstalling(registration)
      registration.addEventListener('updatefound', () => watchInstalling(registration), { signal })
      // while an older window holds on to a removed worker, that comes back as it was; the browser itself only
      // looks for a newer one when a page was started by it
      if (registration.active && !container.controller) registration.update().catch(() => {})
    },
    () => {
      // without a service worker the app only needs the network to start
    },
  )
  return () => ending.abort()
}
