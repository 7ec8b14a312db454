/*
 * Boils shifts, optations and workers down to the counts of one day. A single pass sorts the
 * shifts into open, booked for today and created today; the figures are then taken from those
 * three lists. Reactions depend on the open shifts, so these have to be known first. Days are
 * compared as texts throughout, which works because year, month and day stand in order of weight.
 */
import { partition } from 'es-toolkit'
import { setISODay } from '@/core/dates/calendar'
import { daysFrom } from '@/core/dates/days'
import { toApiDate } from '@/core/dates/parse'
import { countPositions } from '@/domain/pools/positions'
import type { Optation, Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDateTime } from '@/domain/records/values'

interface Resources {
  shifts: readonly Shift[]
  optations: readonly Optation[]
  workers: readonly Pick<Worker, 'created_at'>[]
}

const countDistinct = <Item, Value>(items: readonly Item[], valueOf: (item: Item) => Value): number =>
  new Set(items.map(valueOf)).size

/**
 * Two shifts with the same text here ask for the same work at the same place and time.
 */
const describeWork = ({ location_id, role_id, starts_at, ends_at }: Shift) =>
  [location_id, role_id, starts_at, ends_at].join()

/**
 * Without the copies that open up again after a cancellation, and those that a booking splits off from a shift of an
 * earlier day: nobody has asked for these anew.
 */
function withoutCopies(created: readonly Shift[]): Shift[] {
  // An order of today for three workers keeps its copies, as their original is in the list too.
  // Copies split today from a shift of yesterday find no original here and drop out.
  const [copies, originals] = partition(created, ({ reason_for_copy }) => Boolean(reason_for_copy))
  const asked = new Set(originals.map(describeWork))
  const splitOff = copies.filter(
    (copy) => copy.reason_for_copy === 'MultipleWorkersRequired' && asked.has(describeWork(copy)),
  )
  return [...originals, ...splitOff]
}

/** What a planner wants to know in the morning. */
export function summarizeToday({ shifts, optations, workers }: Resources, now: Date) {
  const today = toApiDate(now)
  const [yesterday, tomorrow] = [daysFrom(today, -1), daysFrom(today, 1)]
  // days are compared as the texts they are: there are tens of thousands
  const monday = toApiDate(setISODay(now, 1))
  // The end is exclusive: with Monday '2026-03-02', a moment late on Sunday the 8th is still less
  // than '2026-03-09'.
  const nextMonday = daysFrom(monday, 7)
  const isThisWeek = (date: ApiDateTime | null | undefined) => !!date && date >= monday && date < nextMonday
  // A moment starts with its day, so no time has to be parsed; a missing moment is on no day.
  const isOn = (day: string, moment: ApiDateTime | null | undefined) => !!moment?.startsWith(day)

  const openShifts: Shift[] = []
  const bookedToday: Shift[] = []
  const createdToday: Shift[] = []
  for (const shift of shifts) {
    if (shift.status === 'Open') openShifts.push(shift)
    else if (shift.status === 'Booked' && shift.date === today) bookedToday.push(shift)
    // Stands apart from the choice above: a shift made today counts whatever its status, also when
    // it is open or booked.
    if (isOn(today, shift.created_at)) createdToday.push(shift)
  }
  const openIds = new Set(openShifts.map(({ id }) => id))
  // Reactions of earlier days count in the total too; yesterday and today are parts of it.
  const reactions = optations.filter(({ status, shift_id }) => status === 'Active' && openIds.has(shift_id))
  const countOpenOn = (isWanted: (date: string) => boolean) =>
    countPositions(openShifts.filter(({ date }) => isWanted(date)))

  return {
    open: {
      positions: countPositions(openShifts),
      locations: countDistinct(openShifts, ({ location_id }) => location_id),
      today: countOpenOn((date) => date === today),
      tomorrow: countOpenOn((date) => date === tomorrow),
      thisWeek: countOpenOn(isThisWeek),
    },
    atWork: {
      workers: countDistinct(bookedToday, ({ worker_id }) => worker_id),
      locations: countDistinct(bookedToday, ({ location_id }) => location_id),
      shifts: bookedToday.length,
    },
    createdToday: countPositions(withoutCopies(createdToday)),
    newWorkers: workers.filter(({ created_at }) => isThisWeek(created_at)).length,
    reactions: {
      total: reactions.length,
      workers: countDistinct(reactions, ({ worker_id }) => worker_id),
      shifts: countDistinct(reactions, ({ shift_id }) => shift_id),
      yesterday: reactions.filter(({ created_at }) => isOn(yesterday, created_at)).length,
      today: reactions.filter(({ created_at }) => isOn(today, created_at)).length,
    },
  }
}
