/*
 * Selects the relationships between workers, clients and locations, merges them into fewer where
 * asked, and names them by how recently or soon someone works. `selectRelationships` filters first
 * and then groups, and each group becomes one relationship through `mergeRelationships`.
 * Separately, `withHumanStatuses` compares the dates of a relationship with the week of a
 * reference date. The functions return new arrays and objects and leave their input as it was.
 */
import { sumBy } from 'es-toolkit/math'
import { type DateValue, parseDate } from '@/core/dates/parse'
import { toWallClock } from '@/core/dates/zone'
import { type EnumMeta, type KeyOf, registerEnum } from '@/core/enums/registry'
import type { Relationship } from '@/domain/records/people'
import type { ApiDate, RecordId } from '@/domain/records/values'

const millisecondsPerDay = 86_400_000

/** Counts the weeks from Monday to Sunday. */
function weekOf(value: DateValue | null | undefined): number | undefined {
  if (!value) return undefined
  // For 12 March 2026 this gives day 20524, and (20524 + 3) / 7 rounds down to week 2932. Monday
  // the 9th lands exactly on 2932 and Monday the 16th on 2933.
  const days = Math.floor(toWallClock(parseDate(value).getTime()).getTime() / millisecondsPerDay)
  // the count of days begins on a Thursday
  return Math.floor((days + 3) / 7)
}

export type WorkDates = Pick<Relationship, 'status' | 'last_worked_shift_date' | 'next_booked_shift_date'>

interface HumanStatusMeta extends EnumMeta {
  applies: (relationship: WorkDates, date: DateValue) => boolean
}

/**
 * A missing date gives undefined and a missing reference gives NaN; neither can equal the other
 * side, so the answer is false, even when both are missing.
 */
const liesInWeek = (date: ApiDate | null | undefined, reference: DateValue, weeksOn = 0): boolean =>
  weekOf(date) === (weekOf(reference) ?? Number.NaN) + weeksOn

/**
 * The order matters: `withHumanStatuses` returns the statuses that apply in this order.
 */
const humanStatusKeys = ['WorkingThisWeek', 'WorkingNextWeek', 'WorkedLastWeek', 'New'] as const

const humanStatuses: Record<(typeof humanStatusKeys)[number], HumanStatusMeta> = {
  WorkingThisWeek: {
    icon: 'star',
    color: 'primary',
    // Either date is enough, so someone who worked on Monday still counts when the next booking is
    // weeks away.
    applies: ({ last_worked_shift_date, next_booked_shift_date }, date) =>
      liesInWeek(last_worked_shift_date, date) || liesInWeek(next_booked_shift_date, date),
  },
  WorkingNextWeek: {
    icon: 'handshake',
    color: 'success',
    applies: ({ next_booked_shift_date }, date) => liesInWeek(next_booked_shift_date, date, 1),
  },
  WorkedLastWeek: {
    icon: 'house-leave',
    color: 'secondary',
    applies: ({ last_worked_shift_date }, date) => liesInWeek(last_worked_shift_date, date, -1),
  },
  New: { icon: 'star', color: 'attention', applies: ({ status }) => status === 'Introduced' },
}

/** What people say of a worker and a place; the most telling first. */
export const HumanRelationshipStatus = registerEnum('HumanRelationshipStatus', humanStatusKeys, humanStatuses)
export type HumanRelationshipStatus = KeyOf<typeof HumanRelationshipStatus>

export interface HumanStatuses {
  human_statuses: HumanRelationshipStatus[]
}

/**
 * Statuses do not exclude each other, so the list may hold several or be empty. Pass `date` for a
 * fixed result; otherwise the current moment is the reference.
 */
export const withHumanStatuses = <Model extends WorkDates>(
  relationship: Model,
  date: DateValue = new Date(),
): Model & HumanStatuses => ({
  ...relationship,
  human_statuses: HumanRelationshipStatus.keys.filter((key) =>
    HumanRelationshipStatus.enum[key].applies(relationship, date),
  ),
})

type OptionalDate = ApiDate | null | undefined

/**
 * Dates as "yyyy-MM-dd" sort by time when sorted as text. `filter` makes a new array, so `sort`
 * does not touch the caller's. If no date is left, reading the first or last gives undefined.
 */
const sortDates = (dates: OptionalDate[]): ApiDate[] =>
  dates.filter((date) => typeof date === 'string').sort()

/** Several relationships as one, such as those with all locations of a client. */
export function mergeRelationships<Model extends Relationship>(
  relationships: readonly [Model, ...Model[]],
  overrides?: Partial<Model>,
): Model {
  const hasStatus = (wanted: Relationship['status']) => relationships.some(({ status }) => status === wanted)
  // The tuple type guarantees that there is a first one. Fields not computed below, such as `id`
  // and `location_id`, come from it, so the order of the input matters.
  const [first] = relationships
  const datesOf = (readDate: (relationship: Model) => OptionalDate) => sortDates(relationships.map(readDate))
  return {
    ...first,
    status: (['Active', 'Booked', 'Stale'] as const).find(hasStatus) ?? first.status,
    number_of_active_manual_placements: sumBy(relationships, (one) => one.number_of_active_manual_placements),
    number_of_booked_shifts: sumBy(relationships, (one) => one.number_of_booked_shifts),
    number_of_worked_hours: sumBy(relationships, (one) => one.number_of_worked_hours),
    number_of_worked_shifts: sumBy(relationships, (one) => one.number_of_worked_shifts),
    latest_optation_shift_date: datesOf((one) => one.latest_optation_shift_date).at(-1),
    last_worked_shift_date: datesOf((one) => one.last_worked_shift_date).at(-1),
    next_booked_shift_date: datesOf((one) => one.next_booked_shift_date)[0],
    ...overrides,
  }
}

export interface RelationshipSearch {
  /**
   * An absent or null party does not restrict the search.
   */
  worker?: { id: RecordId } | null
  client?: { id: RecordId } | null
  location?: { id: RecordId } | null
  /** One relationship for a worker and a client, whatever the locations. */
  groupByClient?: boolean
  /** One relationship for a worker. */
  groupByWorker?: boolean
  /** The locations that the user may know of; staff know of all. */
  allowedLocationIds?: ReadonlySet<RecordId>
}

function mergeGroups(
  relationships: readonly Relationship[],
  keyOf: (relationship: Relationship) => string,
): Relationship[] {
  // A `Map` keeps the order of insertion, so groups come out in the order in which their first
  // member was found.
  const groups = new Map<string, [Relationship, ...Relationship[]]>()
  for (const relationship of relationships) {
    const key = keyOf(relationship)
    const group = groups.get(key)
    if (group) group.push(relationship)
    else groups.set(key, [relationship])
  }
  // The arrow function is needed: `Array.from` also passes the index, which would otherwise arrive
  // as `overrides`. Groups of one are merged too, which turns their null dates into undefined.
  return Array.from(groups.values(), (group) => mergeRelationships(group))
}

/** The relationships between the given parties, merged as asked. */
export function selectRelationships(
  relationships: readonly Relationship[],
  search: RelationshipSearch,
): Relationship[] {
  const { worker, client, location, allowedLocationIds } = search
  // This has to come before the merging, as the sums would otherwise include locations that the
  // user may not know of. An empty set of allowed locations lets nothing through, whereas an
  // absent one does not restrict.
  const found = relationships.filter(
    ({ worker_id, client_id, location_id }) =>
      (!worker || worker_id === worker.id) &&
      (!client || client_id === client.id) &&
      (!location || location_id === location.id) &&
      (!allowedLocationIds || allowedLocationIds.has(location_id)),
  )
  // The slash keeps the pairs apart: client 1 with worker 23 and client 12 with worker 3 would
  // otherwise share the key "123".
  const byClient = search.groupByClient
    ? mergeGroups(found, ({ client_id, worker_id }) => `${client_id}/${worker_id}`)
    : found
  // With both flags set, the relationships already merged by client are merged again, leaving one
  // for each worker.
  return search.groupByWorker ? mergeGroups(byClient, ({ worker_id }) => String(worker_id)) : byClient
}
