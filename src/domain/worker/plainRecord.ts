import { mapValues } from 'es-toolkit/object'
import { isObject } from '@/core/util/isObject'

/** Copies are kept: the store gives the same record until something in it changes. */
const copies = new WeakMap<object, object>()

const isRecordList = (value: unknown): boolean =>
  Array.isArray(value) && isObject(value[0]) && '$model' in value[0]

/** People whom no rule looks at. */
const isAside = (name: string): boolean => name === 'created_by_user' || name === 'contract_signer_contact'

/** Rules ask for documents, and whether staff must have looked at them. */
const isAskedFor = (name: string): boolean => name === 'documents' || name === 'document_types'

/** What belongs to a record stays behind, but for what rules ask for. */
const isLeftOut = (name: string, field: unknown): boolean =>
  isAside(name) || (!isAskedFor(name) && isRecordList(field))

function toPlain(value: unknown): unknown {
  if (!isObject(value) || !('$model' in value)) return value
  const known = copies.get(value)
  if (known) return known
  const copy = Object.fromEntries(
    Object.entries(value)
      .filter(([name, field]) => !isLeftOut(name, field))
      .map(([name, field]) => [name, toPlain(field)]),
  )
  copies.set(value, copy)
  return copy
}

/**
 * A record to post to the background worker: with those it belongs to, without most lists of those that
 * belong to it, which would take most of the store along.
 */
export const plainRecord = <Model extends object>(record: Model): Model =>
  // what is left out is optional in every record
  toPlain(record) as Model

/** Lists of records to post, by name. */
export const plainRecords = <Lists extends { readonly [name: string]: readonly object[] }>(
  lists: Lists,
): Lists => mapValues(lists, (list) => list.map(plainRecord)) as unknown as Lists
