import { uniq } from 'es-toolkit'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { getWorkerName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import { modelIcons } from '@/ui/icons/modelIcons'
import type { LostLine } from './lostLines'
import { ShiftLinesNotice } from './ShiftLinesNotice'

/** Says which shifts went to someone else meanwhile. */
export function LostShiftsNotice({ lostLines }: { lostLines: readonly LostLine[] }) {
  const { t } = useI18n('modules.bookings.create-bookings.lost')
  const bookingIds = uniq(compact(lostLines.map(({ bookingId }) => bookingId)))
  const showBooking = {
    key: 'show-booking',
    icon: modelIcons.booking.icon,
    label: t('show-booking', { count: bookingIds.length }),
    uri: staffRoutes.shifts.bookingConfirmation(bookingIds),
  }
  return (
    <ShiftLinesNotice
      title={t('title', { count: lostLines.length })}
      lines={lostLines.map(({ line, reason }) => ({
        line,
        reason: t(reason, { worker: getWorkerName(line.worker) }),
      }))}
      actions={bookingIds.length ? [showBooking] : []}
    />
  )
}
