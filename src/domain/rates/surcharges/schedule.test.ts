/*
 * Tests the table of surcharges shown for a salary house and the grouping of shifts that share
 * one. The rates in the table are held against fixed numbers and, for on-call hours, against what
 * the calculation of the worker's rate pays.
 */
import { expect, test } from 'vitest'
import {
  buildResources,
  buildSalaryHouse,
  buildShift,
  buildSurcharge,
  buildWorkerAgreement,
  christmas,
  evening,
  night,
  saturday,
  worker,
} from '@/domain/rates/fixtures'
import { calculateWorkerRate } from '../worker/workerRate'
import { getScheduleBaseRate, getSurchargeSchedule } from './schedule'
import { groupShiftsBySurcharges } from './scheduleGroups'

/**
 * Has an amount but no percentage of its own, so the base rate stays whole: 15 becomes 17.50.
 */
const overtime = buildSurcharge({ key: 'overtime', minimum_shift_duration: 8, amount: 2.5 })
const late = buildSurcharge({ key: 'late', from_time: '22:00:00', amount: 1 })
/**
 * The second holiday falls outside the shift of the first test, so it must be missing from the
 * rows. Evening is the only rule given an on-call value here: 20 percent of 15 is 3.
 */
const house = buildSalaryHouse([saturday, overtime, late, { ...evening, on_call_percentage: 20 }, night], {
  holiday_surcharges: [christmas, { ...christmas, key: 'other', date: '2026-12-31' }],
})
const [version] = house.versions

test('the schedule lists windows, other surcharges and the holidays of the shifts', () => {
  const christmasEve = buildShift({ starts_at: '2026-12-24 22:00:00', ends_at: '2026-12-25 06:00:00' })
  const rows = getSurchargeSchedule({ house, version: version!, baseRate: 15, shifts: [christmasEve] })
  expect(rows.map(({ key, times, hourlyRate, onCallRate }) => [key, times, hourlyRate, onCallRate])).toEqual([
    ['night', '00:00 - 06:00', 22.5, undefined],
    ['evening', '20:00 - 00:00', 18.75, 3],
    ['late', '22:00 - 00:00', 16, undefined],
    ['overtime', undefined, 17.5, undefined],
    ['saturday', undefined, 22.5, undefined],
    ['christmas', undefined, 30, undefined],
  ])
  // Without shifts no holiday overlaps, which leaves the five rules of the version.
  expect(getSurchargeSchedule({ house, version: version!, baseRate: 15 })).toHaveLength(5)
  // half a cent counts up, as it does in what is paid
  expect(getSurchargeSchedule({ house, version: version!, baseRate: 8.29 })[0]?.hourlyRate).toBe(12.44)
})

test.each([
  ['an additional rate', { on_call_additional_rate_key: 'standby' }, 10],
  ['a part of one', { on_call_additional_rate_key: 'standby', on_call_percentage: 50 }, 5],
  ['a part of the base and an amount', { on_call_percentage: 20, on_call_amount: 1 }, 4],
  ['a part that ends on half a cent', { on_call_percentage: 33.5 }, 5.03],
  ['an unknown rate', { on_call_additional_rate_key: 'other', on_call_percentage: 50 }, 7.5],
])('the on-call rate of %s is the one that is paid', (_, amounts, expected) => {
  const surcharge = buildSurcharge({ key: 'standby', is_global: true, ...amounts })
  const rates = { baseRate: 15, additionalRates: { standby: 10 } }
  const onCallHouse = buildSalaryHouse([surcharge])
  const [row] = getSurchargeSchedule({ house: onCallHouse, version: onCallHouse.versions[0]!, ...rates })
  expect(row?.onCallRate).toBe(expected)
  // The agreement holds the same base and additional rates as the schedule was given, so that both
  // ways start from equal numbers.
  const resources = buildResources({
    salaryHouses: [onCallHouse],
    workerRateAgreements: [
      buildWorkerAgreement({ type: 'Fixed', fixed_rate: 15, fixed_additional_rates: rates.additionalRates }),
    ],
  })
  const shift = buildShift({ on_call_shift_type: 'SleepAtLocation' })
  const paid = calculateWorkerRate({ shift, worker, resources, defaultVatRate: 'High' }).effectiveRates
  expect(paid[0]?.rate.withoutVat).toBe(expected)
})

test('the base rate of a schedule is that of the agreement', () => {
  const agreement = buildWorkerAgreement({ type: 'Fixed', fixed_rate: 16 })
  expect(getScheduleBaseRate({ house, version: version!, agreement })).toBe(16)
  // A base rate that is passed in goes before the agreement's 16.
  expect(getScheduleBaseRate({ house, version: version!, agreement, baseRate: 17 })).toBe(17)
})

test('shifts with the same surcharges over the same rate are one group; those without a price are left out', () => {
  const flow = { id: 1, title: '', is_system_configuration: false, sort_order: 1 }
  const flow_configuration = { ...flow, settings: { momentOfRateCalculation: 'ShiftCreation' as const } }
  const resources = buildResources({
    salaryHouses: [house],
    workerRateAgreements: [buildWorkerAgreement({ type: 'Empty' })],
  })
  // Two shifts share a rate, one has another, and the last has none and so gets no price. The ids
  // count from 1, which makes the last one 4, the id that must be missing from the groups.
  const shifts = [25, 25, 27, undefined].map((worker_rate, index) => {
    const shift = buildShift({ id: index + 1, flow_configuration, worker_rate })
    const price = () => calculateWorkerRate({ shift, worker, resources, defaultVatRate: 'High' })
    return { ...shift, rate: worker_rate ? price() : null }
  })
  // Each group is spread into the arguments for the base rate, so it has to carry what that
  // function needs besides the version.
  const groups = groupShiftsBySurcharges(shifts, resources)
  expect(
    groups.map((group) => [
      group.shifts.map(({ id }) => id),
      getScheduleBaseRate({ ...group, version: version! }),
    ]),
  ).toEqual([
    [[1, 2], 25],
    [[3], 27],
  ])
})
