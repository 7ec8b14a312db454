import { useQuery } from '@tanstack/react-query'
import type { ReactNode } from 'react'
import { postAction } from '@/core/actions/postAction'
import { ServerShiftRatesContext } from '@/domain/rates/shift/serverShiftRates'
import type { RecordId } from '@/domain/records/values'
import { useReadAfterChanges } from '@/shell/dataviews/useReadAfterChanges'

interface ServerShiftRatesProviderProps {
  shifts: readonly { id: RecordId }[]
  workers: readonly { id: RecordId }[]
  /** Asks again while a price can't be told: clients don't hear of it when the agency has seen to it. */
  retriesFailed?: boolean
  children: ReactNode
}

/** Milliseconds after which a price that couldn't be told is asked for again. */
const retryTime = 10_000

/** What prices depend on, as far as clients hear of it. */
const pricedBy = ['shifts', 'workers', 'placements'] as const

const listIds = (records: readonly { id: RecordId }[]): RecordId[] => records.map(({ id }) => id)

const joinSorted = (ids: readonly RecordId[]): string => ids.toSorted((a, b) => a - b).join('-')

/** Has the server price all shifts of a page at once, for users without the records that this takes. */
export function ServerShiftRatesProvider({
  shifts,
  workers,
  retriesFailed,
  children,
}: ServerShiftRatesProviderProps) {
  const [shiftIds, workerIds] = [listIds(shifts), listIds(workers)]
  const read = {
    queryKey: [`planning-rates-${joinSorted(shiftIds)}x${joinSorted(workerIds)}`],
    queryFn: () => postAction('calculate_shift_rates', { shift_ids: shiftIds, worker_ids: workerIds }),
  }
  const enabled = shiftIds.length > 0 && workerIds.length > 0
  const query = useQuery({
    ...read,
    enabled,
    retry: 1,
    refetchOnReconnect: true,
    refetchOnWindowFocus: false,
    refetchInterval: ({ state: { data } }) =>
      Boolean(retriesFailed && data?.some(({ state }) => state === 'Error')) && retryTime,
  })
  useReadAfterChanges({ read, resources: pricedBy, isPaused: !enabled || query.isFetching })
  return <ServerShiftRatesContext value={query}>{children}</ServerShiftRatesContext>
}
