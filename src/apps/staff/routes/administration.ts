/*
 * Describes the administration section as data: categories of pages, each with a key, a path and,
 * where needed, the records to load. Most categories are constants; those that depend on
 * self-billing are put together when buildAdministrationRoute is called. Pages of one record that
 * sit directly in a category are hidden from the menu, since a menu link has no id to fill in. A
 * record's name under `fetch` or in `as` is also the name by which titleParams reads it, so the
 * two must be renamed together.
 */
import { staffRoutes } from '@/core/routes/staffRoutes'
import { getWorkerName } from '@/core/titles/personName'
import { getContractTitle } from '@/core/titles/recordTitle'
import { bankTransactionBatchRelations } from '@/domain/finance/batchRelations'
import type { WorkerInvoice } from '@/domain/records/finance'
import { modelIcons } from '@/ui/icons/modelIcons'
import { fetchRecord, idListParameter, idParameter } from '../../routeParameters'
import type { PlannedCategory, PlannedPage } from '../../routePlan'

const { administration } = staffRoutes
/**
 * The paths of one placement, with its id left as a route parameter. The show page takes `$` and
 * its sub pages take the other paths, so they share the same parameter.
 */
const placement = administration.placements.show(idParameter())

/**
 * The show page gets its contract under two names: `contract` through syncModel, which the title
 * uses, and `apiContract` through a fetch that adds versions, invitations and actions. They are
 * separate keys, so one doesn't replace the other.
 */
const contractsRouteCategory: PlannedCategory = {
  category: 'contracts',
  pages: [
    { key: 'contracts.index', path: administration.contracts.index, icon: modelIcons.contract.icon },
    { key: 'contracts.create', path: administration.contracts.create(), icon: 'file-signature' },
    { key: 'missing-contracts', path: administration.contracts.missing, icon: 'file-slash' },
    { key: 'expiring-contracts', path: administration.contracts.expiring, icon: 'file-dashed-line' },
    { key: 'unsigned-contracts', path: administration.contracts.unsigned, icon: 'signature-slash' },
    {
      key: 'contracts.show',
      path: administration.contracts.show(idParameter()),
      icon: modelIcons.contract.icon,
      hideFromMenu: true,
      syncModel: { resource: 'contracts', as: 'contract' },
      fetch: { apiContract: fetchRecord('contracts', ['versions', 'invitations', 'actions']) },
      // The contract can be absent when the title is made; the empty string keeps getContractTitle
      // from being called without one.
      titleParams: ({ contract }) => ({ contract: contract ? getContractTitle(contract) : '' }),
    },
  ],
}

/**
 * The view page takes a list of ids where other pages take one, so a single address can show
 * several declarations together.
 */
const declarationsRouteCategory: PlannedCategory = {
  category: 'declarations',
  pages: [
    { key: 'declarable-shifts', path: administration.declarableShifts, icon: 'box-ballot' },
    { key: 'pending-approval', path: administration.approvableDeclarations, icon: 'check-to-slot' },
    { key: 'audit-declarations', path: administration.auditDeclarations, icon: 'thumbs-up' },
    { key: 'import-declarations', path: administration.importDeclarations, icon: 'file-user' },
    {
      key: 'view-declarations',
      path: administration.viewDeclarations(idListParameter),
      icon: modelIcons.declaration.icon,
      hideFromMenu: true,
    },
  ],
}

/**
 * The placement and its shifts are fetched once, on the show page. The sub pages name no records
 * of their own, so a relation that one of them needs belongs in the list up here.
 */
const placementsRouteCategory: PlannedCategory = {
  category: 'placements',
  pages: [
    { key: 'placements.index', path: administration.placements.index, icon: modelIcons.placement.icon },
    { key: 'placements.new', path: administration.placements.create(), icon: 'square-user' },
    {
      key: 'placements.show',
      path: placement.$,
      hideFromMenu: true,
      rendersSubPages: true,
      fetch: { placement: fetchRecord('placements', ['shifts']) },
      sub: [
        {
          pages: [
            { key: 'overview', path: placement.overview, icon: 'clipboard', hideSubPageTitle: true },
            { key: 'shifts', path: placement.shifts, icon: 'calendar' },
          ],
        },
        {
          category: 'as-worker',
          pages: [{ key: 'declare-shifts', path: placement.declareShifts, icon: 'calendar-plus' }],
        },
        {
          category: 'edit',
          pages: [
            { key: 'edit', path: placement.edit, icon: 'edit', scroll: true },
            { key: 'delete', path: placement.delete, icon: 'trash' },
          ],
        },
      ],
    },
  ],
}

/**
 * Single invoices and invoice batches each have an index in the menu. Creating a batch has a fixed
 * path without an id, yet is hidden as well, so it has to be reached from somewhere other than the
 * menu.
 */
const invoicesRouteCategory: PlannedCategory = {
  category: 'invoices',
  pages: [
    { key: 'invoices.index', path: administration.invoices.index, icon: modelIcons.invoice.icon },
    {
      key: 'invoices.show',
      path: administration.invoices.show(idParameter()),
      icon: modelIcons.invoice.icon,
      hideFromMenu: true,
      fetch: { invoice: fetchRecord('invoices', ['file', 'payableBy']) },
    },
    {
      key: 'invoices.batches.index',
      path: administration.invoices.batches.index,
      icon: modelIcons.invoiceBatch.icon,
    },
    {
      key: 'invoices.batches.create',
      path: administration.invoices.batches.create,
      icon: 'envelope-open-dollar',
      hideFromMenu: true,
    },
    {
      key: 'invoices.batches.show',
      path: administration.invoices.batches.show(idParameter()),
      icon: modelIcons.invoiceBatch.icon,
      hideFromMenu: true,
      fetch: { invoiceBatch: fetchRecord('invoice_batches') },
    },
  ],
}

/**
 * Stands apart from the payouts category because it is added on a condition, unlike the page of a
 * single worker invoice.
 */
const workerInvoicesIndexPage: PlannedPage = {
  key: 'worker-invoices.index',
  path: administration.workerInvoices.index,
  icon: modelIcons.workerInvoice.icon,
}

/** An invoice outlives a worker who is deleted. */
const nameSender = ({ worker, worker_id }: WorkerInvoice) =>
  worker ? getWorkerName(worker) : `#${worker_id}`

/** There without self-billing too: workers may send invoices of their own. */
const workerInvoicePage: PlannedPage = {
  key: 'worker-invoices.show',
  path: administration.workerInvoices.show(idParameter()),
  icon: modelIcons.workerInvoice.icon,
  hideFromMenu: true,
  fetch: {
    workerInvoice: fetchRecord('worker_invoices', [
      'file',
      'worker.user',
      'client',
      'location',
      'changes.byUser',
      'changes.actionLog',
      'bankTransactionBatch',
    ]),
  },
  // Both values are strings in every case. Without an invoice they are empty; an invoice whose
  // worker is gone and whose worker_id is 12 gives '#12' as the worker.
  titleParams: ({ workerInvoice }) => ({
    invoice: workerInvoice?.invoice_number ?? '',
    worker: workerInvoice ? nameSender(workerInvoice) : '',
  }),
}

/**
 * With self-billing the category has five pages, without it four: the worker invoice index drops
 * out. Spreading an empty array adds nothing, whereas a bare condition would leave `false` among
 * the pages.
 */
const buildPayoutsCategory = (offersSelfBilling: boolean): PlannedCategory => ({
  category: 'payouts',
  pages: [
    { key: 'payouts.index', path: administration.payouts.index, icon: modelIcons.payout.icon },
    {
      key: 'payouts.create',
      path: administration.payouts.create,
      icon: 'money-from-bracket',
      hideFromMenu: true,
    },
    {
      key: 'payouts.show',
      path: administration.payouts.show(idParameter()),
      icon: modelIcons.payout.icon,
      hideFromMenu: true,
      fetch: { payout: fetchRecord('payouts') },
    },
    ...(offersSelfBilling ? [workerInvoicesIndexPage] : []),
    workerInvoicePage,
  ],
})

/**
 * Part of the section under self-billing only. The relations loaded for a batch come from a list
 * in the finance domain, so a change to that list changes this request too.
 */
const bankTransactionsRouteCategory: PlannedCategory = {
  category: 'bank-transactions',
  pages: [
    {
      key: 'bank-transaction-batches.create',
      path: administration.bankTransactionBatches.create,
      icon: 'inbox-out',
    },
    {
      key: 'bank-transaction-batches.index',
      path: administration.bankTransactionBatches.index,
      icon: modelIcons.bankTransaction.icon,
    },
    {
      key: 'bank-transaction-batches.show',
      path: administration.bankTransactionBatches.show(idParameter()),
      icon: 'money-check',
      hideFromMenu: true,
      fetch: {
        bankTransactionBatch: fetchRecord('bank_transaction_batches', bankTransactionBatchRelations),
      },
    },
  ],
}

/**
 * A function, since the flag is known only when the app runs. The flag works in two places: it
 * adds the worker invoice index within payouts and the bank transactions category after it. That
 * makes six categories with self-billing and five without.
 */
export const buildAdministrationRoute = (offersSelfBilling: boolean): PlannedPage => ({
  key: 'administration',
  path: administration.index,
  icon: 'folders',
  onlyLeadsOn: true,
  sub: [
    contractsRouteCategory,
    declarationsRouteCategory,
    placementsRouteCategory,
    invoicesRouteCategory,
    buildPayoutsCategory(offersSelfBilling),
    ...(offersSelfBilling ? [bankTransactionsRouteCategory] : []),
  ],
})
