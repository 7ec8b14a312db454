/*
 * Runs the worker rate and the client rate together on small fixture situations and compares the
 * outcome with amounts worked out by hand. A situation names just what differs from the fixtures;
 * the shift is built first, then the resources, then the worker rate, because the client rate is
 * calculated from all three. The first table covers plain hours, and later tests cover surcharges,
 * on-call hours, salary houses, rounding, stored rates and failures. Some tests go on to shift
 * totals, as errors in merging or rounding hours may not show in an hourly rate. The last one
 * holds the simple margin functions to the full calculation.
 */
import { expect, test } from 'vitest'
import type { MarginFormula, Rate, RateAgreement } from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import { getShiftAmounts } from '../amounts'
import {
  buildClientAgreement,
  buildMarginFormula,
  buildResources,
  buildSalaryHouse,
  buildShift,
  buildSurcharge,
  buildWorkerAgreement,
  client,
  evening,
  formulaLine,
  payoutMethod,
  worker,
} from '../fixtures'
import type { RateComponent, RateResources } from '../types'
import { calculateWorkerRate } from '../worker/workerRate'
import type { ClientRateInput } from './baseRate'
import { calculateClientRate } from './clientRate'
import { applySimpleMarginFormula, reverseSimpleMarginFormula } from './simpleMargin'

/**
 * Fields of the rate input, such as a placement or the booked flag, are passed on as they are;
 * shift and resources are partial and get completed by the fixture builders.
 */
interface Situation extends Partial<Omit<ClientRateInput, 'resources' | 'shift'>> {
  shift?: Partial<Shift>
  resources?: Partial<RateResources>
}

/**
 * The worker rate is returned too, since the shift amounts need both rates.
 */
function calculate({ shift: fields, resources: lists, ...input }: Situation) {
  // No break unless a situation sets one, so that hours times rate gives the totals below without
  // a deduction.
  const shift = buildShift({ hours_breaktime: 0, ...fields })
  const resources = buildResources(lists)
  const workerRate = calculateWorkerRate({ shift, worker, resources, defaultVatRate: 'High' })
  return {
    workerRate,
    clientRate: calculateClientRate({ shift, client, worker, resources, workerRate, ...input }),
  }
}

/**
 * Amounts as without VAT/with VAT, so 15/18.15 is 15 with 21% on top and 15/15 carries no VAT.
 */
const written = ({ withoutVat, withVat }: Rate): string => `${withoutVat}/${withVat}`
const lines = (components: RateComponent[]): string[] => components.map(({ rate }) => written(rate))

/**
 * Resources for an agreed rate. Both lists are replaced as a whole when spread, so whatever is
 * spread after this must not bring its own agreements or formulas unless it means to override
 * them.
 */
const agreed = (
  rate: Partial<RateAgreement>,
  formula: MarginFormula = buildMarginFormula('ClientRate', null),
) => ({
  clientRateAgreements: [buildClientAgreement({ type: 'Fixed', ...rate })],
  marginFormulas: [formula],
})

/**
 * With VAT on the worker's pay, 15 becomes 18.15, and both lines of the client then carry VAT.
 */
const workerWithVat = {
  workerRateAgreements: [buildWorkerAgreement({ type: 'Fixed', fixed_rate: 15, vat_rate: 'High' })],
}

/**
 * A formula on top of the worker's rate has to cover the worker's base pay, or the calculation
 * fails; this puts that line first, so percentages after it include the salary.
 */
const plus = (...components: Parameters<typeof buildMarginFormula>[1] & object) =>
  buildMarginFormula('WorkerRate', [formulaLine('SalaryBase'), ...components])

/**
 * Each row gives the lines in order, their sum and optionally other fields of the client rate. In
 * the first row 30% of 15 is 4.50, which is 5.45 with VAT; with 1.00 of costs, at 1.21, that makes
 * 20.50 and 21.66.
 */
const plainRates: [name: string, situation: Situation, lines: string[], rate: string, more?: object][] = [
  [
    'mediation as a percentage and costs as an amount',
    {
      resources: {
        marginFormulas: [plus(formulaLine('MediationPercentage', 30), formulaLine('CostsAmount', 1))],
      },
    },
    ['15/15', '4.5/5.45', '1/1.21'],
    '20.5/21.66',
    { mediationIsVisibleForClient: true, rateIncludesVat: false },
  ],
  [
    'percentages of all lines before them',
    {
      resources: {
        marginFormulas: [plus(formulaLine('CostsAmount', 5), formulaLine('MediationPercentage', 10))],
      },
    },
    ['15/15', '5/6.05', '2/2.42'],
    '22/23.47',
  ],
  [
    'the formula that a shift was booked with, whatever goes before it since',
    {
      shiftIsAlreadyBooked: true,
      shift: { margin_formula_id: 2 },
      resources: {
        marginFormulas: [
          plus(formulaLine('CostsAmount', 9)),
          { ...plus(formulaLine('CostsAmount', 5)), id: 2, sort_order: 2 },
        ],
      },
    },
    ['15/15', '5/6.05'],
    '20/21.05',
  ],
  ['a formula without lines', {}, ['15/15'], '15/15', { mediationIsVisibleForClient: false }],
  [
    'an agreed rate, with mediation as the difference',
    { resources: agreed({ fixed_rate: 25 }) },
    ['15/15', '10/12.1'],
    '25/27.1',
    { rateAgreement: { source: 'ClientRateAgreement' } },
  ],
  [
    'an agreed rate including VAT',
    { resources: agreed({ fixed_rate: 30.25, vat_is_included: true }) },
    ['15/15', '12.6/15.25'],
    '27.6/30.25',
    { displayIncludingVat: true },
  ],
  [
    'an agreed rate, for a worker who charges VAT',
    { resources: { ...agreed({ fixed_rate: 25 }), ...workerWithVat } },
    ['15/18.15', '10/12.1'],
    '25/30.25',
  ],
  [
    'an agreed rate including VAT, for a worker who charges VAT',
    { resources: { ...agreed({ fixed_rate: 30.25, vat_is_included: true }), ...workerWithVat } },
    ['15/18.15', '10/12.1'],
    '25/30.25',
  ],
  [
    'the VAT of a tenant who is the cashier',
    {
      resources: {
        workerRateAgreements: [
          buildWorkerAgreement(
            { type: 'Fixed', fixed_rate: 15, vat_rate: 'None' },
            { payout_method: { ...payoutMethod, tenant_is_cashier: true, vat_rate_for_client: 'High' } },
          ),
        ],
      },
    },
    ['15/18.15'],
    '15/18.15',
  ],
  [
    'a formula on top of an agreed rate',
    {
      resources: agreed(
        { fixed_rate: 20 },
        buildMarginFormula('ClientRate', [formulaLine('SalaryBase'), formulaLine('CostsPercentage', 10)]),
      ),
    },
    ['15/15', '7/8.47'],
    '22/23.47',
    { baseRateBeforeMarginFormula: 20 },
  ],
  [
    'the rate of the placement',
    {
      placement: { settings: { rate_agreement_for_client: { type: 'Fixed', fixed_rate: 30 } } },
      resources: agreed({ fixed_rate: 25 }),
    },
    ['15/15', '15/18.15'],
    '30/33.15',
  ],
  [
    'the agreement, when the placement has no rate of its own',
    {
      placement: { settings: { rate_agreement_for_client: { type: 'None' } } },
      resources: agreed({ fixed_rate: 25 }),
    },
    ['15/15', '10/12.1'],
    '25/27.1',
  ],
  [
    'the stored rate of a booked shift',
    { shiftIsAlreadyBooked: true, shift: { client_rate: 28 }, resources: agreed({ fixed_rate: 25 }) },
    ['15/15', '13/15.73'],
    '28/30.73',
  ],
  [
    'the surcharges of the house that a shift was booked with, whatever goes before it since',
    {
      shiftIsAlreadyBooked: true,
      shift: { client_rate: 28, client_salary_house_id: 2 },
      resources: {
        ...agreed({ fixed_rate: 25 }),
        salaryHouses: [1, 2].map((id) => buildSalaryHouse([], { id, target: 'ClientRate', sort_order: id })),
      },
    },
    ['15/15', '13/15.73'],
    '28/30.73',
    { salaryHouse: { id: 2 } },
  ],
  [
    'the agreement, for a booked shift with mediation in its formula',
    {
      shiftIsAlreadyBooked: true,
      shift: { client_rate: 28 },
      resources: agreed(
        { fixed_rate: 20 },
        buildMarginFormula('ClientRate', [formulaLine('SalaryBase'), formulaLine('MediationPercentage', 10)]),
      ),
    },
    ['15/15', '7/8.47'],
    '22/23.47',
  ],
]

test.each(plainRates)('the client pays %s', (_, situation, expectedLines, rate, more = {}) => {
  const { clientRate } = calculate(situation)
  // The order counts as well: percentages build on earlier lines, and mediation that fills up to
  // an agreed rate comes last.
  expect(lines(clientRate.components)).toEqual(expectedLines)
  const hours = clientRate.effectiveRates.map((period) => written(period.rate))
  // Comparing with two equal values also proves that the shift has exactly one period, and that it
  // costs the same as the plain rate.
  expect([written(clientRate.rate), ...hours]).toEqual([rate, rate])
  expect(clientRate).toMatchObject(more)
})

/**
 * On-call hours in which the worker is not called pay 20% of the base, so 3.00 on 15.00.
 */
const standby = buildSurcharge({ key: 'standby', is_global: true, on_call_percentage: 20 })
const onCall: Partial<Shift> = { on_call_shift_type: 'SleepAtLocation' }

/** The periods as rate, mediation, number of surcharges shown and, on call, both rates. */
const periods = (situation: Situation) =>
  calculate(situation).clientRate.effectiveRates.map(({ rate, components, surcharges = [], onCall }) => [
    rate.withoutVat,
    components.at(-1)?.rate.withoutVat,
    surcharges.length,
    ...(onCall ? [onCall.called.withoutVat, onCall.notCalled.withoutVat] : []),
  ])

// In the evening the worker goes from 15 to 18.75, a factor of 1.25: following it makes 25 into
// 31.25, while an unchanged 25 leaves 6.25 of mediation. Not being called pays the worker 3, a
// factor of 0.2, which makes 25 into 5 with 2 of mediation. With None the client keeps paying 25,
// of which 22 is mediation, and no surcharges are shown.
test.each([
  ['All', [31.25, 12.5, 1], [5, 2, 1, 25, 5]],
  ['OnCall', [25, 6.25, 0], [5, 2, 1, 25, 5]],
  ['None', [25, 6.25, 0], [25, 22, 0, 25, 25]],
] as const)('an agreed rate follows surcharges of the worker: %s', (applied, eveningPay, onCallPay) => {
  const resources = agreed({ fixed_rate: 25, apply_worker_rate_surcharges: applied })
  const plain = [25, 10, 0]
  // The evening lies inside the shift, which leaves a plain period on both sides of it.
  expect(periods({ resources: { ...resources, salaryHouses: [buildSalaryHouse([evening])] } })).toEqual([
    plain,
    eveningPay,
    plain,
  ])
  expect(
    periods({ shift: onCall, resources: { ...resources, salaryHouses: [buildSalaryHouse([standby])] } }),
  ).toEqual([onCallPay])
})

// The mediation is 30% of 15.00 and 3.75 together, so 5.625, which becomes 5.63. Had the
// percentage been taken of the base alone, it would have stayed at 4.50.
test('a formula applies to the surcharges too', () => {
  const salaryHouses = [buildSalaryHouse([evening])]
  const marginFormulas = [plus(formulaLine('SalarySurcharge'), formulaLine('MediationPercentage', 30))]
  const { clientRate, workerRate } = calculate({ resources: { salaryHouses, marginFormulas } })
  const eveningRate = clientRate.effectiveRates[1]
  expect(lines(eveningRate?.components ?? []).map((line) => line.split('/')[0])).toEqual([
    '15',
    '3.75',
    '5.63',
  ])
  expect(eveningRate?.rate.withoutVat).toBe(24.38)
  // 4 hours at 15.00 and 4 at 18.75, and the client's 4 at 19.50 and 4 at 24.38
  expect(getShiftAmounts({ clientRate, workerRate })).toMatchObject({
    workerShiftAmount: 135,
    clientShiftAmountWithoutVAT: 175.52,
    mediationAmount: 40.52,
  })
})

// The client's surcharge makes 25 into 30 and starts before the worker's. The hours at 30 are
// therefore cut in two: first with base pay and mediation, then with the worker's surcharge as a
// third line.
test("a client's own salary house sets the surcharges; lines change where the worker's pay does", () => {
  const clientEvening = buildSurcharge({
    key: 'client',
    days_of_week: [5],
    from_time: '19:00:00',
    percentage: 120,
  })
  const salaryHouses = [
    buildSalaryHouse([evening]),
    buildSalaryHouse([clientEvening], { id: 2, target: 'ClientRate' }),
  ]
  const { clientRate } = calculate({ resources: { ...agreed({ fixed_rate: 25 }), salaryHouses } })
  expect(
    clientRate.effectiveRates.map(({ rate, components }) => [rate.withoutVat, lines(components).length]),
  ).toEqual([
    [25, 2],
    [30, 2],
    [30, 3],
    [25, 2],
  ])
})

// 125% of 22.10 is 27.625, which has to become 27.63 before the worker's pay is taken off. For a
// worker at 30 the mediation is then -2.37; rounding the negative difference of -2.375 instead
// could go the other way and end a cent lower.
test.each([10, 30])('half a cent counts up for the client, also when the worker earns %d', (fixed_rate) => {
  const resources = {
    ...agreed({ fixed_rate: 22.1 }),
    workerRateAgreements: [buildWorkerAgreement({ type: 'Fixed', fixed_rate })],
    salaryHouses: [
      buildSalaryHouse([buildSurcharge({ is_global: true, percentage: 125 })], { target: 'ClientRate' }),
    ],
  }
  const { effectiveRates } = calculate({ resources }).clientRate
  expect(effectiveRates.map(({ rate }) => rate.withoutVat)).toEqual([27.63])
})

// The named house pays 40 on its scale, and its evening surcharge makes that 50. The other house
// for clients has no surcharges, so the 50 also proves that the placement's choice wins.
test('the salary house that a placement names sets the rate and the surcharges, but not of what was booked', () => {
  const named = buildSalaryHouse([], {
    ...{ id: 9, target: 'ClientRate', rate_type: 'Scales' },
    scales: [{ key: 'a', title: 'A', has_steps: false }],
    versions: [
      {
        breaktime_algorithm: 'LowestRate',
        surcharges: [evening],
        rates: [{ scale_key: 'a', hourly_rate: 40 }],
      },
    ],
  })
  const rate_agreement_for_client = { type: 'SalaryHouse', salary_house_id: 9, scale_key: 'a' } as const
  const placement = { settings: { rate_agreement_for_client } }
  const salaryHouses = [buildSalaryHouse([], { id: 2, target: 'ClientRate' }), named]
  const resources = { ...agreed({ fixed_rate: 25 }), salaryHouses }
  expect(periods({ resources, placement }).map(([rate]) => rate)).toEqual([40, 50, 40])

  // A booked shift with its own stored rate and explicitly no house for the client.
  const booked = {
    shift: { client_rate: 25, client_salary_house_id: null, client_rate_agreement_id: 1 },
    shiftIsAlreadyBooked: true,
  }
  // Here the agreement itself names the house, as the placement did before. The last spread
  // replaces the fixed agreement, and the house stays in the list, so the single period can't come
  // from a missing house.
  const onScale = { ...resources, salaryHouses: [named], ...agreed(rate_agreement_for_client) }
  // One period means that the evening surcharge of the named house was not applied to what was
  // booked.
  expect(periods({ ...booked, resources: { ...resources, salaryHouses: [named] }, placement })).toHaveLength(
    1,
  )
  expect(periods({ ...booked, resources: onScale })).toHaveLength(1)
})

/** What the client pays for the whole shift, with and without VAT. */
const totals = (situation: Situation) => {
  // Only the client's two totals matter here. They are taken over the whole shift, so hours that
  // were wrongly merged or rounded show up in them.
  const { clientShiftAmountWithVAT, clientShiftAmountWithoutVAT } = getShiftAmounts(calculate(situation))
  return [clientShiftAmountWithoutVAT, clientShiftAmountWithVAT]
}

// The worker's pay comes to 135 without VAT and the mediation to 65, which is 78.65 with VAT;
// together that is 213.65. Merging the periods because both cost 25 would put the VAT of one split
// on all eight hours.
test('hours at the same rate with other VAT in it stay apart', () => {
  // 4 hours at 15.00 + 10.00 and 4 at 18.75 + 6.25, with VAT over the mediation only
  const salaryHouses = [buildSalaryHouse([evening]), buildSalaryHouse([], { id: 2, target: 'ClientRate' })]
  expect(totals({ resources: { ...agreed({ fixed_rate: 25 }), salaryHouses } })).toEqual([200, 213.65])
})

// The worker gets 18.75 both when called and when not, but with OnCall the client follows just the
// hours without a call: 25 while called, and 25 times 1.25, so 31.25, for the rest.
test('hours on call that pay the same as being called stay apart, as the client may pay them otherwise', () => {
  const alike = buildSurcharge({ ...standby, percentage: 125, on_call_percentage: 125 })
  const call = { starts_at: '2026-03-06 18:00:00', ends_at: '2026-03-06 20:00:00' }
  const resources = {
    ...agreed({ fixed_rate: 25, apply_worker_rate_surcharges: 'OnCall' }),
    salaryHouses: [buildSalaryHouse([alike])],
  }
  const paid = periods({ shift: { ...onCall, on_call_active_periods: [call] }, resources })
  expect(paid.map(([rate]) => rate)).toEqual([25, 31.25])
})

// The surcharge is global here and covers all eight hours. Pay is rounded per line to 10.02 and
// 2.51, so 12.53 of the 25, which leaves 12.47 for mediation.
test.each([
  [false, [200, 220.95]],
  [true, [182.69, 200]],
])('a flat rate stays flat in hours with surcharges; VAT included: %s', (vat_is_included, expected) => {
  // the evening adds 2.505 to 10.02, which leaves half a cent in the mediation too
  const resources = {
    ...agreed({ fixed_rate: 25, vat_is_included, apply_worker_rate_surcharges: 'None' }),
    workerRateAgreements: [buildWorkerAgreement({ type: 'Fixed', fixed_rate: 10.02, vat_rate: 'None' })],
    salaryHouses: [buildSalaryHouse([{ ...evening, is_global: true }])],
  }
  // Pay for eight hours is 100.24 and mediation 99.76. Without VAT in the rate, the mediation
  // grows to 120.71 and the total to 220.95; with VAT in it, the mediation shrinks to 82.45 and
  // the total to 182.69. The agreed side stays at exactly 200 in both.
  expect(totals({ resources })).toEqual(expected)
})

/**
 * A shift that isn't booked yet but already carries its rates, since the flow settles them at
 * creation.
 */
const createdWithRates = {
  ...{ worker_rate: 15, client_rate: 25 },
  flow_configuration: { settings: { momentOfRateCalculation: 'ShiftCreation' } },
} as Partial<Shift>

// 10% of mediation makes 25 into 27.50. The two numbers are the base rate and what an hour in the
// salary house costs: they differ when VAT is included, as the house's amount is then taken as
// final. A rate stored at creation gets no second helping of mediation.
test.each<[string, Partial<RateAgreement>, Partial<Shift> | undefined, number, number]>([
  ['added to an agreed rate', {}, undefined, 27.5, 27.5],
  ['added to one including VAT, but not', { vat_is_included: true }, undefined, 27.5, 25],
  ['in the rate that a shift was created with already,', {}, createdWithRates, 25, 25],
])('mediation is %s in the hours of a salary house', (_, rate, shift, expected, inHouse) => {
  const formula = [formulaLine('SalaryBase'), formulaLine('MediationPercentage', 10)]
  const resources = {
    ...agreed({ fixed_rate: 25, ...rate }, buildMarginFormula('ClientRate', formula)),
    salaryHouses: [buildSalaryHouse([], { target: 'ClientRate' })],
  }
  const { baseRate, rateIncludesVat, effectiveRates } = calculate({ shift, resources }).clientRate
  // Compare on the side of the VAT that the rate was agreed on, because that side is held exact
  // and the other is derived from it.
  const paid = effectiveRates.map((hours) => (rateIncludesVat ? hours.rate.withVat : hours.rate.withoutVat))
  expect([baseRate, ...paid]).toEqual([expected, inHouse])
})

// The client's rate normally scales with the worker's pay over the worker's base rate. With a base
// of zero that division gives no usable factor, so 25 must stay 25, also in the evening.
test('a worker who earns nothing leaves the client the plain rate', () => {
  const workerRateAgreements = [buildWorkerAgreement({ type: 'Fixed', fixed_rate: 0 })]
  const salaryHouses = [buildSalaryHouse([{ ...evening, amount: 2 }])]
  const resources = { ...agreed({ fixed_rate: 25 }), workerRateAgreements, salaryHouses }
  expect(periods({ resources }).map(([rate]) => rate)).toEqual([25, 25, 25])
})

const fixedRates = { fixed_rate: 25, fixed_additional_rates: { late: 30 } }

// Leaving the choice unset keeps the additional rates, just as None does; an explicit All drops
// them.
test.each([
  ['None', { late: 30 }],
  [undefined, { late: 30 }],
  ['All', undefined],
] as const)('additional rates of an agreement that follows surcharges: %s', (applied, expected) => {
  const resources = agreed({ ...fixedRates, apply_worker_rate_surcharges: applied })
  expect(calculate({ resources }).clientRate.additionalRates).toEqual(expected)
})

// Each row holds the code without its prefix, the situation that causes it and the tags that the
// error carries; a row without tags expects them to be undefined. In the second row about missing
// components the base pay is covered, so it is the evening, with its surcharge line, that makes
// the formula fall short.
test.each<[string, Situation, string[]?]>([
  [
    'MissingMarginFormula',
    {
      resources: {
        marginFormulas: [buildMarginFormula('WorkerRate', null, { labor_relation: 'SelfEmployed' })],
      },
    },
  ],
  [
    'MissingClientRateAgreement',
    { resources: { marginFormulas: [buildMarginFormula('ClientRate', null)] } },
    ['Margin'],
  ],
  [
    'MarginFormulaMissingWorkerRateComponents',
    {
      resources: { marginFormulas: [buildMarginFormula('WorkerRate', [formulaLine('MediationAmount', 2)])] },
    },
    ['SalaryBase'],
  ],
  [
    'MarginFormulaMissingWorkerRateComponents',
    { resources: { marginFormulas: [plus()], salaryHouses: [buildSalaryHouse([evening])] } },
    ['SalarySurcharge'],
  ],
  [
    'MarginFormulaCostComponentTypeNotImplemented',
    { resources: { marginFormulas: [plus(formulaLine('TravelExpenses'))] } },
  ],
  [
    'ClientRateWasNotSetAtShiftCreation',
    { shiftIsAlreadyBooked: true, resources: agreed({ fixed_rate: 25 }) },
  ],
])('fails with %s', (reason, situation, tags) => {
  // The whole calculation runs inside the callback, as an error thrown before it would escape the
  // assertion.
  expect(() => calculate(situation)).toThrow(expect.objectContaining({ code: `ClientRate:${reason}`, tags }))
})

// The simple functions must agree to the cent with the full calculation, in both directions. Take
// 40 with the first margin: 28% adds 11.20, 12% of 51.20 adds 6.14 and the fixed costs 0.35, so
// 57.69 is billed and must lead back to 40. In the second margin the costs before the salary
// include 21% of 2.50, which is 0.525 and tests half a cent for each typed rate.
test.each([
  [
    'on top of the salary',
    [
      formulaLine('SalaryBase'),
      formulaLine('CostsPercentage', 28),
      formulaLine('MediationPercentage', 12),
      formulaLine('CostsAmount', 0.35),
    ],
  ],
  [
    'partly before the salary',
    [
      formulaLine('CostsAmount', 2.5),
      formulaLine('CostsPercentage', 21),
      formulaLine('SalaryBase'),
      formulaLine('MediationPercentage', 12),
    ],
  ],
])('a client rate that follows a typed worker rate is the one that is billed: a margin %s', (_, lines) => {
  const marginFormula = buildMarginFormula('WorkerRate', lines)
  // Zero is among them because lines without an amount are left out of the bill, which must not
  // upset the comparison.
  for (const typed of [0, 14.06, 20.35, 25.17, 40, 68.81]) {
    const agreement = buildWorkerAgreement({ type: 'Fixed', fixed_rate: typed, vat_rate: 'None' })
    const lists = { marginFormulas: [marginFormula], workerRateAgreements: [agreement] }
    const { baseRate: billed } = calculate({ resources: lists }).clientRate
    const formula = { marginFormula, resources: buildResources() }
    expect(applySimpleMarginFormula({ ...formula, workerRate: typed })).toBe(billed)
    expect(reverseSimpleMarginFormula({ ...formula, clientRate: billed })).toBe(typed)
  }
})
