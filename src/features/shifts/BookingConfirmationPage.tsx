/*
 * Compares the bookings it is given with the ids in the route, and shows their details only if the
 * numbers agree.
 */
import { BookingDetails } from '@/blocks/shifts/summaries/BookingDetails'
import { usePageRoute } from '@/core/routes/pageRoute'
import { parseIdList } from '@/core/routes/paths'
import type { Booking } from '@/domain/records/shifts'
import { Page } from '@/shell/page/Page'
import { NotFoundPage } from '@/shell/routes/NotFoundPage'

/** What has just been booked: all of it, or nothing. */
export function BookingConfirmationPage({ bookings }: { bookings: Booking[] }) {
  const ids = parseIdList(usePageRoute()?.match.params.ids ?? '')
  // With ids for three bookings and only two found, a confirmation would be incomplete, so none is
  // shown.
  if (bookings.length !== ids.length) return <NotFoundPage />
  return (
    <Page type="Content">
      <BookingDetails bookings={bookings} showConfirmation />
    </Page>
  )
}
