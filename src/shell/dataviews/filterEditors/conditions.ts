// A filter as these screens know it: at most one condition for each field, at the top of the query.
import { type FilterCondition, type FilterQuery, isFilterCondition } from '@/core/filter/query'
import type { LabeledFilterOption } from '../filterContext'

type Filter = FilterQuery | null | undefined

export const listConditions = (filter: Filter): FilterCondition[] => filter?.q.filter(isFilterCondition) ?? []

export const findCondition = (filter: Filter, key: string): FilterCondition | undefined =>
  listConditions(filter).find((condition) => condition.key === key)

/** The conditions with that of one field replaced, or left out; groups of conditions fall away. */
export const replaceCondition = (
  filter: Filter,
  key: string,
  condition: FilterCondition | undefined,
): FilterCondition[] => [
  ...listConditions(filter).filter((other) => other.key !== key),
  ...(condition ? [condition] : []),
]

const isGiven = (value: unknown) => value !== undefined && value !== null && value !== ''

/** Whether a condition asks for something; false and 0 are values too. */
export const isActiveCondition = (condition: FilterCondition | undefined): boolean =>
  condition !== undefined &&
  (isGiven(condition.value) || isGiven(condition.valueMax) || Boolean(condition.values?.length))

/** The filtered fields that the screen doesn't know, or not any more. */
export function listUnknownKeys(filter: Filter, options: readonly LabeledFilterOption[]): string[] {
  const known = new Set(options.map(({ key }) => key))
  return [...new Set(listConditions(filter).map(({ key }) => key))].filter((key) => !known.has(key))
}

/** What every editor of a field's condition gets. */
export interface FilterEditorProps {
  filterOption: LabeledFilterOption
  value: FilterCondition | undefined
  /** Without a condition the field isn't filtered on. */
  onChange: (condition: FilterCondition | undefined, key: string) => void
}
