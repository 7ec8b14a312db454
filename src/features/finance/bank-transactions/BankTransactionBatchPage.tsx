/*
 * Shows one batch, starting from the record it is handed and moving to a newer one as soon as that
 * is read. The properties, the notice and the tables of invoices draw on that same latest batch,
 * so they agree with each other. The text of the file comes by a separate query, which the notice
 * uses to compare accounts and the card uses to show the code. Downloading also reads the batch
 * again, so that the notice can change while the page stays open.
 */
import { useQuery } from '@tanstack/react-query'
import { Suspense } from 'react'
import { InvoicesTable } from '@/blocks/invoices/InvoicesTable'
import { WorkerInvoicesTable } from '@/blocks/worker-invoices/WorkerInvoicesTable'
import { useAuth } from '@/core/auth/context'
import { useThisMinute } from '@/core/dates/useToday'
import { keepValuesPlain } from '@/core/i18n/plainValues'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { getWorkerName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import { bankTransactionBatchRelations } from '@/domain/finance/batchRelations'
import { BankTransactionBatchType } from '@/domain/finance/enums'
import type { BankTransactionBatch, Invoice, WorkerInvoice } from '@/domain/records/finance'
import type { RecordId } from '@/domain/records/values'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { GridPage } from '@/shell/page/GridPage'
import { Button } from '@/ui/buttons/Button'
import { createPieceOnDemand } from '@/ui/errors/pieceOnDemand'
import { fetchFile } from '@/ui/files/storedFile'
import { useOpenFile } from '@/ui/files/useOpenFile'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Box } from '@/ui/primitives/layout/Box'
import { Callout } from '@/ui/primitives/notices/Callout'
import { BankTransactionBatchProperties } from './BankTransactionBatchProperties'
import { listMarkedAgain, listOtherAccounts, listPaidElsewhere, readFileState } from './bankFile'

/**
 * Loaded when it is first shown, so the highlighter doesn't weigh on pages without a file; the
 * Suspense in FileCard bridges the wait.
 */
const CodeViewer = createPieceOnDemand(() => import('./CodeViewer'))

const { invoices: invoiceRoutes, workerInvoices: workerInvoiceRoutes } = staffRoutes.administration

/** A batch of bank transactions, with its file and the invoices that it pays. */
export function BankTransactionBatchPage({
  bankTransactionBatch,
}: {
  bankTransactionBatch: BankTransactionBatch
}) {
  // The prop is only the starting point: what is shown below should come from `batch`, or it may
  // lag behind the rest.
  const { batch, readAgain } = useLatestBatch(bankTransactionBatch)
  const { t, word } = useI18n('modules.bank-transactions.batch.details')
  const pageTitle = useBundleTranslator('staff.page-titles')
  const translateEnum = useTranslateEnum()
  const openFile = useOpenFile()
  const { isAdmin } = useAuth()
  // Relations that weren't loaded count as empty lists, so the tables and their counts need no
  // check of their own.
  const { id, type, file_id: fileId, worker_invoices = [], invoices = [] } = batch

  // The reading isn't waited for: the download starts at once, and the notice follows when the
  // answer is in.
  function handleDownload(file: RecordId) {
    // whoever takes it to the bank must see at once that it won't do any more
    void readAgain()
    return openFile(file, true)
  }

  // The notice and the code are for files made here, of type 'SepaBatch'; the code also needs an
  // admin and a file. The download button needs just the file, whatever the type.
  return (
    <GridPage
      title={pageTitle('administration>bank-transaction-batches>show', {
        type: translateEnum(BankTransactionBatchType, type),
        id,
      })}
    >
      {/* a statement comes from the bank */}
      {type === 'SepaBatch' && (
        <DashboardGridItem size="fullWidth" basic unpadded>
          <FileNotice batch={batch} />
        </DashboardGridItem>
      )}
      <DashboardGridItem unpadded>
        <BankTransactionBatchProperties batch={batch} />
        {fileId && (
          <Box padding={3}>
            <Button icon="download" label={t(`download.${type}`)} onClick={() => handleDownload(fileId)} />
          </Box>
        )}
      </DashboardGridItem>
      {isAdmin && type === 'SepaBatch' && fileId && <FileCard fileId={fileId} title={t('file.xml')} />}
      <DashboardGridItem
        size="fullWidth"
        unpadded
        title={word('worker-invoices')}
        icon={modelIcons.workerInvoice.icon}
        count={worker_invoices.length}
      >
        <DataProvider records={worker_invoices} disableFilters>
          <WorkerInvoicesTable inline linkTo={(invoice) => workerInvoiceRoutes.show(invoice.id)} />
        </DataProvider>
      </DashboardGridItem>
      <DashboardGridItem
        size="fullWidth"
        unpadded
        title={word('invoices')}
        icon={modelIcons.invoice.icon}
        count={invoices.length}
      >
        <DataProvider records={invoices} disableFilters>
          <InvoicesTable inline linkTo={(invoice) => invoiceRoutes.show(invoice.id)} />
        </DataProvider>
      </DashboardGridItem>
    </GridPage>
  )
}

/** Colleagues may pay its invoices anew while the page stays open, and nobody tells of that. */
function useLatestBatch(batch: BankTransactionBatch) {
  // Asks for the same relations that the page and its notice read; without them a fresh answer
  // would show fewer invoices than the batch it replaces.
  const { records, isFresh, refetch } = useUpToDateApiQuery<BankTransactionBatch>(
    `/resources/bank_transaction_batches/${batch.id}`,
    { include: bankTransactionBatchRelations },
    ['bankTransactionBatches'],
    { moment: useThisMinute(), isSilent: true },
  )
  // An answer that isn't fresh, or that holds no record, gives way to the batch that was handed
  // in, so there is a batch to show from the first render on.
  return { batch: (isFresh && records?.[0]) || batch, readAgain: refetch }
}

/** Whether the file can go to the bank. */
function FileNotice({ batch }: { batch: BankTransactionBatch }) {
  const { t } = useI18n('modules.bank-transactions.batch.details')
  const state = readFileState(batch)
  // 'created' is the one state that is shown as a success; any other gets the warning.
  const isReady = state === 'created'
  // An empty list gives an empty text, which is how the paragraphs about it stay out of the
  // message below.
  const joinNumbers = (invoices: readonly (Invoice | WorkerInvoice)[]) =>
    invoices.map((invoice) => invoice.invoice_number).join(', ')
  // who pays the others anew must not pay these twice
  const paidElsewhere = joinNumbers(listPaidElsewhere(batch))
  const markedAgain = joinNumbers(listMarkedAgain(batch))
  // Until the file is read, and when reading it fails, the accounts are compared with an empty
  // text.
  const workers = listOtherAccounts(batch, useFileText(batch.file_id) ?? '')
    .map(getWorkerName)
    .join(', ')
  // The text of the state comes first, then the paragraphs that apply, with a blank line between
  // them.
  return (
    <Callout
      variant={isReady ? 'success' : 'warning'}
      icon={isReady ? 'check-circle' : 'exclamation-triangle'}
      title={t(`${state}.title`)}
      message={compact([
        t(`${state}.text`),
        paidElsewhere && keepValuesPlain(t('outdated.paid-elsewhere', { invoices: paidElsewhere })),
        markedAgain && keepValuesPlain(t('repaid.marked-again', { invoices: markedAgain })),
        workers && keepValuesPlain(t('other-account', { workers })),
      ]).join('\n\n')}
    />
  )
}

/**
 * The notice and the card ask under the same key, such as ['file-text', 12], so they share one
 * answer. The result is undefined while it loads and after a failure.
 */
const useFileText = (fileId: RecordId | null | undefined) =>
  useQuery({
    queryKey: ['file-text', fileId],
    // A batch without a file gives an empty text and no request: a query function may not return
    // undefined.
    queryFn: async () => (fileId ? (await fetchFile(fileId)).content.text() : ''),
  }).data

/** The file as the bank gets it. */
function FileCard({ fileId, title }: { fileId: number; title: string }) {
  const code = useFileText(fileId)
  // Covers loading, failure and an empty file alike: the card stays away and no error shows.
  if (!code) return null
  return (
    <DashboardGridItem index={2} title={title} icon="code">
      <Suspense>
        <CodeViewer language="xml" code={code} maxHeight="20vh" />
      </Suspense>
    </DashboardGridItem>
  )
}
