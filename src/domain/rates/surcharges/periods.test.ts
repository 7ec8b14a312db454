/*
 * Tests how a shift is cut into periods with their surcharges. A table of named cases covers
 * single rules, written as short lines of text, and a second test compares the periods with a
 * separate, simpler reading of the rules at each quarter of an hour.
 */
import { range } from 'es-toolkit'
import { expect, test } from 'vitest'
import { toApiDateTime, toApiTime } from '@/core/dates/parse'
import {
  buildSalaryHouse,
  buildSurcharge,
  christmas,
  evening,
  night,
  saturday,
} from '@/domain/rates/fixtures'
import type { SalaryHouse, SurchargeRule } from '@/domain/records/rates'
import { getSurchargePeriods, type SurchargePeriodsInput } from './periods'

/**
 * Writes a period as its times followed by the keys of its surcharges, so that a failing case
 * shows a readable difference. A surcharge with on-call amounts also tells which of them was used.
 */
const describePeriods = (input: SurchargePeriodsInput): string[] =>
  getSurchargePeriods(input).map(({ from, until, surcharges }) => {
    // Keeps the day of the month and the clock time: "2026-03-06 18:00:00" becomes "06 18:00".
    const times = [from, until].map((date) => toApiDateTime(date).slice(8, 16)).join(' - ')
    const keys = surcharges.map(({ key, onCall }) => (onCall ? `${key} ${onCall.used}` : key))
    return [times, ...keys].join(' | ')
  })

interface Case {
  name: string
  rules?: SurchargeRule[]
  house?: Partial<SalaryHouse>
  startsAt: string
  endsAt: string
  more?: Partial<SurchargePeriodsInput>
  periods: string[]
}

/**
 * Has only an on-call percentage, so the on-call case shows that the calls alone cut the shift and
 * that the parts are told apart by their use.
 */
const standby = buildSurcharge({ key: 'standby', is_global: true, on_call_percentage: 20 })

/**
 * The case at the end of summer time counts real hours: from 20:00 to midnight is four, and the
 * hour from 02:00 to 03:00 comes twice, so the eighth hour ends at 03:00 on the clock and not at
 * 04:00. In the holiday case night is in force as well, but the holiday comes later in the list
 * and takes its place.
 */
const cases: Case[] = [
  {
    name: 'the last surcharge that is not cumulative overrules those before it',
    rules: [evening, night, saturday],
    startsAt: '2026-03-06 18:00:00',
    endsAt: '2026-03-07 02:00:00',
    periods: ['06 18:00 - 06 20:00', '06 20:00 - 07 00:00 | evening', '07 00:00 - 07 02:00 | saturday'],
  },
  {
    name: 'a cumulative surcharge is added',
    rules: [evening, night, { ...saturday, is_cumulative: true }],
    startsAt: '2026-03-06 18:00:00',
    endsAt: '2026-03-07 02:00:00',
    periods: [
      '06 18:00 - 06 20:00',
      '06 20:00 - 07 00:00 | evening',
      '07 00:00 - 07 02:00 | night | saturday',
    ],
  },
  {
    name: 'a shift that ends at midnight stays on its day',
    rules: [evening, saturday],
    startsAt: '2026-03-06 19:00:00',
    endsAt: '2026-03-07 00:00:00',
    periods: ['06 19:00 - 06 20:00', '06 20:00 - 07 00:00 | evening'],
  },
  {
    name: 'a shift of more than a day is cut at its last midnight only',
    rules: [saturday, buildSurcharge({ key: 'sunday', days_of_week: [7] })],
    startsAt: '2026-03-06 18:00:00',
    endsAt: '2026-03-08 08:00:00',
    periods: ['06 18:00 - 08 00:00', '08 00:00 - 08 08:00 | sunday'],
  },
  {
    name: 'a holiday begins at midnight and goes before the night surcharge',
    rules: [night],
    house: { holiday_surcharges: [christmas] },
    startsAt: '2026-12-24 22:00:00',
    endsAt: '2026-12-25 07:00:00',
    periods: ['24 22:00 - 25 00:00', '25 00:00 - 25 07:00 | christmas'],
  },
  {
    name: 'a surcharge after eight hours starts then',
    rules: [buildSurcharge({ key: 'overtime', minimum_shift_duration: 8 })],
    startsAt: '2026-03-06 08:00:00',
    endsAt: '2026-03-06 18:00:00',
    periods: ['06 08:00 - 06 16:00', '06 16:00 - 06 18:00 | overtime'],
  },
  {
    name: 'a shorter shift has no surcharge after eight hours',
    rules: [buildSurcharge({ key: 'overtime', minimum_shift_duration: 8 })],
    startsAt: '2026-03-06 08:00:00',
    endsAt: '2026-03-06 15:30:00',
    periods: ['06 08:00 - 06 15:30'],
  },
  {
    name: 'the hours of a duration count on over midnight and over the end of summer time',
    rules: [buildSurcharge({ key: 'overtime', minimum_shift_duration: 8 })],
    startsAt: '2026-10-24 20:00:00',
    endsAt: '2026-10-25 06:00:00',
    periods: ['24 20:00 - 25 03:00', '25 03:00 - 25 06:00 | overtime'],
  },
  {
    name: 'a surcharge for the first two hours stops after them',
    rules: [buildSurcharge({ key: 'start', maximum_shift_duration: 2 })],
    startsAt: '2026-03-06 08:00:00',
    endsAt: '2026-03-06 12:00:00',
    periods: ['06 08:00 - 06 10:00 | start', '06 10:00 - 06 12:00'],
  },
  {
    name: 'bounds on the start count on the day of the start only; the maximum itself is within',
    rules: [
      buildSurcharge({ key: 'late start', maximum_start_time: '22:00:00', is_cumulative: true }),
      buildSurcharge({ key: 'after', minimum_start_time: '22:00:00', is_cumulative: true }),
      buildSurcharge({ key: 'early end', maximum_end_time: '06:00:00', is_cumulative: true }),
    ],
    startsAt: '2026-03-05 22:00:00',
    endsAt: '2026-03-06 06:00:00',
    periods: ['05 22:00 - 06 00:00 | late start | early end', '06 00:00 - 06 06:00 | early end'],
  },
  {
    name: 'on call, each call is a period of its own',
    rules: [standby],
    startsAt: '2026-03-05 22:00:00',
    endsAt: '2026-03-06 07:00:00',
    more: {
      onCallStartsAt: '2026-03-05 22:00:00',
      onCallEndsAt: '2026-03-06 07:00:00',
      onCallActivePeriods: [{ starts_at: '2026-03-06 02:00:00', ends_at: '2026-03-06 03:00:00' }],
    },
    periods: [
      '05 22:00 - 06 02:00 | standby notCalled',
      '06 02:00 - 06 03:00 | standby called',
      '06 03:00 - 06 07:00 | standby notCalled',
    ],
  },
  {
    name: 'the version of the first day counts for the whole shift',
    house: {
      versions: [
        { valid_through: '2026-06-30', breaktime_algorithm: 'LowestRate', rates: [], surcharges: [night] },
        { valid_from: '2026-07-01', breaktime_algorithm: 'LowestRate', rates: [], surcharges: [] },
      ],
    },
    startsAt: '2026-06-30 23:00:00',
    endsAt: '2026-07-01 03:00:00',
    periods: ['30 23:00 - 01 00:00', '01 00:00 - 01 03:00 | night'],
  },
  {
    name: 'a shift without length keeps its times',
    rules: [saturday],
    startsAt: '2026-03-07 08:00:00',
    endsAt: '2026-03-07 08:00:00',
    periods: ['07 08:00 - 07 08:00'],
  },
]

// What a case gives as house goes to the fixture together with its rules; what it gives as more is
// spread last and so goes before the times.
test.each(cases)('$name', ({ rules = [], house, startsAt, endsAt, more, periods }) => {
  const salaryHouse = buildSalaryHouse(rules, house)
  expect(describePeriods({ salaryHouse, startsAt, endsAt, ...more })).toEqual(periods)
})

test('each quarter of an hour has the surcharges that the rules say of its day and time', () => {
  // The only cumulative rule here, so that on Sundays both adding and overruling are tested.
  const sunday = buildSurcharge({ key: 'sunday', days_of_week: [7], is_cumulative: true, percentage: 110 })
  // Its bounds lie on quarters of an hour but not on whole hours, so a cut that is off by a
  // quarter shows up.
  const morning = buildSurcharge({ key: 'morning', from_time: '05:30:00', until_time: '07:15:00' })
  const rules = [evening, night, morning, saturday, sunday]
  const salaryHouse = buildSalaryHouse(rules)
  const [quarter, hour] = [900_000, 3_600_000]

  // Says what should be in force at one moment, straight from the local date and time and without
  // any cutting or merging. It covers only weekdays, time windows and the cumulative flag, so a
  // rule with another limit can't be added to this test without extending it.
  function readRules(moment: number): string {
    const [date = '', time = ''] = toApiDateTime(new Date(moment)).split(' ')
    // A date without a time is read as UTC, hence the UTC weekday; Sunday is 0 there and 7 in the
    // rules.
    const weekday = new Date(date).getUTCDay() || 7
    // Times of a fixed width compare correctly as text. An absent start becomes the empty text,
    // which sorts before any time, and an absent end becomes a tilde, which sorts after the
    // digits.
    const inForce = rules.filter(
      ({ days_of_week, from_time, until_time }) =>
        (days_of_week ?? [weekday]).includes(weekday) &&
        time >= (from_time ?? '') &&
        time < (until_time ?? '~'),
    )
    // Finds the last rule in force that overrules. With only cumulative rules this is -1, and the
    // maximum with 0 then keeps them all.
    const last = inForce.findLastIndex(({ is_cumulative }) => !is_cumulative)
    return [time, ...inForce.slice(Math.max(last, 0)).map(({ key }) => key)].join(' ')
  }

  // a weekend in which the clock goes forward
  const friday = Date.parse('2027-03-26T06:00Z')
  // Gives 24 shifts, each starting three hours after the one before, so that their starts and ends
  // fall at many different points around midnight and the clock change.
  for (let start = friday; start < friday + 72 * hour; start += 3 * hour) {
    const end = start + 17 * hour
    const periods = getSurchargePeriods({ salaryHouse, startsAt: new Date(start), endsAt: new Date(end) })
    // Steps in real time, 68 quarters for each shift of 17 hours, so the hour that the clock skips
    // yields no moments.
    const quarters = range(start, end, quarter)
    const found = quarters.map((moment) => {
      // The end of a period is left out, so that a moment on a boundary belongs to the later
      // period only.
      const period = periods.find(({ from, until }) => from.getTime() <= moment && moment < until.getTime())
      return [toApiTime(new Date(moment)), ...(period?.surcharges ?? []).map(({ key }) => key)].join(' ')
    })
    // The time stands in front of the keys, so a failure shows at which moment of the shift the
    // two disagree.
    expect(found).toEqual(quarters.map(readRules))
  }
})
