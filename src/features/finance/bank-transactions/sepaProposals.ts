import { groupBy } from 'es-toolkit'
import { getWorkerName } from '@/core/titles/personName'
import type { SepaTransaction } from '@/domain/actions/bankTransactions'
import { toModelClass } from '@/domain/documents/modelClass'
import type { Invoice, WorkerInvoice } from '@/domain/records/finance'
import type { Worker } from '@/domain/records/people'
import type { ApiDate, Money } from '@/domain/records/values'

/** A transfer that the user can select. */
export interface SepaTransactionProposal {
  key: string
  payable_to?: Worker
  payable_to_name: string
  /** In capitals; empty when the worker has none. */
  iban: string
  iban_name: string
  worker_invoices: WorkerInvoice[]
  invoice_date: ApiDate
  due_date: ApiDate
  /** What the worker still had to pay, set off against the transfer. */
  invoices: Invoice[]
  total_amount: Money
  vat_amount: Money
  /** What is transferred. */
  total_amount_including_vat: Money
  discounted_amount_including_vat: Money
  description: string
  /** What was paid too much earlier, and isn't set off here. */
  open_credits: readonly WorkerInvoice[]
}

type Amounts = Pick<Invoice, 'total_amount' | 'vat_amount' | 'total_amount_including_vat'>

const toCents = (amount: Money): number => Math.round(amount * 100)

/** In whole cents: sums of euros leave noise, which would make a transfer of nothing look like one. */
const sumCents = (records: readonly Amounts[], field: keyof Amounts): number =>
  records.reduce((sum, record) => sum + toCents(record[field]), 0)

/** What a bank takes. */
const longestDescription = 140

const shorten = (text: string): string =>
  text.length > longestDescription ? `${text.slice(0, longestDescription - 3)}...` : text

/** Takes out those invoices of a worker that leave something to transfer, in their order. */
function takeInvoices(open: Invoice[], cents: number): Invoice[] {
  let rest = cents
  const taken: Invoice[] = []
  for (const invoice of [...open]) {
    const left = rest - toCents(invoice.total_amount_including_vat)
    if (left <= 0) continue
    rest = left
    taken.push(invoice)
    open.splice(open.indexOf(invoice), 1)
  }
  return taken
}

/** Blanks and letters that banks can't write out say nothing: without a name they refuse the whole file. */
const isReadable = (name: string) => /[\p{Script=Latin}\p{Script=Greek}\p{Script=Cyrillic}\d]/u.test(name)

/** In capitals, as banks want it; empty without an account. */
export const readIban = (worker: Worker | undefined): string => worker?.iban?.toUpperCase() ?? ''

interface ProposalSource {
  workerInvoices: readonly WorkerInvoice[]
  /** Invoices of workers for less than nothing. */
  credits?: readonly WorkerInvoice[]
  /** That workers still have to pay; those of clients don't count. */
  invoices: readonly Invoice[]
  /** The text that a worker sees with the transfer. */
  describe: (number: string, discountedNumbers: string) => string
}

/** A transfer for each invoice of a worker, less what the same worker has to pay. */
export function buildSepaProposals({
  workerInvoices,
  credits = [],
  invoices,
  describe,
}: ProposalSource): SepaTransactionProposal[] {
  const ofWorkers = invoices.filter(({ payable_by_type }) => payable_by_type === toModelClass('Worker'))
  const openByWorker = groupBy(ofWorkers, ({ payable_by_id }) => payable_by_id)
  const creditsByWorker = groupBy(credits, ({ worker_id }) => worker_id)
  return workerInvoices.flatMap((workerInvoice) => {
    const { id, worker, worker_id, invoice_number, invoice_date, due_date } = workerInvoice
    const cents = toCents(workerInvoice.total_amount_including_vat)
    if (cents <= 0) return []
    const discounts = takeInvoices(openByWorker[worker_id] ?? [], cents)
    const readRest = (field: keyof Amounts) =>
      (toCents(workerInvoice[field]) - sumCents(discounts, field)) / 100
    const name = getWorkerName(worker ?? { id: worker_id })
    const holder = worker?.iban_account_holder?.trim() ?? ''
    return {
      key: `worker-invoice-${id}`,
      payable_to: worker,
      payable_to_name: name,
      iban: readIban(worker),
      iban_name: isReadable(holder) ? holder : name,
      worker_invoices: [workerInvoice],
      invoice_date,
      due_date,
      invoices: discounts,
      total_amount: readRest('total_amount'),
      vat_amount: readRest('vat_amount'),
      total_amount_including_vat: readRest('total_amount_including_vat'),
      discounted_amount_including_vat: sumCents(discounts, 'total_amount_including_vat') / 100,
      description: shorten(
        describe(invoice_number, discounts.map((discount) => discount.invoice_number).join(', ')),
      ),
      open_credits: creditsByWorker[worker_id] ?? [],
    }
  })
}

export const sumTransfers = (proposals: readonly SepaTransactionProposal[]): Money =>
  sumCents(proposals, 'total_amount_including_vat') / 100

export const hasOpenCredits = ({ open_credits }: SepaTransactionProposal): boolean => open_credits.length > 0

/** What workers have to pay back in all; each credit counts once, however many transfers its worker gets. */
export function sumOpenCredits(proposals: readonly SepaTransactionProposal[]): Money {
  const credits = new Set(proposals.flatMap(({ open_credits }) => open_credits))
  return -sumCents([...credits], 'total_amount_including_vat') / 100
}

export const toSepaTransaction = (proposal: SepaTransactionProposal): SepaTransaction => ({
  iban: proposal.iban,
  iban_name: proposal.iban_name,
  description: proposal.description,
  invoice_ids: proposal.invoices.map(({ id }) => id),
  worker_invoice_ids: proposal.worker_invoices.map(({ id }) => id),
  amount: proposal.total_amount_including_vat,
})
