/*
 * Shows the signed-in worker's invoices by handing that worker to the invoices grid.
 */
import { InvoicesGridItem } from '@/blocks/invoices/InvoicesGridItem'
import { useAuthenticatedWorker } from '@/domain/workers/useAuthenticatedWorker'
import { GridPage } from '@/shell/page/GridPage'

export const WorkerInvoicesPage = () => (
  <GridPage>
    <InvoicesGridItem worker={useAuthenticatedWorker()} />
  </GridPage>
)
