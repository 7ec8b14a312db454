// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { act, fireEvent, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { Router } from '@/core/router/context'
import { createMemoryHistory, type RouterHistory } from '@/core/router/history'
import { renderForUser } from '@/domain/display/testSurroundings'
import { type ShiftInspector, useShiftInspectorDialog } from '@/shell/shiftInspector'
import { TabsContext, type TabsContextValue } from '@/shell/tabs/context'
import { ShiftInspectorProvider } from './ShiftInspectorProvider'

// The sections are replaced by one button that reports an update, so these tests need none of
// their records and can say by a click that a shift was changed.
vi.mock('./LoadedShiftInspectorSections', () => ({
  default: ({ onUpdated }: { onUpdated: () => void }) => (
    <button type="button" onClick={onUpdated}>
      Wijzig
    </button>
  ),
}))

// a list draws only the rows that have a place
beforeEach(() => {
  // jsdom does no layout and gives every element a height of 0. Rows of 60 in a view of 300 leave
  // room for both shifts.
  vi.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockReturnValue(60)
  vi.spyOn(Element.prototype, 'clientHeight', 'get').mockReturnValue(300)
})

// The spies sit on shared prototypes, and fetch and the tenant prefix are global, so all of them
// would leak into the next test.
afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

/**
 * The ids make the dates: 7 gives 2024-06-10 and 9 gives 2024-06-12, the days by which the tests
 * find the dialog and the row. Id 8 is left out on purpose of the list, for the test of a missing
 * shift.
 */
const shifts = [7, 9].map((id) => ({
  ...{ id, type: 'shifts' },
  attributes: {
    date: `2024-06-1${id - 7}`,
    starts_at: '2024-06-10 08:00:00',
    ends_at: '2024-06-10 16:00:00',
  },
}))

/**
 * Filled anew at each render of Page, so that inspect can call what a page in the app would get
 * from the hook.
 */
let inspector: ShiftInspector | null = null

function Page() {
  inspector = useShiftInspectorDialog()
  return null
}

/**
 * Renders the provider around a page at the given address. With other histories given, they become
 * tabs beside the first one, with showTab to switch between them; otherwise the tabs context is
 * null.
 */
async function openApp(address = '/', otherTabs: readonly RouterHistory[] = []) {
  // Answers with the shifts whose ids are asked for in the first condition of the filter, and
  // silently leaves out unknown ids. A request without a filter fails, because an empty string is
  // no JSON.
  vi.stubGlobal('fetch', async (url: string) => {
    const { q } = JSON.parse(new URL(url).searchParams.get('filter') ?? '')
    return Response.json({ data: shifts.filter(({ id }) => q[0].values.includes(id)), included: [] })
  })
  setTenantUrlPrefix(1)
  const history = createMemoryHistory(address)
  const client = new QueryClient()
  const tabs = [history, ...otherTabs].map((each, index) => ({ id: index, history: each }))
  // The active tab is found by identity of the history, so showTab needs the very object that was
  // passed to openApp.
  const describeTabs = (shown: RouterHistory) =>
    ({ tabs, activeTab: tabs.find((tab) => tab.history === shown) }) as unknown as TabsContextValue
  const renderTab = (shown: RouterHistory) => (
    <QueryClientProvider client={client}>
      <TabsContext value={otherTabs.length ? describeTabs(shown) : null}>
        <Router history={shown}>
          <ShiftInspectorProvider>
            <Page />
          </ShiftInspectorProvider>
        </Router>
      </TabsContext>
    </QueryClientProvider>
  )
  // The store starts without shifts, which makes the inspector fetch them.
  const { rerender } = renderForUser(renderTab(history), { shifts: [], declarations: [] })
  await act(async () => {})
  // The same tree is rendered again with another history instead of being mounted anew, so what
  // the provider remembers of the first tab can last.
  const showTab = (shown: RouterHistory) => act(async () => rerender(renderTab(shown)))
  const results: boolean[] = []
  // The promise settles when the inspector closes, so it isn't awaited here: act would otherwise
  // wait for a dialog that nobody closes. Its answer is added to results at that moment, which
  // makes the order of results the order of closing.
  const inspect = (ids: number | number[]) =>
    act(async () => void inspector?.showInspector(ids).then((isChanged) => results.push(isChanged)))
  return { history, results, inspect, showTab }
}

/**
 * Waits until the button is there, so a press can follow directly on a step that still loads.
 */
const press = (name: string) => act(async () => fireEvent.click(await screen.findByRole('button', { name })))

test('whoever opens the inspector hears once it closes, in whatever way, whether a shift was changed', async () => {
  const { history, results, inspect } = await openApp('/diensten?view=3')
  await inspect(7)
  // The inspector adds its own parameter and keeps the view that was already in the address.
  expect(history.location.search).toBe('?inspecteer-shift=7&view=3')
  expect(await screen.findByRole('dialog', { name: 'Dienst op 10 juni 2024 (#7)' })).toBeTruthy()
  await press('Sluiten')
  expect(screen.queryByRole('dialog')).toBeNull()
  expect(results).toEqual([false])

  // The second time a change is reported before going back in the history, which closes the dialog
  // just as the button did.
  await inspect(7)
  await press('Wijzig')
  await act(async () => history.go(-1))
  expect(results).toEqual([false, true])

  // Leaving for another page closes it too. The answer is false again: the change reported in the
  // round before doesn't carry over.
  await inspect([7, 9])
  await act(async () => history.push('/klanten'))
  expect(results).toEqual([false, true, false])
})

test('who opened it in one tab hears of that one, whatever was looked at in another meanwhile', async () => {
  const other = createMemoryHistory('/')
  const { history, results, inspect, showTab } = await openApp('/', [other])
  // Shift 7 is changed and left open in the first tab while 9 is opened and closed in the other.
  // The false for 9 comes first, and the true for 7 has to wait until its own tab goes back.
  await inspect(7)
  await press('Wijzig')
  await showTab(other)
  await inspect(9)
  await act(async () => other.go(-1))
  expect(results).toEqual([false])
  await showTab(history)
  await act(async () => history.go(-1))
  expect(results).toEqual([false, true])
})

test('a link opens the inspector, which shows one of its shifts at a time', async () => {
  // %2B is an encoded plus, so the value is "7+9+x". The first shift is shown, the other can be
  // chosen by its date, and the x that is no id does no harm.
  const { history } = await openApp('/?inspecteer-shift=7%2B9%2Bx')
  expect(await screen.findByRole('dialog', { name: /#7/ })).toBeTruthy()
  await act(async () => fireEvent.click(await screen.findByRole('button', { name: /12 juni/ })))
  expect(await screen.findByRole('dialog', { name: /#9/ })).toBeTruthy()
  await act(async () => fireEvent.keyDown(document.activeElement ?? document.body, { key: 'Escape' }))
  expect(screen.queryByRole('dialog')).toBeNull()
  // The parameter stays behind without a value, which counts as closed.
  expect(history.location.search).toBe('?inspecteer-shift=')
})

test('a shift stays when reading it again fails', async () => {
  await openApp('/?inspecteer-shift=7')
  await screen.findByRole('button', { name: 'Wijzig' })
  // Replaced after the first answer has arrived, so just the refresh fails; the section of the
  // shift must survive that.
  vi.stubGlobal('fetch', async () => Response.json({ message: 'Stuk' }, { status: 500 }))
  await press('Verversen')
  expect(screen.getByRole('button', { name: 'Wijzig' })).toBeTruthy()
})

test('a shift that could not be read can be asked for again', async () => {
  const { inspect } = await openApp()
  // Keeps the stub that openApp installed, so that it can be put back after the failure.
  const answer = fetch
  vi.stubGlobal('fetch', async () => Response.json({ message: 'Stuk' }, { status: 500 }))
  await inspect(7)
  await screen.findByText('Stuk')
  vi.stubGlobal('fetch', answer)
  await press('Probeer opnieuw')
  expect(await screen.findByRole('button', { name: 'Wijzig' })).toBeTruthy()
})

test('a shift that is not there any more leaves a notice that can be closed', async () => {
  // Shift 7 exists and 8 doesn't: one missing shift is enough for the notice.
  await openApp('/?inspecteer-shift=7%2B8')
  expect(await screen.findByText(/bestaat niet/)).toBeTruthy()
  await press('Sluiten')
  expect(screen.queryByRole('dialog')).toBeNull()
})
