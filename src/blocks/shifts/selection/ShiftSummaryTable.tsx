/*
 * Draws a compact table in a scroll box with the date, times and location of each shift, for the
 * modals that change the job of shifts. Rows keep the order of the given shifts, as nothing is
 * sorted here.
 */
import { formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import { getLocationTitle } from '@/core/titles/recordTitle'
import type { Shift } from '@/domain/records/shifts'
import { ScrollBox } from '@/ui/primitives/layout/ScrollBox'
import { StyledTable } from '@/ui/table/StyledTable'

interface ShiftSummaryTableProps {
  shifts: readonly Shift[]
}

/** When and where each shift is. */
export function ShiftSummaryTable({ shifts }: ShiftSummaryTableProps) {
  const { attr } = useI18n()
  return (
    <ScrollBox>
      <StyledTable fluid compact>
        <thead>
          <tr>
            <th>{attr('date')}</th>
            <th>{attr('times')}</th>
            <th>{attr('location')}</th>
          </tr>
        </thead>
        <tbody>
          {shifts.map((shift) => (
            <ShiftRow key={shift.id} shift={shift} />
          ))}
        </tbody>
      </StyledTable>
    </ScrollBox>
  )
}

/**
 * A component of its own because it looks up the location with a hook: called in the loop over the
 * shifts, the number of hooks would change with the number of shifts, which React doesn't allow.
 */
function ShiftRow({ shift }: { shift: Shift }) {
  const { formatDate } = useLocale()
  const location = useSyncModel('locations', shift.location_id)
  return (
    <tr>
      <td className="nowrap">{formatDate(shift.date)}</td>
      <td className="nowrap">{formatShiftTimes(shift)}</td>
      <td>{getLocationTitle(location)}</td>
    </tr>
  )
}
