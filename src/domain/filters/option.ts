import type { FilterDefinition } from '@/core/filter/definitions'
import type { TranslationValue } from '@/core/i18n/translationValue'
import type { RecordId } from '@/domain/records/values'

/** Whose app works out by the agency's rules what they earn, or what shifts they can ask for. */
export type AppWithRules = 'workers' | 'clients'

/** A field that a filter screen offers, and how it offers it. */
export interface FilterOption extends Omit<FilterDefinition, 'label' | 'textMode'> {
  /** Without a label the screen looks it up, by `labelKey` or else `key`. */
  label?: TranslationValue | string
  labelKey?: string
  /** Stands in the bar above the list too. */
  quick?: boolean
  /** Free text to search for, or a choice among values. */
  textMode?: 'Search' | 'Select'
  /** Telephone numbers stand in it, which people write in other ways than they are stored. */
  hasPhoneNumbers?: boolean
  documentTypeId?: RecordId
  contractTypeId?: RecordId
  /** Whose own app goes by the filter without holding the field: a condition on it says so. */
  unfitFor?: AppWithRules
}
