// @vitest-environment jsdom
import { act, fireEvent, screen, within } from '@testing-library/react'
import { useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { FilterCondition, FilterQuery } from '@/core/filter/query'
import { LocaleProvider, useLocale } from '@/core/i18n/locale'
import type { FilterOption } from '@/domain/filters/option'
import { renderInTheme as render } from '@/ui/primitives/renderInTheme'
import { FilterQueryInput } from './FilterQueryInput'

const options: FilterOption[] = [
  { key: 'name', type: 'Text', label: 'Naam' },
  { key: 'hours', type: 'Number', label: 'Uren' },
  { key: 'hours', type: 'Boolean', label: 'Heeft uren' },
]

const text = (value: string): FilterCondition => ({ key: 'name', type: 'Text', operator: 'LIKE', value })
const [a, b, c] = [text('a'), text('b'), text('c')]

let filter: FilterQuery | undefined
const seen = vi.fn()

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

const rowInputs = () => screen.getAllByRole<HTMLInputElement>('textbox', { name: 'Naam' })
const buttons = (name: string) => screen.getAllByRole('button', { name: `[${name}]` })
const press = (element: HTMLElement | undefined) => fireEvent.click(element!)
const rest = (milliseconds: number) => act(() => vi.advanceTimersByTime(milliseconds))

beforeEach(() => {
  vi.useFakeTimers()
  seen.mockClear()
})
afterEach(() => {
  vi.useRealTimers()
})

test('typing changes the filter once, and a removed row leaves its neighbour alone', () => {
  render(<Example initial={{ q: [a, { ...a }, c] }} />)
  fireEvent.change(rowInputs()[0]!, { target: { value: 'ab' } })
  fireEvent.change(rowInputs()[0]!, { target: { value: 'abc' } })
  expect(seen).not.toHaveBeenCalled()
  press(buttons('delete')[0])
  rest(1000)
  expect(filter?.q).toEqual([a, c])
  expect(rowInputs().map(({ value }) => value)).toEqual(['a', 'c'])

  fireEvent.change(rowInputs()[1]!, { target: { value: 'x' } })
  press(buttons('delete')[0])
  rest(1000)
  expect(filter?.q).toEqual([text('x')])
  expect(seen).toHaveBeenCalledTimes(3)
})

test('two conditions become a group, which goes when one is left', () => {
  render(<Example initial={{ q: [a, b, c] }} />)
  press(buttons('group')[0])
  press(buttons('group-with-selected')[1])
  expect(filter?.q).toEqual([b, { logic: 'And', q: [a, c] }])
  expect(screen.queryAllByRole('button', { name: '[group]' })).toEqual([])
  const group = screen.getByRole('group', { name: /sub-group/ })
  press(within(group).getAllByRole('button', { name: '[delete]' })[0])
  expect(filter?.q).toEqual([b, c])
})

test('a marked condition can join a group beside it, and a group can be undone', () => {
  const group = { logic: 'Or' as const, q: [b, c] }
  render(<Example initial={{ q: [a, group, text('d')] }} />)
  press(buttons('group')[0])
  press(buttons('move-into-group')[0])
  expect(filter?.q).toEqual([{ logic: 'Or', q: [b, c, a] }, text('d')])
  press(buttons('ungroup')[0])
  expect(filter?.q).toEqual([b, c, a, text('d')])
})

test('conditions whose fields are gone disappear, all of them', () => {
  const { rerender } = render(<Example initial={{ q: [a, { key: 'hours', type: 'Number' }, b] }} />)
  rerender(<Example offered={options.slice(1)} />)
  rest(50)
  expect(filter?.q).toHaveLength(3)
  rest(60)
  expect(filter?.q).toEqual([{ key: 'hours', type: 'Number' }])
})

test('the logic of a level goes to and fro', () => {
  render(<Example initial={{ q: [a, b] }} />)
  press(screen.getByRole('button', { name: /logic.And/ }))
  expect(filter?.logic).toBe('Or')
  press(screen.getByRole('button', { name: /logic.Or/ }))
  expect(filter?.logic).toBe('And')
})

test.each([
  ['12,5', 12.5],
  ['1.234,50', 1234.5],
  ['', undefined],
])('the number "%s" is stored as %s', (typed, expected) => {
  render(<Example initial={{ q: [{ key: 'hours', type: 'Number', operator: '=', value: 3 }] }} />)
  fireEvent.change(screen.getByRole('textbox', { name: 'Uren' }), { target: { value: typed } })
  rest(250)
  expect(filter?.q).toEqual([{ key: 'hours', type: 'Number', operator: '=', value: expected }])
})

test('a chosen value that is no longer offered stays in sight', () => {
  const shirt = { key: 'shirt', type: 'Array', label: 'Shirt', options: ['M', 'L'] } as const
  const condition: FilterCondition = { key: 'shirt', type: 'Array', operator: 'IN', values: ['L', 'Maat XL'] }
  render(<Example offered={[shirt]} initial={{ q: [condition] }} />)
  expect(screen.getByText('Maat XL')).toBeTruthy()
})

test('of two fields with the same key each adds a condition of its own type', () => {
  render(<Example />)
  for (const label of ['Heeft uren', 'Uren']) {
    const picker = screen.getByRole('combobox')
    fireEvent.focus(picker)
    fireEvent.click(picker)
    press(screen.getByRole('option', { name: label }))
  }
  expect(filter).toEqual({
    logic: 'And',
    q: [
      { key: 'hours', type: 'Boolean', operator: '=' },
      { key: 'hours', type: 'Number', operator: '=' },
    ],
  })
})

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
  press(screen.getByRole('button', { name: 'English' }))
  fireEvent.click(screen.getAllByRole('combobox')[0]!)
  press(screen.getByRole('option', { name: 'Structural' }))
  rest(250)
  expect(filter?.q).toMatchObject([{ values: ['Structureel'] }])
})
