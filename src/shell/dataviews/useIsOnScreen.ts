import { useSyncExternalStore } from 'react'
import { useTabContext, useTabs } from '../tabs/context'

function listenToVisibility(listener: () => void) {
  document.addEventListener('visibilitychange', listener)
  return () => document.removeEventListener('visibilitychange', listener)
}

/** False in a tab behind another one, be it the app's or the browser's. */
export function useIsOnScreen(): boolean {
  const activeTab = useTabs()?.activeTab
  const ownTab = useTabContext()?.tab
  const isWindowShown = useSyncExternalStore(listenToVisibility, () => !document.hidden)
  return isWindowShown && (!ownTab || ownTab.id === activeTab?.id)
}
