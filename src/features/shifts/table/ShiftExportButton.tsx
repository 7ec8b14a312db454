import { useApiQuery } from '@/core/actions/useApiQuery'
import type { ApiGetOptions } from '@/core/api/request'
import { useI18n } from '@/core/i18n/useI18n'
import type { Shift } from '@/domain/records/shifts'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { useDataContext } from '@/shell/dataviews/dataContext'
import { ExportButton } from '@/shell/dataviews/export/ExportButton'
import { TableExportForm } from '@/shell/dataviews/export/TableExportForm'
import { Callout } from '@/ui/primitives/Callout'
import { NoContent } from '@/ui/primitives/NoContent'
import { useShiftExportColumns } from './useShiftExportColumns'

interface ShiftExportProps {
  uri: string
  /** What the table around it asks for, beside its page and its order. */
  options: Pick<ApiGetOptions, 'filter' | 'search'>
}

/** Room for all shifts on one page, also for those that were made a moment ago. */
const leastPageSize = 10_000

/** Saves the shifts of all pages of the table as a spreadsheet. */
export const ShiftExportButton = (props: ShiftExportProps) => (
  <ExportButton>{(close) => <ExportOfAllPages {...props} onComplete={close} />}</ExportButton>
)

function ExportOfAllPages({ uri, options, onComplete }: ShiftExportProps & { onComplete: () => void }) {
  const { word } = useI18n()
  const { recordCount = 0, sortBy } = useDataContext() ?? {}
  const { records, error, isFetching } = useApiQuery<Shift>(uri, {
    ...options,
    sort: sortBy,
    pageSize: Math.max(recordCount, leastPageSize),
  })
  const columns = useShiftExportColumns()
  if (isFetching) return <NoContent isLoading margin={3} message={word('loading')} />
  if (!records) return <Callout error={error} margin={3} />
  return (
    <DataProvider records={records} disableFilters disableSorting>
      <TableExportForm columns={columns} filename="diensten" title={word('shifts')} onComplete={onComplete} />
    </DataProvider>
  )
}
