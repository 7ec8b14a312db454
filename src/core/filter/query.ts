import { groupBy } from 'es-toolkit/array'
import { isObject } from '../util/isObject'

export const filterTypes = [
  'Text',
  'Number',
  'Boolean',
  'Date',
  'DateTimeFlag',
  'Array',
  'ModelId',
  'GeoDistance',
  'Document',
  'Contract',
] as const

export type FilterType = (typeof filterTypes)[number]

export const filterOperators = [
  '=',
  '!=',
  '<',
  '<=',
  '>',
  '>=',
  'BETWEEN',
  'LIKE',
  'NOT LIKE',
  'IN',
  'NOT IN',
  'IS NULL',
  'IS NOT NULL',
  'DAYOFWEEK IN',
  'DAYOFWEEK NOT IN',
] as const

export type FilterOperator = (typeof filterOperators)[number]

export interface FilterCondition {
  /** Dotted path into the record. */
  key: string
  /** A scope is a selection that only the server can make; its key names it. */
  type: FilterType | 'Scope'
  operator?: FilterOperator
  value?: unknown
  /** Upper bound of "BETWEEN". */
  valueMax?: unknown
  /** Of the "IN" and day-of-week operators; day 1 is Sunday, 7 is Saturday. */
  values?: unknown[]
  /** Longitude, latitude and perhaps the place's name. */
  latLng?: [number, number, string?] | null
}

export interface FilterQuery {
  /** Absent counts as "And". */
  logic?: 'And' | 'Or'
  q: FilterEntry[]
}

export type FilterEntry = FilterCondition | FilterQuery

export const isNestedQuery = (entry: FilterEntry): entry is FilterQuery => 'q' in entry

export const isFilterCondition = (entry: FilterEntry): entry is FilterCondition => 'type' in entry

export const isFilterQuery = (value: unknown): value is FilterQuery =>
  isObject(value) && 'q' in value && Array.isArray(value.q)

export const isEmptyFilter = (query: FilterQuery | null | undefined): boolean => !query?.q?.length

/** The same text for filters that ask the same: neither the order of conditions nor a lone group matters. */
function describeEntry(entry: FilterEntry): string {
  if (!isNestedQuery(entry)) {
    const { key, type, operator, value, valueMax, values, latLng } = entry
    return JSON.stringify([key, type, operator, value, valueMax, values, latLng])
  }
  // a stored filter may hold empty entries
  const parts = (entry.q ?? []).filter(isObject).map(describeEntry).sort()
  return parts.length > 1 ? `${entry.logic ?? 'And'}(${parts.join()})` : (parts[0] ?? '')
}

/** Whether two filters ask the same; without conditions they ask nothing. */
export const isSameFilter = (
  one: FilterQuery | null | undefined,
  other: FilterQuery | null | undefined,
): boolean => {
  // a view without conditions may hold an empty list in place of a filter
  const [text, otherText] = [one, other].map((filter) => (isFilterQuery(filter) ? describeEntry(filter) : ''))
  return text === otherText
}

function plainQuery({ logic, q }: FilterQuery): FilterQuery {
  return {
    logic,
    q: q.map((entry) => {
      if (isNestedQuery(entry)) return plainQuery(entry)
      const { key, latLng, type, operator, value, valueMax, values } = entry
      return { key, latLng, type, operator, value, valueMax, values }
    }),
  }
}

/** The text that the platform accepts: without the labels and screen state that entries may carry. */
export const serializeFilter = (query: FilterQuery): string => JSON.stringify(plainQuery(query))

/** The type that fits a plain value, or the `value` of a partial condition. */
function guessFilterType(value: unknown): FilterType {
  if (Array.isArray(value)) return 'Array'
  if (typeof value === 'number') return 'Number'
  if (typeof value === 'boolean') return 'Boolean'
  if (isObject(value) && 'value' in value && value.value !== undefined) return guessFilterType(value.value)
  return 'Text'
}

/** An "And" query from the wanted value of each field; an object may set its own operator and type. */
export function filterFromObject(map: Record<string, unknown>): FilterQuery {
  const conditions = Object.entries(map)
    .filter(([, value]) => value !== undefined)
    .map(([key, value]): FilterCondition => {
      if (Array.isArray(value)) return { key, type: 'Array', operator: 'IN', values: value }
      if (value === null) return { key, type: 'Text', operator: 'IS NULL' }
      const type = guessFilterType(value)
      return isObject(value) ? { type, operator: '=', ...value, key } : { key, type, operator: '=', value }
    })
  return { logic: 'And', q: conditions }
}

/** The conditions of a filter and of the groups in it, in order. */
export const flattenFilterConditions = ({ q }: FilterQuery): FilterCondition[] =>
  q.flatMap((entry) => (isNestedQuery(entry) ? flattenFilterConditions(entry) : entry))

/** All conditions on each key, in order. @public */
export const groupFilterConditionsByKey = (query: FilterQuery): Partial<Record<string, FilterCondition[]>> =>
  groupBy(flattenFilterConditions(query), ({ key }) => key)
