import { memo } from 'react'
import type { ApiDate } from '@/domain/records/values'
import { useRoster } from '../rosterContext'
import { RosterCell } from './RosterCell'
import { RosterShiftChip } from './RosterShiftChip'

/** The shifts of a date that still need workers. */
export const RosterOpenShiftsCell = memo(function RosterOpenShiftsCell({ date }: { date: ApiDate }) {
  const { openShiftsPerDate } = useRoster()
  return (
    <RosterCell date={date}>
      {openShiftsPerDate[date]?.map((shift) => (
        <RosterShiftChip key={shift.id} shift={shift} isOpen />
      ))}
    </RosterCell>
  )
})
