import { useSyncExternalStore } from 'react'
import { useIsHidden } from '@/ui/overlays/Hideable'

function listenToVisibility(listener: () => void) {
  document.addEventListener('visibilitychange', listener)
  return () => document.removeEventListener('visibilitychange', listener)
}

/** False in a tab behind another one, be it the app's or the browser's, and behind the lock screen. */
export function useIsOnScreen(): boolean {
  const isHidden = useIsHidden()
  const isWindowShown = useSyncExternalStore(listenToVisibility, () => !document.hidden)
  return isWindowShown && !isHidden
}
