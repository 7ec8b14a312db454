/*
 * Checks the placing of event groups in a two-week view around 8 January 2025. Groups are written
 * as short texts, turned into objects, laid out, and turned back into texts, so that each case
 * reads as a list of bars. Only the last test looks at the dates that a position carries.
 */
import { expect, test } from 'vitest'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { getViewDateRange } from '../viewRange'
import type { CalendarEventGroup } from './calendarEvent'
import { layoutGroupedEvents } from './eventLayout'

/** "1: 06 07 09" is group 1 on those days of January 2025; its first day decides its place in the order. */
function readGroup(text: string): CalendarEventGroup {
  // The days need two digits and have to be in order, as the first and last of them become the
  // start and end.
  const [id = '', days = ''] = text.split(': ')
  const dates = days.split(' ').map((day) => `2025-01-${day}`)
  const [startsAt, endsAt] = [parseDate(dates[0]!), parseDate(dates.at(-1)!)]
  return { type: 'Shift', id, records: [], dates, startsAt, endsAt }
}

/** "1 row 0 lane 0: 0+2" is group 1 over two columns from column 0. */
function layOut(groups: string[], hideWeekend = false) {
  // The number of columns has to agree with `hideWeekend`: the layout divides day numbers by it to
  // find the weeks.
  const layouts = layoutGroupedEvents({
    groupedEvents: groups.map(readGroup),
    dateRange: getViewDateRange(parseDate('2025-01-08'), 'TwoWeeks'),
    numberOfColumns: hideWeekend ? 5 : 7,
    hideWeekend,
  })
  // The texts keep the order of the layout, by start and then by week, and the comparison checks
  // that order too.
  return layouts.flatMap(({ group, positions }) =>
    positions.map(({ row, x, y, width }) => `${group.id} row ${row} lane ${y}: ${x}+${width}`),
  )
}

// In the second case "long" begins on the 7th, where "early" holds lane 0, so it gets lane 1 up to
// the 12th. "late" finds lane 0 free on the 9th. In the next week "long" starts again at lane 0,
// which sends "next" to lane 1.
test.each([
  [
    'a group keeps its lane over a gap, and the next group gets out of its way',
    ['1: 06 07 09', '2: 08'],
    ['1 row 0 lane 0: 0+2', '1 row 0 lane 0: 3+1', '2 row 0 lane 1: 2+1'],
  ],
  [
    'a lane is free again after a group, and each week has its own lanes',
    ['early: 06 07', 'long: 07 08 09 10 11 12 13 14', 'late: 09', 'next: 14'],
    [
      'early row 0 lane 0: 0+2',
      'long row 0 lane 1: 1+6',
      'long row 1 lane 0: 0+2',
      'late row 0 lane 0: 3+1',
      'next row 1 lane 1: 1+1',
    ],
  ],
  [
    'the earliest group comes first, and days outside the range are left out',
    ['2: 07', 'before: 03 04', '1: 05 06 07', 'after: 20'],
    ['1 row 0 lane 0: 0+2', '2 row 0 lane 1: 1+1'],
  ],
])('%s', (_, groups, expected) => {
  expect(layOut(groups)).toEqual(expected)
})

// The 10th and 13th get the successive numbers 4 and 5, but 4 / 5 and 5 / 5 round down to weeks 0
// and 1, so the bar is cut. The weekend group has no numbered day left and drops out.
test('without weekends Friday and Monday follow each other, each in its week', () => {
  expect(layOut(['1: 10 11 13', 'weekend: 11 12'], true)).toEqual([
    '1 row 0 lane 0: 4+1',
    '1 row 1 lane 0: 0+1',
  ])
})

test('a position knows its days', () => {
  const [layout] = layoutGroupedEvents({
    groupedEvents: [readGroup('1: 10 13 14')],
    dateRange: getViewDateRange(parseDate('2025-01-08'), 'TwoWeeks'),
    numberOfColumns: 5,
    hideWeekend: true,
  })
  expect(layout?.positions.map(({ dates }) => dates.map((date) => toApiDate(date)))).toEqual([
    ['2025-01-10'],
    ['2025-01-13', '2025-01-14'],
  ])
})
