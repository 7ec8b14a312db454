/*
 * Lists the payout methods on a table page, with an action to add one and a link from each record
 * to its edit page. The attributes set the columns and the part that a field plays on a card.
 * DataView isn't told which records to show, so it has to stay inside the ResourceViewProvider
 * that names the resource.
 */
import { useMemo } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { PayoutAdapter } from '@/domain/enums/adapters'
import { LaborRelation } from '@/domain/enums/people'
import { VatRate } from '@/domain/finance/enums'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'

const routes = staffRoutes.settings('payoutMethods')

/** The ways in which workers are paid. */
export function PayoutMethodsListPage() {
  const { t, attr } = useI18n('settings.payout-methods')
  // Keeps the same array between renders, as long as attr stays the same.
  const attributes = useMemo(() => {
    // The field name serves both as accessor and as key for the header; what is in more comes
    // last, so it could replace either.
    const describe = (accessor: keyof PayoutMethod, more: DataViewAttribute<PayoutMethod>) => ({
      accessor,
      header: attr(accessor),
      ...more,
    })
    // those without a role on the cards show in the table only
    return [
      describe('id', { fixedWidth: 80 }),
      describe('title', { listRole: 'title' }),
      describe('adapter', { dataType: PayoutAdapter, listRole: 'tag' }),
      describe('labor_relation', { dataType: LaborRelation, listRole: 'meta' }),
      describe('tenant_is_cashier', { dataType: 'boolean' }),
      describe('vat_rate_for_client', { dataType: VatRate }),
    ]
  }, [attr])
  const addAction = { key: 'add', icon: 'plus', label: t('add'), uri: routes.create } as const
  return (
    <ResourceViewProvider resource="payoutMethods">
      <Page type="Table" actions={[addAction]}>
        <DataView<PayoutMethod> attributes={attributes} linkTo={({ id }) => routes.edit(id)} />
      </Page>
    </ResourceViewProvider>
  )
}
