// @vitest-environment jsdom
import { renderHook } from '@testing-library/react'
import { expect, test } from 'vitest'
import { buildShift } from '@/domain/rates/fixtures'
import type { ShiftStatus } from '@/domain/records/enumKeys'
import type { Pool } from '@/domain/records/planning'
import type { Shift } from '@/domain/records/shifts'
import { isOfferedToMember, shiftMatchesPool } from './poolShifts'
import { getPoolPath } from './poolViews'
import { countConceptPositions, countOpenPositions, countPositions } from './positions'
import { usePoolShiftFilter } from './usePoolShiftFilter'

/**
 * Pool 7 of type Planning unless the fields say otherwise; without lists it sets no limits, so
 * each case names just what it tests.
 */
const pool = (fields: Partial<Pool>): Pool => ({ id: 7, pool_type: 'Planning', ...fields })
const shift = { client_id: 3, location_id: 31, role_id: 2 }

// A list that is null or missing sets no limit, while an empty one matches nothing. All three
// limits must hold: client 3 is in the fourth-last row's reach only if its role is too, so roles
// [5] turn down role 2.
test.each<[limits: Partial<Pool>, matches: boolean]>([
  [{}, true],
  [{ client_ids: null, location_ids: null, role_ids: null }, true],
  [{ client_ids: [3] }, true],
  [{ client_ids: [4] }, false],
  [{ client_ids: [3], role_ids: [5] }, false],
  [{ location_ids: [30, 31], role_ids: [2] }, true],
  [{ location_ids: [] }, false],
])('whether a shift belongs to a pool with %o is %s', (limits, matches) => {
  expect(shiftMatchesPool({ shift, pool: pool(limits) })).toBe(matches)
})

// An audience of pool 8 counts only when the audience is 'Pool', so the first row is offered to
// someone in no pool at all. A blacklist goes before the audience: location 31 is the shift's own
// and blocks it, client 4 is another's and doesn't.
test.each<[audience: Partial<Shift>, pools: Partial<Pool>[], isOffered: boolean]>([
  [{ audience: 'Everyone', audience_pool_id: 8 }, [], true],
  [{ audience: 'Pool', audience_pool_id: 8 }, [{ id: 7 }], false],
  [{ audience: 'Pool', audience_pool_id: 7 }, [{ id: 7 }], true],
  [{ audience: 'Everyone' }, [{ pool_type: 'Blacklist', location_ids: [31] }], false],
  [{ audience: 'Everyone' }, [{ pool_type: 'Blacklist', client_ids: [4] }], true],
])('a shift for %o is offered to who is in %o: %s', (audience, pools, isOffered) => {
  expect(isOfferedToMember(buildShift({ ...shift, ...audience }), pools.map(pool))).toBe(isOffered)
})

test('the filter of a pool has its limits, and of a pool of workers its members', () => {
  const read = (fields: Partial<Pool>, conditions?: Record<string, unknown>) =>
    renderHook(() => usePoolShiftFilter(pool(fields), conditions)).result.current
  // The order counts here: the given conditions come first, then those of the pool. The empty
  // locations and the null roles add no condition.
  expect(read({ client_ids: [3], location_ids: [], role_ids: null }, { status: 'Open' })).toEqual({
    q: [
      { key: 'status', type: 'Text', operator: '=', value: 'Open' },
      { key: 'client_id', type: 'ModelId', operator: 'IN', values: [3] },
    ],
  })
  const members = [5, 9].map((worker_id) => ({ id: worker_id, pool_id: 7, worker_id }))
  expect(read({ pool_type: 'Workers', members })).toEqual({
    q: [{ key: 'worker_id', type: 'ModelId', operator: 'IN', values: [5, 9] }],
  })
})

test('positions are counted per worker that a shift asks for', () => {
  // Without a number of workers a shift counts as one position.
  const ask = (status: ShiftStatus, number_of_workers?: number, worker_ids_in_concept?: number[]) => ({
    status,
    number_of_workers,
    worker_ids_in_concept,
  })
  const shifts = [ask('Open', 3, [5]), ask('Open'), ask('Booked', 2)]
  // The open shifts ask for 3 and 1, so 4; the one worker in concept brings the first down to 2,
  // which leaves 3. The total below adds the 2 of the booked shift.
  expect([countOpenPositions(shifts), countOpenPositions(shifts, true)]).toEqual([4, 3])
  expect(countPositions(shifts)).toBe(6)
  expect(countConceptPositions(shifts)).toBe(1)
  // a shift with more in concept than it needs doesn't hide the positions of another
  expect(countOpenPositions([ask('Open', 1, [5, 6, 7]), ask('Open', 2)], true)).toBe(2)
})

// The roster wins for a pool of workers whatever the last view was; 'edit' has no path of its own
// and falls through to the pool's page.
test.each([
  ['Planning', 'planning', '/pools/planning/7'],
  ['Planning', 'roster', '/pools/rooster/7'],
  ['Planning', 'edit', '/pools/7'],
  ['Workers', 'edit', '/pools/rooster/7'],
] as const)('a %s pool opens, after %s, at %s', (pool_type, lastView, path) => {
  expect(getPoolPath({ id: 7, pool_type }, lastView)).toBe(path)
})
