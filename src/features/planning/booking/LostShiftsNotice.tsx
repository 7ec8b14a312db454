/*
 * Warns about lines that can no longer be booked, each with its worker, date, times and reason. It
 * draws nothing as long as there are none. The lines come in as a prop, while the context supplies
 * the way to leave them out and the cards to compare their number with. Leaving out hands exactly
 * the lines shown here back to the context.
 */
import styled from '@emotion/styled'
import { uniq } from 'es-toolkit'
import { formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { getWorkerName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import type { Action } from '@/ui/actions/action'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Callout } from '@/ui/primitives/Callout'
import { space } from '@/ui/theme/styles'
import { useBookingCards, useCreateBookings } from './createBookings'
import type { LostLine } from './lostLines'

/** Says which shifts went to someone else meanwhile, and offers to go on with the rest. */
export function LostShiftsNotice({ lostLines }: { lostLines: readonly LostLine[] }) {
  const { t } = useI18n('modules.bookings.create-bookings.lost')
  const { formatDate } = useLocale()
  const { leaveOut, onSubmit } = useCreateBookings()
  // All lines on all cards, lost ones included. With 1 of 3 lost, leaving out is offered; with 3
  // of 3 it isn't, as nothing would remain to book.
  const lineCount = useBookingCards().reduce((count, { shifts }) => count + shifts.length, 0)
  const count = lostLines.length
  // Comes after the hooks, because lines can get lost while the screen is open and React needs the
  // same hooks on every render.
  if (!count) return null
  // Two shifts lost to the same booking give one id, and lines without a booking give none. With
  // an empty list the button to the bookings is left out.
  const bookingIds = uniq(compact(lostLines.map(({ bookingId }) => bookingId)))
  return (
    <Callout
      variant="warning"
      icon="exclamation-triangle"
      title={t('title', { count })}
      actions={compact<Action>([
        // who books in another way may need all shifts
        !onSubmit &&
          count < lineCount && {
            key: 'leave-out',
            icon: 'check',
            label: t('leave-out', { count }),
            onAction: () => leaveOut(lostLines.map(({ line }) => line)),
          },
        bookingIds.length > 0 && {
          key: 'show-booking',
          icon: modelIcons.booking.icon,
          label: t('show-booking', { count: bookingIds.length }),
          uri: staffRoutes.shifts.bookingConfirmation(bookingIds),
        },
      ])}
    >
      <Lines>
        {lostLines.map(({ line: { shift, worker }, reason }) => (
          <li key={`${shift.id}-${worker.id}`}>
            <strong>
              {getWorkerName(worker)}, {formatDate(shift.date)}, {formatShiftTimes(shift)}
            </strong>
            <br />
            {t(reason, { worker: getWorkerName(worker) })}
          </li>
        ))}
      </Lines>
    </Callout>
  )
}

const Lines = styled.ul`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  margin: 0;
  padding: 0;
  list-style: none;
`
