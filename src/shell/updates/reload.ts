import { isInMobileShell, shell } from '@/core/device/shell'

/** None where the browser keeps its storage closed: it runs no service worker then, and refuses to say so. */
async function findRegistrations(): Promise<readonly ServiceWorkerRegistration[]> {
  try {
    return (await navigator.serviceWorker?.getRegistrations()) ?? []
  } catch {
    return []
  }
}

/** Takes away what answers for the web server, so that the next load brings the newest build. */
export async function removeServiceWorkers(): Promise<void> {
  for (const registration of await findRegistrations()) await registration.unregister()
}

/** Starts the newest version of the app. */
export async function reloadNewestVersion(): Promise<void> {
  await removeServiceWorkers()
  if (isInMobileShell()) return shell.reloadLiveUpdate()
  window.location.reload()
}
