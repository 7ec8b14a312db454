import type { AttributeType } from '../enums/attributes'
import { getAttributeTypeIcon } from '../enums/attributes'
import type { Choice } from '../enums/choices'
import type { EnumDefinition } from '../enums/registry'
import type { TranslationValue } from '../i18n/translationValue'
import type { SyncedResourceName } from '../store/record'
import type { FilterCondition, FilterType } from './query'

/** A field that a filter screen offers. */
export interface FilterDefinition {
  /** Dotted path into the record. */
  key: string
  type: FilterType
  label?: TranslationValue
  group?: string
  icon?: string
  /** The choices of an "Array". */
  options?: EnumDefinition | readonly Choice[] | null
  /** Where the type "ModelId" finds its records. */
  resource?: SyncedResourceName
  /** A text that is chosen from a list. */
  textMode?: 'Select'
}

/** The condition that a filter screen starts from when the user adds a field. */
export function defaultFilterCondition({
  key,
  type,
}: Pick<FilterDefinition, 'key' | 'type'>): FilterCondition {
  switch (type) {
    case 'Text':
      return { key, type, operator: 'LIKE' }
    case 'Number':
    case 'Boolean':
      return { key, type, operator: '=' }
    case 'Date':
      return { key, type, operator: 'BETWEEN' }
    case 'Array':
    case 'ModelId':
      return { key, type, operator: 'IN', values: [] }
    case 'GeoDistance':
      return { key, type, operator: '<=', value: 25 }
    case 'Document':
    case 'Contract':
      return { key, type, value: true }
    default:
      throw new Error(`Unknown filter type: ${type}`)
  }
}

/** What a filter needs to know of a custom attribute. */
interface FilterableAttribute {
  name: string
  type: AttributeType | EnumDefinition
  label?: TranslationValue | null
  options?: FilterDefinition['options']
  resource?: SyncedResourceName | null
}

/** A custom attribute as a field to filter on; `group` is where the record that carries it is found. */
export function attributeToFilterDefinition(
  { name, type, label, options, resource }: FilterableAttribute,
  group?: string,
): FilterDefinition {
  const field = {
    key: group ? `${group}.${name}` : name,
    label: label ?? { nl: name },
    group,
    icon: getAttributeTypeIcon(type),
  }
  switch (type) {
    case 'enum':
    case 'enumMultiple':
      return { ...field, type: 'Array', options }
    case 'boolean':
      return { ...field, type: 'Boolean' }
    case 'number':
    case 'currency':
      return { ...field, type: 'Number' }
    case 'date':
      return { ...field, type: 'Date' }
    case 'modelId':
    case 'modelIdMultiple':
      return { ...field, type: 'ModelId', resource: resource ?? 'workers' }
    default:
      return { ...field, type: 'Text', textMode: 'Select' }
  }
}
