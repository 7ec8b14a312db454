/*
 * Keeps a page's sidebar panels and the id of the open one in two atoms, and hands these out with
 * the functions that change them, without subscribing to either itself.
 */
import { useSetAtom } from 'jotai'
import { useId, useMemo } from 'react'
import { useLocalAtom } from '@/core/util/useLocalAtom'
import type { PageSidebarItem } from '@/ui/page/PageSidebarTab'
import type { PageSidebarState } from './context'

function placeItem(items: readonly PageSidebarItem[], item: PageSidebarItem): readonly PageSidebarItem[] {
  const index = items.findIndex(({ id }) => id === item.id)
  // With a, b and c present, registering b again gives a, the new b, c, so an update doesn't move
  // a panel.
  return index < 0 ? [...items, item] : items.with(index, item)
}

/** The sidebar of one page. Changing it draws only those who read its atoms. */
export function usePageSidebar(openWithSidebarItem: string | undefined): PageSidebarState {
  const sidebarItemsAtom = useLocalAtom<readonly PageSidebarItem[]>({ key: 'sidebar-items', default: [] })
  const activeSidebarItemIdAtom = useLocalAtom({ key: 'active-sidebar-item', default: openWithSidebarItem })
  const setItems = useSetAtom(sidebarItemsAtom)
  const setActiveSidebarItem = useSetAtom(activeSidebarItemIdAtom)
  const sidebarContentElementId = useId()
  // The object stays the same while panels change, so effects that depend on it don't run again.
  return useMemo(
    () => ({
      sidebarItemsAtom,
      activeSidebarItemIdAtom,
      setActiveSidebarItem,
      // Working from the latest list lets several items register in one go without losing each
      // other.
      registerSidebarItem: (item) => setItems((items) => placeItem(items, item)),
      // The active id stays as it is, even when its item goes.
      unregisterSidebarItem: (id) => setItems((items) => items.filter((item) => item.id !== id)),
      sidebarContentElementId,
    }),
    [sidebarItemsAtom, activeSidebarItemIdAtom, setActiveSidebarItem, setItems, sidebarContentElementId],
  )
}
