/*
 * Checks how each algorithm spreads a break over priced periods of one day, with the break hours
 * expected per period.
 */
import { expect, test } from 'vitest'
import { parseDate } from '@/core/dates/parse'
import type { EffectiveRate } from '@/domain/rates/types'
import { BreaktimeAlgorithm } from './breaktime'

type Part = [from: string, until: string, rate: number]

const buildPeriod = ([from, until, amount]: Part): EffectiveRate => ({
  from: parseDate(`2026-03-06 ${from}`),
  until: parseDate(`2026-03-06 ${until}`),
  rate: { withoutVat: amount, withVat: amount },
  components: [],
})

// Undefined means that the period was left as it was, whereas 0 means that the break window only
// touches its edge: a window of 12:00 to 13:00 gives 0 to a period that ends at 12:00. The break
// of 0.75 hours runs from 11:37:30 to 12:22:30 and so puts 22.5 minutes, or 0.375 hours, on either
// side.
test.each<[BreaktimeAlgorithm, hours: number, Part[], breaktimes: (number | undefined)[]]>([
  [
    'LowestRate',
    1,
    [
      ['08:00', '08:30', 15],
      ['08:30', '12:30', 18],
    ],
    [0.5, 0.5],
  ],
  [
    'LowestRate',
    1,
    [
      ['08:00', '08:30', 20],
      ['08:30', '10:30', 15],
    ],
    [undefined, 1],
  ],
  ['LowestRate', 3, [['08:00', '10:00', 15]], [2]],
  [
    'Halfway',
    0.5,
    [
      ['08:00', '12:00', 15],
      ['12:00', '16:00', 18],
    ],
    [0.25, 0.25],
  ],
  [
    'Halfway',
    0.75,
    [
      ['08:00', '12:00', 15],
      ['12:00', '16:00', 18],
    ],
    [0.375, 0.375],
  ],
  [
    'AfterFourHours',
    1,
    [
      ['08:00', '12:00', 15],
      ['12:00', '16:00', 18],
      ['16:00', '17:00', 20],
    ],
    [0, 1, undefined],
  ],
  [
    'AfterFourHours',
    0.5,
    [
      ['08:00', '10:00', 15],
      ['10:00', '11:00', 18],
    ],
    [undefined, 0.5],
  ],
])('%s takes %d hours', (algorithm, hours, parts, breaktimes) => {
  const periods = BreaktimeAlgorithm.enum[algorithm].apply(hours, parts.map(buildPeriod))
  expect(periods.map(({ hoursBreaktime }) => hoursBreaktime)).toEqual(breaktimes)
})
