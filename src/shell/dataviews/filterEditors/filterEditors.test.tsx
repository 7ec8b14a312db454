// @vitest-environment jsdom
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { StrictMode } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { FilterEntry, FilterQuery } from '@/core/filter/query'
import { compressFilter, decompressFilter } from '@/core/query/compressedFilter'
import { parseQuery } from '@/core/query/queryText'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import type { FilterOption } from '@/domain/filters/option'
import { ThemeProvider } from '@/ui/theme/ThemeProvider'
import { DataContextProvider } from '../DataContextProvider'
import { FilterNotice } from '../FilterNotice'
import { FilterProvider } from '../FilterProvider'
import { useFilterContext } from '../filterContext'
import { QuickFilters } from '../quickFilters/QuickFilters'
import { FilterEditorList } from './FilterEditorList'
import { FiltersSheet } from './FiltersSheet'

/**
 * Options marked `quick` start unfolded, so their inputs are there without a click. Tests pick
 * text boxes by position, which rests on this order: first the city, then the two limits of the
 * rate.
 */
const options: FilterOption[] = [
  { key: 'city', type: 'Text', label: 'Plaats', quick: true },
  { key: 'rate', type: 'Number', label: 'Tarief', quick: true },
  { key: 'date', type: 'Date', label: 'Datum', quick: true },
  { key: 'is_active', type: 'Boolean', label: 'Actief' },
  { key: 'phone', type: 'Text', label: 'Telefoon', hasPhoneNumbers: true },
  { key: 'place', type: 'GeoDistance', label: 'Afstand', quick: true },
]

beforeEach(() => {
  // Time stands still until a test moves it, so the wait before storing can be checked to the
  // millisecond.
  vi.useFakeTimers()
  // No media query matches, which gives the wide layout; a test for small screens puts its own
  // stub over this.
  vi.stubGlobal('matchMedia', () => ({ matches: false }))
})
afterEach(() => {
  // Unmounting comes first, so that components clear their timers while the fake ones are still in
  // place.
  cleanup()
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

/**
 * `onClose` does nothing, so the sheet stays mounted after it is applied.
 */
const Sheet = () => <FiltersSheet title="Filters" context={useFilterContext()!} onClose={() => {}} />

function show(filter?: FilterQuery, content = <FilterEditorList />) {
  // The filter enters through the address, so these tests cover reading it from there as well.
  const query = filter ? `?filter=${encodeURIComponent(compressFilter(filter) ?? '')}` : ''
  const history = createMemoryHistory(`/diensten${query}`)
  // The spy still calls the real `push`, so it counts steps while the location really changes.
  const push = vi.spyOn(history, 'push')
  // `StrictMode` runs effects twice in development, which brings out effects that don't clean up
  // after themselves.
  render(
    <StrictMode>
      <Router history={history}>
        <ThemeProvider>
          <FilterProvider type="Shift" filterOptions={options}>
            <DataContextProvider records={[]} sortedRecords={[]} recordCount={0}>
              {content}
            </DataContextProvider>
          </FilterProvider>
        </ThemeProvider>
      </Router>
    </StrictMode>,
  )
  // Reads the location at the time of the call, so call it after the change under test.
  const readFilter = () => decompressFilter(String(parseQuery(history.location.search).filter))
  return { history, push, readFilter }
}

/**
 * Within `act`, so that what a timer sets is rendered before the next expectation.
 */
const rest = (time: number) => act(() => vi.advanceTimersByTime(time))
/**
 * Puts the whole text in with one change event and doesn't move the focus.
 */
const type = (input: HTMLElement, value: string) => fireEvent.change(input, { target: { value } })

const city = { key: 'city', type: 'Text', operator: 'LIKE', value: 'Utrecht' } as const

test('a saved filter is shown as it is, and stays as it is', () => {
  const { push } = show({
    q: [
      city,
      { key: 'is_active', type: 'Boolean', operator: '=', value: false },
      { key: 'date', type: 'Date', operator: '<=', value: '2026-12-24' },
      { key: 'rate', type: 'Number', operator: 'BETWEEN', value: '10', valueMax: 20 },
    ],
  })
  // Well past the 450 ms wait: showing a filter may not store it again, even with a limit that is
  // text, such as '10'.
  rest(5000)
  expect(push).not.toHaveBeenCalled()
  const values = screen.getAllByRole<HTMLInputElement>('textbox').map(({ value }) => value)
  // The city and both rate limits; date inputs are comboboxes, and the telephone field is still
  // folded.
  expect(values).toEqual(['Utrecht', '10', '20'])
  expect(screen.getByRole('combobox', { name: /until/ })).toHaveProperty('value', '24 december 2026')
  // no is an answer too
  expect(screen.getByRole('button', { name: /Actief/ }).textContent).toBe('')
})

test('what is typed becomes one step of the history, once it rests, without the blanks around it', () => {
  // An "Or" of one entry is no choice, so `listRequirements` goes into it and finds the city
  // inside the nested group.
  const { history, push, readFilter } = show({ logic: 'Or', q: [{ q: [city] }] })
  const input = screen.getByRole('textbox', { name: 'Plaats' })
  for (const text of ['A', 'Ar', 'Arnhem ']) {
    type(input, text)
    // Each text rests 440 ms, just short of 450, and the next one starts the wait again. So 1320
    // ms pass without a step, and 10 ms more stores the last text.
    rest(440)
  }
  expect(push).not.toHaveBeenCalled()
  rest(10)
  expect(push).toHaveBeenCalledOnce()
  expect(readFilter()).toEqual({ q: [{ ...city, value: 'Arnhem' }] })

  type(input, 'Zwolle')
  act(() => history.push('/diensten'))
  rest(1000)
  expect(input).toHaveProperty('value', '')
  // One step for 'Arnhem' and one from the line that goes to `/diensten`; 'Zwolle' was still
  // waiting and is dropped.
  expect(push).toHaveBeenCalledTimes(2)
  // what was typed over the first filter doesn't return with it
  act(() => history.go(-1))
  rest(1000)
  expect(input).toHaveProperty('value', 'Arnhem')
  expect(push).toHaveBeenCalledTimes(2)
})

test.each([
  ['06 - 123 456 78', '612345678'],
  ['+31 6 12', '612'],
  ['06-12', '612'],
  ['0049 151 2345678', '+491512345678'],
  ['06jan@post.example', '06jan@post.example'],
])('a telephone number typed as %s is found as it is stored', (typed, value) => {
  const { readFilter } = show()
  // This field isn't `quick`, so its input exists only after unfolding it.
  fireEvent.click(screen.getByRole('button', { name: 'Telefoon' }))
  const input = screen.getByRole('textbox', { name: 'Telefoon' })
  type(input, typed)
  rest(450)
  // Dutch numbers lose their leading 0 or +31, so '+31 6 12' becomes '612'. A foreign one keeps
  // its country code, and text that is no number stays as typed.
  expect(readFilter()).toEqual({ q: [{ key: 'phone', type: 'Text', operator: 'LIKE', value }] })
  // The stored form comes back through the filter but may not replace what the user typed.
  expect(input).toHaveProperty('value', typed)
})

test('an input that is left is stored at once; one that goes away stores nothing later', () => {
  const { push, readFilter } = show()
  // Skips the city, which leaves the lower limit of the rate first.
  const [least] = screen.getAllByRole('textbox').slice(1)
  type(least!, '0')
  rest(1000)
  // A lower limit of 0 stores nothing, however long it rests.
  expect(push).not.toHaveBeenCalled()
  type(least!, '12')
  // No time passes between typing and this, so the blur alone does the storing.
  fireEvent.blur(least!)
  expect(readFilter()).toEqual({ q: [{ key: 'rate', type: 'Number', operator: '>=', value: 12 }] })

  type(screen.getByRole('textbox', { name: 'Plaats' }), 'Ede')
  cleanup()
  rest(1000)
  // The single step is that of the 12; the text for the city went away with its input before the
  // wait was over.
  expect(push).toHaveBeenCalledOnce()
})

test('a field that is gone says so, and can be taken out', () => {
  // No option has the key `custom_gone`, so the list shows it as a notice instead of an editor.
  const { readFilter } = show({ q: [{ key: 'custom_gone', type: 'Text', operator: '=', value: 'x' }, city] })
  expect(screen.getByRole('textbox', { name: 'Plaats' })).toHaveProperty('value', 'Utrecht')
  fireEvent.click(screen.getByRole('status').querySelector('button')!)
  // The condition on the city stays, as only entries with the removed key go.
  expect(readFilter()).toEqual({ q: [city] })
  expect(screen.queryByRole('status')).toBeNull()
})

const active: FilterEntry = { key: 'is_active', type: 'Boolean', operator: '=', value: true }
const since: FilterEntry = { key: 'date', type: 'Date', operator: '>=', value: '2026-01-01' }

/**
 * With two entries the "Or" counts as one requirement, which is kept or removed as a whole.
 */
const either: FilterEntry = { logic: 'Or', q: [active, city] }
/**
 * No input writes this operator, so the date inputs don't show the condition and may not overwrite
 * it.
 */
const inWeekends: FilterEntry = { key: 'date', type: 'Date', operator: 'DAYOFWEEK IN', values: [1, 7] }
const backwards: FilterEntry = { ...since, operator: 'BETWEEN', value: '2027-12-28', valueMax: '2027-01-03' }

test.each<[string, FilterQuery, isTold: boolean, kept: FilterEntry[]]>([
  ['what the bar shows', { q: [active, since] }, false, [active, since]],
  ['a group that needs none', { q: [{ q: [active] }] }, false, [active]],
  ['one of two', either, true, [either]],
  ['one of two and a third', { q: [since, either] }, true, [since, either]],
  ['the opposite', { q: [{ ...active, operator: '!=' }] }, true, [{ ...active, operator: '!=' }]],
  ['days of the week', { q: [inWeekends] }, true, [inWeekends]],
  ['a field twice', { q: [since, inWeekends, since] }, true, [since, inWeekends, since]],
  ['a field that the bar has no input for', { q: [city] }, true, [city]],
  ['a period that ends before it begins', { q: [backwards] }, true, [backwards]],
])('a filter by %s is in sight, and stays when another comes with it', (_, filter, isTold, kept) => {
  const { readFilter } = show(
    filter,
    <>
      <QuickFilters />
      <FilterNotice />
      <FilterEditorList />
    </>,
  )
  // All keys used here have an option, so the list adds no notice of its own and a status can only
  // come from `FilterNotice`.
  expect(screen.queryByRole('status') !== null).toBe(isTold)
  // The second text box is the lower limit of the rate, a field that none of the filters above
  // use.
  const [, least] = screen.getAllByRole('textbox')
  type(least!, '12')
  fireEvent.blur(least!)
  const added = { key: 'rate', type: 'Number', operator: '>=', value: 12 }
  // The order counts too: `replaceCondition` puts the new condition after those it keeps.
  expect(readFilter()).toEqual({ q: [...kept, added] })
})

test('where the bar has no room the list tells all that it is filtered by', () => {
  const shownBar = { q: [active, since] }
  const content = (
    <>
      <QuickFilters />
      <FilterNotice />
    </>
  )
  // Now every media query matches. The listener methods are there for code that subscribes to
  // changes.
  vi.stubGlobal('matchMedia', () => ({ matches: true, addEventListener() {}, removeEventListener() {} }))
  const { readFilter } = show(shownBar, content)
  expect(screen.queryByRole('combobox')).toBeNull()
  fireEvent.click(screen.getByRole('status').querySelector('button')!)
  // One click takes out both conditions; what remains is a filter without entries, not the absence
  // of one.
  expect(readFilter()).toEqual({ q: [] })
})

test('a distance without a place asks nothing', () => {
  const { push } = show()
  fireEvent.click(screen.getByRole('combobox', { name: /within/ }))
  // The blank after 25 keeps the option of 250 out of the match.
  fireEvent.click(screen.getByRole('option', { name: /^25 / }))
  expect(push).not.toHaveBeenCalled()
  // The choice is held by the editor itself, as there is no condition yet to read it from.
  expect(screen.getByRole('combobox', { name: /within/ }).parentElement?.textContent).toMatch(/^25/)
})

test('a place that is found by its address is kept with the distance to it', async () => {
  // The point has longitude before latitude, the same order as `latLng` below.
  const found = { weergavenaam: 'Dorpsstraat, Utrecht', centroide_ll: 'POINT(5.12 52.09)' }
  vi.stubGlobal('fetch', async () => Response.json({ response: { docs: [found] } }))
  const { readFilter } = show()
  fireEvent.click(screen.getByRole('combobox', { name: /within/ }))
  fireEvent.click(screen.getByRole('option', { name: /^25 / }))
  const input = screen.getByRole('combobox', { name: 'Afstand' })
  act(() => input.focus())
  type(input, 'dorp')
  // The async variant also lets promises settle between timers, which the faked answer needs to
  // reach the menu.
  await act(() => vi.advanceTimersByTimeAsync(500))
  fireEvent.click(screen.getByRole('option', { name: found.weergavenaam }))
  const place = { key: 'place', type: 'GeoDistance', latLng: [5.12, 52.09, found.weergavenaam] }
  // The 25 was chosen before there was a place and is stored along with it, instead of the usual
  // 5.
  expect(readFilter()).toEqual({ q: [{ ...place, operator: '<=', value: 25 }] })
})

test('a place is only said not to exist once the search for it has an answer', async () => {
  // Holds the `reject` of the latest request, so the test decides when the search fails.
  let refuse = (_error: Error) => {}
  vi.stubGlobal('fetch', () => new Promise((_, reject) => (refuse = reject)))
  show()
  const input = screen.getByRole('combobox', { name: 'Afstand' })
  fireEvent.click(input)
  type(input, 'Utrecht')
  await act(() => vi.advanceTimersByTimeAsync(500))
  // The request has been made but not answered, so nothing can be said yet about what exists.
  expect(screen.queryByText(/no-options-found/)).toBeNull()
  await act(async () => refuse(new TypeError('Failed to fetch')))
  // in the menu, and below the field for who closes it
  expect(screen.getAllByText('[failed]')).toHaveLength(2)
  // The text of the original error, 'Failed to fetch', may not reach the user either.
  expect(screen.queryByText(/no-options-found|fetch/)).toBeNull()
})

test('the sheet changes the filter once, when it is applied', () => {
  const { push, readFilter } = show({ q: [city] }, <Sheet />)
  fireEvent.click(screen.getByRole('button', { name: /clear/ }))
  const input = screen.getByRole('textbox', { name: 'Plaats' })
  expect(input).toHaveProperty('value', '')
  // Real focus is needed: applying blurs `document.activeElement`, and that is what stores the
  // pending text.
  act(() => input.focus())
  type(input, 'Ede')
  expect(push).not.toHaveBeenCalled()
  // the text counts, although it has not come to rest
  fireEvent.click(screen.getByRole('button', { name: /apply/ }))
  // Clearing and typing both went into the draft, so they arrive together as one step.
  expect(readFilter()).toEqual({ q: [{ ...city, value: 'Ede' }] })
  expect(push).toHaveBeenCalledOnce()
})
