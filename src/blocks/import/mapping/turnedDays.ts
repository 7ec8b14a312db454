import { daysBetween } from '@/core/dates/days'
import { dateFormats, formatDate } from '@/core/dates/format'
import type { ImportCell, UnreadCell } from '../importTypes'
import { cellText } from './cellText'
import { findDateOrder, readDateCell } from './readCell'

/** Stands between the two days that a cell may mean. */
const eitherSign = '↔'

/** "4 jan. '27": in numbers alone both look alike. */
const writeInWords = (day: string) => formatDate(day, 'nl', dateFormats.shortFriendly)

/** Why there is no date in a text: day and month may have changed places. */
export const hasEitherDay = (text: string): boolean => text.includes(eitherSign)

/** The days that such a text may mean. */
export const listEitherDays = (text: string): string[] =>
  hasEitherDay(text) ? text.split(eitherSign).flatMap((day) => readDateCell(day) ?? []) : []

/** "2027-01-04" for "2027-04-01"; there is no month 13. */
function turnDay(day = ''): string | undefined {
  const [year, month, date = ''] = day.split('-')
  return date && date <= '12' ? [year, date, month].join('-') : undefined
}

function readBothWays(cell: ImportCell, isMonthFirst: boolean): (string | undefined)[] {
  const day = readDateCell(cell, { isMonthFirst })
  return [day, typeof cell === 'string' ? readDateCell(cell, { isMonthFirst: !isMonthFirst }) : turnDay(day)]
}

function countDays(days: readonly string[]): number {
  const [first = '', ...others] = [...days].sort()
  return daysBetween(first, others.at(-1) ?? first)
}

/**
 * The cells of a column whose day and month may have changed places, by their text. The work of a sheet lies together:
 * "1/4/2027" and "1/5/2027" are rather two days of January than the first of April and of May. Where other texts tell
 * the order, it is the real dates that may be turned: a spreadsheet that opens a file of another country makes them of
 * the first twelve days, and leaves the rest as texts.
 */
export function findTurnedDays(cells: readonly ImportCell[]): ReadonlyMap<string, UnreadCell> {
  const order = findDateOrder(cells)
  const days = cells.flatMap((cell) => {
    const [day, turned = day] = readBothWays(cell, order === 'MonthFirst')
    const known = day ?? turned
    const canBeTurned = !order || typeof cell !== 'string'
    return known ? { cell, day: known, turned: (canBeTurned && turned) || known } : []
  })
  const areTogether = countDays(days.map(({ turned }) => turned)) * 4 < countDays(days.map(({ day }) => day))
  const unclear = areTogether ? days.filter(({ day, turned }) => day !== turned) : []
  return new Map(
    unclear.map(({ cell, day, turned }) => [
      cellText(cell),
      { unread: [day, turned].map(writeInWords).join(` ${eitherSign} `) },
    ]),
  )
}
