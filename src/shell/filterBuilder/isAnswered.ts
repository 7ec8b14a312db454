import type { FilterCondition } from '@/core/filter/query'

const isGiven = (value: unknown) => value !== undefined && value !== null && value !== ''

/** Whether a condition says what it asks for. */
export function isAnswered({ type, operator, value, valueMax, values, latLng }: FilterCondition): boolean {
  // these ask for a paper by themselves, and may be stored without more
  if (type === 'Contract' || type === 'Document') return true
  if (type === 'GeoDistance') return Boolean(latLng)
  if (operator?.endsWith('NULL')) return true
  if (operator?.endsWith('IN')) return Boolean(values?.length)
  return isGiven(value) || (operator === 'BETWEEN' && isGiven(valueMax))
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
