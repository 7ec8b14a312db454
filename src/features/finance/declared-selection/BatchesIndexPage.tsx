/*
 * Lists the batches of one resource as a table in which each row links to its batch, with an
 * action that leads to the creation page. The caller's props decide what kind of batch it is: the
 * resource goes into the address that is read, while the method attribute, statuses and fee flag
 * go on to the hook that builds the columns. Rows are typed as either kind, so a field that not
 * both may have is checked for before it is read.
 */
import { useMemo } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useColumns } from '@/domain/cells/useColumns'
import { type InvoiceBatchStatus, PayableBy, type PayoutStatus } from '@/domain/finance/enums'
import type { InvoiceBatch, Payout } from '@/domain/records/finance'
import type { RecordId } from '@/domain/records/values'
import { ApiResourceViewProvider } from '@/shell/dataviews/ApiResourceViewProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { SortBy } from '@/shell/dataviews/dataContext'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { Page } from '@/shell/page/Page'
import { useOpenFile } from '@/ui/files/useOpenFile'
import type { IconName } from '@/ui/icons/iconNames'
import { modelIcons } from '@/ui/icons/modelIcons'
import { formatCurrency } from '@/ui/money'
import { EmptyValue } from '@/ui/primitives/EmptyValue'

interface BatchesIndexPageProps extends ColumnsOptions {
  /** Of the API, such as "payouts". */
  resource: string
  /** The namespace of the page's own texts. */
  texts: string
  createIcon: IconName
  routes: { create: string; show: (id: RecordId) => string }
}

type Batch = InvoiceBatch | Payout

/**
 * Kept outside the component, so that each render passes the same object. The column for
 * `method.title` reads the method that is asked for here.
 */
const included = { include: ['method', 'reportFile'] }
const newestFirst: SortBy = { attribute: 'created_at', direction: 'desc' }

/** All batches of a kind, with the way to start a new one. */
export function BatchesIndexPage(props: BatchesIndexPageProps) {
  // What remains in `columns` is just what the column hook takes: `methodAttribute`, `statuses`
  // and `hasFees`. A prop added to the page ends up there too, unless it is taken out here.
  const { resource, texts, createIcon, routes, ...columns } = props
  const { t } = useI18n(texts)
  const openFile = useOpenFile()
  // The action stays the same object between renders as long as `routes` does, so a caller that
  // builds `routes` while rendering gets a new one each time.
  const create = useMemo(
    () => ({ key: 'add', icon: createIcon, label: t('create'), uri: routes.create }),
    [createIcon, routes, t],
  )
  return (
    <ApiResourceViewProvider uri={`/resources/${resource}`} options={included} defaultSortBy={newestFirst}>
      <Page type="Table" actions={[create]}>
        <DataView<Batch>
          attributes={useBatchAttributes(columns)}
          linkTo={({ id }) => routes.show(id)}
          table={{ maxActions: 1 }}
          actions={({ report_file_id: reportId }) =>
            reportId
              ? [
                  {
                    key: 'download',
                    icon: 'download',
                    label: t('download-report'),
                    onAction: () => openFile(reportId),
                  },
                ]
              : []
          }
        />
      </Page>
    </ApiResourceViewProvider>
  )
}

interface ColumnsOptions {
  /**
   * Gives the method column its heading only; the cell itself reads `method.title`.
   */
  methodAttribute: 'invoice_method_id' | 'payout_method_id'
  statuses: typeof InvoiceBatchStatus | typeof PayoutStatus
  /** Such a batch has a payer and may consist of fees alone. */
  hasFees?: boolean
}

/** All of it was settled already, or waits for something else. */
const holdsNothing = (batch: Batch): boolean =>
  !batch.number_of_shifts && !('number_of_fees' in batch && batch.number_of_fees)

/**
 * Takes the options apart because the page passes a new object on each render: the dependencies
 * below name the single values, which stay equal, and not that object.
 */
function useBatchAttributes({ methodAttribute, statuses, hasFees }: ColumnsOptions) {
  const { word, attr } = useI18n()
  return useColumns<DataViewAttribute<Batch>>(() => {
    // Zero becomes an empty cell, so a batch of 3 fees and no shifts shows nothing under shifts
    // and 3 under fees.
    const writeCount = (text: string, count: number) => (count ? word(text, { count }) : <EmptyValue />)
    return [
      { accessor: 'id', table: { fixedWidth: 70 } },
      { accessor: 'created_at', dataType: 'dateTime', listRole: 'label', table: { fixedWidth: 215 } },
      { accessor: 'status', dataType: statuses, listRole: 'tag' },
      {
        accessor: 'method.title',
        header: attr(methodAttribute),
        listRole: 'title',
        disableSorting: true,
        table: { width: 1.5 },
      },
      hasFees && { accessor: 'payable_by', dataType: PayableBy, listRole: 'label' },
      {
        accessor: 'number_of_shifts',
        listRole: 'meta',
        // Without fees a zero is written out as a count, since there is no other column that could
        // explain an empty cell.
        render: ({ row: { number_of_shifts: count } }) =>
          hasFees ? writeCount('x-shifts', count) : word('x-shifts', { count }),
        list: { icon: 'calendar' },
        table: { fixedWidth: 140 },
      },
      hasFees && {
        accessor: 'number_of_fees',
        listRole: 'meta',
        // A missing count turns into NaN or 0 here, and both give an empty cell.
        render: ({ value }) => writeCount('x-fees', Number(value)),
        list: modelIcons.fee,
        table: { fixedWidth: 140 },
      },
      {
        accessor: 'total_amount',
        header: word('amount-without-vat'),
        dataType: 'currency',
        listRole: 'meta',
        // Looks at the counts and not at the amount: 0 shifts with 2 fees still shows its total,
        // even one of zero, while 0 shifts without fees leaves the cell empty.
        render: ({ row }) => (holdsNothing(row) ? <EmptyValue /> : formatCurrency(row.total_amount)),
        table: { width: 1 },
      },
    ]
  }, [word, attr, methodAttribute, statuses, hasFees])
}
