import { createContext, useContext } from 'react'
import type { FilterCondition, FilterQuery } from '@/core/filter/query'
import type { FilterOption } from '@/domain/filters/option'
import type { FilterSettings } from '@/domain/filters/useFilterOptions'

export interface FilterContextValue {
  /** The model whose records are filtered. */
  type: string
  /** What is in force: from the address, else the page's own, else that of the selected view. */
  filter: FilterQuery | undefined
  /** Puts a filter in the address; without one the page's or the view's own is in force again. */
  setFilter: (filter?: FilterQuery | null) => void
  filterOptions: readonly FilterOption[]
  settings: FilterSettings | undefined
}

export const FilterContext = createContext<FilterContextValue | null>(null)

/** The filter of the records around a component; null outside a `FilterProvider`. */
export const useFilterContext = (): FilterContextValue | null => useContext(FilterContext)

/** An option with the texts that a filter screen shows. */
export interface LabeledFilterOption extends FilterOption {
  label: string
  /** Of an option that stands in a group. */
  groupLabel?: string
  /** How many records hold each value, where the page knows it. */
  valueCounts?: readonly { value: unknown; count: number }[]
}

/**
 * The option that a condition is about. A stored one may ask for a piece of text in a number, date or record: it
 * is shown as it is tested.
 */
export function findOptionOf<Option extends FilterOption>(
  options: readonly Option[],
  { key, type }: Pick<FilterCondition, 'key' | 'type'>,
): Option | undefined {
  const ofKey = options.filter((option) => option.key === key)
  const [other] = ofKey
  return (
    ofKey.find((option) => option.type === type) ??
    (other && type === 'Text' ? { ...other, type, options: undefined } : undefined)
  )
}

export interface FilterOptionGroup {
  key: string
  /** Empty for the options that stand in no group. */
  label: string
  options: readonly LabeledFilterOption[]
}
