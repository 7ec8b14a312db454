/*
 * Gives each piece of booked work its booking and its placement, creating them on first use and
 * reusing them afterwards. Two maps, private to one createBookings call, remember what was made,
 * so all work has to go through the same Bookings object: a second one would store duplicates.
 */
import type { User } from '@/core/auth/user'
import type { Placement } from '@/domain/records/shifts'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { addDays, atTime, earliest, weekday } from '../calendar'
import type { Demo } from '../demo'
import type { DemoLocation } from '../people/clients'
import type { DemoWorker, Pay } from '../people/workers'
import type { DemoRole } from '../settings/roles'
import type { DemoRules } from '../settings/rules'

interface BookedWork {
  location: DemoLocation
  role: DemoRole
  worker: DemoWorker
  pay: Pay
  date: ApiDate
  jobId: RecordId | null
}

export interface Bookings {
  bookingFor(work: BookedWork): RecordId
  placementFor(work: BookedWork): Placement
}

/** Shifts of one week at one place share a booking; all of a worker's work for a client is one placement. */
export function createBookings(demo: Demo, rules: DemoRules, bookedBy: User): Bookings {
  const { database, random, now } = demo
  const bookings = new Map<string, RecordId>()
  const placements = new Map<string, Placement>()

  function addBooking({ location, role, worker, date, jobId }: BookedWork): RecordId {
    // Work is booked five days ahead at 08:30, but not later than now. Work on the 20th is booked
    // on the 15th; if today is the 10th, now is used instead, so no record dates from the future.
    const bookedAt = earliest(atTime(addDays(date, -5), '08:30'), now)
    return database.insert('bookings', {
      created_at: bookedAt,
      updated_at: bookedAt,
      worker_id: worker.id,
      location_id: location.id,
      role_id: role.id,
      job_id: jobId,
      client_contact_user_ids: [location.client.contactUser.id],
      notes_for_worker: random.chance(0.2) ? 'Meld je tien minuten van tevoren bij de balie.' : null,
      created_by_user_id: bookedBy.id,
    }).id
  }

  function addPlacement({ location, role, worker, pay, date }: BookedWork): Placement {
    // One draw settles three fields, so they agree: a manual placement ends after 180 days and has
    // a description, an automatic one has no end date and no description.
    const isManual = random.chance(0.12)
    const startedAt = earliest(atTime(addDays(date, -5), '08:30'), now)
    // Any labor relation other than 'Salaried' falls under self-employed.
    const type = rules.placementTypes[pay.laborRelation === 'Salaried' ? 'salaried' : 'selfEmployed']
    return database.insert('placements', {
      created_at: startedAt,
      updated_at: startedAt,
      mode: isManual ? 'Manual' : 'Automatic',
      placement_type_id: type.id,
      worker_id: worker.id,
      client_id: location.client.id,
      role_id: role.id,
      location_ids: null,
      payout_method_id: pay.payoutMethodId,
      valid_from: date,
      valid_through: isManual ? addDays(date, 180) : null,
      description: isManual ? 'Vaste kracht in het team' : null,
      client_contact_user_ids: [location.client.contactUser.id],
      settings: { ...type.default_placement_settings },
      created_by_user_id: bookedBy.id,
    })
  }

  return {
    bookingFor(work) {
      // Moves the date back to the start of its week: a weekday of 3 gives 1 - 3 = -2 days.
      const monday = addDays(work.date, 1 - weekday(work.date))
      // Work without a job leaves an empty part in the key, so it never shares a booking with work
      // for a job.
      const key = [work.worker.id, work.location.id, work.role.id, work.jobId, monday].join('/')
      const booking = bookings.get(key) ?? addBooking(work)
      bookings.set(key, booking)
      return booking
    },
    placementFor(work) {
      // Uses the client and not the location, so work at several locations of one client shares a
      // placement, but each role has its own. The first work asked for sets its start date and
      // pay.
      const key = [work.worker.id, work.location.client.id, work.role.id].join('/')
      const placement = placements.get(key) ?? addPlacement(work)
      placements.set(key, placement)
      return placement
    },
  }
}
