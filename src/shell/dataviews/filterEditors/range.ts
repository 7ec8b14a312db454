import type { FilterCondition } from '@/core/filter/query'

export interface Range<Value> {
  from: Value | null
  until: Value | null
}

/** The operator and values that stand for a range; nothing for one that is open at both ends. */
export function writeRange<Value>({
  from,
  until,
}: Range<Value>): Pick<FilterCondition, 'operator' | 'value' | 'valueMax'> | undefined {
  if (from !== null && until !== null) return { operator: 'BETWEEN', value: from, valueMax: until }
  if (from !== null) return { operator: '>=', value: from }
  return until === null ? undefined : { operator: '<=', value: until }
}

/** The range of a condition, each end read with `read`; an open one for operators that are no range. */
export function readRange<Value>(
  condition: FilterCondition | undefined,
  read: (value: unknown) => Value | null,
): Range<Value> {
  const value = read(condition?.value)
  switch (condition?.operator) {
    case '<':
    case '<=':
      return { from: null, until: value }
    case '>':
    case '>=':
      return { from: value, until: null }
    case 'BETWEEN':
      return { from: value, until: read(condition.valueMax) }
    case '=':
      return { from: value, until: value }
    default:
      return { from: null, until: null }
  }
}

export const readDateText = (value: unknown): string | null =>
  typeof value === 'string' && value ? value : null

/** 0 counts as no limit. */
export function readLimit(value: unknown): number | null {
  const number = typeof value === 'string' ? Number.parseFloat(value) : value
  return typeof number === 'number' && Number.isFinite(number) && number !== 0 ? number : null
}

/** Not a name such as "Today". */
const isDay = (value: unknown): value is string => typeof value === 'string' && /^\d/.test(value)

/** A period that is over before it begins, as one around New Year that was typed without its years: no day is in it. */
export const endsBeforeStart = ({ type, operator, value, valueMax }: FilterCondition): boolean =>
  type === 'Date' &&
  operator === 'BETWEEN' &&
  isDay(value) &&
  isDay(valueMax) &&
  valueMax < value.slice(0, 10)
