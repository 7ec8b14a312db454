/*
 * Finds the workers who can be considered for a set of shifts and works out what speaks for and
 * against each. getPlanningWorkers prepares the search once, lists the candidates and passes each
 * one to assessWorker, which reads its records from the prepared lookups. The shifts are assessed
 * first, because the categories are tested against the finished facts. findBlockedShifts uses the
 * same block check for a single worker, so both give reasons in the same order of precedence.
 */
import { sumBy } from 'es-toolkit/math'
import { type Coordinates, distanceInKilometers } from '@/core/geo/distance'
import { joinFields } from '@/core/util/joinFields'
import { compact } from '@/core/util/lists'
import { parseAvailabilityCalendar } from '@/domain/availability/calendar'
import { getShiftAlertSettings, type ShiftAlertSettings } from '@/domain/messages/channels'
import { getOverlappingShifts } from '@/domain/shifts/times'
import { isActiveUser } from '@/domain/store/userState'
import { type AvailabilityMethod, fitsAvailability } from './availability'
import {
  type BlockedShift,
  type PlanningFacts,
  PlanningWorkerCategory,
  type PlanningWorkerFacts,
} from './planningWorker'
import type { Candidate, PlannedShift, PlanningCandidateResources, PlanningSearch } from './search'
import { inConcept, type PreparedSearch, type PreparedShift, prepareSearch } from './searchIndex'

/** The workers who come into question, and after them those who are in concept already. */
function listCandidates<Model extends Candidate>(search: PlanningSearch<Model>): Model[] {
  // Without a pool, one matching role is enough: a worker with the role of one shift out of three
  // is listed, and the block check marks the other two. With a pool, roles aren't looked at here,
  // but a missing role still blocks the shift later. Members who aren't among the workers are
  // dropped.
  const { shifts, pool, omitWorkerIds = [], resources } = search
  const roleIds = new Set(shifts.map(({ role_id }) => role_id))
  const omitted = new Set(omitWorkerIds)
  const workersById = new Map(resources.workers.map((worker) => [worker.id, worker]))
  const possible = pool
    ? (pool.members ?? []).flatMap(({ worker_id }) => workersById.get(worker_id) ?? [])
    : resources.workers.filter(({ role_ids }) => role_ids.some((id) => roleIds.has(id)))
  const candidates = possible.filter(({ id }) => !omitted.has(id))
  const known = new Set(candidates.map(({ id }) => id))
  const conceptIds = new Set(shifts.flatMap(inConcept))
  // Workers in concept are added whatever their role, pool or omission, so that planners keep
  // seeing them. The check on known ids keeps those who were listed already from appearing twice.
  return [...candidates, ...resources.workers.filter(({ id }) => conceptIds.has(id) && !known.has(id))]
}

/** Tells for each shift why the worker can't be planned on it; the first reason counts. */
function createBlockCheck(worker: Candidate, search: PreparedSearch) {
  // These lookups don't depend on the shift, so they are done once per worker, and the returned
  // function can run for every shift at little cost.
  const isOnBlacklist = search.blacklistsOf(worker.id).length > 0
  const isActive = isActiveUser(worker)
  const bookedShifts = search.bookedShiftsOf(worker.id)
  const conceptShifts = search.conceptShiftsOf(worker.id)
  return (shift: PreparedShift): BlockedShift | undefined => {
    const { blocks, id: shift_id } = shift
    if (isOnBlacklist) return blocks.WorkerIsOnBlacklist
    if (!isActive) return blocks.WorkerAccountIsNotActive
    if (!worker.role_ids.includes(shift.role_id)) return blocks.WorkerDoesNotHaveRole
    // Only the first overlapping shift is reported. The length check spares the comparison for
    // workers without bookings.
    const [booked] = bookedShifts.length ? getOverlappingShifts(bookedShifts, [shift]) : []
    if (booked) {
      const isSamePlace = booked.location_id === shift.location_id
      const reason = isSamePlace ? 'AlreadyBookedAtSameLocation' : 'BookingElsewhere'
      return { shift_id, reason, other_shift_id: booked.id }
    }
    const [concept] = conceptShifts.length ? getOverlappingShifts(conceptShifts, [shift]) : []
    // An undefined result means that the worker is free for the shift.
    return concept && { shift_id, reason: 'InConceptElsewhere', other_shift_id: concept.id }
  }
}

/** The shifts on which a worker can't be planned, with the reasons. */
export function findBlockedShifts(
  worker: Candidate,
  shifts: readonly PlannedShift[],
  { pools, shifts: others }: Pick<PlanningCandidateResources, 'pools' | 'shifts'>,
): BlockedShift[] {
  // The block check reads only pools and shifts, so the other resources can stay empty. If it
  // starts to read another kind of record, that must be passed in here too.
  const search = prepareSearch({
    shifts,
    tenantMatchingSettings: {},
    resources: {
      ...{ pools, shifts: others, workers: [], locations: [], relationships: [], optations: [] },
      ...{ availabilityCalendars: [], shiftAlerts: [], messageConfigurations: [] },
    },
  })
  return compact(search.shifts.map(createBlockCheck(worker, search)))
}

function assessShifts(worker: Candidate, search: PreparedSearch) {
  const findBlock = createBlockCheck(worker, search)
  const blocked_shifts: BlockedShift[] = []
  // One pass splits the shifts in two: blocked ones are collected with their reason, and the free
  // ones go on to the availability check.
  const freeShifts = search.shifts.filter((shift) => {
    const block = findBlock(shift)
    if (block) blocked_shifts.push(block)
    return !block
  })
  const availability = parseAvailabilityCalendar(search.calendarsOf(worker.id)[0])
  // Looks at free shifts only, so a blocked shift never shows up as available, partly available or
  // unavailable.
  const listFitting = (method: AvailabilityMethod) =>
    freeShifts
      .filter(({ date, span }) => fitsAvailability(span, availability[date], method))
      .map(({ id }) => id)

  const optations = search.optationsOf(worker.id)
  // A shift with an optation is left out of the available ones, or it would count twice as a wish.
  const optated = new Set(optations.map(({ shift_id }) => shift_id))
  const available_shift_ids = listFitting('FullyAvailable').filter((id) => !optated.has(id))
  const unavailable_shift_ids = listFitting('Unavailable')
  // Wishes decide the score when there are any: one optation and two other available shifts give
  // 3, however many obstacles there are. Without wishes, two unavailable shifts and one booking
  // elsewhere give -3.
  const numberOfWishes = optations.length + available_shift_ids.length
  // A missing role says nothing about the worker's willingness or time, so it doesn't lower the
  // score.
  const numberOfObstacles =
    unavailable_shift_ids.length +
    blocked_shifts.filter(({ reason }) => reason !== 'WorkerDoesNotHaveRole').length
  // The newest optation is found by sorting the times as text. A missing time becomes an empty
  // string, which sorts first and ends as undefined if there is nothing else.
  return {
    availability,
    available_shift_ids,
    partly_available_shift_ids: listFitting('PartlyAvailable').filter(
      (id) => !optated.has(id) && !available_shift_ids.includes(id),
    ),
    unavailable_shift_ids,
    optated_shift_ids: optations.map(({ shift_id }) => shift_id),
    optations,
    last_optation_at:
      optations
        .map(({ updated_at }) => updated_at ?? '')
        .sort()
        .at(-1) || undefined,
    blocked_shifts,
    availability_score: numberOfWishes || 0 - numberOfObstacles,
  }
}

const distanceFrom = (place: Coordinates | undefined, { geo_location }: Candidate): number | undefined =>
  place && geo_location ? distanceInKilometers(geo_location.coordinates, place) : undefined

function assessWorker(
  worker: Candidate,
  search: PreparedSearch,
  shift_alert_preference: ShiftAlertSettings,
): PlanningWorkerFacts {
  const { id, relationships = [] } = worker
  const facts: PlanningFacts = joinFields(assessShifts(worker, search), {
    number_of_shifts_in_concept: search.shifts.filter((shift) => inConcept(shift).includes(id)).length,
    favorite_pools: search.favoritesOf(id),
    blacklist_pools: search.blacklistsOf(id),
    worker_pools: search.workerPoolsOf(id),
    number_of_worked_shifts_for_tenant: sumBy(
      relationships,
      ({ number_of_worked_shifts }) => number_of_worked_shifts,
    ),
    distance_to_location: distanceFrom(search.place, worker),
    location_relations: search.locationRelationsOf(id),
    client_relations: search.clientRelationsOf(id),
    most_recent_received_shift_alert: search.alertsOf(id)[0],
    shift_alert_preference,
  })
  // Filtering keeps the order by priority that the search was prepared with. A worker with only an
  // optation and an active relationship at the location gets Optated, RecentlyWorkedAtLocation and
  // AllWithRole, unless one of these is omitted.
  const categories = search.categories.filter((key) =>
    PlanningWorkerCategory.enum[key].appliesToWorker(facts),
  )
  return joinFields(facts, { categories })
}

/** The workers who come into question for the shifts, each with what speaks for and against it. */
export function getPlanningWorkers<Model extends Candidate>(
  search: PlanningSearch<Model>,
): (Model & PlanningWorkerFacts)[] {
  const { tenantMatchingSettings: settings, onlyWorkersThatReceiveShiftAlerts, resources } = search
  const prepared = prepareSearch(search)
  const { messageConfiguration } = prepared
  return listCandidates(search).flatMap((worker) => {
    // Settled before the assessment, so that workers who are filtered out cost no further work.
    // The filter also holds for workers in concept.
    const alertSettings = getShiftAlertSettings({ worker, settings, resources, messageConfiguration })
    if (onlyWorkersThatReceiveShiftAlerts && !alertSettings.isEnabled) return []
    return joinFields(worker, assessWorker(worker, prepared, alertSettings))
  })
}
