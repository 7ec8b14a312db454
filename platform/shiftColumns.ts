import { getLocationName } from '@/domain/labels/locationName'
import type { SpreadsheetSettings } from '@/domain/records/paymentMethods'
import type { Shift } from '@/domain/records/shifts'
import { getReportColumns } from '@/domain/reports/reportColumns'
import type { ExportColumn } from '@/shell/dataviews/export/exportColumn'
import { toExportColumns } from './actions/reports'
import type { UserContext } from './server/http/routing'
import { sourceOf } from './server/records/resources'

/** What a method's spreadsheet tells of each shift: the columns that staff chose, or else these. */
export function listShiftColumns<Row>(
  context: UserContext,
  settings: Partial<SpreadsheetSettings> | null | undefined,
  defaults: readonly string[],
  shiftOf: (row: Row) => Shift | undefined,
): ExportColumn<Row>[] {
  const { access, database } = sourceOf(context)
  const names = settings?.columns?.length ? settings.columns : defaults
  const paths = names.map((name) => name.slice(0, Math.max(0, name.lastIndexOf('.'))))
  const known = getReportColumns('Shift', paths, database.all('attributeConfigurations'))
  const chosen = names.flatMap((name) => known.find((column) => column.name === name) ?? [])

  const nameLocation = ({ client_id, location_id }: Shift): string =>
    getLocationName({
      name: database.find('locations', location_id)?.name,
      client: database.find('clients', client_id),
    })

  return toExportColumns({ access, database }, 'Shift', chosen).map(({ accessor, ...column }, index) => ({
    header: column.header,
    excelNumberFormat: column.excelNumberFormat,
    accessor: (row) => {
      const shift = shiftOf(row)
      // locations without a name of their own go by their client's
      return shift && (chosen[index]?.name === 'location.name' ? nameLocation(shift) : accessor(shift))
    },
  }))
}
