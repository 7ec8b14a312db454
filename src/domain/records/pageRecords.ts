/*
 * Adds to the `PageRecords` interface of the route definitions the names under which pages can
 * refer to records, each with its type. Everything here is types, so nothing is left of it at run
 * time. The core module thus gets the domain's types by declaration merging, without importing
 * them itself.
 */
import type { User } from '@/core/auth/user'
import type { AttributeConfiguration } from './attributes'
import type { Contract, ContractType, SigningMethod } from './contracts'
import type { DocumentType } from './documents'
import type { BankTransactionBatch, Invoice, InvoiceBatch, Payout, WorkerInvoice } from './finance'
import type { ActionLog, Message, SchedulableAction, ScheduledAction } from './messages'
import type { InvoiceMethod, PayoutMethod } from './paymentMethods'
import type { Client, ClientContact, Location, Worker } from './people'
import type { Pool } from './planning'
import type { CostComponent, MarginFormula, SalaryHouse, ShiftTypeSet } from './rates'
import type { FlowConfiguration, ReportConfiguration, Role, SignupFlow } from './settings'
import type { Booking, Job, Placement, PlacementType, ShiftAlert } from './shifts'
import type { CommunicableEvent, MessageConfiguration } from './templates'
import type { TenantSetting } from './tenantSettings'

/**
 * Extends the existing module only because the imports above make this file a module too; without
 * a top-level import or export, the block would declare the module anew.
 */
declare module '@/core/routes/definition' {
  // Has to stay an interface, since a type alias cannot merge. A key declared twice must have the
  // same type both times.
  interface PageRecords {
    actionLog: ActionLog
    /** The contract as the API knows it, with what the store leaves out. */
    apiContract: Contract
    attributeConfiguration: AttributeConfiguration
    bankTransactionBatch: BankTransactionBatch
    bookings: Booking[]
    client: Client
    clientContact: ClientContact
    communicableEvents: CommunicableEvent[]
    contract: Contract
    contractType: ContractType
    costComponent: CostComponent
    documentType: DocumentType
    flowConfiguration: FlowConfiguration
    invoice: Invoice
    invoiceBatch: InvoiceBatch
    invoiceMethod: InvoiceMethod
    job: Job
    location: Location
    marginFormula: MarginFormula
    message: Message
    messageConfiguration: MessageConfiguration
    messageConfigurations: MessageConfiguration[]
    payout: Payout
    payoutMethod: PayoutMethod
    placement: Placement
    placementType: PlacementType
    pool: Pool
    reportConfiguration: ReportConfiguration
    role: Role
    salaryHouse: SalaryHouse
    /**
     * These do not extend `PlatformRecord`: a scheduled action points to one by class name, not by
     * id.
     */
    schedulableActions: SchedulableAction[]
    scheduledAction: ScheduledAction
    scheduledActions: ScheduledAction[]
    shiftAlert: ShiftAlert
    shiftTypeSet: ShiftTypeSet
    signingMethod: SigningMethod
    signupFlow: SignupFlow
    tenantSetting: TenantSetting
    /**
     * Includes the optional fields that `people.ts` merges into `User`, such as `workers`.
     */
    user: User
    worker: Worker
    workerInvoice: WorkerInvoice
  }
}
