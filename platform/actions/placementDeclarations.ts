/*
 * Turns days that were worked in a manual placement into booked shifts with their declarations.
 * The action loads the placement, its worker and one pricing, then takes the days in order through
 * declareDay. There the date and the worker's availability are checked, a shift is inserted and
 * priced, and the declaration is made from that shift. The steps share the database of the
 * context, so a later day meets the shifts of earlier ones. A refused field is named by the path
 * of its day, such as shifts.0.date.
 */
import { minBy } from 'es-toolkit'
import { z } from 'zod'
import type { User } from '@/core/auth/user'
import { toApiDate } from '@/core/dates/parse'
import { isYetToBeWorked } from '@/domain/declarations/declaredHours'
import { getDeclarablePeriod } from '@/domain/declarations/placementDays'
import { findShiftTypeSetForShift } from '@/domain/rates/rules/priority'
import { findWorkerRateAgreements } from '@/domain/rates/worker/agreements'
import type { Worker } from '@/domain/records/people'
import type { ShiftType } from '@/domain/records/rates'
import type { Declaration, Placement, Shift } from '@/domain/records/shifts'
import { readDayTimes } from '@/domain/shifts/dayTimes'
import { findMatchingFlowConfigurations, isDeclaredByAgency } from '@/domain/shifts/flowConfigurations'
import { listOfferedTypes, listTypesForWeekday } from '@/domain/weekSchedule/shiftTypes'
import { getErrorCode } from '@/ui/errors/errorDetails'
import { hoursBetween, weekday } from '../data/calendar'
import { findInvoiceMethodId } from '../invoicing'
import { createPricing, joinBookedShift, joinShift, type Pricing, toBookedRates } from '../pricing'
import { invalidFields, refuse } from '../server/http/refusal'
import type { TableRecords } from '../tables'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'
import { tellOfDeclarations } from './declarationMessages'
import { addDeclaration, checkDeclaredShift, checkIsFree, declaredShift, findApproval } from './declarations'
import { readPlace } from './shiftBatches'
import { apiDate } from './shiftDays'

const declaredDay = declaredShift
  .pick({ starts_at: true, ends_at: true, hours_breaktime: true, expenses: true, comments: true })
  .extend({ date: apiDate, location_id: z.number().nullish() })

type DeclaredDay = z.infer<typeof declaredDay>

function checkDate({ now }: ActionContext, placement: Placement, day: DeclaredDay, path: string): void {
  const [first, last] = getDeclarablePeriod(placement, toApiDate(now))
  // Both ends of the period are declarable: from 2024-06-10 through 2024-06-16 these two dates
  // pass and 2024-06-17 is refused. Comparing as text works because the year comes first, then the
  // month and the day.
  if (day.date < first || day.date > last) {
    throw invalidFields({ [`${path}.date`]: 'Deze dag kun je in deze plaatsing niet (meer) declareren.' })
  }
  // The start carries a date of its own beside `date`, and addShift stores both, so they must
  // agree. The end isn't held to this day: a night shift may end on the next one.
  if (!day.starts_at.startsWith(day.date)) {
    throw invalidFields({ [`${path}.starts_at`]: 'De dienst begint niet op deze dag.' })
  }
  if (isYetToBeWorked(day.ends_at, now)) {
    throw invalidFields({ [`${path}.ends_at`]: 'Deze uren zijn nog niet gewerkt.' })
  }
}

/** Where was worked: as chosen, or the only place there is. */
function findPlace(context: ActionContext, placement: Placement, day: DeclaredDay, path: string) {
  const { client_id, location_ids } = placement
  // No locations, whether null or an empty list, means that the locations of the client are
  // allowed.
  const allowed = location_ids?.length
    ? location_ids
    : context.database
        .all('locations')
        .filter((location) => location.client_id === client_id)
        .map(({ id }) => id)
  // With allowed [4] and no choice this gives 4; with [4, 5] it gives undefined, which is refused
  // below. A chosen location outside the list is refused as well.
  const chosen = day.location_id ?? (allowed.length === 1 ? allowed[0] : undefined)
  const place = chosen && allowed.includes(chosen) ? readPlace(context, chosen) : undefined
  if (!place) throw invalidFields({ [`${path}.location_id`]: 'Kies een locatie.' })
  return place
}

interface DayInPlacement {
  placement: Placement
  worker: Worker
  day: DeclaredDay
  pricing: Pricing
  path: string
}

/** The type whose hours are closest to those that were worked. */
function findShiftType({ database }: ActionContext, shift: Shift): ShiftType | undefined {
  const shiftTypeSet = findShiftTypeSetForShift(database.all('shiftTypeSets'), joinShift(database, shift))
  const shift_types = database
    .all('shiftTypes')
    .filter(({ shift_type_set_id }) => shift_type_set_id === shiftTypeSet?.id)
  const types = listOfferedTypes({ shiftTypeSet: shiftTypeSet && { ...shiftTypeSet, shift_types } })
  // The remainder makes weekday 7 a 0 and leaves 1 through 6 as they are. With no type for that
  // weekday minBy gives undefined, and priceDay then passes on its original error.
  return minBy(listTypesForWeekday(types, weekday(shift.date) % 7), ({ shift_attributes }) => {
    const { starts_at, ends_at } = readDayTimes(shift.date, shift_attributes)
    // Early and late count alike, at both ends. For work from 08:00 to 16:30 a type of 07:00 to
    // 15:00 scores 1 + 1.5 = 2.5 and one of 09:00 to 17:00 scores 1 + 0.5 = 1.5, so the latter
    // wins.
    return Math.abs(hoursBetween(starts_at, shift.starts_at)) + Math.abs(hoursBetween(ends_at, shift.ends_at))
  })
}

/** How the worker is paid in the type of placement: some are employed here and self-employed there. */
function findPayoutMethodId({ database }: ActionContext, shift: Shift) {
  const type = database.find('placementTypes', shift.placement_type_id)
  const resources = {
    salaryHouses: database.all('salaryHouses'),
    shiftTypes: database.all('shiftTypes'),
    shiftTypeSets: database.all('shiftTypeSets'),
    workerRateAgreements: database.all('workerRateAgreements'),
  }
  const joined = joinBookedShift(database, shift)
  const agreements = findWorkerRateAgreements({ shift: joined, worker: joined.worker, resources })
  // The first agreement whose payout method has the labor relation of the placement type wins.
  // Without one, the method on the shift is kept, which addShift took from the placement.
  const fitting = agreements.find(
    ({ payout_method_id }) =>
      database.find('payoutMethods', payout_method_id)?.labor_relation === type?.labor_relation,
  )
  return (fitting ?? shift).payout_method_id
}

/** What is agreed for a shift that nobody made with a rate, or with the type that its rate goes by. */
function priceDay(context: ActionContext, shift: Shift, { worker, pricing }: DayInPlacement): Partial<Shift> {
  // Pricing gets a copy of the flow that calculates at booking, whatever the flow itself says. The
  // copy isn't stored, so the configuration keeps its own moment.
  const flow = context.database.find('flowConfigurations', shift.flow_configuration_id)
  const flow_configuration = flow && {
    ...flow,
    settings: { ...flow.settings, momentOfRateCalculation: 'Booking' as const },
  }
  const payout_method_id = findPayoutMethodId(context, shift)
  const priceAs = (type: Partial<Shift>) => ({
    ...toBookedRates(pricing.price({ ...shift, ...type, flow_configuration, payout_method_id }, worker)),
    ...type,
  })
  try {
    return priceAs({})
  } catch (error) {
    // Only the lack of a shift type leads to a second try. Other errors go on to addShift
    // unchanged, as do the case that no type is offered and an error of the second try itself.
    const type = getErrorCode(error)?.endsWith(':ShiftHasNoShiftType') && findShiftType(context, shift)
    if (!type) throw error
    return priceAs({ shift_type_id: type.id })
  }
}

function adviseOn(error: unknown, user: User): string {
  if (user.type !== 'Staff') return 'Neem contact op met het bureau'
  // whatever is agreed in the placement, it doesn't say by which method the worker is paid
  return getErrorCode(error) === 'WorkerRate:CouldNotDeterminePayoutMethod'
    ? 'Maak een tariefafspraak met de kandidaat voor deze rol'
    : 'Spreek tarieven af in de plaatsing'
}

/** The shift that nobody had planned. */
function addShift(context: ActionContext, request: DayInPlacement): Shift {
  const { placement, worker, day, path } = request
  const { database, user } = context
  const { id, role_id, placement_type_id, payout_method_id } = placement
  const place = findPlace(context, placement, day, path)
  const flowConfigurations = database.all('flowConfigurations')
  const labor_relation = database.find('placementTypes', placement_type_id)?.labor_relation
  const [flow] = findMatchingFlowConfigurations({
    resources: { flowConfigurations },
    shift: joinShift(database, { ...place, role_id, worker_id: worker.id, labor_relation }),
  })
  if (!flow) throw refuse(422, 'Er is geen flow die bij deze plaatsing past.')
  if (user.type === 'Worker' && isDeclaredByAgency(flow)) {
    throw refuse(403, 'Het bureau declareert de uren van deze plaatsing.')
  }
  const fields: Omit<TableRecords['shifts'], 'id'> = {
    ...place,
    ...{ date: day.date, starts_at: day.starts_at, ends_at: day.ends_at },
    hours_breaktime: day.hours_breaktime,
    status: 'Booked',
    worker_id: worker.id,
    role_id,
    flow_configuration_id: flow.id,
    flow_preset: 'Planner',
    audience: 'Everyone',
    placement_id: id,
    placement_type_id,
    // rules for prices may ask for it
    labor_relation,
    payout_method_id,
    number_of_workers: 1,
    shift_was_modified_by_declaration: false,
    created_by_user_id: user.id,
  }
  // Stored before it has a price, because priceDay and the search for the invoice method work on a
  // complete shift with its id. The rates follow in the update below.
  const shift = database.insert('shifts', fields)
  try {
    const priced = priceDay(context, shift, request)
    // Looked up with the priced fields laid over the shift, so a shift type that priceDay chose
    // counts here too.
    const invoice_method_id = findInvoiceMethodId(database, { ...shift, ...priced })
    return database.update('shifts', shift.id, { ...priced, invoice_method_id })
  } catch (error) {
    // Any failure in this block becomes the same 422; the original error just decides which advice
    // is given.
    throw refuse(422, `Voor deze plaatsing is geen tarief te bepalen. ${adviseOn(error, user)}.`)
  }
}

/** Makes the shift of a day that was worked in a placement, with its declaration. */
export function declareDay(context: ActionContext, request: DayInPlacement): Declaration {
  const { placement, worker, day, pricing, path } = request
  checkDate(context, placement, day, path)
  // Has to precede addShift, which books this worker for these very hours: afterwards the check
  // could meet the day's own shift.
  checkIsFree(context, worker.id, day, path)
  const shift = addShift(context, request)
  const declared = {
    ...day,
    shift_id: shift.id,
    ...{ on_call_starts_at: null, on_call_ends_at: null, on_call_active_periods: [] },
    ...{ is_cancelled: false, cancellation_reason: null },
  }
  const expenses = checkDeclaredShift(context, shift, declared, path)
  const approval = findApproval(context, shift, declared, false)
  return addDeclaration(context, { shift, declared, expenses, pricing, approval })
}

export const placementDeclarationActions: ActionTable = {
  declare_shifts_in_placement: defineAction(
    ['Worker', 'Staff'],
    z.object({ placement_id: z.number(), shifts: z.array(declaredDay).min(1, 'Kies minstens één datum.') }),
    ({ placement_id, shifts }, context) => {
      const placement = requireRecord(context, 'placements', placement_id)
      const worker = requireRecord(context, 'workers', placement.worker_id)
      if (placement.mode !== 'Manual') throw refuse(422, 'Bij deze plaatsing kun je geen uren declareren.')
      const pricing = createPricing(context.database)
      // The days are handled in order and inserted along the way: if the same day is sent twice,
      // the shift of the first is already there when the second is checked.
      const declarations = shifts.map((day, index) =>
        declareDay(context, { placement, worker, day, pricing, path: `shifts.${index}` }),
      )
      // Comes after the days are done, so a refusal of one of them ends the action before anyone
      // is told.
      tellOfDeclarations(context, declarations)
      return undefined
    },
  ),
}
