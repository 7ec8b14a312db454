/*
 * Turns unpaid worker invoices into proposed bank transfers and lets the user select which to
 * send. Accounts that were missing are filled in from the store first, then one memoised list of
 * proposals is built. That list feeds the selection's allowed keys, the table, the due-date picker
 * and the submit bar, so they share the same keys and amounts. The discounting toggle rebuilds the
 * list, and the submit bar does the sending.
 */
import { useMemo, useState } from 'react'
import { IbanDisplay } from '@/blocks/workers/IbanDisplay'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { useColumns } from '@/domain/cells/useColumns'
import { Figures } from '@/domain/display/values/Figures'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import type { Invoice, WorkerInvoice } from '@/domain/records/finance'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { SortBy } from '@/shell/dataviews/dataContext'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ToolbarLayout } from '@/shell/page/ToolbarLayout'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { formatCurrency } from '@/ui/money'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { SelectionProvider } from '@/ui/selection/SelectionProvider'
import { ToolbarRow } from '@/ui/table/ToolbarRow'
import { DescriptionCell } from './DescriptionCell'
import { OpenCreditsCell } from './OpenCreditsCell'
import { SelectByDueDate } from './SelectByDueDate'
import { SepaBatchSubmitBar } from './SepaBatchSubmitBar'
import { buildSepaProposals, hasOpenCredits, type SepaTransactionProposal } from './sepaProposals'

/**
 * The builder and its columns hook both read their texts under this prefix.
 */
const texts = 'modules.bank-transactions.create-sepa-batch'

/**
 * The attribute has to be an accessor of one of the columns below.
 */
const byName: SortBy = { attribute: 'payable_to_name', direction: 'asc' }
/**
 * Takes the place of the invoices while discounting is off, so that there is nothing to set off.
 */
const noInvoices: Invoice[] = []

/**
 * The three lists play different parts: workerInvoices give rise to transfers, invoices can lower
 * them, and credits are told alongside without changing an amount.
 */
interface SepaBatchBuilderProps {
  /** That clients and workers still have to pay. */
  invoices: readonly Invoice[]
  /**
   * One whose total is zero or less yields no transfer.
   */
  workerInvoices: readonly WorkerInvoice[]
  /** Invoices of workers for less than nothing. */
  credits?: readonly WorkerInvoice[]
  /** Someone else was first with an invoice or an account, or nobody knows whether the batch was made. */
  onOutdated?: () => unknown
}

/** Proposes a transfer for each invoice of a worker, for the user to select. */
export function SepaBatchBuilder({ invoices, credits, onOutdated, ...read }: SepaBatchBuilderProps) {
  const { t } = useI18n(texts)
  // The prop stays under `read`, so that the plain name means the list with accounts filled in.
  // Building from the prop instead would keep a transfer without an account until the invoices are
  // read again.
  const workerInvoices = useWithNewAccounts(read.workerInvoices)
  // With an invoice of 100 and a debt of 60, the transfer is 40 while this is on and 100 once it's
  // off.
  const [allowsDiscounting, setAllowsDiscounting] = useState(true)
  // Every input has to be in the dependencies. `t` is one of them because the descriptions that go
  // with the transfers are translated here.
  const proposals = useMemo(
    () =>
      buildSepaProposals({
        workerInvoices,
        credits,
        invoices: allowsDiscounting ? invoices : noInvoices,
        // Gives one sentence for the worker invoice, and a second after a space if `discounted`
        // holds anything. The result may still be cut: a bank takes 140 characters.
        describe: (number, discounted) =>
          [
            t('description.worker-invoice', { number }),
            ...(discounted ? [t('description.discounted-invoice', { number: discounted })] : []),
          ].join(' '),
      }),
    [workerInvoices, credits, invoices, allowsDiscounting, t],
  )
  // Two hooks are called inside this JSX, useMemo for the keys and useProposalAttributes for the
  // columns. An early return above it would change the order of hooks between renders.
  return (
    <SelectionProvider allowedKeys={useMemo(() => proposals.map(({ key }) => key), [proposals])}>
      <DataProvider records={proposals} defaultSortBy={byName} disableFilters>
        <ToolbarLayout
          toolbar={
            <ToolbarRow wrap padding={[2, 3]}>
              <ToolbarRow gap={4} grow padding={0}>
                <Toggle
                  label={t('allow-discounting.label')}
                  labelIcon="scale-balanced"
                  isChecked={allowsDiscounting}
                  onChange={setAllowsDiscounting}
                  tooltip={{
                    title: t('allow-discounting.label'),
                    label: <Markdown source={t('allow-discounting.tooltip')} />,
                  }}
                />
              </ToolbarRow>
              <ToolbarRow padding={0}>
                <SelectByDueDate proposals={proposals} />
              </ToolbarRow>
            </ToolbarRow>
          }
          actions={<SepaBatchSubmitBar proposals={proposals} onOutdated={onOutdated} />}
        >
          <DataView<SepaTransactionProposal>
            attributes={useProposalAttributes(proposals.some(hasOpenCredits))}
            table={{ showTotals: true }}
          />
        </ToolbarLayout>
      </DataProvider>
    </SelectionProvider>
  )
}

/**
 * An account that was missing is there once it has been filled in, such as in another tab. One that was there
 * stays as the user has seen it: a batch to an account that has changed isn't sent.
 */
function useWithNewAccounts(workerInvoices: readonly WorkerInvoice[]): readonly WorkerInvoice[] {
  // A changed list of workers makes the memo below run again, which is how a newly filled in
  // account reaches the proposals.
  const workers = useSyncResource('workers')
  return useMemo(() => {
    // Indexed once, so that each invoice without an account takes one lookup rather than a search
    // through the workers.
    const workersById = new Map(workers.map((worker) => [worker.id, worker]))
    // An invoice with an account is passed on as the same object, even if the store has another
    // account by now. One without, be it null or empty, is copied with the worker from the store,
    // or keeps its own worker if the store doesn't have it. The prop itself isn't changed.
    return workerInvoices.map((invoice) =>
      invoice.worker?.iban
        ? invoice
        : { ...invoice, worker: workersById.get(invoice.worker_id) ?? invoice.worker },
    )
  }, [workerInvoices, workers])
}

/**
 * The flag comes from all proposals, not from the selected ones, so the column for open credits
 * doesn't come and go while the user selects.
 */
function useProposalAttributes(showOpenCredits: boolean) {
  const { t } = useI18n(texts)
  // While the flag is off, the last entry is `false` instead of a column. The flag has to be a
  // dependency, or the column would stay as it was at first.
  return useColumns<DataViewAttribute<SepaTransactionProposal>>(
    () => [
      {
        accessor: 'payable_to_name',
        header: t('payable-to'),
        listRole: 'title',
        // The accessor is the name as text, which the default sort uses, while the cell shows the
        // worker's label.
        render: ({ row }) => <WorkerLabel worker={row.payable_to} />,
      },
      {
        accessor: 'iban',
        listRole: 'meta',
        minWidth: 280,
        list: { header: false },
        // The value is an empty string for a worker without an account. The holder's name is then
        // still filled, from the worker's own name if need be.
        render: ({ row }) => <IbanDisplay value={row.iban} accountHolder={row.iban_name} showCopyButton />,
      },
      { accessor: 'description', listRole: 'body', render: DescriptionCell, table: { fixedWidth: 320 } },
      { accessor: 'invoice_date', dataType: 'date', listRole: 'meta', table: { fixedWidth: 135 } },
      { accessor: 'due_date', dataType: 'date', listRole: 'meta', table: { fixedWidth: 135 } },
      {
        accessor: 'total_amount_including_vat',
        header: t('total-amount-including-vat'),
        dataType: 'currency',
        listRole: 'meta',
        totals: true,
        render: ({ value }) => (
          <Figures>
            <strong>{formatCurrency(Number(value))}</strong>
          </Figures>
        ),
        table: { fixedWidth: 150 },
      },
      showOpenCredits && {
        key: 'open-credits',
        header: t('open-credits.header'),
        listRole: 'meta',
        list: { hidden: (proposal) => !hasOpenCredits(proposal) },
        table: { fixedWidth: 190 },
        render: OpenCreditsCell,
      },
    ],
    [t, showOpenCredits],
  )
}
