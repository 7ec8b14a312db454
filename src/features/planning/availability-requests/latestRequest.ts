import { addDays } from 'date-fns/addDays'
import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays'
import { AmsterdamDate } from '@/core/dates/amsterdamDate'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { useSyncResource } from '@/core/store/readers'
import type { AvailabilityRequest, Pool } from '@/domain/records/planning'
import type { ApiDate } from '@/domain/records/values'

/** The request that a pool got last. */
export function useLatestAvailabilityRequest(pool: Pick<Pool, 'id'> | undefined) {
  const requests = useSyncResource('availabilityRequests')
  return pool && findLatestRequest(requests.filter(({ pool_id }) => pool_id === pool.id))
}

/** Of several that were sent at the same moment, the last in the list. */
export const findLatestRequest = (
  requests: readonly AvailabilityRequest[],
): AvailabilityRequest | undefined =>
  requests.reduce<AvailabilityRequest | undefined>(
    (latest, request) => ((latest?.created_at ?? '') > (request.created_at ?? '') ? latest : request),
    undefined,
  )

type RequestedPeriod = Pick<AvailabilityRequest, 'from_date' | 'through_date'>

const toDay = (date: ApiDate) => new AmsterdamDate(parseDate(date))

/** As long as the last period and right after it, but not in the past. */
export function findNextPeriod(last: RequestedPeriod, today: ApiDate): RequestedPeriod {
  const [lastFirst, lastDay] = [toDay(last.from_date), toDay(last.through_date)]
  const first = last.through_date < today ? toDay(today) : addDays(lastDay, 1)
  return {
    from_date: toApiDate(first),
    through_date: toApiDate(addDays(first, differenceInCalendarDays(lastDay, lastFirst))),
  }
}
