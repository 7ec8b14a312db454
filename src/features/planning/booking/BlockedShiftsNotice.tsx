import { useMemo } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useOptionalSyncResource } from '@/core/store/readers'
import { findBlockedShifts } from '@/domain/planning/candidates'
import { PlanningCellIsBlockedReason } from '@/domain/planning/planningWorker'
import { type PreparedShiftLine, useBookingCards } from './createBookings'
import { ShiftLinesNotice } from './ShiftLinesNotice'

interface BlockedShiftsNoticeProps {
  /** Of these is told already why they can't be booked. */
  lostLines: readonly PreparedShiftLine[]
}

/** Says who would not be planned on a shift, such as those on the client's blacklist. */
export function BlockedShiftsNotice({ lostLines }: BlockedShiftsNoticeProps) {
  const t = useBundleTranslator('modules.bookings.create-bookings.blocked')
  const describe = useEnumLabel(PlanningCellIsBlockedReason)
  const cards = useBookingCards()
  const pools = useOptionalSyncResource('pools')
  const blocked = useMemo(
    () =>
      cards.flatMap(({ worker, shifts: lines }) => {
        const shifts = lines.map(({ shift }) => shift)
        // that the worker is booked elsewhere follows from the shifts as they are now
        const blocks = findBlockedShifts(worker, shifts, { pools, shifts: [] })
        return blocks.flatMap(({ shift_id, reason }) => {
          const line = lines.find((each) => each.shift_id === shift_id)
          return line ? { line, reason: describe(reason) } : []
        })
      }),
    [cards, pools, describe],
  )
  const lines = blocked.filter(({ line }) => !lostLines.includes(line))
  return <ShiftLinesNotice title={t('title', { count: lines.length })} lines={lines} />
}
