/*
 * Fills one cell of a worker's row with booked shifts, then concepts, then availability. The row
 * has its shifts and availability grouped by date already, so the cell just looks up its own.
 */
import { memo } from 'react'
import type { ApiDate } from '@/domain/records/values'
import { useRoster } from '../rosterContext'
import type { RosterRow } from '../rows/rosterRow'
import { RosterAvailabilityChip } from './RosterAvailabilityChip'
import { RosterCell } from './RosterCell'
import { RosterShiftChip } from './RosterShiftChip'

interface RosterDayCellProps {
  row: RosterRow
  date: ApiDate
}

/** What a worker does on a date, and when the worker could. */
export const RosterDayCell = memo(function RosterDayCell({ row, date }: RosterDayCellProps) {
  const { showConceptBookings } = useRoster()
  // A date without entries has no key, hence the optional chaining below; the cell itself still
  // renders and keeps its shade.
  const { booked, concept } = row.shifts.by_date
  const availability = row.availability.by_date[date]
  return (
    <RosterCell date={date}>
      {booked[date]?.map((shift) => (
        <RosterShiftChip key={shift.id} shift={shift} />
      ))}
      {showConceptBookings &&
        concept[date]?.map((shift) => <RosterShiftChip key={shift.id} shift={shift} isConcept />)}
      {availability && <RosterAvailabilityChip availability={availability} />}
    </RosterCell>
  )
})
