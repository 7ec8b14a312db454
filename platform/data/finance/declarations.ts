import { partition } from 'es-toolkit'
import { isSalaryComponentType } from '@/domain/rates/client/components'
import type { ShiftRates } from '@/domain/rates/shiftRates'
import type { CostComponent } from '@/domain/records/rates'
import type { DeclarationComponent, DeclaredShiftAttributes } from '@/domain/records/shifts'
import { createPricing, type Pricing } from '../../pricing'
import type { TableRecords } from '../../tables'
import { addDays, addHours, earliest, hoursBetween } from '../calendar'
import { type Demo, rewrite, round } from '../demo'
import type { DemoStaff } from '../people/staff'
import type { DemoWorker } from '../people/workers'
import type { DemoShift } from '../shifts/shifts'
import type { DemoCosts } from './costs'
import { listPricedHours } from './hourPrices'

type DeclarationRecord = TableRecords['declarations']

export interface DemoDeclaration {
  record: DeclarationRecord
  shift: DemoShift
  worker: DemoWorker
}

interface DeclarationSetup {
  costs: DemoCosts
  staff: DemoStaff
}

type Line = Pick<DeclarationComponent, 'quantity' | 'amount_per_unit' | 'amount' | 'description'>

interface Numbering {
  declaration: number
  component: number
}

function createComponentWriter({ record }: DemoShift, declarationId: number, numbering: Numbering) {
  return (cost: CostComponent, line: Line, extra?: Partial<DeclarationComponent>): DeclarationComponent => ({
    id: ++numbering.component,
    $model: 'DeclarationComponent',
    declaration_id: declarationId,
    cost_component_id: cost.id,
    vat_rate: record.worker_vat_rate ?? 'High',
    vat_rate_for_client: 'High',
    payable_by: 'Client',
    invoiceable_by: 'Tenant',
    payable_to_worker: true,
    invoiced_at: null,
    invoice_id: null,
    ...line,
    ...extra,
  })
}

const lineOf = (quantity: number, amountPerUnit: number, description: string | null = null): Line => ({
  quantity,
  amount_per_unit: amountPerUnit,
  amount: round(quantity * amountPerUnit),
  description,
})

/** The lines of a whole shift: its hours, surcharges, the agency's part and perhaps the journey. */
function priceShift(
  { random }: Demo,
  { costs }: DeclarationSetup,
  rates: ShiftRates,
  write: ReturnType<typeof createComponentWriter>,
): DeclarationComponent[] {
  const [earned, added] = partition(listPricedHours(rates), ({ component }) =>
    isSalaryComponentType(component),
  )
  const salary = earned.map(({ component, hours, rate, description }) =>
    write(component, lineOf(hours, rate, description)),
  )
  const margin = added.map(({ component, hours, rate }) =>
    write(component, lineOf(hours, rate), {
      vat_rate: 'High',
      payable_to_worker: false,
      mediation_for_declaration_component_id: salary[0]?.id,
    }),
  )
  const journey = random.chance(0.3)
    ? [write(costs.travel, lineOf(random.integer(8, 60), costs.travel.expense_settings.amount_per_unit ?? 0))]
    : []
  return [...salary, ...margin, ...journey]
}

/** Who still has to agree, if anyone. */
function approvalOf({ random, today, now }: Demo, { staff }: DeclarationSetup, shift: DemoShift) {
  const { date, ends_at } = shift.record
  const isAwaited = date >= addDays(today, -14) && random.chance(0.6)
  const isDisputed = isAwaited && random.chance(0.05)
  if (isAwaited) {
    return {
      is_disputed: isDisputed,
      approval_required_from_user_type: isDisputed ? ('Staff' as const) : ('Client' as const),
    }
  }
  const isAutomatic = random.chance(0.2)
  const approvedAt = earliest(addHours(ends_at, 20), now)
  const auditor = random.chance(0.5) ? staff.planner : shift.location.client.contactUser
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
  { costs, staff }: DeclarationSetup,
  { record: original, shift, worker }: DemoDeclaration,
  numbering: Numbering,
): DemoDeclaration {
  const id = ++numbering.declaration
  const write = createComponentWriter(shift, id, numbering)
  const at = earliest(addHours(original.created_at ?? demo.now, 24), demo.now)
  rewrite(demo, 'shifts', shift.record, { shift_was_modified_by_declaration: true })
  const record = demo.database.insert('declarations', {
    id,
    created_at: at,
    updated_at: at,
    shift_id: original.shift_id,
    worker_id: original.worker_id,
    client_id: original.client_id,
    shift_attributes: { ...original.shift_attributes, ends_at: addHours(shift.record.ends_at, -0.5) },
    components: [write(costs.components.SalaryBase, lineOf(-0.5, shift.record.worker_rate ?? 0))],
    comments: 'Een half uur eerder klaar volgens de teamleider.',
    is_correction: true,
    is_disputed: false,
    approval_required_from_user_type: 'Worker',
    created_by_user_id: staff.planner.id,
  })
  return { record, shift, worker }
}

/** What the worker says of the hours; someone on call may have been woken. */
function describeHours({ random }: Demo, { record }: DemoShift): DeclaredShiftAttributes {
  const wasCalled = record.on_call_shift_type === 'SleepAtLocation' && random.chance(0.4)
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
  pricing: Pricing,
  shift: DemoShift,
  worker: DemoWorker,
  numbering: Numbering,
): DemoDeclaration {
  const { database, random, now } = demo
  const { record } = shift
  const id = ++numbering.declaration
  const declaredAt = earliest(addHours(record.ends_at, 2), now)
  const shift_attributes = describeHours(demo, shift)
  const { on_call_active_periods } = shift_attributes
  const rates = pricing.price({ ...record, on_call_active_periods }, worker.record, true)
  const declaration = database.insert('declarations', {
    id,
    created_at: declaredAt,
    updated_at: declaredAt,
    shift_id: record.id,
    worker_id: worker.id,
    client_id: record.client_id,
    shift_attributes,
    components: priceShift(demo, setup, rates, createComponentWriter(shift, id, numbering)),
    comments: random.chance(0.08) ? 'Iets langer gebleven voor de overdracht.' : null,
    is_correction: false,
    created_by_user_id: worker.user.id,
    ...approvalOf(demo, setup, shift),
  })
  return { record: declaration, shift, worker }
}

/** The hours of the declared shifts; the newest wait for approval, and a few were corrected. */
export function addDeclarations(
  demo: Demo,
  setup: DeclarationSetup,
  shifts: readonly DemoShift[],
): DemoDeclaration[] {
  const { database, random, now } = demo
  const numbering: Numbering = { declaration: 0, component: 0 }
  const pricing = createPricing(database)
  return shifts.flatMap((shift) => {
    const { record, worker } = shift
    if (record.status !== 'Declared' || !worker) return []
    const declaration = addDeclaration(demo, setup, pricing, shift, worker, numbering)
    const needsCorrection = declaration.record.approved_at && hoursBetween(record.ends_at, now) > 72
    return needsCorrection && random.chance(0.02)
      ? [declaration, addCorrection(demo, setup, declaration, numbering)]
      : [declaration]
  })
}
