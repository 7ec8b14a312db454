// @vitest-environment jsdom
import { act, fireEvent, screen, waitFor } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { beforeEach, expect, test, vi } from 'vitest'
import { requestSearch } from '@/domain/worker/requests'
import { searchAppData } from '@/domain/worker/searchAppData'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { SearchResultList } from './SearchResultList'
import { StaffSearch } from './StaffSearch'
import type { StaffSearchItem, StaffSearchResult } from './searchItem'
import type { SearchResultType } from './searchResultType'
import { describeAll } from './staffSearchItems'
import { findTypedWords } from './typedWords'

// Vitest lifts this above the imports, so StaffSearch gets the mock as well. searchAppData isn't
// mocked: the test of the order of hits runs the real search.
vi.mock('@/domain/worker/requests', () => ({ requestSearch: vi.fn() }))
const search = vi.mocked(requestSearch)
// Vitest runs a function that beforeEach returns as a cleanup, and mockReset returns the mock,
// which is a function. The void keeps it from being called after each test.
beforeEach(() => void search.mockReset())

/**
 * The four pages cover the cases of describePages: one that is kept, one with a parameter in its
 * path, one without a title and one whose titleParams is a function. Shift 9 refers to records
 * that exist; shift 10 has no worker, and a location and role that aren't in the lists.
 */
const items = describeAll(
  [
    { key: 'clients', path: '/klanten', component: () => null },
    { key: 'clients.show', path: '/klanten/:id(\\d+)', component: () => null },
    { key: 'untitled', path: '/zonder-titel', component: () => null },
    { key: 'contract', path: '/contract', component: () => null, titleParams: () => ({}) },
  ],
  {
    shifts: [
      {
        ...{ id: 9, status: 'Cancelled', worker_id: 5, location_id: 3, role_id: 2, job_id: 6 },
        ...{ date: '2026-03-09', starts_at: '2026-03-09 09:00:00', ends_at: '2026-03-09 17:30:00' },
      },
      {
        ...{ id: 10, status: 'Open', location_id: 99, role_id: 99, job_id: 6 },
        ...{ date: '2026-03-10', starts_at: '2026-03-10 09:00:00', ends_at: '2026-03-10 17:30:00' },
      },
    ] as never,
    jobs: [{ id: 6, title: { nl: 'Kok' }, can_have_shifts: true }] as never,
    locations: [{ id: 3, name: 'Keuken', client: { id: 7, name: 'De Linde' } }] as never,
    clients: [{ id: 7, name: 'De Linde' }] as never,
    clientContacts: [
      { id: 1, client_id: 7, client: { name: 'De Linde' } },
      { id: 2, client_id: 8 },
    ] as never,
    workers: [
      {
        id: 5,
        user: {
          first_name: 'Anna',
          last_name: 'Bos',
          email: 'anna@vlot.example',
          phone_number: '+31612345678',
        },
      },
    ] as never,
    roles: [{ id: 2, title: { nl: 'Kok' }, internal_title: 'Chef', icon: 'utensils' }] as never,
  },
  {
    locale: 'nl',
    word: ((key: string, params?: { count: number }) => (params ? `${key} ${params.count}` : key)) as never,
    translate: ((key: string, { defaultValue }: { defaultValue: string }) =>
      key.endsWith('.untitled') ? defaultValue : key) as never,
    titleOfStatus: (status) => status,
    titleOfOnCallType: (type) => type,
    // The stub ignores the second argument and gives the internal title, so shift 9 shows "Chef"
    // and not "Kok".
    titleOfRole: (role) => role.internal_title ?? '',
    // The suffix makes this name differ from the plain one, as for clients that share a name;
    // without it the client would get no extra fact.
    nameOfClient: ({ name }) => `${name} (Ede)`,
    nameOfWorker: (worker) => `${worker?.user?.first_name} Bos (Ede)`,
  },
)

const findItem = (key: string) => items.find((item) => item.key === key)
/**
 * Lists what is searched, not what is shown: a worker appears as "Anna Bos", without the "(Ede)"
 * of the displayLabel.
 */
const listFacts = (key: string) => findItem(key)?.meta?.map(({ label }) => label)

test('pages are found that open by themselves', () => {
  expect(items.flatMap(({ type, uri }) => (type === 'Page' ? uri : []))).toEqual(['/klanten'])
})

test('what records are found by', () => {
  // The phone number is at index 1 because the email comes first. Its label has +31 replaced by 0,
  // while the displayLabel is formatted from the full number.
  expect(findItem('worker-5')?.meta?.[1]).toMatchObject({
    label: '0612345678',
    displayLabel: '06 - 123 456 78',
  })
  // Neither contact has a user, so the label is made from the client's name, or from the word for
  // a missing client where there is none.
  expect([1, 2].map((id) => findItem(`client-contact-${id}`)?.label)).toEqual([
    'client-contact De Linde',
    'client-contact missing-client',
  ])
  expect(findItem('client-contact-1')?.uri).toBe('/klanten/7/contactpersonen/1')
  expect(findItem('client-7')?.label).toBe('De Linde')
  expect(listFacts('client-7')).toEqual(['De Linde (Ede)'])
  // Both shifts belong to job 6, but only one of them counts as open.
  expect(listFacts('job-6')).toEqual(['x-open-shifts 1'])
  expect(findItem('shift-9')).toMatchObject({
    label: 'Keuken (De Linde)',
    avatarForUser: { last_name: 'Bos' },
  })
  // The order is that of the list in describeShifts. The status is told because the shift has a
  // worker and isn't "Booked"; there is no on-call type, so the id follows the worker directly.
  expect(listFacts('shift-9')).toEqual([
    '9 maart 2026',
    '09:00 - 17:30',
    'Cancelled',
    'Chef',
    'Anna Bos',
    '9',
  ])
  // or somebody else of that name is taken for the one who called in sick
  expect(findItem('shift-9')?.meta).toContainEqual(
    expect.objectContaining({ key: 'worker', displayLabel: 'Anna Bos (Ede)' }),
  )
})

test('a client comes before all that is called after it', () => {
  const hits = searchAppData({ searchables: items, searchQuery: 'linde' })
  // All four have "linde" in their label, and they come out in the order in which describeAll
  // lists their kinds.
  expect(hits.map(({ item }) => item.key)).toEqual(['client-7', 'client-contact-1', 'location-3', 'shift-9'])
})

// Ranges include their last character: "vries" in "Zoë de Vries" runs from 7 to 11. For "an anna"
// both words are found at 0; the longer one sorts first and [0, 1] is dropped, as it starts inside
// [0, 3].
test.each([
  [
    'Zoë de Vries',
    'zoe vries',
    [
      [0, 2],
      [7, 11],
    ],
  ],
  ['Anna', 'an anna', [[0, 3]]],
  ['Nieuwe Annexweg, Anna', 'ann', [[7, 9]]],
  ['De Linde', 'bos', []],
])('in "%s" the search for "%s" marks %j', (text, typed, ranges) => {
  expect(findTypedWords(text, typed.split(' '))).toEqual(ranges)
})

/**
 * All scores are equal, so only an exact name can change the order: for "de linde" the client is
 * rated 0.1 - 1 = -0.9 and goes before the workers at 0.1.
 */
const buildResult = (type: SearchResultType, id: number, label: string): StaffSearchResult => ({
  item: { key: `${type}-${id}`, type, id, label },
  score: 0.1,
})

const results = [
  buildResult('Worker', 1, 'Linde Bos'),
  buildResult('Worker', 2, 'Linde Kok'),
  buildResult('Client', 3, 'De Linde'),
]

/**
 * The keys go to the body, so the list has to react to them without having the focus.
 */
const press = (...keys: string[]) => {
  for (const key of keys) fireEvent.keyDown(document.body, { key })
}
const getCurrent = () => document.querySelector('[aria-current]')?.getAttribute('href')

// Up and down go round: up from the first of three lands on client 3, and three times down is back
// at worker 1. Left and right step through the ring of no type, Worker and Client. Right picks
// Worker, where up goes to the second of two; left picks Client; left and then right is back at no
// type, where up reaches the client again.
test.each([
  { query: 'linde', keys: [], opens: '/kandidaten/1' },
  { query: 'de linde', keys: [], opens: '/klanten/3' },
  { query: 'linde', keys: ['ArrowUp'], opens: '/klanten/3' },
  { query: 'linde', keys: ['ArrowDown', 'ArrowDown', 'ArrowDown'], opens: '/kandidaten/1' },
  { query: 'linde', keys: ['ArrowRight', 'ArrowUp'], opens: '/kandidaten/2' },
  { query: 'linde', keys: ['ArrowLeft'], opens: '/klanten/3' },
  { query: 'linde', keys: ['ArrowLeft', 'ArrowRight', 'ArrowUp'], opens: '/klanten/3' },
])('"$query" with the keys $keys opens $opens', ({ query, keys, opens }) => {
  const { history } = renderInTheme(<SearchResultList items={results} query={query} />)
  press(...keys)
  expect(getCurrent()).toBe(opens)
  press('Enter')
  // The tab's id is made anew for each opening, so only its being a string can be tested.
  expect(history.location).toMatchObject({ pathname: opens, state: { tabId: expect.any(String) } })
})

test('shifts of one location are read aloud with what tells them apart', () => {
  const shifts = ['2 maart 2026', '4 maart 2026'].map((label, index): StaffSearchResult => {
    // Both shifts have the same label, which leaves the date, their first fact, to tell them apart
    // in the status text.
    const { item, ...result } = buildResult('Shift', index, 'De Linde')
    return { ...result, item: { ...item, meta: [{ key: 'date', icon: 'calendar', label }] } }
  })
  renderInTheme(<SearchResultList items={shifts} query="linde" />)
  expect(screen.getByRole('status').textContent).toBe('De Linde, [Shift], 2 maart 2026')
  press('ArrowDown')
  expect(screen.getByRole('status').textContent).toBe('De Linde, [Shift], 4 maart 2026')
})

test('a chosen type doesn’t hide the hits of a search that has none of it', () => {
  const { rerender } = renderInTheme(<SearchResultList items={results} query="linde" />)
  fireEvent.click(screen.getByRole('button', { name: '[Client] (1)' }))
  expect(screen.getAllByRole('link')).toHaveLength(1)
  // The rerender keeps the component's state, so Client is still the chosen type while the new
  // results are two workers. The labels hold no digits: the 1 and 2 looked for below can only come
  // from the ids.
  rerender(<SearchResultList items={results.slice(0, 2)} query="#12" />)
  expect(screen.getAllByRole('link').map(({ textContent }) => textContent)).toEqual([
    expect.stringContaining('1'),
    expect.stringContaining('2'),
  ])
  // With a single type among the results there is nothing to choose between, so no type buttons
  // are left.
  expect(screen.queryByRole('button')).toBeNull()
})

const readItems = (): StaffSearchItem[] => items
const toHit = (item: StaffSearchItem) => ({ item, score: 0, refIndex: 0 })

test('an answer that comes after the text has been cleared shows nothing', async () => {
  // Holds the promise's resolve function, which lets the test give the answer after the field has
  // been cleared.
  let answer = (_: ReturnType<typeof toHit>[]) => {}
  search.mockReturnValue(new Promise((resolve) => (answer = resolve as never)))
  renderInTheme(<StaffSearch readItems={readItems} />)
  // Pastes into the element that has the focus, so the field must take it on mounting. The text
  // arrives in one change, not letter by letter, which fits the single call expected next.
  await userEvent.paste('linde')
  await waitFor(() => expect(search).toHaveBeenCalledExactlyOnceWith(items, 'linde'))
  await userEvent.clear(screen.getByRole('textbox'))
  // Inside act, so that a late answer has had its effect on the screen before the check that the
  // start text is still there.
  await act(async () => answer(items.map(toHit)))
  expect(screen.getByText('[start]')).toBeTruthy()
})

test('a failed search is not told as one without hits', async () => {
  search.mockRejectedValue(new Error('The search stopped'))
  renderInTheme(<StaffSearch readItems={readItems} />)
  await userEvent.paste('linde')
  expect(await screen.findByText('The search stopped')).toBeTruthy()
})

test('Enter right after typing opens what that finds, and nobody from an earlier text', async () => {
  // Finds an item by its exact key, so each text typed below has one hit and the two can't be
  // confused.
  search.mockImplementation(async (_, key) => items.filter((item) => item.key === key).map(toHit))
  const { history } = renderInTheme(<StaffSearch readItems={readItems} />)
  const type = (value: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value } })
  type('client-7')
  await screen.findByRole('link')
  type('worker-5')
  // Pressed without waiting for the second answer, when client-7 was the last hit shown. Opening
  // that one would end at the wrong path.
  press('Enter')
  await waitFor(() => expect(history.location.pathname).toBe('/kandidaten/5'))
})
