/*
 * Collects the worker invoice of each declaration, drops gaps and repeats, sorts by id and
 * enriches the result with the worker for the list.
 */
import { sortBy, uniqBy } from 'es-toolkit'
import { WorkerInvoicesList } from '@/blocks/invoices/WorkerInvoicesList'
import type { InspectedShift } from '@/blocks/shifts/inspector/inspectedShift'
import { compact } from '@/core/util/lists'
import { useEnrichedModels } from '@/domain/store/enrichedModels'

/**
 * Kept outside the component so that the hook gets the same object on every render.
 */
const relations = { worker: 'workers' } as const

/** The invoices on which the worker is paid for the shift. */
export function ShiftWorkerInvoices({ shift }: { shift: InspectedShift }) {
  const invoices = uniqBy(
    compact(shift.declarations.map(({ worker_invoice }) => worker_invoice)),
    ({ id }) => id,
  )
  return <WorkerInvoicesList invoices={useEnrichedModels(sortBy(invoices, ['id']), relations)} margin={0} />
}
