import { useEffect, useState } from 'react'
import { whenIdle } from '@/core/util/whenIdle'
import type { WorkspaceState, WorkspaceTab } from './workspace'

const noTabs: WorkspaceTab[] = []

/**
 * The tabs whose page is there, which it stays: that of the tab that is looked at comes at once, the others,
 * such as those of an earlier visit, follow in idle moments.
 */
export function useOpenedTabs(workspace: WorkspaceState | null): WorkspaceTab[] {
  const { tabs = noTabs, activeTab } = workspace ?? {}
  const [openedIds, setOpenedIds] = useState<ReadonlySet<string>>(() => new Set())
  const activeId = activeTab?.id
  const nextId = [activeId, ...tabs.map(({ id }) => id)].find((id) => id && !openedIds.has(id))
  useEffect(() => {
    if (!nextId) return
    let isCancelled = false
    const open = () => {
      if (!isCancelled) setOpenedIds((opened) => new Set(opened).add(nextId))
    }
    if (nextId === activeId) open()
    else void whenIdle().then(open)
    return () => {
      isCancelled = true
    }
  }, [nextId, activeId])
  return tabs.filter(({ id }) => id === activeId || openedIds.has(id))
}
