/*
 * Shows the holiday surcharges it is given as a list, with the date, title, times and the shared
 * rate columns, and reports a clicked one. Sorting and filtering are switched off, so the caller
 * decides on the order and on which days are there.
 */
import { useColumns } from '@/domain/cells/useColumns'
import { formatClock } from '@/domain/rates/surcharges/schedule'
import type { HolidaySurcharge } from '@/domain/records/rates'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { rateColumns } from '../surcharges/rateColumns'

interface HolidaysListProps {
  holidays: readonly HolidaySurcharge[]
  onSelect: (holiday: HolidaySurcharge) => void
}

export function HolidaysList({ holidays, onSelect }: HolidaysListProps) {
  // The columns use nothing from the props, hence the empty dependencies; a column that does must
  // name it there.
  const attributes = useColumns<DataViewAttribute<HolidaySurcharge>>(
    () => [
      { accessor: 'date', dataType: 'date', listRole: 'title', table: { fixedWidth: 120 } },
      { accessor: 'title', listRole: 'title' },
      {
        accessor: 'from_time',
        listRole: 'meta',
        table: { fixedWidth: 90 },
        // The record keeps the time as stored, such as 18:00:00; formatting happens just for
        // display.
        render: ({ row }) => formatClock(row.from_time),
      },
      {
        accessor: 'until_time',
        listRole: 'meta',
        table: { fixedWidth: 90 },
        render: ({ row }) => formatClock(row.until_time),
      },
      ...rateColumns,
    ],
    [],
  )
  return (
    <DataProvider records={holidays} disableFilters disableSorting>
      <DataView<HolidaySurcharge>
        inline
        attributes={attributes}
        onSelectItem={(holiday) => onSelect(holiday)}
      />
    </DataProvider>
  )
}
