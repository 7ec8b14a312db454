// @vitest-environment jsdom
import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { AuthContext, type Authentication } from '@/core/auth/context'
import type { UserType } from '@/core/auth/user'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { useSyncResource } from '@/core/store/readers'
import { createTestStore } from '@/domain/store/testStore'
import { ShiftInspectorContext } from '@/shell/shiftInspector'
import { ThemeProvider } from '@/ui/theme/ThemeProvider'
import { DataContextProvider } from '../DataContextProvider'
import { FilterProblemsContext } from '../ValidFilterProvider'
import { Timetable } from './Timetable'

/**
 * `fields` comes last, so it can replace a default such as the status. Without a `worker_id` in it
 * the shift belongs to nobody.
 */
const shift = (id: number, date: string, fields: object = {}) => ({
  id,
  date,
  starts_at: `${date} 08:00:00`,
  ends_at: `${date} 16:30:00`,
  status: 'Booked',
  ...fields,
})

/**
 * All on one Tuesday and for one worker, so that they pile up in a single lane; ids 100 to 299
 * stay clear of those written out below.
 */
const manyShifts = Array.from({ length: 200 }, (_, index) =>
  shift(100 + index, '2027-03-02', { worker_id: 1 }),
)

const records = {
  users: [
    { id: 1, first_name: 'Zoë', last_name_prefix: null, last_name: 'Jansen' },
    // with hidden signs that turn what follows around
    { id: 2, first_name: 'Anna\u202e\u202e', last_name_prefix: 'de', last_name: 'Wit' },
  ],
  workers: [
    { id: 1, user_id: 1 },
    { id: 2, user_id: 2 },
  ],
  shifts: [
    shift(1, '2026-12-28', { worker_id: 1 }),
    shift(2, '2027-01-03', { worker_id: 2 }),
    shift(3, '2026-12-30', { status: 'Open', number_of_workers: 3 }),
    shift(4, '2026-12-30', { status: 'Cancelled', worker_id: 1 }),
    shift(5, '2027-01-04', { worker_id: 2 }),
    shift(6, '2027-03-03', { worker_id: 1 }),
    shift(7, '2027-01-12', { worker_id: 1, status: 'Declared' }),
    shift(8, '2027-01-13', { worker_id: 1, status: 'Declared' }),
    shift(9, '2027-03-10', { role_id: 5 }),
    ...manyShifts,
  ],
  roles: [{ id: 5, title: { nl: 'Nachtzorg' }, internal_title: 'Nacht (moeilijk)' }],
  declarations: [
    { id: 1, shift_id: 7, shift_attributes: { is_cancelled: false }, components: [] },
    { id: 2, shift_id: 8, shift_attributes: { is_cancelled: true }, components: [] },
  ],
}

const showInspector = vi.fn(async () => false)

/**
 * Stands in for a filtered view: with a `roleId`, `records` gets shorter than `allRecords`, which
 * is how the timetable knows that a filter is at work.
 */
function Shifts({ roleId }: { roleId?: number }) {
  const allRecords = useSyncResource('shifts')
  const shifts = roleId ? allRecords.filter(({ role_id }) => role_id === roleId) : allRecords
  return (
    <DataContextProvider
      allRecords={allRecords}
      records={shifts}
      sortedRecords={shifts}
      recordCount={shifts.length}
    >
      <ShiftInspectorContext value={{ showInspector }}>
        <FilterProblemsContext value={{ problems: ['missing-view'], clean: () => {} }}>
          <Timetable shiftsTableUri="/diensten" />
        </FilterProblemsContext>
      </ShiftInspectorContext>
    </DataContextProvider>
  )
}

/**
 * Gives back the history, so that a test can read what the timetable writes to the address.
 */
function show(query: string, type: UserType = 'Staff', roleId?: number) {
  const { wrapper: Store } = createTestStore(records, { type })
  const history = createMemoryHistory(`/rooster${query}`)
  render(
    <Router history={history}>
      <ThemeProvider>
        <Store>
          <AuthContext value={{ isStaff: type === 'Staff', user: { type } } as Authentication}>
            <Shifts roleId={roleId} />
          </AuthContext>
        </Store>
      </ThemeProvider>
    </Router>,
  )
  return history
}

beforeEach(() => {
  // Faking `Date` alone leaves real timers running for React and the testing library. Today is
  // Friday 15 January 2027 for all tests here.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-01-15T12:00:00Z') })
  // jsdom has no `matchMedia`. As nothing matches, the gate for small screens lets the timetable
  // through.
  vi.stubGlobal('matchMedia', () => ({ matches: false }))
  // without heights no row is in view
  vi.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockReturnValue(300)
  vi.spyOn(Element.prototype, 'clientHeight', 'get').mockReturnValue(300)
})
afterEach(() => {
  vi.restoreAllMocks()
  cleanup()
  vi.useRealTimers()
})

const readLanes = () => screen.getAllByRole('rowheader').map(({ textContent }) => textContent)
/**
 * Row 0 is the header, so this reads the first row below it: one text for each day, empty where
 * that row has no shift.
 */
const readDays = () =>
  [...screen.getAllByRole('row')[1]!.querySelectorAll('[role="cell"]')].map(({ textContent }) => textContent)

test('the week of a Sunday, by worker: first what nobody does', () => {
  show('?datum=2027-01-03&groeperen=Worker')
  // The empty name heads the lane of the open shift. Anna's name is expected without the turning
  // signs that her record holds.
  expect(readLanes()).toEqual(['', 'AWAnnade Wit', 'ZJZoëJansen'])
  // The week runs from Monday 28 December to Sunday 3 January, so Wednesday the 30th is the third
  // cell. The cancelled shift of that day is left out.
  expect(readDays()).toEqual(['', '', '08:00 - 16:30[Open] (3)', '', '', '', ''])
  // The lane without a worker comes first, so the first button is that of shift 3.
  fireEvent.click(screen.getAllByRole('button', { name: /^08:00/ })[0]!)
  expect(showInspector).toHaveBeenCalledWith(3)
})

test.each<[UserType, string]>([
  ['Staff', 'Nacht (moeilijk)'],
  ['Client', 'Nachtzorg'],
])('by role, %s read "%s"', (type, title) => {
  // Shift 9 is the only one in the week of 10 March, which leaves a single lane to name.
  show('?datum=2027-03-10&groeperen=Role', type)
  expect(readLanes()).toEqual([title])
})

test('an unknown grouping is none; a step leads to the next Monday', () => {
  const history = show('?datum=2026-12-30&groeperen=Kleur')
  expect(screen.queryAllByRole('rowheader')).toEqual([])
  // Shifts 1, 3 and 2 fall on Monday, Wednesday and Sunday.
  expect(readDays().filter(Boolean)).toHaveLength(3)
  // the times alone don't tell them apart
  expect(screen.getByRole('button', { name: /^08:00 - 16:30.*Jansen/ })).toBeTruthy()
  // From Wednesday 30 December a step goes to Monday 4 January, not to Wednesday the 6th. Shift 5
  // is the only one in that week.
  fireEvent.click(screen.getByRole('button', { name: /forward/ }))
  expect(history.location.search).toContain('datum=2027-01-04')
  expect(readDays().filter(Boolean)).toHaveLength(1)
})

test('where there is no room for a week, today is in view and the keyboard reaches the rest', () => {
  const shown: (string | null)[] = []
  // jsdom lacks this method, so it is put in place here and deleted at the end. It is a
  // `function`, not an arrow, because `this` has to be the element that is scrolled to.
  Element.prototype.scrollIntoView = function () {
    shown.push(this.textContent)
  }
  show('')
  expect(shown).toEqual(['vrijdag15 jan.'])
  expect(screen.getByRole('table').tabIndex).toBe(0)
  Reflect.deleteProperty(Element.prototype, 'scrollIntoView')
})

test('staff are told of what the store does not hold; others can go back as far as they like', () => {
  show('?datum=2026-12-17')
  expect(screen.getByText(/before-cutoff/)).toBeTruthy()
  expect(screen.getByRole('button', { name: /back/ })).toHaveProperty('ariaDisabled', 'true')
  // Takes the first timetable away, or the queries below would search both.
  cleanup()
  // The same date as a client: no cutoff applies, so the plain message for an empty week takes the
  // place of the notice.
  show('?datum=2026-12-17', 'Client')
  expect(screen.getByText(/empty/)).toBeTruthy()
})

test('what is wrong with the filter is told; an empty week too, where scrolling sideways hides nothing', () => {
  show('?datum=2027-02-17')
  expect(screen.getByText(/missing-view/)).toBeTruthy()
  // The message has to be outside the element that scrolls, or it could move out of view with the
  // days.
  expect(screen.getByRole('table').contains(screen.getByText(/empty/))).toBe(false)
})

test('a week of which a filter hides the shifts is not said to have none', () => {
  // Role 5 leaves just shift 9, on 10 March, while the week shown ends on the 7th. The lanes are
  // empty, yet the unfiltered records are more, hence the other message.
  show('?datum=2027-03-02', 'Staff', 5)
  expect(screen.queryByText(/empty/)).toBeNull()
  expect(screen.getByText(/nothing-found/)).toBeTruthy()
})

test('of a lane with many shifts only those in view are drawn, each on its day', () => {
  show('?datum=2027-03-02&groeperen=Worker')
  // Tuesday's first shift and shift 6, on Wednesday, share the first row.
  expect(readDays()).toEqual(['', '08:00 - 16:30', '08:00 - 16:30', '', '', '', ''])
  // The rows that carry the lane on have a head without text, so the worker is named once.
  expect(readLanes().filter(Boolean)).toHaveLength(1)
  expect(screen.getAllByRole('button', { name: /^08:00/ }).length).toBeLessThan(20)
  // The count covers rows that aren't drawn: 200 for the lane, as Wednesday's shift needs none of
  // its own, and 1 for the header.
  expect(screen.getByRole('table').ariaRowCount).toBe('201')
})

test('who turned out not to have worked is not shown as if they had', () => {
  show('?datum=2027-01-13')
  const worked = expect.not.stringContaining('[not-worked]')
  // Shifts 7 and 8 have the same status; they differ in `is_cancelled` of their declarations,
  // which is true for the 13th alone.
  expect(readDays().filter(Boolean)).toEqual([worked, expect.stringContaining('[not-worked]')])
})
