// A filter as these screens know it: for each field one condition that they can show, and the rest as it is.
import {
  type FilterCondition,
  type FilterEntry,
  type FilterOperator,
  type FilterQuery,
  isFilterCondition,
  isNestedQuery,
} from '@/core/filter/query'
import type { LabeledFilterOption } from '../filterContext'

type Filter = FilterQuery | null | undefined

/** All that a record has to meet; the choices of an "Or" are one such thing together. */
function listRequirements(filter: Filter): FilterEntry[] {
  if (!filter) return []
  if (filter.logic === 'Or' && filter.q.length > 1) return [filter]
  return filter.q.flatMap((entry) => (isNestedQuery(entry) ? listRequirements(entry) : entry))
}

export const listConditions = (filter: Filter): FilterCondition[] =>
  listRequirements(filter).filter(isFilterCondition)

/** Those that the inputs write; another one would look like its opposite there. */
const shownOperators: readonly FilterOperator[] = ['=', '<', '<=', '>', '>=', 'BETWEEN', 'LIKE', 'IN']

const isShown = ({ operator = '=' }: FilterCondition) => shownOperators.includes(operator)

/** The condition that the input of a field shows and changes. */
export const findCondition = (filter: Filter, key: string): FilterCondition | undefined =>
  listConditions(filter).find((condition) => condition.key === key && isShown(condition))

export const removeEntries = (
  filter: Filter,
  entries: readonly (FilterEntry | undefined)[],
): FilterQuery => ({
  q: listRequirements(filter).filter((entry) => !entries.includes(entry)),
})

/** The filter with what the input of a field asks now; all that it doesn't show stays. */
export function replaceCondition(
  filter: Filter,
  key: string,
  condition: FilterCondition | undefined,
): FilterQuery {
  const { q } = removeEntries(filter, [findCondition(filter, key)])
  return { q: condition ? [...q, condition] : q }
}

const isGiven = (value: unknown) => value !== undefined && value !== null && value !== ''

/** Whether a condition asks for something; false and 0 are values too. */
export const isActiveCondition = (condition: FilterCondition | undefined): boolean =>
  condition !== undefined &&
  (isGiven(condition.value) || isGiven(condition.valueMax) || Boolean(condition.values?.length))

/** What narrows the records; inputs leave conditions behind that ask nothing yet. */
export const listActiveEntries = (filter: Filter): FilterEntry[] =>
  listRequirements(filter).filter(
    (entry) => isNestedQuery(entry) || !isShown(entry) || isActiveCondition(entry),
  )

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
