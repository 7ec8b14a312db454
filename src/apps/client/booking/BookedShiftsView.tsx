/*
 * Lists booked shifts in an inline data view, with a row for each worker on each shift. The
 * columns are built as one memoised list, and those that shouldn't show are hidden by name at the
 * end, so the list needn't depend on who looks at it.
 */
import { MarkedShiftTimes } from '@/blocks/shifts/cells/OnCallIcon'
import { dateFormats, formatHours, formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import { useColumns } from '@/domain/cells/useColumns'
import type { Shift } from '@/domain/records/shifts'
import { useCurrentClientContact } from '@/domain/shifts/permissions'
import { getShiftHours } from '@/domain/shifts/times'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ClientRateLabel } from './ClientRateLabel'

interface BookedShiftsViewProps {
  /** One for each worker on it. */
  shifts: readonly Shift[]
  /**
   * The booking form sets this for a single worker, as the column would repeat one name.
   */
  hideWorker: boolean
}

/** When the booked workers work, and at what rate. */
export function BookedShiftsView({ shifts, hideWorker }: BookedShiftsViewProps) {
  const { attr, word } = useI18n()
  const { formatDate } = useLocale()
  const hidesRates = useCurrentClientContact(true)?.flags?.hide_rates
  const attributes = useColumns<DataViewAttribute<Shift>>(
    () => [
      { accessor: 'worker_id', dataType: 'workerId', listRole: 'label' },
      { accessor: 'date', dataType: 'date', listRole: 'title', table: { fixedWidth: 140 } },
      {
        key: 'day',
        header: attr('day'),
        accessor: ({ date }) => formatDate(date, dateFormats.weekDay),
        table: { fixedWidth: 100 },
      },
      {
        key: 'times',
        header: attr('times'),
        accessor: formatShiftTimes,
        listRole: 'title',
        render: MarkedShiftTimes,
      },
      { accessor: 'hours_breaktime', dataType: 'numberOfHours', listRole: 'meta' },
      {
        key: 'hours',
        header: attr('hours'),
        // The value stays a number and only the cell shows text: as numbers 9 comes before 10, as
        // text it wouldn't.
        accessor: (shift) => getShiftHours(shift),
        render: ({ row }) => formatHours(getShiftHours(row)),
      },
      {
        key: 'rate',
        header: word('rate'),
        listRole: 'meta',
        disableSorting: true,
        // The amount isn't in the row but comes from the label, so the column has no accessor and
        // nothing to sort by.
        render: ({ row }) => <ClientRateLabel worker={row.worker_id} shift={row} />,
      },
    ],
    [attr, word, formatDate],
  )
  // A shift with two workers gives two rows with the same id, so the key holds both ids, as in
  // 7-12 and 7-13.
  return (
    <DataProvider records={shifts} disableFilters>
      <DataView
        inline
        attributes={attributes}
        hideAttributes={compact([hideWorker && 'worker_id', hidesRates && 'rate'])}
        getRowKey={({ id, worker_id }) => `${id}-${worker_id}`}
      />
    </DataProvider>
  )
}
