/**
 * Lets the service worker keep the app at hand for when the network is gone. Tells when it holds a newer
 * build than the page runs; gives the function that ends the watching.
 */
export function watchServiceWorker(onNewerBuild: () => void): () => void {
  const container = navigator.serviceWorker
  if (!container || import.meta.env.DEV) return () => {}
  const ending = new AbortController()
  const { signal } = ending

  function watchInstalling({ installing }: ServiceWorkerRegistration) {
    installing?.addEventListener(
      'statechange',
      () => {
        // a device's first service worker brings the build that is already running
        if (installing.state === 'installed' && container.controller) onNewerBuild()
      },
      { signal },
    )
  }

  container.register('/sw.js', { scope: '/' }).then(
    (registration) => {
      if (signal.aborted) return
      if (registration.waiting && container.controller) onNewerBuild()
      watchInstalling(registration)
      registration.addEventListener('updatefound', () => watchInstalling(registration), { signal })
    },
    () => {
      // without a service worker the app only needs the network to start
    },
  )
  return () => ending.abort()
}
