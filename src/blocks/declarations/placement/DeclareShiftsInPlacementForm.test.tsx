// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { act, cleanup, fireEvent, screen } from '@testing-library/react'
import { useState } from 'react'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { parseDate, toApiDate } from '@/core/dates/parse'
import type { RouterHistory } from '@/core/router/history'
import { TenantContext } from '@/core/tenant/context'
import type { Tenant } from '@/core/tenant/tenant'
import type { DeclarableExpense, ExpenseSettings } from '@/domain/records/rates'
import type { Placement, Shift } from '@/domain/records/shifts'
import { createTestStore } from '@/domain/store/testStore'
import { dropStrayPresses } from '@/ui/overlays/strayPresses'
import { clickAt } from '@/ui/overlays/testClicks'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { DeclareShiftsInPlacementForm } from './DeclareShiftsInPlacementForm'

interface PickerProps {
  dates: readonly Date[]
  onChange: (dates: Date[]) => void
}

/** A day is a button: in the calendar one drags over days, for which there is no layout here. */
vi.mock('@/ui/calendar/picker/MultiDatePicker', () => ({
  // Takes the props of the real picker and hands back the whole new list, as the form expects from
  // onChange. The buttons are not in calendar order, but tests find them by name.
  MultiDatePicker: ({ dates, onChange }: PickerProps) =>
    ['2026-03-05', '2026-03-03', '2026-03-04'].map((day) => {
      // If leaving the day out makes the list shorter, it was picked and this press takes it away.
      // Otherwise it goes at the end, so the form gets days in the order of pressing: 5 March and
      // then 3 March stays in that order.
      const others = dates.filter((date) => toApiDate(date) !== day)
      const next = others.length < dates.length ? others : [...dates, parseDate(day)]
      return (
        <button key={day} type="button" onClick={() => onChange(next)}>
          {day}
        </button>
      )
    }),
}))

// jsdom has no scrollIntoView, and the form calls it at each change of step, which would throw
// without this.
Element.prototype.scrollIntoView = () => {}

beforeEach(() => {
  // Only Date stands still; real timers go on, or waitFor and findByText would hang. At this
  // moment 3, 4 and 5 March have all passed, so their shifts can be declared.
  vi.useFakeTimers({ now: new Date('2026-03-06T12:00:00Z'), toFake: ['Date'] })
})
afterEach(() => {
  vi.useRealTimers()
  // Local storage outlives the rendered form, so what one test leaves there could turn up in the
  // next.
  localStorage.clear()
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

/**
 * It has a single location, so most tests are not asked for one. The 10 kilometres by default are
 * what a day declares when nobody types anything.
 */
const placement: Placement = {
  ...{ id: 9, mode: 'Manual', placement_type_id: 1, worker_id: 5, client_id: 7, role_id: 1 },
  ...{ valid_from: '2026-01-01', client_contact_user_ids: [], location_ids: [3] },
  settings: {
    declaration_settings: {
      declarable_expenses: [{ cost_component_id: 7, settings: { default_value: 10 } }],
    },
  },
}

const tenant = { id: 1, name: 'Vlot' } as Tenant

/**
 * Set anew by each show(), for the test that walks back through the steps.
 */
let history: RouterHistory

/** Gives the placement other terms, as a colleague does. */
let change: (fields: Partial<Placement>) => void

/**
 * Keeps the fields in state, so that a test can change them while the form stays mounted and keeps
 * its answers.
 */
function ChangingForm(props: { fields: Partial<Placement> }) {
  const [fields, setFields] = useState(props.fields)
  // The setter replaces the earlier fields as a whole: what a call leaves out falls back to the
  // placement above, not to what show() was given.
  change = setFields
  return <DeclareShiftsInPlacementForm placement={{ ...placement, ...fields }} redirectTo={null} />
}

/**
 * Renders the form with a store of its own and returns the list of request bodies. That list is
 * still empty on return and grows with each fetch, so tests wait for its length or contents. A
 * second call after cleanup() is a new visit: new store, new list, same local storage.
 */
function show(
  fields: Partial<Placement> = {},
  answer = () => new Response('{}'),
  shifts: Pick<Shift, 'id' | 'placement_id' | 'date' | 'starts_at' | 'ends_at'>[] = [],
  expenseSettings: ExpenseSettings = {},
  nameLocation = (id: number) => `Locatie ${id}`,
) {
  const sent: unknown[] = []
  vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)))
    // A new Response for each request, since a body can be read only once.
    return answer()
  })
  setTenantUrlPrefix(1)
  // The settings of a test come last and so win, such as a max_value of 20 or a valid_through.
  const kilometres = { expense_type: 'Units', unit_label: 'km', ...expenseSettings }
  const { wrapper: Store } = createTestStore(
    {
      costComponents: [
        { id: 6, title: 'Parkeren', type: 'Expenses', expense_settings: { expense_type: 'Amount' } },
        { id: 7, title: 'Kilometers', type: 'TravelExpenses', expense_settings: kilometres },
      ],
      locations: [3, 4].map((id) => ({ id, name: nameLocation(id), client_id: 7, address_id: id })),
      addresses: ['Utrecht', 'Zeist'].map((city, index) => ({ id: index + 3, city })),
      ...{ clients: [], shifts },
    },
    { id: 1, type: 'Worker' },
  )
  ;({ history } = renderInTheme(
    <TenantContext value={{ domain: null, tenant, refetch: async () => {} }}>
      <Store>
        <QueryClientProvider client={new QueryClient()}>
          <ChangingForm fields={fields} />
        </QueryClientProvider>
      </Store>
    </TenantContext>,
  ))
  return sent
}

/**
 * The async act lets promises and state updates that follow the click settle, so the next line of
 * a test sees the new step.
 */
const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })))
/**
 * Each day has fields of the same names, so the row says which day is meant. It counts from 0 in
 * the order on screen, which is that of the calendar and not that of picking.
 */
const type = (name: string, text: string, row: number) =>
  act(async () => {
    fireEvent.change(screen.getAllByRole('textbox', { name })[row]!, { target: { value: text } })
  })

/**
 * Times in the form that the records have: 08:00 on 3 March becomes "2026-03-03 08:00:00".
 */
const worked = (date: string, from: string, until: string) => ({
  date,
  starts_at: `${date} ${from}:00`,
  ends_at: `${date} ${until}:00`,
})

/**
 * What is sent for a day that starts at 08:00 without a break. With '17:00' and 10 kilometres it
 * is a day on which nothing was changed.
 */
const day = (date: string, endTime: string, kilometres: number) => ({
  ...{ date, starts_at: `${date} 08:00:00`, ends_at: `${date} ${endTime}:00`, hours_breaktime: 0 },
  expenses: [{ cost_component_id: 7, value: kilometres }],
})

test('a break that is longer than the day is refused where it is typed', async () => {
  show()
  await press('2026-03-05')
  await press('[continue]')
  await type('[times], [until]', '12:00', 0)
  // From 08:00 until 12:00 is 240 minutes, so a break of 300 can't fit, while the 30 typed later
  // does.
  await type('[breaktime]', '300', 0)
  await press('[continue]')
  // The field is still there because the error kept the form in the second step.
  const breaktime = screen.getByRole('textbox', { name: '[breaktime]' })
  expect(breaktime.getAttribute('aria-description')).toBe('[too-high]')
  await type('[breaktime]', '30', 0)
  await press('[continue]')
  // The confirm step has no fields, so a missing field means that the form went on.
  expect(screen.queryByRole('textbox', { name: '[breaktime]' })).toBeNull()
})

test('more expenses than may be declared are refused where they are typed', async () => {
  const sent = show({}, undefined, [], { max_value: 20 })
  await press('2026-03-05')
  await press('2026-03-04')
  await press('[continue]')
  // Row 1 is 5 March, though it was picked first. Its 25 is over the maximum of 20, and the 10 of
  // 4 March in row 0 is not.
  await type('Kilometers', '25', 1)
  await press('[continue]')
  const fields = screen.getAllByRole('textbox', { name: 'Kilometers' })
  expect(fields.map((field) => field.getAttribute('aria-invalid'))).toEqual([null, 'true'])
  // The maximum itself is allowed.
  await type('Kilometers', '20', 1)
  await press('[continue]')
  await press('[submit_plural]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  // The request keeps the order of picking, so 5 March comes first here although it was the second
  // row on screen.
  expect(sent[0]).toMatchObject({ shifts: [day('2026-03-05', '17:00', 20), day('2026-03-04', '17:00', 10)] })
})

test('a day that goes takes along what was typed for it, and nothing else', async () => {
  const sent = show()
  await press('2026-03-05')
  await press('2026-03-03')
  await press('2026-03-04')
  await press('[continue]')
  // the days stand in their own order
  await type('[times], [until]', '12:00', 0)
  // The rows are 3, 4 and 5 March, so this is for 5 March, and the 12:00 above for 3 March. Both
  // must stay with their own day when 4 March between them goes.
  await type('Kilometers', '25', 2)
  await press('[continue]')
  // Reaching the confirm step sends nothing yet.
  expect(sent).toEqual([])
  await press('[steps.dates]')
  // It was picked already, so this press takes it away.
  await press('2026-03-04')
  await press('[continue]')
  await press('[continue]')
  await press('[submit_plural]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  expect(sent[0]).toEqual({
    placement_id: 9,
    shifts: [day('2026-03-05', '17:00', 25), day('2026-03-03', '12:00', 10)],
  })
})

test('a double tap leads to the next step, and not past it', async () => {
  // The guard against stray presses works for this test alone: the function that it returns is
  // called when the test is done.
  onTestFinished(dropStrayPresses())
  const sent = show()
  await press('2026-03-05')
  const clickTwice = async (time: number) => {
    await act(async () => clickAt(time, screen.getByRole('button', { name: '[continue]' })))
    // Looked up anew, because after the first tap another button stands in the same place. In the
    // last step that is the one that submits.
    const next = screen.getByRole('button', { name: /^\[(continue|submit)\]$/ })
    // 150 ms is short enough to belong to the same double tap.
    await act(async () => clickAt(time + 150, next, 2))
  }
  await clickTwice(5000)
  screen.getByRole('group', { name: '[steps.times]' })
  // Four seconds later, so this pair counts as a new one and may lead to the next step again.
  await clickTwice(9000)
  screen.getByRole('group', { name: '[steps.confirm]' })
  // The last tap landed on the submit button and still sent nothing.
  expect(sent).toEqual([])
})

test('an expense that has ended is declared on the days before only', async () => {
  const sent = show({}, undefined, [], { valid_through: '2026-03-03' })
  await press('2026-03-03')
  await press('2026-03-04')
  await press('[continue]')
  // Two days but one field: 3 March is the last day of the expense and still counts, 4 March comes
  // after it.
  expect(screen.getAllByRole('textbox', { name: 'Kilometers' })).toHaveLength(1)
  await press('[continue]')
  await press('[submit_plural]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  const expenses = (value: number | null) => [{ cost_component_id: 7, value }]
  // The day after the end keeps a line for the expense, with null as its value.
  expect(sent[0]).toMatchObject({ shifts: [{ expenses: expenses(10) }, { expenses: expenses(null) }] })
})

test('an expense that usually is 0 can be declared all the same', async () => {
  // A default of 0 is falsy, so a check for truth instead of for presence would lose the expense.
  const declarable_expenses = [{ cost_component_id: 7, settings: { default_value: 0 } }]
  const sent = show({ settings: { declaration_settings: { declarable_expenses } } })
  await press('2026-03-05')
  await press('[continue]')
  await type('Kilometers', '25', 0)
  await press('[continue]')
  await press('[submit]')
  await vi.waitFor(() => expect(sent).toMatchObject([{ shifts: [day('2026-03-05', '17:00', 25)] }]))
})

test('what is wrong with a day is told with its date, though its fields are out of sight', async () => {
  // The index counts in the order that was sent, so 1 is the second day picked, 4 March.
  const errors = { 'shifts.1.starts_at': ['Dan staat er al een dienst.'] }
  const body = JSON.stringify({ message: 'Niet alles is goed ingevuld.', errors })
  const headers = { 'content-type': 'application/json' }
  show({}, () => new Response(body, { status: 422, headers }))
  await press('2026-03-03')
  await press('2026-03-04')
  await press('[continue]')
  await press('[continue]')
  await press('[submit_plural]')
  await screen.findByText(/4 maart 2026: Dan staat er al een dienst/)
  // The comma sets this text apart from the message above, which has a colon after the date.
  // getByText throws unless exactly one element matches.
  screen.getByText(/4 maart 2026, /)
})

test('the way back leads through the steps before it leaves the form', async () => {
  show()
  // Gives the form a history entry of its own, so that leaving it shows as another path.
  act(() => history.push('/form'))
  await press('2026-03-05')
  await press('[continue]')
  await press('[continue]')
  const goBack = () => act(async () => history.go(-1))
  await goBack()
  screen.getByRole('group', { name: '[steps.times]' })
  await goBack()
  screen.getByRole('group', { name: '[steps.dates]' })
  // Two times back went through two steps, and the path is still that of the form.
  expect(history.location.pathname).toBe('/form')
  await goBack()
  expect(history.location.pathname).not.toBe('/form')
})

test('where there is a choice, each day needs its location first', async () => {
  // With null the placement doesn't name its locations, and both of the store's are offered.
  show({ location_ids: null })
  await press('2026-03-05')
  await press('[continue]')
  // the button that led here can't be pressed yet: the keyboard goes on in the new step
  expect(document.activeElement).toBe(screen.getByRole('group', { name: '[steps.times]' }))
  // A function, because the button has to be read again after each change.
  const isHeld = () => screen.getByRole<HTMLButtonElement>('button', { name: '[continue]' }).disabled
  expect([isHeld(), screen.queryByRole('textbox')]).toEqual([true, null])
  screen.getByText('[no-location-yet]')
  await act(async () => void fireEvent.click(screen.getByRole('radio', { name: 'Locatie 4' })))
  // The four fields are from, until, the break and the kilometres. They appear only once the day
  // has a location.
  expect([isHeld(), screen.getAllByRole('textbox').length]).toEqual([false, 4])
  expect(screen.queryByText('[no-location-yet]')).toBeNull()
})

test('locations of one name are told apart by where they are', async () => {
  // Both get the same name here, so only the city of the address can tell them apart.
  show({ location_ids: null }, undefined, [], {}, () => 'Afdeling West')
  await press('2026-03-05')
  await press('[continue]')
  const names = screen.getAllByRole('radio').map((radio) => radio.closest('label')?.textContent)
  expect(names).toEqual(['Afdeling West (Utrecht)', 'Afdeling West (Zeist)'])
})

test('a day at a location that the placement has lost asks for another one', async () => {
  const sent = show({ location_ids: [3, 4] })
  await press('2026-03-05')
  await press('[continue]')
  await act(async () => void fireEvent.click(screen.getByRole('radio', { name: 'Locatie 4' })))
  // The day stays at location 4, which is no longer among those of the placement.
  await act(async () => change({ location_ids: [3] }))
  expect(screen.getByRole<HTMLButtonElement>('button', { name: '[continue]' }).disabled).toBe(true)
  // Though one location is left, it isn't filled in for the day: it has to be chosen.
  await act(async () => void fireEvent.click(screen.getByRole('radio', { name: 'Locatie 3' })))
  await press('[continue]')
  await press('[submit]')
  await vi.waitFor(() => expect(sent).toMatchObject([{ shifts: [{ location_id: 3 }] }]))
})

test('days that were picked but not sent are there on the next visit, but for those that were saved', async () => {
  show()
  await press('2026-03-03')
  await press('2026-03-04')
  await press('2026-03-05')
  await press('[continue]')
  await type('[times], [until]', '12:00', 0)
  await type('[times], [until]', '13:00', 1)
  // Unmounts the form without submitting, which ends the first visit.
  cleanup()
  // of long ago only the placement knows
  const shifts = [{ id: 2, ...worked('2026-03-05', '08:00', '17:00') } as Shift]
  // These are exactly the times that were typed for 3 March, so that day counts as saved. For 5
  // March the shift comes with the placement instead, which leaves only 4 March.
  const saved = { id: 1, placement_id: 9, ...worked('2026-03-03', '08:00', '12:00') }
  const sent = show({ shifts }, undefined, [saved])
  // No day is picked again: the button can be pressed because the days of the last visit are back.
  await press('[continue]')
  await press('[continue]')
  await press('[submit]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  expect(sent).toEqual([{ placement_id: 9, shifts: [day('2026-03-04', '13:00', 10)] }])
})

test('the evening that was not sent is there on the next visit, though the morning was declared', async () => {
  // It shares the date with the evening but not the times. From 08:00 until 12:00 doesn't touch
  // 18:00 until 21:00, so the evening must not be taken for saved.
  const morning = { id: 1, placement_id: 9, ...worked('2026-03-03', '08:00', '12:00') }
  show({}, undefined, [morning])
  await press('2026-03-03')
  await press('[continue]')
  await type('[times], [from]', '18:00', 0)
  await type('[times], [until]', '21:00', 0)
  cleanup()
  const sent = show({}, undefined, [morning])
  await press('[continue]')
  await press('[continue]')
  await press('[submit]')
  await vi.waitFor(() => expect(sent).toMatchObject([{ shifts: [worked('2026-03-03', '18:00', '21:00')] }]))
})

test('days from an earlier visit lose the expense that has ended meanwhile', async () => {
  show()
  await press('2026-03-03')
  await press('2026-03-04')
  cleanup()
  // The earlier visit gave both days 10 kilometres. Now the expense ends on 3 March, so only that
  // day keeps its 10, and 4 March is sent with null.
  const sent = show({}, undefined, [], { valid_through: '2026-03-03' })
  await press('[continue]')
  await press('[continue]')
  await press('[submit_plural]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  const expenses = (value: number | null) => [{ cost_component_id: 7, value }]
  expect(sent[0]).toMatchObject({ shifts: [{ expenses: expenses(10) }, { expenses: expenses(null) }] })
})

// The first case has no expense 6 at the earlier visit, the second has it at 4. On the next visit
// it is fixed at 5 in both.
test.each([
  ['can be declared', []],
  ['has another fixed value', [{ cost_component_id: 6, settings: { fixed_value: 4 } }]],
])('days from an earlier visit stay when an expense %s by now', async (_, earlier: DeclarableExpense[]) => {
  const listExpenses = (expenses: DeclarableExpense[]) => ({
    settings: {
      declaration_settings: {
        declarable_expenses: [...expenses, { cost_component_id: 7, settings: { default_value: 10 } }],
      },
    },
  })
  show(listExpenses(earlier))
  await press('2026-03-03')
  await press('[continue]')
  await type('[times], [until]', '12:00', 0)
  await type('Kilometers', '42', 0)
  cleanup()
  const sent = show(listExpenses([{ cost_component_id: 6, settings: { fixed_value: 5 } }]))
  await press('[continue]')
  await press('[continue]')
  await press('[submit]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  const worked = day('2026-03-03', '12:00', 42)
  // The fixed value is that of now, 5, also where the day was stored with 4. The end time and the
  // 42 kilometres that were typed stay.
  const expenses = [{ cost_component_id: 6, value: 5 }, ...worked.expenses]
  expect(sent).toEqual([{ placement_id: 9, shifts: [{ ...worked, expenses }] }])
})

test('a shift that is not over yet waits, until its times are changed', async () => {
  // The day is offered until 17:00, which is still to come at this moment. An end at 12:00 is not.
  vi.setSystemTime(new Date('2026-03-05T12:00:00Z'))
  show()
  await press('2026-03-05')
  await press('[continue]')
  const isHeld = () => screen.getByRole<HTMLButtonElement>('button', { name: '[continue]' }).disabled
  expect([isHeld(), Boolean(screen.queryByText('[not-worked-yet]'))]).toEqual([true, true])
  await type('[times], [until]', '12:00', 0)
  expect([isHeld(), Boolean(screen.queryByText('[not-worked-yet]'))]).toEqual([false, false])
})
