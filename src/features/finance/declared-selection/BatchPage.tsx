import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import type { InvoiceListProps } from '@/blocks/invoices/InvoiceCards'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { useLookUps } from '@/core/live/useLookUps'
import { labelled } from '@/core/text/labelled'
import { useChange } from '@/core/util/useChange'
import type { InvoiceBatchStatus, PayoutStatus } from '@/domain/finance/enums'
import { isBatchUnderway, isFileUnderway } from '@/domain/finance/underway'
import type { Invoice, InvoiceBatch, Payout, WorkerInvoice } from '@/domain/records/finance'
import type { Money } from '@/domain/records/values'
import { ReadFailure } from '@/shell/dataviews/ReadFailure'
import { GridPage } from '@/shell/page/GridPage'
import { ActionButton } from '@/ui/actions/ActionButton'
import type { Action } from '@/ui/actions/action'
import { Button } from '@/ui/buttons/Button'
import { useOpenFile } from '@/ui/files/useOpenFile'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { growsOnPaper, heightOnScreen, useIsPrinting } from '@/ui/layout/printing'
import { type KeyValueItem, KeyValueList } from '@/ui/lists/KeyValueList'
import { formatCurrency } from '@/ui/money'
import { Flex } from '@/ui/primitives/layout/Flex'
import { PercentageProgressBar } from '@/ui/primitives/loading/PercentageProgressBar'
import { fontFamily, fontSize, ownProps } from '@/ui/theme/styles'

type SharedField = 'status' | 'number_of_shifts' | 'from_date' | 'through_date' | 'total_amount'
type OptionalField = 'created_at' | 'report_file_id' | 'adapter_log'

interface BatchPageProps {
  batch: Pick<InvoiceBatch | Payout, SharedField | OptionalField>
  /** The namespace of the page's own texts. */
  texts: string
  statuses: typeof InvoiceBatchStatus | typeof PayoutStatus
  /** How the batch is processed. */
  method: KeyValueItem
  /** Processes the batch once more. */
  onRetry: () => Promise<unknown>
  /** What the batch has made, read again once it is complete. */
  invoices: readonly Pick<Invoice | WorkerInvoice, 'file_status'>[]
  /** Of reading the invoices. */
  error: Error | null
  onCompleted: () => unknown
  renderInvoices: (list: InvoiceListProps) => ReactNode
  /** Below the summary. */
  notice?: ReactNode
  /** Fees and VAT, of a batch that has these. */
  numberOfFees?: number
  vatAmount?: Money
  /** The report can be made anew beside the retry of a failed batch. */
  regeneratesFailed?: boolean
  /** The log comes after the invoices, folded when all went well. */
  foldsLog?: boolean
}

/** Of more invoices only those in sight are drawn. */
const mostDrawnAtOnce = 50

/** A batch while it is being processed, and what came of it. */
export function BatchPage(props: BatchPageProps) {
  const { batch, texts, invoices, error, renderInvoices, onCompleted, foldsLog, notice } = props
  const { t } = useI18n(texts)
  const isPrinting = useIsPrinting()
  useChange(batch.status, (status) => {
    if (status === 'Completed' || status === 'CompletedWithErrors') onCompleted()
  })
  useLookUps(onCompleted, isBatchUnderway(batch) || invoices.some(isFileUnderway))
  const isLong = invoices.length > mostDrawnAtOnce && !isPrinting
  const log = batch.adapter_log && (
    <DashboardGridItem
      index={foldsLog ? 2 : 1}
      size="fullWidth"
      title={t('log')}
      icon="robot"
      collapsible={foldsLog}
      collapsedInitially={batch.status === 'Completed'}
    >
      <Log>{batch.adapter_log}</Log>
    </DashboardGridItem>
  )
  return (
    <GridPage>
      <DashboardGridItem index={0} unpadded>
        <BatchSummary {...props} />
        <BatchActions {...props} />
        {notice}
      </DashboardGridItem>
      {log}
      {invoices.length > 0 && (
        <DashboardGridItem
          index={foldsLog ? 1 : 2}
          title={t('invoices')}
          icon="file-pdf"
          count={invoices.length}
        >
          <FileProgress invoices={invoices} />
          <InvoiceBox isLong={isLong}>{renderInvoices({ margin: 0, virtualize: isLong })}</InvoiceBox>
        </DashboardGridItem>
      )}
      {error && !invoices.length && (
        <DashboardGridItem index={2} title={t('invoices')} icon="file-pdf">
          <ReadFailure error={error} onRetry={onCompleted} />
        </DashboardGridItem>
      )}
    </GridPage>
  )
}

function BatchSummary({ batch, statuses, method, numberOfFees, vatAmount }: BatchPageProps) {
  const { word, attr } = useI18n()
  const { formatDateTime, formatDateRange } = useLocale()
  const translateEnum = useTranslateEnum()
  const { created_at, from_date, through_date, status } = batch
  const { icon, color } = statuses.enum[status]
  return (
    <KeyValueList
      items={[
        {
          key: 'created_at',
          label: attr('started_at'),
          icon: 'play',
          color: 'muted',
          title: formatDateTime(created_at),
        },
        method,
        {
          key: 'shifts',
          label: word('shifts'),
          icon: 'calendar',
          color: 'secondary',
          title: word('x-shifts', { count: batch.number_of_shifts }),
          // a batch of fees alone has no dates
          meta: [
            from_date && through_date && { key: 'dates', label: formatDateRange(from_date, through_date) },
          ],
        },
        numberOfFees !== undefined && {
          key: 'fees',
          label: word('fees'),
          ...modelIcons.fee,
          color: 'secondary',
          title: word('x-fees', { count: numberOfFees }),
        },
        {
          key: 'total_amount',
          label: word('amount-without-vat'),
          icon: 'coins',
          color: 'info',
          title: formatCurrency(batch.total_amount),
          meta:
            vatAmount === undefined
              ? undefined
              : [{ key: 'vat', label: labelled(word('vat'), formatCurrency(vatAmount)) }],
        },
        {
          key: 'status',
          icon: toIconName(icon),
          color,
          title: (
            <span role="status">
              {translateEnum(statuses, status)}
              {status === 'Processing' && <IconGlyph icon="circle-notch" color="muted" spin inline />}
            </span>
          ),
        },
      ]}
    />
  )
}

function BatchActions({ batch, texts, onRetry, regeneratesFailed }: BatchPageProps) {
  const { t, word } = useI18n(texts)
  const openFile = useOpenFile()
  const { report_file_id: reportId, status } = batch
  const hasFailed = status === 'Failed'
  const retry: Action = {
    key: 'retry',
    label: word('retry'),
    icon: 'refresh',
    plain: true,
    onAction: onRetry,
  }
  if (!hasFailed && !reportId) return null
  return (
    <Flex wrap gap={2} padding={3}>
      {hasFailed && <ActionButton action={retry} />}
      {reportId && <Button icon="download" label={t('download-report')} onClick={() => openFile(reportId)} />}
      {reportId && (regeneratesFailed || !hasFailed) && (
        <ActionButton action={{ ...retry, label: t('regenerate-report') }} />
      )}
    </Flex>
  )
}

/** How many of the invoices have their file, until all do. */
function FileProgress({ invoices }: Pick<BatchPageProps, 'invoices'>) {
  const completed = invoices.filter(({ file_status }) => file_status === 'Completed').length
  if (completed === invoices.length) return null
  return <PercentageProgressBar color="success" value={completed} max={invoices.length} margin={[0, 0, 2]} />
}

const InvoiceBox = styled('div', ownProps())<{ isLong: boolean }>`
  display: flex;
  flex-direction: column;
  ${({ isLong }) => (isLong ? 'height' : 'max-height')}: ${heightOnScreen('420px')};
  overflow: auto;
  ${growsOnPaper}
`

const Log = styled.pre`
  max-height: ${heightOnScreen('20rem')};
  margin: 0;
  overflow: auto;
  font-family: ${fontFamily('fixedWidth')}, monospace;
  font-size: ${fontSize(1)};
  white-space: pre-wrap;
  overflow-wrap: anywhere;
`
