/*
 * Lays out one group: its details, and below them a list of selectable rows for each week. Weeks
 * are drawn through DrawnWhenNear with an estimated height, so that a long group needn't be drawn
 * in full at once.
 */
import { groupBy } from 'es-toolkit'
import { useMemo } from 'react'
import { getIsoWeekNumber } from '@/core/dates/format'
import { useI18n } from '@/core/i18n/useI18n'
import type { FindWorkShift, FindWorkShiftGroup } from '@/domain/find-work/context'
import { DrawnWhenNear } from '@/ui/layout/DrawnWhenNear'
import { List } from '@/ui/lists/List'
import { FindWorkGroupDetails } from '../FindWorkGroupDetails'
import { FindWorkShiftRow } from './FindWorkShiftRow'

/** A week over the turn of the year falls in two, as its dates do. */
const weekOf = ({ date }: FindWorkShift) => `${date.slice(0, 4)} ${getIsoWeekNumber(date)}`

/** What the work is, and its shifts by week. */
export function FindWorkGroupShifts({ shiftGroup }: { shiftGroup: FindWorkShiftGroup }) {
  const { t } = useI18n('worker.shifts')
  const { shifts } = shiftGroup
  // The space in a key such as "2099 10" keeps it from being an integer-like key, which an object
  // would put in numeric order. The weeks thus follow the order of the shifts, and slice(5) gets
  // the "10" back for the label.
  const weeks = useMemo(() => Object.entries(groupBy(shifts, weekOf)), [shifts])
  return (
    <FindWorkGroupDetails shiftGroup={shiftGroup}>
      {weeks.map(([key, shiftsOfWeek]) => (
        <DrawnWhenNear key={key} height={80 * shiftsOfWeek.length} atOnce={shifts.length < 100}>
          <List rounded enableSelection label={t('week-number', { week: key.slice(5) }).toUpperCase()}>
            {shiftsOfWeek.map((shift) => (
              <FindWorkShiftRow key={shift.id} shift={shift} />
            ))}
          </List>
        </DrawnWhenNear>
      ))}
    </FindWorkGroupDetails>
  )
}
