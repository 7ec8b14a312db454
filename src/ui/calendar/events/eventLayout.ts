import { toApiDate } from '@/core/dates/parse'
import { type DateRange, datesInRange } from '../viewRange'
import type { CalendarEventGroup } from './calendarEvent'

/** Where a part of a group is drawn. */
export interface EventPosition {
  /** The week, counted from that of the range's first day. */
  row: number
  /** The first column. */
  x: number
  /** The lane. */
  y: number
  /** The number of columns. */
  width: number
  dates: Date[]
}

export interface GroupLayout {
  group: CalendarEventGroup
  positions: EventPosition[]
}

interface LayoutOptions {
  groupedEvents: readonly CalendarEventGroup[]
  /** Begins on the first day of the first row. */
  dateRange: DateRange
  numberOfColumns: number
  hideWeekend?: boolean
}

/** Gives each group a lane in every week it touches: over its gaps too, so that its parts stay in line. */
export function layoutGroupedEvents({
  groupedEvents,
  dateRange,
  numberOfColumns,
  hideWeekend = false,
}: LayoutOptions): GroupLayout[] {
  const days = datesInRange(dateRange, hideWeekend)
  const dayNumbers = new Map(days.map((date, index) => [toApiDate(date), index]))
  const findLane = createLanes()

  function layOut(group: CalendarEventGroup): EventPosition[] {
    const groupDays = group.dates.map((date) => dayNumbers.get(date)).filter((day) => day !== undefined)
    return splitWeeks(groupDays, numberOfColumns).flatMap((weekDays) => {
      const lane = findLane(weekDays[0]!, weekDays.at(-1)!)
      return splitRuns(weekDays).map((run) => ({
        row: Math.floor(run[0]! / numberOfColumns),
        x: run[0]! % numberOfColumns,
        y: lane,
        width: run.length,
        dates: run.map((day) => days[day]!),
      }))
    })
  }

  return groupedEvents
    .toSorted((one, other) => one.startsAt.getTime() - other.startsAt.getTime())
    .map((group) => ({ group, positions: layOut(group) }))
    .filter(({ positions }) => positions.length > 0)
}

/** Parts a list wherever a new part begins. */
function splitWhere(days: readonly number[], begins: (day: number, previous: number) => boolean): number[][] {
  const parts: number[][] = []
  for (const day of days) {
    const part = parts.at(-1)
    if (!part || begins(day, part.at(-1)!)) parts.push([day])
    else part.push(day)
  }
  return parts
}

const splitWeeks = (days: readonly number[], length: number) =>
  splitWhere(days, (day, previous) => Math.floor(day / length) !== Math.floor(previous / length))

const splitRuns = (days: readonly number[]) => splitWhere(days, (day, previous) => day !== previous + 1)

/** Finds the lowest lane that is free on all days of a span, and takes it. */
function createLanes() {
  const takenLanes = new Map<number, { taken: Set<number>; lowestFree: number }>()
  return (first: number, last: number): number => {
    const span = Array.from({ length: last - first + 1 }, (_, index) => {
      const lanes = takenLanes.get(first + index) ?? { taken: new Set<number>(), lowestFree: 0 }
      takenLanes.set(first + index, lanes)
      return lanes
    })
    let lane = Math.max(...span.map(({ lowestFree }) => lowestFree))
    while (span.some(({ taken }) => taken.has(lane))) lane++
    for (const lanes of span) {
      lanes.taken.add(lane)
      while (lanes.taken.has(lanes.lowestFree)) lanes.lowestFree++
    }
    return lane
  }
}
