/*
 * Tests the surcharge rules as plain functions, without a form or a screen. Most rows vary one
 * trait of a few shared surcharges, and the first column completes the name of the test. The order
 * of surcharges in a row matters for overlaps and standby rates, since the rules go through the
 * list from its start.
 */
import { expect, test } from 'vitest'
import { createTranslator } from '@/core/i18n/translator'
import type { SurchargeRule } from '@/domain/records/rates'
import {
  checkSurchargeOverlap,
  findCrossedLimit,
  findMissingStandbyRates,
  fitsWeekGrid,
} from './surchargeRules'

/**
 * The title doubles as the key, so titles within one list have to differ.
 */
const build = (
  title: string,
  days_of_week: number[] | null,
  from_time: string | null,
  until_time: string | null,
  more?: Partial<SurchargeRule>,
): SurchargeRule => ({
  key: title,
  title,
  is_cumulative: true,
  days_of_week,
  from_time,
  until_time,
  ...more,
})

const workday = build('Dag', [1, 2], '08:00:00', '18:00:00')

/**
 * The text is just both titles, so an expected message tells which pair was found and in what
 * order.
 */
const translate = createTranslator({ error: { 'intervals-overlap': '{{s1}} / {{s2}}' } })

// An end is exclusive: 'Laat' from 18:00 doesn't overlap 'Dag' until 18:00, as '18:00:00' <
// '18:00:00' is false. Hours from 17:00 to 09:00 are no window within a day, so they overlap
// nothing.
test.each([
  ['the same hours', build('Laat', [2, 3], '17:00:00', '20:00:00'), 'Dag / Laat'],
  ['touching hours', build('Laat', [1], '18:00:00', '24:00:00'), undefined],
  ['other days', build('Laat', [3], '08:00:00', '18:00:00'), undefined],
  ['no days', build('Laat', null, '08:00:00', '18:00:00'), undefined],
  ['no end', build('Laat', [1], '08:00:00', null), undefined],
  ['hours past midnight', build('Nacht', [1], '17:00:00', '09:00:00'), undefined],
  [
    'a condition besides',
    build('Lang', [1], '08:00:00', '12:00:00', { minimum_shift_duration: 8 }),
    'Dag / Lang',
  ],
])('two surcharges with %s', (_, other, message) => {
  // 'Vroeg' ends before the others begin, so the check has to get past the first surcharge to find
  // a pair.
  const check = () =>
    checkSurchargeOverlap([build('Vroeg', [1], '00:00:00', '06:00:00'), workday, other], translate)
  if (message) expect(check).toThrow(message)
  else expect(check()).toBe(true)
})

test.each([
  ['days and hours', workday, true],
  ['a least duration', { ...workday, minimum_shift_duration: 8 }, false],
  ['the whole shift', { ...workday, is_global: true }, false],
  ['every day', { ...workday, days_of_week: null }, false],
  ['no day', { ...workday, days_of_week: [] }, false],
  ['hours past midnight', { ...workday, until_time: '06:00:00' }, false],
])('whether the week grid shows a surcharge with %s', (_, surcharge, fits) => {
  expect(fitsWeekGrid(surcharge)).toBe(fits)
})

// Times are compared as text: '22:00:00' >= '02:00:00', so that start is crossed. Limits of
// different pairs are never compared, as the last row shows.
test.each<[string, Partial<SurchargeRule>, string | undefined]>([
  [
    'a start over midnight',
    { minimum_start_time: '22:00:00', maximum_start_time: '02:00:00' },
    'maximum_start_time',
  ],
  // a start at the lower limit itself doesn't count yet
  ['one moment', { minimum_end_time: '18:00:00', maximum_end_time: '18:00:00' }, 'maximum_end_time'],
  ['fewer hours', { minimum_shift_duration: 10, maximum_shift_duration: 8 }, 'maximum_shift_duration'],
  ['a wide start', { minimum_start_time: '18:00:00', maximum_start_time: '22:00:00' }, undefined],
  ['one limit', { minimum_shift_duration: 8, maximum_start_time: '06:00:00' }, undefined],
])('which limit of a surcharge rules out all shifts: %s', (_, limits, crossed) => {
  expect(findCrossedLimit(build('Laat', null, null, null, limits))).toBe(crossed)
})

/**
 * Without days it applies on every day, so also on the Sunday of the next one.
 */
const night = build('Nacht', null, '00:00:00', '06:00:00', { percentage: 140 })
const sunday = build('Zondag', [7], null, null, { percentage: 200, is_cumulative: false })
const sleep = build('Slaapdienst', null, null, null, { is_global: true, on_call_percentage: 50 })

// At 00:00 both 'Nacht' and 'Slaapdienst' apply; with the night first, its missing standby rate is
// what counts. 'Zondag' isn't cumulative and goes before the others even from the end of the list.
// At 06:00 the night is already over, so it never meets a rate that starts then.
test.each([
  ['after the night', [night, sleep], ['Nacht']],
  ['before the night', [sleep, night], []],
  ['before a Sunday that replaces it', [sleep, night, sunday], ['Zondag']],
  ['after a night with a rate of its own', [{ ...night, on_call_amount: 2 }, sleep], []],
  ['at other hours', [night, { ...sleep, is_global: false, from_time: '06:00:00' }], []],
  [
    'on other days',
    [
      { ...night, days_of_week: [6] },
      { ...sunday, on_call_percentage: 50 },
    ],
    [],
  ],
  ['nowhere', [night, sunday], []],
])('which surcharges pay for standing by as for work, with its rate %s', (_, surcharges, titles) => {
  expect(findMissingStandbyRates(surcharges).map(({ title }) => title)).toEqual(titles)
})
