/*
 * Builds the records that the booking tests start from: placement types, placements, shifts and
 * the complete set of resources. Each builder spreads the given fields over its defaults, so a
 * test names just what matters to it. The defaults fit together: placement 50 is of type 1 and for
 * client 7, which is also the client of the location.
 */
import { buildResources, buildShift, worker } from '@/domain/rates/fixtures'
import type { Location } from '@/domain/records/people'
import type { Placement, PlacementType, Shift } from '@/domain/records/shifts'
import type { BookingResources } from './preparation/prepareBookings'

export const location = { id: 3, client_id: 7 } as Location

export const buildType = (fields: Partial<PlacementType>): PlacementType => ({
  ...{ id: 1, title: 'Uitzenden', labor_relation: 'Salaried', shift_filter: { q: [] }, sort_order: 1 },
  ...{ allow_automatic_placement: true, allow_manual_placement: true, default_placement_settings: {} },
  ...fields,
})

export const buildPlacement = (fields: Partial<Placement>): Placement => ({
  ...{ id: 50, mode: 'Automatic', placement_type_id: 1, worker_id: worker.id, client_id: 7, role_id: 2 },
  ...{ payout_method_id: 1, valid_from: '2026-01-01', client_contact_user_ids: [], settings: {} },
  ...fields,
})

/**
 * The times follow from the date, so `shiftOn(2, '2026-03-02')` runs from 09:00 to 17:00 on that
 * day. `fields` come last and replace these where given.
 */
export const shiftOn = (id: number, date: string, fields: Partial<Shift> = {}) =>
  buildShift({
    ...{ id, date, location },
    ...{ starts_at: `${date} 09:00:00`, ends_at: `${date} 17:00:00` },
    ...fields,
  })

/** One worker with four open shifts at a location. */
export const buildBookingResources = (lists: Partial<BookingResources> = {}): BookingResources => ({
  ...buildResources(),
  ...{ clientContacts: [], placements: [], placementTypes: [buildType({})], workers: [worker] },
  shifts: [1, 2, 3, 4].map((id) => shiftOn(id, `2026-03-0${id}`)),
  ...lists,
})
