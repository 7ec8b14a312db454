/*
 * Puts the table of batches in a provider that reads them from the API, the newest first, with an
 * action that leads to the page for a new one. The table gets no records as props: it has to stay
 * inside the provider.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { ApiResourceViewProvider } from '@/shell/dataviews/ApiResourceViewProvider'
import { Page } from '@/shell/page/Page'
import { BankTransactionBatchesTable } from './BankTransactionBatchesTable'

const { bankTransactionBatches } = staffRoutes.administration

/** All files that were made for the bank, or came from it. */
export function BankTransactionBatchesPage() {
  const { t } = useI18n('modules.bank-transactions.batch.index')
  // `as const` keeps the key and icon as literal types, not as any text.
  const create = {
    key: 'create',
    icon: 'inbox-out',
    label: t('create-sepa-batch'),
    uri: bankTransactionBatches.create,
  } as const
  return (
    <ApiResourceViewProvider
      uri="/resources/bank_transaction_batches"
      defaultSortBy={{ attribute: 'created_at', direction: 'desc' }}
    >
      <Page type="Table" actions={[create]}>
        <BankTransactionBatchesTable />
      </Page>
    </ApiResourceViewProvider>
  )
}
