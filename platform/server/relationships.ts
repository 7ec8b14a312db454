/*
 * Keeps a record per worker and location of what the two have had to do with each other.
 * `updateRelationships` gets database changes, `pairsOf` turns them into pairs of worker and
 * location, and `readFacts` counts each pair's facts anew from shifts, responses and placements.
 * Because nothing is added to earlier totals, handling the same change twice does no harm to the
 * counts.
 */
import { groupBy } from 'es-toolkit'
import { daysBetween } from '@/core/dates/days'
import { parseDate } from '@/core/dates/parse'
import { readField } from '@/core/util/readField'
import { isDeclaredAsNotWorked } from '@/domain/declarations/declaredHours'
import type { Relationship } from '@/domain/records/people'
import type { Declaration, Shift } from '@/domain/records/shifts'
import type { Database, DatabaseChange } from '../database'

type Facts = Omit<Relationship, 'id'>

const millisecondsPerHour = 3_600_000
const daysUntilStale = 28

/**
 * From 9:00 to 17:30 with a break of half an hour, this is 8.5 − 0.5 = 8.
 */
const hoursOf = ({ ends_at, hours_breaktime, starts_at }: Shift): number =>
  (parseDate(ends_at).getTime() - parseDate(starts_at).getTime()) / millisecondsPerHour - hours_breaktime

/** What a worker has done, and is to do, at a location. */
function readFacts(
  database: Database,
  worker_id: number,
  location_id: number,
  declarations: Partial<Record<number, Declaration[]>>,
): Facts | undefined {
  const client_id = database.find('locations', location_id)?.client_id
  // the shifts of who is deleted go along
  if (!client_id || !database.find('workers', worker_id)) return undefined
  const today = database.now().slice(0, 10)
  const atLocation = database.all('shifts').filter((shift) => shift.location_id === location_id)
  const own = atLocation.filter(
    (shift) =>
      shift.worker_id === worker_id &&
      ['Booked', 'Declared'].includes(shift.status) &&
      !isDeclaredAsNotWorked(declarations[shift.id]),
  )
  // A booked shift counts as worked from the day after its date, even when no hours were declared;
  // one of today stays booked until then, or until it is declared.
  const isWorked = ({ date, status }: Shift) => status === 'Declared' || date < today
  const datesOf = (shifts: readonly Shift[]) => shifts.map(({ date }) => date).sort()

  const worked = own.filter(isWorked)
  const booked = own.filter((shift) => !isWorked(shift))
  const responded = new Set(
    database.all('optations').flatMap((one) => (one.worker_id === worker_id ? one.shift_id : [])),
  )
  const placements = database
    .all('placements')
    .filter((one) => one.mode === 'Manual' && one.worker_id === worker_id && one.client_id === client_id)
    .filter(
      ({ valid_from, valid_through }) => valid_from <= today && (!valid_through || valid_through >= today),
    )

  const lastWorked = datesOf(worked).at(-1) ?? null
  // At 28 days after the last worked shift the status is still Active, at 29 it is Stale. One
  // booked shift prevents that, and without worked shifts `lastWorked` is null, which leaves
  // Booked or Introduced.
  const isStale = !booked.length && lastWorked && daysBetween(lastWorked, today) > daysUntilStale
  return {
    worker_id,
    client_id,
    location_id,
    status: isStale ? 'Stale' : worked.length ? 'Active' : booked.length ? 'Booked' : 'Introduced',
    number_of_worked_shifts: worked.length,
    number_of_worked_hours: Math.round(worked.reduce((sum, shift) => sum + hoursOf(shift), 0) * 100) / 100,
    number_of_booked_shifts: booked.length,
    number_of_active_manual_placements: placements.length,
    last_worked_shift_date: lastWorked,
    next_booked_shift_date: datesOf(booked)[0] ?? null,
    latest_optation_shift_date: datesOf(atLocation.filter(({ id }) => responded.has(id))).at(-1) ?? null,
  }
}

/** The worker and location that a changed shift or response brings together. */
function pairsOf(database: Database, { before, record, table }: DatabaseChange): [number, number][] {
  if (table !== 'shifts' && table !== 'optations') return []
  // Both states count: when a shift moves from worker 1 to worker 2, the facts of both change.
  return [before, record].flatMap((state): [number, number][] => {
    const shift = table === 'shifts' ? state : database.find('shifts', Number(readField(state, 'shift_id')))
    const pair: [number, number] = [
      Number(readField(state, 'worker_id')),
      Number(readField(shift, 'location_id')),
    ]
    // A null id has become 0 and a missing one NaN; either drops the pair, as for a shift that has
    // no worker yet.
    return pair.every(Boolean) ? [pair] : []
  })
}

/** Keeps up what workers and locations have had to do with each other, after shifts changed. */
export function updateRelationships(database: Database, changes: readonly DatabaseChange[]): void {
  // Keyed by a text such as `3/8`, since two arrays with equal numbers would be different keys;
  // several changes to one pair then cost one reading. Changes to `relationships` itself yield no
  // pairs, so the writes below give this function no new work.
  const pairs = new Map(
    changes.flatMap((one) => pairsOf(database, one)).map((pair) => [pair.join('/'), pair]),
  )
  if (!pairs.size) return
  const declarations = groupBy(database.all('declarations'), ({ shift_id }) => shift_id)
  for (const [workerId, locationId] of pairs.values()) {
    // Without facts, as for a deleted worker, nothing is written and a known record stays as it
    // was.
    const facts = readFacts(database, workerId, locationId, declarations)
    const known = database
      .all('relationships')
      .find((one) => one.worker_id === workerId && one.location_id === locationId)
    if (facts && known) database.update('relationships', known.id, facts)
    else if (facts) database.insert('relationships', facts)
  }
}
