/*
 * Ties the name of each synced collection to the type of the records in it, by adding entries to
 * the `SyncedRecords` interface of the store's record module. The store's module can thus be typed
 * by collection name without importing any domain type itself; the dependency runs from the domain
 * to the core. Everything here is types, so nothing is left of it at run time.
 */
import type { User } from '@/core/auth/user'
import type { AttributeConfiguration } from '@/domain/records/attributes'
import type { Contract, ContractType, SigningMethod } from '@/domain/records/contracts'
import type { Document, DocumentType } from '@/domain/records/documents'
import type { AiChat, AiChatMessage, Message } from '@/domain/records/messages'
import type { InvoiceMethod, PayoutMethod } from '@/domain/records/paymentMethods'
import type {
  Address,
  Cancellation,
  Client,
  ClientContact,
  ClientInvoicePreference,
  ClientRateAgreement,
  Location,
  Optation,
  Relationship,
  Worker,
  WorkerRateAgreement,
  WorkerSearchProfile,
} from '@/domain/records/people'
import type {
  AvailabilityCalendar,
  AvailabilityRequest,
  AvailabilityRequestRecipient,
  Pool,
  PoolMember,
} from '@/domain/records/planning'
import type {
  CostComponent,
  MarginFormula,
  SalaryHouse,
  ShiftType,
  ShiftTypeSet,
} from '@/domain/records/rates'
import type {
  FlowConfiguration,
  ReportConfiguration,
  Role,
  SignupFlow,
  View,
} from '@/domain/records/settings'
import type {
  Declaration,
  Job,
  Placement,
  PlacementType,
  Shift,
  ShiftAlert,
  ShiftAlertRecipient,
} from '@/domain/records/shifts'
import type { CommunicationPreference, MessageConfiguration } from '@/domain/records/templates'
import type { TenantSetting } from '@/domain/records/tenantSettings'

/**
 * The imports above make this a module, which is why this block extends the existing module
 * instead of declaring a new one in its place. The path has to resolve to the same module that
 * others import.
 */
declare module '@/core/store/record' {
  interface SyncedRecords {
    addresses: Address
    aiChats: AiChat
    aiChatMessages: AiChatMessage
    attributeConfigurations: AttributeConfiguration
    availabilityCalendars: AvailabilityCalendar
    availabilityRequests: AvailabilityRequest
    availabilityRequestRecipients: AvailabilityRequestRecipient
    cancellations: Cancellation
    clients: Client
    clientContacts: ClientContact
    clientInvoicePreferences: ClientInvoicePreference
    clientRateAgreements: ClientRateAgreement
    communicationPreferences: CommunicationPreference
    contracts: Contract
    contractTypes: ContractType
    costComponents: CostComponent
    declarations: Declaration
    /**
     * `Document` is the imported record type. Without that import the name would still resolve, to
     * the browser's global `Document`, and the mistake would surface elsewhere.
     */
    documents: Document
    documentTypes: DocumentType
    flowConfigurations: FlowConfiguration
    invoiceMethods: InvoiceMethod
    jobs: Job
    locations: Location
    marginFormulas: MarginFormula
    messages: Message
    messageConfigurations: MessageConfiguration
    optations: Optation
    payoutMethods: PayoutMethod
    placements: Placement
    placementTypes: PlacementType
    pools: Pool
    poolMembers: PoolMember
    relationships: Relationship
    reportConfigurations: ReportConfiguration
    roles: Role
    salaryHouses: SalaryHouse
    shifts: Shift
    shiftAlerts: ShiftAlert
    shiftAlertRecipients: ShiftAlertRecipient
    shiftTypes: ShiftType
    shiftTypeSets: ShiftTypeSet
    signingMethods: SigningMethod
    signupFlows: SignupFlow
    /**
     * A union with one member for each setting type, so a check of `type` narrows `settings` to
     * the matching shape.
     */
    tenantSettings: TenantSetting
    users: User
    views: View
    workers: Worker
    workerRateAgreements: WorkerRateAgreement
    workerSearchProfiles: WorkerSearchProfile
  }
}
