/*
 * Turns the records of a search into lookups by worker id, so that assessing many workers doesn't
 * go through every list again. prepareSearch calls the index builders, which first narrow most
 * records to the shifts at hand and then group them with indexByWorker. It adds the shifts with
 * their spans, the common place and the sorted categories. The lookups are a snapshot: when
 * records change, the search must be prepared anew.
 */
import { sortBy, uniq } from 'es-toolkit/array'
import type { Coordinates } from '@/core/geo/distance'
import { findShiftAlertConfiguration } from '@/domain/messages/channels'
import type { Pool } from '@/domain/records/planning'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { isBookedShift, isOpenShift } from '@/domain/shifts/rules'
import { getShiftSpan } from './availability'
import { type CandidateRelationship, PlanningWorkerCategory } from './planningWorker'
import type { PlannedShift, PlanningSearch, PoolWithMembers } from './search'

type ByWorker<Entry> = (workerId: RecordId) => Entry[]

/** Looks through records once, instead of once for each worker; each comes with the workers it is about. */
function indexByWorker<Entry>(
  entries: readonly (readonly [record: Entry, workerIds: readonly (RecordId | null | undefined)[]])[],
): ByWorker<Entry> {
  const index = new Map<RecordId, Entry[]>()
  for (const [record, workerIds] of entries) {
    // The Set lists a record once for a worker who is named twice: the ids 7, 7 and null add it
    // once under 7, and null is skipped.
    for (const id of new Set(workerIds)) {
      if (!id) continue
      const known = index.get(id)
      if (known) known.push(record)
      else index.set(id, [record])
    }
  }
  // Hands out the list from the index itself, not a copy, so callers must not change it. A worker
  // without records gets an empty list.
  return (workerId) => index.get(workerId) ?? []
}

const byOwnWorker = <Entry extends { worker_id?: RecordId | null }>(records: readonly Entry[]) =>
  indexByWorker(records.map((record) => [record, [record.worker_id]] as const))

const listWorkerIds = (people: readonly { worker_id: RecordId }[] = []) =>
  people.map(({ worker_id }) => worker_id)

/** The workers whom planners have in mind for a shift. */
export const inConcept = ({
  worker_ids_in_concept,
}: Pick<Shift, 'worker_ids_in_concept'>): readonly RecordId[] => worker_ids_in_concept ?? []

function indexPools(search: PlanningSearch) {
  const { shifts, resources } = search
  const locationIds = new Set(shifts.map(({ location_id }) => location_id))
  const clientIds = new Set(shifts.map(({ client_id }) => client_id))
  // One match by location or client is enough. For a shift at location 1 of client 5, a pool with
  // client 5 counts even if it names no location.
  const isHere = ({ location_ids, client_ids }: PoolWithMembers) =>
    !!location_ids?.some((id) => locationIds.has(id)) || !!client_ids?.some((id) => clientIds.has(id))
  const ofType = (type: Pool['pool_type']) => resources.pools.filter(({ pool_type }) => pool_type === type)
  // Members are used for the index and then left off, so that the pools in each worker's facts
  // don't drag whole member lists along.
  const index = (pools: readonly PoolWithMembers[]): ByWorker<Pool> =>
    indexByWorker(pools.map(({ members, ...pool }) => [pool, listWorkerIds(members)] as const))
  return {
    favoritesOf: index(ofType('Favorites').filter(isHere)),
    blacklistsOf: index(ofType('Blacklist').filter(isHere)),
    workerPoolsOf: index(ofType('Workers')),
  }
}

function indexRelationships({ shifts, resources }: PlanningSearch) {
  const locationIds = new Set(shifts.map(({ location_id }) => location_id))
  const clientIds = new Set(shifts.map(({ client_id }) => client_id))
  const isHere = ({ location_id }: CandidateRelationship) => locationIds.has(location_id)
  // A relationship lands in one list at most. For a shift at location 1 of client 5, one with
  // location 1 is a location relation, and one with client 5 at location 2 is a client relation.
  return {
    locationRelationsOf: byOwnWorker(resources.relationships.filter(isHere)),
    clientRelationsOf: byOwnWorker(
      resources.relationships.filter((one) => clientIds.has(one.client_id) && !isHere(one)),
    ),
  }
}

/** Where the shifts are, when that is one place. */
function findPlace({ shifts, resources }: PlanningSearch): Coordinates | undefined {
  // Shifts at locations 4 and 4 give the place of 4; shifts at 4 and 7 give undefined, and then no
  // distance is worked out.
  const [locationId, ...others] = uniq(shifts.map(({ location_id }) => location_id))
  const location = others.length ? undefined : resources.locations.find(({ id }) => id === locationId)
  return location?.geo_location?.coordinates
}

function indexShifts({ shifts, resources }: PlanningSearch) {
  const shiftIds = new Set(shifts.map(({ id }) => id))
  const alerts = resources.shiftAlerts.filter(({ shift_ids }) => shift_ids.some((id) => shiftIds.has(id)))
  // Newest first, and indexing keeps that order, so a worker's first alert is the most recent one.
  const newestAlerts = sortBy(alerts, ['created_at']).reverse()
  // The shifts to plan are left out of the concept shifts. Otherwise a worker in concept on one of
  // them would be blocked by that very shift.
  return {
    optationsOf: byOwnWorker(
      resources.optations.filter(({ shift_id, status }) => status === 'Active' && shiftIds.has(shift_id)),
    ),
    bookedShiftsOf: byOwnWorker(resources.shifts.filter(isBookedShift)),
    conceptShiftsOf: indexByWorker(
      resources.shifts
        .filter((shift) => isOpenShift(shift) && !shiftIds.has(shift.id))
        .map((shift) => [shift, inConcept(shift)] as const),
    ),
    alertsOf: indexByWorker(
      newestAlerts.map(({ recipients, ...alert }) => [alert, listWorkerIds(recipients)] as const),
    ),
  }
}

/** The blocks that say the same of every worker are shared: there can be hundreds of thousands. */
const prepareShift = (shift: PlannedShift) => {
  // The same block objects end up in the results of many workers, so they must be treated as
  // read-only.
  const shift_id = shift.id
  return {
    ...shift,
    span: getShiftSpan(shift),
    blocks: {
      WorkerIsOnBlacklist: { shift_id, reason: 'WorkerIsOnBlacklist' },
      WorkerAccountIsNotActive: { shift_id, reason: 'WorkerAccountIsNotActive' },
      WorkerDoesNotHaveRole: { shift_id, reason: 'WorkerDoesNotHaveRole' },
    },
  } as const
}

const priorityOf = (key: PlanningWorkerCategory): number => PlanningWorkerCategory.enum[key].priority

/** All that is looked up for each worker, found once. */
export function prepareSearch(search: PlanningSearch) {
  const { shifts, resources, omitCategories = [] } = search
  // Filtering makes a new array, so sorting leaves the registered keys as they are. Categories
  // with equal priority, such as the two with 40, keep the order of the keys.
  return {
    ...indexPools(search),
    ...indexRelationships(search),
    ...indexShifts(search),
    shifts: shifts.map(prepareShift),
    calendarsOf: byOwnWorker(resources.availabilityCalendars),
    place: findPlace(search),
    messageConfiguration: findShiftAlertConfiguration(resources.messageConfigurations),
    categories: PlanningWorkerCategory.keys
      .filter((key) => !omitCategories.includes(key))
      .sort((one, other) => priorityOf(other) - priorityOf(one)),
  }
}

export type PreparedSearch = ReturnType<typeof prepareSearch>
export type PreparedShift = ReturnType<typeof prepareShift>
