/*
 * Warns of the workers that findDoubleBookings returns for this booking, and links back to the
 * request; if there are none it renders nothing.
 */
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { Callout } from '@/ui/primitives/notices/Callout'
import { useNameOfCandidate } from '../requests/model/useNameOfCandidate'
import { findDoubleBookings, type SelectedBooking } from './bookingRequest'

interface DoubleBookingsNoticeProps {
  bookings: readonly SelectedBooking[]
  requestPath: string
}

/** Names all who can't be booked like this at once: a refusal is about one of them. */
export function DoubleBookingsNotice({ bookings, requestPath }: DoubleBookingsNoticeProps) {
  const { t } = useI18n('client.requests.optation')
  const tellSelection = useBundleTranslator('modules.planning.selection')
  const doubles = findDoubleBookings(bookings)
  // A hook can't come after the early return, so this one also runs for an empty list and then
  // gets undefined. The location of the first worker's first shift stands for all.
  const nameOf = useNameOfCandidate(doubles[0]?.shifts[0]?.location)
  if (!doubles.length) return null
  const workers = doubles.map(({ worker }) => nameOf(worker)).join(', ')
  return (
    <Callout
      variant="warning"
      icon="calendar-exclamation"
      actions={[{ key: 'request', icon: 'arrow-left', label: t('view-request'), uri: requestPath }]}
    >
      {tellSelection('overlapping', { count: doubles.length, workers })}
    </Callout>
  )
}
