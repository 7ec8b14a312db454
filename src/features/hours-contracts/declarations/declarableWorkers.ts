/*
 * Turns a flat list of shifts into one entry per worker, with the shifts, the locations and
 * ready-made values for display. The shifts are grouped by worker first, after which the workers
 * are walked in their given order, so that order is also the order of the result. Everything is
 * computed from the arguments and none of them is changed.
 */
import { groupBy, uniq } from 'es-toolkit'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import type { Location, Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'

/** Someone with shifts that nobody has declared yet. */
export interface DeclarableWorker extends Worker {
  shifts: Shift[]
  locations: Location[]
  display: {
    shiftCount: number
    workerName: string
    locationNames: string[]
    firstDate?: ApiDate
    lastDate?: ApiDate
    payoutMethodTitles: string[]
  }
}

interface Resources {
  workers: readonly Worker[]
  locations: readonly Location[]
  payoutMethods: readonly PayoutMethod[]
}

/**
 * Looks up each distinct id once, in order of first mention; ids that are null or have no record
 * drop out. Ids 5, 3, 5 give the records 5 and 3.
 */
const pick = <Item extends { id: number }>(records: readonly Item[], ids: readonly unknown[]): Item[] =>
  compact(uniq(ids).map((id) => records.find((record) => record.id === id)))

/** The workers of the shifts; for one client its locations go by their own names. */
export const listDeclarableWorkers = (
  shifts: readonly Shift[],
  { workers, locations, payoutMethods }: Resources,
  isForClient: boolean,
  nameOfWorker: (worker: Worker) => string,
): DeclarableWorker[] => {
  // Shifts without a worker gather under -1, a key that is not looked up as long as no worker has
  // that id.
  const byWorker = groupBy(shifts, ({ worker_id }) => worker_id ?? -1)
  return workers.flatMap((worker) => {
    // A worker without a group is left out, so the lists below hold at least one shift.
    const own = byWorker[worker.id]
    if (!own) return []
    // Sorting is by text, which is right for dates written year first. It works on the new array
    // from map, so the shifts keep their order.
    const dates = own.map(({ date }) => date).sort()
    const ownLocations = pick(
      locations,
      own.map(({ location_id }) => location_id),
    )
    const payouts = pick(
      payoutMethods,
      own.map(({ payout_method_id }) => payout_method_id),
    )
    return {
      ...worker,
      shifts: own,
      locations: ownLocations,
      display: {
        shiftCount: own.length,
        workerName: nameOfWorker(worker),
        locationNames: ownLocations.map((location) =>
          isForClient ? location.name || location.client?.name || '-' : getLocationTitle(location),
        ),
        firstDate: dates[0],
        lastDate: dates.at(-1),
        payoutMethodTitles: payouts.map(({ title }) => title),
      },
    }
  })
}
