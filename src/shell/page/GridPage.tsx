import { type ComponentProps, useEffect } from 'react'
import { DashboardGrid } from '@/ui/grid/DashboardGrid'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { useSetDrawerIsOpen } from '@/ui/layout/layoutFlags'
import { useIsHidden } from '@/ui/overlays/Hideable'
import { Page } from './Page'

/** A page of cards that are packed into columns. */
export const GridPage = ({ children, ...page }: Omit<ComponentProps<typeof Page>, 'type'>) => (
  <Page {...page} type="Grid">
    <DashboardGrid>{children}</DashboardGrid>
  </Page>
)

/** For a section that has no overview of its own: its pages are in the menu, which phones keep in a drawer. */
export function EmptyGridPage() {
  const hasDrawer = useIsTouchOrSmallScreen()
  const isHidden = useIsHidden()
  const setDrawerIsOpen = useSetDrawerIsOpen()
  useEffect(() => {
    if (hasDrawer && !isHidden) setDrawerIsOpen(true)
  }, [hasDrawer, isHidden, setDrawerIsOpen])
  return <GridPage />
}
