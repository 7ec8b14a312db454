import { isInMobileShell, shell } from '@/core/device/shell'

/** Takes away what answers for the web server, so that the next load brings the newest build. */
export async function removeServiceWorkers(): Promise<void> {
  const registrations = (await navigator.serviceWorker?.getRegistrations()) ?? []
  for (const registration of registrations) await registration.unregister()
}

/** Starts the newest version of the app. */
export async function reloadNewestVersion(): Promise<void> {
  if (isInMobileShell()) return shell.reloadLiveUpdate()
  await removeServiceWorkers()
  window.location.reload()
}
