import { useSetAtom } from 'jotai'
import { type ReactNode, useMemo } from 'react'
import { TabContext, type TabContextValue } from './context'
import type { WorkspaceTab } from './workspace'

/** Tells the screens of a tab which one they are in, and takes its title from them. */
export function TabProvider({ tab, children }: { tab: WorkspaceTab; children: ReactNode }) {
  const setMeta = useSetAtom(tab.metaState)
  const value = useMemo(
    (): TabContextValue => ({
      tab,
      setTitle: (title, icon) => setMeta(({ isLoading }) => ({ isLoading, title, icon })),
      setLoading: (isLoading = true) => setMeta((current) => ({ ...current, isLoading })),
    }),
    [tab, setMeta],
  )
  return <TabContext value={value}>{children}</TabContext>
}
