import { useEffect } from 'react'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { useSetDrawerIsOpen } from '@/ui/layout/layoutFlags'
import { useIsHidden } from '@/ui/overlays/Hideable'

/** Opens the drawer that holds the menu on phones: for a page that only leads to those below it. */
export function useMenuOnPhones(): void {
  const hasDrawer = useIsTouchOrSmallScreen()
  const isHidden = useIsHidden()
  const setDrawerIsOpen = useSetDrawerIsOpen()
  useEffect(() => {
    if (hasDrawer && !isHidden) setDrawerIsOpen(true)
  }, [hasDrawer, isHidden, setDrawerIsOpen])
}
