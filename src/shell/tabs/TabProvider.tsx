import { useAtom } from 'jotai'
import { type ReactNode, useMemo } from 'react'
import type { IconName } from '@/ui/icons/iconNames'
import { TabContext } from './context'
import type { WorkspaceTab } from './workspace'

/** Tells the screens of a tab which one they are in, and takes its title from them. */
export function TabProvider({ tab, children }: { tab: WorkspaceTab; children: ReactNode }) {
  const [meta, setMeta] = useAtom(tab.metaState)
  const operations = useMemo(
    () => ({
      setTitle: (title: string | undefined, icon?: IconName) =>
        setMeta(({ isLoading }) => ({ isLoading, title, icon })),
      setLoading: (isLoading = true) => setMeta((current) => ({ ...current, isLoading })),
    }),
    [setMeta],
  )
  const value = useMemo(() => ({ tab, ...meta, ...operations }), [tab, meta, operations])
  return <TabContext value={value}>{children}</TabContext>
}
