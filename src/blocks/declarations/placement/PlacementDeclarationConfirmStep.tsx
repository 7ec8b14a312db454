/*
 * Shows the days in the form as a list to look over before they are sent. The days are read from
 * the form's shifts, sorted by start and handed to a data view. Its columns are the date, the
 * times, the break, the hours and those expenses that were filled in. Nothing is changed here:
 * submitting is up to the form around it.
 */
import { sortBy } from 'es-toolkit'
import { useMemo } from 'react'
import { formatHours, formatShiftTimes } from '@/core/dates/format'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import type { PlacementDay } from '@/domain/actions/declarations'
import { useColumns } from '@/domain/cells/useColumns'
import { getExpenseDisplay } from '@/domain/costs/expenseTypes'
import type { CostComponent } from '@/domain/records/rates'
import { getShiftHours } from '@/domain/shifts/times'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { useFormData } from '@/ui/forms/useFormData'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { Text } from '@/ui/primitives/text/Text'

/**
 * Undefined if the day has no line for the component, and null if it has one without a value, as
 * for an expense that has ended by that day.
 */
const findExpense = (day: PlacementDay, { id }: CostComponent) =>
  day.expenses?.find(({ cost_component_id }) => cost_component_id === id)?.value

/** All that is about to be declared. */
export function PlacementDeclarationConfirmStep() {
  const { t } = useI18n('modules.placements.declare.confirm')
  const days = useFormData<PlacementDay[]>('shifts')
  // The form keeps the days in the order of picking, on which the indexes in server errors depend.
  // sortBy returns a new array, so that order stays as it is. The list has the date as its row
  // key, which needs each date to occur once.
  const sortedDays = useMemo(() => sortBy(days, ['starts_at']), [days])
  return (
    <>
      <InfoMessage icon="check-circle" message={t('intro')} />
      <DataProvider records={sortedDays} disableFilters disableSorting>
        <DataView<PlacementDay>
          inline
          attributes={useDayAttributes(days)}
          getRowKey={({ date }) => date}
          list={{ itemIcon: 'calendar-day' }}
        />
      </DataProvider>
    </>
  )
}

/**
 * An expense gets a column if at least one day has a value for it other than 0. With 25 on one day
 * and null on another it is there, with only zeros it is not.
 */
function useDayAttributes(days: readonly PlacementDay[]) {
  const { word, attr } = useI18n()
  const costComponents = useSyncResource('costComponents')
  return useColumns<DataViewAttribute<PlacementDay>>(
    () => [
      { accessor: 'date', dataType: 'date', listRole: 'title' },
      {
        key: 'times',
        accessor: (day) => formatShiftTimes(day),
        header: attr('times'),
        listRole: 'meta',
        list: { icon: 'clock' },
      },
      {
        accessor: 'hours_breaktime',
        dataType: 'numberOfHours',
        listRole: 'meta',
        list: modelIcons.breaktime,
      },
      {
        key: 'hours',
        accessor: (day) => getShiftHours(day),
        header: attr('number_of_hours'),
        listRole: 'title',
        render: ({ value }) => <Text bold>{word('x-hours', { hours: formatHours(Number(value)) })}</Text>,
      },
      ...costComponents
        .filter((component) => days.some((day) => findExpense(day, component)))
        .map((component): DataViewAttribute<PlacementDay> => {
          const { expense_settings, icon, short_title, title } = component
          // A component that doesn't say its type is shown as an amount.
          const Display = getExpenseDisplay(expense_settings.expense_type ?? 'Amount')
          return {
            key: `expense-${component.id}`,
            accessor: (day) => findExpense(day, component),
            header: short_title || title,
            listRole: 'meta',
            list: { icon: toIconName(icon || undefined) },
            // Reads the value from the row again, so that the display gets it as it was declared.
            render: ({ row }) => (
              <Display value={findExpense(row, component)} expenseSettings={expense_settings} />
            ),
          }
        }),
    ],
    [word, attr, costComponents, days],
  )
}
