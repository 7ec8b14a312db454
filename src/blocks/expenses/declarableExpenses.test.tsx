// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import { useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import type { DeclarableExpense, DeclarableExpenseSettings, ExpenseSettings } from '@/domain/records/rates'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { DeclarableExpensesEditor } from './DeclarableExpensesEditor'
import { DeclarableExpensesField } from './DeclarableExpensesField'

const buildComponent = (id: number, title: string, expense_settings: ExpenseSettings, type = 'Expenses') => ({
  ...{ id, title, type, expense_settings, payable_by: 'Client' as const },
})

/**
 * The tests below count on these numbers: an expense follows the bounds 5 and 80 and the price of
 * 0.23 until it has its own.
 */
const kilometres: ExpenseSettings = {
  ...{ expense_type: 'Units', unit_label: 'km', amount_per_unit: 0.23 },
  ...{ min_value: 5, max_value: 80, unit_step: 1 },
}
/**
 * Component 1 is a wage and gets no card; the other three do, in this order.
 */
const costComponents = [
  buildComponent(1, 'Basisuurloon', {}, 'SalaryBase'),
  buildComponent(7, 'Kilometers', kilometres, 'TravelExpenses'),
  buildComponent(4, 'Parkeren', { expense_type: 'Amount' }),
  buildComponent(9, 'Reistijd', { expense_type: 'Minutes' }),
]

/**
 * The list that Editor was last drawn with, kept outside React so that a test can read it after a
 * press.
 */
let expenses: DeclarableExpense[] = []
beforeEach(() => {
  expenses = []
})

/**
 * Holds the list as a parent would. Without this state a press would reach onChange but the cards
 * would never change.
 */
function Editor({ initial }: { initial: DeclarableExpense[] }) {
  const [value, setValue] = useState(initial)
  expenses = value
  return <DeclarableExpensesEditor context="Placement" value={value} onChange={setValue} />
}

/**
 * A real form around the field, for what only shows on sending: the data that goes out, and errors
 * that hold it back.
 */
function Settings(options: { initialData: object; onSubmit: (data: object) => void }) {
  return (
    <Form form={useForm(options)}>
      <DeclarableExpensesField name="declaration_settings" context="Placement" />
      <button type="submit">Opslaan</button>
    </Form>
  )
}

const show = (initial: DeclarableExpense[], records: object = { costComponents }) =>
  renderForUser(<Editor initial={initial} />, records)

/**
 * The async act lets the updates that follow the click settle before the test goes on.
 */
const press = (role: string, name: string) =>
  act(async () => void fireEvent.click(screen.getByRole(role, { name })))
/**
 * Replaces the whole text at once, so an empty string empties the field.
 */
const type = (name: string, text: string) =>
  act(async () => void fireEvent.change(screen.getByRole('textbox', { name }), { target: { value: text } }))

test('expenses stand in the order of the cost components, and get their settings back', async () => {
  show([
    { cost_component_id: 9, settings: { min_value: 15 } },
    { cost_component_id: 1, settings: {} },
  ])
  // The new entry 4 lands before 9, as their components stand, and the entry for 1 is dropped.
  await press('switch', 'Parkeren')
  expect(expenses.map(({ cost_component_id }) => cost_component_id)).toEqual([4, 9])
  await press('switch', 'Reistijd')
  expect(expenses.map(({ cost_component_id }) => cost_component_id)).toEqual([4])
  // The card kept the settings when it was unticked and now sends them back.
  await press('switch', 'Reistijd')
  expect(expenses[1]).toEqual({ cost_component_id: 9, settings: { min_value: 15 } })
})

// Both cases end without a tick but send different things. Starting from null, a tick and its
// undoing lead back to null. Starting from a list of its own, the last untick leaves an empty
// list.
test.each([
  ['nothing of its own', null, ['Parkeren', 'Parkeren'], null],
  ['its own', { declarable_expenses: [{ cost_component_id: 4, settings: {} }] }, ['Parkeren'], []],
])('a placement with %s, unticked', async (_, declaration_settings, presses, expected) => {
  const onSubmit = vi.fn()
  renderForUser(<Settings initialData={{ declaration_settings }} onSubmit={onSubmit} />, { costComponents })
  // One after another, as the second press has to meet the state that the first has left.
  for (const name of presses) await press('switch', name)
  await press('button', 'Opslaan')
  // An empty array is truthy, so the second case expects an object with an empty list, and only
  // null expects null.
  expect(onSubmit.mock.lastCall?.[0]).toEqual({
    declaration_settings: expected && { declarable_expenses: expected },
  })
})

test('a placement whose last expense was unticked can follow what is agreed elsewhere again', async () => {
  const onSubmit = vi.fn()
  const declaration_settings = { declarable_expenses: [] }
  renderForUser(<Settings initialData={{ declaration_settings }} onSubmit={onSubmit} />, { costComponents })
  // The button is there because the list of a placement is empty. It sets the settings as a whole
  // to null, not just the list in them.
  await press('button', 'Volg de gewone afspraken')
  expect(screen.queryByText(/geen onkosten declareren/)).toBeNull()
  await press('button', 'Opslaan')
  expect(onSubmit.mock.lastCall?.[0]).toEqual({ declaration_settings: null })
})

// Icons appear in the text as names in angle brackets. The first row takes everything from the
// cost component, whose step of 1 isn't mentioned. In the second, null takes away the lower bound,
// 0 the upper one, and the step of 5 does show. In the third, the fixed 12 hides the bounds and
// the default. In the last, a fixed 0 counts as none, so the upper bound and the default are back.
test.each<[settings: DeclarableExpenseSettings, summary: string]>([
  [{}, '<coins>€ 0,23 / km<greater-than-equal>5 km<less-than-equal>80 km'],
  [{ min_value: null, max_value: 0, unit_step: 5 }, '<coins>€ 0,23 / km<brackets>5 km'],
  [{ fixed_value: 12, default_value: 3 }, '<coins>€ 0,23 / km<lock>12 km'],
  [
    { fixed_value: 0, amount_per_unit: 0.3, default_value: 3, min_value: null, mediation_percentage: 2.25 },
    '<coins>€ 0,30 / km<less-than-equal>80 km<plus-square>3 km<plus-square>+2,25%',
  ],
])('kilometres with %j are summarised as %s', (settings, summary) => {
  const { container } = show([{ cost_component_id: 7, settings }], { costComponents: [costComponents[1]] })
  expect(readText(container)).toContain(`Kilometers${summary}`)
})

test('an emptied bound is none, an emptied price is that of the cost component', async () => {
  show([{ cost_component_id: 7, settings: { min_value: 3, amount_per_unit: 0.3 } }])
  await press('button', 'Opties tonen')
  await type('Minimum', '')
  await type('Bedrag per eenheid', '')
  // The minimum stays as null, while the price has lost its key and follows the cost component
  // again.
  expect(expenses[0]?.settings).toEqual({ min_value: null })
  // The component's 5 no longer shows for the emptied minimum, while the untouched maximum still
  // shows its 80.
  expect(screen.getByRole('textbox', { name: 'Minimum' })).toHaveProperty('placeholder', '')
  expect(screen.getByRole('textbox', { name: 'Maximum' })).toHaveProperty('placeholder', '80')
  expect(screen.getByRole('textbox', { name: 'Bedrag per eenheid' })).toHaveProperty('placeholder', '0,23')
  // A fixed value of 12 puts a notice in place of the minimum's input, and 0 brings the input
  // back.
  await type('Vaste waarde', '12')
  expect(screen.queryByRole('textbox', { name: 'Minimum' })).toBeNull()
  await type('Vaste waarde', '0')
  expect(screen.queryByRole('textbox', { name: 'Minimum' })).not.toBeNull()
})

test('a highest value below the lowest, and an end before the start, keep the form from being sent', async () => {
  const onSubmit = vi.fn()
  const settings = { valid_from: '2026-02-01' }
  const declaration_settings = { declarable_expenses: [{ cost_component_id: 7, settings }] }
  renderForUser(<Settings initialData={{ declaration_settings }} onSubmit={onSubmit} />, { costComponents })
  await press('button', 'Opties tonen')
  // the cost component has 5 and 80
  await type('Minimum', '81')
  // 81 lies above the highest value of the cost component, so the minimum is refused.
  await press('button', 'Opslaan')
  await type('Minimum', '5')
  await type('Maximum', '4')
  // 4 lies below the lowest value, which is now the expense's own 5.
  await press('button', 'Opslaan')
  await type('Maximum', '5')
  const lastDay = screen.getByRole('combobox', { name: 'Geldig tot en met' })
  // Focus and blur surround the change, as they do when a user types a date and leaves the field.
  const typeLastDay = (text: string) =>
    act(async () => {
      lastDay.focus()
      fireEvent.change(lastDay, { target: { value: text } })
      lastDay.blur()
    })
  // One day before the first day of validity.
  await typeLastDay('31-01-2026')
  await press('button', 'Opslaan')
  // Covers all three attempts so far: the minimum of 81, the maximum of 4 and the early last day.
  expect(onSubmit).not.toHaveBeenCalled()
  await typeLastDay('01-02-2026')
  await press('button', 'Opslaan')
  // Equal ends are allowed: a range of 5 to 5, and a validity of a single day.
  expect(onSubmit.mock.lastCall?.[0].declaration_settings.declarable_expenses[0].settings).toEqual({
    ...{ min_value: 5, max_value: 5, valid_from: '2026-02-01', valid_through: '2026-02-01' },
  })
})
