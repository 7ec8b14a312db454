// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { ShiftType, ShiftTypeSet } from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import type { TestRecords } from '@/domain/store/testStore'
import { ShiftTypeSetForm } from './ShiftTypeSetForm'

// The stubbed fetch and the tenant prefix are global, so they would otherwise leak into the next
// test.
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

/**
 * The parsed bodies of the requests in the order they were made; show() empties it in place.
 */
const sent: unknown[] = []
/** The form gets the set as it is now. */
let bring: (shiftTypeSet: ShiftTypeSet) => void

/**
 * Renders the form with the given shifts and records in the store, and returns the dialog mock so
 * that a test can see what was asked. Any earlier requests are forgotten first.
 */
function show(shiftTypeSet?: ShiftTypeSet, shifts: Partial<Shift>[] = [], records: TestRecords = {}) {
  sent.length = 0
  vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)))
    return new Response('{}')
  })
  setTenantUrlPrefix(1)
  const empty = { attributeConfigurations: [], documentTypes: [], flowConfigurations: [] }
  // Answers no to every question, so a type that is asked about stays, and one that disappears
  // went without a question.
  const showDialog = vi.fn(async () => false)
  const feedback = { showDialog, toast: { success: vi.fn() } } as unknown as Feedback
  const draw = (set?: ShiftTypeSet) => (
    <FeedbackContext value={feedback}>
      <ShiftTypeSetForm shiftTypeSet={set} />
    </FeedbackContext>
  )
  const { rerender } = renderForUser(draw(shiftTypeSet), { ...empty, ...records, shifts: shifts as Shift[] })
  // Draws into the same tree, so the form keeps its state and only gets another set.
  bring = (set) => rerender(draw(set))
  return showDialog
}

/**
 * The async act lets promises that the click starts settle before the test goes on.
 */
const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })))

/**
 * Has no id or shift_type_set_id because the form doesn't send them: tests add both to make a
 * stored type and expect this shape back.
 */
const night: Omit<ShiftType, 'id' | 'shift_type_set_id'> = {
  ...{ key: 'abc', code: 'N', title: 'Nacht', days_of_week: [1, 0] },
  shift_attributes: {
    ...{ start_time: '22:00', end_time: '07:00', minutes_breaktime: 30 },
    ...{ on_call_shift_type: 'SleepAtLocation', on_call_start_time: '23:00', on_call_end_time: null },
  },
}

// There are no flow configurations, so the on-call field isn't drawn, yet SleepAtLocation must
// still be in what is sent. The ids of the type and the sort_order of the set must not be.
test('a type keeps its key, and the on-call duty that no flow allows any more', async () => {
  const type = { ...night, id: 5, shift_type_set_id: 3 }
  show({ id: 3, title: 'Zorg', sort_order: 1, shift_types: [type] })
  expect(screen.queryByText('Wachtdienst')).toBeNull()
  fireEvent.change(screen.getByLabelText('Code'), { target: { value: 'NA' } })
  await press('[submit]')
  expect(sent).toEqual([{ id: 3, title: 'Zorg', shift_types: [{ ...night, code: 'NA' }] }])
})

// Follows an edit through a save: N at 22:00 becomes NA at 21:00 and is sent, then is put back to
// N at 22:00 before the saved set arrives with NA at 21:00. The second request must hold N at
// 22:00, so the arriving set may not overwrite what was typed since.
test('what is changed back in a type while it is saved stays so', async () => {
  const set = { id: 3, title: 'Zorg', sort_order: 1 }
  const type = { ...night, id: 5, shift_type_set_id: 3 }
  show({ ...set, shift_types: [type] })
  // The blur after the change stands for leaving the field, as a user would before going to the
  // next one.
  const enter = (label: string, value: string) => {
    const input = screen.getByLabelText<HTMLInputElement>(label)
    fireEvent.change(input, { target: { value } })
    fireEvent.blur(input)
  }
  const fill = (code: string, start: string) => {
    enter('Code', code)
    enter('Begintijd', start)
  }
  fill('NA', '21:00')
  await press('[submit]')
  fill('N', '22:00')
  const shift_attributes = { ...night.shift_attributes, start_time: '21:00' }
  // The set as the first save left it, which now differs from what the fields show.
  bring({ ...set, shift_types: [{ ...type, code: 'NA', shift_attributes }] })
  await press('[submit]')
  expect(sent[1]).toEqual({ id: 3, title: 'Zorg', shift_types: [night] })
})

// The only type can be removed without a question, since a new set has no stored types that shifts
// could have. With the list empty the schema refuses the form and no request is made.
test('a new set starts with a type, and is refused without any', async () => {
  show()
  // A type has a title field too; the first one on the page is that of the set.
  fireEvent.change(screen.getAllByLabelText('Titel')[0]!, { target: { value: 'Zorg' } })
  await press('Verwijderen: Diensttype 1')
  expect(screen.queryByLabelText('Code')).toBeNull()
  await press('[submit]')
  expect(sent).toEqual([])
  await press('Diensttype toevoegen')
  expect(screen.getByLabelText('Code')).toBeTruthy()
})

// Type 5 has an open shift and type 6 only a declared one, which can no longer be edited. So
// removing the first asks, and removing the second doesn't.
test('a type that shifts still have goes after a question only', async () => {
  const types = [5, 6].map((id) => ({ ...night, key: `key-${id}`, id, shift_type_set_id: 3 }))
  const shift = { id: 1, shift_type_id: 5, status: 'Open' } as const
  const done = { id: 2, shift_type_id: 6, status: 'Declared' } as const
  // filled in before the rate became a fixed one
  const rate = { type: 'Fixed', fixed_rate: 30, shift_type_rates: { 'key-5': { rate: 25 } } }
  // The rate for key-5 is still stored, but the agreement is of type Fixed, so the question may
  // not say that a rate is lost.
  const showDialog = show({ id: 3, title: 'Zorg', sort_order: 1, shift_types: types }, [shift, done], {
    clientRateAgreements: [{ id: 1, rate }],
  } as never)
  await press('Verwijderen: Diensttype 1')
  expect(showDialog).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ message: expect.not.stringContaining('geen tarief meer') }),
  )
  // The count is still one, from the first removal. That question was answered with no, so this
  // type is still the second in the list.
  await press('Verwijderen: Diensttype 2')
  expect(showDialog).toHaveBeenCalledOnce()
  // Shows both outcomes at once: key-5 stayed after the refusal and key-6 is gone.
  await press('[submit]')
  expect(sent).toMatchObject([{ shift_types: [{ key: 'key-5' }] }])
})

/**
 * Rates are stored under the key of a type, here the abc of the night type, and not under its id.
 */
const byType = {
  type: 'ShiftTypeSet',
  shift_type_set_id: 3,
  shift_type_rates: { abc: { rate: 30 } },
} as const

// The same rate is put in each place where it can be set, an agreement and a version of a salary
// house. The version has no valid_through, so it counts as not ended.
test.each([
  ['agreed', { clientRateAgreements: [{ id: 1, rate: byType }] }],
  [
    'set by a salary house',
    { salaryHouses: [{ id: 1, rate_type: 'ShiftTypeSet', versions: [{ rate_agreement: byType }] }] },
  ],
])('where rates are %s by type, a new type and one that goes are told to have none', async (_, rates) => {
  const types = [{ ...night, id: 5, shift_type_set_id: 3 }]
  // The shift has to be open: a rate is only reported as lost when at least one of the shifts that
  // hold the type is.
  const showDialog = show(
    { id: 3, title: 'Zorg', sort_order: 1, shift_types: types },
    [{ id: 1, shift_type_id: 5, status: 'Open' }],
    rates as never,
  )
  const hasNotice = () => screen.queryByText(/tarief per diensttype afgesproken/) !== null
  // The stored type abc has a rate, so there is nothing to tell until a type is added, whose fresh
  // key has none.
  expect(hasNotice()).toBe(false)
  await press('Diensttype toevoegen')
  expect(hasNotice()).toBe(true)
  await press('Verwijderen: Diensttype 1')
  expect(showDialog).toHaveBeenCalledWith(
    expect.objectContaining({ message: expect.stringContaining('geen tarief meer') }),
  )
})

// With a single type Enter in its code sends the set; with two it doesn't.
test.each([
  [1, true],
  [2, false],
])('of %i types Enter in one sends the set: %s', async (count, isSent) => {
  const types = [5, 6].map((id) => ({ ...night, key: `key-${id}`, id, shift_type_set_id: 3 }))
  show({ id: 3, title: 'Zorg', sort_order: 1, shift_types: types.slice(0, count) })
  // The code becomes NA, which is still valid, so with two types it isn't the validation that
  // holds the request back.
  await userEvent.type(screen.getAllByLabelText('Code')[0]!, 'A{Enter}')
  expect(sent.length > 0).toBe(isSent)
})
