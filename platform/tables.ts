import type { SyncedRecords } from '@/core/store/record'
import type { RateFields } from '@/domain/rates/shift/shiftRateFields'
import type {
  ContractAction,
  ContractInvitation,
  ContractVersion,
  Signature,
} from '@/domain/records/contracts'
import type { FileRecord } from '@/domain/records/documents'
import type {
  BankTransactionBatch,
  Fee,
  Invoice,
  InvoiceBatch,
  Payout,
  WorkerInvoice,
} from '@/domain/records/finance'
import type {
  ActionLog,
  AiChat,
  Message,
  ModelChange,
  Note,
  ScheduledAction,
} from '@/domain/records/messages'
import type { View } from '@/domain/records/settings'
import type { Booking, Shift, ShiftBatch } from '@/domain/records/shifts'
import type {} from '@/domain/records/syncedRecords'
import type { RecordId } from '@/domain/records/values'
import type { SigningTemplateField } from '@/ui/pdf/signing/field'

interface Authored {
  created_by_user_id?: RecordId | null
}

interface OfContract {
  contract_id: RecordId
}

interface PaidByBank {
  bank_transaction_batch_id?: RecordId | null
}

/** A shift can be open to one kind of worker only, and at a price; booking writes over both. */
export type OfferedTerms = RateFields & Pick<Shift, 'labor_relation'>

/** What a batch was asked to invoice or to pay. */
interface SettledWork {
  shift_ids: RecordId[]
}

/**
 * The record type of each table: those that apps synchronise, and those that are only read through the
 * API. Some have fields here that no screen reads but that tie the records together.
 */
export interface TableRecords extends SyncedRecords {
  aiChats: AiChat & Authored
  messages: Message & {
    /** In whose inbox it is. */
    user_id: RecordId
    /** Whom it is about: a worker, a client contact or the user; class name. */
    recipient_type: string
    recipient_id: RecordId
  }
  shifts: Shift & { cancellation_id?: RecordId | null; copy_of_shift_id?: RecordId | null }
  views: View & Authored

  actionLogs: ActionLog
  bankTransactionBatches: BankTransactionBatch & {
    /** Those on the bank's file: one whose transfer failed can be paid by a later batch as well. */
    invoice_ids?: RecordId[]
    worker_invoice_ids?: RecordId[]
  }
  bookings: Booking &
    Authored & {
      /** What its shifts asked for while they were open, by their ids. */
      offered_terms?: { [shiftId: RecordId]: OfferedTerms }
    }
  contractActions: ContractAction & OfContract
  /** Whoever has the secret may sign: no answer holds it. */
  contractInvitations: ContractInvitation &
    OfContract & {
      secret: string
      /** Who signs for the party, whatever their address has become since. */
      user_id?: RecordId
      /** What the party fills in, as it was when the contract was sent. */
      fields: SigningTemplateField[]
      field_values?: { [fieldKey: string]: string }
    }
  contractVersions: ContractVersion & OfContract
  fees: Fee & {
    /** That it was charged for. */
    worker_invoice_id?: RecordId | null
  }
  files: FileRecord & Authored
  invoiceBatches: InvoiceBatch &
    Partial<SettledWork> & {
      fee_ids?: RecordId[]
      /** The ids of the lines of declarations that it has invoiced; without them it is still to be done. */
      invoiced_lines?: RecordId[]
    }
  invoices: Invoice &
    PaidByBank & {
      /** Those that the transfer paid which this one was taken off. */
      netted_worker_invoice_ids?: RecordId[]
    }
  modelChanges: ModelChange & {
    model_type: string
    model_id: RecordId
    by_user_id?: RecordId | null
    action_log_id?: RecordId | null
  }
  notes: Note & Authored
  payouts: Payout & Partial<SettledWork>
  scheduledActions: ScheduledAction
  shiftBatches: ShiftBatch & Authored
  signatures: Signature & Authored
  workerInvoices: WorkerInvoice & PaidByBank
}

export type TableName = keyof TableRecords & string

/** The model name of each table's records. */
export const tableModels: Readonly<Record<TableName, string>> = {
  actionLogs: 'ActionLog',
  addresses: 'Address',
  aiChats: 'AiChat',
  aiChatMessages: 'AiChatMessage',
  attributeConfigurations: 'AttributeConfiguration',
  availabilityCalendars: 'AvailabilityCalendar',
  availabilityRequests: 'AvailabilityRequest',
  availabilityRequestRecipients: 'AvailabilityRequestRecipient',
  bankTransactionBatches: 'BankTransactionBatch',
  bookings: 'Booking',
  cancellations: 'Cancellation',
  clients: 'Client',
  clientContacts: 'ClientContact',
  clientInvoicePreferences: 'ClientInvoicePreference',
  clientRateAgreements: 'ClientRateAgreement',
  communicationPreferences: 'CommunicationPreference',
  contractActions: 'ContractAction',
  contractInvitations: 'ContractInvitation',
  contracts: 'Contract',
  contractTypes: 'ContractType',
  contractVersions: 'ContractVersion',
  costComponents: 'CostComponent',
  declarations: 'Declaration',
  documents: 'Document',
  documentTypes: 'DocumentType',
  fees: 'Fee',
  files: 'File',
  flowConfigurations: 'FlowConfiguration',
  invoiceBatches: 'InvoiceBatch',
  invoiceMethods: 'InvoiceMethod',
  invoices: 'Invoice',
  jobs: 'Job',
  locations: 'Location',
  marginFormulas: 'MarginFormula',
  messages: 'Message',
  messageConfigurations: 'MessageConfiguration',
  modelChanges: 'ModelChangeLog',
  notes: 'Note',
  optations: 'Optation',
  payoutMethods: 'PayoutMethod',
  payouts: 'Payout',
  placements: 'Placement',
  placementTypes: 'PlacementType',
  pools: 'Pool',
  poolMembers: 'PoolMember',
  relationships: 'Relationship',
  reportConfigurations: 'ReportConfiguration',
  roles: 'Role',
  salaryHouses: 'SalaryHouse',
  scheduledActions: 'ScheduledAction',
  shiftAlerts: 'ShiftAlert',
  shiftAlertRecipients: 'ShiftAlertRecipient',
  shiftBatches: 'ShiftBatch',
  shifts: 'Shift',
  shiftTypes: 'ShiftType',
  shiftTypeSets: 'ShiftTypeSet',
  signatures: 'Signature',
  signingMethods: 'SigningMethod',
  signupFlows: 'SignupFlow',
  tenantSettings: 'TenantSetting',
  users: 'User',
  views: 'View',
  workerInvoices: 'WorkerInvoice',
  workerRateAgreements: 'WorkerRateAgreement',
  workers: 'Worker',
  workerSearchProfiles: 'WorkerSearchProfile',
}

const apiOnly: ReadonlySet<string> = new Set<TableName>([
  'actionLogs',
  'bankTransactionBatches',
  'bookings',
  'contractActions',
  'contractInvitations',
  'contractVersions',
  'fees',
  'files',
  'invoiceBatches',
  'invoices',
  'modelChanges',
  'notes',
  'payouts',
  'scheduledActions',
  'shiftBatches',
  'signatures',
  'workerInvoices',
])

export const tableNames = Object.keys(tableModels) as TableName[]

/** The tables that apps hold a copy of. */
export const syncedTables = tableNames.filter((name) => !apiOnly.has(name))

/** "App\Models\Worker", as records name the model of another record. */
export const modelClassOf = (name: TableName): string => `App\\Models\\${tableModels[name]}`

const tablesByClass = new Map(tableNames.map((name) => [modelClassOf(name), name]))

export const tableOfModelClass = (modelClass: string): TableName | undefined => tablesByClass.get(modelClass)
