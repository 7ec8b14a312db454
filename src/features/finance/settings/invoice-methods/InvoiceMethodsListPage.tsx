/*
 * Lists the invoice methods as ordered rules, with the title and the adapter of each and a button
 * to add one.
 */
import { RuleListPage } from '@/blocks/settings/ordered-list/RuleListPage'
import { useI18n } from '@/core/i18n/useI18n'
import { InvoiceAdapter } from '@/domain/enums/adapters'
import type { InvoiceMethod } from '@/domain/records/paymentMethods'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'

/** The ways in which the agency invoices; the first that fits a shift counts. */
export function InvoiceMethodsListPage() {
  const { t } = useI18n('settings.invoice-methods')
  return (
    <RuleListPage<InvoiceMethod>
      resource="invoiceMethods"
      addLabel={t('new-invoice-method')}
      modelName="InvoiceMethod"
      attributes={attributes}
    />
  )
}

/**
 * Kept outside the component, so that each render passes the same array. It is read only when the
 * page renders, by which time it has its value.
 */
const attributes: DataViewAttribute<InvoiceMethod>[] = [
  { accessor: 'title', listRole: 'title' },
  { accessor: 'adapter', dataType: InvoiceAdapter, listRole: 'meta', width: 0.5 },
]
