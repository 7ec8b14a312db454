/*
 * Turns forms for one or more shifts into stored records, both for new batches and for edits of
 * existing shifts. A new batch is first read into complete rows, with problems gathered by the
 * path of their form field, then checked for rights, and only then linked to a job and inserted
 * with its shifts. An edit combines fields that all shifts share with the fields of each day, and
 * marks responses to shifts that changed in a way that matters. Staff and clients use the same
 * path, but clients are held to their own locations and can't set what workers are paid. Shifts
 * carry a copy of their location's client and address, which is brought up to date separately when
 * a location changes.
 */
import { omit } from 'es-toolkit'
import { isMatch } from 'es-toolkit/compat'
import { z } from 'zod'
import { selectPossibleJobs } from '@/blocks/shifts/selection/jobLinks'
import type { JobFields } from '@/domain/actions/jobs'
import {
  laborRelationKeys,
  linkToJobKeys,
  shiftAudienceKeys,
  shiftFlowPresetKeys,
} from '@/domain/records/enumKeys'
import type { Shift, ShiftBatch } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { hasLocationRole, isEditableShift, isOpenShift, shiftEditorRoles } from '@/domain/shifts/rules'
import { getOverlappingShifts } from '@/domain/shifts/times'
import { isSignupComplete } from '@/domain/store/userState'
import { findInvoiceMethodId } from '../invoicing'
import { forbidden, invalidFields, parseBody, refuse } from '../server/http/refusal'
import { answerList, answerRecord } from '../server/records/documents'
import { sourceOf } from '../server/records/resources'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'
import { jobFields, readJob } from './jobs'
import { tellOfNewShifts } from './newShiftMessages'
import { apiDate, findTimeProblem, readShiftDay, shiftDay } from './shiftDays'

const id = z.number().nullish()

const sharedAttributes = z.object({
  location_id: id,
  role_id: id,
  job_id: id,
  link_to_job: z.enum(linkToJobKeys),
  flow_configuration_id: z.number(),
  flow_preset: z.enum(shiftFlowPresetKeys),
  audience: z.enum(shiftAudienceKeys).default('Everyone'),
  audience_pool_id: id,
  labor_relation: z.enum(laborRelationKeys).nullish(),
})

type SharedAttributes = z.infer<typeof sharedAttributes>

/**
 * Values in `shift_attributes` hold for the whole batch; a row may replace the location, role and
 * audience with its own. Null counts as not given in both places.
 */
export const shiftBatchRequest = z.object({
  shift_attributes: sharedAttributes,
  shifts: z
    .array(
      shiftDay.extend({
        date: apiDate,
        location_id: id,
        role_id: id,
        audience: z.enum(shiftAudienceKeys).nullish(),
        audience_pool_id: id,
      }),
    )
    .min(1, 'Kies minstens één datum.'),
  // forms send it along for every kind of link; it counts for a new job only
  job_attributes: z.custom<Partial<JobFields> | null>().optional(),
  communication_settings: z.object({ disable_new_shift_notifications_for_workers: z.boolean() }).optional(),
})

export type CheckedShiftBatch = z.infer<typeof shiftBatchRequest>

/** Texts by the path of the field that they are about. */
type Problems = Record<string, string>

/**
 * Throws only when something was gathered, so a caller can collect every problem first and show
 * them together.
 */
function refuseProblems(problems: Problems): void {
  if (Object.keys(problems).length) throw invalidFields(problems)
}

/**
 * Turns `start_time` under the prefix `shifts.1` into `shifts.1.start_time`, the path by which the
 * form finds its field. Undefined counts as no problems, so the result of a check can be passed on
 * as it is.
 */
const prefixPaths = (prefix: string, problems: Problems = {}): Problems =>
  Object.fromEntries(Object.entries(problems).map(([field, text]) => [`${prefix}.${field}`, text]))

/** Clients ask for people at their own locations only, once the agency has let them in. */
function checkRights({ database, user }: ActionContext, locationIds: readonly RecordId[]): void {
  // Staff aren't bound to locations here. For a client two conditions hold: the signup is complete
  // or its flow lets new contacts create shifts, and every location given grants an editing role.
  // One location without that role refuses the whole request.
  if (user.type === 'Staff') return
  const contact = database.all('clientContacts').find(({ user_id }) => user_id === user.id)
  const flow = database.find('signupFlows', user.signup_flow_id)
  const isLetIn = isSignupComplete(user) || flow?.security_settings?.new_client_contact_can_create_shifts
  if (!isLetIn || !locationIds.every((each) => hasLocationRole(contact, each, shiftEditorRoles))) {
    throw forbidden()
  }
}

/**
 * Used twice, and the two uses belong together: these fields are dropped from what a client sends,
 * and emptied when a client changes the labour relation. A new field for workers' pay has to be
 * added here to get both.
 */
const workerPrices = ['worker_rate', 'worker_additional_rates', 'worker_rate_agreement_id'] as const

/** What a form says of a shift; what workers get is for the agency to say. */
function readPermittedDay({ user }: ActionContext, ...[date, day]: Parameters<typeof readShiftDay>) {
  // The prices are left out, not set to null, so an edit by a client keeps the ones that the
  // agency stored.
  return readShiftDay(date, user.type === 'Staff' ? day : omit(day, workerPrices))
}

/** A client who wants another labour relation keeps no price of the first: a freelancer's price is no wage. */
function findOutdatedPrices({ user }: ActionContext, before: Shift, after: Shift): Partial<Shift> {
  // A shift without a relation so far has no price that belongs to another one, so filling it in
  // for the first time clears nothing.
  const isOther = before.labor_relation && before.labor_relation !== after.labor_relation
  return user.type !== 'Staff' && isOther
    ? Object.fromEntries(workerPrices.map((field) => [field, null]))
    : {}
}

/** The location of a shift, with what the shift copies of it. */
export function readPlace({ database }: ActionContext, locationId: RecordId | null | undefined) {
  const location = database.find('locations', locationId)
  // Callers use undefined to tell that the location doesn't exist. A location without an address
  // is still a place, with null for its city, province and coordinates.
  if (!location) return undefined
  const address = database.find('addresses', location.address_id)
  return {
    location_id: location.id,
    client_id: location.client_id,
    location_geo_location: address?.geo_location ?? null,
    location_city: address?.city ?? null,
    location_province: address?.province ?? null,
  }
}

/** Shifts that are still to come are where their location is; those of before stay where they were. */
export function moveShiftsAlong(context: ActionContext, locationId: RecordId): void {
  const { database } = context
  const place = readPlace(context, locationId)
  if (!place) return
  // Dates are text with the year first, so comparing them as strings puts them in order of time.
  // Today's shifts still count as to come.
  const today = database.now().slice(0, 10)
  for (const shift of database.all('shifts')) {
    const isToCome = shift.location_id === locationId && shift.date >= today
    // Shifts that already hold these values are skipped, so they get no needless update.
    if (isToCome && !isMatch(shift, place)) database.update('shifts', shift.id, place)
  }
}

/** What doesn't go together in the flow that shifts follow. */
function findFlowProblems(
  { database }: ActionContext,
  { flow_configuration_id, flow_preset }: Pick<SharedAttributes, 'flow_configuration_id' | 'flow_preset'>,
): Problems {
  // The keys are bare field names, because the callers put them under different prefixes:
  // `shift_attributes` for a new batch and `common_attributes` for an edit.
  const configuration = database.find('flowConfigurations', flow_configuration_id)
  if (!configuration) return { flow_configuration_id: 'Deze flowconfiguratie bestaat niet (meer).' }
  // A configuration that lists no presets allows 'Default' alone.
  const allowed = configuration.settings?.allowedShiftFlowPresets ?? ['Default']
  return allowed.includes(flow_preset) ? {} : { flow_preset: 'Deze flow kan hier niet.' }
}

function needsPool(
  { database }: ActionContext,
  shift: Pick<Shift, 'audience' | 'audience_pool_id' | 'flow_preset'>,
): boolean {
  // The pool matters only when shifts are offered to it. With the 'Planner' preset a missing pool
  // is let through, even if the audience says 'Pool'.
  const isOffered = shift.audience === 'Pool' && shift.flow_preset !== 'Planner'
  return isOffered && !database.find('pools', shift.audience_pool_id)
}

const texts = {
  location_id: 'Kies een locatie.',
  role_id: 'Kies een rol.',
  audience_pool_id: 'Kies een pool die er nog is.',
  job_id: 'Deze vacature past niet bij de diensten.',
}

/** A row's own value goes before that of the batch. */
function readRow(
  context: ActionContext,
  shared: SharedAttributes,
  { date, location_id, role_id, audience, audience_pool_id, ...day }: CheckedShiftBatch['shifts'][number],
) {
  // `place` stays a separate object here, so that `readRows` can tell a location that wasn't found
  // from one with empty address fields.
  const { flow_configuration_id, flow_preset, labor_relation } = shared
  return {
    ...{ flow_configuration_id, flow_preset, labor_relation },
    ...readPermittedDay(context, date, day),
    place: readPlace(context, location_id ?? shared.location_id),
    role_id: role_id ?? shared.role_id,
    audience: audience ?? shared.audience,
    audience_pool_id: audience_pool_id ?? shared.audience_pool_id,
  }
}

type Row = ReturnType<typeof readRow>
type CompleteRow = Omit<Row, 'place' | 'role_id'> & NonNullable<Row['place']> & { role_id: RecordId }

/** All rows with what they need; otherwise the form is refused at the fields that say so. */
function readRows(context: ActionContext, { shift_attributes, shifts }: CheckedShiftBatch): CompleteRow[] {
  const { database, now, user } = context
  const problems = prefixPaths('shift_attributes', findFlowProblems(context, shift_attributes))
  // A row that lacks its place or role yields nothing, which narrows the type to complete rows.
  // Such a row has also reported a problem, so the list is returned only when no row was dropped,
  // and its order and indexes match those of the form.
  const rows = shifts.flatMap((given, index) => {
    const { place, role_id, ...row } = readRow(context, shift_attributes, given)
    const report = (field: 'location_id' | 'role_id' | 'audience_pool_id') => {
      // The blame goes to the row if it gave the value itself, and otherwise to the batch. With
      // role 9999 on the first row the path is `shifts.0.role_id`; with location 9999 for the
      // batch it is `shift_attributes.location_id`, reported once however many rows use it.
      problems[given[field] ? `shifts.${index}.${field}` : `shift_attributes.${field}`] = texts[field]
    }
    if (!place) report('location_id')
    if (!database.find('roles', role_id)) report('role_id')
    if (needsPool(context, row)) report('audience_pool_id')
    // The agency may still enter shifts for days gone by, a client may not. Today is allowed for
    // both.
    if (user.type !== 'Staff' && given.date < now.slice(0, 10)) {
      problems[`shifts.${index}.date`] = 'Deze dag is al voorbij.'
    }
    Object.assign(problems, prefixPaths(`shifts.${index}`, findTimeProblem(row)))
    return place && role_id ? { ...row, ...place, role_id } : []
  })
  refuseProblems(problems)
  return rows
}

/** The job that new shifts belong to, which may have to be made. */
function linkToJob(
  context: ActionContext,
  { shift_attributes, job_attributes }: CheckedShiftBatch,
  rows: readonly CompleteRow[],
): RecordId | null {
  const { database, user } = context
  const { link_to_job, location_id, role_id } = shift_attributes
  if (link_to_job === 'None') return null
  if (link_to_job === 'Existing') {
    const job = database.find('jobs', shift_attributes.job_id)
    // The job has to exist and also suit the rows, so a job picked before the location or role was
    // changed is refused.
    if (!job || !selectPossibleJobs([job], rows).length) {
      throw invalidFields({ 'shift_attributes.job_id': texts.job_id })
    }
    return job.id
  }
  if (user.type !== 'Staff') throw forbidden()
  // The fields are wrapped in an object of the same name so that errors come out under
  // `job_attributes`, such as `job_attributes.title`. A request without any job fields is read as
  // an empty object, and gets those field errors too.
  const newJob = z.object({ job_attributes: jobFields.omit({ can_have_shifts: true }) })
  const { job_attributes: fields } = parseBody(newJob, { job_attributes: job_attributes ?? {} })
  // The new job takes the location and role of the batch, not those that single rows may have
  // instead.
  const job = readJob({ ...fields, can_have_shifts: true, location_id, role_id }, context)
  return database.insert('jobs', { ...job, settings: {}, created_by_user_id: user.id }).id
}

/** Makes the shifts of a batch, in the order of its rows. */
export function createShiftBatch(
  context: ActionContext,
  request: CheckedShiftBatch,
): { batch: ShiftBatch; shifts: Shift[] } {
  const { database, user } = context
  // Reading the rows and checking rights both come before the first insert, so a refusal there
  // leaves nothing behind. Rights need the rows, since a row may name another location than the
  // batch.
  const rows = readRows(context, request)
  checkRights(
    context,
    rows.map(({ location_id }) => location_id),
  )
  // The job comes before the batch because both the batch and its shifts store its id. The batch
  // in turn comes before the shifts, which point back to it.
  const job_id = linkToJob(context, request, rows)
  const batch = database.insert('shiftBatches', {
    shift_attributes: { ...request.shift_attributes, job_id } as ShiftBatch['shift_attributes'],
    shifts: rows.map(({ date, location_id, role_id }) => ({ date, location_id, role_id })),
    created_by_user_id: user.id,
  })
  const shifts = rows.map((row) => {
    const fields = {
      ...row,
      job_id,
      status: 'Open' as const,
      number_of_workers: row.number_of_workers ?? 1,
      shift_batch_id: batch.id,
      shift_was_modified_by_declaration: false,
      created_by_user_id: user.id,
    }
    // The invoice method depends on where and for whom the shift is, so it is looked up per shift
    // once its fields are complete.
    return database.insert('shifts', { ...fields, invoice_method_id: findInvoiceMethodId(database, fields) })
  })
  return { batch, shifts }
}

/**
 * 'New' is no choice here: an edit can link shifts to an existing job or to none. Without
 * `common_attributes` only the fields of each day change. For `invoice_method_id`, null asks for a
 * new lookup.
 */
const editRequest = z.object({
  common_attributes: sharedAttributes
    .extend({ location_id: z.number(), role_id: z.number(), link_to_job: z.enum(['Existing', 'None']) })
    .optional(),
  shifts: z.array(shiftDay.extend({ id: z.number(), invoice_method_id: id })).min(1),
})

type EditRequest = z.infer<typeof editRequest>

/** The fields that edited shifts get in common. */
function readCommonFields(
  context: ActionContext,
  common: EditRequest['common_attributes'],
  shifts: readonly Shift[],
): Partial<Shift> {
  if (!common) return {}
  // Location, role, job and flow can't change once one of the shifts is no longer open. A form for
  // such shifts has to leave the common fields out altogether.
  if (!shifts.every(isOpenShift)) {
    throw refuse(422, 'Een van de diensten staat niet meer open. Je kunt alleen de tijden nog wijzigen.')
  }
  const { link_to_job, location_id, job_id, ...fields } = common
  const place = readPlace(context, location_id)
  // what the shifts had before their rules changed may stay
  const hadFlow = ({ flow_configuration_id, flow_preset }: Shift) =>
    flow_configuration_id === common.flow_configuration_id && flow_preset === common.flow_preset
  // The exception holds only if every shift already had this configuration and preset. If one of
  // them had another, the flow is checked as for a new batch.
  const problems = shifts.every(hadFlow) ? {} : findFlowProblems(context, common)
  if (!place) problems.location_id = texts.location_id
  if (!context.database.find('roles', common.role_id)) problems.role_id = texts.role_id
  if (needsPool(context, common)) problems.audience_pool_id = texts.audience_pool_id
  const job = link_to_job === 'Existing' ? context.database.find('jobs', job_id) : undefined
  // The job is held against the new location and role, not those that the shifts have now.
  const suits =
    job && place && selectPossibleJobs([job], [{ ...place, role_id: common.role_id }], shifts[0]).length
  if (link_to_job === 'Existing' && !suits) problems.job_id = texts.job_id
  refuseProblems(prefixPaths('common_attributes', problems))
  // With 'None' there is no job, so the null removes an existing link.
  return { ...fields, ...place, job_id: job?.id ?? null }
}

/** Who responded to a shift did so for its old time and place, and not for a duty that pays less. */
function markOptations({ database }: ActionContext, before: Shift, after: Shift): void {
  const work = ['starts_at', 'ends_at', 'location_id', 'role_id'] as const
  const duty = ['on_call_shift_type', 'on_call_starts_at', 'on_call_ends_at'] as const
  // Null and undefined count as equal, so a field that was never filled in doesn't look like a
  // change. Adding a comment to a night shift marks nobody; turning part of it into sleeping time
  // does.
  if ([...work, ...duty].every((field) => (before[field] ?? null) === (after[field] ?? null))) return
  for (const { id, shift_id, status } of database.all('optations')) {
    if (shift_id === after.id && status === 'Active') {
      database.update('optations', id, { shift_changed_after_optation: true })
    }
  }
}

function editShifts(context: ActionContext, { common_attributes, shifts: days }: EditRequest): Shift[] {
  const { database, user } = context
  const shifts = days.map((day) => requireRecord(context, 'shifts', day.id))
  // The state of all shifts is checked before any of them is written. Clients are held to a
  // stricter rule than staff, who may also edit shifts that are booked.
  if (!shifts.every(isEditableShift)) {
    throw refuse(422, 'Diensten die al gedeclareerd of geannuleerd zijn, kun je niet wijzigen.')
  }
  if (user.type !== 'Staff' && !shifts.every(isOpenShift)) throw forbidden()
  const common = readCommonFields(context, common_attributes, shifts)
  // Both the old and the new location count. Otherwise a client could move a shift to, or away
  // from, a place where they have no say.
  checkRights(
    context,
    shifts.flatMap(({ location_id }) => [location_id, common.location_id ?? location_id]),
  )

  const problems: Problems = {}
  const edited = shifts.map((before, index) => {
    const { id, number_of_workers, ...day } = days[index]!
    // The form for an edit has no date, so the stored one is used: a new start of 20:00 falls on
    // the day that the shift already had.
    const fields = readPermittedDay(context, before.date, day)
    Object.assign(problems, prefixPaths(`shifts.${index}`, findTimeProblem(fields)))
    // The shift as it will be, needed before the update because the prices and the invoice method
    // below depend on the new relation and location.
    const changed = { ...before, ...common, ...fields }
    // The order of the spreads decides: fields of the day go over the common ones, and the emptied
    // prices go over both. The number of workers is written for open shifts only, with 1 if none
    // was sent; a booked shift keeps its own.
    const after = database.update('shifts', before.id, {
      ...common,
      ...fields,
      ...findOutdatedPrices(context, before, changed),
      ...(changed.invoice_method_id === null && {
        invoice_method_id: findInvoiceMethodId(database, changed),
      }),
      ...(isOpenShift(before) && { number_of_workers: number_of_workers ?? 1 }),
    })
    markOptations(context, before, after)
    return after
  })
  // Read after the updates, so that two shifts edited in one request are compared by their new
  // times.
  const booked = database.all('shifts').filter(({ status }) => status === 'Booked')
  edited.forEach((shift, index) => {
    const { starts_at, ends_at } = shifts[index]!
    // Shifts whose times stay the same are passed over, so an overlap that was already there
    // doesn't stop someone from adding a comment.
    if (shift.starts_at === starts_at && shift.ends_at === ends_at) return
    const others = booked.filter(({ worker_id }) => worker_id && worker_id === shift.worker_id)
    if (getOverlappingShifts(others, [shift]).length) {
      problems[`shifts.${index}.start_time`] = 'De kandidaat werkt dan al ergens anders.'
    }
  })
  refuseProblems(problems)
  return edited
}

export const shiftBatchActions: ActionTable = {
  create_shift_batch: defineAction(['Staff', 'Client'], shiftBatchRequest, (request, context) => {
    const { batch, shifts } = createShiftBatch(context, request)
    // Workers are told unless the request says otherwise; leaving out `communication_settings`
    // means that messages go out. `createShiftBatch` sends none itself, so another caller has to
    // decide on that.
    if (!request.communication_settings?.disable_new_shift_notifications_for_workers) {
      tellOfNewShifts(context, batch.id, shifts)
    }
    return answerRecord(sourceOf(context), 'shiftBatches', batch)
  }),
  edit_shifts: defineAction(['Staff', 'Client'], editRequest, (request, context) =>
    answerList(sourceOf(context), 'shifts', editShifts(context, request)),
  ),
}
