import { ClientsSubMenu } from '@/features/people/clients/ClientsSubMenu'
import { WorkersSubMenu } from '@/features/people/workers/WorkersSubMenu'
import { PoolsSubMenu } from '@/features/planning/pools/PoolsSubMenu'
import { JobsSubMenu } from '@/features/shifts/jobs/JobsSubMenu'
import { ShiftsSubMenu } from '@/features/shifts/table/ShiftsSubMenu'
import { ReportsSubMenu } from '@/features/tools/reports/ReportsSubMenu'
import { accountScreens } from '../account/screens'
import { type AppScreens, onDemand } from '../routePlan'

/** A page shows up in menus and gets its route once its screen stands here. */
export const staffScreens: AppScreens = {
  pages: {
    ...accountScreens,
    'portal-address': onDemand(() => import('./PortalAddressPage'), 'PortalAddressPage'),
    'my-profile.biometrics': onDemand(() => import('../account/profile/ProfilePages'), 'BiometricsPage'),
    'administration.contracts.index': onDemand(
      () => import('@/blocks/contracts/ContractsIndexPage'),
      'ContractsIndexPage',
    ),
    'administration.contracts.create': onDemand(
      () => import('@/features/hours-contracts/contracts/form/ContractCreatePage'),
      'ContractCreatePage',
    ),
    'administration.contracts.show': onDemand(
      () => import('@/features/hours-contracts/contracts/details/ContractDetailsPage'),
      'ContractDetailsPage',
    ),
    'administration.missing-contracts': onDemand(
      () => import('@/features/hours-contracts/contracts/MissingContractsPage'),
      'MissingContractsPage',
    ),
    'administration.expiring-contracts': onDemand(
      () => import('@/features/hours-contracts/contracts/ExpiringContractsPage'),
      'ExpiringContractsPage',
    ),
    'administration.unsigned-contracts': onDemand(
      () => import('@/features/hours-contracts/contracts/UnsignedContractsPage'),
      'UnsignedContractsPage',
    ),
    'administration.invoices.batches.index': onDemand(
      () => import('@/features/finance/invoice-batches/InvoiceBatchesIndexPage'),
      'InvoiceBatchesIndexPage',
    ),
    'administration.invoices.batches.create': onDemand(
      () => import('@/features/finance/invoice-batches/CreateInvoiceBatchPage'),
      'CreateInvoiceBatchPage',
    ),
    'administration.invoices.batches.show': onDemand(
      () => import('@/features/finance/invoice-batches/InvoiceBatchPage'),
      'InvoiceBatchPage',
    ),
    'administration.payouts.index': onDemand(
      () => import('@/features/finance/payouts/PayoutsIndexPage'),
      'PayoutsIndexPage',
    ),
    'administration.payouts.create': onDemand(
      () => import('@/features/finance/payouts/CreatePayoutPage'),
      'CreatePayoutPage',
    ),
    'administration.payouts.show': onDemand(
      () => import('@/features/finance/payouts/PayoutPage'),
      'PayoutPage',
    ),
    'administration.bank-transaction-batches.create': onDemand(
      () => import('@/features/finance/bank-transactions/CreateSepaBatchPage'),
      'CreateSepaBatchPage',
    ),
    'administration.bank-transaction-batches.index': onDemand(
      () => import('@/features/finance/bank-transactions/BankTransactionBatchesPage'),
      'BankTransactionBatchesPage',
    ),
    'administration.bank-transaction-batches.show': onDemand(
      () => import('@/features/finance/bank-transactions/BankTransactionBatchPage'),
      'BankTransactionBatchPage',
    ),
    clients: onDemand(() => import('@/features/people/clients/ClientsIndexPage'), 'ClientsIndexPage'),
    'clients.new': onDemand(() => import('@/features/people/clients/CreateClientPage'), 'CreateClientPage'),
    'clients.new-signups': onDemand(
      () => import('@/features/people/clients/NewClientSignupsPage'),
      'NewClientSignupsPage',
    ),
    'clients.show': onDemand(() => import('@/features/people/clients/ClientPage'), 'ClientPage'),
    'clients.show.overview': onDemand(
      () => import('@/features/people/clients/overview/ClientOverviewPage'),
      'ClientOverviewPage',
    ),
    'clients.show.documents': onDemand(
      () => import('@/features/people/clients/tabs/ClientDocumentsPage'),
      'ClientDocumentsPage',
    ),
    'clients.show.favorite-workers': onDemand(
      () => import('@/features/people/clients/tabs/ClientFavoritesPage'),
      'ClientFavoritesPage',
    ),
    'clients.show.blacklisted-workers': onDemand(
      () => import('@/features/people/clients/tabs/ClientBlacklistPage'),
      'ClientBlacklistPage',
    ),
    'clients.show.edit': onDemand(() => import('@/features/people/clients/EditClientPage'), 'EditClientPage'),
    'clients.show.contacts': onDemand(
      () => import('@/features/people/contacts/ClientContactsTab'),
      'ClientContactsTab',
    ),
    'clients.new-contact': onDemand(
      () => import('@/features/people/contacts/CreateClientContactPage'),
      'CreateClientContactPage',
    ),
    'clients.contacts.edit': onDemand(
      () => import('@/features/people/contacts/EditClientContactPage'),
      'EditClientContactPage',
    ),
    'clients.all-client-contacts': onDemand(
      () => import('@/features/people/contacts/AllClientContactsPage'),
      'AllClientContactsPage',
    ),
    administration: onDemand(() => import('./WorkInProgressPage'), 'WorkInProgressPage'),
    'administration.declarable-shifts': onDemand(
      () => import('@/features/hours-contracts/declarations/DeclarationPages'),
      'DeclarableShiftsPage',
    ),
    'administration.pending-approval': onDemand(
      () => import('@/features/hours-contracts/declarations/DeclarationPages'),
      'ApprovableDeclarationsPage',
    ),
    'administration.audit-declarations': onDemand(
      () => import('@/features/hours-contracts/declarations/DeclarationPages'),
      'AuditDeclarationsPage',
    ),
    'administration.import-declarations': onDemand(
      () => import('@/features/hours-contracts/declarations/import/ImportDeclarationsPage'),
      'ImportDeclarationsPage',
    ),
    'administration.view-declarations': onDemand(
      () => import('@/features/hours-contracts/declarations/DeclarationPages'),
      'ViewDeclarationsPage',
    ),
    'administration.invoices.index': onDemand(
      () => import('@/features/finance/invoices/InvoicesIndexPage'),
      'InvoicesIndexPage',
    ),
    'administration.invoices.show': onDemand(
      () => import('@/features/finance/invoices/InvoicePage'),
      'InvoicePage',
    ),
    'administration.worker-invoices.index': onDemand(
      () => import('@/features/finance/worker-invoices/WorkerInvoicesIndexPage'),
      'WorkerInvoicesIndexPage',
    ),
    'administration.worker-invoices.show': onDemand(
      () => import('@/features/finance/worker-invoices/WorkerInvoicePage'),
      'WorkerInvoicePage',
    ),
    'clients.show.fees': onDemand(() => import('@/features/finance/fees/FeesTab'), 'FeesTab'),
    'workers.show.fees': onDemand(() => import('@/features/finance/fees/FeesTab'), 'FeesTab'),
    'workers.show.invoices': onDemand(
      () => import('@/features/people/workers/tabs/WorkerInvoicesTab'),
      'WorkerInvoicesTab',
    ),
    'clients.show.declarable-shifts': onDemand(
      () => import('@/features/hours-contracts/declarations/DeclarationPages'),
      'ClientDeclarableShiftsTab',
    ),
    'clients.show.audit-declarations': onDemand(
      () => import('@/features/hours-contracts/declarations/DeclarationPages'),
      'ClientAuditTab',
    ),
    'clients.locations.show.declarable-shifts': onDemand(
      () => import('@/features/hours-contracts/declarations/DeclarationPages'),
      'LocationDeclarableShiftsTab',
    ),
    'clients.locations.show.audit-declarations': onDemand(
      () => import('@/features/hours-contracts/declarations/DeclarationPages'),
      'LocationAuditTab',
    ),
    'workers.show.find-work': onDemand(() => import('./workers/WorkerFindWorkTab'), 'WorkerFindWorkTab'),
    'workers.show.worker-calendar': onDemand(
      () => import('./workers/WorkerCalendarTab'),
      'WorkerCalendarTab',
    ),
    'workers.show.update-availability': onDemand(
      () => import('./workers/WorkerAvailabilityUpdateTab'),
      'WorkerAvailabilityUpdateTab',
    ),
    'workers.show.declare-shifts': onDemand(
      () => import('@/blocks/declarations/declared/DeclareShiftsForWorker'),
      'DeclareShiftsForWorker',
    ),
    'workers.show.declared-shifts': onDemand(
      () => import('@/blocks/declarations/declared/DeclaredShiftsByMonth'),
      'DeclaredShiftsByMonth',
    ),
    'clients.locations.show.declared-shifts': onDemand(
      () => import('@/blocks/declarations/declared/DeclaredShiftsByMonth'),
      'DeclaredShiftsByMonth',
    ),
    'workers.show.audit-declarations': onDemand(
      () => import('@/features/hours-contracts/declarations/DeclarationPages'),
      'WorkerAuditTab',
    ),
    dashboard: onDemand(() => import('@/features/dashboard/StaffDashboardPage'), 'StaffDashboardPage'),
    'dashboard.new-tab': onDemand(() => import('./NewTabPage'), 'NewTabPage'),
    'clients.new-location': onDemand(
      () => import('@/features/people/locations/CreateLocationPage'),
      'CreateLocationPage',
    ),
    'clients.all-locations': onDemand(
      () => import('@/features/people/locations/AllLocationsPage'),
      'AllLocationsPage',
    ),
    'clients.locations.show': onDemand(
      () => import('@/features/people/locations/LocationShowPage'),
      'LocationShowPage',
    ),
    'clients.locations.show.overview': onDemand(
      () => import('@/features/people/locations/tabs/LocationOverviewTab'),
      'LocationOverviewTab',
    ),
    'clients.locations.show.contacts': onDemand(
      () => import('@/features/people/locations/tabs/LocationContactsTab'),
      'LocationContactsTab',
    ),
    'clients.locations.show.documents': onDemand(
      () => import('@/features/people/locations/tabs/LocationDocumentsTab'),
      'LocationDocumentsTab',
    ),
    'clients.locations.show.reputation': onDemand(
      () => import('@/features/people/locations/tabs/LocationReputationTab'),
      'LocationReputationTab',
    ),
    'clients.locations.show.planning': onDemand(
      () => import('./locations/LocationPlanningTab'),
      'LocationPlanningTab',
    ),
    'clients.locations.show.timetable': onDemand(
      () => import('@/features/people/locations/tabs/LocationTimetableTab'),
      'LocationTimetableTab',
    ),
    'clients.locations.show.shifts': onDemand(
      () => import('@/features/people/locations/tabs/LocationShiftsTab'),
      'LocationShiftsTab',
    ),
    'clients.locations.show.jobs': onDemand(
      () => import('@/features/people/locations/tabs/LocationJobsTab'),
      'LocationJobsTab',
    ),
    'clients.locations.show.favorite-workers': onDemand(
      () => import('@/features/people/locations/tabs/LocationFavoritesTab'),
      'LocationFavoritesTab',
    ),
    'clients.locations.show.blacklisted-workers': onDemand(
      () => import('@/features/people/locations/tabs/LocationBlacklistTab'),
      'LocationBlacklistTab',
    ),
    'clients.locations.show.relationships': onDemand(
      () => import('@/features/people/locations/tabs/LocationRelationshipsTab'),
      'LocationRelationshipsTab',
    ),
    'clients.locations.show.invoices': onDemand(
      () => import('@/features/people/locations/tabs/LocationInvoicesTab'),
      'LocationInvoicesTab',
    ),
    'clients.locations.show.edit': onDemand(
      () => import('@/features/people/locations/EditLocationForm'),
      'EditLocationForm',
    ),
    'clients.locations.show.contracts': onDemand(
      () => import('@/blocks/contracts/ContractsTable'),
      'ContractsTable',
    ),
    'clients.locations.show.missing-contracts': onDemand(
      () => import('@/blocks/contracts/missing/MissingContracts'),
      'MissingContracts',
    ),
    'clients.locations.show.delete': onDemand(
      () => import('@/features/people/locations/DeleteLocationPage'),
      'DeleteLocationPage',
    ),
    'clients.show.locations': onDemand(
      () => import('@/features/people/clients/tabs/ClientLocationsTab'),
      'ClientLocationsTab',
    ),
    'clients.show.timetable': onDemand(
      () => import('@/features/people/clients/tabs/ClientTimetableTab'),
      'ClientTimetableTab',
    ),
    'clients.show.shifts': onDemand(
      () => import('@/features/people/clients/tabs/ClientShiftsTab'),
      'ClientShiftsTab',
    ),
    'clients.show.jobs': onDemand(
      () => import('@/features/people/clients/tabs/ClientJobsTab'),
      'ClientJobsTab',
    ),
    'clients.show.relationships': onDemand(
      () => import('@/features/people/clients/tabs/ClientRelationshipsTab'),
      'ClientRelationshipsTab',
    ),
    'clients.show.invoices': onDemand(
      () => import('@/features/people/clients/tabs/ClientInvoicesTab'),
      'ClientInvoicesTab',
    ),
    'clients.show.contracts': onDemand(() => import('@/blocks/contracts/ContractsTable'), 'ContractsTable'),
    'clients.show.missing-contracts': onDemand(
      () => import('@/blocks/contracts/missing/MissingContracts'),
      'MissingContracts',
    ),
    'clients.show.delete': onDemand(
      () => import('@/features/people/clients/DeleteClientPage'),
      'DeleteClientPage',
    ),
    'administration.placements.index': onDemand(
      () => import('@/features/finance/placements/PlacementsIndexPage'),
      'PlacementsIndexPage',
    ),
    'administration.placements.new': onDemand(
      () => import('@/features/finance/placements/CreatePlacementPage'),
      'CreatePlacementPage',
    ),
    'administration.placements.show': onDemand(
      () => import('@/features/finance/placements/PlacementPage'),
      'PlacementPage',
    ),
    'administration.placements.show.overview': onDemand(
      () => import('@/features/finance/placements/PlacementTabs'),
      'PlacementOverviewTab',
    ),
    'administration.placements.show.shifts': onDemand(
      () => import('@/features/finance/placements/PlacementTabs'),
      'PlacementShiftsTab',
    ),
    'administration.placements.show.declare-shifts': onDemand(
      () => import('@/features/finance/placements/PlacementTabs'),
      'PlacementDeclareTab',
    ),
    'administration.placements.show.edit': onDemand(
      () => import('@/features/finance/placements/PlacementTabs'),
      'PlacementEditTab',
    ),
    'administration.placements.show.delete': onDemand(
      () => import('@/features/finance/placements/PlacementTabs'),
      'PlacementDeleteTab',
    ),
    'clients.show.rates': onDemand(
      () => import('@/features/people/clients/tabs/ClientRatesTab'),
      'ClientRatesTab',
    ),
    'workers.show.rates': onDemand(
      () => import('@/features/people/workers/tabs/WorkerRatesPage'),
      'WorkerRatesPage',
    ),
    'clients.show.placements': onDemand(
      () => import('@/features/people/clients/tabs/ClientPlacementsTab'),
      'ClientPlacementsTab',
    ),
    'clients.locations.show.placements': onDemand(
      () => import('@/features/people/locations/tabs/LocationPlacementsTab'),
      'LocationPlacementsTab',
    ),
    jobs: onDemand(() => import('@/features/shifts/jobs/JobsIndexPage'), 'JobsIndexPage'),
    'jobs.create': onDemand(() => import('@/features/shifts/jobs/CreateJobPage'), 'CreateJobPage'),
    'jobs.show': onDemand(() => import('@/features/shifts/jobs/JobPage'), 'JobPage'),
    'jobs.show.overview': onDemand(() => import('@/features/shifts/jobs/JobDetailsPage'), 'JobDetailsPage'),
    'jobs.show.timetable': onDemand(
      () => import('@/features/shifts/jobs/JobTimetablePage'),
      'JobTimetablePage',
    ),
    'jobs.show.shifts': onDemand(() => import('@/features/shifts/jobs/JobShiftsPage'), 'JobShiftsPage'),
    'jobs.show.edit': onDemand(() => import('@/features/shifts/jobs/EditJobPage'), 'EditJobPage'),
    'jobs.show.archive': onDemand(() => import('@/features/shifts/jobs/ArchiveJobPage'), 'ArchiveJobPage'),
    'jobs.show.delete': onDemand(() => import('@/features/shifts/jobs/DeleteJobPage'), 'DeleteJobPage'),
    pools: onDemand(() => import('@/features/planning/pools/PoolsIndexPage'), 'PoolsIndexPage'),
    'pools.all': onDemand(() => import('@/features/planning/pools/PoolsTablePage'), 'PoolsTablePage'),
    'pools.new': onDemand(() => import('@/features/planning/pools/CreatePoolPage'), 'CreatePoolPage'),
    'pools.planning': onDemand(
      () => import('@/features/planning/pools/PoolPlanningPage'),
      'PoolPlanningPage',
    ),
    'pools.roster': onDemand(() => import('@/features/planning/pools/PoolRosterPage'), 'PoolRosterPage'),
    'pools.show': onDemand(() => import('@/features/planning/pools/PoolPage'), 'PoolPage'),
    'pools.show.overview': onDemand(
      () => import('@/features/planning/pools/PoolOverviewPage'),
      'PoolOverviewPage',
    ),
    'pools.show.workers': onDemand(
      () => import('@/features/planning/pools/PoolWorkersPage'),
      'PoolWorkersPage',
    ),
    'pools.show.shifts': onDemand(() => import('@/features/planning/pools/PoolShiftsPage'), 'PoolShiftsPage'),
    'pools.show.edit': onDemand(() => import('@/features/planning/pools/EditPoolPage'), 'EditPoolPage'),
    'pools.show.delete': onDemand(() => import('@/features/planning/pools/DeletePoolPage'), 'DeletePoolPage'),
    reports: onDemand(
      () => import('@/features/tools/reports/ReportConfigurationsTable'),
      'ReportConfigurationsTable',
    ),
    'reports.generate': onDemand(
      () => import('@/features/tools/reports/GenerateReportPage'),
      'GenerateReportPage',
    ),
    'shifts.open-shifts': onDemand(
      () => import('@/features/shifts/open-shifts/OpenShiftsPage'),
      'OpenShiftsPage',
    ),
    'shifts.book': onDemand(
      () => import('@/features/planning/booking/CreateBookingsPage'),
      'CreateBookingsPage',
    ),
    'shifts.planning': onDemand(
      () => import('@/features/planning/board/LocationPlanningPage'),
      'LocationPlanningPage',
    ),
    'shifts.booking-confirmation': onDemand(
      () => import('@/features/shifts/BookingConfirmationPage'),
      'BookingConfirmationPage',
    ),
    'shifts.inspect': onDemand(
      () => import('@/features/shifts/inspector/ShiftInspectPage'),
      'ShiftInspectPage',
    ),
    'shifts.create': onDemand(() => import('@/features/shifts/create/CreateShiftsPage'), 'CreateShiftsPage'),
    'shifts.edit': onDemand(() => import('@/features/shifts/edit/EditShiftsPage'), 'EditShiftsPage'),
    'shifts.edit-declarations': onDemand(
      () => import('@/features/shifts/declarations/EditShiftDeclarationsPage'),
      'EditShiftDeclarationsPage',
    ),
    'shifts.cancel': onDemand(() => import('@/features/shifts/cancel/CancelShiftsPage'), 'CancelShiftsPage'),
    'shifts.import': onDemand(() => import('@/features/shifts/import/ShiftImportPage'), 'ShiftImportPage'),
    'shifts.create-and-book': onDemand(
      () => import('./create-and-book/CreateAndBookPage'),
      'CreateAndBookPage',
    ),
    'shifts.shift-alerts': onDemand(
      () => import('@/features/planning/alerts/ShiftAlertsIndexPage'),
      'ShiftAlertsIndexPage',
    ),
    'shifts.shift-alerts.create': onDemand(
      () => import('@/features/planning/alerts/create/CreateShiftAlertPage'),
      'CreateShiftAlertPage',
    ),
    'shifts.shift-alerts.show': onDemand(
      () => import('@/features/planning/alerts/ShiftAlertPage'),
      'ShiftAlertPage',
    ),
    'shifts.overview': onDemand(() => import('@/features/shifts/table/ShiftsTablePage'), 'ShiftsTablePage'),
    'shifts.timetable': onDemand(
      () => import('@/features/shifts/ShiftsTimetablePage'),
      'ShiftsTimetablePage',
    ),
    workers: onDemand(() => import('@/features/people/workers/WorkersIndexPage'), 'WorkersIndexPage'),
    'workers.new': onDemand(() => import('@/features/people/workers/CreateWorkerPage'), 'CreateWorkerPage'),
    'workers.new-signups': onDemand(
      () => import('@/features/people/workers/NewWorkerSignupsPage'),
      'NewWorkerSignupsPage',
    ),
    'workers.unverified-documents': onDemand(
      () => import('@/features/people/workers/UnverifiedWorkerDocumentsPage'),
      'UnverifiedWorkerDocumentsPage',
    ),
    'workers.expiring-documents': onDemand(
      () => import('@/features/people/workers/ExpiringWorkerDocumentsPage'),
      'ExpiringWorkerDocumentsPage',
    ),
    'workers.show': onDemand(() => import('@/features/people/workers/WorkerPage'), 'WorkerPage'),
    'workers.show.overview': onDemand(
      () => import('@/features/people/workers/overview/WorkerOverviewPage'),
      'WorkerOverviewPage',
    ),
    'workers.show.documents': onDemand(
      () => import('@/features/people/workers/tabs/WorkerDocumentsPage'),
      'WorkerDocumentsPage',
    ),
    'workers.show.reputation': onDemand(
      () => import('@/features/people/workers/tabs/WorkerReputationPage'),
      'WorkerReputationPage',
    ),
    'workers.show.timetable': onDemand(
      () => import('@/features/people/workers/tabs/WorkerTimetablePage'),
      'WorkerTimetablePage',
    ),
    'workers.show.shifts': onDemand(
      () => import('@/features/people/workers/tabs/WorkerShiftsPage'),
      'WorkerShiftsPage',
    ),
    'workers.show.placements': onDemand(
      () => import('@/features/people/workers/tabs/WorkerPlacementsPage'),
      'WorkerPlacementsPage',
    ),
    'workers.show.edit': onDemand(
      () => import('@/features/people/workers/tabs/WorkerProfilePages'),
      'EditWorkerPage',
    ),
    'workers.show.edit-company': onDemand(
      () => import('@/features/people/workers/tabs/WorkerProfilePages'),
      'WorkerCompanyPage',
    ),
    'workers.show.change-password': onDemand(
      () => import('@/features/people/workers/tabs/WorkerProfilePages'),
      'WorkerPasswordPage',
    ),
    'workers.show.preferences': onDemand(
      () => import('@/blocks/worker-edit/WorkerPreferencesForm'),
      'WorkerPreferencesForm',
    ),
    'workers.show.contracts': onDemand(() => import('@/blocks/contracts/ContractsTable'), 'ContractsTable'),
    'workers.show.missing-contracts': onDemand(
      () => import('@/blocks/contracts/missing/MissingContracts'),
      'MissingContracts',
    ),
    'workers.show.delete': onDemand(
      () => import('@/features/people/workers/DeleteWorkerPage'),
      'DeleteWorkerPage',
    ),
    'settings.message_configurations': onDemand(
      () => import('@/features/settings/events/MessageConfigurationsIndexPage'),
      'MessageConfigurationsIndexPage',
    ),
    'settings.message_configurations.create': onDemand(
      () => import('@/features/settings/messages/MessageConfigurationPages'),
      'MessageConfigurationCreatePage',
    ),
    'settings.message_configurations.edit': onDemand(
      () => import('@/features/settings/messages/MessageConfigurationPages'),
      'MessageConfigurationEditPage',
    ),
    'settings.message-log': onDemand(
      () => import('@/features/settings/message-log/MessageLogPage'),
      'MessageLogPage',
    ),
    'settings.message-log.show': onDemand(
      () => import('@/features/settings/message-log/SentMessagePage'),
      'SentMessagePage',
    ),
    'settings.action-log': onDemand(
      () => import('@/features/settings/action-log/ActionLogIndexPage'),
      'ActionLogIndexPage',
    ),
    'settings.action-log.show': onDemand(
      () => import('@/features/settings/action-log/ActionLogEntryPage'),
      'ActionLogEntryPage',
    ),
    'settings.report-configurations': onDemand(
      () => import('@/features/settings/report-configurations/ReportConfigurationPages'),
      'ReportConfigurationsListPage',
    ),
    'settings.report-configurations.create': onDemand(
      () => import('@/features/settings/report-configurations/ReportConfigurationPages'),
      'ReportConfigurationCreatePage',
    ),
    'settings.report-configurations.edit': onDemand(
      () => import('@/features/settings/report-configurations/ReportConfigurationPages'),
      'ReportConfigurationEditPage',
    ),
    'settings.users': onDemand(() => import('@/features/settings/users/UsersIndexPage'), 'UsersIndexPage'),
    'settings.users.edit': onDemand(
      () => import('@/features/settings/users/UserDetailsPage'),
      'UserDetailsPage',
    ),
    'settings.staff-users': onDemand(
      () => import('@/features/settings/users/StaffUsersIndexPage'),
      'StaffUsersIndexPage',
    ),
    'settings.staff-users.create': onDemand(
      () => import('@/features/settings/users/StaffUserForm'),
      'StaffUserForm',
    ),
    'settings.staff-users.edit': onDemand(
      () => import('@/features/settings/users/StaffUserForm'),
      'StaffUserForm',
    ),
    'settings.flow-configurations': onDemand(
      () => import('@/features/settings/flow/FlowConfigurationsListPage'),
      'FlowConfigurationsListPage',
    ),
    'settings.flow-configurations.create': onDemand(
      () => import('@/features/settings/flow/FlowConfigurationForm'),
      'FlowConfigurationPage',
    ),
    'settings.flow-configurations.edit': onDemand(
      () => import('@/features/settings/flow/FlowConfigurationForm'),
      'FlowConfigurationPage',
    ),
    'settings.signup-flows': onDemand(() => import('./signup-flows/SignupFlowPages'), 'SignupFlowsIndexPage'),
    'settings.signup-flows.create': onDemand(
      () => import('./signup-flows/SignupFlowPages'),
      'SignupFlowCreatePage',
    ),
    'settings.signup-flows.edit': onDemand(
      () => import('./signup-flows/SignupFlowPages'),
      'SignupFlowEditPage',
    ),
    'settings.subscription': onDemand(
      () => import('@/features/settings/subscription/SubscriptionPage'),
      'SubscriptionPage',
    ),
    'settings.scheduled-actions': onDemand(
      () => import('@/features/settings/scheduled-actions/ScheduledActionsIndexPage'),
      'ScheduledActionsIndexPage',
    ),
    'settings.scheduled-actions.create': onDemand(
      () => import('@/features/settings/scheduled-actions/ScheduledActionPages'),
      'ScheduledActionCreatePage',
    ),
    'settings.scheduled-actions.edit': onDemand(
      () => import('@/features/settings/scheduled-actions/ScheduledActionPages'),
      'ScheduledActionEditPage',
    ),
    'settings.attributes': onDemand(
      () => import('@/features/settings/attributes/AttributeConfigurationsList'),
      'AttributeConfigurationsList',
    ),
    'settings.attributes.edit': onDemand(
      () => import('@/features/settings/attributes/AttributeConfigurationEditPage'),
      'AttributeConfigurationEditPage',
    ),
    'settings.roles': onDemand(() => import('@/features/settings/roles/RolesIndexPage'), 'RolesIndexPage'),
    'settings.roles.create': onDemand(() => import('@/features/settings/roles/RolePages'), 'RoleCreatePage'),
    'settings.roles.edit': onDemand(() => import('@/features/settings/roles/RolePages'), 'RoleEditPage'),
    'settings.shift-type-collections': onDemand(
      () => import('@/features/settings/shift-type-sets/ShiftTypeSetPages'),
      'ShiftTypeSetsIndexPage',
    ),
    'settings.shift-type-collections.create': onDemand(
      () => import('@/features/settings/shift-type-sets/ShiftTypeSetPages'),
      'ShiftTypeSetCreatePage',
    ),
    'settings.shift-type-collections.edit': onDemand(
      () => import('@/features/settings/shift-type-sets/ShiftTypeSetPages'),
      'ShiftTypeSetEditPage',
    ),
    'settings.salary-houses': onDemand(
      () => import('@/features/finance/salary-houses/SalaryHousesListPage'),
      'SalaryHousesListPage',
    ),
    'settings.salary-houses.create': onDemand(
      () => import('@/features/finance/salary-houses/SalaryHouseCreatePage'),
      'SalaryHouseCreatePage',
    ),
    'settings.salary-houses.edit': onDemand(
      () => import('@/features/finance/salary-houses/SalaryHouseEditPage'),
      'SalaryHouseEditPage',
    ),
    'settings.margin-formulas': onDemand(
      () => import('@/features/finance/settings/margin-formulas/MarginFormulasListPage'),
      'MarginFormulasListPage',
    ),
    'settings.margin-formulas.create': onDemand(
      () => import('@/features/finance/settings/margin-formulas/MarginFormulaCreatePage'),
      'MarginFormulaCreatePage',
    ),
    'settings.margin-formulas.edit': onDemand(
      () => import('@/features/finance/settings/margin-formulas/MarginFormulaEditPage'),
      'MarginFormulaEditPage',
    ),
    'settings.payout-methods': onDemand(
      () => import('@/features/finance/settings/payout-methods/PayoutMethodsListPage'),
      'PayoutMethodsListPage',
    ),
    'settings.payout-methods.create': onDemand(
      () => import('@/features/finance/settings/payout-methods/PayoutMethodCreatePage'),
      'PayoutMethodCreatePage',
    ),
    'settings.payout-methods.edit': onDemand(
      () => import('@/features/finance/settings/payout-methods/PayoutMethodEditPage'),
      'PayoutMethodEditPage',
    ),
    settings: onDemand(() => import('./WorkInProgressPage'), 'WorkInProgressPage'),
    'settings.tenant-settings': onDemand(
      () => import('@/features/settings/tenant/TenantSettingsIndexPage'),
      'TenantSettingsIndexPage',
    ),
    'settings.tenant-settings.edit': onDemand(
      () => import('@/features/settings/tenant/TenantSettingEditPage'),
      'TenantSettingEditPage',
    ),
    'settings.contract-types': onDemand(
      () => import('@/features/settings/contract-types/ContractTypesList'),
      'ContractTypesList',
    ),
    'settings.contract-types.create': onDemand(
      () => import('@/features/settings/contract-types/ContractTypePages'),
      'ContractTypeCreatePage',
    ),
    'settings.contract-types.edit': onDemand(
      () => import('@/features/settings/contract-types/ContractTypePages'),
      'ContractTypeEditPage',
    ),
    'settings.document-types': onDemand(
      () => import('@/features/settings/document-types/DocumentTypePages'),
      'DocumentTypesListPage',
    ),
    'settings.document-types.create': onDemand(
      () => import('@/features/settings/document-types/DocumentTypePages'),
      'DocumentTypeCreatePage',
    ),
    'settings.document-types.edit': onDemand(
      () => import('@/features/settings/document-types/DocumentTypePages'),
      'DocumentTypeEditPage',
    ),
    'settings.placement-types': onDemand(
      () => import('@/features/settings/placement-types/PlacementTypePages'),
      'PlacementTypesListPage',
    ),
    'settings.placement-types.create': onDemand(
      () => import('@/features/settings/placement-types/PlacementTypePages'),
      'PlacementTypeCreatePage',
    ),
    'settings.placement-types.edit': onDemand(
      () => import('@/features/settings/placement-types/PlacementTypePages'),
      'PlacementTypeEditPage',
    ),
    'settings.signing-methods': onDemand(
      () => import('@/features/settings/signing-methods/SigningMethodPages'),
      'SigningMethodsListPage',
    ),
    'settings.signing-methods.create': onDemand(
      () => import('@/features/settings/signing-methods/SigningMethodPages'),
      'SigningMethodCreatePage',
    ),
    'settings.signing-methods.edit': onDemand(
      () => import('@/features/settings/signing-methods/SigningMethodPages'),
      'SigningMethodEditPage',
    ),
    'settings.cost-components': onDemand(
      () => import('@/features/finance/settings/cost-components/CostComponentsListPage'),
      'CostComponentsListPage',
    ),
    'settings.cost-components.create': onDemand(
      () => import('@/features/finance/settings/cost-components/CostComponentCreatePage'),
      'CostComponentCreatePage',
    ),
    'settings.cost-components.edit': onDemand(
      () => import('@/features/finance/settings/cost-components/CostComponentEditPage'),
      'CostComponentEditPage',
    ),
    'settings.invoice-methods': onDemand(
      () => import('@/features/finance/settings/invoice-methods/InvoiceMethodsListPage'),
      'InvoiceMethodsListPage',
    ),
    'settings.invoice-methods.create': onDemand(
      () => import('@/features/finance/settings/invoice-methods/InvoiceMethodCreatePage'),
      'InvoiceMethodCreatePage',
    ),
    'settings.invoice-methods.edit': onDemand(
      () => import('@/features/finance/settings/invoice-methods/InvoiceMethodEditPage'),
      'InvoiceMethodEditPage',
    ),
  },
  subMenus: {
    clients: ClientsSubMenu,
    jobs: JobsSubMenu,
    pools: PoolsSubMenu,
    reports: ReportsSubMenu,
    shifts: ShiftsSubMenu,
    workers: WorkersSubMenu,
  },
}
