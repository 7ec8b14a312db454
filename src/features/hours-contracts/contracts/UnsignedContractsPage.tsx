/*
 * Reuses the shared contracts table with its unsigned option and a message of its own for when
 * there are no contracts.
 */
import { ContractsTable } from '@/blocks/contracts/ContractsTable'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Page } from '@/shell/page/Page'

/** Contracts that still wait for a signature. */
export function UnsignedContractsPage() {
  const t = useBundleTranslator('modules.contracts.unsigned')
  return (
    <Page type="Table">
      <ContractsTable unsigned emptyMessage={t('no-contracts')} />
    </Page>
  )
}
