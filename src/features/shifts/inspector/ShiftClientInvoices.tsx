/*
 * Gathers the client invoices from the components of all declarations of the shift. Components may
 * share an invoice, so each id is kept once; gaps are dropped first, since `uniqBy` reads `id`.
 */
import { sortBy, uniqBy } from 'es-toolkit'
import { ClientInvoicesList } from '@/blocks/invoices/ClientInvoicesList'
import type { InspectedShift } from '@/blocks/shifts/inspector/inspectedShift'
import { compact } from '@/core/util/lists'

/** The invoices on which the client pays for the shift. */
export function ShiftClientInvoices({ shift }: { shift: InspectedShift }) {
  const components = shift.declarations.flatMap((declaration) => declaration.components)
  const invoices = uniqBy(compact(components.map(({ invoice }) => invoice)), ({ id }) => id)
  return <ClientInvoicesList invoices={sortBy(invoices, ['id'])} margin={0} />
}
