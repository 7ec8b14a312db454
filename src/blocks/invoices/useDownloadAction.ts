import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { Invoice, WorkerInvoice } from '@/domain/records/finance'
import type { Action } from '@/ui/actions/action'
import { useOpenFile } from '@/ui/files/useOpenFile'

/** Opens the PDF of an invoice in a table, once there is one. */
export function useDownloadAction(): (invoice: Invoice | WorkerInvoice) => Action[] {
  const word = useBundleTranslator('words')
  const openFile = useOpenFile()
  return ({ file_id }) => [
    {
      key: 'download',
      icon: 'download',
      label: word('download'),
      isDisabled: !file_id,
      onAction: () => (file_id ? openFile(file_id) : undefined),
    },
  ]
}
