/*
 * Checks that the tenant has an account to pay from, then reads three lists: worker invoices to
 * pay, those to get back, and unpaid invoices to settle with them. The builder appears once the
 * three are there and can ask for all of them again when they prove outdated. Without an account
 * nothing is read, and a notice leads to the setting.
 */
import { useApiQuery } from '@/core/actions/useApiQuery'
import { type FilterQuery, filterFromObject } from '@/core/filter/query'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Invoice, WorkerInvoice } from '@/domain/records/finance'
import { useTenantSettings } from '@/domain/store/tenantSettings'
import { ReadFailure } from '@/shell/dataviews/ReadFailure'
import { Page } from '@/shell/page/Page'
import { useRefreshPageAction } from '@/shell/page/useRefreshPageAction'
import { LoadingOverlay } from '@/ui/primitives/loading/LoadingOverlay'
import { LoadingScreen } from '@/ui/primitives/loading/LoadingScreen'
import { Callout } from '@/ui/primitives/notices/Callout'
import { SepaBatchBuilder } from './SepaBatchBuilder'

const texts = 'modules.bank-transactions.create-sepa-batch'

/**
 * The sign of the total splits the worker invoices in two: 100 is to pay, -30 is to get back, and
 * exactly 0 is in neither list.
 */
const payableByTenant = (operator: '>' | '<') => ({
  filter: filterFromObject({
    payable_by: 'Tenant',
    is_pro_forma_invoice: false,
    paid_at: null,
    total_amount: { operator, value: 0 },
  }),
  include: ['worker.user', 'file', 'client', 'location'],
  pageSize: 10_000,
})
const toPay = payableByTenant('>')
const toGetBack = payableByTenant('<')

/**
 * Leaves it to the scope on the server which invoices can be settled with a worker.
 */
const unpaid: FilterQuery = {
  q: [
    { key: 'payable_or_discountable', type: 'Scope' },
    { key: 'paid_at', type: 'Date', operator: 'IS NULL' },
  ],
}

/** While someone selects, the list changes for who asks for it, or can't know what was paid. */
const readWhenAsked = { refetchOnReconnect: false }

/** Pays the open invoices of workers with one file for the bank. */
export function CreateSepaBatchPage() {
  const { t } = useI18n(texts)
  if (useTenantSettings('Salary').debtor_iban) {
    return (
      <Page type="Table">
        <OpenInvoices />
      </Page>
    )
  }
  return (
    <Page type="Content">
      <Callout
        error
        margin={3}
        message={t('error.set-iban.message')}
        actions={[
          {
            key: 'settings',
            icon: 'cogs',
            label: t('error.set-iban.button'),
            uri: staffRoutes.settings('tenantSettings').edit('Salary'),
          },
        ]}
      />
    </Page>
  )
}

/**
 * Apart from the page, so that its queries start only when there is an account.
 */
function OpenInvoices() {
  const { t } = useI18n(texts)
  const workerInvoices = useApiQuery<WorkerInvoice>('/resources/worker_invoices', toPay, readWhenAsked)
  const credits = useApiQuery<WorkerInvoice>('/resources/worker_invoices', toGetBack, readWhenAsked)
  const invoices = useApiQuery<Invoice>(
    '/resources/invoices',
    { filter: unpaid, include: ['file', 'payableBy'], pageSize: 10_000 },
    readWhenAsked,
  )
  const queries = [workerInvoices, credits, invoices]
  // The three are read again together, since a payment can change more than one; the refresh
  // action, the retry and the builder share this.
  const refetch = () => Promise.all(queries.map((query) => query.refetch()))
  useRefreshPageAction(refetch)
  const error = queries.find((query) => query.error)?.error
  const isFetching = queries.some((query) => query.isFetching)
  // During a retry the loading screen takes the place of the failure. Once the lists are there, a
  // later failure leaves the builder standing.
  if (!workerInvoices.records || !credits.records || !invoices.records) {
    return error && !isFetching ? (
      <ReadFailure error={error} onRetry={refetch} margin={3} />
    ) : (
      <LoadingScreen message={t('loading')} />
    )
  }
  return (
    <>
      <SepaBatchBuilder
        invoices={invoices.records}
        workerInvoices={workerInvoices.records}
        credits={credits.records}
        onOutdated={refetch}
      />
      {isFetching && <LoadingOverlay message={t('loading')} />}
    </>
  )
}
