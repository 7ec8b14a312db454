/*
 * Puts together the page of one invoice: its details with the file actions, the PDF, and cards for
 * declared work and fees. The record from the route is the starting point for a live one, and
 * everything below is drawn from that live record. A file id that arrives later therefore brings
 * the download button and the viewer with it.
 */
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { useLiveModel } from '@/core/live/useLiveModel'
import { isFileUnderway } from '@/domain/finance/underway'
import type { Invoice } from '@/domain/records/finance'
import { GridPage } from '@/shell/page/GridPage'
import { ActionButton } from '@/ui/actions/ActionButton'
import { Button } from '@/ui/buttons/Button'
import { useOpenFile } from '@/ui/files/useOpenFile'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { PdfViewer } from '@/ui/pdf/PdfViewer'
import { Flex } from '@/ui/primitives/layout/Flex'
import { InvoiceDeclarationsCard } from './InvoiceDeclarationsCard'
import { InvoiceDetails } from './InvoiceDetails'
import { InvoiceFeesCard } from './InvoiceFeesCard'

interface InvoicePageProps {
  invoice: Invoice
}

export function InvoicePage(route: InvoicePageProps) {
  const { t } = useI18n('staff.invoice.show')
  // Use this record below rather than the one from the route, which keeps the values it had when
  // the page was opened. The predicate tells whether the file is still being made.
  const invoice = useLiveModel(
    route.invoice,
    'Invoice',
    `/resources/invoices/${route.invoice.id}`,
    isFileUnderway,
  )
  const { file_id, invoice_number: number } = invoice
  const openFile = useOpenFile()
  // There is no redirect, as the user stays on this invoice while its PDF is made again.
  const generatePdf = useServerAction({
    action: 'generate_invoice_pdf',
    toastMessage: t('regenerated'),
    redirectTo: null,
    refetch: true,
  })
  return (
    <GridPage title={t('title', { number })}>
      <DashboardGridItem unpadded size="small">
        <InvoiceDetails invoice={invoice} />
        <Flex wrap gap={2} padding={3}>
          {file_id && (
            <Button icon="download" label={t('download-invoice')} onClick={() => void openFile(file_id)} />
          )}
          <ActionButton
            action={{
              key: 'regenerate',
              icon: 'refresh',
              label: t('regenerate'),
              plain: true,
              // The id goes along at the click, while the action itself is set up once above; the
              // button is there with or without a file.
              onAction: () => generatePdf({ invoice_id: invoice.id, regenerate: true }),
            }}
          />
        </Flex>
      </DashboardGridItem>
      {file_id && (
        <DashboardGridItem
          collapsible
          size="large"
          // beside the details, also when the file comes later
          index={1}
          icon="file-pdf"
          title={t('pdf.title', { number })}
        >
          <PdfViewer a4 defaultLayout fileId={file_id} />
        </DashboardGridItem>
      )}
      <InvoiceDeclarationsCard invoice={invoice} />
      <InvoiceFeesCard invoice={invoice} />
    </GridPage>
  )
}
