// @vitest-environment jsdom
import { act, screen, waitFor, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { atom, useSetAtom, useStore } from 'jotai'
import { type ReactNode, useContext } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { type HttpResponse, httpClient } from '@/core/api/client'
import { setTenantUrlPrefix } from '@/core/api/url'
import type { UserType } from '@/core/auth/user'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import { type FilterQuery, filterFromObject } from '@/core/filter/query'
import { compressFilter } from '@/core/query/compressedFilter'
import type { RouterHistory } from '@/core/router/history'
import { SyncContext } from '@/core/store/context'
import { keyRecords } from '@/core/store/resource'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { FilterProvider } from '../dataviews/FilterProvider'
import { useFilterContext } from '../dataviews/filterContext'
import { FilterProblemsContext } from '../dataviews/ValidFilterProvider'
import { ViewsPageHeader } from './ViewsPageHeader'
import { ViewsProvider } from './ViewsProvider'
import { useIsViewFilterModified, useResetViewFilter } from './viewFilter'
import { useViewsContext } from './viewsContext'

const inUtrecht = filterFromObject({ city: 'Utrecht' })
const inZeist = filterFromObject({ city: 'Zeist' })
/**
 * The creator is user 9, the id `show` logs in with by default; a test that passes 4 sees these
 * views as a colleague's.
 */
const common = { type: 'Worker', sort_order: 1, created_by_user_id: 9 }
const view_options = { hideWeekend: true }
/**
 * View 3 is of type "Client", so `useSavedViews('Worker')` leaves it out: it can't be selected
 * here, and its filter `inZeist` counts as one that nobody saved. View 2 has a filter without
 * conditions, which has to behave like no filter.
 */
const views = [
  { ...common, id: 1, title: { nl: 'In Utrecht' }, is_private: false, filter: inUtrecht, view_options },
  { ...common, id: 2, title: { nl: 'Alles' }, is_private: true, filter: { q: [] } },
  { ...common, id: 3, type: 'Client', title: { nl: 'Van klanten' }, is_private: false, filter: inZeist },
]

/**
 * One log for syncs and toasts together, so that a test can check their order too.
 */
const steps: string[] = []
const feedback = {
  showError: vi.fn(async () => {}),
  toast: { success: (text: string) => steps.push(text), error: (text: string) => steps.push(text) },
} as unknown as Feedback

const isOutdatedAtom = atom(false)

/**
 * Keeps the test store but swaps its sync for one that just logs. The views therefore stay as they
 * were after a save; a test that wants others sets their atom itself.
 */
function StoreWithSync({ children }: { children: ReactNode }) {
  const store = useContext(SyncContext)
  const sync = async () => void steps.push('sync')
  return <SyncContext value={store && { ...store, sync, isOutdatedAtom }}>{children}</SyncContext>
}

/**
 * Overwritten at each render of `Reader`. Read `page.x` anew after each `act`: a value or callback
 * taken out earlier belongs to an older render.
 */
let page: ReturnType<typeof usePage>

const usePage = () => ({
  store: useStore(),
  view: useViewsContext()?.view?.id,
  selectView: useViewsContext()?.selectView,
  filter: useFilterContext()?.filter,
  setFilter: useFilterContext()?.setFilter,
  isModified: useIsViewFilterModified(),
  problems: useContext(FilterProblemsContext)?.problems,
  setIsOutdated: useSetAtom(isOutdatedAtom),
  reset: useResetViewFilter(),
})

function Reader() {
  page = usePage()
  return <ViewsPageHeader pageTitle="Kandidaten" />
}

/**
 * The providers are nested as on a real page: the filter falls back on that of the selected view,
 * so `ViewsProvider` stands outside. With tenant 3 and this `viewKey` the last choice is kept
 * under `T3:views:kandidaten`.
 */
function show(filter?: FilterQuery, type: UserType = 'Staff', id = 9, locales = ['nl']) {
  const { wrapper: Store, atoms } = createTestStore({ views }, { id, type })
  const shown = renderInTheme(
    <TenantContext value={{ tenant: { id: 3, locales } } as SelectedTenant}>
      <FeedbackContext value={feedback}>
        <Store>
          <StoreWithSync>
            <ViewsProvider type="Worker" viewKey="kandidaten">
              <FilterProvider type="Worker" filter={filter} filterOptions={[]}>
                <Reader />
              </FilterProvider>
            </ViewsProvider>
          </StoreWithSync>
        </Store>
      </FeedbackContext>
    </TenantContext>,
  )
  return { ...shown, viewsAtom: atoms.views! }
}

const send = vi.spyOn(httpClient, 'send')
const press = (name: string) => userEvent.click(screen.getByRole('button', { name }))
/**
 * Cuts off the url up to and including its last "/tenant", so what is compared starts at the
 * tenant's id, as in `/3/resources/views/1`.
 */
const sent = () =>
  send.mock.calls.map(([{ method, url, data }]) => [method, url.replace(/.*\/tenant/, ''), data])

beforeEach(() => {
  // The last selected view would otherwise carry over into the next test.
  localStorage.clear()
  setTenantUrlPrefix(3)
  vi.clearAllMocks()
  // Emptied in place, as the toasts and the sync push to this same array.
  steps.length = 0
  const data = { data: { type: 'view', id: 2, attributes: {} } }
  // Unless a test says otherwise, a save is answered with id 2, even a save of view 1. A page that
  // shows view 2 afterwards has taken the id from the answer.
  send.mockResolvedValue({ status: 200, headers: new Headers(), data } as HttpResponse)
})

test('a working filter stays when another view is selected, until it is reverted', () => {
  const { history } = show()
  expect([page.view, page.filter, page.isModified]).toEqual([undefined, undefined, false])
  act(() => page.setFilter?.({ logic: 'And', q: [] }))
  expect(page.isModified).toBe(false)
  act(() => page.setFilter?.(inZeist))
  expect(page.isModified).toBe(true)
  // `inZeist` is in no view of this type, so `isFilterSaved` is false and `selectView` leaves it
  // in the address, where it goes before view 1's own filter.
  act(() => page.selectView?.(1))
  expect([page.view, page.filter, page.isModified]).toEqual([1, inZeist, true])
  act(() => page.reset())
  expect([page.filter, page.isModified]).toEqual([inUtrecht, false])

  act(() => history.push('/start'))
  expect(page.view, 'the last one').toBe(1)
  // An empty `view` means that none is chosen, whereas a missing one falls back on the stored
  // choice.
  act(() => history.push('/start?view='))
  expect(page.view).toBeUndefined()
  act(() => history.push('/start?view=3'))
  expect(page.view, 'a view of other records').toBeUndefined()
})

test('the link of a filter shows it under no view, whichever its reader chose last', () => {
  const { history } = show()
  act(() => page.setFilter?.(inZeist))
  // Kept before view 1 is chosen, so that going there later is like opening a link while another
  // choice is stored.
  const { pathname, search } = history.location
  act(() => page.selectView?.(1))
  act(() => history.push(pathname + search))
  expect([page.view, page.filter]).toEqual([undefined, inZeist])
  // With a filter in the address `isEmptyChosen` is false, so the visit without a view wasn't
  // stored and 1 is still the last choice.
  act(() => history.push(pathname))
  expect(page.view, 'the next visit').toBe(1)
  expect(history.location.search, 'for whoever gets this link').toBe('?view=1')
  // No filter comes along this time, so the empty view does count as a choice and replaces the
  // stored 1.
  act(() => history.push('/start?view='))
  act(() => history.push('/start'))
  expect(page.view, 'after none was chosen').toBeUndefined()
})

/**
 * The steps look up `page` when they run; while the table below is being built nothing has been
 * rendered yet.
 */
const view = (id?: number) => () => page.selectView?.(id)
const ask = (filter: FilterQuery) => () => page.setFilter?.(filter)
const open = (query: string, filter: FilterQuery) => (history: RouterHistory) =>
  history.push(`/start?${query}&filter=${encodeURIComponent(compressFilter(filter) ?? '')}`)
const back = (history: RouterHistory) => history.go(-1)
const nothing: FilterQuery = { q: [] }
/**
 * Another object around the same conditions: compared by identity it would pass for an unsaved
 * filter.
 */
const sameInUtrecht: FilterQuery = { q: [...inUtrecht.q] }

type Step = (history: RouterHistory) => void

// Each row gives the view, the filter in force and whether it is modified, after all steps. In
// "back from a view" the address first holds the Utrecht filter. Choosing view 2 adds a history
// entry, and the filter is then removed from that new entry alone, so one step back shows it again
// under no view. It counts as modified there, since no view means no filter to match.
test.each<[string, Step[], shown: [number | undefined, FilterQuery | undefined, isModified: boolean]]>([
  ['a view', [view(1)], [1, inUtrecht, false]],
  ['another view', [view(1), view(2)], [2, nothing, false]],
  [
    'a view after its own filter came with the link',
    [open('view=1', inUtrecht), view(2)],
    [2, nothing, false],
  ],
  ['a view over the filter of another one', [open('view=', sameInUtrecht), view(2)], [2, nothing, false]],
  [
    'a view after a filter was taken away again',
    [ask(inZeist), ask(nothing), view(1)],
    [1, inUtrecht, false],
  ],
  ['a view over a filter that nobody saved', [ask(inZeist), view(1)], [1, inZeist, true]],
  ['a view over a changed one', [view(1), ask(inZeist), view(2)], [2, inZeist, true]],
  ['no view over a changed one', [view(1), ask(inZeist), view()], [undefined, inZeist, true]],
  ['no view', [view(1), view()], [undefined, undefined, false]],
  ['back to a changed view', [view(1), ask(inZeist), view(2), back], [1, inZeist, true]],
  ['back to a view', [view(1), view(2), back], [1, inUtrecht, false]],
  ['back from a view', [ask(sameInUtrecht), view(2), back], [undefined, sameInUtrecht, true]],
])('choosing %s', (_, steps, shown) => {
  const { history } = show()
  // Each step needs an `act` of its own: the next one must call the `selectView` of a new render,
  // whose `isFilterSaved` knows the filter that was just set.
  for (const step of steps) act(() => step(history))
  expect([page.view, page.filter, page.isModified]).toEqual(shown)
})

test('a view of everything is itself until a condition is added', () => {
  show()
  act(() => page.selectView?.(2))
  act(() => page.setFilter?.({ logic: 'And', q: [] }))
  expect(page.isModified).toBe(false)
  act(() => page.setFilter?.(inZeist))
  expect(page.isModified).toBe(true)
  act(() => page.selectView?.(1))
  // View 1 has a condition, so the empty filter that was no change under view 2 is one here.
  act(() => page.setFilter?.({ logic: 'And', q: [] }))
  expect(page.isModified).toBe(true)
})

test('the filter of the page goes before that of a view', () => {
  const { history } = show(inZeist)
  act(() => page.selectView?.(1))
  expect([page.filter, page.isModified]).toEqual([inZeist, true])
  // The address goes before the `filter` prop as well. That nothing is modified shows that view 1
  // is still selected through the stored choice: under no view the Utrecht filter would count as a
  // change.
  act(() => history.push(`/start?filter=${encodeURIComponent(compressFilter(inUtrecht) ?? '')}`))
  expect([page.filter, page.isModified]).toEqual([inUtrecht, false])
})

// The sync only logs, so the store still has the old filter of view 1 after the save. That the new
// one leaves the address can't follow from `isFilterSaved`, which finds it in no view.
test('a changed view is saved with the filter in force, and stays public', async () => {
  const { history } = show()
  act(() => page.selectView?.(1))
  act(() => page.setFilter?.(inZeist))
  await press('[save-changes]')
  await press('[save.button]')
  const data = { title: { nl: 'In Utrecht' }, is_private: false, icon: null, type: 'Worker', filter: inZeist }
  expect(sent()).toEqual([['PATCH', '/3/resources/views/1', { ...data, sort_order: 1 }]])
  await waitFor(() => expect(page.view).toBe(2))
  expect(steps).toEqual(['sync', '[saved]'])
  expect(screen.queryByRole('dialog')).toBeNull()
  // the view holds the filter now; in the address it would come along to the next view
  expect(history.location.search).toBe('?page=2&view=2')
})

test('a view that the store lacks is gone, unless the store has missed the last news', () => {
  const { history } = show()
  act(() => history.push('/start?view=99'))
  expect(page.problems).toEqual(['missing-view'])
  // No navigation here: the problem has to go by the change of the atom alone.
  act(() => page.setIsOutdated(true))
  expect(page.problems).toEqual([])
})

test('the link of a colleague’s own view leaves the last choice as it is', () => {
  const { history } = show()
  act(() => page.selectView?.(1))
  // Id 99 fails `isKnown`, so it is not stored in place of the 1.
  act(() => history.push('/start?view=99'))
  expect(page.view).toBeUndefined()
  act(() => history.push('/start'))
  expect(page.view).toBe(1)
})

// Both go on between the request and its answer. The pathname check in `selectView` covers the
// first; the second stays on the same path, so that check alone would let the new selection
// through.
test.each([
  ['has gone to another page', ({ history }: ReturnType<typeof show>) => history.push('/vacatures?filter=x')],
  [
    'has closed the dialog and filters on',
    () => {
      // This runs within a synchronous `act`, hence a plain click instead of the asynchronous
      // `userEvent`.
      screen.getByRole('button', { name: '[close]' }).click()
      page.setFilter?.(inZeist)
    },
  ],
])('who %s while a view is saved stays there', async (_, goOn) => {
  const shown = show()
  act(() => page.selectView?.(1))
  await press('[edit]')
  // Does nothing until the request is made, which puts the function that resolves it here.
  let answer = () => {}
  send.mockImplementationOnce(
    () =>
      new Promise((resolve) => {
        answer = () => resolve({ status: 200, headers: new Headers(), data: { data: { id: 2 } } })
      }),
  )
  await press('[save.button]')
  act(() => goOn(shown))
  // Taken after the user has gone on but before the answer, so that any later navigation shows as
  // a difference.
  const { location } = shown.history
  answer()
  // Wait for the toast first: before the answer is handled, an unchanged location would prove
  // nothing.
  await waitFor(() => expect(steps).toEqual(['sync', '[saved]']))
  expect(shown.history.location).toEqual(location)
})

test('a copy looks like its view, needs a title of its own, and is private unless staff says otherwise', async () => {
  show(undefined, 'Client')
  act(() => page.selectView?.(1))
  await press('[edit]')
  await userEvent.click(screen.getByRole('radio', { name: '[copy.title]' }))
  // The copy has no title yet, so this press ends in the message, before any request.
  await press('[copy.button]')
  await waitFor(() => expect(feedback.showError).toHaveBeenCalledExactlyOnceWith('[enter-title]'))
  expect(sent()).toEqual([])
  await userEvent.type(within(screen.getByRole('dialog')).getByPlaceholderText('[enter-title]'), 'Mijn kopie')
  await press('[copy.button]')
  expect(sent()).toMatchObject([
    [
      'POST',
      '/3/resources/views',
      { title: { nl: 'Mijn kopie' }, is_private: true, filter: inUtrecht, view_options },
    ],
  ])
})

test('a view named in another language only asks for the Dutch name', async () => {
  show(undefined, 'Staff', 9, ['nl', 'de'])
  act(() => page.selectView?.(1))
  await press('[edit]')
  // The dialog opens with the view's Dutch title filled in, so it has to be emptied to be missed.
  await userEvent.clear(screen.getByRole('textbox', { name: /Nederlands/ }))
  await userEvent.type(screen.getByRole('textbox', { name: /Duits/ }), 'In Utrecht')
  await press('[save.button]')
  await waitFor(() =>
    expect(feedback.showError).toHaveBeenCalledExactlyOnceWith('[enter-title] (Nederlands)'),
  )
})

test('the view of a colleague stays public, for it would be private to them; a copy is one’s own', async () => {
  show(undefined, 'Staff', 4)
  act(() => page.selectView?.(1))
  await press('[edit]')
  // `queryBy` gives null for what is absent, where `getBy` would throw.
  expect(screen.queryByLabelText('[is-private]')).toBeNull()
  await userEvent.click(screen.getByRole('radio', { name: '[copy.title]' }))
  expect(screen.getByLabelText('[is-private]')).toBeTruthy()
})

test('a failure keeps the dialog open; deleting the selected view selects none', async () => {
  show()
  act(() => page.selectView?.(1))
  await press('[edit]')
  await userEvent.click(screen.getByRole('radio', { name: '[delete.title]' }))
  // Rejects the first attempt alone; the second press gets the default answer.
  send.mockRejectedValueOnce(new Error('Nee'))
  await press('[delete.confirm]')
  await waitFor(() => expect(feedback.showError).toHaveBeenCalledOnce())
  expect(page.view).toBe(1)
  await press('[delete.confirm]')
  // The failed attempt was logged as a request too, so the last one is looked at.
  expect(sent().at(-1)).toEqual(['DELETE', '/3/resources/views/1', undefined])
  await waitFor(() => expect(page.view).toBeUndefined())
  expect([steps, screen.queryByRole('dialog')]).toEqual([['sync', '[delete.deleted]'], null])
})

test('the question whether to delete a view closes when it is gone already', async () => {
  const { viewsAtom } = show()
  act(() => page.selectView?.(1))
  await press('[edit]')
  await userEvent.click(screen.getByRole('radio', { name: '[delete.title]' }))
  // Takes view 1 out of the store while its dialog is open, as a sync would after someone else
  // deleted it.
  act(() => page.store.set(viewsAtom, keyRecords(views.slice(1))))
  expect(screen.queryByRole('dialog')).toBeNull()
})
