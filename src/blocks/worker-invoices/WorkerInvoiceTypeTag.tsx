/*
 * Labels a worker invoice as pro forma, received from the worker or self-billed, going by two
 * flags of the invoice.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { WorkerInvoice } from '@/domain/records/finance'
import { modelIcons } from '@/ui/icons/modelIcons'
import { IconLabel } from '@/ui/primitives/IconLabel'

interface WorkerInvoiceTypeTagProps {
  invoice: Pick<WorkerInvoice, 'is_pro_forma_invoice' | 'is_manual_upload'>
}

/** Who drew up the invoice of a worker, or that it is no real one. */
export function WorkerInvoiceTypeTag({ invoice }: WorkerInvoiceTypeTagProps) {
  const word = useBundleTranslator('words')
  // Checked first, so a pro forma invoice is labelled as such even if it is also marked as a
  // manual upload.
  if (invoice.is_pro_forma_invoice) {
    return <IconLabel {...modelIcons.proFormaWorkerInvoice} label={word('pro-forma-worker-invoice')} />
  }
  return invoice.is_manual_upload ? (
    <IconLabel icon="file-upload" color="attention" label={word('received-from-worker')} />
  ) : (
    <IconLabel icon={modelIcons.selfBilling.icon} color="primary" label={word('self-billing')} />
  )
}
