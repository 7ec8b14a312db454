/*
 * Warns of fees that are stuck without a usable method and lists them in place. The caller selects
 * the fees and passes the state of their query along, so the list can show that it is reading and
 * be read again after a change.
 */
import { FeesList } from '@/blocks/fees/FeesList'
import { useI18n } from '@/core/i18n/useI18n'
import type { Fee } from '@/domain/records/finance'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { FormSection } from '@/ui/forms/FormSection'
import { Callout } from '@/ui/primitives/notices/Callout'

interface FeesWithoutMethodProps {
  /**
   * The title counts these, so the caller renders the section only when there are some.
   */
  fees: readonly Fee[]
  isFetching: boolean
  refetch: () => unknown
}

/**
 * These fees are still open, so the column would be empty.
 */
const hiddenColumns = ['invoice.invoice_number']

/** Open fees that no batch would ever hold, to be given another method here. */
export function FeesWithoutMethod({ fees, ...query }: FeesWithoutMethodProps) {
  const { t } = useI18n('components.invoices.create-batch-form.fees-without-method')
  return (
    <FormSection>
      <Callout
        icon="exclamation-triangle"
        variant="warning"
        title={t('title', { count: fees.length })}
        message={t('message')}
      />
      <DataProvider records={fees} disableFilters {...query}>
        <FeesList inline hideAttributes={hiddenColumns} hideCreate />
      </DataProvider>
    </FormSection>
  )
}
