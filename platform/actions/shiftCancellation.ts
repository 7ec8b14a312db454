/*
 * Calls off shifts, for staff on behalf of whoever cancels and for clients with their own open
 * shifts. Both actions fetch the shifts, check what their kind of user may do, and hand over to
 * `cancelShifts`, which writes one cancellation per location and worker and points the shifts to
 * it. Active responses to those shifts are cancelled along with them. If staff ask for copies,
 * each booked shift is also put back as a new open one, so that someone else can take it.
 */
import { groupBy } from 'es-toolkit'
import { z } from 'zod'
import type { User } from '@/core/auth/user'
import { parseDate } from '@/core/dates/parse'
import {
  type CancellationByUserType,
  type CancellationReason,
  cancellationReasonKeys,
} from '@/domain/records/enumKeys'
import type { Shift } from '@/domain/records/shifts'
import { hasLocationRole, isOpenShift, shiftEditorRoles } from '@/domain/shifts/rules'
import type { Database } from '../database'
import { forbidden, invalidFields, refuse } from '../server/http/refusal'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'

/**
 * All but `copy_shifts` is stored on each cancellation; that flag only steers what happens to the
 * shifts.
 */
interface ShiftCancellation {
  by_user_type: CancellationByUserType
  by_user_id?: number | null
  reason: CancellationReason
  comments?: string | null
  copy_shifts?: boolean
}

/** Set when a worker is booked, unless the flow has prices from the start. */
const bookedRates = {
  worker_rate: null,
  worker_vat_rate: null,
  worker_additional_rates: null,
  worker_rate_agreement_id: null,
  salary_house_id: null,
  client_rate: null,
  client_rate_includes_vat: null,
  client_additional_rates: null,
  client_rate_agreement_id: null,
  client_salary_house_id: null,
  margin_formula_id: null,
  payout_method_id: null,
  labor_relation: null,
}

/**
 * Rounds to hundredths of an hour: 90 minutes give 1.5 and 100 minutes give 1.67. The result is
 * negative when the shift has already started.
 */
const hoursUntil = (from: string, until: string): number =>
  Math.round(((parseDate(until).getTime() - parseDate(from).getTime()) / 3_600_000) * 100) / 100

function openAgain(database: Database, shift: Shift, user: User): void {
  const flow = database.find('flowConfigurations', shift.flow_configuration_id)
  // The copy gets its own id and timestamps, so those of the original are taken out before the
  // rest is spread.
  const { id, created_at, updated_at, ...fields } = shift
  // what was asked for, whoever was booked
  const offered = database.find('bookings', shift.booking_id)?.offered_terms?.[id]
  // Later spreads win. The rates of the booking are emptied first, then the terms offered before
  // it are put back. Without such terms the rates stay only if the flow sets them at
  // 'ShiftCreation'; a flow that can't be found counts as one that doesn't. The fields below come
  // last, so that no trace of the booking or cancellation returns with the copy.
  database.insert('shifts', {
    ...fields,
    ...((offered || flow?.settings?.momentOfRateCalculation !== 'ShiftCreation') && bookedRates),
    ...offered,
    status: 'Open',
    worker_id: null,
    booking_id: null,
    placement_id: null,
    placement_type_id: null,
    cancellation_id: null,
    number_of_workers: 1,
    copy_of_shift_id: id,
    reason_for_copy: 'OriginalShiftWasCancelled',
    created_by_user_id: user.id,
  })
}

function cancelOptations(database: Database, shift: Shift): void {
  for (const { id, shift_id, status } of database.all('optations')) {
    // Responses that already have another status keep it, along with any reason stored for it.
    if (shift_id === shift.id && status === 'Active') {
      database.update('optations', id, { status: 'Cancelled', cancel_reason: 'ShiftCancelled' })
    }
  }
}

/** Who made a record, for those that hold their author themselves. */
const authorOf = ({ id, type, email, first_name, last_name_prefix, last_name, avatar_uri }: User): User => ({
  ...{ id, $model: 'User', type, email },
  ...{ first_name, last_name_prefix, last_name, avatar_uri },
})

/** Calls off shifts that were not worked yet, with a cancellation for each worker and location. */
function cancelShifts(
  { database, now, user }: ActionContext,
  shifts: readonly Shift[],
  { copy_shifts, ...cancellation }: ShiftCancellation,
): void {
  // One shift that is declared or already cancelled refuses the whole request, before anything is
  // written.
  if (shifts.some(({ status }) => status === 'Declared' || status === 'Cancelled')) {
    throw refuse(422, 'Diensten die al gedeclareerd of geannuleerd zijn, kun je niet annuleren.')
  }
  // Shifts without a worker share one group per location. Two shifts of worker 5 at location 1 and
  // one open shift there give the keys `1/5` and `1/`, and so two cancellations.
  const groups = groupBy(shifts, ({ location_id, worker_id }) => `${location_id}/${worker_id ?? ''}`)
  for (const group of Object.values(groups)) {
    // The earliest shift sets the notice given, so the order of the ids in the request doesn't
    // matter. The start times are text with the year first, which sorts by time.
    const [first] = group.toSorted((one, other) => one.starts_at.localeCompare(other.starts_at))
    if (!first) continue
    const { id } = database.insert('cancellations', {
      ...cancellation,
      client_id: first.client_id,
      location_id: first.location_id,
      worker_id: first.worker_id,
      number_of_shifts: group.length,
      hours_before_first_shift: hoursUntil(now, first.starts_at),
      shifts_were_booked: first.status === 'Booked',
      created_by_user: authorOf(user),
    })
    for (const shift of group) {
      database.update('shifts', shift.id, {
        status: 'Cancelled',
        cancellation_id: id,
        worker_ids_in_concept: null,
      })
      cancelOptations(database, shift)
      // Looks at the status in the record as it was fetched, before the update above. If `shift`
      // were read again here it would be 'Cancelled' and no copy would be made.
      if (copy_shifts && shift.status === 'Booked') openAgain(database, shift, user)
    }
  }
}

const request = z.object({
  shift_ids: z.array(z.number()).min(1),
  by_user_type: z.enum(['Staff', 'Client', 'Worker']),
  by_user_id: z.number().nullish(),
  reason: z.enum(cancellationReasonKeys),
  comments: z.string().nullish(),
  copy_shifts: z.boolean().default(false),
})

export const shiftCancellationActions: ActionTable = {
  cancel_shifts: defineAction(['Staff'], request, ({ shift_ids, ...cancellation }, context) => {
    // An id that is sent twice counts once; otherwise `number_of_shifts` would be too high and a
    // booked shift would be copied twice.
    const shifts = [...new Set(shift_ids)].map((id) => requireRecord(context, 'shifts', id))
    const { by_user_type, comments, reason } = cancellation
    // A comment of spaces alone counts as none.
    if (reason === 'Other' && !comments?.trim()) throw invalidFields({ comments: 'Vul een toelichting in.' })
    // A cancellation by a client belongs to one location, so staff have to enter several locations
    // one at a time.
    if (by_user_type === 'Client' && new Set(shifts.map(({ location_id }) => location_id)).size > 1) {
      throw refuse(422, 'Een klant kan niet op meerdere locaties tegelijk annuleren.')
    }
    // An open shift has nobody who could call it off as its worker.
    if (by_user_type === 'Worker' && shifts.some(({ status }) => status === 'Open')) {
      throw refuse(422, 'Een kandidaat kan alleen diensten annuleren waarvoor die geboekt is.')
    }
    cancelShifts(context, shifts, cancellation)
  }),
  cancel_open_shifts_as_client: defineAction(
    ['Client'],
    request.pick({ shift_ids: true, reason: true }).extend({ comments: z.string().trim().min(1) }),
    ({ shift_ids, ...cancellation }, context) => {
      const { database, user } = context
      const shifts = [...new Set(shift_ids)].map((id) => requireRecord(context, 'shifts', id))
      const contact = database.all('clientContacts').find(({ user_id }) => user_id === user.id)
      // Every shift has to be at a location where the contact has an editing role. This comes
      // before the check on status, so someone without that role gets the same refusal whether the
      // shifts are open or not.
      if (!shifts.every(({ location_id }) => hasLocationRole(contact, location_id, shiftEditorRoles))) {
        throw forbidden()
      }
      if (!shifts.every(isOpenShift)) {
        throw refuse(422, 'Een van de diensten staat niet meer open. Neem contact op met het bureau.')
      }
      // Who cancels is taken from the session and not from the request. Several locations are fine
      // here, and each gets its own cancellation.
      cancelShifts(context, shifts, { ...cancellation, by_user_type: 'Client', by_user_id: user.id })
    },
  ),
}
