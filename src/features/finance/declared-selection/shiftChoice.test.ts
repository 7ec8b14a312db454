/*
 * Checks both halves of the choice of declared shifts on plain data, without rendering anything.
 * The table runs each partial choice through `chooseShifts` and compares the shifts that are left
 * with the counts per worker and per location. The other two tests replay a proposal that changes
 * through `followProposal`, first without and then with `keepsPicks`.
 */
import { expect, test } from 'vitest'
import { chooseShifts, everyShift, followProposal, type ShiftChoice } from './shiftChoice'

/**
 * Shift 4 has no worker: it counts for location 8 but for nobody in `byWorker`, so four chosen
 * shifts give worker counts of 2 and 1.
 */
const shifts = [
  { id: 1, date: '2026-03-02', worker_id: 5, location_id: 7 },
  { id: 2, date: '2026-03-03', worker_id: 5, location_id: 8 },
  { id: 3, date: '2026-03-04', worker_id: 6, location_id: 7 },
  { id: 4, date: '2026-03-05', worker_id: null, location_id: 8 },
]

test.each<[choice: Partial<ShiftChoice>, chosen: number[], byWorker: number[][], byLocation: number[][]]>([
  [
    {},
    [1, 2, 3, 4],
    [
      [5, 2],
      [6, 1],
    ],
    [
      [7, 2],
      [8, 2],
    ],
  ],
  [
    { from_date: '2026-03-03', through_date: '2026-03-04' },
    [2, 3],
    [
      [5, 1],
      [6, 1],
    ],
    [
      [8, 1],
      [7, 1],
    ],
  ],
  // each choice leaves its own options as they are
  [
    { worker_ids: [5] },
    [1, 2],
    [
      [5, 2],
      [6, 1],
    ],
    [
      [7, 1],
      [8, 1],
    ],
  ],
  [
    { worker_ids: [5], location_ids: [7] },
    [1],
    [
      [5, 1],
      [6, 1],
    ],
    [
      [7, 1],
      [8, 1],
    ],
  ],
  // of another method, whose shifts were proposed before
  [
    { worker_ids: [9] },
    [],
    [
      [9, 0],
      [5, 2],
      [6, 1],
    ],
    [],
  ],
])('%j leaves the shifts %j', (choice, ids, byWorker, byLocation) => {
  const result = chooseShifts(shifts, { ...everyShift, ...choice })
  expect(result.chosen.map(({ id }) => id)).toEqual(ids)
  // Spreading a map gives its entries in order of insertion, so the order is compared too: between
  // 3 and 4 March location 8 comes first, because shift 2 does.
  expect([...result.byWorker]).toEqual(byWorker)
  expect([...result.byLocation]).toEqual(byLocation)
})

test('hours that are approved meanwhile come in, and what was taken out stays out', () => {
  // Shift 2 was proposed before and isn't selected, so it stays out; 4 wasn't proposed before, so
  // it joins.
  expect(followProposal([1, 2, 3, 4], [1, 2, 3], [1, 3])).toEqual([1, 3, 4])
  expect(followProposal([2, 3], [1, 2, 3], [1, 3])).toEqual([3])
})

test('nothing joins the few shifts that someone has picked by hand', () => {
  // Three were taken out and one is left, 3 > 1, so these are picks and 5 stays out. In the last
  // case it is 1 against 3, and 5 joins.
  expect(followProposal([1, 2, 3, 4, 5], [1, 2, 3, 4], [3], true)).toEqual([3])
  expect(followProposal([1, 2, 4, 5], [1, 2, 3, 4], [3], true)).toEqual([])
  expect(followProposal([1, 2, 3, 4, 5], [1, 2, 3, 4], [1, 2, 3], true)).toEqual([1, 2, 3, 5])
})
