import { groupBy, sortBy } from 'es-toolkit'
import { type DateValue, parseDate } from '@/core/dates/parse'
import type { Worker } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { mergeRelationships } from '@/domain/relationships/relationships'
import type { JoinedRelationship } from '@/domain/relationships/useRelationships'

/** A worker with what they have had to do with the client's locations. */
export interface ClientWorker {
  worker: Worker
  relationships: [JoinedRelationship, ...JoinedRelationship[]]
}

/** Without those of workers that the store doesn't hold. */
export const groupByWorker = (relationships: readonly JoinedRelationship[]): ClientWorker[] =>
  Object.values(groupBy(relationships, ({ worker_id }) => worker_id)).flatMap(([first, ...others]) =>
    first?.worker ? { worker: first.worker, relationships: [first, ...others] } : [],
  )

/** Whether a worker works or has worked there, or is going to. */
export const isKnown = ({ status }: Pick<JoinedRelationship, 'status'>): boolean =>
  status !== 'Stale' && status !== 'Introduced'

export const isAtLocation =
  (locationId: RecordId | null | undefined) =>
  ({ location_id }: Pick<JoinedRelationship, 'location_id'>): boolean =>
    !locationId || location_id === locationId

/** After everyone who has a date. */
const farAway = '2100-01-01'

/** First those whose next shift, or else last one, is nearest to today. */
export function sortByNearestShift(workers: readonly ClientWorker[], today: DateValue): ClientWorker[] {
  const start = parseDate(today).getTime()
  return sortBy(workers, [
    ({ relationships }) => {
      const { next_booked_shift_date, last_worked_shift_date } = mergeRelationships(relationships)
      const date = next_booked_shift_date ?? last_worked_shift_date ?? farAway
      return Math.abs(parseDate(date).getTime() - start)
    },
  ])
}
