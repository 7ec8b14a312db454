/*
 * Decides who hears of a new booking and what they are told, then hands that to the general
 * sending of event messages. tellOfBooking passes a function that is asked per target group; it
 * looks up the recipients and picks the link, the rate and the notes that suit the group.
 */
import { clientRoutes } from '@/core/routes/clientRoutes'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import type { CommunicationTargetGroup } from '@/domain/records/enumKeys'
import type { Booking, Shift } from '@/domain/records/shifts'
import type { ActionContext } from './action'
import { listColleagues, type Telling, tellOfEvent } from './eventMessages'

/** What a group of people hears of a booking. */
function findTelling(
  context: ActionContext,
  group: CommunicationTargetGroup | null | undefined,
  booking: Booking,
  shifts: readonly Shift[],
): Telling | undefined {
  const { database } = context
  switch (group) {
    case 'Worker': {
      const { calendar } = workerAppRoutes
      const worker = database.find('workers', booking.worker_id)
      // One shift gives a link to that shift; none or several lead to the calendar as a whole. If
      // the worker isn't found, the telling stays but has no recipients.
      return {
        recipients: worker
          ? [{ userId: worker.user_id, record: ['workers', worker.id], shifts, rate: 'worker_rate' }]
          : [],
        url: shifts[0] && shifts.length === 1 ? calendar.shift(shifts[0].id) : calendar.index,
        notes: booking.notes_for_worker,
      }
    }
    case 'Client': {
      const clientId = database.find('locations', booking.location_id)?.client_id
      // The booking may list users who are contacts of another client. They are left out by
      // comparing with the client of the booked location.
      const told = database
        .all('clientContacts')
        .filter((one) => one.client_id === clientId && booking.client_contact_user_ids.includes(one.user_id))
      // Contacts with hide_rates get the shifts without a rate, next to colleagues who do see the
      // client's rate.
      return {
        recipients: told.map(({ id, user_id, flags }) => ({
          userId: user_id,
          record: ['clientContacts', id],
          shifts,
          rate: flags.hide_rates ? undefined : 'client_rate',
        })),
        url: clientRoutes.requests.bookingConfirmation([booking.id]),
        notes: booking.notes_for_client,
      }
    }
    case 'Planner':
    case 'TenantAdmin':
      // Colleagues get neither a rate nor the notes, which are meant for the worker and the
      // client.
      return {
        recipients: listColleagues(context, group).map((one) => ({ ...one, shifts })),
        url: staffRoutes.shifts.bookingConfirmation([booking.id]),
      }
    // Other groups, and a missing one, have nothing to hear.
    default:
      return undefined
  }
}

/** Sends the messages that the agency has set up for bookings. */
export const tellOfBooking = (context: ActionContext, booking: Booking, shifts: readonly Shift[]): void =>
  tellOfEvent(context, {
    name: 'Planning\\ShiftsBooked',
    about: ['bookings', booking.id],
    findTelling: (group) => findTelling(context, group, booking, shifts),
  })
