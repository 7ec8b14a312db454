import type { ComponentProps } from 'react'
import { DashboardGrid } from '@/ui/grid/DashboardGrid'
import { Page } from './Page'

/** A page of cards that are packed into columns. */
export const GridPage = ({ children, ...page }: Omit<ComponentProps<typeof Page>, 'type'>) => (
  <Page {...page} type="Grid">
    <DashboardGrid>{children}</DashboardGrid>
  </Page>
)
