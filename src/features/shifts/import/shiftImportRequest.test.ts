/*
 * Checks the way from spreadsheet rows to one batch and back: how rows are joined into shifts,
 * where a refusal is shown and which rows have their shift already. The cases start from one
 * complete row and change only what they are about. Errors are compared by row number, which is
 * how the import finds the row to show them at.
 */
import { expect, test } from 'vitest'
import { readRowErrors } from '@/blocks/import/state/rowErrors'
import { ApiError } from '@/core/api/errors'
import { findPlannedRows } from './findPlannedRows'
import { buildShiftImportRequest, type ShiftImportRow } from './shiftImportRequest'
import { findRowsWithoutFlow, toRowErrors } from './toRowErrors'

/**
 * The given fields are spread last, so an explicit undefined empties a default: row({ audience:
 * undefined }) has no audience, while row() is for Everyone.
 */
const row = (fields: Partial<ShiftImportRow> = {}): ShiftImportRow => ({
  row_number: 1,
  ...{ date: '2026-03-02', start_time: '09:00', end_time: '17:00', minutes_breaktime: 30 },
  ...{ role_id: 3, location_id: 7, flow_configuration_id: 1, audience: 'Everyone' },
  number_of_workers: 1,
  ...fields,
})

/**
 * Planner stands first because the request takes the first allowed preset; Default would also be
 * the fallback and prove nothing.
 */
const flows = [{ id: 1, settings: { allowedShiftFlowPresets: ['Planner' as const, 'Default' as const] } }]

// The third column is what the batch shares, the fourth what each shift keeps for itself. Workers
// of equal rows add up, 2 + 3 = 5. A pool is shared when the rows that name one agree, so 4 and
// none give 4, but 4 and 5 give null. Audiences that differ make the batch Everyone, and only the
// shift for the pool states its own.
test.each<[name: string, rows: ShiftImportRow[], shared: object, shifts: object[]]>([
  [
    'equal rows are one shift for all their workers',
    [row({ number_of_workers: 2 }), row({ date: '2026-03-03' }), row({ number_of_workers: 3 })],
    { role_id: 3, location_id: 7, audience: 'Everyone', audience_pool_id: null },
    [
      { date: '2026-03-02', number_of_workers: 5 },
      { date: '2026-03-03', number_of_workers: 1 },
    ],
  ],
  [
    'another location is another shift',
    [row(), row({ location_id: 8, number_of_workers: undefined })],
    { role_id: 3, audience: 'Everyone', audience_pool_id: null },
    [{ location_id: 7 }, { location_id: 8, number_of_workers: 1 }],
  ],
  [
    'a pool that some rows name goes for the batch',
    [row({ audience: 'Pool', audience_pool_id: 4 }), row()],
    { audience: 'Everyone', audience_pool_id: 4, role_id: 3, location_id: 7 },
    [{ audience: 'Pool' }, {}],
  ],
  [
    'who names a pool without saying who sees the shift means that pool',
    [row({ audience: undefined, audience_pool_id: 4 }), row({ audience: 'Pool', audience_pool_id: 4 })],
    { audience: 'Pool', audience_pool_id: 4, role_id: 3, location_id: 7 },
    [{ number_of_workers: 2 }],
  ],
  [
    'several pools stay with their rows',
    [row({ audience: 'Pool', audience_pool_id: 4 }), row({ audience: 'Pool', audience_pool_id: 5 })],
    { audience: 'Pool', audience_pool_id: null, role_id: 3, location_id: 7 },
    [{ audience_pool_id: 4 }, { audience_pool_id: 5 }],
  ],
  [
    'a row without a value does not take that of the others',
    [row({ audience: 'Pool', audience_pool_id: 4 }), row({ audience: undefined, location_id: undefined })],
    { audience: 'Everyone', audience_pool_id: 4, role_id: 3 },
    [{ audience: 'Pool', location_id: 7 }, {}],
  ],
])('%s', (_, rows, shared, shifts) => {
  const times = { date: '2026-03-02', start_time: '09:00', end_time: '17:00', minutes_breaktime: 30 }
  // toEqual takes a key that is undefined for one that is absent. The builder leaves such keys
  // where a shift has the shared value, so toStrictEqual would fail here.
  expect(buildShiftImportRequest(rows, flows)).toEqual({
    shift_attributes: { flow_configuration_id: 1, flow_preset: 'Planner', link_to_job: 'None', ...shared },
    shifts: shifts.map((shift) => ({ ...times, number_of_workers: 1, ...shift })),
  })
})

test('rows that differ in anything else are two shifts, which keep it', () => {
  // Null and a missing comment both drop out of the key by which rows are grouped, so the last two
  // rows make one shift for 2 workers.
  const rows = [row({ comments: 'Sleutel halen' }), row({ comments: null }), row()]
  expect(buildShiftImportRequest(rows, flows)?.shifts).toMatchObject([
    { comments: 'Sleutel halen', number_of_workers: 1 },
    { number_of_workers: 2 },
  ])
})

test('shifts of two flows make no batch', () => {
  expect(buildShiftImportRequest([row(), row({ flow_configuration_id: 2 })], flows)).toBeUndefined()
})

test('a row of totals is refused for itself, not for another flow', () => {
  const totals = row({ row_number: 2, date: undefined, flow_configuration_id: undefined })
  expect([...readRowErrors(findRowsWithoutFlow([row(), totals], 'Verplicht')).keys()]).toEqual([2])
  expect(findRowsWithoutFlow([row()], 'Verplicht')).toBeUndefined()
})

test('what the platform refuses is told at the rows it came from', () => {
  // Rows 1 and 2 make shift 0, rows 3 and 5 shift 1, and row 4, without a role, shift 2.
  const rows = [
    row(),
    row({ row_number: 2 }),
    row({ row_number: 3, date: '2026-03-09' }),
    row({ row_number: 4, role_id: undefined }),
    row({ row_number: 5, date: '2026-03-09' }),
  ]
  // Position 1 leads to rows 3 and 5. The role has no position, so it goes to the first row that
  // lacks one, row 4. The result keeps the order of these errors.
  const errors = {
    'shifts.1.date': ['Deze dag is al voorbij.'],
    'shift_attributes.role_id': ['Kies een rol.'],
  }
  const response = { status: 422, data: { errors } }
  const refusal = new ApiError({ response } as ApiError['requestFailure'], 'Niet alles is goed ingevuld.')
  expect([...readRowErrors(toRowErrors(refusal, rows)).keys()]).toEqual([3, 5, 4])
})

test('a row has its shift already when the same work is planned, and not cancelled', () => {
  const shift = { location_id: 7, role_id: 3, status: 'Booked' as const }
  const shifts = [
    { ...shift, starts_at: '2026-03-02 09:00:00', ends_at: '2026-03-02 17:00:00' },
    { ...shift, starts_at: '2026-03-03 22:00:00', ends_at: '2026-03-04 06:00:00' },
    {
      ...shift,
      starts_at: '2026-03-05 09:00:00',
      ends_at: '2026-03-05 17:00:00',
      status: 'Cancelled' as const,
    },
  ]
  // The end is earlier than the start, so it has to be read as 06:00 on 2026-03-04 to match the
  // second shift.
  const night = { date: '2026-03-03', start_time: '22:00', end_time: '06:00' }
  // Each misses by one thing: the role, the location, the end, or a date on which the shift was
  // cancelled.
  const others = [{ role_id: 4 }, { location_id: 8 }, { end_time: '17:30' }, { date: '2026-03-05' }]
  // Without an end the row is passed over before its times are read.
  const unfinished = { end_time: undefined } as unknown as Partial<ShiftImportRow>
  const rows = [{}, night, ...others, unfinished].map((fields, index) =>
    row({ ...fields, row_number: index + 1 }),
  )
  expect(findPlannedRows(rows, shifts).map(({ row_number }) => row_number)).toEqual([1, 2])
})
