import { groupBy, uniq } from 'es-toolkit'
import { useMemo } from 'react'
import { daysFrom } from '@/core/dates/days'
import { toApiDate } from '@/core/dates/parse'
import { distanceInKilometers, geoLocationToPoint } from '@/core/geo/distance'
import { useSyncResource } from '@/core/store/readers'
import { joinFields } from '@/core/util/joinFields'
import { type AvailabilityByDate, useWorkerAvailability } from '@/domain/availability/useWorkerAvailability'
import type { Location, Worker } from '@/domain/records/people'
import type { Pool } from '@/domain/records/planning'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { isBookedShift, isOpenShift } from '@/domain/shifts/rules'
import { readLetterScale } from '@/ui/layout/letterScale'
import { calculateAvailableHours } from './availableHours'
import { getRowHeight } from './cellHeight'
import type { RosterRow, WorkerShifts } from './rosterRow'

interface RosterWorkersOptions {
  workers: readonly Worker[]
  locations: readonly Location[]
  planningPool?: Pool
  viewDateRange: readonly [first: Date, last: Date]
  showConceptBookings: boolean
}

const groupByDate = (shifts: readonly Shift[]) => groupBy(shifts, ({ date }) => date)

/** Goes through the shifts once, for any number of workers. */
function createShiftFinder(shifts: readonly Shift[]): (workerId: RecordId) => WorkerShifts {
  const booked = groupBy(shifts.filter(isBookedShift), ({ worker_id }) => worker_id ?? 0)
  const concept = groupBy(
    shifts
      .filter(isOpenShift)
      .flatMap((shift) => uniq(shift.worker_ids_in_concept ?? []).map((workerId) => ({ workerId, shift }))),
    ({ workerId }) => workerId,
  )
  return (workerId) => {
    const ofWorker = {
      booked: booked[workerId] ?? [],
      concept: concept[workerId]?.map(({ shift }) => shift) ?? [],
    }
    return {
      ...ofWorker,
      by_date: { booked: groupByDate(ofWorker.booked), concept: groupByDate(ofWorker.concept) },
    }
  }
}

function describeAvailability(by_date: AvailabilityByDate) {
  const listDates = (type: 'Available' | 'Unavailable') =>
    Object.keys(by_date).filter((date) => by_date[date]?.type === type)
  return { by_date, available_dates: listDates('Available'), unavailable_dates: listDates('Unavailable') }
}

/** The workers with their shifts, also elsewhere, and their availability in the period; in the same order. */
export function useRosterWorkers({
  workers,
  locations,
  planningPool,
  viewDateRange,
  showConceptBookings,
}: RosterWorkersOptions): RosterRow[] {
  const shifts = useSyncResource('shifts')
  const availability = useWorkerAvailability(workers.map(({ id }) => id))
  const [first, last] = viewDateRange
  const from = toApiDate(first)
  const until = toApiDate(last)

  const findShifts = useMemo(
    () => createShiftFinder(shifts.filter(({ date }) => date >= from && date <= until)),
    [shifts, from, until],
  )
  // the night before the period, or the morning after it, takes of its hours too
  const bookedAround = useMemo(() => {
    const [earliest, latest] = [daysFrom(from, -1), daysFrom(until, 1)]
    const near = shifts.filter(({ date }) => date >= earliest && date <= latest)
    return groupBy(near.filter(isBookedShift), ({ worker_id }) => worker_id ?? 0)
  }, [shifts, from, until])
  const letterScale = readLetterScale()
  const position = (locations[0] ?? planningPool?.locations?.[0])?.geo_location

  return useMemo(
    () =>
      workers.map((worker) => {
        const days = Object.fromEntries(
          Object.entries(availability[worker.id] ?? {}).filter(([date]) => date >= from && date <= until),
        )
        const plans = { shifts: findShifts(worker.id), availability: describeAvailability(days) }
        const { available_dates, unavailable_dates } = plans.availability
        return joinFields(worker, {
          ...plans,
          availability_score: available_dates.length - unavailable_dates.length,
          available_hours: calculateAvailableHours({
            availability: days,
            bookedShifts: bookedAround[worker.id] ?? [],
          }),
          distance_to_location:
            position && worker.geo_location
              ? distanceInKilometers(geoLocationToPoint(worker.geo_location), geoLocationToPoint(position))
              : undefined,
          rowHeight: getRowHeight(plans, showConceptBookings) * letterScale,
        })
      }),
    [
      workers,
      findShifts,
      bookedAround,
      availability,
      position,
      from,
      until,
      showConceptBookings,
      letterScale,
    ],
  )
}
