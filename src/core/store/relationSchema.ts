/*
 * Declares how the records of the store point at one another, as plain data without any code that
 * resolves it. Small builder functions turn a name, a key and a resource into a definition, and
 * `relationSchema` lists these definitions for each resource; the one relation that runs through a
 * third resource is written out in full. Relations can lead back to where they began, as a job
 * lists its shifts and a shift names its job, so following them from record to record has no
 * natural end. Apart from that, `modelClassResources` leads from a class name of the server to the
 * resource that holds its records.
 */
import type { PlatformRecord, SyncedResourceName } from './record'

/**
 * The kinds differ in which side holds the key. With "belongsTo" the record itself holds one id,
 * as a shift does with `worker_id`; with "hasManyJson" it holds a list, such as `role_ids`. With
 * "hasMany" the related records each hold the id of this one, and with "belongsToManyJson" they
 * hold a list of ids in which this one may stand, as in `rate.worker_ids`. With "hasManyThrough"
 * neither side holds a key: the records of a third resource link the two.
 */
type RelationType = 'belongsTo' | 'hasMany' | 'hasManyJson' | 'belongsToManyJson' | 'hasManyThrough'

/** One field of an enriched record that holds related records of the store. */
export interface RelationDefinition {
  /**
   * Tells relations apart that share a key and a resource: `shifts` and `open_shifts` of a job
   * both follow `job_id` to the shifts and differ only in name and filter. Within one resource a
   * name has to be unique, as an enriched record has one field for it.
   */
  name: string
  type: RelationType
  /** Dotted path to an id or a list of ids, on whichever of the two sides points at the other. */
  foreignKey: string
  /**
   * Where the related records themselves come from. For "hasManyThrough" that is the far end, such
   * as `documentTypes`, and not the resource in between. The type lets a misspelled resource fail
   * at compile time, while names and keys are plain strings that nothing checks.
   */
  resource: SyncedResourceName
  /** The field that the foreign key is matched against; "id" when absent. */
  ownerKey?: string
  /**
   * Narrows down the related records beyond the key; it judges the related record and doesn't get
   * the one that holds the relation.
   */
  filter?: (related: PlatformRecord) => boolean
  nullable?: boolean
  /** Of "hasManyThrough": the resource in between, and its field with the related record's id. */
  pivotResource?: SyncedResourceName
  /**
   * Both keys of such a relation are fields of the record in between: a document with `model_id` 5
   * and `document_type_id` 3 links worker 5 to document type 3.
   */
  pivotKey?: string
}

/**
 * What the builders accept besides the three required values. A relation that needs a pivot can't
 * be made with them and has to be written as an object, as `document_types` of the workers is.
 */
type RelationOptions = Pick<RelationDefinition, 'filter' | 'nullable'>

/**
 * Takes the type first and gives back a builder for relations of that type, so that the schema
 * below reads as short lines. Without options the spread adds nothing, and the fields for a filter
 * or nullable are then absent instead of undefined.
 */
const relationOf =
  (type: RelationType) =>
  (
    name: string,
    foreignKey: string,
    resource: SyncedResourceName,
    options?: RelationOptions,
  ): RelationDefinition => ({ name, type, foreignKey, resource, ...options })

/**
 * There is no builder for "hasManyThrough", which needs two more fields than these take.
 */
const belongsTo = relationOf('belongsTo')
const hasMany = relationOf('hasMany')
const hasManyJson = relationOf('hasManyJson')
const belongsToManyJson = relationOf('belongsToManyJson')

/**
 * The general record type knows no `status`, so the check with `in` comes first; a record without
 * that field counts as not open. The comparison is exact, capital letter included. A job with two
 * shifts, one of them "Open", has both in `shifts` and one in `open_shifts`.
 */
const isOpen = (related: PlatformRecord) => 'status' in related && related.status === 'Open'
/**
 * A document names its owner by class and id together, and the same id can occur in several
 * classes. Without this check, a document with `model_id` 12 that belongs to a record of another
 * class would turn up among the documents of worker 12. The doubled backslashes stand for single
 * ones in the text that is compared.
 */
const isOfWorker = (related: PlatformRecord) =>
  'model_type' in related && related.model_type === 'App\\Models\\Worker'

/**
 * One object shared by the lists of several resources, so changing it in place would change it for
 * all of them. It fits a resource whose records carry `created_by_user_id`.
 */
const createdByUserRelation = belongsTo('created_by_user', 'created_by_user_id', 'users')

/**
 * A resource without relations, such as `roles`, has no list at all, so looking it up gives
 * undefined and the type makes the reader deal with that. The resource names are plain strings
 * here: a misspelled one still compiles, and its relations are then simply not found under the
 * right name.
 */
type RelationSchema = { readonly [resource: string]: readonly RelationDefinition[] | undefined }

/** The relations of each resource, in the order in which they are resolved. */
export const relationSchema: RelationSchema = {
  availabilityCalendars: [belongsTo('worker', 'worker_id', 'workers')],
  aiChats: [hasMany('messages', 'ai_chat_id', 'aiChatMessages')],
  availabilityRequests: [
    hasMany('recipients', 'availability_request_id', 'availabilityRequestRecipients'),
    belongsTo('shift_type_set', 'shift_type_set_id', 'shiftTypeSets'),
    createdByUserRelation,
  ],
  availabilityRequestRecipients: [
    belongsTo('worker', 'worker_id', 'workers'),
    belongsTo('availability_request', 'availability_request_id', 'availabilityRequests'),
  ],
  cancellations: [
    belongsTo('by_user', 'by_user_id', 'users'),
    belongsTo('client', 'client_id', 'clients'),
    belongsTo('location', 'location_id', 'locations'),
    belongsTo('worker', 'worker_id', 'workers'),
  ],
  communicationPreferences: [
    belongsTo('message_configuration', 'message_configuration_id', 'messageConfigurations'),
  ],
  clients: [
    hasMany('locations', 'client_id', 'locations'),
    hasMany('invoice_preferences', 'client_id', 'clientInvoicePreferences'),
    hasMany('contacts', 'client_id', 'clientContacts'),
    hasMany('rate_agreements', 'client_id', 'clientRateAgreements'),
    belongsTo('contract_signer_contact', 'contract_signer_contact_id', 'clientContacts'),
    belongsTo('office_address', 'office_address_id', 'addresses'),
    hasMany('cancellations', 'client_id', 'cancellations'),
    createdByUserRelation,
  ],
  clientContacts: [belongsTo('client', 'client_id', 'clients'), belongsTo('user', 'user_id', 'users')],
  clientRateAgreements: [
    belongsTo('salary_house', 'rate.salary_house_id', 'salaryHouses'),
    belongsTo('shift_type_set', 'rate.shift_type_set_id', 'shiftTypeSets'),
    createdByUserRelation,
  ],
  contracts: [
    belongsTo('type', 'contract_type_id', 'contractTypes'),
    belongsTo('signing_method', 'signing_method_id', 'signingMethods'),
    belongsTo('client', 'client_id', 'clients'),
    belongsTo('worker', 'worker_id', 'workers'),
    hasManyJson('locations', 'location_ids', 'locations'),
    hasManyJson('roles', 'role_ids', 'roles'),
  ],
  contractTypes: [belongsTo('signing_method', 'signing_method_id', 'signingMethods')],
  declarations: [belongsTo('shift', 'shift_id', 'shifts')],
  documents: [
    belongsTo('type', 'document_type_id', 'documentTypes'),
    belongsTo('verified_by_user', 'verified_by_user_id', 'users'),
  ],
  locations: [
    belongsTo('client', 'client_id', 'clients'),
    belongsTo('contract_signer_contact', 'contract_signer_contact_id', 'clientContacts'),
    belongsTo('address', 'address_id', 'addresses'),
    hasMany('cancellations', 'location_id', 'cancellations'),
    createdByUserRelation,
  ],
  jobs: [
    belongsTo('location', 'location_id', 'locations'),
    belongsTo('client', 'client_id', 'clients'),
    belongsTo('role', 'role_id', 'roles'),
    hasMany('shifts', 'job_id', 'shifts'),
    createdByUserRelation,
    hasMany('open_shifts', 'job_id', 'shifts', { filter: isOpen }),
  ],
  messages: [
    belongsTo('triggered_by_user', 'triggered_by_user_id', 'users'),
    belongsTo('configuration', 'message_configuration_id', 'messageConfigurations'),
  ],
  shifts: [
    belongsTo('location', 'location_id', 'locations'),
    belongsTo('client', 'client_id', 'clients'),
    belongsTo('job', 'job_id', 'jobs'),
    belongsTo('payout_method', 'payout_method_id', 'payoutMethods', { nullable: true }),
    belongsTo('worker', 'worker_id', 'workers'),
    belongsTo('role', 'role_id', 'roles'),
    belongsTo('flow_configuration', 'flow_configuration_id', 'flowConfigurations'),
    hasMany('declarations', 'shift_id', 'declarations'),
    belongsTo('shift_type', 'shift_type_id', 'shiftTypes'),
    belongsTo('audience_pool', 'audience_pool_id', 'pools'),
    createdByUserRelation,
  ],
  shiftAlerts: [
    hasMany('recipients', 'shift_alert_id', 'shiftAlertRecipients'),
    hasManyJson('shifts', 'shift_ids', 'shifts'),
    createdByUserRelation,
  ],
  shiftAlertRecipients: [
    belongsTo('worker', 'worker_id', 'workers'),
    belongsTo('shift_alert', 'shift_alert_id', 'shiftAlerts'),
  ],
  placements: [
    belongsTo('payout_method', 'payout_method_id', 'payoutMethods'),
    belongsTo('type', 'placement_type_id', 'placementTypes'),
    belongsTo('client', 'client_id', 'clients'),
    hasManyJson('locations', 'location_ids', 'locations'),
    belongsTo('worker', 'worker_id', 'workers'),
    hasMany('shifts', 'placement_id', 'shifts'),
    belongsTo('role', 'role_id', 'roles'),
    hasManyJson('client_contact_users', 'client_contact_user_ids', 'users'),
    createdByUserRelation,
  ],
  pools: [
    hasMany('members', 'pool_id', 'poolMembers'),
    hasManyJson('roles', 'role_ids', 'roles'),
    hasManyJson('locations', 'location_ids', 'locations'),
    hasManyJson('clients', 'client_ids', 'clients'),
  ],
  poolMembers: [belongsTo('worker', 'worker_id', 'workers'), createdByUserRelation],
  shiftTypeSets: [hasMany('shift_types', 'shift_type_set_id', 'shiftTypes')],
  shiftTypes: [belongsTo('shift_type_set', 'shift_type_set_id', 'shiftTypeSets')],
  users: [
    belongsTo('signup_flow', 'signup_flow_id', 'signupFlows'),
    hasMany('communication_preferences', 'user_id', 'communicationPreferences'),
  ],
  workers: [
    belongsTo('user', 'user_id', 'users'),
    hasManyJson('roles', 'role_ids', 'roles'),
    hasMany('optations', 'worker_id', 'optations'),
    hasMany('cancellations', 'worker_id', 'cancellations'),
    hasMany('relationships', 'worker_id', 'relationships'),
    hasMany('rateAgreements', 'worker_id', 'workerRateAgreements'),
    hasMany('documents', 'model_id', 'documents', { filter: isOfWorker }),
    {
      name: 'document_types',
      type: 'hasManyThrough',
      foreignKey: 'model_id',
      resource: 'documentTypes',
      pivotResource: 'documents',
      pivotKey: 'document_type_id',
    },
    hasMany('searchProfiles', 'worker_id', 'workerSearchProfiles'),
    belongsToManyJson('clientRateAgreements', 'rate.worker_ids', 'clientRateAgreements'),
    belongsTo('address', 'address_id', 'addresses'),
    createdByUserRelation,
  ],
  workerRateAgreements: [
    belongsTo('payout_method', 'payout_method_id', 'payoutMethods'),
    belongsTo('salary_house', 'rate.salary_house_id', 'salaryHouses'),
    belongsTo('shift_type_set', 'rate.shift_type_set_id', 'shiftTypeSets'),
    createdByUserRelation,
  ],
}

/** The store's resource of each model class that the server names. */
export const modelClassResources: Readonly<Record<string, SyncedResourceName>> = {
  'App\\Models\\AiChat': 'aiChats',
  'App\\Models\\AiChatMessage': 'aiChatMessages',
  'App\\Models\\AttributeConfiguration': 'attributeConfigurations',
  'App\\Models\\AvailabilityCalendar': 'availabilityCalendars',
  'App\\Models\\AvailabilityRequest': 'availabilityRequests',
  'App\\Models\\AvailabilityRequestRecipient': 'availabilityRequestRecipients',
  'App\\Models\\Client': 'clients',
  'App\\Models\\ClientContact': 'clientContacts',
  'App\\Models\\CommunicationPreference': 'communicationPreferences',
  'App\\Models\\Contract': 'contracts',
  'App\\Models\\ContractType': 'contractTypes',
  'App\\Models\\CostComponent': 'costComponents',
  'App\\Models\\Declaration': 'declarations',
  'App\\Models\\Document': 'documents',
  'App\\Models\\DocumentType': 'documentTypes',
  'App\\Models\\FlowConfiguration': 'flowConfigurations',
  'App\\Models\\InvoiceMethod': 'invoiceMethods',
  'App\\Models\\Job': 'jobs',
  'App\\Models\\Location': 'locations',
  'App\\Models\\MarginFormula': 'marginFormulas',
  'App\\Models\\Message': 'messages',
  'App\\Models\\MessageConfiguration': 'messageConfigurations',
  'App\\Models\\Optation': 'optations',
  'App\\Models\\PayoutMethod': 'payoutMethods',
  'App\\Models\\Placement': 'placements',
  'App\\Models\\PlacementType': 'placementTypes',
  'App\\Models\\Pool': 'pools',
  'App\\Models\\PoolMember': 'poolMembers',
  'App\\Models\\Relationship': 'relationships',
  'App\\Models\\ReportConfiguration': 'reportConfigurations',
  'App\\Models\\Role': 'roles',
  'App\\Models\\SalaryHouse': 'salaryHouses',
  'App\\Models\\Shift': 'shifts',
  'App\\Models\\ShiftAlert': 'shiftAlerts',
  'App\\Models\\ShiftAlertRecipient': 'shiftAlertRecipients',
  'App\\Models\\ShiftType': 'shiftTypes',
  'App\\Models\\ShiftTypeSet': 'shiftTypeSets',
  'App\\Models\\SignupFlow': 'signupFlows',
  'App\\Models\\Worker': 'workers',
}
