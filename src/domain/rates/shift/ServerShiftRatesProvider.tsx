/*
 * Asks the server for the rates of the given shifts and workers and hands the whole query, with
 * its loading and error state, to the components below through context. Nothing is requested while
 * either list is empty.
 */
import { useQuery } from '@tanstack/react-query'
import type { ReactNode } from 'react'
import { postAction } from '@/core/actions/postAction'
import type { RecordId } from '@/domain/records/values'
import { ServerShiftRatesContext } from './serverShiftRates'

interface ServerShiftRatesProviderProps {
  shifts: readonly { id: RecordId }[]
  workers: readonly { id: RecordId }[]
  children: ReactNode
}

const listIds = (records: readonly { id: RecordId }[]): RecordId[] => records.map(({ id }) => id)

/**
 * The order of the records must not change the query key, or the same page would be fetched again:
 * 12 and 9 give "9-12" either way. The comparison is numeric, and toSorted leaves the given list
 * as it was.
 */
const joinSorted = (ids: readonly RecordId[]): string => ids.toSorted((a, b) => a - b).join('-')

/** Has the server price all shifts of a page at once, for users without the records that this takes. */
export function ServerShiftRatesProvider({ shifts, workers, children }: ServerShiftRatesProviderProps) {
  const [shiftIds, workerIds] = [listIds(shifts), listIds(workers)]
  const query = useQuery({
    queryKey: [`planning-rates-${joinSorted(shiftIds)}x${joinSorted(workerIds)}`],
    queryFn: () => postAction('calculate_shift_rates', { shift_ids: shiftIds, worker_ids: workerIds }),
    enabled: shiftIds.length > 0 && workerIds.length > 0,
    retry: 1,
    refetchOnReconnect: true,
    refetchOnWindowFocus: false,
  })
  return <ServerShiftRatesContext value={query}>{children}</ServerShiftRatesContext>
}
