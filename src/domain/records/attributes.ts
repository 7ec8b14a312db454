import type { Choice } from '@/core/enums/choices'
import type { TranslationValue } from '@/core/i18n/translationValue'
import type { PlatformRecord, SyncedResourceName } from '@/core/store/record'
import type { AttributeModel, AttributeType, ModelAttributePolicy } from '@/domain/records/enumKeys'
import type { ApiDate } from '@/domain/records/values'

/** A field that a tenant adds to a record. Its value stands in the record's top-level field `name`. */
export interface AttributeDefinition {
  type: Exclude<AttributeType, 'group'>
  /** "custom_" and 16 characters. */
  name: string
  label: TranslationValue
  info?: TranslationValue | null
  isRequired?: boolean | null
  /** Absent counts as "Full". */
  policyWorker?: ModelAttributePolicy | null
  /** Absent counts as "Full". */
  policyClient?: ModelAttributePolicy | null
  maxLength?: number | null
  minValue?: number | null
  maxValue?: number | null
  decimals?: number | null
  unit?: string | null
  minDate?: ApiDate | null
  maxDate?: ApiDate | null
  /** Of the types "enum" and "enumMultiple". */
  options?: Choice[] | null
  /** The kind of input; absent means "text". */
  component?: string | null
  /** Where the types "modelId" and "modelIdMultiple" find their records; absent means "workers". */
  resource?: SyncedResourceName | null
  defaultValue?: string | boolean | number | null
  nullable?: boolean | null
  indexColumn?: boolean | null
  allowUserInput?: boolean | null
  includeInStatistics?: boolean | null
}

export interface AttributeGroup {
  type: 'group'
  /** "group_" and 16 characters. */
  name: string
  label: TranslationValue
  /** A new group may have none yet. */
  attributes?: AttributeEntry[] | null
}

export type AttributeEntry = AttributeDefinition | AttributeGroup

/** The custom attributes of one model; there is at most one for each. */
export interface AttributeConfiguration extends PlatformRecord {
  model: AttributeModel
  /** In the order in which they are shown. */
  model_attributes: AttributeEntry[]
}
