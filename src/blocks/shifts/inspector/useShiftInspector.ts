import { filterFromObject } from '@/core/filter/query'
import type { RecordId } from '@/domain/records/values'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import type { InspectedShift } from './inspectedShift'

const include = [
  'changes.byUser',
  'changes.actionLog',
  'cancellation.byUser',
  'copyOfShift.cancellation.byUser',
  'copies.worker.user',
  'declarations.components.invoice.payableBy',
  'declarations.auditedByUser',
  'declarations.createdByUser',
  'declarations.payout',
  'declarations.workerInvoice.client',
  'declarations.workerInvoice.location',
  'shiftType.shiftTypeSet',
  'audiencePool',
]

/** Reads all there is to know about some shifts; ids that don't exist are left out. */
export function useShiftInspector(ids: readonly RecordId[]) {
  const { records, ...query } = useUpToDateApiQuery<InspectedShift>(
    '/compositions/shifts/shift_inspector',
    { filter: filterFromObject({ id: ids }), include },
    ['shifts', 'declarations'],
    // its forms start from it
    { isEdited: true },
  )
  return { ...query, shifts: records }
}
