import { partition } from 'es-toolkit'
import { isObject } from '@/core/util/isObject'
import { flattenAttributes } from '@/domain/attributes/definitions'
import type { AttributeEntry } from '@/domain/records/attributes'

/** The VAT number of a sole trader may hold their citizen service number. */
const secretFields = ['iban', 'vat_registration_number']

/** What is typed in an agency's own fields may be the number of a person or of their papers; a choice can't be. */
const chosenTypes = ['boolean', 'enum', 'enumMultiple']

interface CleanedDraft<Data> {
  data: Data
  /** The paths at which something was left out. */
  leftOut: string[]
}

/** What someone typed, without what must not lie about on their device. */
export function leaveOutDraftSecrets<Data extends object>(
  data: Data,
  attributes: AttributeEntry[],
): CleanedDraft<Data> {
  const chosen = flattenAttributes(attributes).filter(({ type }) => chosenTypes.includes(type))
  const kept = new Set(chosen.map(({ name }) => name))
  const leftOut: string[] = []
  const isSecret = (field: string) =>
    secretFields.includes(field) ||
    (field.startsWith('custom_') && field !== 'custom_attributes' && !kept.has(field))

  function clean(value: unknown, path: readonly string[]): unknown {
    if (Array.isArray(value)) return value.map((item, position) => clean(item, [...path, String(position)]))
    if (!isObject(value)) return value
    const [secrets, others] = partition(Object.entries(value), ([field]) => isSecret(field))
    for (const [field, secret] of secrets) {
      if ((secret ?? '') !== '') leftOut.push([...path, field].join('.'))
    }
    return Object.fromEntries(others.map(([field, part]) => [field, clean(part, [...path, field])]))
  }
  return { data: clean(data, []) as Data, leftOut }
}
