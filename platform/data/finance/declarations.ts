/*
 * Turns declared shifts into declarations with priced lines, approvals and now and then a
 * correction. For each shift the hours are described first, then the shift is brought in line with
 * them, priced and stored; a correction repeats this with an earlier end and compares the outcome
 * with the original. One counter object travels along and hands out the ids, so the order of the
 * steps matters. Chance is drawn along the way too: moving a draw changes the data that a given
 * random sequence yields.
 */
import {
  type DeclarationLine,
  type ExpenseToDeclare,
  listCorrectionLines,
  listDeclarationLines,
  placeDeclarationLines,
} from '@/domain/declarations/declarationLines'
import type { DeclarationComponent, DeclaredShiftAttributes } from '@/domain/records/shifts'
import { createPricing } from '../../pricing'
import type { TableRecords } from '../../tables'
import { addDays, addHours, earliest, hoursBetween } from '../calendar'
import { type Demo, rewrite } from '../demo'
import type { DemoStaff } from '../people/staff'
import type { DemoWorker } from '../people/workers'
import type { DemoShift } from '../shifts/shifts'
import type { DemoCosts } from './costs'

type DeclarationRecord = TableRecords['declarations']

/**
 * A declaration with what is needed to price it again. The shift is the version as worked, which
 * can differ from the one that was booked.
 */
export interface DemoDeclaration {
  record: DeclarationRecord
  /**
   * Kept because a correction has to be priced with the same expenses as the original.
   */
  expenses: ExpenseToDeclare[]
  shift: DemoShift
  worker: DemoWorker
}

interface DeclarationSetup {
  costs: DemoCosts
  staff: DemoStaff
}

/** The lines of a shift as it was worked. */
type PriceShift = (
  shift: DemoShift['record'],
  worker: DemoWorker,
  expenses: readonly ExpenseToDeclare[],
) => DeclarationLine[]

/**
 * The last numbers given out, changed in place by whoever takes one. Both start at 0, so the first
 * id is 1.
 */
interface Numbering {
  declaration: number
  component: number
}

function createPricer({ database }: Demo): PriceShift {
  // Made once for all shifts. The cost components are read here too, so they must be in the
  // database before this runs.
  const pricing = createPricing(database)
  const costComponents = database.all('costComponents')
  return (shift, worker, expenses) =>
    listDeclarationLines({ rates: pricing.price(shift, worker.record, true), expenses, costComponents })
}

/** The lines as components of the last declaration, each with the next number. */
function placeLines(
  lines: readonly DeclarationLine[],
  numbering: Numbering,
  earlier?: readonly DeclarationComponent[],
): DeclarationComponent[] {
  // The declaration must have its number by now, since the lines are tied to the latest one. After
  // component 10, three lines start at 11 and leave the counter at 13.
  const place = { declarationId: numbering.declaration, firstId: numbering.component + 1, earlier }
  numbering.component += lines.length
  return placeDeclarationLines(lines, place)
}

function chooseJourney({ random }: Demo, { travel }: DemoCosts): ExpenseToDeclare[] {
  const expense = { cost_component_id: travel.id, cost_component: travel, settings: {} }
  // Three in ten have a journey, of 8 to 60 kilometres, well within the limits of the component.
  return random.chance(0.3) ? [{ expense, value: random.integer(8, 60) }] : []
}

/** Who still has to agree, if anyone. */
function approvalOf({ random, today, now }: Demo, { staff }: DeclarationSetup, shift: DemoShift) {
  const { date, ends_at } = shift.record
  // Only the last fourteen days can still be waiting, and six in ten of those do. Dates compare
  // correctly as text because the year comes first.
  const isAwaited = date >= addDays(today, -14) && random.chance(0.6)
  // One in twenty of the waiting ones, which then lies with the staff instead of the client.
  const isDisputed = isAwaited && random.chance(0.05)
  if (isAwaited) {
    return {
      is_disputed: isDisputed,
      approval_required_from_user_type: isDisputed ? ('Staff' as const) : ('Client' as const),
    }
  }
  const isAutomatic = random.chance(0.2)
  // Twenty hours after the shift, but not in the future for one that has just ended.
  const approvedAt = earliest(addHours(ends_at, 20), now)
  const auditor = random.chance(0.5) ? staff.planner : shift.location.client.contactUser
  // Approved either automatically or by a person: one of the last two fields is filled and the
  // other is null.
  return {
    is_disputed: false,
    approval_required_from_user_type: null,
    approved_at: approvedAt,
    approval_resolved_at: approvedAt,
    auto_approved_at: isAutomatic ? approvedAt : null,
    audited_by_user_id: isAutomatic ? null : auditor.id,
  }
}

/** Half an hour less than was declared, which the worker has still to agree with. */
function addCorrection(
  demo: Demo,
  { staff }: DeclarationSetup,
  priceShift: PriceShift,
  { record: original, shift, worker, expenses }: DemoDeclaration,
  numbering: Numbering,
): DemoDeclaration {
  // Raised before the lines are placed; otherwise they would be tied to the original declaration.
  const id = ++numbering.declaration
  const at = earliest(addHours(original.created_at ?? demo.now, 24), demo.now)
  // A shift until 15:30 now ends at 15:00. If it was on call until its end, those hours are cut
  // back with it.
  const ends_at = addHours(shift.record.ends_at, -0.5)
  const { on_call_ends_at } = shift.record
  // nobody is on call after the shift
  const times = { ends_at, on_call_ends_at: on_call_ends_at && earliest(on_call_ends_at, ends_at) }
  // The shift itself changes too, as prices are worked out from its record and not from the
  // declared attributes.
  const corrected = rewrite(demo, 'shifts', shift.record, {
    ...times,
    shift_was_modified_by_declaration: true,
  })
  // Needs the components of the original, so that the correction can hold what differs from them.
  const lines = listCorrectionLines(priceShift(corrected, worker, expenses), original.components)
  const record = demo.database.insert('declarations', {
    id,
    created_at: at,
    updated_at: at,
    shift_id: original.shift_id,
    worker_id: original.worker_id,
    client_id: original.client_id,
    shift_attributes: { ...original.shift_attributes, ...times },
    components: placeLines(lines, numbering, original.components),
    comments: 'Een half uur eerder klaar volgens de teamleider.',
    is_correction: true,
    is_disputed: false,
    approval_required_from_user_type: 'Worker',
    created_by_user_id: staff.planner.id,
  })
  return { record, shift: { ...shift, record: corrected }, worker, expenses }
}

/** What the worker says of the hours; someone on call may have been woken. */
function describeHours({ random }: Demo, { record }: DemoShift): DeclaredShiftAttributes {
  // Only someone who sleeps at the location can be called, in four of ten cases; standby at home
  // passes quietly.
  const wasCalled = record.on_call_shift_type === 'SleepAtLocation' && random.chance(0.4)
  // With on-call hours from 23:00 the call lasts from 01:00 to 02:00. Two hours in leaves it well
  // within the night.
  const callStartsAt = addHours(record.on_call_starts_at ?? record.starts_at, 2)
  return {
    starts_at: record.starts_at,
    ends_at: record.ends_at,
    hours_breaktime: record.hours_breaktime,
    on_call_starts_at: record.on_call_starts_at,
    on_call_ends_at: record.on_call_ends_at,
    on_call_active_periods: wasCalled
      ? [{ starts_at: callStartsAt, ends_at: addHours(callStartsAt, 1) }]
      : [],
    is_cancelled: false,
    cancellation_reason: null,
  }
}

function addDeclaration(
  demo: Demo,
  setup: DeclarationSetup,
  priceShift: PriceShift,
  booked: DemoShift,
  worker: DemoWorker,
  numbering: Numbering,
): DemoDeclaration {
  const { database, random, now } = demo
  const id = ++numbering.declaration
  // Two hours after the end of the shift, or now if that is still to come.
  const declaredAt = earliest(addHours(booked.record.ends_at, 2), now)
  const shift_attributes = describeHours(demo, booked)
  const { on_call_active_periods } = shift_attributes
  // The call has to be on the shift before it is priced, or the lines would miss it. Without a
  // call the record stays as it was.
  const record = on_call_active_periods.length
    ? rewrite(demo, 'shifts', booked.record, { on_call_active_periods })
    : booked.record
  const shift = { ...booked, record }
  const expenses = chooseJourney(demo, setup.costs)
  const declaration = database.insert('declarations', {
    id,
    created_at: declaredAt,
    updated_at: declaredAt,
    shift_id: record.id,
    worker_id: worker.id,
    client_id: record.client_id,
    shift_attributes,
    components: placeLines(priceShift(record, worker, expenses), numbering),
    comments: random.chance(0.08) ? 'Iets langer gebleven voor de overdracht.' : null,
    is_correction: false,
    created_by_user_id: worker.user.id,
    ...approvalOf(demo, setup, shift),
  })
  return { record: declaration, shift, worker, expenses }
}

/** The hours of the declared shifts; the newest wait for approval, and a few were corrected. */
export function addDeclarations(
  demo: Demo,
  setup: DeclarationSetup,
  shifts: readonly DemoShift[],
): DemoDeclaration[] {
  const { random, now } = demo
  // Shared by all shifts of this run. A second run would start at 1 again, so call this once for a
  // database.
  const numbering: Numbering = { declaration: 0, component: 0 }
  const priceShift = createPricer(demo)
  return shifts.flatMap((shift) => {
    const { record, worker } = shift
    // A shift that is not declared, or that nobody worked, adds nothing.
    if (record.status !== 'Declared' || !worker) return []
    const declaration = addDeclaration(demo, setup, priceShift, shift, worker, numbering)
    // By 72 hours both earlier moments have passed: approval comes 20 hours after the shift, and
    // the correction 26 hours after it, 24 after the declaration. So a correction follows an
    // approval and is not dated in the future.
    const needsCorrection = declaration.record.approved_at && hoursBetween(record.ends_at, now) > 72
    return needsCorrection && random.chance(0.02)
      ? [declaration, addCorrection(demo, setup, priceShift, declaration, numbering)]
      : [declaration]
  })
}
