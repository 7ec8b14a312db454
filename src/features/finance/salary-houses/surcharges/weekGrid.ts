import { clamp } from 'es-toolkit'
import type { SurchargeRule } from '@/domain/records/rates'
import type { ApiTime } from '@/domain/records/values'

/** From top to bottom: Monday is 1, Sunday 7. */
export const surchargeWeekDays = [1, 2, 3, 4, 5, 6, 7] as const

/** In pixels, as the next one; a row ends in a line of one more. */
export const weekGridRowHeight = 60
export const weekGridHeaderHeight = 40

const minutesOfDay = 24 * 60

/** How far beside the days the pointer still counts, in pixels. */
const reach = { left: 120, top: weekGridHeaderHeight, right: 50, bottom: 50 }

export interface GridPoint {
  /** Since midnight. */
  minutes: number
  /** Monday's is 0. */
  row: number
}

/** Some hours on some days in a row. */
export interface GridArea {
  fromMinutes: number
  untilMinutes: number
  firstRow: number
  lastRow: number
}

type Box = Pick<DOMRect, 'left' | 'top' | 'right' | 'bottom' | 'width' | 'height'>

/** Where a pointer is in the grid, to the nearest step; nowhere when it is too far away. */
export function findGridPoint(
  { clientX, clientY }: Pick<MouseEvent, 'clientX' | 'clientY'>,
  days: Box,
  stepMinutes: number,
): GridPoint | undefined {
  const isNear =
    clientX >= days.left - reach.left &&
    clientX <= days.right + reach.right &&
    clientY >= days.top - reach.top &&
    clientY <= days.bottom + reach.bottom
  if (!days.width || !isNear) return undefined
  const partOfDay = clamp((clientX - days.left) / days.width, 0, 1)
  const row = Math.floor(((clientY - days.top) / days.height) * surchargeWeekDays.length)
  return {
    minutes: Math.round((partOfDay * minutesOfDay) / stepMinutes) * stepMinutes,
    row: clamp(row, 0, surchargeWeekDays.length - 1),
  }
}

const arrows: { [key: string]: readonly [steps: number, rows: number] } = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
}

/** The next place for an arrow key; nothing for any other key. */
export function moveGridPoint(point: GridPoint, key: string, stepMinutes: number): GridPoint | undefined {
  const arrow = arrows[key]
  return (
    arrow && {
      minutes: clamp(point.minutes + arrow[0] * stepMinutes, 0, minutesOfDay),
      row: clamp(point.row + arrow[1], 0, surchargeWeekDays.length - 1),
    }
  )
}

/** All between two corners, whichever comes first. */
export const spanGridArea = (one: GridPoint, other: GridPoint): GridArea => ({
  fromMinutes: Math.min(one.minutes, other.minutes),
  untilMinutes: Math.max(one.minutes, other.minutes),
  firstRow: Math.min(one.row, other.row),
  lastRow: Math.max(one.row, other.row),
})

export const listAreaDays = ({ firstRow, lastRow }: GridArea): number[] =>
  surchargeWeekDays.slice(firstRow, lastRow + 1)

/** Midnight at the end of the day is "24:00:00". */
export function toTimeOfDay(minutes: number): ApiTime {
  const twoDigits = (value: number) => String(value).padStart(2, '0')
  return `${twoDigits(Math.floor(minutes / 60))}:${twoDigits(minutes % 60)}:00`
}

function toMinutes(time: ApiTime): number {
  const [hours = 0, minutes = 0] = time.split(':').map(Number)
  return hours * 60 + minutes
}

/** The blocks that a surcharge is drawn as: one for each run of days. */
export function listSurchargeAreas({ days_of_week, from_time, until_time }: SurchargeRule): GridArea[] {
  if (!from_time || !until_time) return []
  const times = { fromMinutes: toMinutes(from_time), untilMinutes: toMinutes(until_time) }
  const areas: GridArea[] = []
  for (const row of (days_of_week ?? []).map((day) => day - 1).sort()) {
    const last = areas.at(-1)
    if (last && row <= last.lastRow + 1) last.lastRow = row
    else areas.push({ ...times, firstRow: row, lastRow: row })
  }
  return areas
}

/** Where an area lies over the days, in CSS. */
export function placeGridArea({ fromMinutes, untilMinutes, firstRow, lastRow }: GridArea) {
  const percentageOf = (minutes: number) => `${(minutes / minutesOfDay) * 100}%`
  const rowStep = weekGridRowHeight + 1
  return {
    left: percentageOf(fromMinutes),
    width: percentageOf(untilMinutes - fromMinutes),
    top: firstRow * rowStep,
    height: (lastRow - firstRow) * rowStep + weekGridRowHeight,
  }
}
