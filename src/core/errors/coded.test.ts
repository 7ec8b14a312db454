/*
 * Builds each coded error, compares its message, then sends it through JSON to see which fields
 * survive. The worker error without a subject shows that its ids become empty text in the message.
 */
import { expect, test } from 'vitest'
import { ClientRateCalculationError, CodedError, WorkerRateCalculationError } from './coded'

const options = { worker: { id: 3 }, shift: { id: 8, client_id: 2 } }

test.each([
  [
    new CodedError('NoPlacementTypeFound'),
    'NoPlacementTypeFound',
    { code: 'NoPlacementTypeFound', data: {} },
  ],
  [
    new WorkerRateCalculationError('SalaryHouseNotFound', options),
    'Failed to calculate worker rate for worker #3 for shift #8: SalaryHouseNotFound',
    { code: 'WorkerRate:SalaryHouseNotFound', options },
  ],
  [
    new WorkerRateCalculationError('NoSalarySurchargeComponent'),
    'Failed to calculate worker rate for worker # for shift #: NoSalarySurchargeComponent',
    { code: 'WorkerRate:NoSalarySurchargeComponent' },
  ],
  [
    new ClientRateCalculationError('MissingMarginFormula', options, ['Horeca']),
    'Failed to calculate client rate: MissingMarginFormula',
    { code: 'ClientRate:MissingMarginFormula', options, tags: ['Horeca'] },
  ],
])('a coded error keeps its code and details as JSON', (error, message, copy) => {
  expect(error.message).toBe(message)
  // Error's own message isn't enumerable, so no copy has it. An options field that is undefined
  // disappears in the same step.
  expect(JSON.parse(JSON.stringify(error))).toEqual(copy)
})
