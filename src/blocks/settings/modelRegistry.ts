/*
 * Builds a lookup from the name of a model to that name and its path segment in the API. The list
 * of names is the one source: the path is derived from each name, and the keys of the lookup's
 * type come from the same list, so an unlisted model is a type error.
 */
import { snakeCase } from 'es-toolkit'

const modelNames = [
  'ActionLog',
  'Address',
  'AiChat',
  'AiChatMessage',
  'AttributeConfiguration',
  'AuthToken',
  'AvailabilityCalendar',
  'AvailabilityRequest',
  'AvailabilityRequestRecipient',
  'BankTransactionBatch',
  'Booking',
  'Cancellation',
  'Client',
  'ClientContact',
  'ClientInvoicePreference',
  'ClientRateAgreement',
  'CommunicationPreference',
  'Contract',
  'ContractAction',
  'ContractInvitation',
  'ContractType',
  'ContractVersion',
  'CostComponent',
  'Declaration',
  'DeclarationComponent',
  'Document',
  'DocumentType',
  'Fee',
  'File',
  'FlowConfiguration',
  'Invoice',
  'InvoiceBatch',
  'InvoiceMethod',
  'Job',
  'Location',
  'MarginFormula',
  'Message',
  'MessageConfiguration',
  'ModelChangeLog',
  'Note',
  'Optation',
  'PasswordReset',
  'Payout',
  'PayoutMethod',
  'Placement',
  'PlacementType',
  'Pool',
  'PoolMember',
  'Relationship',
  'ReportConfiguration',
  'Role',
  'SalaryHouse',
  'ScheduledAction',
  'Shift',
  'ShiftAlert',
  'ShiftAlertRecipient',
  'ShiftBatch',
  'ShiftType',
  'ShiftTypeSet',
  'Signature',
  'SigningMethod',
  'SignupFlow',
  'TenantSetting',
  'User',
  'View',
  'Worker',
  'WorkerInvoice',
  'WorkerRateAgreement',
  'WorkerSearchProfile',
  'Tenant',
] as const

export interface ModelDefinition {
  /** As the platform calls it. */
  name: string
  /** As in the path of the API, for example "shift_batches". */
  resource: string
}

/**
 * Makes the name snake case and picks the plural by its ending: "ShiftBatch" gives "shift_batch"
 * and then "shift_batches", "Role" gives "roles". No other plurals are known here, so check the
 * ending of a name before adding it.
 */
const describeModel = (name: string): ModelDefinition => ({
  name,
  resource: `${snakeCase(name)}${/(?:ch|s|x)$/.test(name) ? 'es' : 's'}`,
})

/** The models of the platform. */
export const modelRegistry = Object.fromEntries(
  modelNames.map((name) => [name, describeModel(name)]),
) as Record<(typeof modelNames)[number], ModelDefinition>
