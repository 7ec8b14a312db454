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
        // the first worker of all brings no newer build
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
      // the app does without, as long as there is a network
    },
  )
  return () => ending.abort()
}
