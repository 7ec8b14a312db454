/*
 * Lists the facts of one worker invoice as rows and shows whether it has been paid. The location
 * and client come from the synced store first and from the copies inside the invoice otherwise,
 * while two hooks shared with other invoices supply the file status and total amount rows. Payment
 * renders the last row, and it links a bank transaction batch only when the route lookup knows a
 * page for it.
 */
import { WorkerInvoiceTypeTag } from '@/blocks/worker-invoices/WorkerInvoiceTypeTag'
import { useLocale } from '@/core/i18n/locale'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useRouteLookup } from '@/core/routes/useRoute'
import { useSyncModel } from '@/core/store/readers'
import { EnumValueLabel } from '@/domain/display/values/EnumValueLabel'
import { BankTransactionBatchType, PayableBy } from '@/domain/finance/enums'
import { ClientLabel } from '@/domain/labels/ClientLabel'
import { LabelLink } from '@/domain/labels/LabelLink'
import { LocationLabel } from '@/domain/labels/LocationLabel'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import type { WorkerInvoice } from '@/domain/records/finance'
import { toIconName } from '@/ui/icons/toIconName'
import { KeyValueList } from '@/ui/lists/KeyValueList'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Flex } from '@/ui/primitives/layout/Flex'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { YesNoLabel } from '@/ui/primitives/YesNoLabel'
import { useFileStatusRow } from '../invoices/useFileStatusRow'
import { useTotalAmountRow } from '../invoices/useTotalAmountRow'

interface WorkerInvoiceDetailsProps {
  invoice: WorkerInvoice
}

export function WorkerInvoiceDetails({ invoice }: WorkerInvoiceDetailsProps) {
  const { formatDate } = useLocale()
  // The store's record wins, and the one nested in the invoice fills in when the lookup gives null
  // or undefined. If both are absent, the row is left out. The client on the next line follows the
  // same rule.
  const location = useSyncModel('locations', invoice.location_id) ?? invoice.location
  const client = useSyncModel('clients', invoice.client_id) ?? invoice.client
  // Both row hooks run for every invoice, even when their row is dropped below, because hooks may
  // not be called conditionally.
  const fileStatus = useFileStatusRow(invoice)
  const totalAmount = useTotalAmountRow(invoice)
  // A condition that fails leaves a falsy entry in the array, so the order of the rows stays
  // fixed. A manually uploaded pro forma invoice, for example, gets neither the file status nor
  // the paid_at row. The fallback to 0 in the payout link only satisfies the type, since the
  // Boolean check has already ruled out a missing payout_id.
  return (
    <KeyValueList
      items={[
        { key: 'worker', title: <WorkerLabel id={invoice.worker_id} worker={invoice.worker} link /> },
        { key: 'type', title: <WorkerInvoiceTypeTag invoice={invoice} /> },
        { key: 'payable_by', title: <EnumValueLabel enumeration={PayableBy} value={invoice.payable_by} /> },
        client && { key: 'client_id', title: <ClientLabel client={client} link /> },
        location && { key: 'location', title: <LocationLabel location={location} link /> },
        { key: 'invoice_number', title: <strong>{invoice.invoice_number}</strong> },
        { key: 'invoice_date', title: formatDate(invoice.invoice_date) },
        { key: 'due_date', title: formatDate(invoice.due_date) },
        totalAmount,
        Boolean(invoice.payout_id) && {
          key: 'payout_id',
          title: `#${invoice.payout_id}`,
          linkTo: staffRoutes.administration.payouts.show(invoice.payout_id ?? 0),
        },
        !invoice.is_manual_upload && fileStatus,
        !invoice.is_pro_forma_invoice && { key: 'paid_at', title: <Payment invoice={invoice} /> },
      ]}
    />
  )
}

/** Whether it was paid, when, and with which others. */
function Payment({ invoice: { paid_at, bank_transaction_batch: batch } }: WorkerInvoiceDetailsProps) {
  const { formatDateTime } = useLocale()
  const translateEnum = useTranslateEnum()
  // The lookup tells whether a path leads to a route here. Without a match findPage returns the
  // falsy route instead of the path, so the batch label is still shown but gets no target.
  const lookUpRoute = useRouteLookup()
  // without self-billing there are no pages of batches
  const findPage = (path: string) => lookUpRoute(path).route && path
  return (
    <Flex vertical alignItems="flex-start" gap={1}>
      <Flex wrap gap={1}>
        <YesNoLabel value={paid_at} />
        {paid_at && <SmallText>{formatDateTime(paid_at)}</SmallText>}
      </Flex>
      {batch && (
        <LabelLink to={findPage(staffRoutes.administration.bankTransactionBatches.show(batch.id))}>
          <IconLabel
            icon={toIconName(BankTransactionBatchType.enum[batch.type].icon)}
            label={`${translateEnum(BankTransactionBatchType, batch.type)} #${batch.id}`}
          />
        </LabelLink>
      )}
    </Flex>
  )
}
