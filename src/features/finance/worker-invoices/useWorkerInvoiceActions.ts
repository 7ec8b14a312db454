/*
 * Builds the list of buttons for one worker invoice from four server actions. Three of them keep
 * the user on the page and refetch it, and deleting leads to the invoices of the worker. The state
 * of the invoice decides which buttons are returned.
 */
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { compact } from '@/core/util/lists'
import type { WorkerInvoice } from '@/domain/records/finance'
import type { Action } from '@/ui/actions/action'

/** What staff can do with an invoice of a worker; there is nothing to pay on a pro forma one. */
export function useWorkerInvoiceActions(invoice: WorkerInvoice): Action[] {
  const { t, word } = useI18n('staff.invoice.show')
  const { t: tPayable } = useI18n('staff.worker-invoice.payable')
  const { id, worker_id, is_manual_upload, is_pro_forma_invoice, paid_at } = invoice
  // Deleting doesn't share these options, because the page of a deleted invoice has nothing left
  // to refetch.
  const stay = { refetch: true, redirectTo: null }
  const generatePdf = useServerAction({
    ...stay,
    action: 'generate_worker_invoice_pdf',
    toastMessage: t('regenerated'),
  })
  const markAsPaid = useServerAction({
    ...stay,
    action: 'mark_worker_invoices_as_paid',
    toastMessage: tPayable('marked-as-paid'),
  })
  const markAsUnpaid = useServerAction({
    ...stay,
    action: 'mark_worker_invoices_as_unpaid',
    toastMessage: tPayable('marked-as-unpaid'),
  })
  const deleteInvoice = useServerAction({
    action: 'delete_worker_invoice',
    toastMessage: t('deleted'),
    redirectTo: staffRoutes.workers.show(worker_id).invoices,
  })
  // One button covers both directions: a filled paid_at offers marking as unpaid, an empty one
  // marking as paid.
  const payment: Action = paid_at
    ? {
        key: 'mark-unpaid',
        icon: 'check-to-slot',
        label: tPayable('mark-as-unpaid'),
        variant: 'danger',
        plain: true,
        // The action takes a list of ids, so the single invoice is wrapped in an array.
        onAction: () => markAsUnpaid({ worker_invoice_ids: [id] }),
      }
    : {
        key: 'mark-paid',
        icon: 'check-to-slot',
        label: tPayable('mark-as-paid'),
        variant: 'success',
        onAction: () => markAsPaid({ worker_invoice_ids: [id] }),
      }
  // Conditions that fail leave false in the array, which compact removes. A manually uploaded pro
  // forma invoice keeps only the delete button; a generated, ordinary one gets all three.
  return compact<Action>([
    !is_pro_forma_invoice && payment,
    !is_manual_upload && {
      key: 'regenerate',
      icon: 'refresh',
      label: t('regenerate'),
      plain: true,
      onAction: () => generatePdf({ invoice_id: id, regenerate: true }),
    },
    {
      key: 'delete',
      icon: 'trash',
      label: t('delete.button'),
      variant: 'danger',
      plain: true,
      confirmMessage: t('delete.are-you-sure'),
      confirmDialogOptions: { title: word('are-you-sure'), buttons: ['Delete', 'CancelDelete'] },
      onAction: () => deleteInvoice({ invoice_id: id }),
    },
  ])
}
