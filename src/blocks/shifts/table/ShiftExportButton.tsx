import { useI18n } from '@/core/i18n/useI18n'
import { TableExportButton } from '@/shell/dataviews/export/TableExportButton'
import { useShiftExportColumns } from './useShiftExportColumns'

/** Saves the shifts of the table around it as a spreadsheet. */
export function ShiftExportButton() {
  const { word } = useI18n()
  return <TableExportButton columns={useShiftExportColumns()} filename="diensten" title={word('shifts')} />
}
