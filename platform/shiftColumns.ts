/*
 * Builds the extra columns of spreadsheets about shifts, from what staff chose in a payment
 * method's settings. One function gives the details of the shift itself, the other the hours per
 * surcharge and the additional rates. Both work for rows of any kind: the caller passes a function
 * that gets the shift, or the shift with its declared lines, out of a row.
 */
import { sumBy } from 'es-toolkit'
import { formatNumber } from '@/core/numbers/format'
import { getLocationName } from '@/domain/labels/locationName'
import { roundToCents } from '@/domain/rates/money'
import type { SpreadsheetSettings } from '@/domain/records/paymentMethods'
import type { DeclarationComponent, Shift } from '@/domain/records/shifts'
import { getReportColumns } from '@/domain/reports/reportColumns'
import { type ExportColumn, excelNumberFormats } from '@/shell/dataviews/export/exportColumn'
import { toExportColumns } from './actions/reports'
import type { Database } from './database'
import type { UserContext } from './server/http/routing'
import { sourceOf } from './server/records/resources'
import { settingsOf } from './tenantSettings'

/** What a method's spreadsheet tells of each shift: the columns that staff chose, or else these. */
export function listShiftColumns<Row>(
  context: UserContext,
  settings: Partial<SpreadsheetSettings> | null | undefined,
  defaults: readonly string[],
  shiftOf: (row: Row) => Shift | undefined,
): ExportColumn<Row>[] {
  const { access, database } = sourceOf(context)
  // An empty choice counts as no choice and gives the defaults.
  const names = settings?.columns?.length ? settings.columns : defaults
  // The part before the last dot: 'location.name' gives 'location'. For a name without a dot
  // lastIndexOf gives -1, and the maximum turns that into 0; otherwise the slice would drop the
  // last letter and keep the rest as a path.
  const paths = names.map((name) => name.slice(0, Math.max(0, name.lastIndexOf('.'))))
  const known = getReportColumns('Shift', paths, database.all('attributeConfigurations'))
  // Keeps the order in which the columns were chosen, and leaves out names that no report column
  // has.
  const chosen = names.flatMap((name) => known.find((column) => column.name === name) ?? [])

  const nameLocation = ({ client_id, location_id }: Shift): string =>
    getLocationName({
      name: database.find('locations', location_id)?.name,
      client: database.find('clients', client_id),
    })

  // The index ties each export column to its chosen one, so toExportColumns has to keep their
  // number and order.
  return toExportColumns({ access, database }, 'Shift', chosen).map(({ accessor, ...column }, index) => ({
    header: column.header,
    excelNumberFormat: column.excelNumberFormat,
    accessor: (row) => {
      // A row without a shift gives an empty cell.
      const shift = shiftOf(row)
      // locations without a name of their own go by their client's
      return shift && (chosen[index]?.name === 'location.name' ? nameLocation(shift) : accessor(shift))
    },
  }))
}

interface DeclaredLines {
  shift: Shift | undefined
  lines: readonly DeclarationComponent[]
}

/** The hours at each surcharge that staff chose, and the additional rates, for who works out the pay elsewhere. */
export function listRateColumns<Row>(
  database: Database,
  settings: Partial<SpreadsheetSettings> | null | undefined,
  ratesOf: 'worker_additional_rates' | 'client_additional_rates',
  read: (row: Row) => DeclaredLines,
): ExportColumn<Row>[] {
  const isSurcharge = ({ cost_component_id }: DeclarationComponent) =>
    database.find('costComponents', cost_component_id)?.type === 'SalarySurcharge'
  // Lines hold an amount and no percentage, so they are recognised by their price: at a rate of
  // 20, 50% looks for surcharge lines of exactly 10 per unit and adds up their quantities. The
  // rounding has to match that of the lines, or no line would be found. Without a shift or rate
  // the price looked for is 0.
  const sumHoursAt = (percentage: number, { shift, lines }: DeclaredLines) => {
    const surcharge = roundToCents(((shift?.worker_rate ?? 0) * percentage) / 100)
    return sumBy(
      lines.filter((line) => isSurcharge(line) && line.amount_per_unit === surcharge),
      ({ quantity }) => quantity,
    )
  }
  const { additional_rate_agreement_types: types } = settingsOf(database, 'Salary')
  // Surcharge columns come first, then the rates, each in the order of the settings. A rate whose
  // type isn't known any more goes by its key.
  return [
    ...(settings?.fixed_percentage_columns ?? []).map((percentage) => ({
      header: `Uren met ${formatNumber(percentage, '0.[000]')}% toeslag`,
      accessor: (row: Row) => sumHoursAt(percentage, read(row)),
    })),
    ...(settings?.additional_rate_keys ?? []).map((rateKey) => ({
      header: types?.find(({ key }) => key === rateKey)?.label ?? rateKey,
      // Stays empty, rather than 0, when the shift or this rate is missing.
      accessor: (row: Row) => read(row).shift?.[ratesOf]?.[rateKey],
      excelNumberFormat: excelNumberFormats.Currency,
    })),
  ]
}
