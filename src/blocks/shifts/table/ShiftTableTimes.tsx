// When a shift of the table is or was: one that was declared as not worked only has the times that were planned.
import { type ReactNode, useContext } from 'react'
import { ShiftTimesCell } from '@/blocks/shifts/cells/ShiftTimesCell'
import { formatShiftTimes } from '@/core/dates/format'
import { toApiDate } from '@/core/dates/parse'
import { useSyncModel } from '@/core/store/readers'
import { isDeclaredAsNotWorked } from '@/domain/declarations/declaredHours'
import { useNotWorkedLabel } from '@/domain/declarations/useNotWorkedLabel'
import type { Shift } from '@/domain/records/shifts'
import { useDataContext } from '@/shell/dataviews/dataContext'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { useShiftSyncCutoffDate } from '@/ui/calendar/useShiftSyncCutoffDate'
import { describeOlderRead, OlderShiftsContext } from './olderDeclarations'

/** Reads which of the older shifts around it weren't worked. */
export function OlderShiftsProvider({ children }: { children: ReactNode }) {
  const firstDate = toApiDate(useShiftSyncCutoffDate())
  const read = describeOlderRead(useDataContext<Shift>()?.records ?? [], firstDate)
  const { records = [] } = useUpToDateApiQuery<Shift>(
    '/resources/shifts',
    read ?? {},
    ['shifts', 'declarations'],
    { isSilent: true, enabled: Boolean(read) },
  )
  return <OlderShiftsContext value={records}>{children}</OlderShiftsContext>
}

/** What stands in place of the times of a shift that wasn't worked. */
function useMissedText({ id, status }: Shift): string | undefined {
  const missed = useNotWorkedLabel()
  const stored = useSyncModel('shifts', status === 'Declared' ? id : null)
  const older = useContext(OlderShiftsContext).find((each) => each.id === id)
  return isDeclaredAsNotWorked((stored ?? older)?.declarations) ? missed : undefined
}

export const TimesCell = ({ row: shift }: { row: Shift }) =>
  useMissedText(shift) ?? <ShiftTimesCell row={shift} />

export const TimesOnCard = ({ row: shift }: { row: Shift }) => useMissedText(shift) ?? formatShiftTimes(shift)
