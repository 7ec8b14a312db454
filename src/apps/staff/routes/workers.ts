/*
 * Plans the workers section of the staff app: the list pages, the create page and the tabs of a
 * single worker. `buildWorkersRoute` makes the outer tree and hands its flag to
 * `buildWorkerPages`, which returns the tabs placed under `show`. Dotted keys tie pages to
 * `staffScreens`, so the `rates` tab is found as `workers.show.rates`, with categories left out of
 * the name. The `all` page shares the section's index path and names the screen `workers` itself,
 * because its own key would give `workers.all`, which has no entry.
 */
import { staffRoutes } from '@/core/routes/staffRoutes'
import { modelIcons } from '@/ui/icons/modelIcons'
import { idParameter } from '../../routeParameters'
import type { PlannedCategory, PlannedPage } from '../../routePlan'

const { workers } = staffRoutes
/**
 * Built once with a parameter pattern in place of a worker's id, so all tab paths share the same
 * placeholder. `worker.$` is the path of the worker page itself, and the other members are the
 * addresses of its tabs.
 */
const worker = workers.show(idParameter())

/**
 * Kept apart from the other tabs because it is the one category that depends on the flag. Its
 * pages resolve to `workers.show.invoices` and `workers.show.fees`.
 */
const financialPages: PlannedCategory = {
  category: 'financial',
  pages: [
    { key: 'invoices', path: worker.invoices, icon: 'file-invoice' },
    { key: 'fees', path: worker.fees, icon: modelIcons.fee.icon },
  ],
}

/**
 * The order of this array is the order of the categories. Spreading a one-item or empty array adds
 * the financial category in its place without leaving a `false` or `undefined` behind: with
 * `hasInvoices` true there are six categories, with `financial` between `administration` and
 * `as-worker`, and with false there are five. The flag is read when the function runs, so a
 * changed value needs a newly built tree.
 */
const buildWorkerPages = (hasInvoices: boolean): PlannedCategory[] => [
  {
    pages: [
      { key: 'overview', path: worker.overview, icon: 'clipboard', hideSubPageTitle: true },
      { key: 'documents', path: worker.documents, icon: 'folder' },
      { key: 'reputation', path: worker.reputation, icon: modelIcons.reputation.icon },
    ],
  },
  {
    category: 'shifts',
    pages: [
      { key: 'timetable', path: worker.timetable, icon: modelIcons.timetable.icon },
      { key: 'shifts', path: worker.shifts, icon: modelIcons.shiftsTable.icon },
      {
        key: 'declared-shifts',
        path: worker.declaredShifts,
        icon: modelIcons.declaration.icon,
        scroll: true,
      },
    ],
  },
  {
    category: 'administration',
    pages: [
      { key: 'rates', path: worker.rates, icon: modelIcons.workerRate.icon },
      { key: 'placements', path: worker.placements, icon: modelIcons.placement.icon },
      { key: 'contracts', path: worker.contracts, icon: modelIcons.contract.icon },
      { key: 'missing-contracts', path: worker.missingContracts, icon: 'signature-slash' },
    ],
  },
  ...(hasInvoices ? [financialPages] : []),
  {
    category: 'as-worker',
    pages: [
      { key: 'find-work', path: worker.findWork, icon: 'search' },
      { key: 'worker-calendar', path: worker.workerCalendar, icon: 'calendar' },
      {
        key: 'update-availability',
        path: worker.updateAvailability,
        icon: modelIcons.availability.icon,
        scroll: true,
      },
      { key: 'declare-shifts', path: worker.declareShifts, icon: 'stopwatch', scroll: true },
      { key: 'audit-declarations', path: worker.auditDeclarations, icon: 'marker', scroll: true },
    ],
  },
  {
    category: 'edit',
    pages: [
      { key: 'edit', path: worker.edit, icon: 'edit', scroll: true },
      { key: 'edit-company', path: worker.editCompanyDetails, icon: 'suitcase', scroll: true },
      { key: 'preferences', path: worker.preferences, icon: 'cog' },
      { key: 'change-password', path: worker.changePassword, icon: 'shield-keyhole', scroll: true },
      { key: 'delete', path: worker.delete, icon: 'trash' },
    ],
  },
]

/** A worker has invoices and fees when someone draws invoices up for workers. */
export const buildWorkersRoute = (hasInvoices: boolean): PlannedPage => ({
  key: 'workers',
  path: workers.index,
  icon: modelIcons.worker.icon,
  showInBottomBar: true,
  sub: [
    {
      category: 'overview',
      pages: [
        {
          key: 'all',
          path: workers.index,
          icon: modelIcons.worker.icon,
          screen: 'workers',
          hideFromMenu: true,
        },
        { key: 'new-signups', path: workers.newSignups, icon: 'chart-user' },
      ],
    },
    {
      category: 'documents',
      pages: [
        { key: 'unverified-documents', path: workers.unverifiedDocuments, icon: 'file-check' },
        { key: 'expiring-documents', path: workers.expiringDocuments, icon: 'calendar-times' },
      ],
    },
    {
      category: 'actions',
      pages: [
        { key: 'new', path: workers.create, icon: 'user-plus' },
        {
          key: 'show',
          path: worker.$,
          icon: 'pencil',
          hideFromMenu: true,
          rendersSubPages: true,
          syncModel: { resource: 'workers', as: 'worker' },
          sub: buildWorkerPages(hasInvoices),
        },
      ],
    },
  ],
})
