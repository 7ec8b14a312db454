/*
 * Shows a worker's hours in three tables: this week and last week by day, then a total for each
 * week. Shifts declared as not worked are removed first, and the week tables, week totals and
 * grand total are all computed from what remains. Weeks are matched by the key of getWeekKey,
 * which ties the two recent weeks to the groups of groupByWeek and to their names in the totals.
 */
import styled from '@emotion/styled'
import { differenceBy } from 'es-toolkit'
import { addDays } from '@/core/dates/calendar'
import { dateFormats, formatHours, formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModels } from '@/core/store/readers'
import { isDeclaredAsNotWorked } from '@/domain/declarations/declaredHours'
import type { Shift } from '@/domain/records/shifts'
import { getShiftHours } from '@/domain/shifts/times'
import { Button } from '@/ui/buttons/Button'
import { mediaBelow, useBreakpoint } from '@/ui/layout/breakpoints'
import { Text } from '@/ui/primitives/text/Text'
import { StyledTable } from '@/ui/table/StyledTable'
import { space } from '@/ui/theme/styles'
import { getWeekKey, groupByWeek, type ShiftWeek, sumHours } from './weeks'

interface WorkedShiftsPerWeekProps {
  /** With their declarations, where the store may lack these. */
  shifts: readonly Shift[]
  /**
   * Without it the button to all shifts is left out.
   */
  allShiftsUri?: string
}

const namespace = 'modules.shifts.grid.worked-shifts-per-week'

/** Without those of who was ill. */
function useWorkedShifts(shifts: readonly Shift[]): Shift[] {
  // The store is asked for the same shifts because its copies may carry declarations that the
  // given ones lack, and the other way round.
  const stored = useSyncModels(
    'shifts',
    shifts.map(({ id }) => id),
  )
  // Either copy is enough to drop a shift. If the given shift 3 has no declarations but the stored
  // one is declared as not worked, id 3 lands in `missed` and is taken out. The result holds the
  // given objects and not the stored ones, and an id missing from the store changes nothing.
  const missed = [...shifts, ...stored].filter(({ declarations }) => isDeclaredAsNotWorked(declarations))
  return differenceBy(shifts, missed, ({ id }) => id)
}

/** A worker's hours: this week and last week by day, and all weeks in total. */
export function WorkedShiftsPerWeek({ allShiftsUri, ...props }: WorkedShiftsPerWeekProps) {
  const { t } = useI18n(namespace)
  const shifts = useWorkedShifts(props.shifts)
  const weeks = groupByWeek(shifts)
  // Found by key and not by position, as a week without shifts may have no group. Such a week gets
  // an empty list, so its table still appears and says that there are no shifts.
  const recent = [
    { name: 'this-week', key: getWeekKey(new Date()) },
    { name: 'last-week', key: getWeekKey(addDays(new Date(), -7)) },
  ].map(({ name, key }) => ({ name, key, shifts: weeks.find((week) => week.key === key)?.shifts ?? [] }))
  // Decided for both weeks together, so that their tables have the same columns: one break in
  // either week shows the column in both.
  const showBreaktime = recent.some((week) => week.shifts.some(({ hours_breaktime }) => hours_breaktime > 0))
  // Lets the totals mark these two weeks by name; older weeks aren't in the map and show only
  // their number.
  const nameByKey = new Map(recent.map(({ key, name }) => [key, t(name)]))
  return (
    <Tables>
      {recent.map((week) => (
        <WeekTable key={week.key} title={t(week.name)} shifts={week.shifts} showBreaktime={showBreaktime} />
      ))}
      <TotalsTable weeks={weeks} nameByKey={nameByKey} total={sumHours(shifts)} />
      {allShiftsUri && (
        <div>
          <Button plain size="small" icon="calendar" label={t('show-all-shifts')} linkTo={allShiftsUri} />
        </div>
      )}
    </Tables>
  )
}

interface WeekTableProps {
  title: string
  shifts: readonly Shift[]
  showBreaktime: boolean
}

/**
 * An empty week has just its title and a message, without other headings or a footer. Breaks are
 * kept in hours and shown in whole minutes: 0.5 becomes 30, and 0.33 gives 19.8 and is rounded to
 * 20.
 */
function WeekTable({ title, shifts, showBreaktime }: WeekTableProps) {
  const { t, attr, word } = useI18n(namespace)
  const { formatDate } = useLocale()
  // Switches to short day names and dates, and lets the text wrap, at exactly this breakpoint.
  const isNarrow = useBreakpoint('Exactly', 'sm')
  // Weekday, date, times and hours make four, and the break a fifth. The footer spans them all to
  // put its total under the hours, so a new column must be counted here too.
  const columnCount = showBreaktime ? 5 : 4
  return (
    // a phone has room for all columns when their titles take two lines
    <HoursTable fluid compact noWrap={!isNarrow}>
      <thead>
        <tr>
          <th>{title}</th>
          {shifts.length > 0 && (
            <>
              <th>{attr('date')}</th>
              <th>{attr('times')}</th>
              {showBreaktime && <th>{attr('hours_breaktime')}</th>}
              <th className="text-right">{attr('number_of_hours')}</th>
            </>
          )}
        </tr>
      </thead>
      <tbody>
        {shifts.map((shift) => (
          <tr key={shift.id}>
            <td>{formatDate(shift.date, isNarrow ? dateFormats.weekDayShort : dateFormats.weekDay)}</td>
            <td className="nowrap">
              {formatDate(shift.date, isNarrow ? dateFormats.shortFriendly : undefined)}
            </td>
            <td className="nowrap">{formatShiftTimes(shift)}</td>
            {showBreaktime && (
              <td className="nowrap">
                {word('x-minutes-short', { count: Math.round(shift.hours_breaktime * 60) })}
              </td>
            )}
            <td className="text-right">{formatHours(getShiftHours(shift))}</td>
          </tr>
        ))}
        {!shifts.length && (
          <tr>
            <td>
              <Text muted>{t('no-shifts')}</Text>
            </td>
          </tr>
        )}
      </tbody>
      {shifts.length > 0 && (
        <tfoot>
          <tr>
            <td colSpan={columnCount} className="text-right">
              <strong>{formatHours(sumHours(shifts))}</strong>
            </td>
          </tr>
        </tfoot>
      )}
    </HoursTable>
  )
}

interface TotalsTableProps {
  weeks: readonly ShiftWeek[]
  nameByKey: ReadonlyMap<string, string>
  /**
   * The sum over all shifts, computed by the caller and only shown here.
   */
  total: number
}

/**
 * Lists each week that has a group, this week and last week included; those two get their name in
 * brackets behind the number.
 */
function TotalsTable({ weeks, nameByKey, total }: TotalsTableProps) {
  const { t, attr, word } = useI18n(namespace)
  return (
    <HoursTable fluid compact noWrap>
      <thead>
        <tr>
          <th>{t('previous-weeks')}</th>
          <th className="text-right">{attr('number_of_hours')}</th>
        </tr>
      </thead>
      <tbody>
        {weeks.map(({ key, label, hours }) => (
          <tr key={key}>
            <td>
              {word('weeknumber', { week: label })}
              {nameByKey.has(key) && <Text muted> ({nameByKey.get(key)})</Text>}
            </td>
            <td className="text-right">{formatHours(hours)}</td>
          </tr>
        ))}
      </tbody>
      <tfoot>
        <tr>
          <td colSpan={2} className="text-right">
            <strong>{formatHours(total)}</strong>
          </td>
        </tr>
      </tfoot>
    </HoursTable>
  )
}

/**
 * Scrolls sideways as a whole when the tables are wider than the room they have.
 */
const Tables = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(3)};
  overflow-x: auto;
`

/**
 * Digits of equal width keep the hours lined up below each other. The side padding is halved below
 * `sm` to save width.
 */
const HoursTable = styled(StyledTable)`
  font-variant-numeric: tabular-nums;

  th,
  td {
    padding: ${space(1, 2)};

    ${mediaBelow('sm')} {
      padding: ${space(1)};
    }
  }
`
