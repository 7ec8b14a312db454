import { memoize, round } from 'es-toolkit'
import type { User } from '@/core/auth/user'
import type { PlatformRecord } from '@/core/store/record'
import type { AttributeEntry } from '@/domain/records/attributes'
import type { Declaration, DeclarationComponent, Shift } from '@/domain/records/shifts'
import type { Database } from '../../database'
import { type TableName, type TableRecords, tableModels } from '../../tables'
import { clientRules, type Rule, staffRules, type Ties, workerRules } from './accessRules'
import { createClientLines } from './clientLines'
import type { ResourceName } from './resourceNames'
import { tiesOf } from './ties'

/** What one user may see of an agency's records. */
export interface Access {
  canSee: (resource: ResourceName, record: PlatformRecord) => boolean
  /** The record without the fields that are kept from the user. */
  present: (resource: ResourceName, record: PlatformRecord) => PlatformRecord
}

/** Fields that no answer holds, and those that only staff get. */
const secretFields: { [Name in TableName]?: readonly string[] } = {
  bookings: ['offered_terms'],
  contractInvitations: ['secret', 'fields', 'field_values'],
  users: ['pin_code'],
}
const staffFields: { [Name in TableName]?: readonly string[] } = {
  invoiceMethods: ['private_adapter_settings'],
  jobs: ['internal_title'],
  payoutMethods: ['private_adapter_settings'],
  roles: ['internal_title'],
  signingMethods: ['private_adapter_settings'],
}

/** Of others, workers and clients only learn who they are and how to reach them. */
const publicUserFields = [
  ...['id', '$model', 'created_at', 'updated_at', 'deleted_at', 'type', 'email', 'phone_number'],
  ...['first_name', 'last_name_prefix', 'last_name', 'avatar_uri', 'login_disabled', 'signup_state'],
]
/** Kept from clients: the private side of workers, and what they earn. */
const fieldsHiddenFromClients: { [Name in TableName]?: readonly string[] } = {
  bookings: ['notes_for_worker'],
  declarations: ['effective_worker_rates', 'effective_client_rates'],
  placements: ['notes_for_worker'],
  shifts: ['worker_rate', 'worker_vat_rate', 'worker_additional_rates', 'worker_rate_agreement_id'],
  workers: [
    ...['iban', 'iban_account_holder', 'vat_registration_number', 'invoice_number_prefix'],
    ...['invoice_sender_address', 'address_id', 'salary_scales'],
  ],
}

const workerPay = new Set(fieldsHiddenFromClients.shifts)

/** Kept from workers, and from contacts who don't see rates: what clients pay for the work. */
const clientPriceFields: { [Name in TableName]?: readonly string[] } = {
  declarations: ['effective_client_rates'],
  shifts: [
    ...['client_rate', 'client_rate_includes_vat', 'client_additional_rates', 'client_rate_agreement_id'],
    ...['client_salary_house_id', 'margin_formula_id'],
  ],
}

const fieldsHiddenFrom: Record<User['type'], { [Name in TableName]?: readonly string[] }> = {
  Client: fieldsHiddenFromClients,
  Worker: { ...clientPriceFields, bookings: ['notes_for_client'], placements: ['notes_for_client'] },
  Staff: {},
}

/** Whether it is a contact to whom the agency shows no rates. */
export const isWithoutRates = (database: Database, { id, type }: User): boolean =>
  type === 'Client' &&
  database.all('clientContacts').some(({ user_id, flags }) => user_id === id && flags.hide_rates)

/** Workers get the lines that they earn or pay; the others are between the agency and its clients. */
const isLineOfWorker = ({ payable_by, payable_to_worker }: DeclarationComponent): boolean =>
  payable_to_worker || payable_by === 'Worker'

/** Whether the record holds settings of expenses, which say what the agency adds to them. */
const hasExpenseSettings = (resource: ResourceName, record: PlatformRecord): boolean =>
  ['costComponents', 'placements', 'placementTypes'].includes(resource) || 'declaration_settings' in record

const withoutMediation = <Value>(value: Value): Value =>
  JSON.parse(JSON.stringify(value), (name, inner) =>
    /^mediation_(amount|percentage)$/.test(name) ? undefined : inner,
  )

function omit(record: PlatformRecord, isWithheld: (field: string) => boolean): PlatformRecord {
  if (!Object.keys(record).some(isWithheld)) return record
  return Object.fromEntries(
    Object.entries(record).filter(([field]) => !isWithheld(field)),
  ) as unknown as PlatformRecord
}

/** Tells clients how far away a worker lives, to about a kilometre, but not where. */
function withoutExactHome(worker: TableRecords['workers']): TableRecords['workers'] {
  const place = worker.geo_location
  if (!place) return worker
  const [longitude, latitude] = place.coordinates
  const coordinates: typeof place.coordinates = [round(longitude, 2), round(latitude, 2)]
  return { ...worker, geo_location: { ...place, coordinates } }
}

/** Without what is agreed with the other party. */
const withoutRatesOf = (
  party: 'worker' | 'client',
  { settings, ...placement }: TableRecords['placements'],
): TableRecords['placements'] => ({
  ...placement,
  settings: { ...settings, [`rate_agreement_for_${party}`]: undefined },
})

const pickPublic = (user: PlatformRecord): PlatformRecord =>
  Object.fromEntries(
    Object.entries(user).filter(([field]) => publicUserFields.includes(field)),
  ) as unknown as PlatformRecord

/**
 * The custom attributes that the agency shows to a type of user, by model. Records go on holding those that it has
 * deleted, which may have been hidden.
 */
function shownAttributes(database: Database, type: User['type']): Map<string, string[]> {
  const policy = type === 'Worker' ? 'policyWorker' : 'policyClient'
  const shown = (entries: readonly AttributeEntry[]): string[] =>
    entries.flatMap((entry) => {
      if (entry.type === 'group') return shown(entry.attributes ?? [])
      return entry[policy] === 'None' ? [] : entry.name
    })
  return new Map([
    ...database
      .all('attributeConfigurations')
      .map((one): [string, string[]] => [one.model, shown(one.model_attributes)]),
    // each type has fields of its own, under names that no other has
    ['Contract', database.all('contractTypes').flatMap((one) => shown(one.model_attributes ?? []))],
    ['Document', database.all('documentTypes').flatMap((one) => shown(one.model_attributes ?? []))],
  ])
}

/** What records keep from the user by settings: they don't change themselves when it does. */
export const describeWithheld = (database: Database, user: User): string =>
  JSON.stringify([isWithoutRates(database, user), [...shownAttributes(database, user.type)]])

const fileTables = [
  ...['contracts', 'contractVersions', 'documents', 'invoices', 'messages', 'signatures'],
  ...['tenantSettings', 'workerInvoices', 'workers'],
] as TableName[]

/** The ids in all fields, at any depth, that are named after a file. */
function fileIdsIn(value: unknown, isFile = false): number[] {
  if (typeof value === 'number') return isFile ? [value] : []
  if (typeof value !== 'object' || value === null) return []
  return Object.entries(value).flatMap(([field, inner]) => {
    const isFileField =
      /(^|_)file(s|_ids?)?$/.test(field) || (isFile && (/^\d+$/.test(field) || field === 'id'))
    return fileIdsIn(inner, isFileField)
  })
}

/** Files are seen by whoever uploaded them or sees a record that names them. */
function createFileRule(database: Database, userId: number, canSee: Access['canSee']): Rule<'files'> {
  let named: Set<number> | undefined
  return (file) => {
    named ??= new Set(
      fileTables.flatMap((table) =>
        database
          .all(table)
          .filter((record) => canSee(table, record))
          .flatMap((record) => fileIdsIn(record)),
      ),
    )
    return file.created_by_user_id === userId || named.has(file.id)
  }
}

const rulesByUserType = { Staff: staffRules, Client: clientRules, Worker: workerRules }

/** Whether users of a type ever get a table's records. */
export const isTableFor = (type: User['type'], table: TableName): boolean =>
  type === 'Staff' || table in rulesByUserType[type]

/** Made anew for each request: what someone may see follows from the records. */
export function createAccess(database: Database, user: User): Access {
  const isStaff = user.type === 'Staff'
  const rules = rulesByUserType[user.type]
  let ties: Ties | undefined
  const tiesOfUser = () => {
    ties ??= tiesOf(database, user)
    return ties
  }
  const attributesByModel = isStaff ? undefined : shownAttributes(database, user.type)

  const hidesRates = isWithoutRates(database, user)
  const clientLinesOf = user.type === 'Client' ? createClientLines(database, hidesRates) : undefined
  function listLines({ id, components }: Declaration): DeclarationComponent[] {
    if (clientLinesOf) return clientLinesOf(id)
    return user.type === 'Worker' ? components.filter(isLineOfWorker) : components
  }
  const presentLine = (line: DeclarationComponent): DeclarationComponent | undefined => {
    if (clientLinesOf) return clientLinesOf(line.declaration_id).find(({ id }) => id === line.id)
    return user.type === 'Worker' && !isLineOfWorker(line) ? undefined : line
  }

  const canSee: Access['canSee'] = (resource, record) => {
    if (resource === 'declarationComponents') {
      const line = record as DeclarationComponent
      const declaration = database.find('declarations', line.declaration_id)
      return !!declaration && canSee('declarations', declaration) && !!presentLine(line)
    }
    if (resource === 'files' && !isStaff) return canSeeFile(record as TableRecords['files'], tiesOfUser())
    const rule = rules[resource] as Rule<TableName> | undefined
    return rule ? rule(record as TableRecords[TableName], tiesOfUser()) : isStaff
  }
  const isOfOtherWorker = ({ worker_id }: Shift) =>
    user.type === 'Worker' && Boolean(worker_id) && !tiesOfUser().workers.has(worker_id)
  const canSeeFile = createFileRule(database, user.id, canSee)

  /** Tells of a table's records which fields are kept from the user. */
  const getFieldTest = memoize((resource: TableName) => {
    const fields = new Set([
      ...(secretFields[resource] ?? []),
      ...(isStaff ? [] : (staffFields[resource] ?? [])),
      ...(fieldsHiddenFrom[user.type][resource] ?? []),
      ...((hidesRates && clientPriceFields[resource]) || []),
    ])
    const attributes = attributesByModel?.get(tableModels[resource])
    const isHiddenAttribute = (field: string) =>
      attributes !== undefined && field.startsWith('custom_') && !attributes.includes(field)
    return (field: string) => fields.has(field) || isHiddenAttribute(field)
  })

  function presentPlacement(placement: TableRecords['placements']) {
    if (user.type === 'Worker') return withoutRatesOf('client', placement)
    const shown = withoutRatesOf('worker', placement)
    return hidesRates ? withoutRatesOf('client', shown) : shown
  }

  /** Of some fields, workers and clients get what concerns them. */
  function presentInPart(resource: TableName, record: PlatformRecord): PlatformRecord {
    if (resource === 'declarations') {
      return { ...record, components: listLines(record as Declaration) } as PlatformRecord
    }
    if (resource === 'workers' && user.type === 'Client') {
      return withoutExactHome(record as TableRecords['workers'])
    }
    if (resource === 'shifts' && isOfOtherWorker(record as Shift)) {
      return omit(record, (field) => workerPay.has(field))
    }
    const shown = resource === 'placements' ? presentPlacement(record as TableRecords['placements']) : record
    return user.type === 'Worker' && hasExpenseSettings(resource, shown) ? withoutMediation(shown) : shown
  }

  return {
    canSee,
    present: (resource, record) => {
      if (resource === 'declarationComponents') return presentLine(record as DeclarationComponent) ?? record
      if (resource === 'users' && !isStaff && record.id !== user.id) return pickPublic(record)
      const shown = omit(record, getFieldTest(resource))
      return isStaff ? shown : presentInPart(resource, shown)
    },
  }
}
