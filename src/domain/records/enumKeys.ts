/*
 * Keeps the allowed string values of the domain's enumerated fields as constant tuples and derives
 * a union type from nearly all of them, so one edit changes the run-time list and the compile-time
 * check together. `as const` preserves the literals, and indexing a tuple type by `number` turns
 * its elements into the union. The record interfaces use these types for their status, type and
 * category fields. Attribute models are the exception: their type and keys come from the imported
 * object, which is why this import must remain a value import.
 */
import { AttributeModel } from '@/core/enums/attributes'

export type { AttributeModel, AttributeType } from '@/core/enums/attributes'

// People

export const genderKeys = ['Male', 'Female', 'Other', 'Unknown'] as const
/**
 * The index yields 'Male' | 'Female' | 'Other' | 'Unknown'. Without `as const` on the tuple it
 * would widen to `string`, and a misspelt key would compile.
 */
export type Gender = (typeof genderKeys)[number]

export const laborRelationKeys = ['Salaried', 'SelfEmployed'] as const
export type LaborRelation = (typeof laborRelationKeys)[number]

export const relationshipStatusKeys = ['Introduced', 'Booked', 'Active', 'Stale'] as const
export type RelationshipStatus = (typeof relationshipStatusKeys)[number]

export const clientContactLocationRoleKeys = [
  'View',
  'Edit',
  'PrimaryContact',
  'FinancialContact',
  'DeclarationApproval',
] as const
export type ClientContactLocationRole = (typeof clientContactLocationRoleKeys)[number]

export const poolTypeKeys = ['Planning', 'Workers', 'Favorites', 'Blacklist'] as const
export type PoolType = (typeof poolTypeKeys)[number]

export const optationCancelReasonKeys = [
  'WorkerBooked',
  'WorkerBookedElsewhere',
  'OtherWorkerBooked',
  'CancelledByWorker',
  'CancelledByClient',
  'CancelledByPlanner',
  'ShiftCancelled',
  'ShiftDateExpired',
] as const
export type OptationCancelReason = (typeof optationCancelReasonKeys)[number]

export const cancellationByUserTypeKeys = ['Worker', 'Client', 'Staff', 'Auto'] as const
/**
 * Kept apart from the reasons below, whereas the optation keys above join both in one string, such
 * as 'CancelledByClient'.
 */
export type CancellationByUserType = (typeof cancellationByUserTypeKeys)[number]

export const cancellationReasonKeys = [
  'Sick',
  'DidNotShow',
  'Cancelled',
  'DateExpired',
  'Mistake',
  'NoSuitableCandidates',
  'WentToCompetitor',
  'Other',
  'Unknown',
] as const
/**
 * 'DateExpired' here and 'ShiftDateExpired' among the optation reasons are different strings, so a
 * value of one list cannot be looked up in the other without a mapping.
 */
export type CancellationReason = (typeof cancellationReasonKeys)[number]

// Addresses

export const countryKeys = ['nl', 'be', 'de', 'lu', 'fr'] as const
export type Country = (typeof countryKeys)[number]

export const provinceKeys = ['DR', 'FL', 'FR', 'GD', 'GR', 'LB', 'NB', 'NH', 'OV', 'UT', 'ZL', 'ZH'] as const
/**
 * Province 'FR' and country 'fr' differ only in case, so a lookup that holds both must not change
 * the case of its keys.
 */
export type Province = (typeof provinceKeys)[number]

const addressSourceKeys = ['PDOK', 'ManualInput'] as const
export type AddressSource = (typeof addressSourceKeys)[number]

// Shifts and placements

export const shiftStatusKeys = ['Open', 'Booked', 'Declared', 'Cancelled'] as const
export type ShiftStatus = (typeof shiftStatusKeys)[number]

export const shiftFlowPresetKeys = ['Default', 'WorkerCanBook', 'ClientCanBook', 'Planner'] as const
export type ShiftFlowPreset = (typeof shiftFlowPresetKeys)[number]

export const shiftAudienceKeys = ['Everyone', 'Pool'] as const
export type ShiftAudience = (typeof shiftAudienceKeys)[number]

export const onCallShiftTypeKeys = ['SleepAtLocation', 'StandByAtLocation', 'StandByAtHome'] as const
export type OnCallShiftType = (typeof onCallShiftTypeKeys)[number]

export const reasonForCopyingShiftKeys = ['OriginalShiftWasCancelled', 'MultipleWorkersRequired'] as const
export type ReasonForCopyingShift = (typeof reasonForCopyingShiftKeys)[number]

export const linkToJobKeys = ['New', 'Existing', 'None'] as const
/**
 * 'None' is a non-empty string and therefore truthy: compare it by name, since a plain truth test
 * would take it for a link. The same holds for 'None' in the other lists.
 */
export type LinkToJob = (typeof linkToJobKeys)[number]

export const placementModeKeys = ['Automatic', 'Manual'] as const
export type PlacementMode = (typeof placementModeKeys)[number]

export const flowConfigurationNewWorkerShiftAccessKeys = ['None', 'ReadOnly', 'Full'] as const
export type FlowConfigurationNewWorkerShiftAccess = (typeof flowConfigurationNewWorkerShiftAccessKeys)[number]

export const flowConfigurationVisibilityKeys = ['Hidden', 'Always', 'OnlyWhenConnected'] as const
export type FlowConfigurationVisibility = (typeof flowConfigurationVisibilityKeys)[number]

export const declarationApprovalRequiredWhenKeys = ['Never', 'Always', 'WhenModified'] as const
export type DeclarationApprovalRequiredWhen = (typeof declarationApprovalRequiredWhenKeys)[number]

export const momentOfRateCalculationKeys = ['ShiftCreation', 'Booking'] as const
export type MomentOfRateCalculation = (typeof momentOfRateCalculationKeys)[number]

// Rates and costs

export const vatRateKeys = ['High', 'Low', 'None', 'Exempt'] as const
/**
 * A fee stores this key, not a percentage. 'None' and 'Exempt' are separate members, so a test for
 * one does not cover the other.
 */
export type VatRate = (typeof vatRateKeys)[number]

export const costComponentTypeKeys = [
  'SalaryBase',
  'SalarySurcharge',
  'TravelExpenses',
  'Expenses',
  'MediationPercentage',
  'MediationAmount',
  'CostsPercentage',
  'CostsAmount',
  'Other',
] as const
/**
 * Mediation and costs each have a percentage key and an amount key. Code that handles all
 * mediation has to match both 'MediationPercentage' and 'MediationAmount'.
 */
export type CostComponentType = (typeof costComponentTypeKeys)[number]

export const costComponentExpenseTypeKeys = ['Amount', 'Units', 'Minutes'] as const
export type CostComponentExpenseType = (typeof costComponentExpenseTypeKeys)[number]

export const payableByKeys = ['Client', 'Worker', 'Tenant'] as const
/**
 * InvoiceBatch excludes 'Tenant', which leaves 'Client' | 'Worker'; WorkerInvoice excludes
 * 'Worker', which leaves 'Client' | 'Tenant'. `Exclude` accepts names that are not in the union,
 * so after renaming a key here those exclusions would stop working without a compile error.
 */
export type PayableBy = (typeof payableByKeys)[number]

export const rateAgreementTypeKeys = ['SalaryHouse', 'ShiftTypeSet', 'Fixed', 'Empty', 'None'] as const
export type RateAgreementType = (typeof rateAgreementTypeKeys)[number]

export const clientRateAgreementApplyWorkerRateSurchargesKeys = ['All', 'OnCall', 'None'] as const
export type ClientRateAgreementApplyWorkerRateSurcharges =
  (typeof clientRateAgreementApplyWorkerRateSurchargesKeys)[number]

export const salaryHouseTargetKeys = ['WorkerRate', 'ClientRate'] as const
export type SalaryHouseTarget = (typeof salaryHouseTargetKeys)[number]

export const salaryHouseRateTypeKeys = ['Scales', 'Fixed', 'ShiftTypeSet', 'OnlySurcharges'] as const
export type SalaryHouseRateType = (typeof salaryHouseRateTypeKeys)[number]

export const breaktimeAlgorithmKeys = ['LowestRate', 'Halfway', 'AfterFourHours'] as const
export type BreaktimeAlgorithm = (typeof breaktimeAlgorithmKeys)[number]

export const marginFormulaSourceRateKeys = ['WorkerRate', 'ClientRate'] as const
/**
 * Has the same members as SalaryHouseTarget. TypeScript compares unions by their members, so it
 * accepts one type for the other and will not report a mix-up while the lists agree.
 */
export type MarginFormulaSourceRate = (typeof marginFormulaSourceRateKeys)[number]

// Invoices and payouts

export const invoiceAdapterKeys = ['Spreadsheet', 'Dovrania'] as const
export type InvoiceAdapter = (typeof invoiceAdapterKeys)[number]

export const invoiceBatchStatusKeys = [
  'Created',
  'Queued',
  'Processing',
  'Completed',
  'CompletedWithErrors',
  'Failed',
] as const
/**
 * A test for 'Completed' alone leaves out the batches that ended as 'CompletedWithErrors'.
 */
export type InvoiceBatchStatus = (typeof invoiceBatchStatusKeys)[number]

export const payoutAdapterKeys = ['Spreadsheet', 'SelfBilling', 'Easyflex'] as const
export type PayoutAdapter = (typeof payoutAdapterKeys)[number]

export const payoutStatusKeys = [
  'Created',
  'Queued',
  'Processing',
  'Completed',
  'CompletedWithErrors',
  'Failed',
] as const
/**
 * The members equal those of InvoiceBatchStatus, but the lists are independent: a status added to
 * one does not reach the other.
 */
export type PayoutStatus = (typeof payoutStatusKeys)[number]

export const payoutFeeUnitKeys = ['Invoice', 'Hour'] as const
export type PayoutFeeUnit = (typeof payoutFeeUnitKeys)[number]

export const payoutFeeValueTypeKeys = ['Percentage', 'Amount'] as const
export type PayoutFeeValueType = (typeof payoutFeeValueTypeKeys)[number]

export const feeCategoryKeys = [
  'AdministrationCosts',
  'SelfBilling',
  'Factoring',
  'Mediation',
  'Other',
] as const
export type FeeCategory = (typeof feeCategoryKeys)[number]

export const automaticProcessingPreferenceKeys = [
  'Disabled',
  'Daily',
  'Weekly',
  'TwiceMonthly',
  'Monthly',
  'Quarterly',
] as const
export type AutomaticProcessingPreference = (typeof automaticProcessingPreferenceKeys)[number]

export const bankTransactionBatchTypeKeys = ['SepaBatch', 'BankStatement'] as const
export type BankTransactionBatchType = (typeof bankTransactionBatchTypeKeys)[number]

export const fileGenerationStatusKeys = [
  'NotGenerated',
  'Queued',
  'Generating',
  'Completed',
  'Failed',
] as const
/**
 * Differs from the batch statuses: 'Generating' stands where they have 'Processing', and there is
 * no 'CompletedWithErrors'. Invoices must carry this status even while their `file_id` is absent,
 * which is what 'NotGenerated' allows.
 */
export type FileGenerationStatus = (typeof fileGenerationStatusKeys)[number]

// Contracts and signatures

const contractPartyKeys = ['Tenant', 'Client', 'Worker'] as const
export type ContractParty = (typeof contractPartyKeys)[number]

export const contractSigningStatusKeys = [
  'Pending',
  'Unsigned',
  'PartiallySigned',
  'FullySigned',
  'Expired',
  'Cancelled',
  'Failed',
] as const
export type ContractSigningStatus = (typeof contractSigningStatusKeys)[number]

export const contractVersionTypeKeys = ['FullySigned', 'PartiallySigned', 'Unsigned'] as const
/**
 * These are three of the ContractSigningStatus members, so a version type fits where a signing
 * status is expected. The reverse does not compile, because 'Pending', 'Expired', 'Cancelled' and
 * 'Failed' have no version type.
 */
export type ContractVersionType = (typeof contractVersionTypeKeys)[number]

export const contractTypeDefaultValidFromDateTypeKeys = [
  'FirstShift',
  'PlacementValidFromDate',
  'Today',
] as const
export type ContractTypeDefaultValidFromDateType = (typeof contractTypeDefaultValidFromDateTypeKeys)[number]

export const contractTypeDefaultValidThroughDateTypeKeys = [
  'LastShift',
  'PlacementValidThroughDate',
  'DefaultDuration',
] as const
/**
 * 'DefaultDuration' goes with `default_contract_duration` in ContractTypeSettings, a duration such
 * as "P1Y". That field may be absent or null, and the types do not tie the two together.
 */
export type ContractTypeDefaultValidThroughDateType =
  (typeof contractTypeDefaultValidThroughDateTypeKeys)[number]

export const signingAdapterKeys = ['Dovrania'] as const
/**
 * With one member the union is a single literal. SigningMethod types its private settings for this
 * adapter alone, so a second key here also calls for a look at that field.
 */
export type SigningAdapter = (typeof signingAdapterKeys)[number]

const signingTemplateFieldTypeKeys = ['Signature', 'Initials', 'CurrentDate', 'TextInput'] as const
export type SigningTemplateFieldType = (typeof signingTemplateFieldTypeKeys)[number]

export const signatureTypeKeys = ['Signature', 'Initials'] as const
/**
 * Both members are also signing template field types, whereas 'CurrentDate' and 'TextInput' have
 * no stored Signature to match.
 */
export type SignatureType = (typeof signatureTypeKeys)[number]

export const signatureGraphicTypeKeys = ['Drawing', 'Image', 'Text'] as const
/**
 * Decides which fields of a Signature hold the picture: 'Drawing' the drawn image and its trimmed
 * form, 'Text' the text and its image, 'Image' the file. Those fields are all optional, so the
 * compiler does not narrow them by this key.
 */
export type SignatureGraphicType = (typeof signatureGraphicTypeKeys)[number]

// Documents

export const documentModelTypeKeys = ['Worker', 'Client', 'Location'] as const
/**
 * Used by DocumentType. A Document's own `model_type` is a class name such as "App\Models\Worker",
 * so comparing it with 'Worker' compiles but does not match.
 */
export type DocumentModelType = (typeof documentModelTypeKeys)[number]

export const documentCategoryKeys = [
  'Resume',
  'Education',
  'Certificate',
  'Skill',
  'ID',
  'Contract',
  'Other',
] as const
export type DocumentCategory = (typeof documentCategoryKeys)[number]

export const documentDateValidationTypeKeys = ['ShiftDate', 'Now'] as const
export type DocumentDateValidationType = (typeof documentDateValidationTypeKeys)[number]

export const fileTypeKeys = [
  'Image',
  'PDF',
  'WordDocument',
  'Spreadsheet',
  'Archive',
  'Audio',
  'Video',
] as const
/**
 * These are groups of files, not MIME types. Checking a FileRecord against `allowedFileTypes`
 * needs a mapping from its `mime_type`, such as "application/pdf" to 'PDF'.
 */
export type FileType = (typeof fileTypeKeys)[number]

// Messages

export const messageCategoryKeys = [
  'Default',
  'ShiftAlert',
  'Availability',
  'Confirmation',
  'Invoice',
  'Worker',
  'Signup',
] as const
export type MessageCategory = (typeof messageCategoryKeys)[number]

export const communicationChannelKeys = ['Email', 'SMS', 'PushNotification', 'SiteNotification'] as const
export type CommunicationChannel = (typeof communicationChannelKeys)[number]

export const communicationTargetGroupKeys = ['Worker', 'Client', 'Planner', 'TenantAdmin', 'User'] as const
export type CommunicationTargetGroup = (typeof communicationTargetGroupKeys)[number]

export const communicationTemplateValueTypeKeys = ['DataField', 'Custom'] as const
export type CommunicationTemplateValueType = (typeof communicationTemplateValueTypeKeys)[number]

export const communicableEventPhaseKeys = [
  'Onboarding',
  'Planning',
  'Declarations',
  'Documents',
  'Contracts',
  'Invoices',
  'Authentication',
  'Other',
] as const
export type CommunicableEventPhase = (typeof communicableEventPhaseKeys)[number]

export const actionLogOutputLineTypeKeys = ['Info', 'Error', 'Warning'] as const
export type ActionLogOutputLineType = (typeof actionLogOutputLineTypeKeys)[number]

// Settings, views and reports

export const attributeModelKeys = AttributeModel.keys

export const modelAttributePolicyKeys = ['Full', 'ReadOnly', 'ReadOnlyWithRelationship', 'None'] as const
/**
 * On an AttributeDefinition an absent policy counts as 'Full', so null must not be read as 'None',
 * which is a member of its own.
 */
export type ModelAttributePolicy = (typeof modelAttributePolicyKeys)[number]

export const tenantSettingTypeKeys = [
  'Email',
  'Storage',
  'Invoices',
  'PublicTheme',
  'Privacy',
  'Theme',
  'Salary',
  'Security',
  'Contract',
  'SocialMedia',
  'Communication',
  'Matching',
  'Ai',
] as const
export type TenantSettingType = (typeof tenantSettingTypeKeys)[number]

export const emailDriverKeys = ['smtp', 'ses', 'mailgun', 'postmark', 'log'] as const
export type EmailDriver = (typeof emailDriverKeys)[number]

/**
 * Not exported, so other modules can use the ViewType union but cannot loop over the values at run
 * time.
 */
const viewTypeKeys = ['Client', 'Job', 'OpenShift', 'Shift', 'Timetable', 'Worker'] as const
export type ViewType = (typeof viewTypeKeys)[number]

export const groupShiftsByKeys = [
  'None',
  'DateAndLocation',
  'Location',
  'Role',
  'LocationAndRole',
  'ShiftStatus',
] as const
/**
 * A combined grouping is one key, not a list: 'LocationAndRole' equals neither 'Location' nor
 * 'Role' and needs a case of its own.
 */
export type GroupShiftsBy = (typeof groupShiftsByKeys)[number]

export const reportBaseModelKeys = [
  'Shift',
  'Worker',
  'Client',
  'Location',
  'ClientContact',
  'Document',
  'Declaration',
  'DeclarationComponent',
  'Invoice',
  'WorkerInvoice',
  'Job',
] as const
/**
 * 'Invoice' and 'WorkerInvoice' match separate records: the first is sent by the tenant, the
 * second comes from a self-employed worker.
 */
export type ReportBaseModel = (typeof reportBaseModelKeys)[number]
