/*
 * Checks that a shift with its expenses is priced into lines that come to the cent, and that
 * corrections add up to what a new declaration would. The helpers form a chain: a shift is given
 * rates, rates and expenses become lines, and lines get their ids as part of a declaration. Prices
 * are compared as short written strings, next to the sum that the worker is paid. A correction is
 * made from the wanted lines and those declared earlier, so declarations have to be built in
 * order.
 */
import { sumBy, uniq } from 'es-toolkit'
import { expect, test } from 'vitest'
import { getShiftAmounts } from '@/domain/rates/amounts'
import {
  buildClientAgreement,
  buildMarginFormula,
  buildResources,
  buildSalaryHouse,
  buildShift,
  buildSurcharge,
  buildWorkerAgreement,
  evening,
  formulaLine,
  night,
  payoutMethod,
  worker,
} from '@/domain/rates/fixtures'
import { roundToCents } from '@/domain/rates/money'
import { calculateShiftRates } from '@/domain/rates/shift/shiftRates'
import { sumVat } from '@/domain/rates/vat'
import type { CostComponent, ExpenseSettings, RateAgreement, SalaryHouse } from '@/domain/records/rates'
import type { DeclarationComponent, Shift } from '@/domain/records/shifts'
import { sumLineAmounts } from './declarationAmounts'
import {
  type DeclarationLine,
  type ExpenseToDeclare,
  listCorrectionLines,
  listDeclarationLines,
  placeDeclarationLines,
} from './declarationLines'

/**
 * Hours worked pay 150% and hours on call 40%. The night passes midnight, so a second surcharge
 * carries on from 00:00 on Saturday.
 */
const sleeping = buildSurcharge({
  ...{ key: 'sleeping', from_time: '22:00:00', until_time: '24:00:00', days_of_week: [5] },
  ...{ percentage: 150, on_call_percentage: 40 },
})
const sleepingOn = {
  ...sleeping,
  key: 'sleeping-on',
  from_time: '00:00:00',
  until_time: '07:00:00',
  days_of_week: [6],
}

const margin = ['SalaryBase', 'SalarySurcharge'] as const
const resources = buildResources({
  salaryHouses: [
    buildSalaryHouse([evening, night]),
    buildSalaryHouse([sleeping, sleepingOn], { id: 2, sort_order: 2 }),
  ],
  marginFormulas: [
    buildMarginFormula('WorkerRate', [
      ...margin.map((type) => formulaLine(type)),
      formulaLine('MediationPercentage', 10),
    ]),
  ],
  payoutMethods: [{ ...payoutMethod, tenant_is_cashier: true, vat_rate_for_client: 'High' }],
})
const { costComponents } = resources

const travel = costComponents.find(({ type }) => type === 'TravelExpenses')!

const expenseOf = (settings: ExpenseSettings, value: number): ExpenseToDeclare => {
  const cost_component: CostComponent = { ...travel, expense_settings: settings }
  return { value, expense: { cost_component_id: travel.id, cost_component, settings: {} } }
}

/** A night from Friday 22:00 to Saturday 07:00 at 15.13 an hour. */
const nightShift = buildShift({
  ...{ status: 'Booked', worker_id: worker.id, worker_rate: 15.13, worker_vat_rate: 'Exempt' },
  ...{ starts_at: '2026-03-06 22:00:00', ends_at: '2026-03-07 07:00:00', hours_breaktime: 0.5 },
  ...{ salary_house_id: 1, payout_method_id: 1, labor_relation: 'Salaried' },
})

/**
 * Prices the night shift anew, with the given fields in place of its own. Expense lines come after
 * those of the hours, so a test can slice off the first six to see them.
 */
const price = (fields: Partial<Shift> = {}, expenses: ExpenseToDeclare[] = []): DeclarationLine[] =>
  listDeclarationLines({
    rates: calculateShiftRates({
      ...{ shift: { ...nightShift, ...fields }, worker, shiftIsAlreadyBooked: true },
      ...{ defaultWorkerVatRate: 'High', resources },
    }),
    expenses,
    costComponents,
  })

const titles = new Map(costComponents.map(({ id, type }) => [id, type]))

/** "SalaryBase 8.5 × 15.13 = 128.61" */
const write = ({ cost_component_id, quantity, amount_per_unit, amount }: DeclarationLine): string =>
  `${titles.get(cost_component_id)} ${quantity} × ${amount_per_unit} = ${amount}`

/**
 * Rounds off floating-point noise, since the sums are compared exactly with toBe.
 */
const sumPay = (lines: readonly Pick<DeclarationLine, 'payable_to_worker' | 'amount'>[]): number =>
  Number(
    sumBy(
      lines.filter(({ payable_to_worker }) => payable_to_worker),
      ({ amount }) => amount,
    ).toFixed(6),
  )

/**
 * Base hours make one line, surcharges one for each price, and mediation one for each hourly
 * total: 2 + 6 + 0.5 = 8.5 hours. It is 10% of base and surcharge together, as in (15.13 + 3.78) ×
 * 10% = 1.89. The 0.5 is what the break leaves of the hour after 06:00, which has no surcharge.
 */
const nightLines = [
  // the break comes out of the hours that pay least
  'SalaryBase 8.5 × 15.13 = 128.61',
  'SalarySurcharge 2 × 3.78 = 7.56',
  'SalarySurcharge 6 × 7.57 = 45.42',
  'MediationPercentage 2 × 1.89 = 3.78',
  'MediationPercentage 6 × 2.27 = 13.62',
  // half a cent less, so that the lines come to what the whole shift costs
  'MediationPercentage 0.5 × 1.51 = 0.75',
]

/**
 * On call from 23:00, bar 45 minutes of work. That leaves 1 + 0.75 = 1.75 hours at 150% and 7.25
 * at 40%, for which the surcharge is negative: 15.13 × -0.6 = -9.08.
 */
const calledOnce = {
  ...{ salary_house_id: 2, on_call_shift_type: 'SleepAtLocation' as const, hours_breaktime: 0 },
  ...{ on_call_starts_at: '2026-03-06 23:00:00', on_call_ends_at: '2026-03-07 07:00:00' },
  on_call_active_periods: [{ starts_at: '2026-03-07 02:15:00', ends_at: '2026-03-07 03:00:00' }],
}

// Where the break takes the evening, base and surcharge together are 3.25 × 22.7 = 73.775, so
// 73.78; the surcharge is then 73.78 - 49.17 = 24.61, although 3.25 × 7.57 alone would round to
// 24.60. Travel time is priced by the minute: half of 15.13 over 60 is 0.126083. An expense of the
// type Amount has its value as the quantity, at a price of 1.
test.each<[name: string, lines: DeclarationLine[], written: string[], pay: number]>([
  ['a night with a break', price(), nightLines, 181.59],
  [
    'a wage that is even, with a surcharge that ends in half a cent',
    price({ worker_rate: 19.7, ends_at: '2026-03-07 06:00:00' }).slice(0, 3),
    ['SalaryBase 7.5 × 19.7 = 147.75', 'SalarySurcharge 1.5 × 4.93 = 7.4', 'SalarySurcharge 6 × 9.85 = 59.1'],
    214.25,
  ],
  [
    'a break of 50 minutes',
    price({ hours_breaktime: 50 / 60 }).slice(0, 1),
    ['SalaryBase 8.166667 × 15.13 = 123.56'],
    123.56,
  ],
  ['what someone works for nothing', price({ worker_rate: 0 }), ['SalaryBase 8.5 × 0 = 0'], 0],
  [
    'a break that takes all of the evening',
    price({ starts_at: '2026-03-06 23:30:00', ends_at: '2026-03-07 03:15:00' }),
    [
      'SalaryBase 3.25 × 15.13 = 49.17',
      'SalarySurcharge 3.25 × 7.57 = 24.61',
      // with the others 81.15, as was planned
      'MediationPercentage 3.25 × 2.27 = 7.37',
    ],
    73.78,
  ],
  [
    'a sleep-in shift with one call',
    price(calledOnce).filter(({ payable_to_worker }) => payable_to_worker),
    [
      'SalaryBase 9 × 15.13 = 136.17',
      'SalarySurcharge 1.75 × 7.57 = 13.25',
      'SalarySurcharge 7.25 × -9.08 = -65.83',
    ],
    83.59,
  ],
  [
    'kilometres, with mediation',
    price({}, [
      expenseOf({ expense_type: 'Units', amount_per_unit: 0.19, mediation_percentage: 10 }, 10),
    ]).slice(6),
    ['TravelExpenses 10 × 0.19 = 1.9', 'MediationAmount 10 × 0.019 = 0.19'],
    1.9,
  ],
  [
    'an amount, with mediation',
    price({}, [expenseOf({ expense_type: 'Amount', mediation_amount: 2.5 }, 12.35)]).slice(6),
    ['TravelExpenses 12.35 × 1 = 12.35', 'MediationAmount 1 × 2.5 = 2.5'],
    12.35,
  ],
  [
    'travel time at half the hourly rate',
    price({}, [expenseOf({ expense_type: 'Minutes', percentage_of_hourly_base_rate: 50 }, 45)]).slice(6),
    ['TravelExpenses 45 × 0.126083 = 5.67'],
    5.67,
  ],
])('%s is priced to the cent', (_, lines, written, pay) => {
  expect(lines.map(write)).toEqual(written)
  expect(sumPay(lines)).toBe(pay)
})

// The worker is paid out an expense that the client or the tenant pays, not one they pay
// themselves. What is charged on top gets no line when the tenant pays.
test.each([
  ['Client', ['12.35 by Client, paid out', '2.5 by Client']],
  // else the client is billed for it, or the worker gets what they owe
  ['Worker', ['12.35 by Worker', '2.5 by Worker']],
  ['Tenant', ['12.35 by Tenant, paid out']],
] as const)('who pays an expense pays what is charged on it: %s', (payable_by, written) => {
  const { value, expense } = expenseOf({ expense_type: 'Amount', mediation_amount: 2.5 }, 12.35)
  const cost_component = { ...travel, ...expense.cost_component, payable_by }
  const lines = price({}, [{ value, expense: { ...expense, cost_component } }]).slice(nightLines.length)
  expect(
    lines.map((line) => `${line.amount} by ${line.payable_by}${line.payable_to_worker ? ', paid out' : ''}`),
  ).toEqual(written)
})

/**
 * Evening hours count for 120% on the client's side, which gives 4 × 34 + 3.5 × 40.8 = 278.8 in
 * the last case below.
 */
const clientHouse = buildSalaryHouse([{ ...evening, percentage: 120 }], {
  ...{ id: 2, target: 'ClientRate' },
  versions: [{ breaktime_algorithm: 'Halfway', rates: [], surcharges: [{ ...evening, percentage: 120 }] }],
})

// Billed are the totals without and with VAT. The worker's part has the VAT rate None, so VAT
// falls on the agency's part alone: 282.67 - 255 = 27.67 over 131.77. With VAT in the rate, 255 is
// the second total instead of the first.
test.each<[name: string, rate: Partial<RateAgreement>, houses: SalaryHouse[], billed: [number, number]]>([
  // 7.5 hours, of which the worker gets 123.23 and the agency 131.77
  ['an agreed rate', { fixed_rate: 34 }, [], [255, 282.67]],
  ['an agreed rate with VAT in it', { fixed_rate: 34, vat_is_included: true }, [], [232.13, 255]],
  // 4 hours at 34.00 and 3.5 in the evening, when the worker has no break
  ['a rate of which the break is taken elsewhere', { fixed_rate: 34 }, [clientHouse], [278.8, 311.47]],
])('%s is billed to the cent', (_, rate, houses, billed) => {
  const ownResources = buildResources({
    workerRateAgreements: [buildWorkerAgreement({ type: 'Fixed', fixed_rate: 16.43, vat_rate: 'None' })],
    clientRateAgreements: [buildClientAgreement({ type: 'Fixed', ...rate })],
    marginFormulas: [buildMarginFormula('ClientRate', null)],
    salaryHouses: houses,
  })
  const rates = calculateShiftRates({
    ...{ shift: buildShift(), worker, defaultWorkerVatRate: 'High', resources: ownResources },
  })
  const lines = listDeclarationLines({ rates, expenses: [], costComponents })
  const total = sumLineAmounts(lines)
  const vat = sumVat(lines.map(({ amount, vat_rate }) => ({ amount, vatRate: vat_rate })))
  expect([total, roundToCents(total + vat)]).toEqual(billed)
  // What is worked out straight from the rates has to agree with the sum of the lines.
  const { clientShiftAmountWithoutVAT, clientShiftAmountWithVAT } = getShiftAmounts(rates)
  expect([clientShiftAmountWithoutVAT, clientShiftAmountWithVAT]).toEqual(billed)
})

/**
 * The first id follows the number of earlier lines, so those of successive declarations don't
 * collide. The declaration id is 2 for whatever comes later, a third declaration included.
 */
const declare = (lines: DeclarationLine[], earlier: DeclarationComponent[] = []): DeclarationComponent[] =>
  placeDeclarationLines(lines, {
    declarationId: earlier.length ? 2 : 1,
    firstId: earlier.length + 1,
    earlier,
  })

test('a correction holds the change only, and comes to what a new declaration would', () => {
  const journey = expenseOf({ expense_type: 'Units', amount_per_unit: 0.23 }, 42)
  const first = declare(price({}, [journey]))
  // Ends 80 minutes sooner, with 2 units less of travel.
  const shorter = price({ ends_at: '2026-03-07 05:40:00' }, [{ ...journey, value: 40 }])
  const correction = declare(listCorrectionLines(shorter, first), first)
  expect(sumPay([...first, ...correction])).toBe(sumPay(shorter))
  // Lines that stay the same are left out instead of standing there with a quantity of 0.
  expect(correction.map(({ quantity }) => quantity)).not.toContain(0)
  // mediation is charged on the hours that it is for, in whichever declaration they stand
  const ids = new Set(
    [...first, ...correction].filter(({ payable_to_worker }) => payable_to_worker).map(({ id }) => id),
  )
  const onTop = correction.filter(({ payable_to_worker }) => !payable_to_worker)
  expect(onTop.length).toBeGreaterThan(0)
  // A missing link is read as 0, which is no line's id as they start at 1, so it fails the check.
  expect(onTop.every(({ mediation_for_declaration_component_id: id }) => ids.has(id ?? 0))).toBe(true)

  // Once the correction is counted in, the same wanted lines leave nothing to correct.
  expect(listCorrectionLines(shorter, [...first, ...correction])).toEqual([])
  // Wanting no lines takes back whatever was declared, the correction included.
  const takenBack = declare(listCorrectionLines([], [...first, ...correction]), [...first, ...correction])
  expect(sumPay([...first, ...correction, ...takenBack])).toBe(0)
})

test('a correction goes to who was billed, with the VAT that it had; work that is declared anew has its own', () => {
  const first = declare(price({}, []))
  const settings = { vat_rate_for_client: 'Exempt', payable_by: 'Tenant' } as const
  // These lines ask for another payer and another VAT rate than were declared first.
  const shorter = price({ ends_at: '2026-03-07 05:40:00' }, []).map((line) => ({ ...line, ...settings }))
  const listTerms = (lines: DeclarationLine[]) =>
    uniq(lines.map((line) => `${line.payable_by} ${line.vat_rate_for_client}`))
  expect(listTerms(listCorrectionLines(shorter, first))).toEqual(['Client High'])
  // The first declaration is taken back in full, so nothing is left whose terms would have to be
  // kept.
  const all = [...first, ...declare(listCorrectionLines([], first), first)]
  expect(listTerms(listCorrectionLines(shorter, all))).toEqual(['Tenant Exempt'])
})
