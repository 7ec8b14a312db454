import { useI18n } from '@/core/i18n/useI18n'
import { ExportButton } from '@/shell/dataviews/export/TableExportButton'
import { TableExportForm } from '@/shell/dataviews/export/TableExportForm'
import { useShiftExportColumns } from './useShiftExportColumns'

/** Saves the shifts of the table around it as a spreadsheet. */
export const ShiftExportButton = () => (
  <ExportButton renderForm={(onComplete) => <ShiftExportForm onComplete={onComplete} />} />
)

function ShiftExportForm({ onComplete }: { onComplete: () => void }) {
  const { word } = useI18n()
  const columns = useShiftExportColumns()
  return (
    <TableExportForm columns={columns} filename="diensten" title={word('shifts')} onComplete={onComplete} />
  )
}
