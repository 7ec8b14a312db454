/*
 * Fetches the shifts that await declaration and derives their workers from the same list. The
 * scope of client and location goes along in the request, while the last day is applied afterwards
 * to the records that came back. The workers are built from the shifts that remain, so both
 * results agree, and the other query fields are passed on for the caller to show loading or
 * failure.
 */
import { useMemo } from 'react'
import { toApiDate } from '@/core/dates/parse'
import { filterFromObject } from '@/core/filter/query'
import { useSyncResources } from '@/core/store/readers'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import type { Client, Location } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { useShiftEnds } from '@/domain/shifts/useEndedShifts'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { listDeclarableWorkers } from './declarableWorkers'

export interface DeclarableShiftsScope {
  client?: Client
  location?: Location
}

interface DeclarableShiftsSearch extends DeclarableShiftsScope {
  /** The last day to look at. */
  beforeDate?: ApiDate | null
}

/** The shifts that still have to be declared, and their workers. */
export function useDeclarableShifts({ client, location, beforeDate }: DeclarableShiftsSearch) {
  // The named resources and the moment from the shift ends are handed to the query, as declaring
  // hours or the end of a shift changes the answer.
  const { records, ...query } = useUpToDateApiQuery<Shift>(
    '/compositions/shifts/declarable_shifts',
    { filter: filterFromObject({ client_id: client?.id, location_id: location?.id }) },
    ['shifts', 'declarations'],
    { moment: useShiftEnds() },
  )
  const resources = useSyncResources('workers', 'locations', 'payoutMethods')
  const shifts = useMemo(() => {
    // Without a last day each record stays. With 2027-01-04 a shift of that day is kept and one of
    // 2027-01-05 is not.
    const lastDate = beforeDate && toApiDate(beforeDate)
    return records?.filter(({ date }) => !lastDate || date <= lastDate) ?? []
  }, [records, beforeDate])
  const nameOfWorker = useNameOfWorker()
  // Given a client, locations are titled by their own name instead of the general location title.
  const isForClient = Boolean(client)
  const workers = useMemo(
    () => listDeclarableWorkers(shifts, resources, isForClient, nameOfWorker),
    [shifts, resources, isForClient, nameOfWorker],
  )
  return { ...query, shifts, workers }
}
