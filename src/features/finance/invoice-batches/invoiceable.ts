import { groupDeclarationsByShift } from '@/domain/declarations/declaredShifts'
import { toModelClass } from '@/domain/documents/modelClass'
import { InvoiceAdapter } from '@/domain/enums/adapters'
import type { Fee, InvoiceBatch } from '@/domain/records/finance'
import type { InvoiceMethod } from '@/domain/records/paymentMethods'
import type { Declaration, DeclarationComponent, Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { canBeSettled } from '../declared-selection/shiftChoice'

/** Whom a batch invoices, and how. */
export interface InvoiceTarget extends Pick<InvoiceBatch, 'invoice_method_id' | 'payable_by'> {
  /** Without any, everyone pays. */
  payer_ids: readonly RecordId[]
}

const payerFields = { Client: 'client_id', Worker: 'worker_id' } as const
const payers = ['Client', 'Worker'] as const

/** In the place of a method, for a shift that none fits. */
export const withoutMethod = -1

const isOpen = ({ invoiced_at }: DeclarationComponent) => !invoiced_at

/** The shifts that can be invoiced, each with only those lines that the payer still has to be sent. */
export function listInvoiceableShifts(
  declarations: readonly Declaration[],
  { invoice_method_id, payable_by, payer_ids }: InvoiceTarget,
): Shift[] {
  const candidates = declarations.flatMap((declaration) => {
    const { shift } = declaration
    if (shift?.invoice_method_id !== invoice_method_id) return []
    if (payer_ids.length && !payer_ids.includes(shift[payerFields[payable_by]] ?? -1)) return []
    const components = declaration.components.filter(
      (component) => component.payable_by === payable_by && component.invoiceable_by === 'Tenant',
    )
    return components.length ? { ...declaration, components } : []
  })
  return groupDeclarationsByShift(candidates).flatMap((shift) => {
    const own = shift.declarations?.map((each) => ({ ...each, components: each.components.filter(isOpen) }))
    // hours that this payer was billed for don't hold up their credit, whatever another one still has to pay
    const open = own?.filter(({ components }) => components.length)
    return open?.length && canBeSettled({ ...shift, declarations: open })
      ? { ...shift, declarations: own }
      : []
  })
}

/** Hours that no method invoices. */
export function countShiftsWithoutMethod(declarations: readonly Declaration[]): number {
  const shifts = payers.flatMap((payable_by) =>
    listInvoiceableShifts(declarations, { invoice_method_id: withoutMethod, payable_by, payer_ids: [] }),
  )
  return new Set(shifts.map(({ id }) => id)).size
}

export const listInvoiceableFees = (
  fees: readonly Fee[],
  { invoice_method_id, payable_by, payer_ids }: InvoiceTarget,
): Fee[] =>
  fees.filter(
    (fee) =>
      fee.invoice_method_id === invoice_method_id &&
      fee.payable_by_type === toModelClass(payable_by) &&
      (!payer_ids.length || payer_ids.includes(fee.payable_by_id)),
  )

/** Fees that no method puts on an invoice: theirs is gone, or makes invoices of hours only. */
export function listFeesWithoutMethod(
  fees: readonly Fee[],
  methods: readonly Pick<InvoiceMethod, 'id' | 'adapter'>[],
): Fee[] {
  const taking = methods.filter(({ adapter }) => InvoiceAdapter.enum[adapter].supportsFees)
  return fees.filter(({ invoice_method_id }) => taking.every(({ id }) => id !== invoice_method_id))
}
