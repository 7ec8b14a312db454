import { maxBy, minBy } from 'es-toolkit/array'
import { sumBy } from 'es-toolkit/math'
import { parseDate, toApiDate } from '@/core/dates/parse'
import type { Relationship } from '@/domain/records/people'
import { HumanRelationshipStatus, type HumanStatuses } from '@/domain/relationships/relationships'

type Work = Pick<
  Relationship,
  'location_id' | 'status' | 'number_of_worked_shifts' | 'last_worked_shift_date' | 'next_booked_shift_date'
> &
  HumanStatuses

/** What a worker has done and will do, over all places. */
export function summarizeRelationships<Model extends Work>(relationships: readonly Model[]) {
  const timeOf = (date: string | null | undefined) => (date ? parseDate(date).getTime() : Number.NaN)
  const worked = relationships.filter((one) => one.last_worked_shift_date)
  const today = toApiDate('Today')
  // a shift that is over may stay the next one until it is declared
  const booked = relationships.filter((one) => (one.next_booked_shift_date ?? '') >= today)
  const hasStarted = relationships.some(({ status }) => status !== 'Introduced')
  return {
    hasStarted,
    workedShifts: sumBy([...relationships], (one) => one.number_of_worked_shifts),
    locationCount: new Set(worked.map(({ location_id }) => location_id)).size,
    latest: maxBy(worked, (one) => timeOf(one.last_worked_shift_date)),
    next: minBy(booked, (one) => timeOf(one.next_booked_shift_date)),
    /** The most telling of all statuses; whoever has worked somewhere isn't new. */
    humanStatus: HumanRelationshipStatus.keys.find(
      (key) =>
        (key !== 'New' || !hasStarted) &&
        relationships.some(({ human_statuses }) => human_statuses.includes(key)),
    ),
  }
}
