import { pick, sortBy } from 'es-toolkit'
import { z } from 'zod'
import { type RateFields, rateFieldNames } from '@/domain/rates/shift/shiftRateFields'
import type { Worker } from '@/domain/records/people'
import type { Booking, Shift } from '@/domain/records/shifts'
import { readTemplates } from '../contractText'
import { findInvoiceMethodId } from '../invoicing'
import { createPricing, toBookedRates } from '../pricing'
import { refuse } from '../server/http/refusal'
import { answerList } from '../server/records/documents'
import { sourceOf } from '../server/records/resources'
import type { OfferedTerms } from '../tables'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'
import { tellOfBooking } from './bookingMessages'
import { createPlacementChooser, placementRequest } from './bookingPlacements'
import { checkEngagements, describeEngagement, type Engagement } from './bookingRules'
import { createDueContracts } from './contracts'
import { rateFields } from './rateFields'

const bookingLine = z.object({
  location_id: z.number(),
  worker_id: z.number(),
  placements: z.array(placementRequest).default([]),
  notes_for_client: z.string().nullish(),
  notes_for_worker: z.string().nullish(),
  client_contact_user_ids: z.array(z.number()).default([]),
})

/** Who is booked on which shifts, and a booking for each worker and location. */
export const bookingRequest = z.object({
  shifts: z.array(rateFields.extend({ shift_id: z.number(), worker_id: z.number() })).min(1),
  bookings: z.array(bookingLine).min(1),
})

export type BookingRequest = z.infer<typeof bookingRequest>

type RateReader = (agreed: RateFields, shift: Shift, worker: Worker) => RateFields

/** Staff have agreed on the rates that they send; what clients pay is worked out here. */
function createRateReader(context: ActionContext): RateReader {
  if (context.user.type === 'Staff') return (agreed) => agreed
  const pricing = createPricing(context.database)
  return (_agreed, shift, worker) => {
    try {
      return toBookedRates(pricing.price(shift, worker))
    } catch {
      const { name, day } = describeEngagement(context, { shift, worker })
      throw refuse(422, `Voor ${name} is op ${day} geen tarief te bepalen. Neem contact op met het bureau.`)
    }
  }
}

const readEngagements = (context: ActionContext, { shifts }: BookingRequest): Engagement[] =>
  shifts.map(({ shift_id, worker_id, ...rates }) => ({
    shift: requireRecord(context, 'shifts', shift_id),
    worker: requireRecord(context, 'workers', worker_id),
    rates,
  }))

/** Lets go of those who responded to a shift: the one who got it and, once it is full, the others. */
function closeOptations(
  { database }: ActionContext,
  shiftId: number,
  workerId: number,
  isFull: boolean,
): void {
  for (const { id, shift_id, status, worker_id } of database.all('optations')) {
    if (shift_id !== shiftId || status !== 'Active' || (worker_id !== workerId && !isFull)) continue
    const cancel_reason = worker_id === workerId ? 'WorkerBooked' : 'OtherWorkerBooked'
    database.update('optations', id, { status: 'Cancelled', cancel_reason })
  }
}

/** Takes one place of a shift; while there are more, those stay open and the booked one is a copy. */
function fillPlace(context: ActionContext, { shift, worker }: Engagement, fields: Partial<Shift>): Shift {
  const { database } = context
  const { id, created_at, updated_at, ...open } = database.find('shifts', shift.id) ?? shift
  const places = open.number_of_workers || 1
  const filled = {
    ...fields,
    worker_id: worker.id,
    status: 'Booked' as const,
    number_of_workers: 1,
    worker_ids_in_concept: null,
  }
  const invoice_method_id = findInvoiceMethodId(database, { ...open, ...filled }) ?? null
  const booked = { ...filled, invoice_method_id }
  closeOptations(context, id, worker.id, places === 1)
  if (places === 1) return database.update('shifts', id, booked)
  const worker_ids_in_concept = open.worker_ids_in_concept?.filter((each) => each !== worker.id)
  database.update('shifts', id, { number_of_workers: places - 1, worker_ids_in_concept })
  const reason_for_copy = 'MultipleWorkersRequired'
  return database.insert('shifts', { ...open, ...booked, copy_of_shift_id: id, reason_for_copy })
}

function addBooking(
  context: ActionContext,
  { placements, ...line }: BookingRequest['bookings'][number],
  engagements: readonly Engagement[],
  readRates: RateReader,
): Booking {
  const { database, user } = context
  const [first] = engagements
  if (!first) throw refuse(422, 'Bij een van de boekingen horen geen diensten.')
  const { role_id, job_id } = first.shift
  const booking = database.insert('bookings', { ...line, role_id, job_id, created_by_user_id: user.id })
  // a placement can set rates, which clients don't
  const findPlacement = createPlacementChooser(context, user.type === 'Staff' ? placements : [])
  const offered_terms: { [shiftId: number]: OfferedTerms } = {}
  const shifts: Shift[] = []
  // a new placement begins with its first shift, and holds for the later ones
  for (const engagement of sortBy(engagements, [({ shift }) => shift.date])) {
    const { id, placement_type_id } = findPlacement(engagement)
    // the placement can have a rate of its own
    const rates = readRates(engagement.rates, { ...engagement.shift, placement_id: id }, engagement.worker)
    const labor_relation = database.find('payoutMethods', rates.payout_method_id)?.labor_relation
    const booked = fillPlace(context, engagement, {
      ...rates,
      ...(labor_relation && { labor_relation }),
      booking_id: booking.id,
      placement_id: id,
      placement_type_id,
    })
    shifts.push(booked)
    offered_terms[booked.id] = pick(engagement.shift, [...rateFieldNames, 'labor_relation'])
  }
  tellOfBooking(context, booking, shifts)
  return database.update('bookings', booking.id, { offered_terms })
}

/** A worker can have several bookings at one location: then their placements tell which shift is in which. */
function findLine({ bookings }: BookingRequest, { shift, worker }: Engagement) {
  const own = bookings.filter(
    (line) => line.location_id === shift.location_id && line.worker_id === worker.id,
  )
  return (
    own.find(({ placements }) => placements.some(({ shift_ids }) => shift_ids.includes(shift.id))) ?? own[0]
  )
}

/** Books workers on open shifts, all or nobody. */
export function bookShifts(context: ActionContext, request: BookingRequest): Booking[] {
  const readRates = createRateReader(context)
  const wanted = readEngagements(context, request)
  checkEngagements(context, wanted)
  // a shift that someone else has got by now may have no price for this worker
  const engagements = wanted.map(({ shift, worker, rates }) => ({
    shift,
    worker,
    rates: readRates(rates, shift, worker),
  }))
  const lineOf = (engagement: Engagement) => findLine(request, engagement)
  if (!engagements.every(lineOf)) throw refuse(422, 'Een van de diensten hoort bij geen boeking.')
  const bookings = request.bookings.map((line) =>
    addBooking(
      context,
      line,
      engagements.filter((engagement) => lineOf(engagement) === line),
      readRates,
    ),
  )
  const booked = bookings.flatMap(({ id }) => context.database.allWith('shifts', 'booking_id', id))
  createDueContracts(sortBy(booked, ['date']), context)
  return bookings
}

export const bookingActions: ActionTable = {
  book_shifts: {
    prepare: ({ agency }) => readTemplates(agency),
    ...defineAction(['Staff', 'Client'], bookingRequest, (request, context) =>
      answerList(sourceOf(context), 'bookings', bookShifts(context, request)),
    ),
  },
}
