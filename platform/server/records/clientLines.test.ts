/*
 * Stores declarations on a test platform and checks what a signed-in client contact reads back,
 * with the margin worked into the price of the hours. Costs are set up anew before each test, then
 * declare writes one shift with its declarations, and read fetches them with the client's token.
 * The expected lines follow from writeLines and createClientLines, and sumTables checks that
 * joining lines leaves the totals with and without VAT as they were. The last tests cover contacts
 * without rates and filters on hidden prices.
 */
import { sumBy } from 'es-toolkit'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { getCostCell, listDeclarationCostColumns } from '@/blocks/declarations/table/costColumns'
import type { VatRate } from '@/domain/records/enumKeys'
import type { Declaration, DeclarationComponent } from '@/domain/records/shifts'
import { plainShift, shiftOn, startTestPlatform } from '../../testPlatform'

/**
 * A line's on is the id of the line that it adds margin to, and vat is the rate for the client,
 * High unless given.
 */
type Line = [cost: keyof typeof costs, quantity: number, price: number, on?: number, vat?: VatRate]

/**
 * These ids must match the order in which beforeEach inserts the cost components, since database
 * ids follow that order: SalaryBase gets 1, Expenses gets 6. The keys also serve as names when
 * lines are written out, by id minus one.
 */
const costs = { wage: 1, surcharge: 2, fee: 3, costs: 4, travel: 5, parking: 6 }

let platform: Awaited<ReturnType<typeof startTestPlatform>>
let token: string

beforeEach(async () => {
  platform = await startTestPlatform()
  const database = platform.databases[0]!
  const types = ['SalaryBase', 'SalarySurcharge', 'MediationAmount', 'CostsPercentage'] as const
  const add = (type: (typeof types)[number] | 'TravelExpenses' | 'Expenses', expense_settings = {}) =>
    database.insert('costComponents', { title: type, type, payable_by: 'Client', expense_settings })
  for (const type of types) add(type)
  // Minutes are counted, so their margin goes into the price; for Amount the margin stays a line
  // of its own.
  add('TravelExpenses', { expense_type: 'Minutes' })
  add('Expenses', { expense_type: 'Amount' })
  token = await platform.signIn('zorgplein')
})
afterEach(() => platform.close())

/** A worked shift with these declarations, whose lines are numbered through. */
function declare(isVisible: boolean, declared: readonly Line[][]): Declaration[] {
  const database = platform.databases[0]!
  const configuration = { mediation_is_visible_for_clients: isVisible }
  // This flag on the margin formula decides whether writeLines joins lines at all; the shift below
  // points to the formula.
  const formula = database.insert('marginFormulas', { title: 'Marge', configuration } as never)
  const shift = database.insert('shifts', {
    ...{ ...plainShift, ...shiftOn('2024-06-03'), status: 'Declared', worker_id: 1 },
    margin_formula_id: formula.id,
  })
  let id = 0
  return declared.map((lines, index) => {
    // Holds only while the table of declarations is empty, so declare can run once per test.
    const declaration_id = index + 1
    return database.insert('declarations', {
      ...{ shift_id: shift.id, client_id: 1, worker_id: 1, is_correction: index > 0, is_disputed: false },
      shift_attributes: { ...shiftOn('2024-06-03'), hours_breaktime: 0, on_call_active_periods: [] },
      components: lines.map(([cost, quantity, price, on, vat = 'High']) => ({
        ...{ id: ++id, $model: 'DeclarationComponent', declaration_id, cost_component_id: costs[cost] },
        ...{ quantity, amount_per_unit: price, amount: Math.round(quantity * price * 100) / 100 },
        ...{ vat_rate: 'None', vat_rate_for_client: vat, mediation_for_declaration_component_id: on },
        ...{ payable_by: 'Client', invoiceable_by: 'Tenant', payable_to_worker: !on, invoice_id: 7 },
      })) as DeclarationComponent[],
    } as never)
  })
}

const read = async (path: string, query?: Record<string, string>) =>
  (await platform.send(`GET ${path}`, { token, query })).body

/** What the tables of hours come to, for each declaration. */
function sumTables(declarations: readonly Declaration[]): number[][] {
  // Columns are listed for each set apart, because joined lines have fewer cost components than
  // stored ones; only the sums can be compared. Rounding to cents removes floating-point noise.
  const columns = listDeclarationCostColumns(declarations, platform.databases[0]!.all('costComponents'))
  return declarations.map(({ id }) =>
    (['CombinedExcludingVat', 'CombinedIncludingVat'] as const).map((display) =>
      Number(sumBy(columns, (column) => getCostCell(column, display, id)?.amount ?? 0).toFixed(2)),
    ),
  )
}

/**
 * Comes to 136.80 + 7.52 + 41.04 + 2.14 = 187.50. Only the 8 base hours count as quantity, so the
 * client's price is 187.50 / 8 = 23.4375, shown as 23.44.
 */
const evening: Line[] = [
  ['wage', 8, 17.1],
  ['surcharge', 2, 3.76],
  ['fee', 8, 5.13, 1],
  ['costs', 2, 1.07, 1],
]

// Corrections keep the price of the first hours, while their amounts are summed from their own
// lines. Taking back one hour gives -17.10 - 5.13 = -22.23. The third declaration has no wage
// line, so its quantity is 0, yet its amount is -35.91 + 38.50 = 2.59. For travel, 1.50 of margin
// over 30 minutes adds 0.05 to 0.285, which makes 0.335 and 8.55 + 1.50 = 10.05.
test.each<[title: string, declared: Line[][], seen: string[][]]>([
  ['hours with a surcharge', [evening], [['wage 8 × 23.44 = 187.5']]],
  [
    'a correction of hours, and one of the margin on hours declared before',
    [
      evening,
      [
        ['wage', -1, 17.1],
        ['fee', -1, 5.13, 5],
      ],
      [
        ['fee', -7, 5.13, 5],
        ['fee', 7, 5.5, 5],
      ],
    ],
    [['wage 8 × 23.44 = 187.5'], ['wage -1 × 23.44 = -22.23'], ['wage 0 × 23.44 = 2.59']],
  ],
  [
    'expenses: what was declared as money stays as it is',
    [
      [
        ['travel', 30, 0.285],
        ['costs', 30, 0.05, 1],
        ['parking', 1, 12],
        ['fee', 1, 2, 3],
      ],
    ],
    [['travel 30 × 0.34 = 10.05', 'parking 1 × 12.00 = 12', 'fee 1 × 2.00 = 2']],
  ],
])('a client finds the margin in the price: %s', async (_title, declared, seen) => {
  const stored = declare(false, declared)
  const { resources } = await read('/sync')
  const names = Object.keys(costs)
  const write = ({ cost_component_id, quantity, amount_per_unit, amount }: DeclarationComponent) =>
    `${names[cost_component_id - 1]} ${quantity} × ${amount_per_unit.toFixed(2)} = ${amount}`
  expect(resources.declarations.map(({ components }: Declaration) => components.map(write))).toEqual(seen)
  // Prices may change, but a client's totals must equal the stored ones for every declaration.
  expect(sumTables(resources.declarations)).toEqual(sumTables(stored))

  // Sync, the list of components and the inspector must give the same lines in the same order, or
  // one route would show the wage that another hides.
  const lines = resources.declarations.flatMap(({ components }: Declaration) => components)
  const listed = await read('/resources/declaration_components', { include: 'declaration' })
  const inspected = await read('/compositions/shifts/shift_inspector', {
    include: 'declarations.components.invoice',
  })
  type Resource = { id: number; type: string; attributes: object }
  const ofType = (all: Resource[], type: string) => all.filter((resource) => resource.type === type)
  const toLines = (all: Resource[]) =>
    ofType(all, 'declaration_components').map(({ id, attributes }) => ({ id, ...attributes }))
  expect(toLines(listed.data)).toEqual(lines)
  expect(toLines(inspected.included)).toEqual(lines)
  // Declarations that come along as included resources carry components too. Each route includes a
  // declaration once, hence the lines twice over.
  expect(
    ofType([...listed.included, ...inspected.included], 'declarations').flatMap(
      ({ attributes }) => (attributes as Declaration).components,
    ),
  ).toEqual([...lines, ...lines])
})

// Either condition keeps lines apart: a formula that shows the margin skips writeLines, and hours
// with two client VAT rates, here Exempt for the wage and High for the fee, can't share one line.
test.each<[title: string, isVisible: boolean, lines: Line[]]>([
  ['the agency shows its margin', true, evening],
  [
    'VAT differs',
    false,
    [
      ['wage', 8, 17.1, undefined, 'Exempt'],
      ['fee', 8, 5, 1],
    ],
  ],
])('lines stand apart where %s', async (_title, isVisible, lines) => {
  const [stored] = declare(isVisible, [lines])
  const { resources } = await read('/sync')
  expect(resources.declarations[0].components).toEqual(JSON.parse(JSON.stringify(stored!.components)))
})

test('a contact who sees no rates gets the amounts of expenses alone', async () => {
  const parking: Line[] = [
    ['parking', 1, 12],
    ['fee', 1, 2, 5],
  ]
  const [stored] = declare(false, [[...evening, ...parking]])
  const database = platform.databases[0]!
  database.update('shifts', stored!.shift_id, { client_rate: 23.44 })
  const readAmounts = async () => {
    const { resources } = await read('/sync')
    const shift = resources.shifts.find(({ id }: { id: number }) => id === stored!.shift_id)
    const lines: DeclarationComponent[] = resources.declarations[0].components
    return [shift.client_rate, ...lines.map(({ quantity, amount }) => [quantity, amount])]
  }
  expect(await readAmounts()).toEqual([23.44, [8, 187.5], [1, 12], [1, 2]])
  database.update('clientContacts', 1, { flags: { hide_rates: true } })
  // The fee on parking keeps its 2 because it is judged by the cost it belongs to, an expense.
  // Hours keep their quantity and lose only the amount.
  expect(await readAmounts()).toEqual([undefined, [8, 0], [1, 12], [1, 2]])
})

test('no filter tells a client what it can’t see', async () => {
  declare(false, [evening])
  const database = platform.databases[0]!
  const shift = database.all('shifts').at(-1)!
  database.update('shifts', shift.id, { worker_rate: 17.1 })
  const count = async (resource: string, key: string) => {
    // The worker's rate and all stored prices are below 18, while the client's own price is
    // 23.4375. A match would therefore mean that the filter ran on stored values, from which the
    // wage could be narrowed down by trying other limits.
    const filter = JSON.stringify({ q: [{ key, type: 'Number', operator: '<', value: 18 }] })
    return (await read(`/resources/${resource}`, { filter })).data.length
  }
  expect(await count('shifts', 'worker_rate')).toBe(0)
  expect(await count('shifts', 'declarations.components.amount_per_unit')).toBe(0)
  expect(await count('declaration_components', 'amount_per_unit')).toBe(0)
})
