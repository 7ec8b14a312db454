import { toApiDate } from '@/core/dates/parse'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { CutoffNotice } from '@/shell/dataviews/timetable/CutoffNotice'
import { useShiftSyncCutoffDate } from '@/ui/calendar/useShiftSyncCutoffDate'

/** Tells which shifts are missing where a board's period begins before those that the store holds. */
export function BoardCutoffNotice({ firstDate }: { firstDate: Date }) {
  const cutoffDate = useShiftSyncCutoffDate()
  if (toApiDate(firstDate) >= toApiDate(cutoffDate)) return null
  return (
    <CutoffNotice
      date={cutoffDate}
      firstDate={firstDate}
      shiftsTableUri={staffRoutes.shifts.overview}
      bookingUri={staffRoutes.shifts.createAndBook()}
    />
  )
}
