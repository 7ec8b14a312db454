/*
 * Prices one shift that works and one that fails in the same call, to show that an error stays
 * with its own shift in both calculations.
 */
import { expect, test, vi } from 'vitest'
import { buildMarginFormula, buildResources, buildShift, worker } from '../fixtures'
import { calculatePlanningRatesForWorker, calculateWorkerRates } from './rateCalls'

const ready = buildShift()
const withoutRate = buildShift({
  id: 12,
  flow_configuration: {
    id: 1,
    title: 'At creation',
    is_system_configuration: false,
    sort_order: 1,
    settings: { momentOfRateCalculation: 'ShiftCreation' },
  },
})

test('one shift without a price leaves the others theirs', () => {
  // The failure is caught and logged as a warning, which is silenced here and checked below.
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  const shifts = [ready, withoutRate]
  const resources = buildResources()
  expect(calculateWorkerRates({ shifts, worker, resources, defaultVatRate: 'High' })).toMatchObject({
    11: { baseRate: 15 },
    12: null,
  })
  expect(warn).toHaveBeenCalledWith('Error calculating worker rate', expect.any(Error))
  warn.mockRestore()

  const prices = (lists = resources) =>
    calculatePlanningRatesForWorker({ shifts, worker, resources: lists, defaultWorkerVatRate: 'High' })
  // The worker amount of 112.5 is 7.5 times the base rate of 15. The failed shift carries the code
  // of its error instead of the error itself.
  expect(prices()).toMatchObject({
    11: { state: 'Success', shiftId: 11, workerId: 5, laborRelation: 'Salaried', workerShiftAmount: 112.5 },
    12: { state: 'Error', error: 'WorkerRate:WorkerRateWasNotSetAtShiftCreation' },
  })
  // Without a client agreement even the shift that had a price fails, and its entry holds no rates
  // at all.
  expect(prices(buildResources({ marginFormulas: [buildMarginFormula('ClientRate', null)] }))[11]).toEqual({
    state: 'Error',
    error: 'ClientRate:MissingClientRateAgreement',
  })
})
