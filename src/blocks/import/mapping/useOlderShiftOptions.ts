/*
 * Picks the shift numbers out of the source values that the column's options lack, asks the
 * platform for them in one query, and turns the records found into options labelled like "#123".
 */
import { useMemo } from 'react'
import { useApiQuery } from '@/core/actions/useApiQuery'
import { filterFromObject } from '@/core/filter/query'
import type { PlatformRecord } from '@/core/store/record'
import type { ImportCell, ImportColumnOption, ResolvedImportColumn } from '../importTypes'
import { cellText } from './cellText'

/** The shifts that a sheet names by their number and that are too old for the store: the platform knows them. */
export function useOlderShiftOptions(
  values: readonly ImportCell[],
  { resource, options }: Pick<ResolvedImportColumn, 'resource' | 'options'>,
): ImportColumnOption[] {
  const missingIds = useMemo(() => {
    if (resource !== 'shifts') return []
    const known = new Set(options.map(({ value }) => value))
    // Fifteen digits at most stay below Number.MAX_SAFE_INTEGER, so Number keeps each id exact;
    // "0", "012" and "12a" drop out.
    const numbers = values.map(cellText).filter((text) => /^[1-9]\d{0,14}$/.test(text))
    return numbers.map(Number).filter((id) => !known.has(id))
  }, [values, resource, options])
  // The hook has to run on each render, so enabled holds the request back while no id is missing.
  const { records } = useApiQuery<PlatformRecord>(
    '/resources/shifts',
    { filter: filterFromObject({ id: missingIds }), pageSize: 10_000 },
    { enabled: missingIds.length > 0 },
  )
  return useMemo(() => (records ?? []).map(({ id }) => ({ value: id, label: `#${id}` })), [records])
}
