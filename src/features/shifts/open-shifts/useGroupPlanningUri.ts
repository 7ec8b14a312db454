import { sortBy } from 'es-toolkit'
import { useCallback } from 'react'
import { getShownWeek } from '@/blocks/shifts/calendar/views/weekRange'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { useToday } from '@/core/dates/useToday'
import { getShiftPlanningUri } from '@/domain/cells/shiftPlanningUri'
import type { Shift } from '@/domain/records/shifts'
import { useShownDate } from '@/ui/calendar/useShownDate'

/** Gives where shifts that belong together are planned, from the first one in the week that shows. */
export function useGroupPlanningUri(): (shifts: readonly Shift[]) => string {
  const [date] = useShownDate()
  const firstDay = toApiDate(getShownWeek(date, parseDate(useToday()))[0])
  return useCallback(
    (shifts) => {
      const inOrder = sortBy(shifts, ['starts_at'])
      // a group has shifts
      return getShiftPlanningUri(inOrder.find((shift) => shift.date >= firstDay) ?? inOrder[0]!)
    },
    [firstDay],
  )
}
