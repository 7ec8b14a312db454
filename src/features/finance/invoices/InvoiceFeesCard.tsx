/*
 * Shows the fees on an invoice in a card, or nothing at all if there are none. The fees are read
 * by invoice id and passed on through a data context, from which the shared list takes its
 * records, state and refetch.
 */
import { FeesList } from '@/blocks/fees/FeesList'
import { useApiQuery } from '@/core/actions/useApiQuery'
import { filterFromObject } from '@/core/filter/query'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { Fee, Invoice } from '@/domain/records/finance'
import { DataContextProvider } from '@/shell/dataviews/DataContextProvider'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'

/** What is on the invoice beside declared work; nothing where that is all. */
export function InvoiceFeesCard({ invoice }: { invoice: Invoice }) {
  const word = useBundleTranslator('words')
  const {
    records = [],
    isFetching,
    error,
    refetch,
  } = useApiQuery<Fee>('/resources/fees', {
    filter: filterFromObject({ invoice_id: invoice.id }),
    pageSize: 10_000,
  })
  // Records default to an empty list, so a first read that is still running also shows nothing,
  // without a loader. A failed read does open the card, with a count of 0, so that the error can
  // reach the list.
  if (!records.length && !error) return null
  return (
    <DashboardGridItem
      unpadded
      size="fullWidth"
      icon={modelIcons.fee.icon}
      title={word('fees')}
      count={records.length}
    >
      <DataContextProvider
        disableSorting
        records={records}
        sortedRecords={records}
        recordCount={records.length}
        refetch={refetch}
        isFetching={isFetching}
        error={error}
      >
        <FeesList inline hideCreate hideAttributes={['invoice.invoice_number', 'payable_by_id']} />
      </DataContextProvider>
    </DashboardGridItem>
  )
}
