/*
 * Turns the shifts into rows of who reacted to them and of what ties workers to locations.
 * Optations are drawn at random per shift, mostly from able workers who are free that day.
 * Relationships are then worked out from the shifts plus the optations read back from the
 * database, so addRelationships has to run after addOptations, and with the same shifts.
 */
import { groupBy } from 'es-toolkit'
import type { OptationCancelReason } from '@/domain/records/enumKeys'
import type { Optation } from '@/domain/records/people'
import { isValidOnDay } from '@/domain/validity'
import { addDays, addHours, earliest, hoursBetween } from '../calendar'
import { type Demo, round } from '../demo'
import type { DemoWorker } from '../people/workers'
import { groupByAbility } from './agenda'
import type { DemoShift } from './shifts'

/** Who answered to which shift: still of interest while it is open, settled once someone was booked. */
export function addOptations(
  { database, random, now }: Demo,
  shifts: readonly DemoShift[],
  workers: readonly DemoWorker[],
): void {
  const findAble = groupByAbility(workers)
  const dayOf = (worker: DemoWorker, { date }: DemoShift['record']) => `${worker.id}/${date}`
  // A cancelled shift leaves its day free. Other shifts keep their worker out of the draw for
  // every shift of that date, wherever it is.
  const workedDays = new Set(
    shifts.flatMap(({ worker, record }) =>
      worker && record.status !== 'Cancelled' ? dayOf(worker, record) : [],
    ),
  )

  // With a reason the optation is a cancelled one, without it an active one. It comes some hours
  // after the shift was made, but not later than now.
  const add = ({ record }: DemoShift, worker: DemoWorker, reason?: OptationCancelReason): Optation => {
    const at = earliest(addHours(record.created_at ?? now, random.integer(1, 24)), now)
    return database.insert('optations', {
      created_at: at,
      updated_at: at,
      shift_id: record.id,
      worker_id: worker.id,
      status: reason ? 'Cancelled' : 'Active',
      shift_changed_after_optation: !reason && random.chance(0.06),
      cancel_reason: reason ?? null,
    })
  }

  for (const shift of shifts) {
    const { record, role, location, worker } = shift
    const able = findAble(location.client.region, role.id).filter(
      (each) => !each.daysOff.has(record.date) && !workedDays.has(dayOf(each, record)),
    )
    if (record.status === 'Open' && record.flow_preset !== 'Planner') {
      const interested = random.sample(able, random.integer(0, 3))
      for (const each of interested) add(shift, each, random.chance(0.1) ? 'CancelledByWorker' : undefined)
    }
    // Both optations get a reason, so they end as cancelled. The booked worker can't be drawn
    // again as the other one, because this very shift put that day in workedDays.
    if (record.status === 'Booked' && worker && random.chance(0.4)) {
      add(shift, worker, 'WorkerBooked')
      for (const other of random.sample(able, 1)) add(shift, other, 'OtherWorkerBooked')
    }
  }
}

/**
 * Dates as yyyy-MM-dd sort as text in order of time; an empty list gives null.
 */
const latest = (dates: readonly string[]): string | null => dates.toSorted().at(-1) ?? null

/** One for each worker and location that had to do with each other, from the shifts and reactions. */
export function addRelationships({ database, today }: Demo, shifts: readonly DemoShift[]): void {
  const shiftsById = new Map(shifts.map((shift) => [shift.record.id, shift]))
  const reactions = database.all('optations').map(({ shift_id, worker_id }) => ({
    workerId: worker_id,
    shift: shiftsById.get(shift_id),
    isReaction: true,
  }))
  const work = shifts.flatMap((shift) =>
    shift.worker && shift.record.status !== 'Cancelled'
      ? { workerId: shift.worker.id, shift, isReaction: false }
      : [],
  )
  // An optation whose shift isn't in the list falls in a group with "undefined" for a location,
  // which the loop below skips.
  const pairs = groupBy([...work, ...reactions], ({ workerId, shift }) => `${workerId}/${shift?.location.id}`)
  const manualPlacements = database
    .all('placements')
    .filter((placement) => placement.mode === 'Manual' && isValidOnDay(placement, today))
  // Counted per client, so locations of one client show the same number.
  const placementCounts = groupBy(manualPlacements, (each) => `${each.worker_id}/${each.client_id}`)

  for (const entries of Object.values(pairs)) {
    const [first] = entries
    if (!first?.shift) continue
    const { location } = first.shift
    const own = entries.flatMap((entry) => (entry.isReaction || !entry.shift ? [] : entry.shift.record))
    // A day that is past counts as worked even when nothing was declared yet; a booked shift of
    // today still counts as booked.
    const worked = own.filter(({ status, date }) => status === 'Declared' || date < today)
    const booked = own.filter((record) => !worked.includes(record))
    const lastWorked = latest(worked.map(({ date }) => date))
    // With today at 2024-06-05 the limit is 2024-05-08: someone who last worked on that day isn't
    // stale yet, a day earlier is. Stale implies worked shifts, so the status below has to test it
    // before Active.
    const isStale = !booked.length && lastWorked !== null && lastWorked < addDays(today, -28)
    database.insert('relationships', {
      worker_id: first.workerId,
      client_id: location.client.id,
      location_id: location.id,
      status: isStale ? 'Stale' : worked.length ? 'Active' : booked.length ? 'Booked' : 'Introduced',
      number_of_worked_shifts: worked.length,
      number_of_worked_hours: round(
        worked.reduce(
          (hours, each) => hours + hoursBetween(each.starts_at, each.ends_at) - each.hours_breaktime,
          0,
        ),
      ),
      number_of_booked_shifts: booked.length,
      number_of_active_manual_placements:
        placementCounts[`${first.workerId}/${location.client.id}`]?.length ?? 0,
      last_worked_shift_date: lastWorked,
      next_booked_shift_date: booked.map(({ date }) => date).toSorted()[0] ?? null,
      latest_optation_shift_date: latest(
        entries.flatMap((entry) => (entry.isReaction && entry.shift ? entry.shift.record.date : [])),
      ),
    })
  }
}
