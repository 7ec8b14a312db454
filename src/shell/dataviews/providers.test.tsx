// @vitest-environment jsdom
import { act, screen, waitFor } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { isString } from 'es-toolkit'
import { useStore } from 'jotai'
import { type ReactNode, useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { ReadCacheProvider } from '@/core/actions/ReadCacheProvider'
import { type HttpRequest, type HttpResponse, httpClient, RequestFailure } from '@/core/api/client'
import { setTenantUrlPrefix } from '@/core/api/url'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import { type FilterQuery, filterFromObject } from '@/core/filter/query'
import { compressFilter } from '@/core/query/compressedFilter'
import { useLocation } from '@/core/router/context'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { createTestStore } from '@/domain/store/testStore'
import { Hideable } from '@/ui/overlays/Hideable'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { SelectionProvider } from '@/ui/selection/SelectionProvider'
import { useKeptState } from '../routes/useKeptState'
import { ApiResourceViewProvider } from './ApiResourceViewProvider'
import { DataProvider } from './DataProvider'
import { DataView } from './DataView'
import { type DataContextValue, useDataContext } from './dataContext'
import { FilterProvider } from './FilterProvider'
import { QuickSearch } from './QuickSearch'
import { ResourceViewProvider } from './ResourceViewProvider'
import { SelectAllHeaderCell } from './table/systemCells'
import { useTopOfNewPage } from './useTopOfNewPage'

const tenant = { tenant: { id: 3 } } as SelectedTenant
/**
 * Nothing here resets it between tests. The last test counts its calls from one, so no test before
 * it may report an error through it.
 */
const showError = vi.fn()
const feedback = { showError } as unknown as Feedback

/**
 * What the reader saw on its last render. Tests must read from it again after each change, as an
 * older context keeps the older records and functions.
 */
let data: DataContextValue

/**
 * The store nearest to the reader, through which a test can change synced records from outside.
 */
let store: ReturnType<typeof useStore>
const wasBusy = vi.fn()

/**
 * Shows nothing, but carries the context out to the tests. Each render while a request is shown as
 * under way counts as one call of `wasBusy`.
 */
function Reader() {
  store = useStore()
  const context = useDataContext()
  if (context) data = context
  if (context?.isFetching) wasBusy()
  return null
}

/**
 * Each call mounts a new cache, so that a list doesn't start with the answers of an earlier one.
 */
const show = (content: ReactNode) =>
  renderInTheme(
    <TenantContext value={tenant}>
      <FeedbackContext value={feedback}>
        <ReadCacheProvider>{content}</ReadCacheProvider>
      </FeedbackContext>
    </TenantContext>,
  )

const shownIds = () => data.sortedRecords.map((record) => 'id' in record && record.id)

const inUtrecht = filterFromObject({ city: 'Utrecht' })
/**
 * By name the order is 3, 2, 1, exactly the reverse of how they stand here, so that sorting can't
 * be mistaken for leaving them alone.
 */
const workers = [
  { id: 1, name: 'Sanne', city: 'Utrecht' },
  { id: 2, name: 'Bram', city: 'Zeist' },
  { id: 3, name: 'Anna', city: 'Utrecht' },
]

// Keeps what one test stores in the browser from reaching the next.
beforeEach(() => {
  localStorage.clear()
  setTenantUrlPrefix(3)
})

/**
 * The element is kept in state and not in a ref, so that the hook gets it in a new render once it
 * is there.
 */
function ScrolledList() {
  const [scroller, setScroller] = useState<HTMLElement | null>(null)
  useTopOfNewPage(scroller)
  return <ul ref={setScroller} />
}

// "an" is in Sanne and Anna but not in Bram. The list starts scrolled down to 900, so only a
// deliberate return brings it to 0.
test('a list shows from its top what someone searches for', async () => {
  const list = (
    <DataProvider records={workers} quickSearchAttributes={['name']}>
      <Reader />
      <QuickSearch placeholder="Zoek" />
      <ScrolledList />
    </DataProvider>
  )
  show(list)
  screen.getByRole('list').scrollTop = 900
  await userEvent.type(screen.getByRole('textbox', { name: 'Zoek' }), 'an')
  await waitFor(() => expect(shownIds()).toEqual([1, 3]))
  expect(screen.getByRole('list').scrollTop).toBe(0)
})

test('records of the page are filtered, sorted as the user last chose, and searched', async () => {
  const list = (disableFilters = false) => (
    <FilterProvider type="Worker" filter={{ ...inUtrecht }} filterOptions={[]}>
      <DataProvider records={workers} quickSearchAttributes={['name']} disableFilters={disableFilters}>
        <Reader />
        <QuickSearch placeholder="Zoek" />
      </DataProvider>
    </FilterProvider>
  )
  const { unmount } = show(list())
  expect(shownIds()).toEqual([1, 3])
  // Of the two in Utrecht, Anna comes before Sanne.
  act(() => data.setSortBy?.({ attribute: 'name', direction: 'asc' }))
  expect(shownIds()).toEqual([3, 1])

  // Anna contains "an" but not "san", so one record is left.
  await userEvent.type(screen.getByRole('textbox', { name: 'Zoek' }), 'san')
  await waitFor(() => expect(shownIds()).toEqual([1]))
  expect(data).toMatchObject({ isQuickSearching: true, recordCount: 1 })
  // read aloud, as the list is out of sight
  expect(screen.getByRole('status').textContent).toBe('[x-found]')
  // While someone searches there is no order to show or to choose.
  expect([data.sortBy, data.setSortBy]).toEqual([undefined, undefined])
  // Two spaces are left in the field, which count as no search; the order chosen before comes back
  // with the records.
  await userEvent.type(screen.getByRole('textbox'), '{Backspace}{Backspace}{Backspace}  ')
  await waitFor(() => expect(shownIds()).toEqual([3, 1]))
  unmount()

  // Mounted anew and without filters, all three show, still by name: the chosen order outlives the
  // component.
  show(list(true))
  expect(shownIds()).toEqual([3, 2, 1])
})

test('a filter that says "today" goes on with the days', () => {
  // Half a minute before midnight where clocks are one hour ahead of UTC, as in the Netherlands in
  // winter. The expected days hold in such a time zone.
  vi.useFakeTimers({ now: new Date('2026-03-03T22:59:30Z') })
  const today = filterFromObject({ date: { type: 'Date', operator: '=', value: 'Today' } })
  const records = [
    { id: 1, date: '2026-03-03' },
    { id: 2, date: '2026-03-04' },
  ]
  show(
    <FilterProvider type="Worker" filter={today} filterOptions={[]}>
      <DataProvider records={records}>
        <Reader />
      </DataProvider>
    </FilterProvider>,
  )
  expect(shownIds()).toEqual([1])
  // Nothing renders the list from outside here: it must notice by itself that midnight has passed.
  act(() => vi.advanceTimersByTime(60_000))
  expect(shownIds()).toEqual([2])
  // Later tests wait with real timers and would hang on these.
  vi.useRealTimers()
})

// From Z to A gives Sanne, Bram, Anna. No order at all would fall back on that same default and
// seem to do nothing, so it becomes A to Z, and the next time the default again.
test('taking away the order that a page begins with turns it around', () => {
  show(
    <DataProvider records={workers} defaultSortBy={{ attribute: 'name', direction: 'desc' }}>
      <Reader />
    </DataProvider>,
  )
  expect(shownIds()).toEqual([1, 2, 3])
  act(() => data.setSortBy?.(undefined))
  expect(shownIds()).toEqual([3, 2, 1])
  act(() => data.setSortBy?.(undefined))
  expect(shownIds()).toEqual([1, 2, 3])
})

// `is_near` exists only on enriched records, so the page's filter can't work before that step. The
// base filter can, and spares Bram the enriching.
test('records of the store pass the base filter before they are enriched, and the page’s after it', () => {
  const { wrapper: Store } = createTestStore({ workers })
  const enrich = vi.fn((worker: object) => ({
    ...worker,
    is_near: 'name' in worker && worker.name === 'Anna',
  }))
  const { history } = show(
    <Store>
      <FilterProvider type="Worker" filterOptions={[]}>
        <ResourceViewProvider resource="workers" baseFilter={{ ...inUtrecht }} enrich={enrich}>
          <Reader />
        </ResourceViewProvider>
      </FilterProvider>
    </Store>,
  )
  expect(shownIds()).toEqual([1, 3])
  const filter = compressFilter(filterFromObject({ is_near: true })) ?? ''
  // The page's filter is read from the address, so a new address is enough to change it.
  act(() => history.push(`/start?filter=${encodeURIComponent(filter)}`))
  expect(shownIds()).toEqual([3])
  // Once for each of the two in Utrecht; the change of filter must not enrich them again.
  expect(enrich).toHaveBeenCalledTimes(2)
})

// The role "barista" comes before "Kok" despite its small letter, and no role comes last. Of the
// locations, "Oost" with "Zuid" precedes "Zuid" alone, and the empty list comes last. No shift has
// the third attribute, so there the order stays as it was.
test.each([
  ['role_id', [2, 1, 3]],
  ['place.location_ids', [3, 1, 2]],
  ['created_by_user_id', [1, 2, 3]],
])('sorted by %s, records stand in the order of the names that show', (attribute, expected) => {
  const { wrapper: Store } = createTestStore(
    {
      roles: [
        { id: 1, title: { nl: 'Kok' } },
        { id: 2, title: { nl: 'barista' } },
      ],
      locations: [
        { id: 4, name: 'Zuid' },
        { id: 5, name: 'Oost' },
      ],
    },
    { type: 'Staff' },
  )
  const shifts = [
    { id: 1, role_id: 1, place: { location_ids: [4] } },
    { id: 2, role_id: 2, place: { location_ids: [] } },
    { id: 3, role_id: null, place: { location_ids: [5, 4] } },
  ]
  show(
    <Store>
      <DataProvider records={shifts} defaultSortBy={{ attribute, direction: 'asc' }}>
        <Reader />
      </DataProvider>
    </Store>,
  )
  expect(shownIds()).toEqual(expected)
})

// A label may be a text or one per language. City and name have no group and share the unnamed
// one, the excluded key leaves no trace, and of "worker.Eigen velden" the part before the dot is
// translated while the rest is shown as written.
test('filter options get their texts and groups', () => {
  const options = [
    { key: 'city', type: 'Text', label: { nl: 'Plaats' } },
    { key: 'age', type: 'Number', label: 'Leeftijd', group: 'worker.Eigen velden' },
    { key: 'name', type: 'Text', label: 'Naam' },
    { key: 'hidden', type: 'Text', label: 'Verborgen' },
  ] as const
  show(
    <FilterProvider type="Worker" filterOptions={options} exceptKeys={['hidden']}>
      <DataProvider records={workers}>
        <Reader />
      </DataProvider>
    </FilterProvider>,
  )
  expect(data.filterOptions.map(({ label }) => label)).toEqual(['Plaats', 'Leeftijd', 'Naam'])
  expect(data.filterOptionGroups.map(({ label, options }) => [label, options.length])).toEqual([
    ['', 2],
    ['[groups.default.worker] > Eigen velden', 1],
  ])
})

/** A server with 25 records a page, of which a filter leaves the first. */
function serve(answer: (request: URLSearchParams) => number) {
  // The only record on a page has the page's number as its id, so `shownIds` tells which page the
  // list shows. The total is asked for at each request, so a test can change it halfway.
  return vi.spyOn(httpClient, 'send').mockImplementation(async (request: HttpRequest) => {
    const params = new URL(request.url, 'http://api.example').searchParams
    const total = answer(params)
    const page = Number(params.get('page[number]'))
    // With 110 records there are 5 pages, with 30 there are 2. The size stays 25, whatever the
    // request asks for.
    const pagination = { current_page: page, total_pages: Math.ceil(total / 25), total, per_page: 25 }
    const records = [{ type: 'note', id: page, attributes: {} }]
    return {
      status: 200,
      headers: new Headers(),
      data: { data: records, meta: { pagination } },
    } as HttpResponse
  })
}

const attributes = [{ accessor: 'id', listRole: 'title' }] as const

/**
 * Someone in either city passes. Merged carelessly with a base filter, this "Or" would also let in
 * records of other clients.
 */
const either: FilterQuery = { logic: 'Or', q: [...inUtrecht.q, ...filterFromObject({ city: 'Zeist' }).q] }

test('a list of the API asks for a page at a time; another filter or order begins at the first', async () => {
  let total = 110
  const send = serve(() => total)
  const { history } = show(
    <FilterProvider type="Note" filterOptions={[]}>
      <ApiResourceViewProvider
        uri="/resources/notes"
        baseFilter={filterFromObject({ client_id: 7 })}
        defaultSortBy={{ attribute: 'date', direction: 'desc' }}
      >
        <Reader />
      </ApiResourceViewProvider>
    </FilterProvider>,
  )
  await waitFor(() => expect(data.recordCount).toBe(110))
  // There is nothing before the first page, so the function itself is absent and not merely
  // without effect.
  expect(data.gotoPreviousPage).toBeUndefined()
  // Pages count from 1, so 0 is as wrong as 6 when there are 5.
  expect(() => data.gotoPage?.(0)).toThrow('Incorrect page index: 0')
  expect(() => data.gotoPage?.(6)).toThrow('Incorrect page index: 6. Only 5 available.')
  act(() => data.gotoPage?.(5))
  // The page of before stays in view until the answer is there.
  expect(shownIds()).toEqual([1])
  await waitFor(() => expect(shownIds()).toEqual([5]))
  expect(data.gotoNextPage).toBeUndefined()

  // The list stands at page 5 here, which another filter may not have.
  act(() => history.push(`/start?filter=${encodeURIComponent(compressFilter(either) ?? '')}`))
  await waitFor(() => expect(shownIds()).toEqual([1]))
  // The minus before "date" is the descending order of the page's default.
  const last = new URL(send.mock.calls.at(-1)![0].url, 'http://api.example').searchParams
  expect(Object.fromEntries(last)).toMatchObject({ sort: '-date', 'page[size]': '100', 'page[number]': '1' })
  // one of either, but always of the client
  expect(JSON.parse(last.get('filter') ?? '')).toMatchObject({ q: [{ key: 'client_id' }, { logic: 'Or' }] })

  // Back to the last page, so that the return to the first can only come from the new order.
  act(() => data.gotoPage?.(5))
  await waitFor(() => expect(shownIds()).toEqual([5]))
  act(() => data.setSortBy?.({ attribute: 'title', direction: 'asc' }))
  await waitFor(() => expect(shownIds()).toEqual([1]))

  // a page that is there no longer gives way to the last one
  act(() => data.gotoPage?.(5))
  await waitFor(() => expect(shownIds()).toEqual([5]))
  // Page 5 is asked for again, and the answer says that there are only 2 pages now; the list then
  // moves to page 2.
  total = 30
  act(() => void data.refetch?.())
  await waitFor(() => expect(shownIds()).toEqual([2]))
  // Reads both pages from the first on, though the list itself shows only the second.
  expect(await data.fetchAll?.()).toMatchObject([{ id: 1 }, { id: 2 }])
  // What is fetched as a whole must have passed the same filter as what is shown.
  const [url] = send.mock.calls.slice(-1).map(([request]) => new URL(request.url, 'http://api.example'))
  expect(url?.searchParams.get('filter')).toBe(last.get('filter'))
})

/**
 * The search is kept outside the component and sent along with each request of the list.
 */
function SearchedNotes() {
  const [search, setSearch] = useKeptState('search', '', isString)
  return (
    <ApiResourceViewProvider uri="/resources/notes" options={{ search }}>
      <input value={search} onChange={({ target }) => setSearch(target.value)} />
      <Reader />
    </ApiResourceViewProvider>
  )
}

/**
 * The list is unmounted on any other path, so nothing in plain component state could survive the
 * visit elsewhere.
 */
const NotesAtStart = () => useLocation().pathname === '/start' && <SearchedNotes />

// Going back returns to the same entry of the history, which still has page 3 and "kok". Pushing
// the same path makes a new entry, which has neither.
test('who comes back to a list finds its page and what was searched for; a new visit begins anew', async () => {
  serve(() => 110)
  const { history } = show(<NotesAtStart />)
  const readList = () => [data.currentPage, screen.getByRole<HTMLInputElement>('textbox').value]
  await waitFor(() => expect(data.recordCount).toBe(110))
  await userEvent.type(screen.getByRole('textbox'), 'kok')
  act(() => data.gotoPage?.(3))
  act(() => history.push('/notes/7'))
  act(() => history.go(-1))
  await waitFor(() => expect(readList()).toEqual([3, 'kok']))
  act(() => history.push('/notes/7'))
  act(() => history.push('/start'))
  await waitFor(() => expect(readList()).toEqual([1, '']))
})

test('a list and its export leave out what is damaged in a link', async () => {
  const send = serve(() => 10)
  // Of the three sorts of entries only the last is whole: null is no condition, and an operator
  // must not be a number.
  const filter = { q: [null, { key: 'date', type: 'Date', operator: 7 }, ...inUtrecht.q] }
  const { history } = show(
    <FilterProvider type="Note" filterOptions={[]}>
      <ApiResourceViewProvider uri="/resources/notes" baseFilter={filterFromObject({ client_id: 7 })}>
        <Reader />
      </ApiResourceViewProvider>
    </FilterProvider>,
  )
  // Waits until nothing is under way before clearing the calls, so that an earlier request isn't
  // counted. What remains are the keys sent by the list and then by the export.
  async function readSentKeys(text: string) {
    await waitFor(() => expect(data.isFetching).toBe(false))
    send.mockClear()
    act(() => history.push(`/start?filter=${encodeURIComponent(text)}`))
    await data.fetchAll?.()
    return send.mock.calls.map(([{ url }]) => {
      const sent = new URL(url, 'http://api.example').searchParams.get('filter') ?? ''
      return JSON.parse(sent).q.map(({ key }: { key: string }) => key)
    })
  }
  const both = ['client_id', 'city']
  // One request by the list and one by the export, both without the damaged entries but with the
  // base filter.
  expect(await readSentKeys(compressFilter(filter) ?? '')).toEqual([both, both])
  // A text that can't be read as a filter at all leaves the base filter standing; the last request
  // is the export's.
  expect((await readSentKeys('geen~filter')).at(-1)).toEqual(['client_id'])
})

test('a list of the API is read again, unseen, once the store has changes of what it shows', async () => {
  vi.useFakeTimers()
  const send = serve(() => 110)
  const { wrapper: Store, atoms } = createTestStore({ shifts: [], roles: [] })
  // Hides the list whenever another tab is active, without unmounting it. The address can change
  // as well, to a resource that isn't synced.
  const inTab = (activeId: string, uri = '/compositions/shifts/shift_table') => (
    <Hideable isHidden={activeId !== 'own'}>
      <TenantContext value={tenant}>
        <ReadCacheProvider>
          <Store>
            <ApiResourceViewProvider uri={uri}>
              <Reader />
            </ApiResourceViewProvider>
          </Store>
        </ReadCacheProvider>
      </TenantContext>
    </Hideable>
  )
  const { rerender } = renderInTheme(inTab('own'))
  await vi.waitFor(() => expect(shownIds()).toEqual([1]))
  // Cleared after the first load, so that the single call expected at the end is for the switch to
  // another address. Reading again after a change may not show as busy.
  wasBusy.mockClear()
  send.mockClear()
  // A new map, though as empty as the old one, is a change to whoever follows the atom.
  const change = (name: 'shifts' | 'roles') => act(() => store.set(atoms[name]!, new Map()))
  const rest = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds))
  // The numbers are totals since the start, not requests per step. The first change of shifts is
  // answered at once; the next two wait and share one request within three seconds. Changes while
  // the list is hidden ask for nothing until it is back in view.
  const steps: [step: () => unknown, requests: number][] = [
    [() => change('roles'), 0],
    [() => change('shifts'), 1],
    // a busy agency asks for no more than a page now and then
    [() => change('shifts'), 1],
    [() => change('shifts'), 1],
    [() => rest(3000), 2],
    [() => rest(3000), 2],
    [() => rerender(inTab('other')), 2],
    [() => change('shifts'), 2],
    [() => rerender(inTab('own')), 3],
    // nobody tells of what isn't synced: it is read when one comes back to it
    [() => rerender(inTab('own', '/resources/fees')), 4],
    [() => rest(3000), 4],
    [() => rerender(inTab('other', '/resources/fees')), 4],
    [() => rerender(inTab('own', '/resources/fees')), 5],
    [() => rest(3000), 5],
  ]
  for (const [index, [step, requests]] of steps.entries()) {
    await step()
    // Gives a request time to start, but is too short for the postponed one to come early.
    await rest(100)
    expect(send.mock.calls.length, `after step ${index + 1}`).toBe(requests)
  }
  // for the other list only
  expect(wasBusy).toHaveBeenCalledOnce()

  // however long the platform is away, the list is tried every minute
  send.mockRejectedValue(new Error('Offline'))
  rerender(inTab('other', '/resources/fees'))
  rerender(inTab('own', '/resources/fees'))
  // Each round is just over a minute. The first ten are not counted; in the last five the list
  // must still ask once per round, so the pause between attempts may not keep growing.
  for (let minute = 0; minute < 15; minute++) {
    if (minute === 10) send.mockClear()
    await rest(61_000)
  }
  expect(send).toHaveBeenCalledTimes(5)
  vi.useRealTimers()
})

// The names are looked up anew for each click. Once the first list is selected its button says
// "deselect", so the first "select" left is the second list's. Deselecting the first list then
// leaves only record 3.
test('of several lists under one selection, each selects its own records as a whole', async () => {
  const onChangeSelection = vi.fn()
  show(
    <SelectionProvider allowedKeys={[1, 2, 3]} onChangeSelection={onChangeSelection}>
      {[workers.slice(0, 2), workers.slice(2)].map((records) => (
        <DataProvider key={records.length} records={records} disableFilters>
          <DataView attributes={attributes} alwaysAs="List" />
        </DataProvider>
      ))}
    </SelectionProvider>,
  )
  const user = userEvent.setup()
  const clicks: [name: string, selection: number[]][] = [
    ['[select-all]', [1, 2]],
    ['[select-all]', [1, 2, 3]],
    ['[deselect-all]', [3]],
  ]
  for (const [name, selection] of clicks) {
    await user.click(screen.getAllByRole('button', { name })[0]!)
    expect(onChangeSelection).toHaveBeenLastCalledWith(selection)
  }
})

test('records of before can’t be selected as a whole, and never stand for an answer that failed to come', async () => {
  const send = serve(() => 110)
  // Kept, so that requests can be answered again after one was made to fail.
  const answer = send.getMockImplementation()!
  const { history } = show(
    <FilterProvider type="Note" filterOptions={[]}>
      <ApiResourceViewProvider uri="/resources/notes">
        <Reader />
        <SelectAllHeaderCell />
        <DataView attributes={attributes} alwaysAs="List" emptyMessage="Niets gevonden" />
      </ApiResourceViewProvider>
    </FilterProvider>,
  )
  await waitFor(() => expect(shownIds()).toEqual([1]))
  const selectAll = screen.getByRole<HTMLButtonElement>('checkbox', { name: '[select-all]' })
  expect(selectAll.disabled).toBe(false)

  const failure = new RequestFailure('Geen verbinding', {} as HttpRequest)
  // The two ways to ask for other records than those in view: another page, and another filter,
  // which begins at page 1.
  const steps: [step: () => void, idsOfAnswer: number[]][] = [
    [() => data.gotoNextPage?.(), [2]],
    [() => history.push(`/start?filter=${encodeURIComponent(compressFilter(inUtrecht) ?? '')}`), [1]],
  ]
  for (const [index, [step, idsOfAnswer]] of steps.entries()) {
    const shownBefore = shownIds()
    // Gets its real function as soon as the promise below is made, which happens before the step
    // is taken. The test thus decides when the request fails and can look at the list before that.
    let fail = () => {}
    send.mockReturnValueOnce(
      new Promise((_, reject) => {
        fail = () => reject(failure)
      }),
    )
    act(step)
    // The old records stay in view while the answer is awaited, but selecting all would then take
    // records that nobody asked for, so it is disabled.
    expect(shownIds()).toEqual(shownBefore)
    expect(selectAll.disabled).toBe(true)
    act(fail)
    await waitFor(() => expect(showError).toHaveBeenCalledTimes(index + 1))
    // Now the old records must go, as they would pass for the answer. The failure is told in their
    // place, and not the message for an empty list, since nobody knows whether it is empty.
    expect(shownIds()).toEqual([])
    expect(screen.getByRole('alert').textContent).toContain('Geen verbinding')
    expect(screen.queryByText('Niets gevonden')).toBeNull()

    send.mockImplementation(answer)
    // Trying again asks for the page or filter that failed, not for the one shown before.
    await userEvent.click(screen.getByRole('button', { name: '[retry]' }))
    await waitFor(() => expect(shownIds()).toEqual(idsOfAnswer))
    expect(selectAll.disabled).toBe(false)
  }

  // what is there already stays when reading it again fails
  send.mockRejectedValue(failure)
  // The same page is asked for once more, so the records in view still belong to it; the third
  // error is reported beside them.
  act(() => void data.refetch?.())
  await waitFor(() => expect(showError).toHaveBeenCalledTimes(3))
  expect(shownIds()).toEqual([1])
})
