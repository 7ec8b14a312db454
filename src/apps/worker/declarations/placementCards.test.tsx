// @vitest-environment jsdom
import { act } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import { worker } from '@/domain/rates/fixtures'
import { WorkerPlacementCards } from './WorkerPlacementCards'

// Only the date and intervals are faked, so timeouts keep running for real. The clock stands at
// noon on 20 March 2027, which decides below what is over and which placements are active.
beforeEach(() =>
  vi.useFakeTimers({
    now: new Date('2027-03-20T12:00:00+01:00'),
    toFake: ['Date', 'setInterval', 'clearInterval'],
  }),
)
afterEach(() => vi.useRealTimers())

/**
 * A manual placement at client 7 without an end or limits. Each test overrides just the fields
 * that it is about.
 */
const placement = {
  ...{ id: 1, worker_id: worker.id, client_id: 7, role_id: 2, placement_type_id: 1, mode: 'Manual' },
  ...{ valid_from: '2027-01-01', location_ids: [1], settings: {} },
}

/**
 * Makes a booked shift from 8 to 12 on the given date. The id is the day of the month, so
 * "2027-03-18" gives 18, and two shifts in one test need different days. Extra fields come last
 * and win.
 */
const on = (date: string, fields: object = {}) => ({
  ...{ id: Number(date.slice(-2)), worker_id: worker.id, status: 'Booked', date },
  ...{ starts_at: `${date} 08:00:00`, ends_at: `${date} 12:00:00` },
  ...fields,
})

/**
 * The city isn't on the placement itself: it has to be found through location 3 and its address 6.
 */
const inEde = { q: [{ key: 'location_city', type: 'Text', operator: '=', value: 'Ede' }] }
/**
 * Both conditions must hold: client 11 and a self-employed relation.
 */
const selfEmployedAt11 = {
  q: [
    { key: 'client_id', type: 'ModelId', operator: 'IN', values: [11] },
    { key: 'labor_relation', type: 'Array', operator: 'IN', values: ['SelfEmployed'] },
  ],
}
const atClient8 = { q: [{ key: 'client_id', type: 'ModelId', operator: 'IN', values: [8] }] }

/**
 * Renders the cards over a small set of records and returns their texts in the order of the page.
 * The three filtered configurations get ids 2 to 4 and sort before number 9, which has no filter
 * and leaves the hours to the worker. Placements are numbered from 1.
 */
function readCards(placements: object[], shifts: object[] = []): string[] {
  const { container } = renderForUser(<WorkerPlacementCards worker={worker} />, {
    clients: [{ id: 7, name: 'De Linde' }],
    locations: [
      { id: 1, client_id: 7, name: 'Oost' },
      { id: 2, client_id: 7, name: 'West' },
      { id: 3, client_id: 10, address_id: 6 },
      { id: 4, client_id: 11 },
    ],
    addresses: [{ id: 6, city: 'Ede' }],
    flowConfigurations: [
      ...[atClient8, inEde, selfEmployedAt11].map((filter, index) => ({
        ...{ id: index + 2, sort_order: 1, filter, settings: { workersCannotAccessDeclarations: true } },
      })),
      { id: 9, sort_order: 2, settings: {} },
    ],
    roles: ['Kok', 'Bediening'].map((nl, index) => ({ id: index + 2, title: { nl }, is_archived: false })),
    placementTypes: [
      { id: 1, title: 'Uitzenden', labor_relation: 'Salaried' },
      { id: 2, title: 'Opdracht', labor_relation: 'SelfEmployed' },
    ],
    placements: placements.map((fields, index) => ({ ...placement, id: index + 1, ...fields })),
    shifts: shifts.map((shift) => ({ id: 0, ...shift })),
  })
  return Array.from(container.querySelectorAll('[data-card]'), (card) => card.textContent ?? '')
}

// Each row holds the changed fields, the texts that must be on the card and those that must not.
// The absent "40," guards against a dangling decimal comma after a whole number.
test.each<[object, string[], string[]]>([
  [{}, ['Uren voor De Linde'], ['meerdere locaties', 'Hoogstens']],
  [{ location_ids: [1, 2] }, ['op meerdere locaties', 'gewerkt bij Oost, West?'], []],
  [{ settings: { max_hours_per_week: 32.5 } }, ['32,5 uur per week'], []],
  [{ settings: { max_hours_per_shift: 40 } }, ['40 uur per dienst'], ['40,']],
  [{ valid_through: '2027-04-01' }, ['Tot en met 1 april 2027'], []],
  [{ valid_through: '2027-04-01', settings: { auto_extend_with_x_days: 7 } }, [], ['Tot en met']],
])('the card of a placement with %j', (fields, texts, absent) => {
  const [card, ...others] = readCards([fields])
  expect(others).toEqual([])
  for (const text of texts) expect(card).toContain(text)
  for (const text of absent) expect(card).not.toContain(text)
})

// The first placement keeps the defaults and the second changes one field, so each card must name
// its own side of the difference.
test.each<[string, object, [string, string]]>([
  ['role', { role_id: 3 }, ['Kok', 'Bediening']],
  ['labour relation', { placement_type_id: 2 }, ['In loondienst', 'Zzp']],
  ['first day', { valid_from: '2027-03-01' }, ['Vanaf 1 januari 2027', 'Vanaf 1 maart 2027']],
])('placements at one client say so when they differ in %s', (_, fields, [first, second]) => {
  const cards = readCards([{}, fields])
  expect(cards).toEqual([expect.stringContaining(first), expect.stringContaining(second)])
  // The same pair at two different clients: client 9 takes the second out of the comparison, and
  // neither card may mention the difference.
  for (const card of readCards([{}, { client_id: 9, ...fields }])) {
    expect(card).not.toMatch(new RegExp(`${first}|${second}`))
  }
})

test('work that is over can be declared, where workers may', () => {
  // The shift of 17 March has configuration 3, which closes declarations to workers, so three
  // shifts that are over count as 2.
  const shifts = [on('2027-03-18'), on('2027-03-19'), on('2027-03-17', { flow_configuration_id: 3 })]
  // Left out one by one: a shift still to come, one already declared and one of another worker.
  const others = [
    on('2027-03-21'),
    on('2027-03-16', { status: 'Declared' }),
    on('2027-03-15', { worker_id: 6 }),
  ]
  expect(readCards([], [...shifts, ...others])).toEqual([
    expect.stringMatching(/^Uren declareren.*2 diensten om te declareren$/),
  ])
  // Each placement has its own ground for exclusion: it has ended, is automatic, or meets the
  // filter on client 8, on the city of Ede, or on self-employed work at client 11.
  const placements = [
    { valid_through: '2027-03-01' },
    { mode: 'Automatic' },
    { client_id: 8 },
    { client_id: 10, location_ids: [3] },
    { client_id: 11, location_ids: [4], placement_type_id: 2 },
  ]
  expect(readCards(placements, others)).toEqual([])
})

test('a shift can be declared once it is over, on a page that was open all the while', () => {
  // Ends half an hour after the faked noon, so there is no card at first.
  expect(readCards([], [on('2027-03-20', { ends_at: '2027-03-20 12:30:00' })])).toEqual([])
  // Moves the clock to 12:31, a minute past the end, and fires the intervals on the way. Within
  // act, React handles the updates that follow before the card is counted.
  act(() => vi.advanceTimersByTime(31 * 60_000))
  expect(document.querySelectorAll('[data-card]')).toHaveLength(1)
})
