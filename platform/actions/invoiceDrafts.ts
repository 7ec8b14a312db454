/*
 * Decides how many invoices a batch becomes and what goes on each of them. The lines are taken per
 * shift, and each shift gets a place made of its payer and the fields that the payer wants
 * separate invoices for; shifts with an equal place share a draft. Fees come after all lines,
 * since a fee first looks for a draft to join and opens one of its own if none fits. Nothing is
 * written to the database here: the caller passes the drafts to createInvoice.
 */
import { groupBy } from 'es-toolkit'
import { readField } from '@/core/util/readField'
import { toModelClass } from '@/domain/documents/modelClass'
import type { Fee, InvoiceBatch } from '@/domain/records/finance'
import type { InvoicePreferences } from '@/domain/records/paymentMethods'
import type { Declaration, DeclarationComponent, Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import type { Database } from '../database'
import { findCostCenter, listInvoicePreferences } from '../invoicing'
import type { createInvoice } from './invoices'

/** What one invoice is for; a field is only there when invoices are made apart for it. */
type InvoicePlace = Pick<
  Parameters<typeof createInvoice>[1],
  'payable_by_type' | 'payable_by_id' | 'location_id' | 'role_id' | 'cost_center' | 'month'
>

interface InvoiceDraft {
  place: InvoicePlace
  /**
   * Gathers the cost centers of all that is on the draft, undefined included, to see at the end
   * whether there is just one.
   */
  costCenters: Set<string | undefined>
  components: DeclarationComponent[]
  fees: Fee[]
}

/** A line of a shift that is to be invoiced. */
export interface ShiftLine {
  component: DeclarationComponent
  shift: Shift
}

/**
 * A worker's batch uses the defaults of the method. For a client, its own preferences count if
 * they are for this same method, then the method's defaults. An empty result means that nothing is
 * split.
 */
function findPreferences(
  database: Database,
  { invoice_method_id, payable_by }: InvoiceBatch,
  shift: Pick<Shift, 'client_id' | 'location_id' | 'role_id'>,
): Partial<InvoicePreferences> {
  const method = database.find('invoiceMethods', invoice_method_id)
  if (payable_by === 'Worker') return method?.default_preferences_worker ?? {}
  const own = listInvoicePreferences(database, shift).find(
    (preference) => preference.invoice_method_id === invoice_method_id,
  )
  return own?.preferences ?? method?.default_preferences_client ?? {}
}

/** What a shift or a fee tells of where its amount belongs. */
type Origin = Pick<Fee, 'location_id' | 'role_id' | 'cost_center' | 'date'>

function findPlace(
  database: Database,
  batch: InvoiceBatch,
  payerId: RecordId,
  { location_id, role_id, cost_center, date }: Origin,
): InvoicePlace {
  // For a worker's batch client_id holds the id of a worker, but findPreferences returns before it
  // would look that up.
  const work = { client_id: payerId, location_id: location_id ?? 0, role_id: role_id ?? 0 }
  const preferences = findPreferences(database, batch, work)
  // A field that isn't split on is left out altogether, not set to empty: addFee tells the two
  // apart by whether the key exists. A month is the start of the date, so 2024-06-10 gives
  // 2024-06.
  return {
    payable_by_type: toModelClass(batch.payable_by),
    payable_by_id: payerId,
    ...(preferences.group_by_location && { location_id }),
    ...(preferences.group_by_role && { role_id }),
    ...(preferences.group_by_month && { month: date?.slice(0, 7) }),
    ...(preferences.group_by_cost_center && { cost_center }),
  }
}

/** A correction goes with what it corrects, wherever new work belongs. */
function findCostCenterOfShift(
  database: Database,
  { payable_by }: InvoiceBatch,
  shift: Shift,
  declarations: readonly Declaration[],
): string | undefined {
  // Takes the last line in stored order that is on an invoice to the same kind of payer.
  const invoiced = declarations
    .flatMap(({ components }) => components)
    .findLast((line) => line.invoice_id && line.payable_by === payable_by)
  // Falls back to the present cost center when nothing was invoiced before, or when that invoice
  // has none.
  return database.find('invoices', invoiced?.invoice_id)?.cost_center || findCostCenter(database, shift)
}

/** A fee joins an invoice that is for the same, as far as the fee says what it is for. */
function addFee(database: Database, batch: InvoiceBatch, drafts: InvoiceDraft[], fee: Fee): void {
  const cost_center = findCostCenter(database, fee)
  const place = findPlace(database, batch, fee.payable_by_id, { ...fee, cost_center })
  // Empty values ask for nothing, so a fee without a role can join a draft for any role. The type
  // and id of the payer are in each place, so they have to match.
  const wanted = Object.entries(place).filter(([, value]) => value)
  const findDraft = (isOpen: (draft: InvoiceDraft, key: string) => boolean) =>
    drafts.find((one) =>
      wanted.every(([key, value]) => readField(one.place, key) === value || isOpen(one, key)),
    )
  // The first search wants equal values. Suppose that a fee without a location is split by month
  // and has month 2024-06, while the draft of its client has no month because that location isn't
  // split by it. The second search accepts that draft, since the key is absent there; a draft for
  // 2024-05 is still refused.
  const draft =
    findDraft(() => false) ??
    // what its payer prefers for one location doesn't show without a location
    (fee.location_id ? undefined : findDraft((one, key) => !(key in one.place)))
  // Added to the same array that is searched, so a later fee can join this one.
  if (!draft) drafts.push({ place, costCenters: new Set([cost_center]), components: [], fees: [fee] })
  else {
    draft.fees.push(fee)
    // A fee without a cost center adds nothing, so it doesn't take away the single cost center of
    // the draft it joins.
    if (cost_center) draft.costCenters.add(cost_center)
  }
}

/** Divides lines and fees over invoices, as their payers prefer. */
export function draftInvoices(
  database: Database,
  batch: InvoiceBatch,
  lines: readonly ShiftLine[],
  fees: readonly Fee[],
) {
  // All declarations are needed, not just those in the batch: a correction takes its cost center
  // from lines that were invoiced earlier.
  const declarations = groupBy(database.all('declarations'), ({ shift_id }) => shift_id)
  const drafts = new Map<string, InvoiceDraft>()
  // A shift stays whole, since its place is worked out once for all its lines.
  for (const ofShift of Object.values(groupBy(lines, ({ shift }) => shift.id))) {
    const { shift } = ofShift[0]!
    const payerId = (batch.payable_by === 'Client' ? shift.client_id : shift.worker_id) ?? 0
    const cost_center = findCostCenterOfShift(database, batch, shift, declarations[shift.id] ?? [])
    const { location_id, role_id, date } = shift
    const place = findPlace(database, batch, payerId, { location_id, role_id, date, cost_center })
    // Text can serve as a key because findPlace writes its fields in a fixed order, so equal
    // places give equal text.
    const key = JSON.stringify(place)
    const draft = drafts.get(key) ?? { place, costCenters: new Set(), components: [], fees: [] }
    draft.components.push(...ofShift.map(({ component }) => component))
    draft.costCenters.add(cost_center)
    drafts.set(key, draft)
  }
  const all = [...drafts.values()]
  for (const fee of fees) addFee(database, batch, all, fee)
  return all.map(({ place, costCenters, ...contents }) => {
    // One cost center for everything goes on the client's invoice, also when invoices aren't split
    // by it. KP-1 alone gives KP-1; KP-1 together with undefined makes two members, and then no
    // cost center is added.
    const [cost_center, ...others] = costCenters
    const isForOne = batch.payable_by === 'Client' && !others.length
    return { ...(isForOne && { cost_center }), ...place, ...contents }
  })
}
