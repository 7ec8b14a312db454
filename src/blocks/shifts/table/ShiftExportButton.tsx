/*
 * Offers an export of the table's shifts and completes the rows before they are written. The
 * button opens a form with the export columns, and the form passes its shifts through
 * addOlderDeclarations, which reads declarations for declared shifts from before the store's first
 * date.
 */
import { keyBy } from 'es-toolkit'
import { apiGetInParts } from '@/core/api/idParts'
import { toApiDate } from '@/core/dates/parse'
import { useI18n } from '@/core/i18n/useI18n'
import type { Shift } from '@/domain/records/shifts'
import { ExportButton } from '@/shell/dataviews/export/TableExportButton'
import { TableExportForm } from '@/shell/dataviews/export/TableExportForm'
import { useShiftSyncCutoffDate } from '@/ui/calendar/useShiftSyncCutoffDate'
import { describeOlderRead } from './olderDeclarations'
import { useShiftExportColumns } from './useShiftExportColumns'

/** Saves the shifts of the table around it as a spreadsheet. */
export const ShiftExportButton = () => (
  <ExportButton renderForm={(onComplete) => <ShiftExportForm onComplete={onComplete} />} />
)

function ShiftExportForm({ onComplete }: { onComplete: () => void }) {
  const { word } = useI18n()
  const columns = useShiftExportColumns()
  const firstDate = toApiDate(useShiftSyncCutoffDate())
  return (
    <TableExportForm<Shift>
      columns={columns}
      filename="diensten"
      title={word('shifts')}
      completeRows={(shifts) => addOlderDeclarations(shifts, firstDate)}
      onComplete={onComplete}
    />
  )
}

/**
 * Makes no request when no shift is old enough to need one. Otherwise the order and number of rows
 * stay as they were, and a shift that the answer lacks keeps the declarations it had.
 */
async function addOlderDeclarations(shifts: readonly Shift[], firstDate: string): Promise<readonly Shift[]> {
  const read = describeOlderRead(shifts, firstDate)
  if (!read) return shifts
  const { records } = await apiGetInParts('/resources/shifts', read)
  const older = keyBy(records, ({ id }) => id)
  return shifts.map((shift) => ({
    ...shift,
    declarations: older[shift.id]?.declarations ?? shift.declarations,
  }))
}
