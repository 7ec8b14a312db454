// @vitest-environment jsdom
import type { ComponentProps } from 'react'
import { expect, test } from 'vitest'
import { compact } from '@/core/util/lists'
import { PropertyGrid } from '@/domain/display/properties/PropertyGrid'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import { buildShift, worker } from '@/domain/rates/fixtures'
import { ServerShiftRatesContext } from '@/domain/rates/shift/serverShiftRates'
import type { Job } from '@/domain/records/shifts'
import { useBookingBasics } from '@/features/planning/booking/BookingCardFrame'
import { buildRows } from '@/ui/forms/recordRows'
import {
  findDoubleBookings,
  findPossibleBookings,
  findSelectedBookings,
  toBookShiftsRequest,
} from './bookingRequest'
import { ClientRateLabel } from './ClientRateLabel'

/**
 * Ids follow from the index: Bea gets 1 and Ali gets 2, so order by id and order by name are
 * opposites and a test can tell which one was applied.
 */
const [bea, ali] = ['Bea', 'Ali'].map((first_name, index) => ({
  ...worker,
  id: index + 1,
  user: { id: index + 1, first_name, last_name: 'Vos', email: '', type: 'Worker' as const },
}))
/**
 * Both shifts share location 3 and job 5 and differ only in id; since no times are passed, they
 * also fall at the same time, which the double-booking test relies on.
 */
const shifts = [7, 8].map((id) => buildShift({ id, location_id: 3, job_id: 5 }))

test('a selection becomes bookings by name, without what is gone, and at no rates of the client’s own', () => {
  // Each entry covers one case: two shifts that exist, one that exists beside one that doesn't
  // (99), a worker who isn't in the list (3), and a worker left with no shift at all. Only the
  // first two survive.
  const selection = [
    { workerId: 1, shiftIds: [7, 8] },
    { workerId: 2, shiftIds: [7, 99] },
    { workerId: 3, shiftIds: [7] },
    { workerId: 2, shiftIds: [99] },
  ]
  // Bea is passed first, yet Ali comes out first, as the result is sorted by name: Ali with shift
  // 7, then Bea with 7 and 8.
  const found = findSelectedBookings(selection, [bea!, ali!], shifts)
  const workers = found.map((booking) => booking.worker)
  const shiftIds = new Map(found.map((booking) => [booking.worker.id, booking.shifts.map(({ id }) => id)]))
  const bookings = buildRows(workers, ({ id }) => ({
    worker_id: id,
    shift_ids: shiftIds.get(id)!,
    notes_for_worker: `note for ${id}`,
  }))
  const unpriced = {
    ...{ worker_rate: 0, worker_vat_rate: 'High' },
    ...{ client_rate: 0, client_rate_includes_vat: false },
  }
  const shared = { location_id: 3, job_id: 5, client_contact_user_ids: [4] }
  // Location and job come from the one shift passed last and are repeated for each worker, while
  // the shifts are flattened to one row per worker and shift: one for Ali and two for Bea.
  expect(toBookShiftsRequest({ bookings, client_contact_user_ids: [4] }, workers, shifts[0]!)).toEqual({
    shifts: [
      { worker_id: 2, shift_id: 7, ...unpriced },
      { worker_id: 1, shift_id: 7, ...unpriced },
      { worker_id: 1, shift_id: 8, ...unpriced },
    ],
    bookings: [
      { worker_id: 2, notes_for_worker: 'note for 2', ...shared },
      { worker_id: 1, notes_for_worker: 'note for 1', ...shared },
    ],
  })
})

test('when a colleague takes a place, who was chosen first keeps theirs', () => {
  const [shift] = shifts
  const chosen = [ali!, bea!].map((one) => ({ worker: one, shifts: [shift!] }))
  // Runs the same choice against a shift with the given number of places, so that only the
  // capacity differs between the two outcomes.
  const listFor = (number_of_workers: number) => {
    const workersWithActiveOptations = [ali!, bea!].map((one) => ({ ...one, optations: [] }))
    const open = {
      ...shift!,
      flow_preset: 'ClientCanBook' as const,
      status: 'Open' as const,
      number_of_workers,
    }
    const openShifts = [{ ...open, optations: [], activeOptations: [], workersWithActiveOptations }]
    // The map holds the order of choosing, Bea (1) before Ali (2), against the name order of the
    // bookings. It decides who is cut off, not how the result is sorted.
    const possible = findPossibleBookings(chosen, openShifts, new Map([[shift!.id, [bea!.id, ali!.id]]]))
    return possible.map(({ worker: { user } }) => user?.first_name)
  }
  // With two places both stay, in the order of the bookings. With one, the ids sorted by choice
  // are [1, 2] and the cut to one leaves Bea, though Ali is listed first.
  expect([listFor(2), listFor(1)]).toEqual([['Ali', 'Bea'], ['Bea']])
})

test('who was chosen for two equal shifts is named, and not who works two days', () => {
  const [shift, equal] = shifts
  // Starts on another date than the default shifts, so Ali's pair doesn't overlap and only Bea's
  // does.
  const nextDay = buildShift({ id: 9, starts_at: '2026-03-07 18:00:00', ends_at: '2026-03-08 02:00:00' })
  const bookings = [
    { worker: ali!, shifts: [shift!, nextDay] },
    { worker: bea!, shifts: [shift!, equal!] },
  ]
  expect(findDoubleBookings(bookings).map(({ worker }) => worker.user?.first_name)).toEqual(['Bea'])
})

/**
 * The cast lets the job carry just the fields that this test needs: a public title and an internal
 * one that clients must not read.
 */
const job = { id: 5, title: { nl: 'Nachtzorg' }, internal_title: 'Nacht (moeilijk)' } as Job
const shiftsOfJob = shifts.map((shift) => ({ ...shift, job }))
/**
 * The hook needs a component to run in, and its list may have gaps, which compact takes out before
 * the grid gets it.
 */
const Basics = () => <PropertyGrid properties={compact(useBookingBasics(shiftsOfJob))} />

test.each([
  ['Client', 'Nachtzorg'],
  ['Staff', 'Nacht (moeilijk)'],
] as const)('before booking, %s read the job as %s', (type, title) => {
  expect(renderForUser(<Basics />, {}, { type }).container.textContent).toContain(title)
})

/**
 * Builds a successful row with 21% VAT on top: 100 without becomes 121 with. The flag picks which
 * of the two amounts the label shows.
 */
const priced = (
  workerId: number,
  shiftId: number,
  withoutVat: number,
  displayClientRateIncludingVat = false,
) => ({
  ...{ workerId, shiftId, displayClientRateIncludingVat, state: 'Success' as const },
  clientRate: { withoutVat, withVat: withoutVat * 1.21 },
  mediationIsVisibleForClient: false,
})

/**
 * Worker 1 costs the same on both shifts, worker 2 differs, worker 3 is shown with VAT and worker
 * 4 has failed. Worker 5 is left out on purpose, to test a choice that matches no row.
 */
const rates = [
  ...[priced(1, 7, 30), priced(1, 8, 30), priced(2, 7, 40), priced(2, 8, 35)],
  ...[priced(3, 7, 100, true), { workerId: 4, shiftId: 7, state: 'Error' as const, errorCode: 'NoFormula' }],
]

type Query = ComponentProps<typeof ServerShiftRatesContext>['value']

// The fourth element stands in for the whole query; rows without one get the default below, a
// query that has answered with the rates above. An empty shift list, as for worker 2, means all
// shifts, hence the range from 35 to 40.
test.each<[string, ComponentProps<typeof ClientRateLabel>, string, object?]>([
  ['the same for all shifts', { worker: 1 }, '€ 30,00 p/u excl. btw'],
  ['different from shift to shift', { worker: { id: 2 }, shift: [] }, '€ 35,00 - € 40,00 p/u excl. btw'],
  ['of one shift', { worker: 2, shift: [{ id: 8 }] }, '€ 35,00 p/u excl. btw'],
  ['with VAT', { worker: [3] }, '€ 121,00 p/u incl. btw'],
  ['not to be worked out', { worker: 4 }, '<exclamation-triangle>'],
  ['not asked for', { worker: 5 }, '<dash>'],
  ['still coming', {}, '<circle-notch>', { isError: false }],
  ['not answered', {}, '<exclamation-triangle>', { isError: true, error: new Error('Offline') }],
])('a rate that is %s', (_, props, text, query = { isError: false, data: rates }) => {
  const { container } = renderForUser(
    <ServerShiftRatesContext value={query as Query}>
      <ClientRateLabel {...props} />
    </ServerShiftRatesContext>,
  )
  // Formatted amounts may hold no-break spaces, which \s matches too, so they are made plain
  // before comparing.
  expect(readText(container).replaceAll(/\s/g, ' ')).toBe(text)
})
