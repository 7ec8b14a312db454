/*
 * Tests the calculations behind the wage table: which columns and rows it has, what an edit or a
 * sync makes of the rates, and when scales count as synced. Rates are written as short texts,
 * which `toRates` parses and `toText` writes back, so that a whole table can be compared as one
 * line. Most cases share three scales and the text `full`, and change a part of it with `replace`.
 * The order of the scales matters, since the first one with a rate wins a sync.
 */
import { expect, test } from 'vitest'
import type { SalaryScale, SalaryScaleRate } from '@/domain/records/rates'
import {
  areStepsSynced,
  countEmptyRates,
  listRateRows,
  listShownScales,
  replacesRates,
  setRate,
  syncSteps,
} from './ratesTable'

const stepped = (key: string, min_step: number | null, max_step: number | null): SalaryScale => ({
  key,
  title: key,
  has_steps: true,
  min_step,
  max_step,
})
/**
 * The two overlap in steps 1 and 2, while step 0 belongs to `low` alone and step 3 to `high`
 * alone. Both shared and unshared steps are thus covered.
 */
const [low, high] = [stepped('low', 0, 2), stepped('high', 1, 3)]
const flat: SalaryScale = { key: 'flat', title: 'flat', has_steps: false }

/** "low:0 15" is 15 an hour in step 0 of the scale. */
const toRates = (text: string): SalaryScaleRate[] =>
  text.split(', ').map((part) => {
    // The step is optional: "flat 30" gives a step of null. "flat NaN" parses too, with NaN for
    // the rate, which stands for an emptied cell in the test of changes.
    const [, scale_key = '', step, hourly_rate] = /^(\w+)(?::(\d+))? (.+)$/.exec(part) ?? []
    return { scale_key, scale_step: step ? Number(step) : null, hourly_rate: Number(hourly_rate) }
  })

const toText = (rates: readonly SalaryScaleRate[]) =>
  rates
    .map(({ scale_key, scale_step, hourly_rate }) =>
      [scale_key, scale_step === null ? '' : `:${scale_step}`, ' ', hourly_rate].join(''),
    )
    .join(', ')

// Step 1 gets a row between scales that end at 0 and begin at 2, though neither has it. The last
// case has a missing lowest step, a reversed range, an empty title and a step above the limit of
// 999: none of them gets a column.
test.each<[string, SalaryScale[], string[], (number | null)[]]>([
  ['steps of different scales', [stepped('a', 0, 3), stepped('b', 2, 5)], ['a', 'b'], [0, 1, 2, 3, 4, 5]],
  ['scales without steps first', [low, flat], ['low', 'flat'], [null, 0, 1, 2]],
  ['steps between two scales', [stepped('a', 0, 0), stepped('b', 2, 2)], ['a', 'b'], [0, 1, 2]],
  [
    'scales that are being filled in',
    [stepped('a', null, 3), stepped('b', 3, 1), stepped('', 0, 1), stepped('c', 0, 30000)],
    [],
    [],
  ],
])('the table shows %s', (_, scales, columns, rows) => {
  const shown = listShownScales(scales)
  expect(shown.map(({ key }) => key)).toEqual(columns)
  expect(listRateRows(shown)).toEqual(rows)
})

/**
 * A rate for each of the seven cells of `low`, `high` and `flat`, in the order in which
 * `rebuildRates` writes them.
 */
const full = 'low:0 10, low:1 11, low:2 12, high:1 21, high:2 22, high:3 23, flat 30'

test.each<[string, { scales?: SalaryScale[]; rates?: string }, string, boolean, string]>([
  ['one cell', {}, 'low:1 11.5', false, full.replace('low:1 11', 'low:1 11.5')],
  [
    'a step of all scales that have it',
    {},
    'low:1 14.5',
    true,
    full.replace('low:1 11', 'low:1 14.5').replace('high:1 21', 'high:1 14.5'),
  ],
  ['a scale without steps, alone', {}, 'flat 31', true, full.replace('flat 30', 'flat 31')],
  ['an emptied cell to 0', {}, 'flat NaN', false, full.replace('flat 30', 'flat 0')],
  [
    'the first of a table, where the others get 0',
    { scales: [low, flat], rates: 'low:7 70, gone 1' },
    'low:2 12',
    false,
    'low:0 0, low:1 0, low:2 12, flat 0',
  ],
  [
    'nothing of a scale that is being retitled',
    { scales: [{ ...low, title: '' }, flat] },
    'flat 31',
    false,
    'low:0 10, low:1 11, low:2 12, flat 31',
  ],
])('a change sets %s', (_, { scales = [low, high, flat], rates = full }, change, isSynced, expected) => {
  // The change is written like a rate, so the same parser splits it into scale, step and wage.
  const [{ scale_key: scaleKey, scale_step, hourly_rate } = toRates('none 0')[0]!] = toRates(change)
  const hourlyRate = Number.isNaN(hourly_rate) ? null : hourly_rate
  const table = { scales, rates: toRates(rates) }
  expect(toText(setRate(table, { scaleKey, step: scale_step ?? null, hourlyRate }, isSynced))).toBe(expected)
})

test('synced steps take the rate of the first scale that has one, not of a scale that is gone', () => {
  // In step 1 `low` pays 0, so the 21 of `high` goes to both. In step 2 `low` comes first, and its
  // 12 replaces 22. The doubled "high:3 23" comes back once, as each cell is written once.
  const rates = toRates(`gone:0 99, high:3 23, ${full.replace('low:1 11', 'low:1 0')}`)
  const table = { scales: [low, high, flat], rates }
  expect(toText(syncSteps(table))).toBe(
    'low:0 10, low:1 21, low:2 12, high:1 21, high:2 12, high:3 23, flat 30',
  )
  expect(replacesRates(table)).toBe(true)
  // Here `high` would go from 0 to 11, which fills a cell and replaces nothing.
  expect(replacesRates({ ...table, rates: toRates('low:1 11, high:1 0') })).toBe(false)
})

test('empty cells are counted, also those that were stored as 0', () => {
  // Of the seven cells only "low:0" pays something. The zeros count as empty, and the rate of a
  // scale that is gone fills no cell.
  expect(
    countEmptyRates({ scales: [low, high, flat], rates: toRates('low:0 10, low:1 0, gone 5, flat 0') }),
  ).toBe(6)
})

test('syncing a table that is not filled in yet makes nobody work for nothing', () => {
  // Steps without any rate are left out of the result. Zeros in their place would look like a
  // change to a table that nobody has touched.
  expect(syncSteps({ scales: [low, high, flat], rates: [] })).toEqual([])
})

// In the last case step 3 belongs to `high`, which has no rate for it: a step with no rate at all
// isn't equal either. Steps that a single scale has, such as 0 and 3 in the case before, need just
// a rate.
test.each<[string, SalaryScale[], string | null, boolean]>([
  ['a version without rates', [low, high], null, false],
  ['an empty list of rates', [low, high], '', false],
  ['a table of empty cells', [{ ...low, max_step: 0 }, stepped('high', 0, 0)], 'low:0 0, high:0 0', false],
  ['a single scale', [low], full, false],
  ['scales without steps', [flat, { ...flat, key: 'other' }], full, false],
  ['different rates', [low, high], full, false],
  ['equal rates', [low, high], 'low:0 10, low:1 11, low:2 12, high:1 11, high:2 12, high:3 13', true],
  ['a step without any rate', [low, high], 'low:0 10, low:1 11, low:2 12', false],
])('steps of %s start synced or not', (_, scales, rates, expected) => {
  // An empty text can't go through `toRates`, which would make one broken rate of it instead of
  // none.
  expect(areStepsSynced(scales, rates === null ? null : rates ? toRates(rates) : [])).toBe(expected)
})
