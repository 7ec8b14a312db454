/*
 * Checks what the lines of declarations come to for the worker and for the client, and how
 * declarations are gathered into shifts and months. Short tuples become declaration components
 * through one helper, which derives amounts and cost components, so the figure cases state little
 * more than numbers. Corrections are further declarations with negative or extra lines, and the
 * expected figures are those of all lines together. Lines refer to each other by id, also across
 * declarations, so an id has to be unique within a case.
 */
import { expect, test } from 'vitest'
import type { CostComponent } from '@/domain/records/rates'
import type { Declaration, DeclarationComponent, Shift } from '@/domain/records/shifts'
import { type DeclaredFigures, getDeclaredFigures, sumSurcharges } from './declaredFigures'
import { groupByMonth, groupDeclarationsByShift, joinDeclaredShifts } from './declaredShifts'

const types = {
  ...{ base: 'SalaryBase', surcharge: 'SalarySurcharge', travel: 'TravelExpenses' },
  ...{ margin: 'MediationAmount', costs: 'CostsAmount' },
} as const
type LineType = keyof typeof types
/**
 * Ids follow the order of the keys above, from 1 for base to 5 for costs.
 */
const costComponents = Object.entries(types).map(
  ([title, type], index) => ({ id: index + 1, title, type }) as CostComponent,
)

/**
 * The last item is the id of the line that this one is mediation for. Leaving it out makes the
 * line payable to the worker.
 */
type Line = [id: number, type: LineType, quantity: number, price: number, on?: number]

const declare = (...lines: Line[]): Pick<Declaration, 'components'> => ({
  components: lines.map(([id, title, quantity, amount_per_unit, on]) => {
    const cost_component = costComponents.find((component) => component.title === title)!
    return {
      ...{ id, quantity, amount_per_unit, cost_component, cost_component_id: cost_component.id },
      amount: quantity * amount_per_unit,
      mediation_for_declaration_component_id: on,
      payable_to_worker: !on,
    } as DeclarationComponent
  }),
})

const figures = (hours: number, rates: number[], pay: number, expenses = 0): DeclaredFigures => ({
  ...{ worked_hours: hours, hourly_rates: rates, hours_amount: pay, expenses_amount: expenses },
})

/**
 * Takes the ids 1 and 2, so corrections that are combined with it number their lines from 3.
 */
const eightHours = declare([1, 'base', 8, 20], [2, 'margin', 8, 2.5, 1])

test.each<
  [
    name: string,
    declarations: Pick<Declaration, 'components'>[],
    worker: DeclaredFigures,
    client: DeclaredFigures,
  ]
>([
  ['a day', [eightHours], figures(8, [20], 160), figures(8, [22.5], 180)],
  [
    'a night, whose surcharges come on top of its hours',
    [
      declare(
        ...([
          [1, 'base', 8.5, 15.13],
          [2, 'surcharge', 2, 3.78],
          [3, 'surcharge', 6, 7.57],
        ] as Line[]),
      ),
    ],
    figures(8.5, [15.13], 181.59),
    figures(8.5, [15.13], 181.59),
  ],
  [
    'travel expenses with mediation',
    [declare([1, 'travel', 10, 0.19], [2, 'margin', 10, 0.02, 1])],
    figures(0, [], 0, 1.9),
    figures(0, [], 0, 2.1),
  ],
  [
    'an hour less',
    [eightHours, declare([3, 'base', -1, 20], [4, 'margin', -1, 2.5, 3])],
    figures(7, [20], 140),
    figures(7, [22.5], 157.5),
  ],
  [
    'another margin, on the line of the first declaration',
    [eightHours, declare([3, 'margin', -8, 2.5, 1], [4, 'margin', 8, 3, 1])],
    figures(8, [20], 160),
    figures(8, [23], 184),
  ],
  [
    'another wage for all hours',
    [eightHours, declare([3, 'base', -8, 20], [4, 'base', 8, 21.1])],
    figures(8, [21.1], 168.8),
    figures(8, [21.1], 188.8),
  ],
  [
    'only the part of the agency',
    [declare([2, 'margin', 8, 2.5, 1], [3, 'costs', 8, 1, 1])],
    figures(0, [], 0),
    figures(8, [2.5], 28),
  ],
  [
    'a shift that is cancelled afterwards',
    [eightHours, declare([3, 'base', -8, 20], [4, 'margin', -8, 2.5, 3])],
    figures(0, [], 0),
    figures(0, [], 0),
  ],
])('%s', (_, declarations, worker, client) => {
  expect(getDeclaredFigures(declarations)).toEqual(worker)
  expect(getDeclaredFigures(declarations, true)).toEqual(client)
})

test('what surcharges come to follows corrections, and is what the hours at their rate leave', () => {
  // The surcharges cover 2 + 6 hours that are in the 8 base hours already, so they add money but
  // no worked hours.
  const night = declare(
    [1, 'base', 8, 20],
    [2, 'surcharge', 2, 4],
    [3, 'surcharge', 6, 8],
    [4, 'travel', 9, 1],
  )
  const anHourLess = declare([5, 'base', -1, 20], [6, 'surcharge', -1, 8])
  // 2 × 4 + 6 × 8 is 56, less the 8 that the correction takes back.
  expect(sumSurcharges([night, anHourLess])).toBe(48)
  expect(getDeclaredFigures([night, anHourLess])).toEqual(figures(7, [20], 7 * 20 + 48, 9))
})

test('an hour of a client costs what was agreed, whatever the surcharges add', () => {
  const saturday = declare([1, 'base', 8, 20], [2, 'surcharge', 8, 7.6], [3, 'margin', 8, 10.5, 1])
  // Equal to wage plus surcharge, 20 + 7.60. Without an agreed rate, wage plus margin would give
  // 30.50.
  const agreed = { client_rate: 27.6 }
  // Only the rate shown is the agreed one: the amount is still the sum of the lines, 220.80 + 8 ×
  // 10.50 = 304.80.
  expect(getDeclaredFigures([saturday], true, agreed)).toEqual(figures(8, [27.6], 304.8))
  expect(getDeclaredFigures([saturday], false, agreed)).toEqual(figures(8, [20], 220.8))
  // also when that is nothing
  const free = declare([1, 'base', 8, 20], [2, 'surcharge', 8, 7.6], [3, 'margin', 8, -27.6, 1])
  expect(getDeclaredFigures([free], true, { client_rate: 0 }).hourly_rates).toEqual([0])
  // Changes the lines of saturday in place, so they keep this VAT rate for the rest of the test.
  for (const line of saturday.components) line.vat_rate = 'High'
  // 33.40 / 1.21 is 27.603, which is expected as 27.60.
  const withVat = { client_rate: 33.4, client_rate_includes_vat: true }
  expect(getDeclaredFigures([saturday], true, withVat).hourly_rates).toEqual([27.6])
  // who pays the agency's part only
  expect(getDeclaredFigures([declare([3, 'margin', 8, 2.5, 1])], true, agreed)).toEqual(figures(8, [2.5], 20))
})

test('declarations are joined per shift, with who declared it; lines of an unknown kind count nowhere', () => {
  const declaration = (id: number, shift_id: number, lines: Line[]) =>
    ({
      ...declare(...lines),
      ...{ id, shift_id, created_by_user_id: 5, shift: { id: shift_id, ends_at: '17:00' } },
      shift_attributes: { ends_at: id === 3 ? '15:00' : '16:00' },
    }) as Declaration
  // Shift 12 comes first here but last in the result: grouping uses the shift ids as object keys,
  // and integer keys are listed in ascending order.
  const shifts = groupDeclarationsByShift([
    declaration(1, 12, [[1, 'base', 8, 20]]),
    declaration(2, 3, [[2, 'travel', 1, 5]]),
    declaration(3, 12, [[3, 'base', -1, 20]]),
  ])
  const user = { id: 5, type: 'Worker' } as const
  // Shift 4 has no declarations and drops out. Without the travel component, joining replaces the
  // one on that line by undefined, so its 5 euros don't show up as expenses.
  const joined = joinDeclaredShifts([...shifts, { id: 4 } as Shift], {
    ...{ workers: [], locations: [], users: [user as never] },
    costComponents: costComponents.filter(({ title }) => title !== 'travel'),
  })
  expect(joined.map(({ id, display }) => [id, display.hours_amount, display.expenses_amount])).toEqual([
    [3, 0, 0],
    [12, 140, 0],
  ])
  // the shift itself may be as a correction has it that still waits
  expect(joined.map(({ ends_at }) => ends_at)).toEqual(['16:00', '15:00'])
  // The empty object matches anything, but the array has to have exactly two declarations.
  expect(joined[1]).toMatchObject({
    declaration: { is_correction: true },
    declarations: [{ created_by_user: user }, {}],
  })
})

test('months run from the newest to the oldest shift, with those in between', () => {
  // Out of order on purpose: December has to come out with its oldest shift first, February has no
  // shift at all, and the range passes the end of a year.
  const dates = ['2026-01-31', '2025-12-02', '2025-12-01', '2026-03-02']
  const months = groupByMonth(dates.map((date) => ({ date, starts_at: `${date} 08:00:00` })))
  expect(months.map(({ key, shifts }) => [key, ...shifts.map(({ date }) => date.slice(8))])).toEqual([
    ['2026-03', '02'],
    ['2026-02'],
    ['2026-01', '31'],
    ['2025-12', '01', '02'],
  ])
  // Without a first month the loop doesn't start.
  expect(groupByMonth([])).toEqual([])
})
