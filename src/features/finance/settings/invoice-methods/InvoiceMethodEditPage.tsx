/*
 * Edits an existing invoice method: the settings page gets the record and its resource, and the
 * form inside gets the same record.
 */
import { SettingsEditPage } from '@/blocks/settings/SettingsEditPage'
import type { InvoiceMethod } from '@/domain/records/paymentMethods'
import { InvoiceMethodForm } from './InvoiceMethodForm'

export const InvoiceMethodEditPage = ({ invoiceMethod }: { invoiceMethod: InvoiceMethod }) => (
  <SettingsEditPage
    resource="invoice_methods"
    model={invoiceMethod}
    i18nPrefix="settings.invoice-methods.edit"
  >
    <InvoiceMethodForm invoiceMethod={invoiceMethod} />
  </SettingsEditPage>
)
