/*
 * Shows one worker's invoices, as the single item of a dashboard grid.
 */
import { InvoicesGridItem } from '@/blocks/invoices/InvoicesGridItem'
import type { Worker } from '@/domain/records/people'
import { DashboardGrid } from '@/ui/grid/DashboardGrid'

export const WorkerInvoicesTab = ({ worker }: { worker: Worker }) => (
  <DashboardGrid>
    <InvoicesGridItem worker={worker} />
  </DashboardGrid>
)
