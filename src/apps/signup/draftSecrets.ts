import { mapValues, omitBy } from 'es-toolkit'
import { isObject } from '@/core/util/isObject'
import { flattenAttributes } from '@/domain/attributes/definitions'
import type { AttributeEntry } from '@/domain/records/attributes'

/** The VAT number of a sole trader may hold their citizen service number. */
const secretFields = ['iban', 'vat_registration_number']

/** What is typed in an agency's own fields may be the number of a person or of their papers; a choice can't be. */
const chosenTypes = ['boolean', 'enum', 'enumMultiple']

/** What someone typed, without what must not lie about on their device. */
export function leaveOutDraftSecrets<Data extends object>(data: Data, attributes: AttributeEntry[]): Data {
  const chosen = flattenAttributes(attributes).filter(({ type }) => chosenTypes.includes(type))
  const kept = new Set(chosen.map(({ name }) => name))
  const isSecret = (field: string) =>
    secretFields.includes(field) ||
    (field.startsWith('custom_') && field !== 'custom_attributes' && !kept.has(field))

  function clean(value: unknown): unknown {
    if (Array.isArray(value)) return value.map(clean)
    return isObject(value)
      ? mapValues(
          omitBy(value, (_, field) => isSecret(String(field))),
          clean,
        )
      : value
  }
  return clean(data) as Data
}
