import { EnumIcon } from '@/domain/display/values/EnumIcon'
import { ShiftStatus } from '@/domain/enums/shifts'
import type { Shift } from '@/domain/records/shifts'
import { useTableContext } from '@/shell/dataviews/table/tableContext'

/** How a shift stands, where no column tells who works it. */
export function ShiftFlowStatusCell({ row: shift }: { row: Pick<Shift, 'status'> }) {
  const { columns } = useTableContext()
  const tellsWorker = columns.some(({ accessor }) => accessor === 'worker_name')
  return tellsWorker ? null : <EnumIcon enumeration={ShiftStatus} value={shift.status} />
}
