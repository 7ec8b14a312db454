/*
 * Runs `calculateWorkerRate` on small fixtures and checks the amounts per period, the record that
 * a rate is read from, and the code of the error when there is none. Three tables, `pays`,
 * `sources` and `failures`, hold most cases as a name with the input that differs from the
 * default. The tests between them need more set-up: on-call rates, booked shifts whose agreement
 * or placement has changed since, the payout method and the VAT that follows from it. The salary
 * houses and agreements defined along the way are shared by several tests, so a changed number in
 * one can move the outcome of others.
 */
import { expect, test } from 'vitest'
import { toApiTime } from '@/core/dates/parse'
import type { VatRate } from '@/domain/records/enumKeys'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import type { FlowConfiguration } from '@/domain/records/settings'
import type { Placement } from '@/domain/records/shifts'
import { getPeriodAmounts, getRatePeriodHours } from '../amounts'
import {
  buildResources,
  buildSalaryHouse,
  buildShift,
  buildSurcharge,
  buildWorkerAgreement,
  christmas,
  evening,
  night,
  payoutMethod,
  saturday,
  worker,
} from '../fixtures'
import type { EffectiveRate } from '../types'
import { calculateWorkerRate, type WorkerRateInput } from './workerRate'

/**
 * The merge is shallow: a case that gives `shift` or `resources` replaces that whole object, so it
 * has to start from a builder to keep the other defaults.
 */
const calculate = (input: Partial<WorkerRateInput> = {}) =>
  calculateWorkerRate({
    shift: buildShift(),
    worker,
    resources: buildResources(),
    defaultVatRate: 'High',
    ...input,
  })

/**
 * The hours are those that are paid, so after the break: 18:00 to 20:00 with half an hour off
 * reads as `18:00 15 x 1.5 = 22.5`. The amount is passed in rather than multiplied here, which
 * keeps the rounding that the code itself does in view.
 */
const describePay = (period: EffectiveRate, amount: number | undefined): string =>
  `${toApiTime(period.from).slice(0, 5)} ${period.rate.withoutVat} x ${getRatePeriodHours(period)} = ${amount}`

/**
 * The rules all go into a single salary house, in the order given. The agreement stays the default
 * one, so the base rate is still 15.
 */
const withRules = (...rules: ReturnType<typeof buildSurcharge>[]) =>
  buildResources({ salaryHouses: [buildSalaryHouse(rules)] })

/**
 * Nine hours on call, of which the worker is called for one: the periods are 22:00 to 02:00, 02:00
 * to 03:00 and 03:00 to 07:00, so 4, 1 and 4 hours. The break is 0, so these hours are paid in
 * full unless a case sets one.
 */
const onCallShift = buildShift({
  starts_at: '2026-03-05 22:00:00',
  ends_at: '2026-03-06 07:00:00',
  date: '2026-03-05',
  hours_breaktime: 0,
  on_call_shift_type: 'SleepAtLocation',
  on_call_active_periods: [{ starts_at: '2026-03-06 02:00:00', ends_at: '2026-03-06 03:00:00' }],
})
/**
 * With a base rate of 15, an hour on call without a call pays 20%, so 3, and an hour with a call
 * pays the full 15.
 */
const standby = buildSurcharge({ key: 'standby', is_global: true, on_call_percentage: 20 })
/**
 * Where summer time ends in this night, 22:00 to 07:00 lasts ten hours instead of nine. With half
 * an hour of break 9.5 are paid: 1.5, 7 and 1.
 */
const saturdayNight = { date: '2026-10-24', starts_at: '2026-10-24 22:00:00', ends_at: '2026-10-25 07:00:00' }

/**
 * The default shift runs from 18:00 to 02:00 with half an hour of break, so 7.5 hours are paid.
 * Surcharges that aren't cumulative don't add up: night and Saturday both make 15 into 22.5, and
 * together they still pay 22.5. A cumulative Saturday adds its own 7.5 to the night's, so 30, and
 * not 22.5 x 1.5 = 33.75. Rounding comes in two places: 10.03 x 1.5 = 15.045 becomes a rate of
 * 15.05, and 15.05 x 7.5 = 112.875 becomes an amount of 112.88.
 */
const pays: [name: string, input: Partial<WorkerRateInput>, periods: string[], total: number][] = [
  ['no surcharges', {}, ['18:00 15 x 7.5 = 112.5'], 112.5],
  [
    'evening, then Saturday; the break is taken from the lowest rate',
    { resources: withRules(evening, night, saturday) },
    ['18:00 15 x 1.5 = 22.5', '20:00 18.75 x 4 = 75', '00:00 22.5 x 2 = 45'],
    142.5,
  ],
  [
    'cumulative surcharges are each of the base rate',
    { resources: withRules(evening, night, { ...saturday, is_cumulative: true }) },
    ['18:00 15 x 1.5 = 22.5', '20:00 18.75 x 4 = 75', '00:00 30 x 2 = 60'],
    157.5,
  ],
  [
    'on call with one call in the night',
    { shift: onCallShift, resources: withRules(standby) },
    ['22:00 3 x 4 = 12', '02:00 15 x 1 = 15', '03:00 3 x 4 = 12'],
    39,
  ],
  [
    'the break of an on-call shift goes by the rate when called, so to the first period',
    { shift: { ...onCallShift, hours_breaktime: 1 }, resources: withRules(standby) },
    ['22:00 3 x 3 = 9', '02:00 15 x 1 = 15', '03:00 3 x 4 = 12'],
    36,
  ],
  [
    'a surcharge of 0% pays only its amount',
    {
      shift: { ...onCallShift, on_call_active_periods: [] },
      resources: withRules({ ...standby, on_call_percentage: 0, on_call_amount: 4 }),
    },
    ['22:00 4 x 9 = 36'],
    36,
  ],
  [
    'the night that summer time ends has an hour more',
    { shift: buildShift(saturdayNight), resources: withRules(night) },
    ['22:00 15 x 1.5 = 22.5', '00:00 22.5 x 7 = 157.5', '06:00 15 x 1 = 15'],
    195,
  ],
  [
    'Christmas begins at midnight',
    {
      shift: buildShift({
        date: '2026-12-24',
        starts_at: '2026-12-24 20:00:00',
        ends_at: '2026-12-25 04:00:00',
      }),
      resources: buildResources({
        salaryHouses: [buildSalaryHouse([evening, night], { holiday_surcharges: [christmas] })],
      }),
    },
    ['20:00 18.75 x 3.5 = 65.63', '00:00 30 x 4 = 120'],
    185.63,
  ],
  [
    'an additional rate takes the place of the base rate',
    {
      resources: buildResources({
        workerRateAgreements: [
          buildWorkerAgreement({ type: 'Fixed', fixed_rate: 15, fixed_additional_rates: { late: 21 } }),
        ],
        salaryHouses: [buildSalaryHouse([{ ...evening, percentage: null, additional_rate_key: 'late' }])],
      }),
    },
    ['18:00 15 x 1.5 = 22.5', '20:00 21 x 4 = 84', '00:00 15 x 2 = 30'],
    136.5,
  ],
  [
    'half a cent counts up',
    {
      resources: buildResources({
        workerRateAgreements: [buildWorkerAgreement({ type: 'Fixed', fixed_rate: 10.03 })],
        salaryHouses: [buildSalaryHouse([{ ...saturday, is_global: true }])],
      }),
    },
    ['18:00 15.05 x 7.5 = 112.88'],
    112.88,
  ],
]

test.each(pays)('pays %s', (_, input, periods, total) => {
  const { effectiveRates } = calculate(input)
  const amounts = getPeriodAmounts(effectiveRates).map(({ withoutVat }) => withoutVat)
  // Amounts are matched to periods by index, so `getPeriodAmounts` has to give one for each
  // period, in the same order.
  expect(effectiveRates.map((period, index) => describePay(period, amounts[index]))).toEqual(periods)
  // This adds up amounts that are already in cents, as in 65.63 + 120 = 185.63. Six decimals leave
  // room for floating point errors but not for a missing cent.
  expect(amounts.reduce((sum, amount) => sum + amount, 0)).toBeCloseTo(total, 6)
})

// The order of the rules counts: the bonus of 110% comes after standby and so works on both of its
// rates, 15 x 1.1 = 16.5 when called and 3 x 1.1 = 3.3 when not. If it added 10% of the base rate
// instead, an hour without a call would pay 3 + 1.5 = 4.5.
test('a surcharge after an on-call one counts over each of its rates', () => {
  const bonus = buildSurcharge({ key: 'bonus', is_global: true, is_cumulative: true, percentage: 110 })
  // The first period ends when the call begins at 02:00, so the rate in use is the one for not
  // being called.
  const [first] = calculate({ shift: onCallShift, resources: withRules(standby, bonus) }).effectiveRates
  expect(first?.onCall).toMatchObject({
    used: 'notCalled',
    called: { withoutVat: 16.5 },
    notCalled: { withoutVat: 3.3 },
  })
  expect(first?.rate.withoutVat).toBe(3.3)
})

/**
 * The rows are picked to catch a wrong lookup. Scale b has no steps, so its row for step 3 at 99
 * has to be passed over for the one without a step at 16. Scale a has no row for step 4 and pays 0
 * at step 5, and both count as having no rate. The 14.123 of step 3 shows where rounding to cents
 * happens.
 */
const scaleHouse = buildSalaryHouse([], {
  id: 3,
  rate_type: 'Scales',
  scales: [
    { key: 'a', title: 'A', has_steps: true },
    { key: 'b', title: 'B', has_steps: false },
  ],
  versions: [
    {
      breaktime_algorithm: 'LowestRate',
      surcharges: [],
      rates: [
        { scale_key: 'a', scale_step: 2, hourly_rate: 13.5 },
        { scale_key: 'a', scale_step: 3, hourly_rate: 14.123 },
        { scale_key: 'a', scale_step: 5, hourly_rate: 0 },
        { scale_key: 'b', scale_step: 3, hourly_rate: 99 },
        { scale_key: 'b', scale_step: null, hourly_rate: 16 },
      ],
    },
  ],
})
/**
 * Without a step the agreement has `scale_step` undefined, which has to match the null in the row
 * of scale b. The keys `c` and an empty one are passed in to make the lookup fail.
 */
const onScale = (scale_key: string, scale_step?: number) =>
  buildResources({
    salaryHouses: [scaleHouse],
    workerRateAgreements: [
      buildWorkerAgreement({ type: 'SalaryHouse', salary_house_id: 3, scale_key, scale_step }),
    ],
  })

/**
 * A rate in this setting goes before that of the worker's agreement, except for type `None`, which
 * leaves the agreement its turn.
 */
const placementWith = (rate: NonNullable<Placement['settings']['rate_agreement_for_worker']>) => ({
  settings: { rate_agreement_for_worker: rate },
})

const dayTypes = { id: 4, title: 'Care', sort_order: 1 }
const dayType = { id: 8, shift_type_set_id: 4, key: 'day', code: 'D', title: 'Day' }
/**
 * The rate is found in two steps: `shift_type_id` 8 on the shift leads to the shift type with key
 * `day` in set 4, and that key leads to 17 in the agreement. A shift without a shift type fails at
 * the first step.
 */
const byShiftType = buildResources({
  shiftTypeSets: [dayTypes],
  shiftTypes: [
    { ...dayType, shift_attributes: { start_time: '08:00', end_time: '16:00', minutes_breaktime: 30 } },
  ],
  workerRateAgreements: [
    buildWorkerAgreement({
      type: 'ShiftTypeSet',
      shift_type_set_id: 4,
      shift_type_rates: { day: { rate: 17, additional_rates: {} } },
    }),
  ],
})
/**
 * The entry for `day` is still there, but its rate is null. That makes the calculation fail, while
 * a null `fixed_rate` counts as 0. The agreements are copied, so `byShiftType` keeps its 17.
 */
const clearedByShiftType = {
  ...byShiftType,
  workerRateAgreements: byShiftType.workerRateAgreements.map((agreement) => ({
    ...agreement,
    rate: { ...agreement.rate, shift_type_rates: { day: { rate: null, additional_rates: {} } } },
  })),
}
/**
 * The version and its rate agreement have different VAT rates: `chooseRateAgreement` puts the
 * version's over the other, so `Low` is what has to come out.
 */
const fixedHouse = buildSalaryHouse([], {
  rate_type: 'Fixed',
  versions: [
    {
      breaktime_algorithm: 'LowestRate',
      rates: [],
      surcharges: [],
      vat_rate: 'Low',
      rate_agreement: { type: 'Fixed', fixed_rate: 16, vat_rate: 'High' },
    },
  ],
})
/**
 * With this flow the rate comes from `worker_rate` on the shift, even when nobody is booked yet,
 * and no rate agreement is chosen.
 */
const atCreation: FlowConfiguration = {
  id: 1,
  title: 'Ready',
  is_system_configuration: false,
  sort_order: 1,
  settings: { momentOfRateCalculation: 'ShiftCreation' },
}

/**
 * Pays 20 for the same scale and step that give 14.123 in `scaleHouse`, and has an evening
 * surcharge where that house has none. So both the base rate and the number of different rates
 * tell which house was used.
 */
const betterHouse = buildSalaryHouse([evening], {
  ...{ id: 9, rate_type: 'Scales', scales: scaleHouse.scales },
  versions: [
    {
      breaktime_algorithm: 'LowestRate',
      surcharges: [evening],
      rates: [{ scale_key: 'a', scale_step: 3, hourly_rate: 20 }],
    },
  ],
})
const onBetterScale = placementWith({
  ...{ type: 'SalaryHouse', salary_house_id: 9, scale_key: 'a', scale_step: 3 },
})
/**
 * Only the houses are replaced; the agreements of the given resources stay, and may point to house
 * 3 while a placement points to house 9.
 */
const withBetterHouse = (resources: WorkerRateInput['resources']) => ({
  ...resources,
  salaryHouses: [scaleHouse, betterHouse],
})

/**
 * What is expected is only part of the result, as `toMatchObject` ignores other fields; of an
 * array it does check the length. So `[{}, { rate: { withoutVat: 25 } }, {}]` asks for three
 * periods and looks at the middle one, where 20 plus 25% is 25. The high VAT rate makes 15 into
 * 18.15. A null `fixed_rate` ends up as 0 because `calculateWorkerRate` stops only at a base rate
 * that is undefined.
 */
const sources: [name: string, input: Partial<WorkerRateInput>, expected: object][] = [
  [
    'a fixed agreement',
    {
      resources: buildResources({
        workerRateAgreements: [buildWorkerAgreement({ type: 'Fixed', fixed_rate: 15, vat_rate: 'High' })],
      }),
    },
    {
      baseRate: 15,
      rate: { withoutVat: 15, withVat: 18.15 },
      rateAgreement: { source: 'WorkerRateAgreement' },
    },
  ],
  [
    'a placement, while the payout method is still that of the agreement',
    { placement: placementWith({ type: 'Fixed', fixed_rate: 17.5 }) },
    { baseRate: 17.5, vatRate: 'None', rateAgreement: { source: 'Placement' }, payoutMethod },
  ],
  ['a placement without a rate of its own', { placement: placementWith({ type: 'None' }) }, { baseRate: 15 }],
  [
    'the salary house that a placement names, with its surcharges',
    { placement: onBetterScale, resources: withBetterHouse(onScale('a', 3)) },
    { baseRate: 20, salaryHouse: { id: 9 }, effectiveRates: [{}, { rate: { withoutVat: 25 } }, {}] },
  ],
  [
    'that house beside a fixed agreement too',
    { placement: onBetterScale, resources: withBetterHouse(buildResources()) },
    { baseRate: 20, salaryHouse: { id: 9 } },
  ],
  [
    'a scale of a salary house whose alternative conditions were all removed',
    {
      resources: {
        ...onScale('a', 3),
        salaryHouses: [{ ...scaleHouse, shift_filter: { logic: 'Or', q: [] } }],
      },
    },
    { baseRate: 14.12 },
  ],
  [
    'the salary house, when the agreement leaves it the rate',
    {
      resources: buildResources({
        workerRateAgreements: [buildWorkerAgreement({ type: 'Empty' })],
        salaryHouses: [fixedHouse],
      }),
    },
    { baseRate: 16, vatRate: 'Low', rateAgreement: { source: 'SalaryHouse' } },
  ],
  [
    'the salary house, when the agreement has no rate',
    {
      resources: buildResources({
        workerRateAgreements: [buildWorkerAgreement({ type: 'None' })],
        salaryHouses: [fixedHouse],
      }),
    },
    { baseRate: 16 },
  ],
  [
    'the salary house, without a worker',
    { worker: null, resources: buildResources({ salaryHouses: [fixedHouse] }) },
    { baseRate: 16, workerRateAgreement: undefined },
  ],
  [
    'a scale and step, of which only the line keeps more than cents',
    { resources: onScale('a', 3) },
    { baseRate: 14.12, components: [{ rate: { withoutVat: 14.123 } }] },
  ],
  ['a scale without steps', { resources: onScale('b') }, { baseRate: 16 }],
  ['the shift type', { shift: buildShift({ shift_type_id: 8 }), resources: byShiftType }, { baseRate: 17 }],
  [
    'a cleared fixed rate, which counts as 0',
    {
      resources: buildResources({
        workerRateAgreements: [buildWorkerAgreement({ type: 'Fixed', fixed_rate: null })],
      }),
    },
    { baseRate: 0 },
  ],
  [
    'the shift, when rates are set at its creation',
    { shift: buildShift({ flow_configuration: atCreation, worker_rate: 18, worker_vat_rate: 'Low' }) },
    { baseRate: 18, vatRate: 'Low', workerRateAgreement: undefined, rateAgreement: undefined },
  ],
  [
    'the shift, when it is booked; its agreement sets the VAT',
    { shift: buildShift({ worker_rate: 19, worker_rate_agreement_id: 1 }), shiftIsAlreadyBooked: true },
    { baseRate: 19, vatRate: 'None', workerRateAgreement: { id: 1 } },
  ],
]

// The second number counts the different hourly rates: house 9 has the evening surcharge, which
// gives 20 and 25, and house 3 has none, which leaves 20. The placement names house 9 in both
// rows, so the second one shows that the house stored on the shift goes first.
test.each([
  [9, 2],
  [3, 1],
])('a shift that was booked at house %d keeps its surcharges', (salary_house_id, rates) => {
  const { effectiveRates } = calculate({
    shift: buildShift({ worker_rate: 20, worker_rate_agreement_id: 1, salary_house_id }),
    shiftIsAlreadyBooked: true,
    placement: onBetterScale,
    resources: withBetterHouse(onScale('a', 3)),
  })
  expect(new Set(effectiveRates.map(({ rate }) => rate.withoutVat)).size).toBe(rates)
})

const onBetterScaleByAgreement = buildWorkerAgreement({
  ...{ type: 'SalaryHouse', salary_house_id: 9, scale_key: 'a', scale_step: 3 },
})

test.each([
  ['agreement', { resources: buildResources({ workerRateAgreements: [onBetterScaleByAgreement] }) }],
  ['placement', { placement: onBetterScale, resources: buildResources() }],
])('a shift that was booked without surcharges gets none when its %s becomes a scale', (_, terms) => {
  // `resources` has to come after the spread, or the case's own would win and house 9 would be
  // missing. The null in `salary_house_id` matters too: `findTerms` takes it, on a booked shift,
  // to mean that no scale was involved, and then skips the house of the agreement. With undefined
  // it would not.
  const { effectiveRates } = calculate({
    ...terms,
    shift: buildShift({ worker_rate: 20, worker_rate_agreement_id: 1, salary_house_id: null }),
    shiftIsAlreadyBooked: true,
    resources: withBetterHouse(terms.resources),
  })
  // One period at the stored 20; the evening surcharge of house 9 would have split the shift and
  // paid 25 in the evening.
  expect(effectiveRates.map(({ rate }) => rate.withoutVat)).toEqual([20])
})

// The last column is the id of the expected payout method. The relation on the shift goes before
// those of its flow, as the last row shows, where the flow says `SelfEmployed` and method 1 is
// still used.
test.each([
  ['Salaried', [], 1],
  ['SelfEmployed', [], 2],
  // of an imported shift only its flow says it
  [null, ['SelfEmployed'], 2],
  ['Salaried', ['SelfEmployed'], 1],
] as const)('a rate that was set for %s, or else %j, is paid out that way', (labor_relation, ofFlow, id) => {
  const settings = { ...atCreation.settings, allowedLaborRelations: [...ofFlow] }
  const payoutMethods = [payoutMethod, { ...payoutMethod, id: 2, labor_relation: 'SelfEmployed' as const }]
  // The type has to be `Empty`: for a rate set at creation `findAgreement` leaves out the
  // agreements that have a rate. There is one agreement per method, so the choice between them
  // decides how the worker is paid.
  const workerRateAgreements = payoutMethods.map((payout_method) =>
    buildWorkerAgreement({ type: 'Empty' }, { payout_method_id: payout_method.id, payout_method }),
  )
  const pay = calculate({
    shift: buildShift({
      flow_configuration: { ...atCreation, settings },
      ...{ worker_rate: 25, labor_relation },
    }),
    resources: buildResources({ payoutMethods, workerRateAgreements }),
  })
  expect(pay.payoutMethod.id).toBe(id)
})

// The shift holds what was booked: house 1, payout method 1 and no VAT. Its agreement now says
// house 2, method 2 and high VAT, so any value that is read from the agreement instead shows up as
// a difference.
test('a booked shift is paid as it was booked, whatever its agreement becomes', () => {
  const otherMethod = { ...payoutMethod, id: 2, labor_relation: 'SelfEmployed' as const }
  const shift = { worker_rate: 20, worker_vat_rate: 'None', salary_house_id: 1, payout_method_id: 1 } as const
  const rate = { type: 'SalaryHouse', salary_house_id: 2, scale_key: 'a', vat_rate: 'High' } as const
  const pay = calculate({
    shift: buildShift({ ...shift, worker_rate_agreement_id: 1 }),
    shiftIsAlreadyBooked: true,
    resources: buildResources({
      payoutMethods: [payoutMethod, otherMethod],
      salaryHouses: [buildSalaryHouse([evening]), buildSalaryHouse([], { id: 2, rate_type: 'Scales' })],
      workerRateAgreements: [buildWorkerAgreement(rate, { payout_method_id: 2, payout_method: otherMethod })],
    }),
  })
  expect(pay).toMatchObject({ vatRate: 'None', payoutMethod: { id: 1 }, salaryHouse: { id: 1 } })
  // Without VAT the amounts stay 20 and 25, where the high rate would make 24.2 of the first. The
  // 25 in the middle also shows that the evening surcharge of house 1 still counts.
  expect(pay.effectiveRates.map((period) => period.rate.withVat)).toEqual([20, 25, 20])
})

// Neither the agreement nor the shift names a VAT rate here, so it follows from the payout method.
// `High` is the default that `calculate` passes in for the tenant.
test.each<[Partial<PayoutMethod>, VatRate]>([
  [{ labor_relation: 'Salaried' }, 'None'],
  [{ labor_relation: 'SelfEmployed' }, 'High'],
  [{ labor_relation: 'Salaried', tenant_is_cashier: true, vat_rate_for_client: 'High' }, 'None'],
  // clients are billed at the rate of the worker's hours
  [{ labor_relation: 'Salaried', tenant_is_cashier: true }, 'High'],
])('where no VAT was agreed, hours paid by %j have %s', (fields, vatRate) => {
  const payout_method = { ...payoutMethod, ...fields }
  const agreement = buildWorkerAgreement({ type: 'Fixed', fixed_rate: 15 }, { payout_method })
  const resources = buildResources({ workerRateAgreements: [agreement], payoutMethods: [payout_method] })
  expect(calculate({ resources }).vatRate).toBe(vatRate)
  // A booked shift goes through `readStoredPay` and an open one through `readAgreedPay`; both have
  // to fall back on the same usual VAT rate.
  const shift = buildShift({ worker_rate: 15, payout_method_id: 1 })
  expect(calculate({ resources, shift, shiftIsAlreadyBooked: true }).vatRate).toBe(vatRate)
})

test.each(sources)('reads the rate from %s', (_, input, expected) => {
  expect(calculate(input)).toMatchObject(expected)
})

// Only `starts_at` moves to 7 March, a day after the version ends, while `date` is left as the
// builder sets it. The version has to be found by the day that the shift belongs to; then the
// night surcharge makes 20 into 30 for the one period that is left.
test('a night that was begun past midnight keeps its surcharges when the last version ends with its day', () => {
  const versions = [{ valid_through: '2026-03-06', surcharges: [night] }]
  const pay = calculate({
    resources: buildResources({ salaryHouses: [buildSalaryHouse([], { versions })] }),
    shift: buildShift({
      starts_at: '2026-03-07 00:00:00',
      ...{ worker_rate: 20, worker_rate_agreement_id: 1, salary_house_id: 1 },
    }),
    shiftIsAlreadyBooked: true,
  })
  expect(pay.effectiveRates.map(({ rate }) => rate.withoutVat)).toEqual([30])
})

/**
 * The only version ends with 2025, before the shifts in these tests, so the house is found but has
 * no version to go by.
 */
const withEndedHouse = buildResources({
  salaryHouses: [buildSalaryHouse([], { versions: [{ valid_through: '2025-12-31', surcharges: [night] }] })],
})

/**
 * For `worker_rate` undefined and null differ. Undefined means that it was never set, which fails
 * before anything else is looked up. Null on a booked shift gives `MissingRateInformation`, but on
 * an open shift with rates set at creation it is again `WorkerRateWasNotSetAtShiftCreation`. Cases
 * about the payout method need two methods, because a single one is used without asking. `slice(0,
 * 1)` keeps the base component, so that the missing surcharge component is what fails.
 */
const failures: [reason: string, input: Partial<WorkerRateInput>][] = [
  ['WorkerRateWasNotSetAtShiftCreation', { shiftIsAlreadyBooked: true }],
  [
    'WorkerRateWasNotSetAtShiftCreation',
    { shift: buildShift({ flow_configuration: atCreation, worker_rate: null }) },
  ],
  ['MissingRateInformation', { shiftIsAlreadyBooked: true, shift: buildShift({ worker_rate: null }) }],
  ['MissingRateInformation', { resources: buildResources({ workerRateAgreements: [] }) }],
  // the form hides the rate that was filled in before
  [
    'MissingRateInformation',
    {
      worker: null,
      resources: buildResources({ salaryHouses: [{ ...fixedHouse, rate_type: 'OnlySurcharges' }] }),
    },
  ],
  ['NoSalaryBaseComponent', { resources: buildResources({ costComponents: [] }) }],
  [
    'NoSalarySurchargeComponent',
    { resources: buildResources({ costComponents: buildResources().costComponents.slice(0, 1) }) },
  ],
  [
    'CouldNotDeterminePayoutMethod',
    {
      worker: null,
      placement: placementWith({ type: 'Fixed', fixed_rate: 20 }),
      resources: buildResources({ payoutMethods: [payoutMethod, { ...payoutMethod, id: 2 }] }),
    },
  ],
  [
    'NoAgreementForShiftRate',
    {
      shift: buildShift({ flow_configuration: atCreation, worker_rate: 18 }),
      resources: buildResources({ payoutMethods: [payoutMethod, { ...payoutMethod, id: 2 }] }),
    },
  ],
  ['NoRateForScaleInSalaryHouse', { resources: onScale('a', 4) }],
  ['NoRateForScaleInSalaryHouse', { resources: onScale('a', 5) }],
  ['ScaleKeyNotFoundInSalaryHouse', { resources: onScale('c') }],
  ['NoSalaryHouseVersionForShift', { resources: withEndedHouse }],
  [
    'NoSalaryHouseVersionForShift',
    {
      shift: buildShift({ worker_rate: 19, worker_rate_agreement_id: 1, salary_house_id: 1 }),
      shiftIsAlreadyBooked: true,
      resources: withEndedHouse,
    },
  ],
  ['NoScaleKeyInRateAgreement', { resources: onScale('') }],
  ['ShiftHasNoShiftType', { resources: byShiftType }],
  [
    'NoRateForShiftTypeInRateAgreement',
    { shift: buildShift({ shift_type_id: 8 }), resources: clearedByShiftType },
  ],
]

test.each(failures)('fails with %s', (reason, input) => {
  // The call is wrapped in a function because `toThrow` has to run it to catch the error. The
  // check is on `code`, which has the target before the reason, and leaves the wording of the
  // message free.
  expect(() => calculate(input)).toThrow(expect.objectContaining({ code: `WorkerRate:${reason}` }))
})
