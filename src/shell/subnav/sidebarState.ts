import { atom, useAtomValue } from 'jotai'
import { useBreakpoint } from '@/ui/layout/breakpoints'
import { usePageContext } from '../page/context'

const noneActive = atom(undefined)

/** Whether a panel of the page's sidebar is open, such as its notes. */
function useHasActiveSidebarItem(): boolean {
  const page = usePageContext()
  return useAtomValue(page?.activeSidebarItemIdAtom ?? noneActive) !== undefined
}

/** Whether the menu of sub-pages makes way for the sidebar and shows icons only. */
export function useIsMenuMinimized(): boolean {
  const hasActiveSidebarItem = useHasActiveSidebarItem()
  return useBreakpoint('Below', 'xl') && hasActiveSidebarItem
}
