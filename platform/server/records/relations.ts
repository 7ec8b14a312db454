/*
 * Describes how records are related and reads the related ones from the database. The relations of
 * a resource are those of the store followed by the ones listed here, and a relation's type
 * decides where the link is kept: on the record itself, on the other record, or by nesting. A
 * reader made by createRelationReader takes a relation and a record and gives back a list, also
 * for a relation to one record. The reader keeps its indexes for as long as it lives and doesn't
 * refresh them, so one that has to see later writes must be made anew.
 */
import type { PlatformRecord } from '@/core/store/record'
import { type RelationDefinition, relationSchema } from '@/core/store/relationSchema'
import { readField } from '@/core/util/readField'
import type { Database } from '../../database'
import { type TableName, tableOfModelClass } from '../../tables'
import { type ResourceName, readPath, recordsOf, toSnakeCase } from './resourceNames'

type StoreRelation = Pick<RelationDefinition, 'name' | 'foreignKey' | 'filter'> & {
  type: RelationDefinition['type']
  resource: ResourceName
}

/**
 * The type field tells these apart from the store's relations, and the reader switches on it. A
 * new kind needs its own case there, or it ends up in the default, which expects a foreign key.
 */
type ApiRelation =
  /** The record that a pair of fields names: "payable_by" by `payable_by_type` and `payable_by_id`. */
  | { type: 'named'; name: string; field: string; filter?: RelationDefinition['filter'] }
  /** The records that name this one in such a pair. */
  | { type: 'naming'; name: string; field: string; resource: TableName }
  /** Records that live inside this one. */
  | { type: 'inside'; name: string; resource: ResourceName }

export type Relation = StoreRelation | ApiRelation

/**
 * The resource goes along with the record because a named relation can lead to a different table
 * for each record.
 */
export interface RelatedRecord {
  resource: ResourceName
  record: PlatformRecord
}

/**
 * The key is on the record itself and follows from the name: "job" is read from job_id. It has to
 * be given when the two differ, as for "method" with invoice_method_id.
 */
const one = (name: string, resource: ResourceName, foreignKey = `${name}_id`): Relation => ({
  type: 'belongsTo',
  name,
  foreignKey,
  resource,
})
/**
 * Here the key is on the other records: the shifts of a booking are those whose booking_id is its
 * id.
 */
const many = (name: string, resource: ResourceName, foreignKey: string): Relation => ({
  type: 'hasMany',
  name,
  foreignKey,
  resource,
})
/** The records whose ids are in a list. */
const listed = (name: string, resource: ResourceName, foreignKey: string): Relation => ({
  type: 'hasManyJson',
  name,
  foreignKey,
  resource,
})
/**
 * The name doubles as the start of both field names, so "recipient" reads recipient_type and
 * recipient_id.
 */
const named = (name: string): Relation => ({ type: 'named', name, field: name })
/** The named record, when it is of one model: "model_as_client". */
const namedAs = (field: string, model: 'Client' | 'Location' | 'Worker'): Relation => ({
  ...{ type: 'named', name: `${field}_as_${model.toLowerCase()}`, field },
  // This is applied to the record that was found, so for a document of a worker "model_as_client"
  // gives an empty list and "model_as_worker" gives the worker.
  filter: ({ $model }) => $model === model,
})
const createdByUser = one('created_by_user', 'users')
const file = one('file', 'files')
/**
 * Invoices, shifts and worker invoices share this one object and therefore one index in a reader.
 * That works because the keys of the index hold the model as well as the id.
 */
const changes: Relation = { type: 'naming', name: 'changes', field: 'model', resource: 'modelChanges' }

/** Relations that only the API resolves, beside those of the store. */
const apiRelations: { [Name in ResourceName]?: Relation[] } = {
  actionLogs: [
    one('started_by_user', 'users'),
    many('changes', 'modelChanges', 'action_log_id'),
    many('sent_messages', 'messages', 'action_log_id'),
  ],
  bankTransactionBatches: [
    createdByUser,
    file,
    listed('invoices', 'invoices', 'invoice_ids'),
    listed('worker_invoices', 'workerInvoices', 'worker_invoice_ids'),
  ],
  bookings: [
    createdByUser,
    one('job', 'jobs'),
    one('location', 'locations'),
    one('role', 'roles'),
    one('worker', 'workers'),
    many('shifts', 'shifts', 'booking_id'),
  ],
  cancellations: [createdByUser],
  clientRateAgreements: [one('client', 'clients')],
  contracts: [
    many('actions', 'contractActions', 'contract_id'),
    one('booking', 'bookings'),
    one('client_contract_signer_contact', 'clientContacts'),
    many('invitations', 'contractInvitations', 'contract_id'),
    one('job', 'jobs'),
    one('placement', 'placements'),
    many('versions', 'contractVersions', 'contract_id'),
  ],
  declarationComponents: [
    one('cost_component', 'costComponents'),
    one('declaration', 'declarations'),
    one('invoice', 'invoices'),
    one('mediation_for_component', 'declarationComponents', 'mediation_for_declaration_component_id'),
  ],
  declarations: [
    { type: 'inside', name: 'components', resource: 'declarationComponents' },
    one('audited_by_user', 'users'),
    one('client', 'clients'),
    createdByUser,
    one('payout', 'payouts'),
    one('worker', 'workers'),
    one('worker_invoice', 'workerInvoices'),
  ],
  documents: [
    createdByUser,
    { type: 'inside', name: 'files', resource: 'files' },
    named('model'),
    namedAs('model', 'Client'),
    namedAs('model', 'Location'),
    namedAs('model', 'Worker'),
  ],
  fees: [one('invoice', 'invoices'), one('invoice_method', 'invoiceMethods'), named('payable_by')],
  invoiceBatches: [
    one('method', 'invoiceMethods', 'invoice_method_id'),
    one('report_file', 'files'),
    many('invoices', 'invoices', 'invoice_batch_id'),
  ],
  invoices: [
    changes,
    file,
    one('invoice_batch', 'invoiceBatches'),
    one('location', 'locations'),
    named('payable_by'),
    namedAs('payable_by', 'Client'),
    namedAs('payable_by', 'Worker'),
    one('role', 'roles'),
  ],
  messages: [one('action_log', 'actionLogs'), named('recipient'), named('related_model')],
  modelChanges: [one('action_log', 'actionLogs'), one('by_user', 'users')],
  notes: [createdByUser, named('model')],
  payouts: [
    one('method', 'payoutMethods', 'payout_method_id'),
    one('report_file', 'files'),
    many('worker_invoices', 'workerInvoices', 'payout_id'),
  ],
  shiftAlertRecipients: [
    { type: 'naming', name: 'relatedMessages', field: 'related_model', resource: 'messages' },
  ],
  shifts: [
    one('booking', 'bookings'),
    one('cancellation', 'cancellations'),
    changes,
    one('client_rate_agreement', 'clientRateAgreements'),
    one('client_salary_house', 'salaryHouses'),
    many('copies', 'shifts', 'copy_of_shift_id'),
    one('copy_of_shift', 'shifts'),
    one('margin_formula', 'marginFormulas'),
    one('placement', 'placements'),
    one('placement_type', 'placementTypes'),
    one('salary_house', 'salaryHouses'),
    one('worker_rate_agreement', 'workerRateAgreements'),
  ],
  signatures: [file],
  users: [many('client_contacts', 'clientContacts', 'user_id'), many('workers', 'workers', 'user_id')],
  workerInvoices: [
    one('bank_transaction_batch', 'bankTransactionBatches'),
    changes,
    one('client', 'clients'),
    file,
    one('location', 'locations'),
    one('payout', 'payouts'),
    one('worker', 'workers'),
  ],
  workerRateAgreements: [one('worker', 'workers')],
}

/**
 * The store's relations come first, so findRelation prefers them when a name occurs in both lists.
 * The list is new on each call but the relations in it are the same objects, which the reader's
 * indexes depend on.
 */
export const relationsOf = (resource: ResourceName): readonly Relation[] => [
  ...(relationSchema[resource] ?? []),
  ...(apiRelations[resource] ?? []),
]

/** By the name in the record or, as requests write it, in camel case. */
export const findRelation = (resource: ResourceName, name: string): Relation | undefined =>
  relationsOf(resource).find((relation) => relation.name === name || relation.name === toSnakeCase(name))

/**
 * The reader gives a list either way, so this is what tells a single record from a list that
 * happens to hold one.
 */
export const isToMany = ({ type }: Relation): boolean => type !== 'belongsTo' && type !== 'named'

/**
 * A field that is missing or holds something else counts as an empty list.
 */
const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])

/** How to read the records that are related to one; what it has to look through is indexed once. */
type RelationReader = (relation: Relation, record: PlatformRecord) => RelatedRecord[]

export function createRelationReader(database: Database): RelationReader {
  // The key is the relation object itself, not its name: "invoices" occurs under several resources
  // with different keys.
  const indexes = new Map<Relation, Map<string, PlatformRecord[]>>()

  // Goes through the resource once and groups its records by key, so that reading a relation for a
  // long list doesn't search the whole table for each record. A record with several keys is put in
  // the group of each.
  function indexOf(
    relation: Relation,
    resource: ResourceName,
    keysOf: (record: PlatformRecord) => unknown[],
  ) {
    let index = indexes.get(relation)
    if (!index) {
      index = new Map<string, PlatformRecord[]>()
      for (const record of recordsOf(database, resource)) {
        // Keys become text so that 12 and "12" meet. An empty key makes a group "null" or
        // "undefined", which no numeric id asks for.
        for (const key of keysOf(record).map(String)) {
          const group = index.get(key)
          if (group) group.push(record)
          else index.set(key, [record])
        }
      }
      indexes.set(relation, index)
    }
    return index
  }

  let lines: Map<number, PlatformRecord> | undefined
  // Lines of declarations have no table to search, so they are gathered from all declarations at
  // the first request and then found by id.
  function findLine(id: number) {
    lines ??= new Map(recordsOf(database, 'declarationComponents').map((line) => [line.id, line]))
    return lines.get(id)
  }

  // No resource, an empty id and a record that isn't found all give an empty list, so callers
  // needn't tell these apart.
  const findOne = (resource: ResourceName | undefined, id: unknown): RelatedRecord[] => {
    if (!resource || !id) return []
    const record =
      resource === 'declarationComponents' ? findLine(Number(id)) : database.find(resource, Number(id))
    return record ? [{ resource, record }] : []
  }

  function read(relation: Relation, record: PlatformRecord): RelatedRecord[] {
    const found = (resource: ResourceName, records: PlatformRecord[] = []) =>
      records.map((related) => ({ resource, record: related }))
    switch (relation.type) {
      case 'belongsTo':
        return findOne(relation.resource, readPath(record, relation.foreignKey))
      case 'hasManyJson':
        // The order of the ids is kept, and ids without a record drop out.
        return listOf(readPath(record, relation.foreignKey)).flatMap((id) => findOne(relation.resource, id))
      case 'named': {
        // The table depends on the record's own data. A class without a table gives undefined,
        // which findOne takes as nothing found.
        const table = tableOfModelClass(String(readField(record, `${relation.field}_type`)))
        return findOne(table, readField(record, `${relation.field}_id`))
      }
      case 'inside':
        return found(relation.resource, listOf(readField(record, relation.name)) as PlatformRecord[])
      case 'naming': {
        const { field, resource } = relation
        // A record with $model "Client" and id 12 is looked up as "App\Models\Client/12". Both
        // sides must write the key in exactly this form.
        const index = indexOf(relation, resource, (other) => [
          `${readField(other, `${field}_type`)}/${readField(other, `${field}_id`)}`,
        ])
        return found(resource, index.get(`App\\Models\\${record.$model}/${record.id}`))
      }
      default: {
        const { foreignKey, resource } = relation
        // The foreign key may hold one id or a list: with [3, 1] a record is found from 3 as well
        // as from 1.
        const index = indexOf(relation, resource, (other) => [readPath(other, foreignKey)].flat())
        return found(resource, index.get(String(record.id)))
      }
    }
  }

  return (relation, record) => {
    const related = read(relation, record)
    // Not every kind of relation has a filter. It comes after the reading, so the indexes hold
    // unfiltered records.
    const filter = 'filter' in relation ? relation.filter : undefined
    return filter ? related.filter((entry) => filter(entry.record)) : related
  }
}
