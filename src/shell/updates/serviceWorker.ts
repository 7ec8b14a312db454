/**
 * Lets the service worker keep the app at hand for when the network is gone. Tells when it holds a newer
 * build than the page runs; gives the function that ends the watching.
 */
export function watchServiceWorker(onNewerBuild: () => void): () => void {
  const container = navigator.serviceWorker
  if (!container || import.meta.env.DEV) return () => {}
  const ending = new AbortController()
  const { signal } = ending

  function handleWaiting(registration: ServiceWorkerRegistration) {
    if (container.controller) onNewerBuild()
    // this page came from the web server: the next load must too, not from the worker that older windows hold
    else registration.unregister().catch(() => {})
  }

  function watchInstalling(registration: ServiceWorkerRegistration) {
    const { installing } = registration
    installing?.addEventListener(
      'statechange',
      () => {
        // a device's first service worker has none to wait for
        if (installing.state === 'installed' && registration.active) handleWaiting(registration)
      },
      { signal },
    )
  }

  container.register('/sw.js', { scope: '/' }).then(
    (registration) => {
      if (signal.aborted) return
      if (registration.waiting && registration.active) handleWaiting(registration)
      watchInstalling(registration)
      registration.addEventListener('updatefound', () => watchInstalling(registration), { signal })
    },
    () => {
      // without a service worker the app only needs the network to start
    },
  )
  return () => ending.abort()
}
