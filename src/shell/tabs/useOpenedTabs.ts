import { delay } from 'es-toolkit'
import { useEffect, useState } from 'react'
import { whenIdle } from '@/core/util/whenIdle'
import type { WorkspaceState, WorkspaceTab } from './workspace'

const noTabs: WorkspaceTab[] = []

/**
 * React shows what comes late in a page no sooner than 300 ms after the last such part, and starts again when
 * anything else is drawn meanwhile. So the first other tabs leave time for that, or the page that is looked at
 * would be complete last; those after them come without a pause, as their titles are waited for too.
 */
const pause = 400
const tabsWithPause = 4

/** Not that of the strip: pages whose elements move along with a dragged tab are no longer scrolled as they were. */
const inLastingOrder = (one: WorkspaceTab, other: WorkspaceTab) => (one.id < other.id ? -1 : 1)

/**
 * The tabs whose page is there, which it stays: that of the tab that is looked at comes at once, the others,
 * such as those of an earlier visit, follow in idle moments.
 */
export function useOpenedTabs(workspace: WorkspaceState | null): WorkspaceTab[] {
  const { tabs = noTabs, activeTab } = workspace ?? {}
  const [openedIds, setOpenedIds] = useState<ReadonlySet<string>>(() => new Set())
  const activeId = activeTab?.id
  const nextId = [activeId, ...tabs.map(({ id }) => id)].find((id) => id && !openedIds.has(id))
  const wait = openedIds.size > tabsWithPause ? 0 : pause
  useEffect(() => {
    if (!nextId) return
    let isCancelled = false
    const open = () => {
      if (!isCancelled) setOpenedIds((opened) => new Set(opened).add(nextId))
    }
    if (nextId === activeId) open()
    else void delay(wait).then(whenIdle).then(open)
    return () => {
      isCancelled = true
    }
  }, [nextId, activeId, wait])
  return tabs.filter(({ id }) => id === activeId || openedIds.has(id)).toSorted(inLastingOrder)
}
