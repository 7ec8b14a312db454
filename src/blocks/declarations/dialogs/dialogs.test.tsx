// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import { type ReactNode, useState } from 'react'
import { expect, test, vi } from 'vitest'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import type { PreparedShift } from '@/domain/declarations/preparedShift'
import { buildShift } from '@/domain/rates/fixtures'
import type { Declaration, Shift } from '@/domain/records/shifts'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { AddExpenseDialog } from './AddExpenseDialog'
import { EditDeclarationDialog } from './EditDeclarationDialog'
import { OnCallTimesDialog, type OnCallTimesDialogProps } from './OnCallTimesDialog'

/**
 * The expense test enters its values against these limits: 5 is below the minimum of 10, 12 lies
 * between two steps of 5, and 15 meets both.
 */
const expense_settings = {
  expense_type: 'Units',
  unit_label: 'km',
  amount_per_unit: 0.25,
  unit_step: 5,
  min_value: 10,
}

/**
 * Renders the content with a store and a user of the given type, a worker unless told otherwise.
 * The feedback has `showError` only, and that mock is returned so that a test can read the
 * messages. Texts appear as their keys in brackets, such as `[continue]`.
 */
function show(content: ReactNode, userType: 'Staff' | 'Worker' = 'Worker') {
  const showError = vi.fn()
  const { wrapper: Store } = createTestStore(
    {
      costComponents: [{ id: 7, title: 'Kilometers', type: 'TravelExpenses', expense_settings }],
      ...{ locations: [], workers: [], shiftTypes: [], clients: [] },
    },
    { id: 1, type: userType },
  )
  renderInTheme(
    <FeedbackContext value={{ showError } as Partial<Feedback> as Feedback}>
      <Store>{content}</Store>
    </FeedbackContext>,
  )
  return showError
}

/**
 * Awaited in an async `act`, so that the updates that follow from a click are done before the next
 * step looks at the screen.
 */
const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })))
/**
 * `place` chooses between fields with the same label. While a period is being added, place 0 is
 * the time on call and place 1 the new period.
 */
const type = (label: string | RegExp, value: string, place = 0) =>
  act(async () => {
    fireEvent.change(screen.getAllByRole('textbox', { name: label })[place]!, { target: { value } })
  })

/**
 * The time on call lies inside the shift with room on both sides, two hours before and one after,
 * and passes midnight. So a time can fall within the shift and still outside the time on call.
 */
const onCall = {
  shift: buildShift({ on_call_shift_type: 'SleepAtLocation' }),
  ...{ shiftStartsAt: '2026-03-06 20:00:00', shiftEndsAt: '2026-03-07 08:00:00' },
  ...{ startsAt: '2026-03-06 22:00:00', endsAt: '2026-03-07 07:00:00', activePeriods: [] },
}

// In order: a period across midnight, one that runs past the end of the time on call, one that
// begins and ends right at that end, and one without a start.
test.each<[from: string, until: string, problem?: string]>([
  ['23:00', '01:00'],
  ['06:30', '07:30', 'incorrect-times'],
  ['07:00', '07:00', 'incorrect-times'],
  ['', '01:00', 'enter-times'],
])(
  'who was on call from 22:00 until 07:00 was called from "%s" until "%s": %s',
  async (from, until, problem) => {
    const onSubmit = vi.fn()
    const showError = show(<OnCallTimesDialog {...onCall} onSubmit={onSubmit} />)
    await press('[add-times.first.yes]')
    // Without a `from` the field is left alone and stays null, which is what `enter-times` is
    // about.
    if (from) await type('[starts_at]', from, 1)
    await type('[ends_at]', until, 1)
    await press('[continue]')
    if (problem) return expect(showError).toHaveBeenCalledExactlyOnceWith(`[${problem}]`)
    // This label only exists once the list holds a period, so finding the button also shows that
    // the period was added.
    await press('[add-times.not-first.no]')
    const activePeriods = [{ starts_at: '2026-03-06 23:00:00', ends_at: '2026-03-07 01:00:00' }]
    expect(onSubmit).toHaveBeenCalledExactlyOnceWith({
      ...{ startsAt: onCall.startsAt, endsAt: onCall.endsAt, activePeriods },
    })
  },
)

test('time on call that lies outside the shift is refused', async () => {
  const onSubmit = vi.fn()
  const showError = show(<OnCallTimesDialog {...onCall} onSubmit={onSubmit} />)
  // An hour before the shift starts. The input takes it; the refusal comes when the dialog is
  // confirmed.
  await type('[starts_at]', '19:00')
  await press('[add-times.first.no]')
  expect(showError).toHaveBeenCalledExactlyOnceWith('[incorrect-times]')
  expect(onSubmit).not.toHaveBeenCalled()
})

// The end is typed before the start is corrected, so these rows show which date it gets
// afterwards. In a shift of 24 hours, 08:00 until 08:00 ends the next day and 20:00 ends the same
// day. In a shift until 19:00, 10:00 until 10:00 ends where it began.
test.each<[shiftEndsAt: string, from: string, until: string, endsAt: string]>([
  ['2026-03-07 08:00:00', '08:00', '08:00', '2026-03-07 08:00:00'],
  ['2026-03-07 08:00:00', '08:00', '20:00', '2026-03-06 20:00:00'],
  // who wasn't on call at all
  ['2026-03-06 19:00:00', '10:00', '10:00', '2026-03-06 10:00:00'],
])(
  'in a shift from 08:00 until %s, on call from a corrected %s until %s ends at %s',
  async (shiftEndsAt, from, until, endsAt) => {
    const onSubmit = vi.fn()
    const planned = { shiftStartsAt: '2026-03-06 08:00:00', startsAt: '2026-03-06 08:00:00' }
    show(<OnCallTimesDialog {...onCall} {...planned} {...{ shiftEndsAt, endsAt: shiftEndsAt, onSubmit }} />)
    await type('[ends_at]', until)
    // A detour, because the start is already 08:00: typing that same time at once would change
    // nothing, and the end wouldn't be worked out again.
    await type('[starts_at]', '08:30')
    await type('[starts_at]', from)
    await press('[add-times.first.no]')
    const startsAt = `2026-03-06 ${from}:00`
    expect(onSubmit).toHaveBeenCalledExactlyOnceWith({ startsAt, endsAt, activePeriods: [] })
  },
)

/**
 * Has no `endsAt`, so the end of `onCall` remains in force and is expected in the result.
 */
const changedOnCall = {
  startsAt: '2026-03-06 22:30:00',
  activePeriods: [{ starts_at: '2026-03-06 23:00:00', ends_at: '2026-03-07 01:00:00' }],
}

/**
 * Plays the parent whose data changes while the dialog is open. The button swaps the props of the
 * same mounted dialog, so its state is kept.
 */
function SharedOnCallTimes({ onSubmit }: Pick<OnCallTimesDialogProps, 'onSubmit'>) {
  const [isChanged, setIsChanged] = useState(false)
  return (
    <>
      <button type="button" onClick={() => setIsChanged(true)}>
        Collega
      </button>
      <OnCallTimesDialog {...onCall} {...(isChanged && changedOnCall)} onSubmit={onSubmit} />
    </>
  )
}

test('who only looks at the time on call keeps what a colleague makes of it meanwhile', async () => {
  const onSubmit = vi.fn()
  show(<SharedOnCallTimes onSubmit={onSubmit} />)
  await press('Collega')
  // Nothing was edited in the dialog, so both the start and the periods have to come from the new
  // props. The `not-first` label shows that the colleague's period is already in the list.
  await press('[add-times.not-first.no]')
  expect(onSubmit).toHaveBeenCalledExactlyOnceWith({ ...changedOnCall, endsAt: onCall.endsAt })
})

test('an expense is added in whole steps, within its limits', async () => {
  const onSubmit = vi.fn()
  const shift: PreparedShift = buildShift()
  const settings = { declarable_expenses: [{ cost_component_id: 7, settings: { amount_per_unit: 0.5 } }] }
  const dialog = { shift, location: null, declarationSettings: settings, onSubmit, onCancel: () => {} }
  const showError = show(<AddExpenseDialog {...dialog} />)
  await press('[submit]')
  await act(async () => void fireEvent.click(screen.getByRole('combobox')))
  await act(async () => void fireEvent.click(screen.getByRole('option', { name: 'Kilometers' })))
  await type('[units]', '5')
  // Too low a value gives no message while typing, only on submit. A value between two steps, such
  // as 12 below, gives one right away.
  expect(screen.queryByText(/min-value/)).toBeNull()
  await press('[submit]')
  await type('[units]', '12')
  expect(screen.queryByText(/step-value/)).not.toBeNull()
  await press('[submit]')
  // Takes the first hyphenated key out of each message, whatever stands around it. Three refused
  // submits must give exactly these three, in this order.
  expect(showError.mock.calls.map(([text]) => /[a-z]+-[a-z]+/.exec(text)?.[0])).toEqual([
    ...['choose-component', 'min-value', 'step-value'],
  ])
  await type('[units]', '15')
  await press('[submit]')
  expect(onSubmit).toHaveBeenCalledExactlyOnceWith({
    ...{ shifts: [shift], dates: undefined, costComponent: expect.objectContaining({ id: 7 }), value: 15 },
  })
})

test('workers only change a declaration that was not judged yet', () => {
  // An approval date is what makes this declaration count as judged. The user is a worker, by the
  // default of `show`.
  const declarations = [{ id: 1, shift_id: 11, approved_at: '2026-03-07 12:00:00', components: [] }]
  const shift: Shift = buildShift({ declarations: declarations as Partial<Declaration>[] as Declaration[] })
  show(<EditDeclarationDialog shift={shift} onClose={() => {}} />)
  expect(screen.queryByText('[locked]')).not.toBeNull()
  // The notice has to replace the form, not merely stand above it.
  expect(screen.queryByRole('button', { name: '[submit-edit]' })).toBeNull()
})
