/*
 * Trims the store's records to what a candidate search needs and afterwards ties its results to
 * the full records again. pickCandidateResources narrows most lists by the ids, clients,
 * locations, dates or times of the shifts and copies few fields. joinPlanningWorkers goes the
 * other way, looking up workers, pools and relationships by id while keeping the computed facts.
 * When the search starts to read another field, it must be picked here too, or the search won't
 * get it.
 */
import { keyBy } from 'es-toolkit/array'
import { joinFields } from '@/core/util/joinFields'
import type { ResourceLists } from '@/domain/rates/types'
import type { Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import type { PlanningWorker, PlanningWorkerFacts } from './planningWorker'
import type { Candidate, OtherShift, PlannedShift, PlanningCandidateResources } from './search'

/** The store's collections that the search looks through. */
export const planningResourceNames = [
  'workers',
  'availabilityCalendars',
  'optations',
  'locations',
  'shifts',
  'shiftAlerts',
  'pools',
  'relationships',
  'messageConfigurations',
] as const

type StoreResources = ResourceLists<(typeof planningResourceNames)[number]>

export const pickPlannedShift = (shift: Shift): PlannedShift => {
  // Names each field, so that nested records on a store shift aren't copied along.
  const { id, date, starts_at, ends_at, role_id, location_id, client_id, worker_ids_in_concept } = shift
  return { id, date, starts_at, ends_at, role_id, location_id, client_id, worker_ids_in_concept }
}

function pickCalendars({ availabilityCalendars }: StoreResources, shifts: readonly Shift[]) {
  const dates = new Set(shifts.map(({ date }) => date))
  return availabilityCalendars.flatMap(({ id, worker_id, availability, update_log }) => {
    const days = Object.entries(availability ?? {}).filter(([date]) => dates.has(date))
    // A calendar without any of the dates is left out, which the search treats like a worker who
    // has no calendar.
    if (!days.length) return []
    // Log entries stay even when none of their dates do. With shifts on the 3rd and 4th, an entry
    // for the 2nd and 3rd keeps the 3rd, and one for the 9th keeps an empty list.
    const updates = (update_log ?? []).map(({ at, dates: changed }) => ({
      at,
      dates: changed.filter((date) => dates.has(date)),
    }))
    return { id, worker_id, availability: Object.fromEntries(days), update_log: updates }
  })
}

/** The shifts on which someone is, or may be, at work at the time of those to plan. */
function pickOtherShifts(resources: StoreResources, shifts: readonly Shift[]): OtherShift[] {
  // Times are compared as text, which works only while all of them are written in the same
  // notation. Without shifts, both ends are empty strings and nothing passes the filter below.
  const start = shifts.map(({ starts_at }) => starts_at).sort()[0] ?? ''
  const end =
    shifts
      .map(({ ends_at }) => ends_at)
      .sort()
      .at(-1) ?? ''
  // One window covers all shifts, and the block check tests the exact overlap later. Planning 9:00
  // to 12:00 and 18:00 to 22:00 keeps a shift from 13:00 to 15:00, but drops one that starts at
  // 22:00, as touching isn't overlapping.
  return resources.shifts
    .filter((shift) => shift.worker_id || shift.worker_ids_in_concept?.length)
    .filter(({ starts_at, ends_at }) => starts_at < end && ends_at > start)
    .map(({ id, starts_at, ends_at, location_id, status, worker_id, worker_ids_in_concept }) => ({
      id,
      starts_at,
      ends_at,
      location_id,
      status,
      worker_id,
      worker_ids_in_concept,
    }))
}

/**
 * Only the first search profile goes along, and relationships shrink to the counts that are added
 * up. A worker without a user keeps that empty value.
 */
const pickWorker = ({
  id,
  role_ids,
  geo_location,
  relationships,
  searchProfiles,
  user,
}: Worker): Candidate => ({
  id,
  role_ids,
  geo_location,
  relationships: relationships?.map(({ number_of_worked_shifts }) => ({ number_of_worked_shifts })),
  searchProfiles: searchProfiles?.slice(0, 1).map(({ receive_shift_alerts }) => ({ receive_shift_alerts })),
  user: user && {
    login_disabled: user.login_disabled,
    signup_state: user.signup_state,
    email: user.email,
    phone_number: user.phone_number,
    fcm_tokens: user.fcm_tokens,
    communication_preferences: user.communication_preferences,
  },
})

/** What a search for these shifts reads and no more: all that is posted is copied, which keeps the page busy. */
export function pickCandidateResources(
  resources: StoreResources,
  shifts: readonly Shift[],
): PlanningCandidateResources {
  const shiftIds = new Set(shifts.map(({ id }) => id))
  const clientIds = new Set(shifts.map(({ client_id }) => client_id))
  const locationIds = new Set(shifts.map(({ location_id }) => location_id))
  // Workers and pools are trimmed but not narrowed: who comes into question is decided in the
  // search, and pools of the Workers type count wherever they belong. Alerts lose their nested
  // shifts and creator, while their other fields pass through.
  return {
    workers: resources.workers.map(pickWorker),
    availabilityCalendars: pickCalendars(resources, shifts),
    optations: resources.optations.filter(({ shift_id }) => shiftIds.has(shift_id)),
    locations: resources.locations
      .filter(({ id }) => locationIds.has(id))
      .map(({ id, geo_location }) => ({ id, geo_location })),
    shifts: pickOtherShifts(resources, shifts),
    shiftAlerts: resources.shiftAlerts
      .filter(({ shift_ids }) => shift_ids.some((id) => shiftIds.has(id)))
      .map(({ shifts, created_by_user, recipients, ...alert }) => ({
        ...alert,
        recipients: recipients?.map(({ worker_id }) => ({ worker_id })),
      })),
    pools: resources.pools.map(({ id, pool_type, client_ids, location_ids, members }) => ({
      id,
      pool_type,
      client_ids,
      location_ids,
      members: members?.map(({ worker_id }) => ({ worker_id })),
    })),
    relationships: resources.relationships
      .filter(({ client_id }) => clientIds.has(client_id))
      .map(({ id, worker_id, client_id, location_id, status, next_booked_shift_date }) => ({
        id,
        worker_id,
        client_id,
        location_id,
        status,
        next_booked_shift_date,
      })),
    messageConfigurations: resources.messageConfigurations.map(
      ({ id, triggered_by_event, channels, always_use_channels, hide_from_inbox }) => ({
        id,
        triggered_by_event,
        channels,
        always_use_channels,
        hide_from_inbox,
      }),
    ),
  }
}

function createFinder<Entry extends { id: RecordId }>(records: readonly Entry[]) {
  const recordsById = keyBy(records, ({ id }) => id)
  // Keeps the order of what was found and drops ids that the store doesn't have.
  return (found: readonly { id: RecordId }[]): Entry[] => found.flatMap(({ id }) => recordsById[id] ?? [])
}

/** Puts the store's own records back in place of what was posted of them. */
export function joinPlanningWorkers(
  found: readonly (Candidate & PlanningWorkerFacts)[],
  { workers, pools, relationships }: Pick<StoreResources, 'workers' | 'pools' | 'relationships'>,
): PlanningWorker[] {
  const workersById = keyBy(workers, ({ id }) => id)
  const findPools = createFinder(pools)
  const findRelationships = createFinder(relationships)
  // Takes the trimmed worker fields off, so that they don't replace the store's fuller ones when
  // joined. A field added to Candidate must be taken off here as well.
  return found.flatMap(({ id, role_ids, geo_location, relationships, searchProfiles, user, ...facts }) => {
    const worker = workersById[id]
    // A worker who is no longer in the store drops out of the result.
    if (!worker) return []
    // Optations and the latest alert stay as the search returned them; only pools and
    // relationships are swapped for the store's records.
    return joinFields(worker, {
      ...facts,
      favorite_pools: findPools(facts.favorite_pools),
      blacklist_pools: findPools(facts.blacklist_pools),
      worker_pools: findPools(facts.worker_pools),
      location_relations: findRelationships(facts.location_relations),
      client_relations: findRelationships(facts.client_relations),
    })
  })
}
