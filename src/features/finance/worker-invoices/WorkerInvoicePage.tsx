/*
 * Shows one worker invoice to staff: its details and actions, its file once there is one, its
 * declarations and a collapsed change log. The record passed in is the starting point for a live
 * model, and the details, buttons, file and declarations are all drawn from that live version. The
 * change log alone reads the record as it was passed in.
 */
import { FilePreview } from '@/blocks/documents/preview/FilePreview'
import { ModelChangesTable } from '@/blocks/model-changes/ModelChangesTable'
import { useI18n } from '@/core/i18n/useI18n'
import { useLiveModel } from '@/core/live/useLiveModel'
import { isFileUnderway } from '@/domain/finance/underway'
import type { WorkerInvoice } from '@/domain/records/finance'
import { GridPage } from '@/shell/page/GridPage'
import { ActionButton } from '@/ui/actions/ActionButton'
import { Button } from '@/ui/buttons/Button'
import { useOpenFile } from '@/ui/files/useOpenFile'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { PdfViewer } from '@/ui/pdf/PdfViewer'
import { Flex } from '@/ui/primitives/layout/Flex'
import { useWorkerInvoiceActions } from './useWorkerInvoiceActions'
import { WorkerInvoiceDeclarationsCard } from './WorkerInvoiceDeclarationsCard'
import { WorkerInvoiceDetails } from './WorkerInvoiceDetails'

interface WorkerInvoicePageProps {
  workerInvoice: WorkerInvoice
}

export function WorkerInvoicePage({ workerInvoice }: WorkerInvoicePageProps) {
  const { t, word } = useI18n('staff.invoice.show')
  const uri = `/resources/worker_invoices/${workerInvoice.id}`
  // The hook gets isFileUnderway to judge the record by, so a file_id can turn up after the first
  // render. Anything that must follow such a change has to read invoice, not workerInvoice.
  const invoice = useLiveModel(workerInvoice, 'WorkerInvoice', uri, isFileUnderway)
  const { file_id, file, is_manual_upload } = invoice
  const openFile = useOpenFile()
  // The actions hook is called inside this JSX, which works because that spot is reached on every
  // render; don't move it behind the file_id check. A manual upload without its file record falls
  // through to the PDF viewer, which needs only the file_id.
  return (
    <GridPage>
      <DashboardGridItem unpadded size="small">
        <WorkerInvoiceDetails invoice={invoice} />
        <Flex wrap gap={2} padding={3}>
          {file_id && (
            <Button icon="download" label={t('download-invoice')} onClick={() => void openFile(file_id)} />
          )}
          {useWorkerInvoiceActions(invoice).map((action) => (
            <ActionButton key={action.key} action={action} />
          ))}
        </Flex>
      </DashboardGridItem>
      {file_id && (
        <DashboardGridItem
          size="large"
          // beside the details, also when the file comes later
          index={1}
          icon="file-pdf"
          title={t('pdf.title', { number: invoice.invoice_number })}
        >
          {/* workers send photos too */}
          {is_manual_upload && file ? (
            <FilePreview file={file} />
          ) : (
            <PdfViewer a4 defaultLayout fileId={file_id} />
          )}
        </DashboardGridItem>
      )}
      <WorkerInvoiceDeclarationsCard invoice={invoice} />
      <DashboardGridItem
        unpadded
        collapsible
        collapsedInitially
        size="fullWidth"
        icon="history"
        title={word('change-log')}
      >
        {/* a file made anew shows by its status */}
        <ModelChangesTable model={workerInvoice} changes={workerInvoice.changes ?? []} except={['file_id']} />
      </DashboardGridItem>
    </GridPage>
  )
}
