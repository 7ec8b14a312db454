/*
 * Reads the shifts with status Declared for the worker, client, location or ids it is given and
 * shows them in a table, split by month unless months are hidden. One query fetches the set; its
 * records are joined with their figures and grouped, and the chosen group goes to the table
 * through the DataProvider. The choice of month lives in the query parameter `maand`, not in
 * component state. A change made in the table calls the query's refetch.
 */
import styled from '@emotion/styled'
import { type ComponentProps, useMemo } from 'react'
import { dateFormats } from '@/core/dates/format'
import { filterFromObject } from '@/core/filter/query'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useQueryParam } from '@/core/query/useQueryParam'
import { compact } from '@/core/util/lists'
import { type DeclaredMonth, type DeclaredShift, groupByMonth } from '@/domain/declarations/declaredShifts'
import type { Client, Location, Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import type { SortBy } from '@/shell/dataviews/dataContext'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { Select } from '@/ui/select/Select'
import { ToolbarRow } from '@/ui/table/ToolbarRow'
import { DeclaredShiftsTable } from './DeclaredShiftsTable'
import { UnreadShifts } from './UnreadShifts'
import { useDeclaredShiftsWithComponents } from './useDeclaredShiftsWithComponents'

interface DeclaredShiftsByMonthProps {
  worker?: Pick<Worker, 'id'>
  client?: Pick<Client, 'id'>
  location?: Pick<Location, 'id'>
  shiftIds?: readonly RecordId[]
  /** Shows all shifts at once. */
  hideMonths?: boolean
  tableProps?: Partial<ComponentProps<typeof DeclaredShiftsTable>>
}

const byDate: SortBy = { attribute: 'date', direction: 'asc' }

/** The declared shifts of a worker, a client or a location, one month at a time. */
export function DeclaredShiftsByMonth(props: DeclaredShiftsByMonthProps) {
  const { worker, client, location, shiftIds, hideMonths, tableProps } = props
  const { t } = useI18n('components.declarations.declared-shifts')
  const { records, ...query } = useUpToDateApiQuery<Shift>(
    '/resources/shifts',
    {
      filter: filterFromObject({
        status: 'Declared',
        worker_id: worker?.id,
        client_id: client?.id,
        location_id: location?.id,
        id: shiftIds,
      }),
      include: ['declarations.components'],
      sort: '-starts_at',
      pageSize: 10_000_000,
    },
    ['shifts', 'declarations'],
  )
  // Until the query has answered, `records` is undefined and this gives an empty list, so empty
  // `shifts` alone don't tell that nothing was declared.
  const shifts = useDeclaredShiftsWithComponents({ shifts: records })
  // Without months there is one group, `all`, even when it holds no shifts. That is why the check
  // for an empty result looks at `shifts` as well as `month`.
  const months = useMemo(
    () => (hideMonths ? [{ key: 'all', shifts }] : groupByMonth(shifts)),
    [shifts, hideMonths],
  )
  const [chosenKey, setChosenKey] = useQueryParam({ name: 'maand' })
  // A key that fits no group falls back to the first one, such as 2026-02 when nothing was
  // declared then, or a month left in the URL while the key is `all`.
  const month = months.find(({ key }) => key === chosenKey) ?? months[0]

  // Has to come before the check for no shifts, or loading and failed reads would show as nothing
  // declared.
  if (!records) return <UnreadShifts {...query} message={t('loading')} />
  if (!month || !shifts.length) {
    return (
      <NoContent
        icon="check-to-slot"
        iconColor="primary"
        margin={3}
        message={<Markdown source={t('no-shifts')} />}
      />
    )
  }
  // `tableProps` comes last, so a caller that passes its own `onUpdated` takes over the refetch.
  return (
    <>
      {!hideMonths && <MonthChoice months={months} value={month.key} onChange={setChosenKey} />}
      <DataProvider records={month.shifts} defaultSortBy={byDate} isFetching={query.isFetching}>
        <DeclaredShiftsTable
          inline
          hideAttributes={compact([worker && 'worker_id', location && 'location_id'])}
          onUpdated={query.refetch}
          {...tableProps}
        />
      </DataProvider>
    </>
  )
}

interface MonthChoiceProps {
  months: readonly DeclaredMonth<DeclaredShift>[]
  value: string
  onChange: (key: string) => void
}

function MonthChoice({ months, ...select }: MonthChoiceProps) {
  const { t } = useI18n('components.declarations.declared-shifts')
  const { formatDate } = useLocale()
  // A key such as 2026-03 becomes the date 2026-03-01, so that it can be formatted as a month. The
  // key `all` would make no date, but this select isn't rendered then.
  const options = months.map(({ key, shifts }) => ({
    value: key,
    label: formatDate(`${key}-01`, dateFormats.monthAndYear),
    count: shifts.length,
  }))
  return (
    <MonthBar padding={[2, 3]}>
      <Select<string>
        {...select}
        options={options}
        beginLabel={t('select-month')}
        aria-label={t('select-month')}
      />
    </MonthBar>
  )
}

/** The select is no wider than a month needs, with room for the page's sides. */
const MonthBar = styled(ToolbarRow)`
  width: 100%;
  max-width: 25rem;
`
