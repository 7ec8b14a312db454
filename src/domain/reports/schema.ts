/*
 * Expands a terse table of models into reportModelSchema, once, when the module loads. Column
 * names are looked up in the shared reportColumns for their type and label, and joins get theirs
 * from joinLabels. Readers start at a model by name and go on by the model name that a join holds,
 * so models may refer to each other in circles without being nested. Looking up a name that the
 * table lacks gives undefined, which callers have to allow for.
 */
import type { ReportColumnType } from '@/domain/enums/reports'
import { reportColumns } from './columns'

/**
 * A column as reports and filters use it. The schema holds it with its bare name; getReportColumns
 * makes copies with the path in front, such as "worker.user.email", and leaves the schema's own
 * objects as they are.
 */
export interface ReportColumn {
  /** The server's name; of a joined model with the path to it in front. */
  name: string
  /**
   * Dutch, as the filters put it under nl. For a tenant's attribute without a Dutch label it is
   * the attribute's name.
   */
  label: string
  /**
   * Decides whether the column can be filtered by: a type that filterOptions.ts has no counterpart
   * for yields no filter, unless the column is listed there with its keys.
   */
  type: ReportColumnType
  /** Made by the server for reports only: it can't be filtered by. */
  isAlias: boolean
}

/**
 * One step from a model to another. Several joins of a model may lead to the same target, as
 * auditedByUser and createdByUser of Declaration both lead to User, so a step is known by its name
 * and not by its target.
 */
export interface ReportJoin {
  /**
   * The step as it stands in a path. Paths are split at dots, so a name must not contain one.
   */
  name: string
  /** The model that it leads to. */
  model: ReportModelName
  /**
   * Also names the group of filters that the joined model brings; deeper groups are strung
   * together, as in "Kandidaat > Gebruiker".
   */
  label: string
}

export interface ReportModel {
  /**
   * Ordinary columns first, then aliases. Those of User still include pin_code and fcm_tokens
   * here; reportModelColumns takes them out, so whatever offers columns to people should read them
   * through that function.
   */
  columns: readonly ReportColumn[]
  /**
   * These can form circles, such as Client to ClientContact and back, and DeclarationComponent
   * even leads to itself. Code that follows them without given paths needs a limit of its own,
   * like the one in reportJoinPaths.
   */
  joins: readonly ReportJoin[]
}

/**
 * How a model is written down below: names only. Since types and labels come from one table by
 * column name, a column such as created_at is described alike in every model that lists it.
 */
interface ModelSource {
  /**
   * Tied to the keys of reportColumns, so a new column needs an entry there before it can be
   * listed here.
   */
  columns: readonly (keyof typeof reportColumns)[]
  /** Those of the columns that hold a text in several languages here. */
  translated?: readonly string[]
  /**
   * These become columns with isAlias set: they can be part of a report, but get no filter.
   */
  aliases?: readonly (keyof typeof reportColumns)[]
  /**
   * From the name of the join to the name of its target. The target is a plain string to the
   * compiler; whether it is a model is checked when the schema is built.
   */
  joins?: Readonly<Record<string, string>>
}

// biome-ignore format: one name a line would make this file very long
const models = {
  Address: {
    columns: [
      'id', 'street', 'house_number', 'house_number_suffix', 'postal_code', 'city', 'neighborhood',
      'province', 'country_code', 'source', 'geo_location', 'created_at', 'updated_at', 'deleted_at',
    ],
    aliases: ['address_line1', 'address_line2'],
  },
  Booking: {
    columns: [
      'id', 'client_contact_user_ids', 'notes_for_worker', 'notes_for_client', 'created_at', 'updated_at',
    ],
    aliases: ['worker_rates', 'client_rates', 'formatted_worker_rates', 'formatted_client_rates'],
    joins: { createdByUser: 'User', location: 'Location', worker: 'Worker', job: 'Job' },
  },
  Cancellation: {
    columns: [
      'id', 'by_user_type', 'reason', 'comments', 'hours_before_first_shift', 'number_of_shifts',
      'shifts_were_booked', 'created_at', 'updated_at',
    ],
    joins: {
      byUser: 'User', worker: 'Worker', client: 'Client', location: 'Location', createdByUser: 'User',
    },
  },
  Client: {
    columns: [
      'id', 'name', 'billing_address', 'billing_email', 'chamber_of_commerce_number', 'created_at',
      'updated_at', 'deleted_at',
    ],
    joins: { officeAddress: 'Address', contractSignerContact: 'ClientContact' },
  },
  ClientContact: {
    columns: ['id', 'location_roles', 'created_at', 'updated_at', 'deleted_at'],
    joins: { client: 'Client', user: 'User' },
  },
  ClientRateAgreement: {
    columns: [
      'id', 'rate', 'declaration_settings', 'sort_order', 'valid_from', 'valid_through', 'created_at',
      'updated_at', 'deleted_at',
    ],
    joins: { createdByUser: 'User', client: 'Client' },
  },
  Contract: {
    columns: [
      'id', 'role_ids', 'location_ids', 'valid_from', 'valid_through', 'signing_status', 'created_at',
      'updated_at', 'deleted_at',
    ],
    aliases: ['client_contact_full_name', 'worker_full_name', 'role_titles', 'location_names'],
    joins: {
      clientContractSignerContact: 'ClientContact', booking: 'Booking', placement: 'Placement',
      worker: 'Worker', client: 'Client', job: 'Job',
    },
  },
  CostComponent: {
    columns: [
      'id', 'title', 'short_title', 'icon', 'type', 'payable_by', 'expense_settings', 'default_vat_rate',
      'created_at', 'updated_at', 'deleted_at',
    ],
  },
  Declaration: {
    columns: [
      'id', 'effective_worker_rates', 'effective_client_rates', 'comments', 'is_correction', 'is_disputed',
      'approval_required_from_user_type', 'approved_at', 'rejected_at', 'approval_resolved_at',
      'invoiced_client_at', 'invoiced_worker_at', 'created_at', 'updated_at', 'deleted_at',
    ],
    joins: {
      workerInvoice: 'WorkerInvoice', auditedByUser: 'User', worker: 'Worker', client: 'Client',
      shift: 'Shift', createdByUser: 'User',
    },
  },
  DeclarationComponent: {
    columns: [
      'id', 'invoiceable_by', 'payable_by', 'payable_to_worker', 'description', 'percentage',
      'amount_per_unit', 'quantity', 'amount', 'vat_rate', 'vat_rate_for_client', 'payout_status',
      'payout_adapter_data', 'invoiced_at', 'created_at', 'updated_at',
    ],
    aliases: ['summary', 'vat_amount', 'amount_per_unit_including_vat', 'amount_including_vat'],
    joins: {
      declaration: 'Declaration', costComponent: 'CostComponent',
      mediationForComponent: 'DeclarationComponent', invoice: 'Invoice',
    },
  },
  Document: {
    columns: ['id', 'valid_from', 'valid_until', 'verified_at', 'created_at', 'updated_at', 'deleted_at'],
    joins: {
      type: 'DocumentType', verifiedByUser: 'User', createdByUser: 'User', modelAsClient: 'Client',
      modelAsLocation: 'Location', modelAsWorker: 'Worker',
    },
  },
  DocumentType: {
    columns: ['id', 'title', 'category', 'created_at', 'updated_at', 'deleted_at', 'visible_to_relations'],
    translated: ['title'],
  },
  FlowConfiguration: {
    columns: [
      'id', 'title', 'worker_document_requirements', 'client_document_requirements',
      'location_document_requirements',
    ],
  },
  Invoice: {
    columns: [
      'id', 'payable_by_type', 'cost_center', 'month', 'invoice_number', 'invoice_date', 'due_date',
      'total_amount', 'vat_amount', 'total_amount_including_vat', 'file_status', 'error_message', 'paid_at',
      'created_at', 'updated_at', 'deleted_at',
    ],
    joins: { role: 'Role', location: 'Location', payableByAsClient: 'Client', payableByAsWorker: 'Worker' },
  },
  Job: {
    columns: [
      'id', 'title', 'internal_title', 'can_have_shifts', 'short_description', 'description', 'cost_center',
      'archived_at', 'created_at', 'updated_at', 'deleted_at',
    ],
    translated: ['title', 'description'],
    joins: { role: 'Role', location: 'Location', client: 'Client', createdByUser: 'User' },
  },
  Location: {
    columns: [
      'id', 'name', 'geo_location', 'billing_address', 'billing_email', 'cost_center', 'created_at',
      'updated_at', 'deleted_at',
    ],
    joins: { client: 'Client', address: 'Address', contractSignerContact: 'ClientContact' },
  },
  MarginFormula: {
    columns: [
      'id', 'title', 'source_rate', 'labor_relation', 'sort_order', 'created_at', 'updated_at', 'deleted_at',
    ],
  },
  Placement: {
    columns: [
      'id', 'mode', 'location_ids', 'valid_from', 'valid_through', 'description', 'client_contact_user_ids',
      'notes_for_worker', 'notes_for_client', 'created_at', 'updated_at', 'deleted_at',
    ],
    joins: { type: 'PlacementType', role: 'Role', worker: 'Worker', client: 'Client', createdByUser: 'User' },
  },
  PlacementType: {
    columns: ['id', 'title', 'labor_relation', 'created_at', 'updated_at', 'deleted_at'],
  },
  Role: {
    columns: ['id', 'title', 'internal_title', 'is_archived', 'deleted_at'],
    translated: ['title'],
  },
  SalaryHouse: {
    columns: [
      'id', 'target', 'rate_type', 'title', 'labor_relation', 'sort_order', 'created_at', 'updated_at',
      'deleted_at',
    ],
  },
  Shift: {
    columns: [
      'id', 'reason_for_copy', 'number_of_workers', 'flow_preset', 'audience', 'date', 'starts_at',
      'ends_at', 'hours_breaktime', 'on_call_shift_type', 'on_call_starts_at', 'on_call_ends_at',
      'on_call_active_periods', 'worker_rate', 'worker_additional_rates', 'worker_vat_rate', 'client_rate',
      'client_additional_rates', 'client_rate_includes_vat', 'labor_relation', 'status',
      'shift_was_modified_by_declaration', 'created_at', 'updated_at', 'deleted_at',
    ],
    aliases: [
      'formatted_times', 'formatted_breaktime', 'on_call_formatted_times', 'friendly_status',
      'workable_hours', 'on_call_hours', 'declaration_summary', 'breaktime_minutes',
      'declaration_rates_summary', 'declaration_expenses_summary', 'number_of_hours_during_evening',
      'cost_center', 'names_of_workers_in_concept',
    ],
    joins: {
      role: 'Role', copyOfShift: 'Shift', booking: 'Booking', placement: 'Placement',
      cancellation: 'Cancellation', flowConfiguration: 'FlowConfiguration', shiftType: 'ShiftType',
      salaryHouse: 'SalaryHouse', workerRateAgreement: 'WorkerRateAgreement',
      clientRateAgreement: 'ClientRateAgreement', clientSalaryHouse: 'SalaryHouse',
      marginFormula: 'MarginFormula', createdByUser: 'User', client: 'Client', location: 'Location',
      worker: 'Worker', job: 'Job',
    },
  },
  ShiftType: {
    columns: [
      'id', 'key', 'code', 'title', 'days_of_week', 'shift_attributes', 'created_at', 'updated_at',
      'deleted_at',
    ],
    joins: { shiftTypeSet: 'ShiftTypeSet' },
  },
  ShiftTypeSet: {
    columns: ['id', 'title', 'shift_filter', 'sort_order', 'created_at', 'updated_at', 'deleted_at'],
  },
  User: {
    columns: [
      'id', 'signup_state', 'first_name', 'last_name_prefix', 'last_name', 'email', 'email_verified_at',
      'last_login_at', 'privacy_statement_accepted_at', 'pin_code', 'pin_code_set_at', 'login_disabled',
      'phone_number', 'social_media_profiles', 'fcm_tokens', 'created_at', 'updated_at', 'deleted_at',
      'ui_flags',
    ],
    aliases: ['phone_number_human_readable', 'full_name', 'gender'],
  },
  Worker: {
    columns: [
      'id', 'gender', 'date_of_birth', 'role_ids', 'iban', 'iban_account_holder', 'labor_relations',
      'is_self_employed', 'company_name', 'chamber_of_commerce_number', 'vat_registration_number',
      'invoice_number_prefix', 'self_billing_is_enabled', 'invoice_sender_address', 'geo_location',
      'deleted_at', 'created_at', 'updated_at',
    ],
    aliases: ['full_name', 'last_worked_shift_date', 'next_booked_shift_date'],
    joins: { user: 'User', address: 'Address' },
  },
  WorkerInvoice: {
    columns: [
      'id', 'is_pro_forma_invoice', 'is_manual_upload', 'payable_by', 'cost_center', 'invoice_number',
      'invoice_date', 'due_date', 'total_amount', 'vat_amount', 'total_amount_including_vat', 'file_status',
      'error_message', 'paid_at', 'created_at', 'updated_at', 'deleted_at',
    ],
    joins: { location: 'Location', worker: 'Worker', client: 'Client' },
  },
  WorkerRateAgreement: {
    columns: [
      'id', 'rate', 'valid_from', 'valid_through', 'sort_order', 'created_at', 'updated_at', 'deleted_at',
    ],
    joins: { worker: 'Worker', createdByUser: 'User' },
  },
} satisfies Record<string, ModelSource>

/**
 * The exact names survive because the table is checked with satisfies; annotated as a Record of
 * strings, it would leave just string here.
 */
export type ReportModelName = keyof typeof models

/**
 * Keyed by the name of the join, not by its target: user and createdByUser both lead to User but
 * read differently. A join without an entry, such as booking, is labelled with its own name.
 */
const joinLabels: Record<string, string | undefined> = {
  address: 'Adres',
  cancellation: 'Annulering',
  client: 'Klant',
  createdByUser: 'Aangemaakt door',
  declaration: 'Declaratie',
  flowConfiguration: 'Flowconfiguratie',
  job: 'Vacature',
  location: 'Locatie',
  modelAsClient: 'Klant',
  modelAsLocation: 'Locatie',
  modelAsWorker: 'Kandidaat',
  role: 'Rol',
  shift: 'Dienst',
  shiftType: 'Diensttype',
  shiftTypeSet: 'Diensttype-set',
  user: 'Gebruiker',
  worker: 'Kandidaat',
  workerInvoice: 'Kandidaatfactuur',
}

/**
 * The title of Job comes out as { name: 'title', label: 'Titel', type: 'TranslationValue',
 * isAlias: false }.
 */
function describeColumn(
  name: keyof typeof reportColumns,
  isTranslated: boolean,
  isAlias: boolean,
): ReportColumn {
  const column = reportColumns[name]
  // An entry is either a pair of type and label or just a label, which then stands for a column of
  // type String.
  const [type, label] = typeof column === 'string' ? (['String', column] as const) : column
  // Being translated belongs to the model, not to the column name: title is a TranslationValue in
  // Role and Job, but keeps the type from the table in ShiftType. The label is the same in both
  // cases.
  return { name, label, type: isTranslated ? 'TranslationValue' : type, isAlias }
}

/**
 * Looks at own keys alone, so a name that every object inherits, such as "toString", doesn't pass
 * for a model.
 */
const isModelName = (name: string): name is ReportModelName => Object.hasOwn(models, name)

/**
 * Keeps the order of the source, which is also the order in which columns and filters are listed
 * later. Translations are looked up for ordinary columns only, so naming an alias in translated
 * has no effect. A join to an unknown model is left out without a warning. Address, for example,
 * gets 14 columns and 2 aliases, 16 in all, and no joins.
 */
const describeModel = ({ columns, translated = [], aliases = [], joins = {} }: ModelSource): ReportModel => ({
  columns: [
    ...columns.map((name) => describeColumn(name, translated.includes(name), false)),
    ...aliases.map((name) => describeColumn(name, false, true)),
  ],
  joins: Object.entries(joins).flatMap(([name, model]) =>
    isModelName(model) ? { name, model, label: joinLabels[name] ?? name } : [],
  ),
})

/** What the server can report, by model name: the columns of a model and the way from it to others. */
export const reportModelSchema: { readonly [model: string]: ReportModel | undefined } = Object.fromEntries(
  Object.entries<ModelSource>(models).map(([name, source]) => [name, describeModel(source)]),
)
