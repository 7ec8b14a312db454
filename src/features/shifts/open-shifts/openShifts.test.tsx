// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import { useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ReadCacheProvider } from '@/core/actions/ReadCacheProvider'
import { readQueryValue } from '@/core/query/casts'
import { parseQuery } from '@/core/query/queryText'
import { TenantContext } from '@/core/tenant/context'
import type { Tenant } from '@/core/tenant/tenant'
import { buildShift } from '@/domain/rates/fixtures'
import type { ViewOptions } from '@/domain/records/settings'
import { createTestStore } from '@/domain/store/testStore'
import { DataContextProvider } from '@/shell/dataviews/DataContextProvider'
import { ViewsContext, type ViewsContextValue } from '@/shell/views/viewsContext'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { PlanningCalendar } from './PlanningCalendar'
import { StaffShiftCalendarActions } from './StaffShiftCalendarActions'
import { shiftsTableLink } from './shiftsTableLink'

/**
 * Shifts with the usual role differ only in id and day, so the calendar can bundle them; another
 * role_id sets one apart.
 */
const shiftOn = (id: number, date: string, role_id = 2) =>
  buildShift({ id, date, starts_at: `${date} 08:00:00`, ends_at: `${date} 17:00:00`, role_id, job_id: 9 })

/**
 * The Monday, Wednesday and Saturday of one week. The first two share role 2 and form the event
 * with key 1+2; the third stands alone. An event has a card on each of its days, which makes three
 * cards.
 */
const shifts = [shiftOn(1, '2026-03-02'), shiftOn(2, '2026-03-04'), shiftOn(3, '2026-03-07', 4)]

beforeEach(() => {
  // ShiftCalendarView draws nothing until it has a size, and jsdom has neither layout nor a
  // ResizeObserver. This class reports 1000 by 700 for whatever is observed.
  vi.stubGlobal(
    'ResizeObserver',
    class {
      constructor(private readonly report: (entries: object[]) => void) {}
      observe() {
        // A real observer also reports after observe() has returned, not during the call.
        queueMicrotask(() => this.report([{ contentRect: { width: 1000, height: 700 } }]))
      }
      unobserve() {}
      disconnect() {}
    },
  )
})
afterEach(() => {
  // Without this the faked date of one test would still hold in the next.
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

/**
 * Takes the place of the step to the planning, so that a test can see which shifts a double click
 * hands over.
 */
const plan = vi.fn()

/**
 * Keeps the shifts in state, so that the buttons can change them while the calendar stays mounted,
 * as when a colleague books one. The second button starts from the original list, not from the
 * state: what was booked before would come back.
 */
function Calendar() {
  const [records, setRecords] = useState(shifts)
  return (
    <DataContextProvider records={records} sortedRecords={records} recordCount={records.length}>
      <PlanningCalendar calendarActions={StaffShiftCalendarActions} onDoubleClick={plan} />
      <button type="button" onClick={() => setRecords(records.slice(1))}>
        Book the first
      </button>
      <button type="button" onClick={() => setRecords([{ ...shifts[0]!, role_id: 4 }, ...shifts.slice(1)])}>
        Give the first another role
      </button>
    </DataContextProvider>
  )
}

/**
 * Draws the calendar, goes to the week of 2 March 2026 and counts the days and the cards. The
 * query is glued on after datum, so it has to begin with &. The counts are taken once: a test that
 * changes something reads the document again.
 */
async function show(query: string, { options, width }: { options?: ViewOptions; width?: number } = {}) {
  const { wrapper: Store } = createTestStore(
    { shifts, roles: [], locations: [], jobs: [] },
    { type: 'Staff' },
  )
  // The cast allows a context with nothing but view_options, which is all that useCalendarParams
  // reads of it.
  const views = { view: { view_options: options } } as ViewsContextValue
  const { history, container } = renderInTheme(
    <TenantContext value={{ domain: null, tenant: { id: 1 } as Tenant, refetch: async () => {} }}>
      <Store>
        <ReadCacheProvider>
          <ViewsContext value={views}>
            <Calendar />
          </ViewsContext>
        </ReadCacheProvider>
      </Store>
    </TenantContext>,
    { width },
  )
  // Awaited, so that the size is reported and the view is drawn before the counting below.
  await act(async () => history.push(`/openstaand?datum=2026-03-02${query}`))
  return {
    history,
    days: container.querySelectorAll('time').length,
    cards: container.querySelectorAll('button[aria-pressed]').length,
  }
}

/**
 * Each choice differs from what is usual (Week, with weekend, by Location), so that the counts can
 * tell whether the saved view was heeded.
 */
const saved: ViewOptions = { calendarView: 'List', hideWeekend: true, groupShiftsBy: 'None' }
// as a newer release would save them
const unknown = { calendarView: 'Year', hideWeekend: false, groupShiftsBy: 'Job' } as unknown as ViewOptions

// Without the weekend the card of Saturday goes too, which leaves five days and two cards. A list
// has neither day elements nor such cards, hence 0 and 0. Where the address goes over the saved
// view, only the view comes from the address: the weekend is still hidden as saved, so 5 and 2.
test.each<[string, query: string, Parameters<typeof show>[1], days: number, cards: number]>([
  ['a week by location', '', {}, 7, 3],
  ['a week without its weekend', '&verberg-weekend=ja', {}, 5, 2],
  ['the list of the saved view', '', { options: saved }, 0, 0],
  ['the usual week where the saved view asks for what is unknown', '', { options: unknown }, 7, 3],
  ['the address over the saved view', '&calendar=Week', { options: saved }, 5, 2],
  ['always a list on a phone', '&calendar=Week', { width: 400 }, 0, 0],
])('%s', async (_title, query, given, days, cards) => {
  const shown = await show(query, given)
  expect([shown.days, shown.cards]).toEqual([days, cards])
})

test('what is left open past midnight begins at the new day, also when today was chosen', async () => {
  // In Amsterdam this is 23:58:30 on the 3rd, in winter time. The 120 seconds below bring it to
  // 00:00:30 on the 4th.
  vi.useFakeTimers({ now: new Date('2026-03-03T22:58:30Z') })
  await show('')
  fireEvent.click(screen.getByRole('button', { name: '[today]' }))
  const readFirstDay = () => document.querySelector('time')?.dateTime
  // The 3rd is a Tuesday: once today is chosen, the week starts there and not on Monday.
  expect(readFirstDay()).toBe('2026-03-03')
  act(() => vi.advanceTimersByTime(120_000))
  expect(readFirstDay()).toBe('2026-03-04')
})

test('a selected event leads to its open shifts; a double click plans it', async () => {
  const { history } = await show('')
  // The first card stands on the 2nd but belongs to event 1+2, so the double click hands over both
  // shifts.
  const [card] = screen.getAllByRole('button', { pressed: false })
  if (!card) throw new Error('No card')
  fireEvent.doubleClick(card)
  expect(plan).toHaveBeenCalledWith([shifts[0], shifts[1]])

  fireEvent.click(card)
  await act(async () => fireEvent.click(screen.getByRole('button', { name: /view-shifts/ })))
  const { pathname, search } = history.location
  expect(pathname).toBe('/klanten/locaties/3/shifts')
  expect(readQueryValue(String(parseQuery(search).filter), 'Filter')).toMatchObject({
    q: [
      { key: 'role_id', values: [2] },
      { key: 'status', values: ['Open'] },
    ],
  })
})

test('an event is planned from its first shift in the week that shows', async () => {
  // the 2nd, when it begins, is over
  vi.useFakeTimers({ now: new Date('2026-03-03T10:00:00Z'), toFake: ['Date'] })
  const { history } = await show('')
  // Without datum the week starts today, on the 3rd. The event still holds the shift of the 2nd,
  // but the first one from that day on is of the 4th.
  await act(async () => history.push('/openstaand'))
  fireEvent.click(screen.getAllByRole('button', { pressed: false })[0]!)
  await act(async () => fireEvent.click(screen.getByRole('button', { name: /open-planning/ })))
  expect(parseQuery(history.location.search)).toMatchObject({ rol: '2', datum: '2026-03-04' })
})

test('a selected event stays selected while others book its shifts, until none is left', async () => {
  const { history } = await show('')
  const steps = vi.fn()
  const readSelection = () => new URLSearchParams(history.location.hash.slice(1)).get('selectie')
  fireEvent.click(screen.getAllByRole('button', { pressed: false })[0]!)
  expect(readSelection()).toBe('["1+2"]')
  // Listens only from here, so that the click that selects isn't among the steps.
  history.listen((_location, action) => steps(action))
  const bookFirst = () => act(async () => screen.getByRole('button', { name: 'Book the first' }).click())
  await bookFirst()
  // Key 2 shares one of the two ids in 1+2, a likeness of 1/2, while key 3 shares none; so 2 goes
  // on.
  expect(readSelection()).toBe('["2"]')
  expect(screen.getAllByRole('button', { pressed: true })).toHaveLength(1)
  await bookFirst()
  // Only event 3 is left, which has nothing in common with 2, so the selection doesn't move on to
  // it.
  expect(readSelection()).toBe('[]')
  // going back leads to none of them
  expect(steps).not.toHaveBeenCalledWith('push')
})

test('an event that is selected in one week is no longer so in the next, until one goes back', async () => {
  const { history } = await show('')
  const readSelection = () => new URLSearchParams(history.location.hash.slice(1)).get('selectie')
  fireEvent.click(screen.getAllByRole('button', { pressed: false })[0]!)
  // The spread takes the hash along, so the new week opens with the old selection in its address
  // and has to drop it.
  await act(async () => history.push({ ...history.location, search: '?datum=2026-03-09' }))
  expect(readSelection()).toBe('[]')
  await act(async () => history.go(-1))
  expect(readSelection()).toBe('["1+2"]')
})

test('a selected event lets go of a shift that moves to another one', async () => {
  const { history } = await show('')
  fireEvent.click(screen.getAllByRole('button', { pressed: false })[0]!)
  // With role 4 the first shift joins the third. Key 1+2 now has a likeness of 1/2 with 2 and of
  // 1/3 with 1+3, so 2 goes on.
  await act(async () => screen.getByRole('button', { name: /another role/ }).click())
  expect(new URLSearchParams(history.location.hash.slice(1)).get('selectie')).toBe('["2"]')
})

// A missing modelId becomes -1, and without a modelPage the id isn't used. An empty filter gives
// the bare path, without a query.
test.each([
  [{ filter: {}, modelId: 3, modelPage: 'Client' }, '/klanten/3/shifts'],
  [{ filter: {}, modelPage: 'Worker' }, '/kandidaten/-1/shifts'],
  [{ filter: {}, modelId: 3 }, '/diensten/tabel'],
] as const)('the table of %j', (input, link) => {
  expect(shiftsTableLink(input)).toBe(link)
})
