// @vitest-environment jsdom
import { fireEvent, screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import type { InspectedShift } from '@/blocks/shifts/inspector/inspectedShift'
import type { UserType } from '@/core/auth/user'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import { buildResources, buildShift } from '@/domain/rates/fixtures'
import type { Declaration, DeclarationComponent } from '@/domain/records/shifts'
import { ShiftDeclarationsTable } from './ShiftDeclarationsTable'

const { costComponents } = buildResources()

/**
 * `fields` is spread last and overrides the defaults. The amount isn't calculated here, so it has
 * to be passed along with the quantity.
 */
const line = (
  id: number,
  declaration_id: number,
  fields: Partial<DeclarationComponent>,
): DeclarationComponent => ({
  id,
  declaration_id,
  cost_component_id: 1,
  quantity: 0,
  amount_per_unit: 15,
  amount: 0,
  vat_rate: 'High',
  payable_by: 'Client',
  invoiceable_by: 'Tenant',
  payable_to_worker: true,
  ...fields,
})

/**
 * Created the correction, so this name is expected in its row; the first declaration names no
 * creator.
 */
const planner = {
  id: 4,
  type: 'Staff',
  email: 'sanne@vlot.example',
  first_name: 'Sanne',
  last_name: 'Vos',
} as const

/**
 * From 18:00 to 02:30 past midnight, less half an hour of break, makes the 8 hours of its first
 * line. The fee is charged on that line. The expense has no such link and gets its own column:
 * 1250.5 × 0.23 = 287.615, rounded to 287.62.
 */
const first: Declaration = {
  id: 1,
  shift_id: 11,
  worker_id: 5,
  client_id: 7,
  created_at: '2026-03-07 09:00:00',
  is_correction: false,
  is_disputed: false,
  shift_attributes: {
    starts_at: '2026-03-06 18:00:00',
    ends_at: '2026-03-07 02:30:00',
    hours_breaktime: 0.5,
    on_call_active_periods: [],
    is_cancelled: false,
  },
  rejected_at: '2026-03-08 10:00:00',
  audited_by_user: planner,
  components: [
    line(1, 1, { quantity: 8, amount: 120 }),
    line(2, 1, {
      cost_component_id: 3,
      amount_per_unit: 5,
      quantity: 8,
      amount: 40,
      mediation_for_declaration_component_id: 1,
    }),
    line(3, 1, { cost_component_id: 7, amount_per_unit: 0.23, quantity: 1250.5, amount: 287.62 }),
  ],
}

/**
 * Takes back all 8 hours of pay, but neither the fee nor the expense. The rejection copied from
 * `first` has to be cleared, as this one still awaits approval.
 */
const correction: Declaration = {
  ...first,
  id: 2,
  is_correction: true,
  shift_attributes: { ...first.shift_attributes, is_cancelled: true },
  rejected_at: null,
  approval_required_from_user_type: 'Worker',
  created_by_user: planner,
  components: [line(4, 2, { quantity: -8, amount: -120 })],
}

/**
 * The second change holds the booked end of 02:00, from which the booked row gets its 7:30 hours.
 * Its new value matches the end of the shift itself.
 */
const shift: InspectedShift = {
  ...buildShift({ status: 'Declared', ends_at: '2026-03-07 02:30:00' }),
  declarations: [first, correction],
  copies: [],
  changes: [
    { id: 1, method: 'Update', changed_at: '2026-03-01 12:00:00', changes: { status: ['Open', 'Booked'] } },
    {
      id: 2,
      method: 'Update',
      changed_at: '2026-03-07 12:00:00',
      changes: {
        status: ['Booked', 'Declared'],
        ends_at: ['2026-03-07 02:00:00', '2026-03-07 02:30:00'],
      },
    },
  ],
}

/**
 * With a unit label the quantity reads as "1.250,5 km" instead of as hours.
 */
const records = {
  costComponents: costComponents.map((component) =>
    component.id === 7
      ? { ...component, expense_settings: { expense_type: 'Units', unit_label: 'km' } }
      : component,
  ),
}

/**
 * The rows include head and foot: index 0 is the head, 1 the booking if there is one, and the
 * declarations follow. Everything is read from the container of this render, so a test can call it
 * twice.
 */
function readRows(type: UserType, shown = shift) {
  const { container } = renderForUser(<ShiftDeclarationsTable shift={shown} />, records, { type })
  const names = [...container.querySelectorAll('td:last-child button')].map((each) => each.ariaLabel)
  return { names, rows: [...container.querySelectorAll('tr')].map((row) => readText(row)) }
}

test('what was booked, declared and corrected stands below each other, with its sum', () => {
  const { rows, names } = readRows('Staff')
  // Staff start with the worker's pay, so the fee of 40 isn't in these amounts. In the last row 8
  // and -8 hours cancel out, as do 120 and -120, while the expense remains.
  expect(rows.map((row) => row.replace(/<[^>]*>/g, '|'))).toEqual([
    expect.stringMatching(/TijdenPauzeUren.*€ 0,23 \/ km.*€ 15,00 p\.u\..*Status/),
    '|Geboekt18:00 - 02:000:307:30',
    '|Declaratie18:00 - 02:300:308:001.250,5 km€ 287,628:00€ 120,00||',
    '|Correctiedoor Sanne VosGeannuleerd|-8:00€ -120,00||',
    'Geannuleerd1.250,5 km€ 287,620:00€ 0,00',
  ])
  // Two labels for each declaration, in the order of the rows.
  expect(names).toEqual(['Gedeclareerd', 'Afgekeurd', 'Gecorrigeerd', 'Wacht op goedkeuring'])
})

test('a client sees pay and fee as one amount; a shift that was never booked has no such row', () => {
  const { rows } = readRows('Client', { ...shift, changes: [], declarations: [first] })
  // The head and one declaration: without changes no booked state is found, and a single
  // declaration gets no footer.
  expect(rows).toHaveLength(2)
  // Pay of 120 plus the fee of 40, without VAT.
  expect(rows[1]).toContain('8:00€ 160,00')
  fireEvent.click(screen.getByRole('combobox'))
  // No separate view, as pay and fee have the same VAT rate and no margin formula makes the fee
  // visible.
  expect(screen.getAllByRole('option').map(({ textContent }) => textContent)).toEqual([
    'Klanttarief exclusief btw',
    'Klanttarief inclusief btw',
  ])
})

test('hours by someone who is gone say so to staff; clients don’t see everybody anyway', () => {
  // Has the id of a creator but no user record to go with it.
  const shown = { ...shift, declarations: [{ ...first, created_by_user_id: 9 }] }
  expect(readRows('Staff', shown).rows[2]).toContain('door [deleted-user]')
  expect(readRows('Client', shown).rows[2]).not.toContain('door')
})
