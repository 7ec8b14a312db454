// When a shift of the table is or was: one that was declared as not worked only has the times that were planned.
import { ShiftTimesCell } from '@/blocks/shifts/cells/ShiftTimesCell'
import { formatShiftTimes } from '@/core/dates/format'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import { isDeclaredAsNotWorked } from '@/domain/declarations/declaredHours'
import type { Shift } from '@/domain/records/shifts'

/** What stands in place of the times of a shift that wasn't worked, as far as the store knows. */
function useMissedText({ id, status }: Shift): string | undefined {
  const word = useBundleTranslator('words')
  const stored = useSyncModel('shifts', status === 'Declared' ? id : null)
  return isDeclaredAsNotWorked(stored?.declarations) ? word('cancelled') : undefined
}

export const TimesCell = ({ row: shift }: { row: Shift }) =>
  useMissedText(shift) ?? <ShiftTimesCell row={shift} />

export const TimesOnCard = ({ row: shift }: { row: Shift }) => useMissedText(shift) ?? formatShiftTimes(shift)
