// @vitest-environment jsdom
import { renderHook } from '@testing-library/react'
import { expect, test } from 'vitest'
import type { Relationship } from '@/domain/records/people'
import { createTestStore } from '@/domain/store/testStore'
import { mergeRelationships, withHumanStatuses } from './relationships'
import { useRelationships } from './useRelationships'
import { countWorkedShifts, findNextShiftDate } from './workerFigures'

/**
 * The defaults carry no dates and the status 'Stale', so on their own they yield no human status;
 * each test sets just the fields that it is about.
 */
const relationship = (fields: Partial<Relationship> = {}): Relationship => ({
  id: 1,
  worker_id: 5,
  client_id: 7,
  location_id: 3,
  status: 'Stale',
  number_of_worked_shifts: 2,
  number_of_worked_hours: 16,
  number_of_booked_shifts: 1,
  number_of_active_manual_placements: 0,
  ...fields,
})

// The 15th is the Sunday that still belongs to this week, and the 8th the Sunday that closes the
// last one. In the fourth row both dates lie two weeks away, the 1st before and the 23rd after, so
// nothing applies.
test.each<[fields: Partial<Relationship>, statuses: string[]]>([
  // Thursday 12 March 2026; the week runs from the 9th
  [
    { last_worked_shift_date: '2026-03-08', next_booked_shift_date: '2026-03-15' },
    ['WorkingThisWeek', 'WorkedLastWeek'],
  ],
  [{ next_booked_shift_date: '2026-03-16' }, ['WorkingNextWeek']],
  [{ last_worked_shift_date: '2026-03-09' }, ['WorkingThisWeek']],
  [{ last_worked_shift_date: '2026-03-01', next_booked_shift_date: '2026-03-23' }, []],
  [{ status: 'Introduced' }, ['New']],
])('%j is called %j', (fields, statuses) => {
  // `toEqual` also compares the order, which pins the order of the status keys.
  expect(withHumanStatuses(relationship(fields), '2026-03-12').human_statuses).toEqual(statuses)
})

test('relationships with several locations are summed up', () => {
  const merged = mergeRelationships([
    relationship({ last_worked_shift_date: '2026-03-01', next_booked_shift_date: '2026-03-20' }),
    relationship({
      id: 2,
      status: 'Booked',
      last_worked_shift_date: null,
      next_booked_shift_date: '2026-03-14',
    }),
  ])
  // Two worked shifts at each location make 4. The null date is dropped, and of the 14th and the
  // 20th the earlier is the next booking.
  expect(merged).toMatchObject({
    id: 1,
    status: 'Booked',
    number_of_worked_shifts: 4,
    last_worked_shift_date: '2026-03-01',
    next_booked_shift_date: '2026-03-14',
  })
  // 'Introduced' stands first here, yet 'Stale' wins, because the first one's status counts only
  // if none is 'Active', 'Booked' or 'Stale'.
  const introduced = relationship({ id: 2, status: 'Introduced' })
  expect(mergeRelationships([introduced, relationship()]).status, 'worked at one of them').toBe('Stale')
})

test('client contacts never learn of locations that are not theirs', () => {
  const { wrapper } = createTestStore(
    {
      relationships: [relationship(), relationship({ id: 2, location_id: 4 })].map((one) => ({ ...one })),
      clientContacts: [
        { id: 1, user_id: 9, client_id: 7, location_roles: { 3: ['Edit'], 4: ['PrimaryContact'] } },
      ],
      locations: [{ id: 3 }, { id: 4 }],
      workers: [{ id: 5 }],
      clients: [],
    },
    { id: 9, type: 'Client' },
  )
  const { result } = renderHook(() => useRelationships(), { wrapper })
  // `toMatchObject` also compares the length of arrays, so this proves that the relationship at
  // location 4 is left out. The client is null because the store holds none.
  expect(result.current).toMatchObject([{ id: 1, worker: { id: 5 }, client: null }])
})

test('the next shift is the first from today on, whoever the client is', () => {
  const relationships = [
    { number_of_worked_shifts: 2, next_booked_shift_date: '2026-03-09' },
    { number_of_worked_shifts: 0, next_booked_shift_date: null },
    { number_of_worked_shifts: 3, next_booked_shift_date: '2026-03-20' },
    { number_of_worked_shifts: 0, next_booked_shift_date: '2026-03-10' },
  ] as Relationship[]
  // The 9th has passed and is skipped, while the 10th itself counts, even though no shift was
  // worked in that relationship.
  expect(findNextShiftDate({ relationships }, '2026-03-10')).toBe('2026-03-10')
  expect(findNextShiftDate({ relationships }, '2026-03-21')).toBeUndefined()
  expect(countWorkedShifts({ relationships })).toBe(5)
})
