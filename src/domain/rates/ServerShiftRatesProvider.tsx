/*
 * Fetches the rates for all given shifts and workers in one request and hands the whole query to
 * the components below through a context, so they can read its loading and error state as well as
 * the rates.
 */
import { useQuery } from '@tanstack/react-query'
import type { ReactNode } from 'react'
import { apiPost } from '@/core/api/request'
import type { ServerShiftRates } from '@/domain/records/rates'
import type { RecordId } from '@/domain/records/values'
import { ServerShiftRatesContext } from './serverShiftRates'

interface ServerShiftRatesProviderProps {
  shifts: readonly { id: RecordId }[]
  workers: readonly { id: RecordId }[]
  children: ReactNode
}

const listIds = (records: readonly { id: RecordId }[]): RecordId[] => records.map(({ id }) => id)

/**
 * Sorting makes the same records in another order share one cache entry: shifts 9 and 5 with
 * worker 3 give 5-9x3. It sorts a copy, so the request keeps the order of the props.
 */
const joinSorted = (ids: readonly RecordId[]): string => ids.toSorted((a, b) => a - b).join('-')

async function fetchRates(shift_ids: RecordId[], worker_ids: RecordId[]): Promise<ServerShiftRates[]> {
  const { raw } = await apiPost<ServerShiftRates[]>('/actions/calculate_shift_rates', {
    data: { shift_ids, worker_ids },
    deserialize: false,
  })
  return raw
}

/** Has the server price all shifts of a page at once, for users without the records that this takes. */
export function ServerShiftRatesProvider({ shifts, workers, children }: ServerShiftRatesProviderProps) {
  const [shiftIds, workerIds] = [listIds(shifts), listIds(workers)]
  const query = useQuery({
    queryKey: [`planning-rates-${joinSorted(shiftIds)}x${joinSorted(workerIds)}`],
    queryFn: () => fetchRates(shiftIds, workerIds),
    retry: 1,
    refetchOnReconnect: true,
    refetchOnWindowFocus: false,
  })
  return <ServerShiftRatesContext value={query}>{children}</ServerShiftRatesContext>
}
