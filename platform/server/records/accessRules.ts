import type { PlatformRecord } from '@/core/store/record'
import type { RecordId } from '@/domain/records/values'
import type { TableName, TableRecords } from '../../tables'

type Ids = ReadonlySet<unknown>

/** Everything that ties a worker or a client contact to the agency's records, by id. */
export interface Ties {
  userId: RecordId
  aiChats: Ids
  /** The worker's own profile, or all workers that the client has to do with. */
  workers: Ids
  /** The client of the contact, or all clients that the worker has to do with. */
  clients: Ids
  locations: Ids
  /** Whose invoices a client contact gets. */
  invoicedLocations: Ids
  addresses: Ids
  shifts: Ids
  /** The shifts of which a client contact sees who responded. */
  requests: Ids
  jobs: Ids
  pools: Ids
  /** The pools of which the user may know who is in them. */
  openPools: Ids
  shiftAlerts: Ids
  availabilityRequests: Ids
  placements: Ids
  contracts: Ids
  documentTypes: Ids
  users: Ids
}

export type Rule<Name extends TableName> = (record: TableRecords[Name], ties: Ties) => boolean
export type Rules = { readonly [Name in TableName]?: Rule<Name> }

const always = () => true

type OfWorker = PlatformRecord & { worker_id?: RecordId | null }
type OfClient = { client_id?: RecordId | null; location_id?: RecordId | null }

const isOfWorker = ({ worker_id }: OfWorker, ties: Ties) => ties.workers.has(worker_id)
const isOfClient = ({ client_id, location_id }: OfClient, ties: Ties) =>
  ties.clients.has(client_id) && (!location_id || ties.locations.has(location_id))
/** Invoices are for the contacts who deal with them; one for all locations is for each of those. */
const isInvoiceOfClient = ({ client_id, location_id }: OfClient, { clients, invoicedLocations }: Ties) =>
  clients.has(client_id) && (location_id ? invoicedLocations.has(location_id) : invoicedLocations.size > 0)

const isTied =
  (kind: Exclude<keyof Ties, 'userId'>) =>
  ({ id }: PlatformRecord, ties: Ties) =>
    ties[kind].has(id)

const secretSettings: readonly string[] = ['Email', 'Storage', 'Ai']

/** What workers and clients both get: how the agency works, and what is theirs as a user. */
const sharedRules: Rules = {
  addresses: isTied('addresses'),
  aiChatMessages: ({ ai_chat_id }, ties) => ties.aiChats.has(ai_chat_id),
  aiChats: isTied('aiChats'),
  attributeConfigurations: always,
  communicationPreferences: ({ user_id }, ties) => user_id === ties.userId,
  contractActions: ({ contract_id }, ties) => ties.contracts.has(contract_id),
  contracts: isTied('contracts'),
  contractTypes: always,
  contractVersions: ({ contract_id }, ties) => ties.contracts.has(contract_id),
  costComponents: always,
  documentTypes: always,
  flowConfigurations: always,
  invoiceMethods: always,
  jobs: isTied('jobs'),
  locations: isTied('locations'),
  messageConfigurations: always,
  messages: ({ user_id }, ties) => user_id === ties.userId,
  payoutMethods: always,
  placementTypes: always,
  pools: isTied('pools'),
  roles: always,
  shifts: isTied('shifts'),
  shiftTypes: always,
  shiftTypeSets: always,
  signatures: ({ created_by_user_id }, ties) => created_by_user_id === ties.userId,
  signupFlows: always,
  tenantSettings: ({ type }) => !secretSettings.includes(type),
  users: isTied('users'),
  views: ({ created_by_user_id, is_private }, ties) => is_private && created_by_user_id === ties.userId,
  workers: isTied('workers'),
}

/** Staff see everything but what is each other's own. */
export const staffRules: Rules = {
  aiChatMessages: sharedRules.aiChatMessages,
  aiChats: sharedRules.aiChats,
  views: ({ created_by_user_id, is_private }, ties) => !is_private || created_by_user_id === ties.userId,
}

export const workerRules: Rules = {
  ...sharedRules,
  availabilityCalendars: isOfWorker,
  availabilityRequestRecipients: isOfWorker,
  availabilityRequests: isTied('availabilityRequests'),
  bookings: isOfWorker,
  cancellations: isOfWorker,
  clientContacts: ({ user_id }, ties) => ties.users.has(user_id),
  clients: isTied('clients'),
  declarations: isOfWorker,
  documents: ({ model_type, model_id, document_type_id }, ties) =>
    (model_type === 'App\\Models\\Worker' && ties.workers.has(model_id)) ||
    (ties.documentTypes.has(document_type_id) &&
      ((model_type === 'App\\Models\\Client' && ties.clients.has(model_id)) ||
        (model_type === 'App\\Models\\Location' && ties.locations.has(model_id)))),
  invoices: ({ payable_by_type, payable_by_id }, ties) =>
    payable_by_type === 'App\\Models\\Worker' && ties.workers.has(payable_by_id),
  optations: isOfWorker,
  placements: isOfWorker,
  poolMembers: (member, ties) => isOfWorker(member, ties) && ties.openPools.has(member.pool_id),
  relationships: isOfWorker,
  salaryHouses: ({ target }) => target !== 'ClientRate',
  shiftAlertRecipients: isOfWorker,
  shiftAlerts: isTied('shiftAlerts'),
  workerInvoices: isOfWorker,
  workerRateAgreements: isOfWorker,
  workerSearchProfiles: isOfWorker,
}

/** Prices are worked out for clients, so they hold no rates but what their shifts cost. */
export const clientRules: Rules = {
  ...sharedRules,
  bookings: ({ location_id }, ties) => ties.locations.has(location_id),
  cancellations: isOfClient,
  clientContacts: isOfClient,
  clientInvoicePreferences: isOfClient,
  clients: isTied('clients'),
  declarations: ({ shift_id }, ties) => ties.shifts.has(shift_id),
  documents: ({ model_type, model_id, document_type_id }, ties) =>
    (model_type === 'App\\Models\\Client' && ties.clients.has(model_id)) ||
    (model_type === 'App\\Models\\Location' && ties.locations.has(model_id)) ||
    (model_type === 'App\\Models\\Worker' &&
      ties.documentTypes.has(document_type_id) &&
      ties.workers.has(model_id)),
  invoices: ({ payable_by_type, payable_by_id, location_id }, ties) =>
    payable_by_type === 'App\\Models\\Client' &&
    isInvoiceOfClient({ client_id: payable_by_id, location_id }, ties),
  optations: ({ shift_id }, ties) => ties.requests.has(shift_id),
  placements: isTied('placements'),
  poolMembers: ({ pool_id }, ties) => ties.openPools.has(pool_id),
  relationships: (one, ties) => isOfClient(one, ties) && isOfWorker(one, ties),
  workerInvoices: (invoice, ties) => invoice.payable_by === 'Client' && isInvoiceOfClient(invoice, ties),
}
