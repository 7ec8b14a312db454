/*
 * Checks how declared lines become columns, unit prices, cells and totals, and which displays each
 * type of user is offered. `declare` turns short line descriptions into full declarations, which
 * then go through the real column builder before any amount is read. Lines refer to each other by
 * a number that follows from their position, so inserting one shifts the `on` of those after it.
 */
import { expect, test } from 'vitest'
import { buildResources } from '@/domain/rates/fixtures'
import type { CostComponentType, VatRate } from '@/domain/records/enumKeys'
import type { Declaration, DeclarationComponent } from '@/domain/records/shifts'
import {
  getCostCell,
  getUnitAmount,
  listDeclarationCostColumns,
  type MediationDisplay,
  sumCostCells,
} from './costColumns'
import { listMediationDisplays } from './mediationDisplay'

const { costComponents } = buildResources()

/**
 * The amount isn't given but worked out by `declare`, rounded to cents: 7.75 × 15.33 = 118.8075
 * becomes 118.81.
 */
interface Line {
  type: CostComponentType
  /**
   * Negative in a correction that takes hours back.
   */
  quantity: number
  price: number
  /** Of the client. */
  vat?: VatRate
  /** What it is charged on: the number of a line before it. */
  on?: number
}

/** Declarations with these lines, which are numbered through. */
function declare(...declared: Line[][]): Declaration[] {
  // Counts on across declarations: after two lines in the first, the second starts at 3, which is
  // why its margin is charged on 3.
  let id = 0
  return declared.map((lines, index) => ({
    id: index + 1,
    shift_id: 1,
    worker_id: 1,
    client_id: 1,
    is_correction: index > 0,
    is_disputed: false,
    shift_attributes: {
      starts_at: '2026-03-04 08:00:00',
      ends_at: '2026-03-04 16:00:00',
      hours_breaktime: 0,
      on_call_active_periods: [],
      is_cancelled: false,
    },
    components: lines.map(
      ({ type, quantity, price, vat = 'High', on }): DeclarationComponent => ({
        id: ++id,
        declaration_id: index + 1,
        cost_component_id: costComponents.find((component) => component.type === type)?.id ?? 0,
        quantity,
        amount_per_unit: price,
        amount: Math.round(quantity * price * 100) / 100,
        vat_rate: 'None',
        vat_rate_for_client: vat,
        payable_by: 'Client',
        invoiceable_by: 'Tenant',
        payable_to_worker: true,
        mediation_for_declaration_component_id: on,
      }),
    ),
  }))
}

/**
 * Without `vat` the field is undefined, so the default 'High' in `declare` applies.
 */
const hours = (quantity: number, price: number, vat?: VatRate): Line => ({
  type: 'SalaryBase',
  quantity,
  price,
  vat,
})
/**
 * Takes no VAT rate, so a fee falls under 'High' even when the hours below it are exempt.
 */
const margin = (quantity: number, price: number, on: number): Line => ({
  type: 'MediationAmount',
  quantity,
  price,
  on,
})

const corrected = declare([hours(8, 15), margin(8, 5, 1)], [hours(-0.5, 15), margin(-0.5, 5, 3)])
/**
 * VAT falls on the fee alone: 120 + 40 × 1.21 = 168.40, and 15 + 5 × 1.21 = 21.05 a unit.
 */
const exempt = declare([hours(8, 15, 'Exempt'), margin(8, 5, 1)])
/**
 * The unit price stays 20, since it is taken from the first line with a quantity, which does have
 * a fee.
 */
const uncharged = declare([hours(8, 15), margin(8, 5, 1)], [hours(-0.5, 15)])
/**
 * Lines are rounded before VAT is added: (118.81 + 31.85) × 1.21 = 182.2986, shown as 182.30.
 */
const odd = declare([hours(7.75, 15.33), margin(7.75, 4.11, 1)], [hours(0.25, 15.33), margin(0.25, 4.11, 3)])
/**
 * The first line can't give the unit price, as its fee would be divided by zero hours. The second
 * does: 15 + 5 × 8 / 8 = 20.
 */
const withoutHours = declare([hours(0, 15), margin(0, 5, 1)], [hours(8, 15), margin(8, 5, 3)])
/**
 * No line has number 99, so the fee becomes a column of its own instead of disappearing.
 */
const feesOnly = declare([margin(8, 5, 99)])

test.each<
  [title: string, Declaration[], MediationDisplay, perUnit: number, amounts: number[], total: number]
>([
  ['the pay after a correction', corrected, 'WorkerRateOnly', 15, [120, -7.5], 112.5],
  ['pay and fee together', corrected, 'CombinedExcludingVat', 20, [160, -10], 150],
  ['pay and fee with VAT', corrected, 'CombinedIncludingVat', 24.2, [193.6, -12.1], 181.5],
  ['VAT on the fee only', exempt, 'CombinedIncludingVat', 21.05, [168.4], 168.4],
  ['a correction without a fee', uncharged, 'CombinedExcludingVat', 20, [160, -7.5], 152.5],
  ['whole cents a line', odd, 'WorkerRateOnly', 15.33, [118.81, 3.83], 122.64],
  ['whole cents with VAT', odd, 'CombinedIncludingVat', 23.5224, [182.3, 5.88], 188.18],
  ['no hours at first', withoutHours, 'CombinedExcludingVat', 20, [0, 160], 160],
  ['a fee on what the user may not see', feesOnly, 'CombinedExcludingVat', 5, [40], 40],
])('%s', (_title, declarations, display, perUnit, amounts, total) => {
  const [column, ...others] = listDeclarationCostColumns(declarations, costComponents)
  if (!column) throw new Error('No column')
  const cells = declarations.map(({ id }) => getCostCell(column, display, id))
  // Lines at the same price must share one column, whichever declaration they come from.
  expect(others).toEqual([])
  expect(getUnitAmount(column, display)).toBeCloseTo(perUnit, 6)
  expect(cells.map((cell) => cell?.amount)).toEqual(amounts)
  // `sumCostCells` doesn't round, so the total is compared with a tolerance, unlike the cells
  // above.
  expect(sumCostCells(cells)?.amount).toBeCloseTo(total, 6)
})

test('each price has a column, the lowest first, with its fees from high to low', () => {
  // Numbered 1 to 3 in the first declaration and 4 to 7 in the second, so the margins there are
  // charged on 4 and 6.
  const declarations = declare(
    [hours(4, 18), margin(4, 5, 1), { ...margin(4, 1, 1), type: 'CostsAmount' }],
    [hours(2, 15), margin(2, 6, 4), hours(1, 18), margin(1, 5, 6)],
  )
  const columns = listDeclarationCostColumns(declarations, costComponents)
  // For each fee its unit price, followed by its amount in either declaration.
  const fees = columns.map(({ mediation }) =>
    mediation.map((lines) => [
      lines.amountPerUnit.withoutVat,
      ...declarations.map(({ id }) => getCostCell(lines, 'Separate', id)?.amount),
    ]),
  )
  expect(columns.map(({ amountPerUnit }) => amountPerUnit.withoutVat)).toEqual([15, 18])
  // Undefined rather than zero: the first declaration has no hours at 15.
  expect(getCostCell(columns[0]!, 'Separate', 1)).toBeUndefined()
  expect(fees).toEqual([
    [[6, undefined, 12]],
    [
      [5, 20, 5],
      [1, 4, undefined],
    ],
  ])
})

// The exempt case offers 'Separate' although the formula hides the fee, because pay and fee differ
// in VAT rate.
test.each([
  ['Worker', corrected, true, ['WorkerRateOnly']],
  ['Client', corrected, false, ['CombinedExcludingVat', 'CombinedIncludingVat']],
  ['Client', corrected, true, ['CombinedExcludingVat', 'CombinedIncludingVat', 'Separate']],
  ['Client', exempt, false, ['CombinedExcludingVat', 'CombinedIncludingVat', 'Separate']],
  ['Staff', corrected, false, ['WorkerRateOnly', 'CombinedExcludingVat', 'CombinedIncludingVat', 'Separate']],
] as const)('what a %s user can see apart', (userType, declarations, isMediationVisible, displays) => {
  const columns = listDeclarationCostColumns(declarations, costComponents)
  const input = { columns, userType, isMediationVisible, clientRateIncludesVat: false }
  expect(listMediationDisplays(input)).toEqual(displays)
})
