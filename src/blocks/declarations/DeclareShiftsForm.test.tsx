// @vitest-environment jsdom
import { act, cleanup, fireEvent, screen, within } from '@testing-library/react'
import { useState } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import type { UserType } from '@/core/auth/user'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import { TenantContext } from '@/core/tenant/context'
import type { Tenant } from '@/core/tenant/tenant'
import type { DeclareShiftsRequest } from '@/domain/actions/declarations'
import { buildShift } from '@/domain/rates/fixtures'
import type { DeclarableExpense } from '@/domain/records/rates'
import type { Declaration, Shift } from '@/domain/records/shifts'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { DeclareShiftsForm, type DeclareShiftsFormProps } from './DeclareShiftsForm'

// What a draft leaves in localStorage, the stubbed fetch and the tenant prefix all outlive an
// unmount, so without this a test would start from what the one before it left behind.
afterEach(() => {
  localStorage.clear()
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

/**
 * The ids are what the rest of the tests refer to: 7 is counted in units with at most 100, 8 and 9
 * are amounts. The map at the end adds the fields that all three share.
 */
const costComponents = [
  {
    id: 7,
    title: 'Kilometers',
    expense_settings: { expense_type: 'Units', unit_label: 'km', max_value: 100 },
  },
  { id: 8, title: 'Parkeren', expense_settings: { expense_type: 'Amount' } },
  { id: 9, title: 'Maaltijd', expense_settings: { expense_type: 'Amount' } },
].map((component) => ({ ...component, type: 'Expenses', payable_by: 'Client' }))

/**
 * Listed as 9, 8, 7 on purpose of order: the request has them as 7, 8, 9, so a place in this list
 * says nothing about the place in a row. Untouched, 7 is sent as 10, 8 as null and 9 as 0.
 */
const expenses: DeclarableExpense[] = [
  { cost_component_id: 9, settings: { fixed_value: 0 } },
  { cost_component_id: 8, settings: {} },
  { cost_component_id: 7, settings: { default_value: 10 } },
]

/** A day from 09:00 until 17:00 with a break of half an hour. */
const shiftOn = (day: number, fields: Partial<Shift> = {}): Shift => {
  // The zero is part of the text, so only days 1 to 9 give a valid date.
  const date = `2026-03-0${day}`
  // The given fields are spread last and replace whole values: a test that passes
  // declaration_settings gets none of the expenses above.
  return buildShift({
    ...{ id: day, date, starts_at: `${date} 09:00:00`, ends_at: `${date} 17:00:00` },
    ...{ status: 'Booked', worker_id: 5, location_id: 3 },
    declaration_settings: { declarable_expenses: expenses },
    ...fields,
  })
}

const tenant = { id: 1, name: 'Vlot' } as Tenant
/**
 * One mock for the whole file, which afterEach doesn't reset. It is reached only with keepsDraft,
 * and the first test that sets this is also the one that counts the calls.
 */
const warn = vi.fn()
/**
 * There is no toast.info here, which the form calls when an edit changed nothing. Such a test has
 * to run without keepsDraft, so that the context is null and the call is skipped.
 */
const feedback = { addPromise() {}, showError() {}, toast: { success() {}, warn } } as unknown as Feedback

/** Gives the form other props, as a list that is read again does. */
let change: (props: DeclareShiftsFormProps) => void

/**
 * Keeps the props in state, so that a test can swap them without mounting the form again; what was
 * typed would be lost otherwise. The new props replace the old ones as a whole, so a test has to
 * repeat editMode or keepsDraft where it still needs them.
 */
function ChangingForm(props: DeclareShiftsFormProps) {
  const [current, setCurrent] = useState(props)
  change = setCurrent
  return <DeclareShiftsForm redirectTo={null} {...current} />
}

/**
 * Renders the form and returns the list in which each request body lands once it is sent, so a
 * test can hold on to it from the start. The shifts and declarations at the end are what the store
 * knows, apart from the props: that is how a test makes the form older than the store.
 */
function show(
  props: DeclareShiftsFormProps,
  userType: UserType = 'Worker',
  answer?: Response,
  shifts: Shift[] = [],
  declarations: Declaration[] = [],
) {
  const sent: DeclareShiftsRequest[] = []
  vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)))
    // The same Response is given to each request, and its body can be read only once, so a test
    // with its own answer can send just one request.
    return answer ?? new Response('{}')
  })
  setTenantUrlPrefix(1)
  const { wrapper: Store } = createTestStore(
    {
      ...{ costComponents, shifts, declarations },
      locations: [3, 4].map((id) => ({ id, name: `Locatie ${id}`, client_id: 7 })),
      ...{ clients: [], shiftTypes: [], workers: [{ id: 5, user: { first_name: 'Wim', last_name: 'Bos' } }] },
    },
    { id: 1, type: userType },
  )
  renderInTheme(
    <TenantContext value={{ domain: null, tenant, refetch: async () => {} }}>
      <Store>
        <FeedbackContext value={props.keepsDraft ? feedback : null}>
          <ChangingForm {...props} />
        </FeedbackContext>
      </Store>
    </TenantContext>,
  )
  return sent
}

/**
 * The callback is async even for a plain event, so that state updates and promises that the event
 * starts can settle before the next line of a test looks at the screen.
 */
const act1 = (deed: () => unknown) => act(async () => void deed())
/**
 * The place counts the buttons with this name that are on the screen now, not the shifts. It moves
 * up as soon as an earlier row is skipped and no longer shows the button.
 */
const press = (name: string, place = 0) =>
  act1(() => fireEvent.click(screen.getAllByRole('button', { name })[place]!))
/**
 * Sets the whole text at once, as one change event, and counts places as press does.
 */
const type = (name: string, text: string, place = 0) =>
  act1(() => fireEvent.change(screen.getAllByRole('textbox', { name })[place]!, { target: { value: text } }))

/**
 * Translated texts turn up as their key in brackets here, so this is the name of the field for the
 * end time.
 */
const end = '[times], [until]'

test('a night shift is declared with its break and expenses; skipped shifts are not sent', async () => {
  const sent = show({ shifts: [shiftOn(2), shiftOn(3)] })
  await press('[skip]')
  // The first row was skipped and has no fields any more, so place 0 is now the shift of 3 March.
  await type('[times], [from]', '22:00')
  // An end before the start belongs to the next day: 22:00 until 06:00 on 3 March ends on 4 March.
  await type(end, '06:00')
  await type('[breaktime]', '45')
  await type('Kilometers', '42')
  // what can't earn a worker anything isn't asked
  expect(screen.queryByRole('group', { name: 'Maaltijd' })).toBeNull()
  await press('[submit]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  // The whole body is compared. The 45 minutes become 45 / 60 = 0.75 hours, parking without a
  // value is sent as null, and the meal goes along with its fixed 0 although no field showed it.
  expect(sent[0]).toEqual({
    auto_approve: false,
    shifts: [
      {
        ...{ shift_id: 3, starts_at: '2026-03-03 22:00:00', ends_at: '2026-03-04 06:00:00' },
        ...{ hours_breaktime: 0.75, on_call_starts_at: null, on_call_ends_at: null },
        ...{ on_call_active_periods: [], is_cancelled: false, cancellation_reason: null, comments: '' },
        expenses: [
          { cost_component_id: 7, value: 42 },
          { cost_component_id: 8, value: null },
          { cost_component_id: 9, value: 0 },
        ],
      },
    ],
  })
})

test('when the shifts are read again, each keeps what was filled in and whether it is skipped', async () => {
  const sent = show({ shifts: [shiftOn(2), shiftOn(3), shiftOn(4), shiftOn(5)] })
  // This skips shift 4. The rows with fields are then 2, 3 and 5, so place 1 below is shift 3.
  await press('[skip]', 2)
  await type('[breaktime]', '45', 1)
  await type('Kilometers', '42', 1)
  // the first is declared by now, the planner moved the next
  const moved = shiftOn(3, { starts_at: '2026-03-03 08:00:00' })
  // Shift 2 leaves, shift 1 is new and shift 3 starts an hour earlier, so every row but the last
  // two also gets another place or plan. Rows that were kept by place would mix up their values
  // here.
  await act1(() => change({ shifts: [shiftOn(1), moved, shiftOn(4), shiftOn(5)] }))
  await press('[submit]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  const { shifts } = sent[0]!
  expect(shifts.map((shift) => [shift.shift_id, shift.hours_breaktime, shift.expenses[0]?.value])).toEqual([
    [1, 0.5, 10],
    [3, 0.75, 42],
    [5, 0.5, 10],
  ])
  // Only the break and the kilometers of this shift were typed, so its start follows the new plan
  // while those two stay.
  expect(shifts[1]?.starts_at).toBe('2026-03-03 08:00:00')
})

test('what was filled in for an expense stays in sight when the shifts that it was usual on leave the list', async () => {
  // Without a default value this shift doesn't open the field for kilometers by itself.
  const byHand = shiftOn(3, {
    declaration_settings: { declarable_expenses: [{ cost_component_id: 7, settings: {} }] },
  })
  const sent = show({ shifts: [byHand] })
  // Shift 2 has a default of 10 kilometers and so brings the field to both rows; place 1 is the
  // row of shift 3.
  await act1(() => change({ shifts: [shiftOn(2), byHand] }))
  await type('Kilometers', '42', 1)
  // Shift 2 leaves again. Were the field to go with it, the 42 would still be sent, but nobody
  // could see or change it.
  await act1(() => change({ shifts: [byHand] }))
  expect(screen.getByRole('textbox', { name: 'Kilometers' })).toHaveProperty('value', '42')
  await press('[submit]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  expect(sent[0]?.shifts[0]?.expenses).toEqual([{ cost_component_id: 7, value: 42 }])
})

test('what was filled in for an expense stays with it when others can be declared, and never counts for those', async () => {
  const declarable = (...ids: number[]) =>
    shiftOn(2, {
      declaration_settings: {
        declarable_expenses: ids.map((id) => ({ cost_component_id: id, settings: { default_value: 1 } })),
      },
    })
  const sent = show({ shifts: [declarable(7, 8)] })
  await type('Kilometers', '42')
  await type('Parkeren', '12,50')
  // Parking moves from place 1 to place 0 in the row. Values that stayed at their place would give
  // the 42 kilometers to parking and 12.50 to the meal.
  await act1(() => change({ shifts: [declarable(8, 9)] }))
  await press('[submit]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  expect(sent[0]?.shifts[0]?.expenses).toEqual([
    { cost_component_id: 8, value: 12.5 },
    { cost_component_id: 9, value: 1 },
  ])
  // Now the meal takes the place that parking had, and must start from its own default of 1
  // instead of the 12.5.
  await act1(() => change({ shifts: [declarable(9)] }))
  await press('[submit]')
  await vi.waitFor(() => expect(sent).toHaveLength(2))
  expect(sent[1]?.shifts[0]?.expenses).toEqual([{ cost_component_id: 9, value: 1 }])
})

test('who begins a night after midnight begins on the next day', async () => {
  const night = shiftOn(3, { starts_at: '2026-03-03 22:00:00', ends_at: '2026-03-04 07:00:00' })
  const sent = show({ shifts: [night] })
  // Midnight on 3 March would make a shift of 31 hours until 07:00 on the 4th, so the start has to
  // move to the next day while the end stays.
  await type('[times], [from]', '00:00')
  await press('[submit]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  expect(sent[0]?.shifts[0]).toMatchObject({
    starts_at: '2026-03-04 00:00:00',
    ends_at: '2026-03-04 07:00:00',
  })
})

test('without a shift to declare nothing is sent', async () => {
  const sent = show({ shifts: [shiftOn(2)] })
  await press('[skip]')
  await press('[submit]')
  // The message comes from the error that the submit throws when no row is left to send.
  expect(screen.queryByText(/all-skipped/)).not.toBeNull()
  expect(sent).toEqual([])
})

test('what is missing or too much is said at its field, and so is what the server refuses', async () => {
  // The server counts places in the request, where the skipped shift is missing, so place 0 is
  // shift 3.
  const errors = { 'shifts.0.ends_at': ['Te laat'] }
  const refusal = new Response(JSON.stringify({ message: 'Fout', errors }), { status: 422 })
  const sent = show({ shifts: [shiftOn(2), shiftOn(3), shiftOn(4)] }, 'Worker', refusal)
  await press('[skip]')
  // Of the rows that still have this button, shifts 3 and 4, this is the second. It gets no
  // reason, which is the first mistake; the 101 kilometers for shift 3, one over the maximum, are
  // the other.
  await press('[not-worked]', 1)
  await type('Kilometers', '101')
  await press('[submit]')
  expect(sent).toEqual([])
  expect(screen.queryAllByText(/cancellation-reason-required/)).not.toHaveLength(0)
  expect(screen.queryAllByText(/max-value/)).not.toHaveLength(0)
  // who didn't work has no field to mend it in
  await press('[not-worked]')
  // Shift 3 isn't worked now either, so its 101 kilometers no longer count. Both shifts lack a
  // reason, so still nothing is sent.
  await press('[submit]')
  expect(screen.queryAllByText(/max-value/)).toHaveLength(0)
  // Place 0 is the skipped shift 2, so this brings back shift 3. Its button then disappears, which
  // is why the same place brings back shift 4 next.
  await press('[undo]', 1)

  await press('[undo]', 1)
  // Exactly the maximum is allowed.
  await type('Kilometers', '100')
  await press('[submit]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  // the first that was sent is the second of the form
  const marked = await screen.findAllByText(/Te laat/)
  expect(marked.length).toBeGreaterThan(0)
})

test('one comment is asked for all changed shifts at a location', async () => {
  const shifts = [shiftOn(2), shiftOn(3), shiftOn(4, { location_id: 4 }), shiftOn(5)]
  const sent = show({ shifts, enableComments: true, groupComments: true, requireCommentsWhenModified: true })
  // Shifts 2 and 3 at location 3 and shift 4 at location 4 end later than planned; shift 5 stays
  // as it was.
  for (const place of [0, 1, 2]) await type(end, '18:00', place)
  await press('[submit]')
  // Leaving the dialog stops the whole submit, so the next one asks from the beginning.
  await press('[cancel]')
  expect(sent).toEqual([])

  await press('[submit]')
  // One dialog for each location, in turn: the first comment is for shifts 2 and 3, the second for
  // shift 4.
  for (const comment of ['Overdracht', 'Drukte']) {
    const dialog = screen.getByRole('dialog')
    expect(within(dialog).getByRole('button', { name: '[ok]' })).toHaveProperty('disabled', true)
    await act1(() => fireEvent.change(within(dialog).getByRole('textbox'), { target: { value: comment } }))
    await press('[ok]')
  }
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  // Shift 5 is at the first location too, but as its times didn't change it doesn't get the
  // comment.
  expect(sent[0]?.shifts.map(({ comments }) => comments)).toEqual(['Overdracht', 'Overdracht', 'Drukte', ''])
})

test('a comment about other times, which no row shows, goes when the times are as planned again', async () => {
  const shifts = [shiftOn(2), shiftOn(4, { location_id: 4 })]
  const sent = show({ shifts, enableComments: true, groupComments: true, requireCommentsWhenModified: true })
  const explain = async (comment: string) => {
    await act1(() =>
      fireEvent.change(screen.getByRole('textbox', { name: /comments/ }), { target: { value: comment } }),
    )
    await press('[ok]')
  }
  for (const place of [0, 1]) await type(end, '18:00', place)
  await press('[submit]')
  await explain('Overdracht')
  // This leaves the second dialog, after the comment for the first location was already given.
  await press('[cancel]')
  // Shift 2 is as planned again, so the next submit asks for the other location only. The first
  // comment has no field in which somebody could clear it, and may not be sent.
  await type(end, '17:00')
  await press('[submit]')
  await explain('Drukte')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  expect(sent[0]?.shifts.map(({ comments }) => comments)).toEqual(['', 'Drukte'])
})

test('no comment is asked for while a time is a mistake', async () => {
  const sent = show({ shifts: [shiftOn(2)], enableComments: true, requireCommentsWhenModified: true })
  // The break alone is reason enough to ask for a comment, so it is the impossible end time that
  // holds the dialog back.
  await type('[breaktime]', '45')
  await type(end, '25:61')
  await press('[submit]')
  expect(screen.queryByRole('dialog')).toBeNull()
  expect(sent).toEqual([])
  await type(end, '17:00')
  await press('[submit]')
  // The query is the check: getByRole throws when there is no dialog.
  screen.getByRole('dialog')
})

test('an expense is added to the other shifts at the location too, but for those where it is fixed', async () => {
  // On this shift parking has a fixed value of 3, which the added expense may not replace.
  const fixed = {
    declarable_expenses: [expenses[2]!, { cost_component_id: 8, settings: { fixed_value: 3 } }],
  }
  const elsewhere = shiftOn(4, { location_id: 4 })
  const sent = show({
    shifts: [shiftOn(2), shiftOn(3), elsewhere, shiftOn(5, { declaration_settings: fixed })],
  })
  await press('[add-expenses]')
  const dialog = within(screen.getByRole('dialog'))
  await act1(() => fireEvent.click(dialog.getByRole('combobox')))
  await act1(() => fireEvent.click(screen.getByRole('option', { name: 'Parkeren' })))
  await act1(() => fireEvent.change(dialog.getByRole('textbox'), { target: { value: '12,50' } }))
  // The switch in the dialog extends the expense from the one shift to the others at its location.
  await act1(() => fireEvent.click(dialog.getByRole('switch')))
  await act1(() => fireEvent.click(dialog.getByRole('button', { name: '[submit]' })))
  await press('[submit]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  // Place 1 is parking. Shifts 2 and 3 get the 12.50, shift 4 is at another location and stays
  // empty, and shift 5 keeps its fixed 3.
  expect(sent[0]?.shifts.map((shift) => shift.expenses[1]?.value)).toEqual([12.5, 12.5, null, 3])
})

test('a declared shift starts from what was declared, and is never outside its time on call', async () => {
  const onCall = { on_call_starts_at: '2026-03-02 10:00:00', on_call_ends_at: '2026-03-02 16:00:00' }
  const declaration = {
    ...{ id: 1, shift_id: 2, approved_at: '2026-03-03 10:00:00', comments: 'Gelukt' },
    components: [{ id: 1, cost_component_id: 8, quantity: 4.5, amount: 4.5 }],
    shift_attributes: {},
  } as Declaration
  const illness = {
    ...{ ...declaration, id: 2, shift_id: 3, approved_at: null, components: [], comments: 'Griep' },
    is_disputed: true,
    shift_attributes: { ...declaration.shift_attributes, is_cancelled: true, cancellation_reason: 'Sick' },
  } satisfies Declaration
  const awaited = { approved_at: null, approval_required_from_user_type: 'Worker' } as const
  // Two declarations for one shift: an approved one and a later one that waits for the worker. The
  // later one decides what the row starts from.
  const corrected = [
    { ...declaration, id: 3, shift_id: 4 },
    { ...declaration, ...awaited, id: 4, shift_id: 4, components: [], comments: 'Was eerder weg' },
  ]
  const sent = show(
    {
      ...{ editMode: true, existingDeclarations: [declaration, illness, ...corrected] },
      shifts: [shiftOn(2, { on_call_shift_type: 'StandByAtHome', ...onCall }), shiftOn(3), shiftOn(4)],
    },
    'Staff',
  )
  expect(screen.queryByRole('button', { name: '[skip]' })).toBeNull()
  expect(screen.queryAllByText('Wim Bos')).toHaveLength(3)
  // who approves all of them sees what others think of it
  for (const state of ['[locked]', '[dispute]', '[awaits-worker]']) screen.getByText(state)
  // also what stays as it is
  await act1(() => fireEvent.click(screen.getByRole('switch')))
  // on the way to a later end
  await type(end, '11:00')
  // The end at 11:00 cut the time on call to 10:00 until 11:00. It has to be worked out again from
  // the planned 16:00, or it would stay at 11:00 instead of growing to 15:00.
  await type(end, '15:00')
  await press('[submit-edit]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  expect(sent[0]?.shifts).toMatchObject([
    { on_call_starts_at: onCall.on_call_starts_at, on_call_ends_at: '2026-03-02 15:00:00', comments: '' },
    { is_cancelled: true, cancellation_reason: 'Sick', cancellation_comments: 'Griep', comments: '' },
    // why the client corrected it, which the new declaration takes the place of
    { comments: 'Was eerder weg' },
  ])
  expect(sent[0]?.shifts[0]?.expenses[1]).toEqual({ cost_component_id: 8, value: 4.5 })
  // home before the time on call began
  await type(end, '09:45')
  await press('[submit-edit]')
  await vi.waitFor(() => expect(sent).toHaveLength(2))
  const leftAt = '2026-03-02 09:45:00'
  expect(sent[1]?.shifts[0]).toMatchObject({ on_call_starts_at: leftAt, on_call_ends_at: leftAt })
})

test('who worked after all fills in the expenses anew, when nothing tells of them any more', async () => {
  const absence = {
    ...{ id: 1, shift_id: 2, components: [] },
    shift_attributes: { is_cancelled: true, cancellation_reason: 'Sick' },
  } as unknown as Declaration
  const worked = { ...absence, id: 2, shift_id: 3, shift_attributes: {} } as Declaration
  show({ editMode: true, existingDeclarations: [absence, worked], shifts: [shiftOn(2), shiftOn(3)] })
  expect(screen.queryByRole('textbox', { name: 'Parkeren' })).toBeNull()
  await press('[undo]')
  // Fails on more than one match too, so it also shows that the shift that was worked, and
  // declared without parking, gets no field for it.
  screen.getByRole('textbox', { name: 'Parkeren' })
})

test('who changes one of many declared shifts leaves the others to whoever they wait for', async () => {
  const shifts = [shiftOn(2), shiftOn(3)]
  const existingDeclarations = shifts.map(
    (shift) =>
      ({
        ...{ id: shift.id, shift_id: shift.id, shift_attributes: { ...shift } },
        // more than may be declared today
        components: shift.id === 2 ? [{ id: 1, cost_component_id: 7, quantity: 120, amount: 12 }] : [],
      }) as object,
  ) as Declaration[]
  const onSuccess = vi.fn()
  const sent = show({ editMode: true, existingDeclarations, shifts, onSuccess }, 'Staff')
  // on second thoughts it was worked
  await press('[not-worked]')
  await act1(() => fireEvent.click(screen.getByRole('combobox')))
  await act1(() => fireEvent.click(screen.getAllByRole('option')[0]!))
  await press('[undo]')
  await press('[submit-edit]')
  // An edit without changes sends nothing but still ends as a success. The 120 kilometers, over
  // the maximum of 100, don't stop it, as unchanged rows aren't checked.
  await vi.waitFor(() => expect(onSuccess).toHaveBeenCalledOnce())
  expect(sent).toEqual([])
  await type(end, '18:00', 1)
  await press('[submit-edit]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  expect(sent[0]?.shifts.map(({ shift_id }) => shift_id)).toEqual([3])
})

test('a declaration that was changed meanwhile is seen before it is changed again', async () => {
  const shifts = [shiftOn(2)]
  const [read, saved] = ['10:00', '10:05'].map(
    (time) =>
      ({
        ...{ id: 1, shift_id: 2, components: [], shift_attributes: { ...shifts[0] } },
        updated_at: `2026-03-04 ${time}:00`,
      }) as object as Declaration,
  ) as [Declaration, Declaration]
  // The form opens with the declaration of 10:00 while the store already has the one of 10:05.
  const sent = show({ editMode: true, existingDeclarations: [read], shifts }, 'Staff', undefined, shifts, [
    saved,
  ])
  await type(end, '18:00')
  await press('[submit-edit]')
  expect(screen.queryAllByText(/changed-meanwhile/)).not.toHaveLength(0)
  // With the newer declaration the form is up to date. That a request follows also shows that the
  // typed 18:00 stayed, since an edit without changes sends nothing.
  await act1(() => change({ editMode: true, existingDeclarations: [saved], shifts }))
  await press('[submit-edit]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
})

// Each case changes one planned field of shift 3 in the store. The parameter called change hides
// the function of that name in the test.
test.each<[string, Partial<Shift>]>([
  ['hours that a colleague declared meanwhile are not written over', { status: 'Declared' }],
  ['nobody gets the hours of who worked on the shift before them', { worker_id: 6 }],
  ['a night on call isn’t declared by an old plan', { on_call_ends_at: '2026-03-03 16:00:00' }],
])('%s', async (_, change) => {
  const shifts = [shiftOn(2), shiftOn(3)].map((shift) => ({ ...shift, updated_at: '2026-03-04 10:00:00' }))
  // Both are five minutes newer in the store, but shift 2 is otherwise equal. A later time alone
  // doesn't make a shift outdated, so it can be sent below.
  const [same, changed] = shifts.map((shift) => ({ ...shift, updated_at: '2026-03-04 10:05:00' }))
  const sent = show({ shifts }, 'Worker', undefined, [same!, { ...changed!, ...change }])
  await press('[submit]')
  expect(screen.queryAllByText(/changed-meanwhile/)).not.toHaveLength(0)
  expect(sent).toEqual([])
  // Skipping the outdated shift is enough, because rows that aren't sent aren't compared with the
  // store.
  await press('[skip]', 1)
  await press('[submit]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  expect(sent[0]?.shifts.map(({ shift_id }) => shift_id)).toEqual([2])
})

test.each([404, 422])('a shift that is refused with %i leaves the list once it is gone', async (status) => {
  const shifts = [shiftOn(2), shiftOn(3)]
  const gone = new Response(JSON.stringify({ message: 'Weg' }), { status })
  // Stands in for reading the list again, which no longer has the first shift. Either status has
  // to lead here.
  const sent = show({ shifts, onOutdated: () => change({ shifts: shifts.slice(1) }) }, 'Worker', gone)
  await press('[submit]')
  await vi.waitFor(() => expect(screen.getAllByRole('textbox', { name: 'Kilometers' })).toHaveLength(1))
  // The shift that is left waits for the next submit; the form doesn't send it by itself.
  expect(sent).toHaveLength(1)
})

test('what changed meanwhile is read again, and what was typed for other shifts stays', async () => {
  const shifts = [2, 3, 4].map((day) => shiftOn(day, { updated_at: '2026-03-04 10:00:00' }))
  const [first, ...others] = shifts as [Shift, Shift, Shift]
  const later = { updated_at: '2026-03-04 10:05:00' }
  const moved = { ...others[0], ...later, starts_at: '2026-03-03 10:00:00' }
  const cancelled: Shift = { ...others[1], ...later, status: 'Cancelled' }
  // The new list agrees with the store: the moved shift has its new start and the cancelled one is
  // gone. That is why the second submit gets through.
  const onOutdated = () => change({ shifts: [first, moved] })
  const sent = show({ shifts, onOutdated }, 'Worker', undefined, [first, moved, cancelled])
  await type(end, '18:00')
  // Shifts 3 and 4 differ from the store, so this submit sends nothing and reads the list again
  // instead.
  await press('[submit]')
  expect(sent).toEqual([])
  await press('[submit]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  expect(sent[0]?.shifts).toMatchObject([{ ends_at: '2026-03-02 18:00:00' }, { starts_at: moved.starts_at }])
})

test('hours that were filled in wait for who looks something up, or whose phone ends the app', async () => {
  const shifts = [shiftOn(2), shiftOn(3), shiftOn(4), shiftOn(5)]
  // Unmounts the form and opens a new one. localStorage is left alone in between, as on a next
  // visit.
  const open = (list: Shift[]) => {
    cleanup()
    return show({ shifts: list, keepsDraft: true })
  }
  open(shifts)
  await type(end, '18:00', 0)
  await type('Kilometers', '42', 0)
  await type(end, '19:00', 1)
  await press('[skip]', 2)

  const moved = shiftOn(3, { starts_at: '2026-03-03 10:00:00' })
  // Shift 3 now starts at 10:00, so the 19:00 that was filled in for the old plan is dropped.
  open([shifts[0]!, moved, shifts[2]!, shifts[3]!])
  // it starts anew, and says so once
  const sent = open([shifts[0]!, moved, shifts[2]!, shifts[3]!])
  expect(warn).toHaveBeenCalledExactlyOnceWith('di 3 maart 2026: [renewed-meanwhile]')
  await press('[submit]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  // Shift 2 comes back as typed, shift 3 as planned until 17:00, shift 4 is still skipped and
  // shift 5 was never touched.
  expect(sent[0]?.shifts).toMatchObject([
    { ends_at: '2026-03-02 18:00:00', expenses: [{ value: 42 }, {}, {}] },
    { starts_at: moved.starts_at, ends_at: moved.ends_at },
    { shift_id: 5 },
  ])

  // the others leave the list: nobody declares what they skipped
  await act1(() => change({ shifts: [shifts[2]!], keepsDraft: true }))
  // The form is still open, so shift 4 is still skipped, and with no other row there is nothing to
  // send.
  await press('[submit]')
  expect(screen.queryByText(/all-skipped/)).not.toBeNull()
  expect(sent).toHaveLength(1)

  // on the next visit it is what there is to declare
  const later = open([shifts[2]!])
  await press('[submit]')
  await vi.waitFor(() => expect(later).toHaveLength(1))
})

test('hours that were filled in stay when other expenses can be declared by now', async () => {
  const open = (declarable_expenses: DeclarableExpense[]) => {
    cleanup()
    return show({ shifts: [shiftOn(2, { declaration_settings: { declarable_expenses } })], keepsDraft: true })
  }
  const usually = (cost_component_id: number, default_value: number) => ({
    cost_component_id,
    settings: { default_value },
  })
  open([usually(8, 10), usually(9, 5)])
  await type(end, '18:00')
  await type('Parkeren', '42')
  await type('Maaltijd', '8')
  const fixed = { cost_component_id: 9, settings: { fixed_value: 6 } }
  // Parking moves from place 0 to place 1 and keeps its 42, as values are found by cost component.
  // The kilometers are new and start at 30, and the fixed 6 wins over the 8 that was typed for the
  // meal.
  const sent = open([usually(7, 30), usually(8, 12), fixed])
  await press('[submit]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  expect(sent[0]?.shifts).toMatchObject([
    { ends_at: '2026-03-02 18:00:00', expenses: [{ value: 30 }, { value: 42 }, { value: 6 }] },
  ])
})

test('a time on call that a slip of the pen cut short is whole again once that is mended on a later visit', async () => {
  const onCall = { on_call_starts_at: '2026-03-02 10:00:00', on_call_ends_at: '2026-03-02 16:00:00' }
  const shifts = [shiftOn(2, { on_call_shift_type: 'SleepAtLocation', ...onCall })]
  show({ shifts, keepsDraft: true })
  // The shift now ends before the time on call begins at 10:00, so the draft is saved while
  // nothing of that time is left.
  await type(end, '09:30')
  cleanup()
  const sent = show({ shifts, keepsDraft: true })
  // 17:15 is after 16:00, so the whole time on call fits again. It can only come back from the
  // plan, as the draft was saved with the short one.
  await type(end, '17:15')
  await press('[submit]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  expect(sent[0]?.shifts).toMatchObject([{ ends_at: '2026-03-02 17:15:00', ...onCall }])
})
