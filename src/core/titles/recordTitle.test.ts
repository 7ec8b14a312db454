/*
 * Checks which title a record gets when several of its fields could give one, so most of the cases
 * guard the order of the title rules. Locations and workers without a user are checked apart.
 */
import { expect, test } from 'vitest'
import { getWorkerName } from './personName'
import { getLocationTitle, getRecordTitle } from './recordTitle'

const anna = { first_name: 'Anna', last_name_prefix: 'de', last_name: 'Vries' }

// The first rule that gives anything but undefined wins. The invoice with number "F1" is called
// "#8", because the rule for a method with an amount stands before the one for the number; its
// amount of 0 counts, as only the type is checked. An invoice_number of null gives an empty title,
// not the fallback, and keeps the Placement rule from being reached.
test.each([
  [null, '{unknown}'],
  [{ internal_title: 'Nachtdienst', title: 'Dienst' }, 'Nachtdienst'],
  [{ internal_title: '', title: 'Dienst' }, 'Dienst'],
  [{ title: { nl: 'Dienst', en: 'Shift' }, name: 'x' }, 'Dienst'],
  [{ title: { nl: '' }, name: 'Kok' }, 'Kok'],
  [{ client: { name: 'Bakkerij Bos' }, user: anna }, 'Bakkerij Bos'],
  [anna, 'Anna de Vries'],
  [{ id: 3, user: anna }, 'Anna de Vries'],
  [{ id: 3, user: { first_name: 'Anna', last_name: null } }, 'Anna'],
  [{ first_name: 'Anna\u202e', last_name: 'Bos' }, 'Anna Bos'],
  [{ name: 'Bakkerij\u2067 Bos' }, 'Bakkerij Bos'],
  [
    {
      $model: 'Contract',
      type: { title: 'Opdracht', parties: ['Tenant', 'Client', 'Worker'] },
      worker: { id: 4 },
    },
    'Opdracht - {Unknown client} x #4',
  ],
  [{ worker_id: 1, rate: 20, worker: { user: anna } }, 'Anna de Vries'],
  [{ message: { nl: 'Welkom' } }, 'Welkom'],
  [{ message: null, action_class: 'App\\Actions\\BookShift', id: 7 }, 'BookShift #7'],
  [{ invoice_method_id: 1, total_amount: 0, id: 8, invoice_number: 'F1' }, '#8'],
  [{ payout_method_id: 1, total_amount: 5, id: 9 }, '#9'],
  [{ invoice_number: null, $model: 'Placement' }, ''],
  [{ $model: 'Placement', id: 10 }, '#10'],
  [{ id: 11 }, '{unknown}'],
])('%j is called %s', (record, title) => {
  expect(getRecordTitle(record, 'nl')).toBe(title)
})

test('the title in another language or else in its own, and another text for none', () => {
  expect(getRecordTitle({ title: { nl: 'Dienst', en: 'Shift' } }, 'en')).toBe('Shift')
  // The empty English text counts as none, so the Dutch one is taken before the client's name gets
  // a turn.
  const job = { title: { nl: 'Kok', en: '' }, client: { name: 'Bakkerij Bos' } }
  expect(getRecordTitle(job, 'en')).toBe('Kok')
  expect(getRecordTitle({}, 'nl', '-')).toBe('-')
})

test.each([
  [{ name: 'Bos', client: { name: 'Bos' } }, 'Bos'],
  [{ name: 'Centrum', client: { name: 'Bos' } }, 'Centrum (Bos)'],
  [{ name: 'Centrum' }, 'Centrum'],
  [{ client: { name: 'Bos' } }, 'Bos'],
  [undefined, 'Onbekende locatie'],
])('location %j is called %s', (location, title) => {
  expect(getLocationTitle(location)).toBe(title)
})

test('a worker without a user goes by the id', () => {
  // Without a worker there is no id either, and -1 stands in for it.
  expect([getWorkerName({ id: 5 }), getWorkerName(null)]).toEqual(['#5', '#-1'])
})
