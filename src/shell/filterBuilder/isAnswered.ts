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
