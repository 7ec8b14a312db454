import { OrderedModelList } from '@/blocks/settings/ordered-list/OrderedModelList'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { InvoiceAdapter } from '@/domain/enums/adapters'
import type { InvoiceMethod } from '@/domain/records/paymentMethods'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'

const routes = staffRoutes.settings('invoiceMethods')

/** The ways in which the agency invoices; the first that fits a shift counts. */
export function InvoiceMethodsListPage() {
  const { t } = useI18n('settings.invoice-methods')
  const addAction = {
    key: 'new-invoice-method',
    icon: 'plus',
    label: t('new-invoice-method'),
    uri: routes.create,
  } as const
  return (
    <ResourceViewProvider resource="invoiceMethods">
      <Page type="Table" actions={[addAction]}>
        <OrderedModelList<InvoiceMethod>
          modelName="InvoiceMethod"
          attributes={attributes}
          linkTo={({ id }) => routes.edit(id)}
        />
      </Page>
    </ResourceViewProvider>
  )
}

const attributes: DataViewAttribute<InvoiceMethod>[] = [
  { accessor: 'title', listRole: 'title' },
  { accessor: 'adapter', dataType: InvoiceAdapter, listRole: 'meta', width: 0.5 },
]
