/*
 * Works out which availability requests a worker still has to answer. The hook narrows the synced
 * records to one worker and leaves the rules to a pure function, which takes today as an argument.
 */
import { uniqBy } from 'es-toolkit'
import { useMemo } from 'react'
import { useToday } from '@/core/dates/useToday'
import { useSyncResource } from '@/core/store/readers'
import type { Worker } from '@/domain/records/people'
import type { AvailabilityRequest, AvailabilityRequestRecipient } from '@/domain/records/planning'
import type { ApiDate } from '@/domain/records/values'

const periodOf = ({ from_date, through_date }: AvailabilityRequest) => `${from_date} ${through_date}`

/** What one worker is still asked. A period that was asked twice needs one answer. */
export function findOpenRequests(
  recipients: readonly AvailabilityRequestRecipient[],
  today: ApiDate,
): AvailabilityRequest[] {
  const listRequests = (isAnswered: boolean) =>
    recipients.flatMap(({ responded_at, availability_request }) =>
      availability_request && Boolean(responded_at) === isAnswered ? availability_request : [],
    )
  // Answered requests are kept at hand because an answer to one also settles another request for
  // the same period.
  const answered = listRequests(true)
  const isAnsweredElsewhere = (request: AvailabilityRequest) =>
    answered.some((other) => other.id !== request.id && periodOf(other) === periodOf(request))
  // uniqBy keeps the first of equal keys, so the order of the records decides which id remains.
  // Dates compare as text in year-month-day order, and a request whose last day is today drops
  // out.
  return uniqBy(
    listRequests(false),
    (request) => `${periodOf(request)} ${request.shift_type_set_id ?? ''}`,
  ).filter((request) => request.through_date > today && !isAnsweredElsewhere(request))
}

/** The availability requests that a worker has yet to answer. */
export function useOpenAvailabilityRequests({ id }: Pick<Worker, 'id'>): AvailabilityRequest[] {
  const recipients = useSyncResource('availabilityRequestRecipients')
  const today = useToday()
  return useMemo(() => {
    // Needed beforehand, as findOpenRequests doesn't look at whose records it gets.
    const own = recipients.filter(({ worker_id }) => worker_id === id)
    return findOpenRequests(own, today)
  }, [recipients, id, today])
}

export const useFirstOpenAvailabilityRequest = (
  worker: Pick<Worker, 'id'>,
): AvailabilityRequest | undefined => useOpenAvailabilityRequests(worker)[0]
