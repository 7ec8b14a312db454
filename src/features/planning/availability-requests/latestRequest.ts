import { daysBetween, daysFrom } from '@/core/dates/days'
import { useSyncResource } from '@/core/store/readers'
import type { AvailabilityRequest, AvailabilityRequestRecipient, Pool } from '@/domain/records/planning'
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

/** How many have filled in the period: who did so for another request isn't asked again. */
export function countAnswers(
  { from_date, through_date, recipients = [] }: AvailabilityRequest,
  everyoneAsked: readonly AvailabilityRequestRecipient[],
): number {
  const answered = new Set(
    everyoneAsked.flatMap(({ availability_request: other, responded_at, worker_id }) =>
      responded_at && other?.from_date === from_date && other.through_date === through_date ? worker_id : [],
    ),
  )
  return recipients.filter(({ responded_at, worker_id }) => responded_at || answered.has(worker_id)).length
}

type RequestedPeriod = Pick<AvailabilityRequest, 'from_date' | 'through_date'>

/** As long as the last period and right after it, but not in the past. */
export function findNextPeriod(last: RequestedPeriod, today: ApiDate): RequestedPeriod {
  const from_date = last.through_date < today ? today : daysFrom(last.through_date, 1)
  return { from_date, through_date: daysFrom(from_date, daysBetween(last.from_date, last.through_date)) }
}
