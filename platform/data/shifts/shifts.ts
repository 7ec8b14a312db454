/*
 * Makes the shifts of the weeks around today and inserts them with their bookings, prices and
 * cancellations. For each date a vacancy is drawn first, then the status it should get, then a
 * worker if that status asks for one; only after that is the final status known and the record
 * written. One desk is shared by the whole run, so that the agenda knows which workers earlier
 * shifts have claimed. A shift that is called off before it starts can bring a second, open one.
 */
import type { LaborRelation, ShiftFlowPreset, ShiftStatus } from '@/domain/records/enumKeys'
import type { Pool } from '@/domain/records/planning'
import type { Job } from '@/domain/records/shifts'
import type { ApiDate, ApiDateTime } from '@/domain/records/values'
import { createPricing, type Pricing, toBookedRates } from '../../pricing'
import type { TableRecords } from '../../tables'
import { addDays, addHours, atTime, earliest } from '../calendar'
import { type Demo, round } from '../demo'
import type { DemoMethods } from '../finance/costs'
import type { DemoLocation } from '../people/clients'
import type { DemoStaff } from '../people/staff'
import type { DemoWorker } from '../people/workers'
import { shiftValues } from '../settings/attributes'
import type { DemoRole, DemoShiftType } from '../settings/roles'
import type { DemoRules } from '../settings/rules'
import { type Agenda, createAgenda } from './agenda'
import { type Bookings, createBookings } from './bookings'
import { addCancellation } from './cancellations'

type ShiftRecord = TableRecords['shifts']

/**
 * The inserted record together with the objects behind its ids, so that later steps needn't look
 * them up.
 */
export interface DemoShift {
  record: ShiftRecord
  location: DemoLocation
  role: DemoRole
  /** Whoever is or was booked. */
  worker?: DemoWorker
}

interface ShiftSetup {
  roles: readonly DemoRole[]
  shiftTypes: readonly DemoShiftType[]
  methods: DemoMethods
  rules: DemoRules
  staff: DemoStaff
  workers: readonly DemoWorker[]
  locations: readonly DemoLocation[]
  jobs: readonly Job[]
  pools: readonly Pool[]
}

/** A shift before anything is known of who works it. */
interface Vacancy {
  location: DemoLocation
  role: DemoRole
  type: DemoShiftType
  job: Job | undefined
  date: ApiDate
  startsAt: ApiDateTime
  endsAt: ApiDateTime
  /**
   * Also true when the end time equals the start time, which makes the shift last a full day.
   */
  endsNextDay: boolean
  /** Prices are agreed on when the shift is made, not when someone is booked. */
  hasFixedPrice: boolean
  /**
   * Only chosen here for a fixed price; otherwise null, as it then depends on who gets booked.
   */
  laborRelation: LaborRelation | null
}

const daysBack = 42
/**
 * The dates run from today - 42 up to today + 41: the range has 84 days, and today is the first of
 * the second half.
 */
const daysAhead = 42

function createVacancy({ random }: Demo, setup: ShiftSetup, date: ApiDate): Vacancy {
  // the client who can sign in to look around has more to see
  const ownLocations = random.chance(0.08) ? setup.locations.slice(0, 2) : setup.locations
  const location = random.pick(ownLocations)
  const { industry } = location.client
  // Role and shift type both follow the industry of the location's client, so that the three fit
  // together.
  const role = random.pick(setup.roles.filter((each) => each.industry === industry))
  const types = setup.shiftTypes.filter((each) => each.industry === industry)
  // The first two types of an industry come up more often. With four types and an even pick, each
  // of those two has a chance of 0.6 / 2 + 0.4 / 4 = 0.4, and each of the others 0.1.
  const type = random.pick(random.chance(0.6) ? types.slice(0, 2) : types)
  const { from, until } = type.template
  // Times compare as text: 23:00 until 07:00 ends on the next day, 09:00 until 17:00 on the same
  // one.
  const endsNextDay = until <= from
  const hasFixedPrice = industry === 'events'
  return {
    location,
    role,
    type,
    job: setup.jobs.find(
      ({ location_id, role_id, can_have_shifts, archived_at }) =>
        location_id === location.id && role_id === role.id && can_have_shifts && !archived_at,
    ),
    date,
    startsAt: atTime(date, from),
    endsAt: atTime(endsNextDay ? addDays(date, 1) : date, until),
    endsNextDay,
    hasFixedPrice,
    laborRelation: hasFixedPrice ? random.pick(['Salaried', 'SelfEmployed'] as const) : null,
  }
}

function chooseStatus({ random, now, today }: Demo, { date, startsAt, endsAt }: Vacancy): ShiftStatus {
  // Drawn before looking at the time, so past and future shifts are cancelled equally often.
  if (random.chance(0.07)) return 'Cancelled'
  if (startsAt > now) return random.chance(0.5) ? 'Open' : 'Booked'
  const isRecent = date >= addDays(today, -7)
  // A shift that is still going on can't be declared. Of those that ended, half of the last week's
  // still wait for a declaration and 4% of the older ones; a shift of exactly seven days ago
  // counts as recent.
  return endsAt > now || random.chance(isRecent ? 0.5 : 0.04) ? 'Booked' : 'Declared'
}

function describeShift(demo: Demo, setup: ShiftSetup, vacancy: Vacancy) {
  const { random, today } = demo
  const { location, role, type, job, date, startsAt, endsAt, endsNextDay } = vacancy
  const { industry } = location.client
  const onCall = type.template.onCall
  // The on-call period ends on the day on which the shift ends; its own times aren't compared.
  const onCallEndsAt = onCall && atTime(endsNextDay ? addDays(date, 1) : date, onCall.until)
  const flows = setup.rules.flows
  const flow = industry === 'care' ? flows.care : industry === 'events' ? flows.events : flows.others
  // The fallback is for a flow without settings or without a list of presets; an empty list isn't
  // replaced.
  const flowPreset: ShiftFlowPreset = random.pick(flow.settings?.allowedShiftFlowPresets ?? ['Default'])
  // Made 8 to 30 days ahead, but yesterday at the latest. A shift of 40 days from now would
  // otherwise be created at least 10 days in the future.
  const createdAt = atTime(earliest(addDays(date, -random.integer(8, 30)), addDays(today, -1)), '11:20')
  return {
    created_at: createdAt,
    updated_at: createdAt,
    date,
    starts_at: startsAt,
    ends_at: endsAt,
    hours_breaktime: type.template.minutesBreaktime / 60,
    client_id: location.client.id,
    location_id: location.id,
    role_id: role.id,
    flow_configuration_id: flow.id,
    job_id: job?.id ?? null,
    shift_type_id: type.record.id,
    invoice_method_id: setup.methods.invoices.id,
    flow_preset: flowPreset,
    comments: random.chance(0.1) ? 'Parkeren kan achter het gebouw.' : null,
    on_call_shift_type: onCall?.type ?? null,
    on_call_starts_at: onCall ? atTime(date, onCall.from) : null,
    on_call_ends_at: onCallEndsAt ?? null,
    on_call_active_periods: [],
    location_city: location.address.city,
    location_province: location.address.province,
    location_geo_location: location.record.geo_location,
    shift_was_modified_by_declaration: false,
    created_by_user_id: random.chance(0.3) ? location.client.contactUser.id : setup.staff.planner.id,
    ...(industry === 'events' && shiftValues),
  }
}

/** The price of a shift whose price doesn't depend on who works it. */
function fixedPrice({ methods, rules }: ShiftSetup, { role, laborRelation }: Vacancy) {
  const { freelanceRate, clientRate } = role.template
  // Salaried workers get 62% of the freelance rate, without VAT: 30 becomes 18.60. The client pays
  // the same rate either way.
  const isSalaried = laborRelation === 'Salaried'
  return {
    labor_relation: laborRelation,
    payout_method_id: isSalaried ? methods.salaried.id : methods.selfEmployed.id,
    worker_rate: isSalaried ? round(freelanceRate * 0.62) : freelanceRate,
    worker_vat_rate: isSalaried ? ('None' as const) : ('High' as const),
    client_rate: clientRate,
    client_rate_includes_vat: false,
    margin_formula_id: rules.margins.events.id,
  }
}

/** What is known of a shift before anyone is booked on it. */
type ShiftBasics = Omit<ShiftRecord, 'id' | 'status'>

/**
 * Made once for a run of addShifts: with a new agenda for each shift, claims would be lost and
 * workers could be booked twice on a day.
 */
interface Desk {
  agenda: Agenda
  bookings: Bookings
  pricing: Pricing
}

function bookedFields(
  { bookings, pricing }: Desk,
  vacancy: Vacancy,
  basics: ShiftBasics,
  worker: DemoWorker,
) {
  const { location, role, date, job } = vacancy
  const pay = worker.pay.get(role.id)
  // Stops the whole run rather than inserting a booked shift without a rate.
  if (!pay) throw new Error(`Worker ${worker.id} has no pay for role ${role.id}`)
  const work = { location, role, worker, pay, date, jobId: job?.id ?? null }
  const placement = bookings.placementFor(work)
  // The price is worked out before the shift is inserted, so it gets no real id yet; id 0 and
  // status Open only complete the record that pricing takes.
  return {
    worker_id: worker.id,
    booking_id: bookings.bookingFor(work),
    placement_id: placement.id,
    placement_type_id: placement.placement_type_id,
    ...toBookedRates(pricing.price({ ...basics, id: 0, status: 'Open' }, worker.record)),
  }
}

function openFields({ random }: Demo, { pools }: ShiftSetup, agenda: Agenda, vacancy: Vacancy) {
  // Without a pool of workers among the pools, the shift simply stays open to everyone.
  const pool = random.chance(0.06) ? pools.find(({ pool_type }) => pool_type === 'Workers') : undefined
  // Workers in concept aren't claimed, so they can still be booked on another shift of the same
  // day.
  const inConcept = random.chance(0.12) ? agenda.findWorkers(vacancy, 1) : []
  return {
    number_of_workers: random.chance(0.15) ? random.integer(2, 4) : 1,
    worker_ids_in_concept: inConcept.map(({ id }) => id),
    audience: pool ? ('Pool' as const) : ('Everyone' as const),
    audience_pool_id: pool?.id ?? null,
  }
}

function addShift(demo: Demo, setup: ShiftSetup, desk: Desk, date: ApiDate): DemoShift[] {
  const { database, random, now } = demo
  const { agenda } = desk
  const vacancy = createVacancy(demo, setup, date)
  const { location, role, startsAt, endsAt, endsNextDay } = vacancy
  const wanted = chooseStatus(demo, vacancy)
  // Half of the cancelled shifts had someone booked on them; the other half were called off while
  // still empty.
  const needsWorker = wanted !== 'Open' && (wanted !== 'Cancelled' || random.chance(0.5))
  const [worker] = needsWorker ? agenda.findWorkers(vacancy, 1) : []
  // What becomes of a shift for which no worker was found: one still to come stays open, one that
  // has started is cancelled. A past shift meant to be Declared thus ends as Cancelled.
  const unfilled: ShiftStatus = startsAt > now ? 'Open' : 'Cancelled'
  const status = wanted === 'Open' || wanted === 'Cancelled' || worker ? wanted : unfilled
  // Has to happen before the next shift looks for workers. A cancelled shift claims nothing, so
  // its worker stays available.
  if (worker && status !== 'Cancelled') agenda.claim(worker, date, endsNextDay)

  const shift = describeShift(demo, setup, vacancy)
  const cancellation = status === 'Cancelled' ? addCancellation(demo, location, startsAt, worker) : undefined
  // The moment of the last change, by final status and not later than now for bookings and
  // declarations. A shift created on 1 June at 11:20 is booked on 2 June at 17:20.
  const changedAt = {
    Open: shift.created_at,
    Booked: earliest(addHours(shift.created_at, 30), now),
    Declared: earliest(addHours(endsAt, 14), now),
    Cancelled: cancellation?.created_at ?? now,
  }[status]
  // Holds nothing about a worker or status, because the open copy below is made from it too.
  const basics: ShiftBasics = {
    ...shift,
    audience: 'Everyone',
    number_of_workers: 1,
    ...(vacancy.hasFixedPrice && fixedPrice(setup, vacancy)),
  }
  // Later spreads win: for an open shift, openFields replaces the audience and number of workers
  // set in basics.
  const record = database.insert('shifts', {
    ...basics,
    updated_at: changedAt,
    status,
    ...(worker && bookedFields(desk, vacancy, basics, worker)),
    ...(status === 'Open' && openFields(demo, setup, agenda, vacancy)),
    cancellation_id: cancellation?.id ?? null,
  })
  const added: DemoShift[] = [{ record, location, role, worker }]
  // when a booked shift is called off in time, a copy of it is open again
  if (cancellation && worker && startsAt > now) {
    // The copy comes into being at the moment of the cancellation, not when the original was made.
    const copy = database.insert('shifts', {
      ...basics,
      created_at: changedAt,
      updated_at: changedAt,
      status: 'Open',
      copy_of_shift_id: record.id,
      reason_for_copy: 'OriginalShiftWasCancelled',
    })
    // Without a worker, so that the copy isn't taken for work of the person who was booked on the
    // original.
    added.push({ record: copy, location, role })
  }
  return added
}

/** Spreads the shifts evenly over the weeks around today, in order of date. */
export function addShifts(demo: Demo, setup: ShiftSetup): DemoShift[] {
  const { random, size, today } = demo
  const desk: Desk = {
    agenda: createAgenda(random, setup.workers),
    bookings: createBookings(demo, setup.rules, setup.staff.planner),
    pricing: createPricing(demo.database),
  }
  const days = daysBack + daysAhead
  // Flattened because a shift may come with its copy; the result can be longer than size.shifts.
  return Array.from({ length: size.shifts }, (_, index) => {
    // With 168 shifts there are two a day: index 0 and 1 fall on today - 42, index 84 on today and
    // index 167 on today + 41.
    const date = addDays(today, Math.floor((index * days) / size.shifts) - daysBack)
    return addShift(demo, setup, desk, date)
  }).flat()
}
