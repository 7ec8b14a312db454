import { sortBy, uniqBy } from 'es-toolkit'
import { ClientInvoicesList } from '@/blocks/invoices/ClientInvoicesList'
import { compact } from '@/core/util/lists'
import type { InspectedShift } from './inspectedShift'

/** The invoices on which the client pays for the shift. */
export function ShiftClientInvoices({ shift }: { shift: InspectedShift }) {
  const components = shift.declarations.flatMap((declaration) => declaration.components)
  const invoices = uniqBy(compact(components.map(({ invoice }) => invoice)), ({ id }) => id)
  return <ClientInvoicesList invoices={sortBy(invoices, ['id'])} margin={0} />
}
