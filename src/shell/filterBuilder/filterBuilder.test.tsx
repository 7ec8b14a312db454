// @vitest-environment jsdom
import { act, fireEvent, screen, within } from '@testing-library/react'
import { useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { FilterCondition, FilterQuery } from '@/core/filter/query'
import { LocaleProvider, useLocale } from '@/core/i18n/locale'
import type { FilterOption } from '@/domain/filters/option'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormField } from '@/ui/forms/FormField'
import { renderInTheme as render } from '@/ui/primitives/renderInTheme'
import { FilterQueryInput } from './FilterQueryInput'

/**
 * Two fields share the key hours, so only key and type together tell which one a condition is
 * about.
 */
const options: FilterOption[] = [
  { key: 'name', type: 'Text', label: 'Naam' },
  { key: 'hours', type: 'Number', label: 'Uren' },
  { key: 'hours', type: 'Boolean', label: 'Heeft uren' },
]

/**
 * All on the same field, so rows made from these differ in nothing but their value.
 */
const text = (value: string): FilterCondition => ({ key: 'name', type: 'Text', operator: 'LIKE', value })
const [a, b, c] = [text('a'), text('b'), text('c')]

/**
 * Example puts the newest filter here at each render, so that a test can read it from outside the
 * component.
 */
let filter: FilterQuery | undefined
/**
 * Counts the reports: a test can tell one change from several that end in the same filter.
 */
const seen = vi.fn()

/**
 * Holds the value as a parent would: what is reported comes back in as the new value.
 */
function Example({ initial, offered = options }: { initial?: FilterQuery; offered?: FilterOption[] }) {
  const [value, setValue] = useState(initial)
  filter = value
  return (
    <FilterQueryInput
      type="Worker"
      filterOptions={offered}
      value={value}
      onChange={(next) => {
        seen(next)
        setValue(next)
      }}
    />
  )
}

/**
 * In the order of the page, so index 0 is the first row on this field.
 */
const rowInputs = () => screen.getAllByRole<HTMLInputElement>('textbox', { name: 'Naam' })
/**
 * Texts show here as their key between brackets, such as [delete].
 */
const buttons = (name: string) => screen.getAllByRole('button', { name: `[${name}]` })
/**
 * Without an element fireEvent throws, so a button that is missing fails the test at this point.
 */
const press = (element: HTMLElement | undefined) => fireEvent.click(element!)
/**
 * Inside act, so that what the timers set off is drawn before the next expectation.
 */
const rest = (milliseconds: number) => act(() => vi.advanceTimersByTime(milliseconds))

beforeEach(() => {
  // Edits are reported after 250 ms of rest; with fake timers that moment comes only when a test
  // calls rest.
  vi.useFakeTimers()
  seen.mockClear()
})
afterEach(() => {
  vi.useRealTimers()
})

test('typing changes the filter once, and a removed row leaves its neighbour alone', () => {
  // The second entry is equal to the first but another object: a row that is mixed up with its
  // twin would show in the result.
  render(<Example initial={{ q: [a, { ...a }, c] }} />)
  fireEvent.change(rowInputs()[0]!, { target: { value: 'ab' } })
  fireEvent.change(rowInputs()[0]!, { target: { value: 'abc' } })
  // No time has passed since either edit, so both are still waiting.
  expect(seen).not.toHaveBeenCalled()
  press(buttons('delete')[0])
  rest(1000)
  // The waiting 'abc' went with its row. Had it been reported by position, it would have landed in
  // the second a.
  expect(filter?.q).toEqual([a, c])
  expect(rowInputs().map(({ value }) => value)).toEqual(['a', 'c'])

  fireEvent.change(rowInputs()[1]!, { target: { value: 'x' } })
  // The row with the waiting 'x' moves from index 1 to 0 here, and must keep its text and still
  // report it.
  press(buttons('delete')[0])
  rest(1000)
  expect(filter?.q).toEqual([text('x')])
  // The two deletions and the 'x' make three; 'ab' and 'abc' add none.
  expect(seen).toHaveBeenCalledTimes(3)
})

test('the blanks around a text are not asked for, and stay while someone types on', () => {
  render(<Example initial={{ q: [a] }} />)
  fireEvent.change(rowInputs()[0]!, { target: { value: ' Zorg ' } })
  rest(250)
  expect(filter?.q).toEqual([text('Zorg')])
  // The filter now holds 'Zorg', which comes back in as the value. It must not overwrite the
  // input, or a blank typed between two words would vanish at each pause.
  expect(rowInputs()[0]?.value).toBe(' Zorg ')
})

test('two conditions become a group, which goes when one is left', () => {
  render(<Example initial={{ q: [a, b, c] }} />)
  // Marks a; the other rows then offer to form a group with it.
  press(buttons('group')[0])
  // Only b and c have this button now, so index 1 is c. groupEntries takes a out and puts the
  // group in the place of c.
  press(buttons('group-with-selected')[1])
  expect(filter?.q).toEqual([b, { logic: 'And', q: [a, c] }])
  // With b alone beside the group, and two conditions inside it, no row offers to start another
  // group.
  expect(screen.queryAllByRole('button', { name: '[group]' })).toEqual([])
  const group = screen.getByRole('group', { name: /sub-group/ })
  press(within(group).getAllByRole('button', { name: '[delete]' })[0])
  // Removing a leaves one entry in the group, so onDisband puts c itself in the place of the
  // group.
  expect(filter?.q).toEqual([b, c])
})

test('who adds a condition goes on at what it asks for, and never at the button that deletes it', () => {
  render(<Example offered={[...options, { key: 'contract', type: 'Contract', label: 'Contract' }]} />)
  // Adds a condition through the picker and tells whether the focus is then inside its row.
  const hasFocusAfterAdding = (name: string) => {
    press(screen.getByRole('combobox', { name: '[placeholder]' }))
    press(screen.getByRole('option', { name }))
    return screen.getByRole('group', { name }).contains(document.activeElement)
  }
  expect(hasFocusAfterAdding('Naam')).toBe(true)
  // The editor of a contract draws nothing, so there is no input in this row for the focus to go
  // to.
  expect(hasFocusAfterAdding('Contract')).toBe(false)
})

test('a marked condition can join a group beside it, and a group can be undone', () => {
  const group = { logic: 'Or' as const, q: [b, c] }
  render(<Example initial={{ q: [a, group, text('d')] }} />)
  press(buttons('group')[0])
  press(buttons('move-into-group')[0])
  // The marked condition joins at the end, after b and c, and the group keeps its Or.
  expect(filter?.q).toEqual([{ logic: 'Or', q: [b, c, a] }, text('d')])
  press(buttons('ungroup')[0])
  // The entries take the place of the group, before d, in the order they had in it.
  expect(filter?.q).toEqual([b, c, a, text('d')])
})

test('a condition on a field that is gone stays, and says so, until it is taken away', () => {
  // None of the offered fields has this key.
  const gone: FilterCondition = { key: 'custom_color', type: 'Array', operator: 'IN', values: ['Blauw'] }
  render(<Example initial={{ q: [a, gone] }} />)
  rest(1000)
  // Showing a condition must not change it: even after far more than the 250 ms of rest nothing is
  // reported.
  expect(seen).not.toHaveBeenCalled()
  expect(screen.getByText(/Blauw/)).toBeTruthy()
  expect(screen.getByText('[builder.gone]')).toBeTruthy()
  press(buttons('delete')[1])
  expect(filter?.q).toEqual([a])
})

test.each([
  ['workers', ['Naam']],
  ['clients', ['Naam', 'Niveau']],
] as const)(
  'a condition on a field that %s don’t have says so; for pay it is not offered',
  (unfitFor, offered) => {
    const hidden: FilterOption = { key: 'level', type: 'Text', label: 'Niveau', unfitFor }
    render(<Example offered={[options[0]!, hidden]} initial={{ q: [{ ...a, key: 'level' }] }} />)
    expect(screen.getByText(`[unfit-for-${unfitFor}]`)).toBeTruthy()
    fireEvent.click(screen.getByRole('combobox'))
    // The filter is one for workers, so a field unfit for them drops out of the picker, while one
    // unfit for clients is still offered. The condition that already uses the field stays in both
    // cases.
    expect(screen.getAllByRole('option').map(({ textContent }) => textContent)).toEqual(offered)
  },
)

test('a number that was once asked for as a text still is', () => {
  const number: FilterOption = { key: 'years', type: 'Number', label: 'Jaren' }
  // The field is a Number but the condition says Text with LIKE, an operator that numbers don't
  // have. The type of the condition has to win, or it could not be shown as it was stored.
  render(<Example offered={[number]} initial={{ q: [{ ...text('1'), key: 'years' }] }} />)
  expect(screen.getByRole('textbox', { name: 'Jaren' })).toHaveProperty('value', '1')
  expect(screen.getByRole('button', { name: '[LIKE]' })).toBeTruthy()
})

const date: FilterCondition = { key: 'date', type: 'Date', operator: '=', value: '2026-03-01' }
const ofReport = { filter: { q: [date, a] } }

/**
 * Here the form holds the value instead of Example: FilterQueryInput gets neither value nor
 * onChange from this component.
 */
function Report({ onSubmit, data = ofReport }: { onSubmit: (data: object) => void; data?: object }) {
  return (
    <Form form={useForm({ initialData: data, onSubmit })}>
      <FormField name="filter" label="Filter">
        <FilterQueryInput
          type="Worker"
          filterOptions={[
            { key: 'date', type: 'Date', label: 'Datum' },
            { key: 'contractType:1', type: 'Contract', label: 'Contract' },
            ...options,
          ]}
        />
      </FormField>
      <button type="submit">send</button>
    </Form>
  )
}

test('what is sent is what shows, however quick the click', async () => {
  const onSubmit = vi.fn()
  render(<Report onSubmit={onSubmit} />)
  const input = screen.getByRole('combobox', { name: 'Datum' })
  act(() => input.focus())
  // Read with the day first: 5-4-2026 becomes 2026-04-05.
  fireEvent.change(input, { target: { value: '5-4-2026' } })
  act(() => input.blur())
  // No time passes between this edit and the click, so sending has to take along what is still
  // waiting.
  fireEvent.change(rowInputs()[0]!, { target: { value: 'ab' } })
  // Awaited, because the submit may finish only after the click has returned.
  await act(async () => press(screen.getByRole('button', { name: 'send' })))
  expect(onSubmit.mock.calls[0]?.[0]).toEqual({
    filter: { q: [{ ...date, value: '2026-04-05' }, text('ab')] },
  })
})

test('a condition that doesn’t say what it asks for isn’t sent: nothing would pass it', async () => {
  const onSubmit = vi.fn()
  // Three of these count as answered: a period with only an end, the number 0, and a contract
  // without operator or value. Only the empty text at the end does not.
  const conditions: FilterCondition[] = [
    { ...date, operator: 'BETWEEN', value: undefined, valueMax: '2026-04-05' },
    { key: 'hours', type: 'Number', operator: '=', value: 0 },
    { key: 'contractType:1', type: 'Contract' },
    { ...a, value: '' },
  ]
  render(<Report onSubmit={onSubmit} data={{ filter: { q: conditions } }} />)
  const send = () => act(async () => press(screen.getByRole('button', { name: 'send' })))
  await send()
  expect(onSubmit).not.toHaveBeenCalled()
  expect(screen.getAllByText(/unanswered/).length).toBeGreaterThan(0)
  // The one change between both attempts, which shows that the empty text alone held back the
  // first.
  fireEvent.change(rowInputs()[0]!, { target: { value: 'ab' } })
  await send()
  // The first three arrive as they were, so sending fills in nothing for them.
  expect(onSubmit.mock.calls[0]?.[0]).toEqual({ filter: { q: [...conditions.slice(0, 3), text('ab')] } })
})

test('a period that ends before it begins isn’t sent: a rule would count for nothing', async () => {
  const onSubmit = vi.fn()
  // Both ends are given, so isAnswered accepts it; only their order, December before January of
  // the same year, is wrong.
  const period: FilterCondition = {
    ...date,
    operator: 'BETWEEN',
    value: '2026-12-20',
    valueMax: '2026-01-05',
  }
  render(<Report onSubmit={onSubmit} data={{ filter: { q: [period] } }} />)
  await act(async () => press(screen.getByRole('button', { name: 'send' })))
  expect(onSubmit).not.toHaveBeenCalled()
  expect(screen.getAllByText(/ends-before-start/).length).toBeGreaterThan(0)
})

test('the logic of a level goes to and fro', () => {
  // The filter starts without a logic, which counts as And: the first press therefore gives Or.
  render(<Example initial={{ q: [a, b] }} />)
  press(screen.getByRole('button', { name: /logic.And/ }))
  expect(filter?.logic).toBe('Or')
  press(screen.getByRole('button', { name: /logic.Or/ }))
  expect(filter?.logic).toBe('And')
})

test('once its last alternative is removed a filter accepts everything', () => {
  render(<Example initial={{ logic: 'Or', q: [a, b] }} />)
  press(buttons('delete')[0])
  // One entry is enough to keep the Or; changeEntries turns it into And only when the list is
  // empty.
  expect(filter).toEqual({ logic: 'Or', q: [b] })
  press(buttons('delete')[0])
  expect(filter).toEqual({ logic: 'And', q: [] })
})

test.each([
  ['12,5', 12.5],
  ['1.234,50', 1234.5],
  ['', undefined],
])('the number "%s" is stored as %s', (typed, expected) => {
  render(<Example initial={{ q: [{ key: 'hours', type: 'Number', operator: '=', value: 3 }] }} />)
  // The whole text comes in one event, written with a comma for decimals and points for thousands.
  fireEvent.change(screen.getByRole('textbox', { name: 'Uren' }), { target: { value: typed } })
  rest(250)
  // toEqual treats an undefined value like an absent one, so the empty text passes in either form.
  expect(filter?.q).toEqual([{ key: 'hours', type: 'Number', operator: '=', value: expected }])
})

test('a chosen value that is no longer offered stays, and says so', () => {
  const shirt = { key: 'shirt', type: 'Array', label: 'Shirt', options: ['M', 'L'] } as const
  // 'L' is among the options and 'Maat XL' is not, so only the latter is a value that is gone.
  const condition: FilterCondition = { key: 'shirt', type: 'Array', operator: 'IN', values: ['L', 'Maat XL'] }
  render(<Example offered={[shirt]} initial={{ q: [condition] }} />)
  expect(screen.getByText('Maat XL')).toBeTruthy()
  expect(screen.getByText(/gone-values/)).toBeTruthy()
})

test('of two fields with the same key each adds a condition of its own type', () => {
  render(<Example />)
  // Picked in the reverse of the order in which they are offered: the filter follows the order of
  // adding.
  for (const label of ['Heeft uren', 'Uren']) {
    const picker = screen.getByRole('combobox')
    fireEvent.focus(picker)
    fireEvent.click(picker)
    press(screen.getByRole('option', { name: label }))
  }
  // There was no filter at first; the first condition makes one, with And as its logic.
  expect(filter).toEqual({
    logic: 'And',
    q: [
      { key: 'hours', type: 'Boolean', operator: '=' },
      { key: 'hours', type: 'Number', operator: '=' },
    ],
  })
})

test('a yes or no that is still to be chosen says so', () => {
  render(<Example initial={{ q: [{ key: 'hours', type: 'Boolean', operator: '=' }] }} />)
  expect(screen.getByText('[choose]')).toBeTruthy()
  // With nothing chosen yet, one press gives the first option, which is true.
  press(screen.getByRole('button', { name: 'Heeft uren' }))
  // The hint goes before any time has passed, as the row shows an edit at once and reports it
  // later.
  expect(screen.queryByText('[choose]')).toBeNull()
  rest(250)
  expect(filter?.q).toMatchObject([{ value: true }])
})

/**
 * Has to stand inside the LocaleProvider, beside the filter whose language it switches.
 */
function SwitchToEnglish() {
  const { switchLocale } = useLocale()
  return <button type="button" aria-label="English" onClick={() => switchLocale('en')} />
}

test('a value chosen in another language is stored as records hold it', () => {
  const kind: FilterOption = {
    key: 'kind',
    type: 'Array',
    options: [{ nl: 'Structureel', en: 'Structural' }],
  }
  render(
    <LocaleProvider>
      <SwitchToEnglish />
      <Example
        offered={[kind]}
        initial={{ q: [{ key: 'kind', type: 'Array', operator: 'IN', values: [] }] }}
      />
    </LocaleProvider>,
  )
  // From here the picker shows the English text, while the stored value must stay the Dutch one.
  press(screen.getByRole('button', { name: 'English' }))
  fireEvent.click(screen.getAllByRole('combobox')[0]!)
  press(screen.getByRole('option', { name: 'Structural' }))
  rest(250)
  expect(filter?.q).toMatchObject([{ values: ['Structureel'] }])
})
