/*
 * Turns a request to declare hours into priced declarations, one shift after the other: who may
 * declare and when, then the hours and expenses, then the approval, and last the pricing and
 * storing. A declaration holds the difference with the components of those before it, so together
 * they come to what was declared last. An unlocked newest declaration is overwritten, a locked one
 * gets a correction after it. The shift takes over the declared times, so what has to be compared
 * with the planned ones is read before that.
 */
import { groupBy, isEqual, partition, sortBy } from 'es-toolkit'
import { z } from 'zod'
import { dateFormats, formatDate } from '@/core/dates/format'
import type { ShiftDeclaration } from '@/domain/actions/declarations'
import { findRepeatedWork } from '@/domain/declarations/corrections'
import {
  type ExpenseToDeclare,
  listCorrectionLines,
  listDeclarationLines,
  placeDeclarationLines,
} from '@/domain/declarations/declarationLines'
import { getDeclaredHours, isDeclaredAsNotWorked, isYetToBeWorked } from '@/domain/declarations/declaredHours'
import {
  type DeclaredShiftProblem,
  findDeclaredShiftProblems,
} from '@/domain/declarations/declaredShiftProblems'
import {
  findDeclaredValue,
  keepDeclaredExpenses,
  orderDeclarableExpenses,
  selectDeclarableExpenses,
} from '@/domain/declarations/expenses'
import { canEditDeclaration, isDeclarationLocked } from '@/domain/declarations/lock'
import { sumWorkedDeclarations } from '@/domain/declarations/sumDeclarations'
import { cancellationReasonKeys, type VatRate } from '@/domain/records/enumKeys'
import type { DeclarationSettings } from '@/domain/records/rates'
import type {
  Declaration,
  DeclarationComponent,
  DeclaredShiftAttributes,
  Shift,
} from '@/domain/records/shifts'
import { isDeclaredByAgency } from '@/domain/shifts/flowConfigurations'
import { isBookedShift } from '@/domain/shifts/rules'
import { shiftsOverlap } from '@/domain/shifts/times'
import type { Database } from '../database'
import { withDeclarationSettings } from '../declarationSettings'
import { sumAmounts } from '../invoicing'
import { createPricing, type Pricing } from '../pricing'
import { forbidden, invalidFields, refuse } from '../server/http/refusal'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'
import { tellOfDeclarations } from './declarationMessages'

/**
 * One fixed notation matters, because `isModified` and `isApprovedAlready` compare these times as
 * text.
 */
const dateTime = z.string().regex(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/, 'Vul een geldige tijd in.')

/** What is declared of one shift. */
export const declaredShift = z.object({
  shift_id: z.number(),
  starts_at: dateTime,
  ends_at: dateTime,
  hours_breaktime: z
    .number()
    .min(0)
    .max(6, 'De pauze is hoogstens 6 uur.')
    .nullish()
    .transform((hours) => hours ?? 0),
  on_call_starts_at: dateTime.nullish().transform((time) => time ?? null),
  on_call_ends_at: dateTime.nullish().transform((time) => time ?? null),
  on_call_active_periods: z.array(z.object({ starts_at: dateTime, ends_at: dateTime })).default([]),
  is_cancelled: z.boolean().default(false),
  cancellation_reason: z
    .enum(cancellationReasonKeys)
    .nullish()
    .transform((reason) => reason ?? null),
  cancellation_comments: z.string().nullish(),
  comments: z
    .string()
    .nullish()
    .transform((comments) => comments ?? null),
  expenses: z.array(z.object({ cost_component_id: z.number(), value: z.number().nullable() })).default([]),
})

/** The declarations of a shift, oldest first. */
export const listDeclarations = (database: Database, shiftId: number): Declaration[] =>
  sortBy(database.allWith('declarations', 'shift_id', shiftId), ['id'])

/** The expenses of a shift's day, in the order of the form. */
function readSettings(database: Database, shift: Shift): DeclarationSettings {
  const none: DeclarationSettings = { declarable_expenses: [] }
  const { declaration_settings } = withDeclarationSettings(database, shift)
  const costComponents = database.all('costComponents')
  const settings = selectDeclarableExpenses(declaration_settings ?? none, shift.date, costComponents)
  // An expense that was declared before stays in the list even if the settings no longer offer it.
  // Without this a correction of just the hours would be refused over an expense that was fine
  // earlier.
  return keepDeclaredExpenses(settings, listDeclarations(database, shift.id), costComponents) ?? none
}

/** At the price and the VAT of the day on which it was declared: a correction of the hours changes no expense. */
function atDeclaredPrice(
  { expense, value }: ExpenseToDeclare,
  declared: readonly DeclarationComponent[],
): ExpenseToDeclare {
  // The newest line with a positive quantity sets the price; lines of zero or less are passed
  // over.
  const line = declared.findLast(
    ({ cost_component_id, quantity }) => cost_component_id === expense.cost_component_id && quantity > 0,
  )
  const mediation = line && declared.find((one) => one.mediation_for_declaration_component_id === line.id)
  const mediationVatRate = mediation?.vat_rate
  // Without an earlier line, or with an expense of type `Amount`, no unit price is carried over;
  // only the VAT rate of an earlier mediation line goes along.
  if (!line || expense.cost_component?.expense_settings.expense_type === 'Amount') {
    return { expense, value, mediationVatRate }
  }
  // The mediation is pinned to its earlier amount per unit and the percentage is emptied, so that
  // it isn't worked out anew from changed settings. For 42 kilometres declared at 0.23, a later
  // price of 1 leaves a correction to 10 kilometres at 2.30.
  const charged = { mediation_amount: mediation?.amount_per_unit ?? null, mediation_percentage: null }
  return {
    expense: { ...expense, settings: { ...expense.settings, ...charged } },
    value,
    declaredPrice: line.amount_per_unit,
    mediationVatRate,
  }
}

/** Tells which of many shifts is meant. */
const writeDay = ({ date }: Shift): string => formatDate(date, 'nl', dateFormats.dayAndMonth)

/**
 * The texts in lower case are halves of a sentence, which `writeProblem` completes with a title
 * and a limit.
 */
const problemTexts = {
  'cancellation-reason-required': 'Kies een reden.',
  'cancellation-comments-required': 'Vul een toelichting in.',
  'incorrect-on-call-times': 'De slaap- of wachtdienst valt buiten de dienst.',
  'not-worked-yet': 'Deze uren zijn nog niet gewerkt.',
  'min-value': 'vul minstens',
  'max-value': 'vul hoogstens',
  'step-value': 'dit gaat in stappen van',
}

/** An import shows it at a whole row: the text says what it is about. */
function writeProblem(problem: DeclaredShiftProblem, expenses: readonly ExpenseToDeclare[]): string {
  const text = problemTexts[problem.key]
  if (!('limit' in problem)) return text
  // A field such as `expenses.0.value` holds the position in `expenses`. A field without a
  // position gives NaN, finds no expense and so gets the title of the break.
  const [, position] = problem.field.split('.')
  const title = expenses[Number(position)]?.expense.cost_component?.title ?? 'Pauze in minuten'
  const limit = String(problem.limit).replace('.', ',')
  return `${title}: ${text} ${limit}${problem.key === 'step-value' ? '' : ' in'}.`
}

/** Refuses hours that the worker has a shift on; who was planned at one place may have worked at another. */
export function checkIsFree(
  { database }: ActionContext,
  workerId: Shift['worker_id'],
  times: Pick<Shift, 'starts_at' | 'ends_at'>,
  path: string,
): void {
  // A shift that was declared as not worked leaves its hours free. That also takes out the shift
  // being declared itself when `checkDeclaredShift` calls this, since it does so only while that
  // shift counts as not worked.
  const conflict = database
    .allWith('shifts', 'worker_id', workerId)
    .filter((shift) => isBookedShift(shift) && shiftsOverlap(shift, times))
    .find(({ id }) => !isDeclaredAsNotWorked(listDeclarations(database, id)))
  if (conflict) throw invalidFields({ [`${path}.starts_at`]: 'Op die tijden staat er al een dienst.' })
}

/** Refuses what the declaring screens don't let through; gives the expenses with their values. */
export function checkDeclaredShift(
  context: ActionContext,
  shift: Shift,
  declared: ShiftDeclaration,
  path: string,
): ExpenseToDeclare[] {
  const { database } = context
  const settings = readSettings(database, shift)
  const declarable = orderDeclarableExpenses(settings)
  const valueOf = (id: number) =>
    declared.expenses.find(({ cost_component_id }) => cost_component_id === id)?.value ?? null
  const before = listDeclarations(database, shift.id)
  const worked = sumWorkedDeclarations(before)
  const expenses = declarable.map((expense) => {
    // Empty and zero count as equal. With a fixed value of 10 and 8 declared earlier, sending 8
    // keeps 8 and sending 9 gives 10; with no worked declaration before, a fixed value wins over
    // whatever was sent.
    const value = valueOf(expense.cost_component_id)
    // a correction leaves what was declared when it was fixed at another value
    const isAsDeclared = worked && (findDeclaredValue(expense, worked) ?? 0) === (value ?? 0)
    return { expense, value: isAsDeclared ? value : (expense.settings.fixed_value ?? value) }
  })
  // An expense that isn't declarable is refused only if it has a value. Empty or zero it just
  // drops out, as `expenses` is built from the declarable ones.
  const unknown = declared.expenses.find(
    ({ cost_component_id: id, value }) =>
      value && !declarable.some(({ cost_component_id }) => cost_component_id === id),
  )
  if (unknown) {
    const title = database.find('costComponents', unknown.cost_component_id)?.title ?? 'Een van de onkosten'
    throw refuse(422, `${title} kun je op ${writeDay(shift)} niet declareren. Haal het bedrag weg.`)
  }
  // The negated comparison refuses zero, negative and NaN alike: 22:00 to 22:30 with a break of
  // 0.5 hours gives zero.
  if (!declared.is_cancelled && !(getDeclaredHours(declared) > 0)) {
    throw invalidFields({ [`${path}.ends_at`]: 'De pauze is langer dan de dienst.' })
  }
  // The expenses go in the order of the form and not in that of the request, because
  // `writeProblem` looks up the title by the position in the reported field.
  const problems = findDeclaredShiftProblems(
    {
      ...declared,
      expenses: expenses.map(({ expense, value }) => ({
        cost_component_id: expense.cost_component_id,
        value,
      })),
    },
    { ...shift, declaration_settings: settings },
    context.now,
  )
  if (problems.length) {
    throw invalidFields(
      Object.fromEntries(
        problems.map((problem) => [`${path}.${problem.field}`, writeProblem(problem, expenses)]),
      ),
    )
  }
  // as long as it counted as not worked, its hours could be declared elsewhere
  if (!declared.is_cancelled && isDeclaredAsNotWorked(before)) {
    checkIsFree(context, shift.worker_id, declared, path)
  }
  // Includes the lines of a declaration that is about to be replaced: its price has to be read
  // here, before `addDeclaration` overwrites it.
  const lines = before.flatMap(({ components }) => components)
  return expenses.map((one) => atDeclaredPrice(one, lines))
}

/**
 * Both the stored attributes and those compared in `isApprovedAlready` are made here, so a
 * repeated request gives an equal object. A reason sent along with worked hours is dropped.
 */
const readAttributes = (declared: ShiftDeclaration): DeclaredShiftAttributes => ({
  starts_at: declared.starts_at,
  ends_at: declared.ends_at,
  hours_breaktime: declared.hours_breaktime,
  on_call_starts_at: declared.on_call_starts_at,
  on_call_ends_at: declared.on_call_ends_at,
  on_call_active_periods: declared.on_call_active_periods,
  is_cancelled: declared.is_cancelled,
  cancellation_reason: declared.is_cancelled ? declared.cancellation_reason : null,
})

/**
 * The explanation of a cancellation comes first, then the general comments, each on a line of its
 * own; if both are empty the result is null, not an empty text.
 */
const readComments = ({ is_cancelled, comments, cancellation_comments }: ShiftDeclaration): string | null =>
  [is_cancelled && cancellation_comments, comments].filter(Boolean).join('\n') || null

function isModified(shift: Shift, declared: ShiftDeclaration): boolean {
  // On-call times count as changed only where the shift had them; filling in times that were never
  // planned is no change by itself.
  const isOther = (field: 'on_call_starts_at' | 'on_call_ends_at') =>
    Boolean(shift[field] && shift[field] !== declared[field])
  // Breaks are compared with a margin because minutes become fractions of an hour: 20 minutes is
  // 0.333…, which may differ in its last digits after a trip through a form.
  return (
    declared.is_cancelled ||
    shift.starts_at !== declared.starts_at ||
    shift.ends_at !== declared.ends_at ||
    Math.abs((shift.hours_breaktime ?? 0) - declared.hours_breaktime) > 1e-6 ||
    isOther('on_call_starts_at') ||
    isOther('on_call_ends_at') ||
    !isEqual(shift.on_call_active_periods ?? [], declared.on_call_active_periods)
  )
}

/** The newest component of each database: it is looked for once, and not for each of thousands of hours. */
const lastComponentIds = new WeakMap<Database, number>()

/**
 * Component ids are numbered across all declarations of a database, not within one. Without
 * components this gives 0, so the first id is 1.
 */
const findLastComponentId = (database: Database): number =>
  database
    .all('declarations')
    .flatMap(({ components }) => components)
    .reduce((last, { id }) => Math.max(last, id), 0)

/** Gives the first of as many new ids. */
function takeComponentIds(database: Database, count: number): number {
  // With 7 as the last id and a count of 3 this returns 8 and remembers 10, so 8, 9 and 10 belong
  // to the caller. After the first call the stored number counts and the database isn't searched
  // again, so new components have to take their ids here.
  const last = lastComponentIds.get(database) ?? findLastComponentId(database)
  lastComponentIds.set(database, last + count)
  return last + 1
}

/**
 * The same object goes to `isApprovedAlready` and to `addDeclaration`, so that the test for a
 * repetition and the final pricing start from the same expenses and approval.
 */
interface NewDeclaration {
  shift: Shift
  declared: ShiftDeclaration
  /** As checked by `checkDeclaredShift`. */
  expenses: readonly ExpenseToDeclare[]
  /**
   * Shared by all shifts of one request.
   */
  pricing: Pricing
  /** The one that makes place; what was declared before it stays, so that the new one holds the change only. */
  replaces?: Declaration
  /** Who has still to approve it, or who has. */
  approval: Partial<Declaration>
}

/**
 * Takes the first VAT rate whose lines don't add up to zero. Lines of 160 and −160 at one rate
 * cancel out, which gives undefined and leaves the choice to the current settings.
 */
const findVatRate = (lines: readonly DeclarationComponent[]): VatRate | undefined =>
  Object.values(groupBy(lines, ({ vat_rate }) => vat_rate)).find(sumAmounts)?.[0]?.vat_rate

/** What was declared keeps its VAT when a setting changes, unless all of it was taken back to declare it anew. */
function findDeclaredVatRates(
  expenses: readonly ExpenseToDeclare[],
  earlier: readonly DeclarationComponent[],
) {
  // The worker's part and the agency's part can have different VAT rates, so each is looked up in
  // its own lines.
  const [earned, charged] = partition(earlier, ({ payable_to_worker }) => payable_to_worker)
  const isExpense = (line: DeclarationComponent) =>
    expenses.some(({ expense }) => expense.cost_component_id === line.cost_component_id)
  // Mediation lines point to the line they belong to by its id. The 0 used below for a line
  // without such a link matches nothing, as the ids given out here start at 1.
  const onExpenses = new Set(earlier.filter(isExpense).map(({ id }) => id))
  return {
    worker: findVatRate(earned),
    // that on an expense goes with the expense
    agency: findVatRate(
      charged.filter(
        (line) => !isExpense(line) && !onExpenses.has(line.mediation_for_declaration_component_id ?? 0),
      ),
    ),
  }
}

function priceDeclared(
  { database }: ActionContext,
  { shift, declared, expenses, pricing }: NewDeclaration,
  before: readonly Declaration[],
) {
  const worker = database.find('workers', shift.worker_id)
  if (!worker) throw refuse(422, 'Op een van de diensten is niemand geboekt.')
  // What the declarations in `before` hold together. The caller decides which ones those are, and
  // thereby what the new lines are the difference with.
  const earlier = before.flatMap(({ components }) => components)
  // Nothing worked means no new lines, so whatever was declared earlier is taken back in full; on
  // a first declaration the result is empty.
  if (declared.is_cancelled) return listCorrectionLines([], earlier)
  const attributes = readAttributes(declared)
  // Whatever goes wrong in pricing becomes one refusal that names the day. The check for a missing
  // worker stands outside, so it keeps its own text.
  try {
    const vatRates = findDeclaredVatRates(expenses, earlier)
    // The declared attributes are laid over the shift, so the price is that of the hours worked
    // and not of the planned ones.
    const rates = pricing.price({ ...shift, ...attributes }, worker, true, vatRates)
    const lines = listDeclarationLines({ rates, expenses, costComponents: database.all('costComponents') })
    return listCorrectionLines(lines, earlier, findRepeatedWork(attributes, expenses, before))
  } catch {
    const text = `Voor de dienst van ${writeDay(shift)} is geen tarief te bepalen. Neem contact op met het bureau.`
    throw refuse(422, text)
  }
}

/** Whether it was approved just like this: someone whose connection was lost sends it again. */
function isApprovedAlready(context: ActionContext, request: NewDeclaration): boolean {
  const declarations = listDeclarations(context.database, request.shift.id)
  const newest = declarations.at(-1)
  const comments = readComments(request.declared)
  // Here the newest declaration is part of what is compared, unlike in `addDeclaration` when it
  // gets replaced. Sending an approved 42 kilometres again gives no lines and counts as a
  // repetition; 43 leaves a line, so it is treated as a change.
  return (
    Boolean(newest?.approved_at) &&
    (!comments || comments === newest?.comments) &&
    isEqual(newest?.shift_attributes, readAttributes(request.declared)) &&
    !priceDeclared(context, request, declarations).length
  )
}

/** Writes down what was worked on a shift, and what it comes to. */
export function addDeclaration(context: ActionContext, request: NewDeclaration): Declaration {
  const { database, user } = context
  const { shift, declared, replaces, approval } = request
  // The replaced declaration must not count as declared earlier. If 160 is rewritten to 170, the
  // new lines have to hold 170; with the old one included they would hold only 10 and the rest
  // would be lost.
  const before = listDeclarations(database, shift.id).filter(({ id }) => id !== replaces?.id)
  const earlier = before.flatMap(({ components }) => components)
  // Priced before the first write, so a refusal here leaves the shift and its declarations as they
  // were.
  const lines = priceDeclared(context, request, before)
  const shift_attributes = readAttributes(declared)
  // Starts from a clean slate of approval, so that a rewritten declaration loses an earlier
  // dispute or audit. `approval` is spread last because it has to win over these nulls.
  const fields = {
    shift_attributes,
    comments: readComments(declared),
    is_correction: before.length > 0,
    is_disputed: false,
    approval_required_from_user_type: null,
    approved_at: null,
    auto_approved_at: null,
    approval_resolved_at: null,
    audited_by_user_id: null,
    created_by_user_id: user.id,
    ...approval,
  }
  // A new declaration is stored without components first, since `placeDeclarationLines` needs its
  // id; the last update fills them in.
  const { id } =
    replaces ??
    database.insert('declarations', {
      ...fields,
      shift_id: shift.id,
      worker_id: shift.worker_id ?? 0,
      client_id: shift.client_id,
      components: [],
    })
  if (approval.approved_at) {
    // a correction holds the change only: what it corrects counts with it
    const decided = { approval_required_from_user_type: null, is_disputed: false, ...approval }
    // Those approved before are skipped and keep their own time and auditor.
    for (const one of before) if (!one.approved_at) database.update('declarations', one.id, decided)
  }
  const place = { declarationId: id, firstId: takeComponentIds(database, lines.length), earlier }
  const components = placeDeclarationLines(lines, place)
  // The cancellation stays with the declaration; the shift takes only the times, and gets status
  // `Declared` whether or not it was worked.
  const { is_cancelled, cancellation_reason, ...times } = shift_attributes
  // Once set, the mark of a modified shift has to stay. The shift takes over the declared times,
  // so if a night planned until 06:30 is declared until 07:00 twice, the second time shows no
  // difference any more.
  database.update('shifts', shift.id, {
    ...times,
    status: 'Declared',
    shift_was_modified_by_declaration: shift.shift_was_modified_by_declaration || isModified(shift, declared),
  })
  return database.update('declarations', id, { ...fields, components })
}

/** Who has to agree with what this user declares, by the rules of the shift. */
export function findApproval(
  { database, now, user }: ActionContext,
  shift: Shift,
  declared: ShiftDeclaration,
  autoApprove: boolean,
): Partial<Declaration> {
  const approved = { approved_at: now, approval_resolved_at: now }
  // Asking for approval at once works for staff only; from a worker the flag has no effect and the
  // rules of the shift decide.
  if (user.type === 'Staff' && autoApprove) return { ...approved, audited_by_user_id: user.id }
  const settings = database.find('flowConfigurations', shift.flow_configuration_id)?.settings
  const { declarationApprovalRequiredWhen: when, declarationApprovalRequiredFrom: from } = settings ?? {}
  // without a booking nobody had planned the hours
  const hasChanged =
    !shift.booking_id || shift.shift_was_modified_by_declaration || isModified(shift, declared)
  // Anything but `WhenModified` and `Never` asks for approval, a missing configuration included,
  // and then from staff unless the settings name someone else.
  const isRequired = when === 'WhenModified' ? hasChanged : when !== 'Never'
  return isRequired
    ? { approval_required_from_user_type: from ?? 'Staff' }
    : { ...approved, auto_approved_at: now }
}

function checkMayDeclare({ database, now, user }: ActionContext, shift: Shift): void {
  // These two conditions hold for workers only. Whose shift it is comes first, because the second
  // refusal mentions the day of the shift.
  if (user.type === 'Worker') {
    const isOwn = database.find('workers', shift.worker_id)?.user_id === user.id
    const flow = database.find('flowConfigurations', shift.flow_configuration_id)
    if (!isOwn) throw forbidden()
    if (isDeclaredByAgency(flow)) {
      throw refuse(403, `De uren van ${writeDay(shift)} geeft het bureau door. Sla die dienst over.`)
    }
  }
  if (shift.status !== 'Booked' && shift.status !== 'Declared') {
    throw refuse(422, 'Een van de diensten kun je niet declareren.')
  }
  // Tested for booked shifts only: one with status `Declared` has taken over its declared end, and
  // correcting it doesn't depend on that time.
  if (shift.status === 'Booked' && isYetToBeWorked(shift.ends_at, now)) {
    throw refuse(422, `De dienst van ${writeDay(shift)} is nog niet voorbij.`)
  }
}

const request = z.object({ shifts: z.array(declaredShift).min(1), auto_approve: z.boolean().default(false) })

export const declarationActions: ActionTable = {
  declare_shifts: defineAction(['Worker', 'Staff'], request, ({ shifts, auto_approve }, context) => {
    const { database, user } = context
    const pricing = createPricing(database)
    const made: Declaration[] = []
    // Each shift is read, checked and stored before the next one is read. If a shift comes twice
    // in one request, the second round sees the declaration made by the first.
    for (const [index, declared] of shifts.entries()) {
      const shift = requireRecord(context, 'shifts', declared.shift_id)
      checkMayDeclare(context, shift)
      const newest = listDeclarations(database, shift.id).at(-1)
      // The checks and `findApproval` run while the shift still has its old times; after
      // `addDeclaration` the comparison with the plan would find no change.
      const declaration: NewDeclaration = {
        shift,
        declared,
        expenses: checkDeclaredShift(context, shift, declared, `shifts.${index}`),
        pricing,
        replaces: newest && !isDeclarationLocked(newest) ? newest : undefined,
        approval: findApproval(context, shift, declared, auto_approve),
      }
      // Has to come before the refusal below, which would turn a repeated request into an error. A
      // skipped shift isn't added to `made`, so nobody is told of it again.
      if (isApprovedAlready(context, declaration)) continue
      if (newest && !canEditDeclaration(newest, user)) {
        throw refuse(422, 'Een van de declaraties kun je niet meer wijzigen.')
      }
      made.push(addDeclaration(context, declaration))
    }
    // Told after the loop, so one message covers all shifts of the request, and a refusal halfway
    // throws before any message goes out.
    tellOfDeclarations(context, made)
    return undefined
  }),
}
