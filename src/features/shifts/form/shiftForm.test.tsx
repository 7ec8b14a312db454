// @vitest-environment jsdom
import { act, fireEvent, screen, within } from '@testing-library/react'
import { useEffect, useEffectEvent } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import type { UserType } from '@/core/auth/user'
import { buildMarginFormula, buildResources, client, formulaLine } from '@/domain/rates/fixtures'
import type { ShiftType } from '@/domain/records/rates'
import type { FlowConfigurationSettings } from '@/domain/records/settings'
import type { WeekSchedule } from '@/domain/records/shifts'
import { createTestStore } from '@/domain/store/testStore'
import { useFieldArray } from '@/ui/forms/engine/useFieldArray'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { useFormData } from '@/ui/forms/useFormData'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { ShiftDatesEditor } from './ShiftDatesEditor'
import { defaultShiftDaysTemplate, type ShiftDayValues } from './shiftDays'

// The repeat dialog starts from the settings that were used last, so without this a repeat in one
// test would change the first choices in the next. The submit mock is shared by all tests, and its
// calls would add up.
afterEach(() => {
  localStorage.clear()
  submit.mockClear()
})

interface BatchData {
  shift_attributes: object
  shifts: ShiftDayValues[]
}

/**
 * Rows writes the form's values here each time it renders. A test reads them after its act is done
 * and so sees the latest ones.
 */
let data: BatchData
const submit = vi.fn()

interface RowsProps {
  shifts: ShiftDayValues[]
  showRates?: boolean
  weekSchedule?: WeekSchedule
}

/**
 * Stands in for the page around the editor: it gives the dates of the rows and turns the editor's
 * callbacks into changes of the field array. Changes to the week schedule are ignored.
 */
function Rows({ shifts, showRates, weekSchedule = defaultShiftDaysTemplate }: RowsProps) {
  data = useFormData<BatchData>()
  const { append, remove } = useFieldArray({ name: 'shifts' })
  // The rows are appended once after mounting instead of being initial data. As an effect event it
  // can use shifts and append while the effect has no dependencies; an effect that ran again would
  // add the rows twice.
  const addAll = useEffectEvent(() => {
    for (const shift of shifts) append(shift)
  })
  useEffect(() => addAll(), [])
  return (
    <ShiftDatesEditor
      dates={data.shifts.map(({ date }) => date ?? '')}
      showRates={showRates}
      flowConfiguration={null}
      weekSchedule={weekSchedule}
      onChangeWeekSchedule={() => {}}
      onDeleteDate={(_, position) => remove(position)}
      onDuplicateDate={(_, fields) => append(fields)}
      onRepeatDate={(fields, dates) => {
        // The date goes after the fields, so that it replaces one that they may hold.
        for (const date of dates) append({ ...fields, date })
      }}
    />
  )
}

interface BatchOptions extends Pick<RowsProps, 'showRates' | 'weekSchedule'> {
  settings?: FlowConfigurationSettings
  /** All in one set. */
  shiftTypes?: ShiftType[]
  userType?: UserType
  /** None fits the location and role. */
  withoutConfiguration?: boolean
  /** The client's contact may not see any. */
  hidesRates?: boolean
}

/**
 * Every row in show starts with these, and what a test gives for a row goes over them. Expected
 * rows are built from them too, so another value here changes what many tests ask for.
 */
const times = { start_time: '08:00', end_time: '17:00', minutes_breaktime: 30, number_of_workers: 1 }

/**
 * The ids point to the location, role and flow configuration that show puts in the store, and have
 * to stay equal to those.
 */
const emptyBatch: BatchData = {
  shift_attributes: { location_id: 3, role_id: 2, flow_configuration_id: 1 },
  shifts: [],
}

function Batch(props: RowsProps) {
  const form = useForm<BatchData>({ initialData: emptyBatch, onSubmit: submit })
  return (
    <Form form={form} hideDebugSection>
      <Rows {...props} />
    </Form>
  )
}

/**
 * Fills a store with the records that the form refers to and renders the rows in it. Only staff
 * get the margin formula, and a shift type set exists only if there are types, which then need
 * shift_type_set_id 1.
 */
function show(shifts: ShiftDayValues[], options: BatchOptions = {}) {
  const { settings = {}, shiftTypes = [], userType = 'Staff', ...others } = options
  const { withoutConfiguration, hidesRates, ...rows } = others
  // Puts 2.5 on top of the worker's rate: 20 for the worker makes 22.50 for the client, and 30 for
  // the client leaves 27.50.
  const marginFormula = buildMarginFormula('WorkerRate', [formulaLine('MediationAmount', 2.5)])
  const shiftTypeSets = shiftTypes.length ? [{ id: 1, title: 'Zorg', sort_order: 1 }] : []
  const { wrapper: Store } = createTestStore(
    {
      // clients don't hold the rules of prices
      ...(userType === 'Staff' && buildResources({ marginFormulas: [marginFormula] })),
      ...{ shiftTypes, shiftTypeSets },
      ...{ clients: [client], tenantSettings: [], workers: [], placements: [] },
      clientContacts: [{ id: 1, user_id: 1, flags: { hide_rates: hidesRates } }],
      locations: [{ id: 3, client_id: client.id }],
      roles: [{ id: 2 }],
      flowConfigurations: withoutConfiguration ? [] : [{ id: 1, settings }],
    },
    { id: 1, type: userType },
  )
  renderInTheme(
    <Store>
      <Batch shifts={shifts.map((row) => ({ ...times, ...row }))} {...rows} />
    </Store>,
  )
}

/**
 * Each row has buttons with the same names, so the position picks one in the order on the screen,
 * which is by date and not that of the data. The async act lets updates that follow the click
 * finish first.
 */
const press = (name: string | RegExp, position = 0) =>
  act(async () => fireEvent.click(screen.getAllByRole('button', { name })[position]!))

/**
 * Sets the whole value in one change, not key by key.
 */
const type = (input: HTMLElement, value: string) =>
  act(async () => fireEvent.change(input, { target: { value } }))

// The data keep the order in which rows were added, while the screen sorts them by date. Position
// 1 of the duplicate buttons is therefore 3 March, the first row in the data, and position 0 of
// the repeat buttons is 2 March.
test('rows stand by date; copies take over the times but no comments', async () => {
  show([
    { date: '2026-03-03', comments: 'Achterom' },
    { date: '2026-03-02', start_time: '09:00' },
  ])
  expect(screen.getAllByText(/maart 2026/).map(({ textContent }) => textContent)).toEqual([
    'ma 2 maart 2026',
    'di 3 maart 2026',
  ])
  await press('[duplicate]', 1)
  await press('[repeat]')
  const dialog = within(screen.getByRole('dialog'))
  await type(dialog.getByRole('spinbutton', { name: '[ends-option.occurences]' }), '2')
  await act(async () => fireEvent.click(dialog.getByRole('button', { name: '[submit]' })))

  // The third row is the copy of 3 March, without its comments. The last two are the repeats of 2
  // March, one and two days later with its 09:00.
  expect(data.shifts.map(({ date, start_time, comments }) => [date, start_time, comments])).toEqual([
    ['2026-03-03', '08:00', 'Achterom'],
    ['2026-03-02', '09:00', undefined],
    ['2026-03-03', '08:00', undefined],
    ['2026-03-03', '09:00', undefined],
    ['2026-03-04', '09:00', undefined],
  ])
  expect(document.querySelectorAll('[data-icon="copy"]').length).toBeGreaterThan(0)

  // of three rows on that date only the one that was pressed goes
  await press('[delete]', 2)
  // On the screen 2 March comes first, then the three rows of 3 March, so position 2 is one of
  // those three. Deleting by date alone would have taken all of them.
  expect(data.shifts.map(({ date }) => date)).toEqual([
    '2026-03-03',
    '2026-03-02',
    '2026-03-03',
    '2026-03-04',
  ])
})

// 6 March 2026 is a Friday. The first settings repeat once, a day later, which is a Saturday, and
// the type is only for days 1 to 5.
test('a shift that is repeated on a day without its type asks for another one', async () => {
  const shift_attributes = { start_time: '08:00', end_time: '17:00', minutes_breaktime: 30 }
  const onWeekdays = { code: 'D', title: 'Dagdienst', days_of_week: [1, 2, 3, 4, 5] }
  show([{ date: '2026-03-06', shift_type_id: 5 }], {
    shiftTypes: [{ id: 5, shift_type_set_id: 1, key: 'day', ...onWeekdays, shift_attributes }],
  })
  const save = () => act(async () => fireEvent.submit(document.querySelector('form')!))
  await press('[repeat]')
  await press('[submit]')
  expect(data.shifts.map(({ date }) => date)).toEqual(['2026-03-06', '2026-03-07'])
  await save()
  // The Saturday row still holds type 5, which it can't have, and that stops the submit.
  expect(submit).not.toHaveBeenCalled()

  await press('[clear]', 1)
  await save()
  // The cleared type is null in what is submitted, and the Friday keeps its own.
  expect(submit.mock.lastCall?.[0].shifts).toMatchObject([{ shift_type_id: 5 }, { shift_type_id: null }])
})

// The refused date must not block the dialog once the end no longer depends on it.
test('a repeat until too late a date says so, and goes on once a number of times is chosen', async () => {
  show([{ date: '2026-03-02' }])
  await press('[repeat]')
  const dialog = within(screen.getByRole('dialog'))
  const choose = (name: string) => act(async () => fireEvent.click(dialog.getByRole('radio', { name })))
  const repeat = () => act(async () => fireEvent.click(dialog.getByRole('button', { name: '[submit]' })))

  await choose('[ends-option.date]')
  const lastDate = dialog.getByRole('combobox', { name: '[ends-option.date]' })
  await type(lastDate, '30-09-2026')
  await act(async () => fireEvent.blur(lastDate))
  await repeat()
  // Nothing was added, and the dialog stays open with a message at the field for the end.
  expect(data.shifts).toHaveLength(1)
  dialog.getByText(/^\[ends\]/, { selector: 'strong *' })

  // The number of times is still 1 from the first settings, so one row follows, on 3 March.
  await choose('[ends-option.occurences]')
  await repeat()
  expect(data.shifts.map(({ date }) => date)).toEqual(['2026-03-02', '2026-03-03'])
})

// The mocked matchMedia says yes to every query, which makes the dialog show the native date
// input. That one takes its value as year-month-day, unlike the text field in the test before.
test('too late a date from a device’s own control is forgotten with another choice', async () => {
  show([{ date: '2026-03-02' }])
  vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: true } as MediaQueryList)
  await press('[repeat]')
  const dialog = within(screen.getByRole('dialog'))
  const choose = (name: string) => act(async () => fireEvent.click(dialog.getByRole('radio', { name })))
  await choose('[ends-option.date]')
  await type(document.querySelector<HTMLElement>('[type=date]')!, '2026-09-30')
  // Going to the other choice and back must bring the first end date again, the day after the
  // shift. As that day itself counts, exactly one repeat on 3 March is left.
  await choose('[ends-option.occurences]')
  await choose('[ends-option.date]')
  await act(async () => fireEvent.click(dialog.getByRole('button', { name: '[submit]' })))
  expect(data.shifts.map(({ date }) => date)).toEqual(['2026-03-02', '2026-03-03'])
})

const sleep = 'SleepAtLocation'

// Without types there is nothing to choose, a single type is a switch that bears its name, and
// from two on there is a select.
test.each([
  [[], [], []],
  [[sleep], [], [`[${sleep}]`]],
  [[sleep, 'StandByAtHome'], ['[on-call-times]'], []],
] as const)(
  'with the on-call types %s a row offers its choice',
  (allowedOnCallShiftTypes, selects, switches) => {
    show([{ date: '2026-03-03' }], { settings: { allowedOnCallShiftTypes: [...allowedOnCallShiftTypes] } })
    // Reads the labels of all elements with a role, so that a control too many fails the test as
    // well as one that is missing.
    const names = (role: string) => screen.queryAllByRole(role).map((each) => each.getAttribute('aria-label'))
    expect([names('combobox'), names('switch')]).toEqual([selects, switches])
  },
)

// With one allowed type the switch sets that type itself. The placeholder for its beginning is the
// same 08:00 at which the row starts.
test('an on-call duty that is switched on asks for its times, and off it is gone', async () => {
  show([{ date: '2026-03-03' }], { settings: { allowedOnCallShiftTypes: [sleep] } })
  await act(async () => fireEvent.click(screen.getByRole('switch')))
  expect(data.shifts[0]?.on_call_shift_type).toBe(sleep)
  expect(screen.getByRole('textbox', { name: `[${sleep}], [from]` }).getAttribute('placeholder')).toBe(
    '08:00',
  )
  await act(async () => fireEvent.click(screen.getByRole('switch')))
  // Off gives null and not undefined: buildShiftOfRow lets null take away the duty of an existing
  // shift, while undefined would leave it.
  expect(data.shifts[0]?.on_call_shift_type).toBe(null)
})

// The sleep from 23:00 to 07:00 first lies within the shift from 21:00 to 08:00. With a start at
// 23:30 it begins half an hour too early, and the message appears in the description of its field.
test('a night that moved past the beginning of its sleep waits for other times', async () => {
  const onCall = {
    on_call_shift_type: sleep,
    on_call_start_time: '23:00',
    on_call_end_time: '07:00',
  } as const
  show([{ date: '2026-03-03', start_time: '21:00', end_time: '08:00', ...onCall }], {
    settings: { allowedOnCallShiftTypes: [sleep] },
  })
  const readMessage = () => screen.getByLabelText(`[${sleep}], [from]`).getAttribute('aria-description')
  expect(readMessage()).toBe(null)
  await type(screen.getByLabelText('[times], [from]'), '23:30')
  expect(readMessage()).toBe('[on-call-outside-shift]')
})

// Only the start is changed in the dialog. The 12:00 of the second row gives way to 10:15, and
// both rows keep their break of 30 minutes.
test('a week schedule sets the times of all rows and leaves their breaks', async () => {
  show([{ date: '2026-03-03' }, { date: '2026-03-07', start_time: '12:00' }])
  await press('[change-times]')
  const dialog = within(screen.getByRole('dialog'))
  await type(dialog.getByRole('textbox', { name: '[times], [from]' }), '10:15')
  await act(async () => fireEvent.click(dialog.getByRole('button', { name: '[submit]' })))
  expect(data.shifts).toMatchObject(
    Array(2).fill({ start_time: '10:15', end_time: '17:00', minutes_breaktime: 30 }),
  )
  expect(screen.queryByRole('dialog')).toBeNull()
})

// The 0 is a case of its own because it is falsy: a plain check for a value would drop it, and the
// rows would keep their 30 minutes.
test.each([45, 0])('a break of %i minutes for all rows leaves the other times of each', async (minutes) => {
  const evening = { start_time: '16:00', end_time: '23:00', shift_type_id: 5, number_of_workers: 2 }
  show([{ date: '2026-03-03' }, { date: '2026-03-03', ...evening }, { date: '2026-03-07' }])
  await press('[change-times]')
  const dialog = within(screen.getByRole('dialog'))
  await type(dialog.getByRole('textbox', { name: '[breaktime]' }), String(minutes))
  await act(async () => fireEvent.click(dialog.getByRole('button', { name: '[submit]' })))
  const day = { ...times, minutes_breaktime: minutes }
  // The evening row takes over the break but keeps its hours, its type and its two workers.
  expect(data.shifts).toMatchObject([day, { ...day, ...evening }, day])
})

// With 30 the rows agree on their break beforehand, with 45 they differ. In both cases a typed 0
// has to reach the two of them.
test.each([30, 45])('no break for all rows, where they had 30 and %i minutes', async (minutes_breaktime) => {
  show([{ date: '2026-03-03' }, { date: '2026-03-04', minutes_breaktime }])
  await press('[change-times]')
  const dialog = within(screen.getByRole('dialog'))
  await type(dialog.getByRole('textbox', { name: '[breaktime]' }), '0')
  await act(async () => fireEvent.click(dialog.getByRole('button', { name: '[submit]' })))
  expect(data.shifts).toMatchObject(Array(2).fill({ ...times, minutes_breaktime: 0 }))
})

// 3 March 2026 is a Tuesday and 4 March a Wednesday. First only the Wednesday gets evening hours,
// then the days are made the same again and just the break is changed.
test('days that become the same keep the times in which they differ', async () => {
  const evening = { start_time: '16:00', end_time: '23:00' }
  show([{ date: '2026-03-03', number_of_workers: 3 }, { date: '2026-03-04' }])
  // Chooses between the same and separate days before it types, since the names of the fields
  // depend on that: with separate days they begin with the day.
  const change = async (days: string, values: Record<string, string>) => {
    await press('[change-times]')
    const dialog = within(screen.getByRole('dialog'))
    await act(async () => fireEvent.click(dialog.getByRole('radio', { name: `[same-for-all-days.${days}]` })))
    for (const [name, value] of Object.entries(values))
      await type(dialog.getByRole('textbox', { name }), value)
    await act(async () => fireEvent.click(dialog.getByRole('button', { name: '[submit]' })))
  }
  await change('false', { 'woensdag, [times], [from]': '16:00', 'woensdag, [times], [until]': '23:00' })
  await change('true', { '[breaktime]': '45' })
  // Each row keeps its own hours and the first its three workers; only the break of 45 is common
  // to them.
  expect(data.shifts).toMatchObject([
    { ...times, minutes_breaktime: 45, number_of_workers: 3 },
    { ...times, ...evening, minutes_breaktime: 45 },
  ])
})

// With true the schedule goes from separate days to the same for all, and one switch takes the
// duty from both rows. With false it goes the other way, and only the Wednesday loses it.
test.each([true, false])(
  'a duty that is taken away goes, also when the days then are the same: %s',
  async (isSame) => {
    const duty = { on_call_shift_type: sleep } as const
    const rows = [
      { date: '2026-03-03', ...duty },
      { date: '2026-03-04', ...duty },
    ]
    // Days 2 and 3 are the Tuesday and the Wednesday of the two rows.
    const byDay = { same_for_all_days: false, days: [2, 3].map((day_of_week) => ({ day_of_week, ...times })) }
    show(rows, { settings: { allowedOnCallShiftTypes: [sleep] }, weekSchedule: isSame ? byDay : undefined })
    await press('[change-times]')
    const dialog = within(screen.getByRole('dialog'))
    await act(async () =>
      fireEvent.click(dialog.getByRole('radio', { name: `[same-for-all-days.${isSame}]` })),
    )
    // The pattern fits a switch with any name. As getByRole fails on more than one match, this
    // also shows that a single switch is left for all days.
    await act(async () => fireEvent.click(dialog.getByRole('switch', { name: isSame ? /./ : /^woensdag/ })))
    await act(async () => fireEvent.click(dialog.getByRole('button', { name: '[submit]' })))
    expect(data.shifts.map((shift) => shift.on_call_shift_type)).toEqual([isSame ? null : sleep, null])
  },
)

// An empty time stops the submit. The dialog shows it as empty too, instead of falling back on the
// 08:00 of the default schedule.
test('a time that is emptied in its row is so for all rows, and they can be given another', async () => {
  show([{ date: '2026-03-03' }])
  const start = screen.getByRole('textbox', { name: '[times], [from]' })
  await type(start, '')
  await act(async () => fireEvent.blur(start))
  fireEvent.submit(document.querySelector('form')!)
  await press('[change-times]')
  expect(submit).not.toHaveBeenCalled()
  const dialog = within(screen.getByRole('dialog'))
  const input = (name: string) => dialog.getByRole<HTMLInputElement>('textbox', { name })
  expect(input('[times], [from]').value).toBe('')
  await type(input('[times], [from]'), '08:00')
  await type(input('[times], [until]'), '18:00')
  // what is left empty stays as it is
  await type(input('[number-of-workers]'), '')
  await act(async () => fireEvent.click(dialog.getByRole('button', { name: '[submit]' })))
  // The emptied number of workers didn't reach the row, which still has its 1.
  expect(data.shifts).toMatchObject([{ ...times, end_time: '18:00' }])
})

// Rates follow the margin formula from show in both directions: the worker's 20 gives 20 + 2.5 =
// 22.5 for the client.
test('a typed rate takes the other along, in one row or in all', async () => {
  show([{ date: '2026-03-03' }, { date: '2026-03-04' }], { showRates: true })
  await type(screen.getAllByRole('textbox', { name: '[worker_rate]' })[0]!, '20')
  // The empty object matches whatever the second row holds, so only the first row is tested here.
  expect(data.shifts).toMatchObject([{ worker_rate: 20, client_rate: 22.5 }, {}])
  expect(screen.queryByRole('combobox', { name: '[worker_vat_rate]' })).toBeNull()

  await press('[change-rate.title]')
  const dialog = within(screen.getByRole('dialog'))
  await act(async () => fireEvent.click(dialog.getByRole('radio', { name: '[client_rate]' })))
  // Within this test the name stands for the dialog's button and hides the shared mock.
  const submit = dialog.getByRole<HTMLButtonElement>('button', { name: '[submit]' })
  const amount = dialog.getByRole('textbox', { name: '[client_rate]' })
  await type(amount, '0')
  // An amount of 0 can't be submitted, unlike a break of 0.
  expect(submit.disabled).toBe(true)
  await type(amount, '30')
  await act(async () => fireEvent.click(submit))
  // Now the client's rate leads: 30 - 2.5 = 27.5 for the worker, in both rows and over the 20 that
  // was typed in the first.
  expect(data.shifts).toMatchObject(Array(2).fill({ worker_rate: 27.5, client_rate: 30 }))
})

// The store of a client has no margin formula, and there is no worker rate to choose, so the
// dialog has no radio buttons.
test('a client sees and sets only what the client pays', async () => {
  show([{ date: '2026-03-03' }], { showRates: true, userType: 'Client' })
  expect(screen.queryByRole('textbox', { name: '[worker_rate]' })).toBeNull()
  await type(screen.getByRole('textbox', { name: '[client_rate_excluding_vat]' }), '30')
  expect(data.shifts[0]?.client_rate).toBe(30)

  await press('[change-rate.title]')
  const dialog = within(screen.getByRole('dialog'))
  expect(dialog.queryByRole('radio')).toBeNull()
  await type(dialog.getByRole('textbox', { name: '[client_rate]' }), '31')
  await act(async () => fireEvent.click(dialog.getByRole('button', { name: '[submit]' })))
  expect(data.shifts[0]?.client_rate).toBe(31)
})

// The contact belongs to the user by user_id 1. The pattern covers the rate fields of the rows as
// well as the button that changes all rates.
test('a contact who may not see rates has no fields for them', async () => {
  show([{ date: '2026-03-03' }], { showRates: true, userType: 'Client', hidesRates: true })
  expect(screen.queryByRole('textbox', { name: /rate/ })).toBeNull()
  expect(screen.queryByRole('button', { name: /rate/ })).toBeNull()
})

// The form still names flow configuration 1, but the store has none. buildShiftOfRow throws
// without one, so the editor has to show the row without a shift built from it.
test('a row whose rules are not known can still be filled in, and blank comments are none', async () => {
  show([{ date: '2026-03-03', comments: 'Achterom' }], { showRates: true, withoutConfiguration: true })
  await press('[edit-comment]')
  const dialog = within(screen.getByRole('dialog'))
  await type(dialog.getByRole('textbox'), '  ')
  await act(async () => fireEvent.click(dialog.getByRole('button', { name: '[ok]' })))
  expect(data.shifts[0]).toMatchObject({ start_time: '08:00', comments: null })
})

// The dates run from 10 to 29 March. The form is submitted while some rows are not there yet, and
// the long timeout gives them time to appear.
test('of many rows the last come a little later, and a submit waits for them', async () => {
  show(Array.from({ length: 20 }, (_, index) => ({ date: `2026-03-${index + 10}` })))
  const countRows = () => screen.getAllByText(/maart 2026/).length
  expect(countRows()).toBeLessThan(20)
  fireEvent.submit(document.querySelector('form')!)
  await vi.waitFor(() => expect(submit).toHaveBeenCalledOnce(), 20_000)
  // By the time the submit came through, all rows were on the screen.
  expect(countRows()).toBe(20)
})
