/*
 * Wraps a planning board in a bare page whose title is built from the planning's own title, with
 * `undefined` standing in when there is none.
 */
import type { ReactNode } from 'react'
import { Page } from '@/shell/page/Page'
import { usePageTitle } from '@/shell/routes/usePageTitle'
import { usePlanningTitle } from './usePlanningTitle'

/** The page of a planning board, in its provider. */
export function PlanningPageFrame({ children }: { children: ReactNode }) {
  const title = usePageTitle('shifts.planning', { planning: usePlanningTitle() })
  return (
    <Page type="Bare" title={title ?? undefined} openWithSidebarItem="pools">
      {children}
    </Page>
  )
}
