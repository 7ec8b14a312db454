/*
 * Checks the path of a batch of new shifts through plain functions, without rendering: the values
 * a form starts from, the rows made for dates, the rules for sending, and the planning page to go
 * to afterwards. The fixtures near the top are shared by the tests for rows; those for the schema
 * have their own set of rules.
 */
import { expect, test } from 'vitest'
import { z } from 'zod/v3'
import type { ShiftBatchRequest } from '@/domain/actions/shifts'
import { withPayoutOfRelation } from '@/domain/rates/shift/payoutOfRelation'
import type { LaborRelation } from '@/domain/records/enumKeys'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import type { Pool } from '@/domain/records/planning'
import type { FlowConfiguration } from '@/domain/records/settings'
import type { ShiftBatch, WeekSchedule } from '@/domain/records/shifts'
import { defaultShiftDaysTemplate } from '../form/shiftDays'
import { createBatchSchema } from './batchSchema'
import { buildInitialBatch } from './initialBatch'
import { addCopies, createRow, followDates } from './shiftRows'
import { findBatchPlanning } from './useShiftBatchDestination'

const job = { id: 9, title: { nl: 'Kok' }, can_have_shifts: true, settings: {} }

// A given location wins over the client's own, and an own location is filled in only if it is the
// single one: [6] gives 6, [6, 8] leaves it open.
test.each([
  [
    { locationId: 5, roleId: 7, job },
    { location_id: 5, role_id: 7, job_id: 9, link_to_job: 'Existing' },
  ],
  [
    { locationId: 5, ownLocationIds: [6] },
    { location_id: 5, link_to_job: 'None' },
  ],
  [{ ownLocationIds: [6] }, { location_id: 6 }],
  [{ ownLocationIds: [6, 8] }, { location_id: undefined }],
])('a form opened with %j starts with %j', (start, expected) => {
  const { shift_attributes } = buildInitialBatch({ notifiesWorkers: true, ...start })
  expect(shift_attributes).toMatchObject(expected)
})

/**
 * Differs per day and leaves out Sunday, to test a weekday that the template lacks. The zero
 * workers on Saturday are deliberate: the row made from it has to come out with 1.
 */
const byDay: WeekSchedule = {
  same_for_all_days: false,
  days: [
    { day_of_week: 1, start_time: '09:00', end_time: '17:00', minutes_breaktime: 30, number_of_workers: 2 },
    { day_of_week: 6, start_time: '12:00', end_time: '20:00', minutes_breaktime: 0, number_of_workers: 0 },
  ],
}

/**
 * Calculates rates at creation, and sets a VAT rate and a payout method that rows should take
 * over.
 */
const flow: FlowConfiguration = {
  id: 1,
  title: '',
  sort_order: 1,
  is_system_configuration: false,
  settings: { momentOfRateCalculation: 'ShiftCreation', workerVatRate: 'Low', payoutMethodId: 3 },
}

test.each([
  // a Monday, a Saturday, and a Sunday that the template says nothing of
  ['2026-10-26', { start_time: '09:00', minutes_breaktime: 30, number_of_workers: 2 }],
  ['2026-10-24', { start_time: '12:00', end_time: '20:00', number_of_workers: 1 }],
  ['2026-10-25', { start_time: '08:00', end_time: '17:00', number_of_workers: 1 }],
])('the row of %s has the times of its weekday', (date, expected) => {
  expect(createRow(date, byDay, flow)).toMatchObject({
    ...expected,
    ...{ date, worker_rate: null, worker_vat_rate: 'Low', payout_method_id: 3 },
  })
  // Without a configuration both fields are still there, as null.
  expect(createRow(date, byDay, null)).toMatchObject({ worker_vat_rate: null, payout_method_id: null })
})

test('a copied row keeps its rates, and is taxed and paid out as the row of a picked date', () => {
  // The result lists the whole new order: 0 keeps the one row that exists, and the object adds a
  // row after it.
  expect(addCopies(1, [{ date: '2026-10-24', worker_rate: 20 }], flow)).toMatchObject([
    0,
    { value: { date: '2026-10-24', worker_rate: 20, worker_vat_rate: 'Low', payout_method_id: 3 } },
  ])
})

// Payout method 3 belongs to SelfEmployed, so for Salaried both the method and the VAT rate that
// came with the flow are cleared. Without a relation there is nothing to contradict, and they
// stay.
test('a row isn’t paid out as its flow says for another labour relation', () => {
  const payoutMethods = [{ id: 3, labor_relation: 'SelfEmployed' }] as PayoutMethod[]
  const sendFor = (relation: LaborRelation | null) =>
    withPayoutOfRelation([createRow('2026-10-26', byDay, flow)], relation, payoutMethods)
  expect(sendFor('Salaried')).toMatchObject([{ payout_method_id: null, worker_vat_rate: null }])
  for (const relation of ['SelfEmployed', null] as const) {
    expect(sendFor(relation)).toMatchObject([{ payout_method_id: 3, worker_vat_rate: 'Low' }])
  }
})

// The 24th has two rows, at positions 0 and 2. Picking only the 26th leaves position 1; adding the
// 25th keeps all three and appends a row. Picking just the 25th would need both a deletion and an
// addition in one go, which throws.
test('rows follow the picked dates', () => {
  const follow = (picked: string[]) =>
    followDates(['2026-10-24', '2026-10-26', '2026-10-24'], picked, (date) =>
      createRow(date, defaultShiftDaysTemplate, null),
    )
  expect(follow(['2026-10-26'])).toEqual([1])
  expect(follow(['2026-10-24', '2026-10-26', '2026-10-25'])).toMatchObject([
    ...[0, 1, 2],
    { value: { date: '2026-10-25', start_time: '08:00' } },
  ])
  expect(() => follow(['2026-10-25'])).toThrow('add and delete')
})

const batchRules = {
  ...{ isStaff: true, jobSchema: z.unknown(), noFlowMessage: '', noShiftsMessage: '' },
  ...{ firstDay: '2026-12-01', tooEarlyMessage: 'Gone by' },
}

/**
 * A planning pool without limits unless the test gives some; the limits come last, so they can
 * change the type too.
 */
const pool = (id: number, limits: Partial<Pool>): Pool => ({ id, pool_type: 'Planning', ...limits })

// The field is the last part of the first issue's path, and undefined means that the batch passes.
// For clients an empty pool is valid by itself, so it is the check on the whole object that fails,
// and that one reports on the role.
test.each<[isStaff: boolean, Partial<ShiftBatchRequest['shift_attributes']>, field: string | undefined]>([
  [true, { audience_pool_id: 4 }, undefined],
  [true, { audience_pool_id: null }, 'audience_pool_id'],
  // planned by hand, they are offered to nobody
  [true, { audience_pool_id: null, flow_preset: 'Planner' }, undefined],
  // clients have no field for it
  [false, { audience_pool_id: null }, 'role_id'],
])('shifts for a pool, made by staff (%s) with %j, lack something at %s', (isStaff, fields, expected) => {
  const basics: ShiftBatchRequest['shift_attributes'] = {
    ...{ location_id: 3, role_id: 2, link_to_job: 'None', flow_configuration_id: 1 },
    ...{ flow_preset: 'Default', audience: 'Pool', ...fields },
  }
  const rules = { ...batchRules, basics, isStaff }
  const shifts = [{ date: '2026-12-01', start_time: '08:00', end_time: '16:00' }]
  // The same basics serve as the rules and as the values, as the schema is built from what was
  // chosen so far.
  const { error } = createBatchSchema(rules).safeParse({ shift_attributes: basics, shifts })
  expect(error?.issues[0]?.path.at(-1)).toBe(expected)
})

test('a date that has gone by since it was picked is refused', () => {
  const basics: ShiftBatchRequest['shift_attributes'] = {
    ...{ location_id: 3, role_id: 2, link_to_job: 'None', flow_configuration_id: 1 },
    ...{ flow_preset: 'Planner', audience: 'Everyone' },
  }
  const shifts = ['2026-11-30', '2026-12-01'].map((date) => ({
    date,
    start_time: '08:00',
    end_time: '16:00',
  }))
  const { error } = createBatchSchema({ ...batchRules, basics }).safeParse({
    shift_attributes: basics,
    shifts,
  })
  // Dates in this notation compare as text in order of time, so 2026-11-30 comes before the first
  // day, and 2026-12-01 is itself allowed. Only the first row is reported.
  expect(error?.issues).toMatchObject([{ path: ['shifts', 0, 'date'], message: 'Gone by' }])
})

/** Its last date was picked first. */
const batch = (locations: number[], shared: Partial<ShiftBatch['shift_attributes']> = {}) =>
  ({
    id: 1,
    shift_attributes: { role_id: 2, ...shared },
    shifts: locations.map((location_id, index) => ({
      date: `2026-10-${23 + locations.length - index}`,
      ...{ location_id, role_id: 2 },
    })),
  }) as ShiftBatch

/**
 * The date is the earliest of the batch, not that of its first shift: for two locations the dates
 * run from the 25th back to the 24th.
 */
const byPlace = '/diensten/planning?locatie=3&rol=2&datum=2026-10-24'

// A pool is used only if it covers the whole batch. Pool 1 has just location 3, so shifts at 3 and
// 4 fall back to the page by place; pool 6 takes client 30, whose locations they both are. A pool
// for another role or of type Workers doesn't count, and a shared job is added to the address.
test.each<[ShiftBatch, Pool[], string]>([
  [batch([3, 4]), [pool(1, { location_ids: [3] })], byPlace],
  [
    batch([3, 4]),
    [pool(1, { location_ids: [3] }), pool(6, { client_ids: [30] })],
    '/pools/planning/6?datum=2026-10-24',
  ],
  [batch([3]), [pool(1, { role_ids: [5] }), pool(2, { pool_type: 'Workers' })], byPlace],
  [
    batch([3], { location_id: 3, job_id: 8 }),
    [],
    '/diensten/planning?locatie=3&rol=2&vacature=8&datum=2026-10-24',
  ],
])('a batch of %j is planned with the pools %j at %s', (created, pools, expected) => {
  // Both locations belong to one client, which is what lets a pool limited by client cover them
  // together.
  const locations = [3, 4].map((id) => ({ id, client_id: 30 }))
  expect(findBatchPlanning(created, { pools, locations })).toBe(expected)
})
