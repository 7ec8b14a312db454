// @vitest-environment jsdom
import { act, fireEvent, screen, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useStore } from 'jotai'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { keyRecords } from '@/core/store/resource'
import { buildShift, worker } from '@/domain/rates/fixtures'
import type { Location, Worker } from '@/domain/records/people'
import type { Pool } from '@/domain/records/planning'
import type { Shift } from '@/domain/records/shifts'
import { createTestStore } from '@/domain/store/testStore'
import { ShiftInspectorContext } from '@/shell/shiftInspector'
import { UiFlagsProvider } from '@/shell/uiFlags'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { RosterBoard } from './RosterBoard'
import { RosterProvider } from './RosterProvider'
import { type RosterContextValue, useRoster } from './rosterContext'

// Requests made while the board renders resolve to an empty JSON object, so what shows comes from
// the test store.
vi.stubGlobal(
  'fetch',
  vi.fn(async () => new Response('{}')),
)

/**
 * Both locations have the same coordinates, but the roster is given 31 alone, so a shift at 32
 * counts as work elsewhere.
 */
const location = { id: 31, name: 'De Linde', geo_location: { coordinates: [5, 52] } } as unknown as Location
const elsewhere = { ...location, id: 32, name: 'Elders' }
/**
 * Carla lives 0.01 degree from the location and Anna 0.1; Bram has no coordinates, which puts him
 * last in the order by distance.
 */
const [anna, bram, carla] = [
  { ...worker, id: 5, user_id: 5, geo_location: { coordinates: [5.1, 52] } },
  { ...worker, id: 6, user_id: 6, geo_location: null },
  { ...worker, id: 7, user_id: 7, geo_location: { coordinates: [5.01, 52] } },
] as unknown as [Worker, Worker, Worker]

/**
 * Later spreads win: the defaults here replace those of the fixture, and `fields` replaces both.
 */
const createShift = (id: number, date: string, fields: Partial<Shift>): Shift => ({
  ...buildShift({ id, date, starts_at: `${date} 09:00:00`, ends_at: `${date} 17:00:00` }),
  ...{ status: 'Open', location_id: 31, worker_id: null, number_of_workers: 1, worker_ids_in_concept: [] },
  ...fields,
})
/**
 * In the week of 10 to 16 March, Carla is booked once, and Anna once at the other location and
 * twice in concept. Shift 3 keeps 3 - 1 = 2 open positions, while shift 4 keeps 1 - 1 = 0. Bram's
 * shift on the 17th falls just after that week.
 */
const shifts = [
  createShift(1, '2025-03-10', { status: 'Booked', worker_id: 7 }),
  createShift(2, '2025-03-11', { status: 'Declared', worker_id: 5, location_id: 32 }),
  createShift(3, '2025-03-11', { number_of_workers: 3, worker_ids_in_concept: [5] }),
  createShift(4, '2025-03-11', { worker_ids_in_concept: [5] }),
  createShift(5, '2025-03-17', { status: 'Booked', worker_id: 6 }),
]
const member = (worker_id: number) => ({ id: worker_id, pool_id: 1, worker_id })
/**
 * Carla is left out of the members on purpose: her row has to come from a booking or a concept.
 */
const pool: Pool = {
  id: 1,
  pool_type: 'Planning',
  title: 'Nacht',
  location_ids: [31],
  members: [member(5), member(6)],
}

interface Seen {
  roster?: RosterContextValue
  store?: ReturnType<typeof useStore>
}

/**
 * Renders nothing, but copies the context and the store into `seen` at each render. Tests
 * therefore read through functions such as `roster()`, as a value taken earlier would be stale
 * after a change.
 */
function Spy({ seen }: { seen: Seen }) {
  Object.assign(seen, { roster: useRoster(), store: useStore() })
  return null
}

/**
 * Mounts the real provider and board on a seeded store. Bram is free for 6 hours on the 10th and 9
 * on the 12th, 15 in that week; his entry for the 20th lies outside it.
 */
function openRoster(address = '/?datum=2025-03-12', isStaff = false) {
  const { atoms, wrapper: Store } = createTestStore({
    ...{ shifts, workers: [anna, bram, carla], locations: [location, elsewhere], tenantSettings: [] },
    users: [
      { id: 5, first_name: 'Anna', last_name: 'Bos' },
      { id: 6, first_name: 'Bram', last_name: 'Kok' },
      { id: 7, first_name: 'Carla', last_name: 'Smit' },
    ],
    availabilityCalendars: [
      {
        ...{ id: 1, worker_id: 6 },
        availability: {
          '2025-03-10': ['05:00', '11:00'],
          '2025-03-12': ['08:00', '17:00'],
          '2025-03-20': false,
        },
      },
      { id: 2, worker_id: 7, availability: { '2025-03-13': false } },
    ],
  })
  const showInspector = vi.fn(async () => false)
  const seen: Seen = {}
  const { history, unmount } = renderInTheme(
    <Store>
      <UiFlagsProvider>
        <ShiftInspectorContext value={{ showInspector }}>
          <AuthContext value={{ isStaff } as Authentication}>
            <RosterProvider locations={[location]} planningPool={pool}>
              <RosterBoard />
              <Spy seen={seen} />
            </RosterProvider>
          </AuthContext>
        </ShiftInspectorContext>
      </UiFlagsProvider>
    </Store>,
  )
  // The address is set after mounting, so the board first renders without it and then has to
  // follow the change.
  act(() => history.replace(address))
  return {
    showInspector,
    unmount,
    roster: () => seen.roster!,
    names: () => seen.roster!.workers.map(({ user }) => user?.first_name),
    changeShifts: (next: Shift[]) => act(() => seen.store!.set(atoms.shifts!, keyRecords(next))),
  }
}

const rowOf = (name: string) => within(screen.getByRole('group', { name }))

beforeEach(() => {
  // The provider keeps the period, the sort key and the toggles in localStorage; what one test
  // sets would otherwise be the default of the next.
  localStorage.clear()
  // the test browser can't scroll
  Element.prototype.scrollTo = () => {}
  // jsdom does no layout and reports a width of 0, which would leave no columns in view to query.
  vi.spyOn(Element.prototype, 'clientWidth', 'get').mockReturnValue(1000)
})
afterEach(() => vi.useRealTimers())

// Bram has free days, Anna has no calendar and Carla has one day off, hence the first two orders.
// By shifts it is Anna with three, concepts included, then Carla with one and Bram with none.
test('rows are those booked in the pool and its members, in each order', () => {
  const { roster, names } = openRoster()
  expect(names()).toEqual(['Anna', 'Bram', 'Carla'])
  // from the order Carla, Anna, Bram
  for (const [key, expected] of [
    ['Availability', ['Bram', 'Anna', 'Carla']],
    ['AvailableHours', ['Bram', 'Anna', 'Carla']],
    ['NumberOfShifts', ['Anna', 'Carla', 'Bram']],
    ['Distance', ['Carla', 'Anna', 'Bram']],
  ] as const) {
    act(() => roster().setSortWorkersBy(key))
    expect(names(), key).toEqual(expected)
  }
})

// The night runs from 22:00 on the 9th to 07:00 on the 10th. It overlaps the free time of 05:00 to
// 11:00 by two hours, so 15 becomes 13, although the shift's own date is before the week.
test('a night that begins before the period takes of its free hours', () => {
  const { roster, changeShifts } = openRoster('/?datum=2025-03-12&periode=Week')
  const readHours = () => roster().workers.find(({ id }) => id === 6)?.available_hours
  const night = createShift(6, '2025-03-09', {
    ...{ status: 'Booked', worker_id: 6 },
    ...{ starts_at: '2025-03-09 22:00:00', ends_at: '2025-03-10 07:00:00' },
  })
  expect(readHours()).toBe(15)
  changeShifts([...shifts, night])
  expect(readHours()).toBe(13)
})

test('hiding concept bookings makes rows lower and opens their shifts again', async () => {
  const { roster } = openRoster()
  const openShifts = () => roster().openShiftsPerDate['2025-03-11']?.map(({ id }) => id)
  const heights = () => roster().workers.map(({ rowHeight }) => rowHeight)
  // One chip gives a row of 48 and each further one adds 45: Anna's three make 138. Without
  // concepts she keeps one chip, and the two shifts then open on the 11th make the upper row 93.
  expect([openShifts(), heights(), roster().sections.openShifts.rowHeight]).toEqual([[3], [138, 48, 48], 48])
  expect(rowOf('[open-shifts]').getByRole('button').textContent).toMatch(/^ ?2 /)
  act(() => roster().setShowConceptBookings(false))
  expect([openShifts(), heights(), roster().sections.openShifts.rowHeight]).toEqual([
    [3, 4],
    [48, 48, 48],
    93,
  ])
})

test('who is in concept has a row without being booked or a member, as the shift is not open then', () => {
  const { roster, names, changeShifts } = openRoster()
  // Carla loses her booking here, so the concept is her one claim to a row. It also fills the
  // single position, which leaves no date with open shifts until concepts are hidden.
  changeShifts([createShift(4, '2025-03-11', { worker_ids_in_concept: [7] })])
  expect([names(), roster().openShiftsPerDate]).toEqual([['Anna', 'Bram', 'Carla'], {}])
  act(() => roster().setShowConceptBookings(false))
  expect([names(), Object.keys(roster().openShiftsPerDate)]).toEqual([['Anna', 'Bram'], ['2025-03-11']])
})

test('a shift is open again once who was in concept has been deleted', () => {
  const { roster, changeShifts } = openRoster()
  // No worker in the store has id 99, so this concept must not take up the one position.
  changeShifts([createShift(4, '2025-03-11', { worker_ids_in_concept: [99] })])
  expect(Object.keys(roster().openShiftsPerDate)).toEqual(['2025-03-11'])
})

test('the address says which days show, else the period that was last used', () => {
  // The order of these reads matters: the second leaves Month in localStorage, and the unknown
  // period Decade then falls back on it. Unmounting in between keeps a single board on the page.
  const read = (address: string) => {
    const { roster, unmount } = openRoster(address)
    const { viewPeriod, viewDates } = roster()
    unmount()
    return [viewPeriod, viewDates[0], viewDates.at(-1)]
  }
  expect(read('/?datum=2025-03-12')).toEqual(['Week', '2025-03-10', '2025-03-16'])
  expect(read('/?datum=2025-02-12&periode=Month')).toEqual(['Month', '2025-02-01', '2025-02-28'])
  expect(read('/?datum=2025-03-12&periode=Decade')).toEqual(['Month', '2025-03-01', '2025-03-31'])
  expect(read('/?datum=2025-03-12&periode=')).toEqual(['Week', '2025-03-10', '2025-03-16'])
})

// The second column is today and the third the expected scroll offset, for a board that shows
// March in all three cases.
test.each([
  ['today where it would be out of view', '2025-03-26', 2500],
  ['its first day while that shows today too', '2025-03-04', 0],
  ['its first day in another month', '2025-04-26', 0],
])('a month opens at %s', (_, today, left) => {
  // Just `Date` is faked; timers keep running, so what waits on them still completes.
  vi.useFakeTimers({ now: new Date(`${today}T12:00:00Z`), toFake: ['Date'] })
  openRoster('/?datum=2025-03-26&periode=Month')
  expect(screen.getByRole('group', { name: '[label]' }).parentElement?.scrollLeft).toBe(left)
})

test('a shift opens in the inspector, and what a colleague books shows at once', async () => {
  const { showInspector, changeShifts } = openRoster()
  // A cell puts booked shifts before concepts, so the first button is shift 2, which is `outside`
  // because of its location, and the second is shift 3.
  const [booked, concept] = rowOf('Anna Bos').getAllByRole('button')
  expect([booked?.className, concept?.className]).toEqual(['shift outside', 'shift concept'])
  await userEvent.click(booked!)
  expect(showInspector).toHaveBeenCalledWith(2)
  expect(rowOf('Bram Kok').queryByRole('button')).toBeNull()
  changeShifts([...shifts, createShift(6, '2025-03-12', { status: 'Booked', worker_id: 6 })])
  expect(rowOf('Bram Kok').getByRole('button').className).toBe('shift booked')
})

test('the menu moves to the worker whose name is clicked, and closes at a second click', async () => {
  openRoster()
  const countMenus = () => screen.queryAllByText(/view-profile/).length
  // The name can match more than one button, so the first is taken.
  const clickOn = (name: RegExp) => userEvent.click(screen.getAllByRole('button', { name })[0]!)
  await clickOn(/Anna/)
  expect(countMenus()).toBe(1)
  await clickOn(/Bram/)
  expect(countMenus()).toBe(1)
  await clickOn(/Bram/)
  expect(countMenus()).toBe(0)
})

test('the Tab key reaches one shift, and the arrow keys the others', async () => {
  openRoster()
  const isOnShift = () => document.activeElement?.classList.contains('shift')
  const [open, annas, carlas] = ['[open-shifts]', 'Anna Bos', 'Carla Smit'].map((name) =>
    rowOf(name).getAllByRole('button'),
  )
  // The limit of ten makes the test fail instead of looping forever when Tab never reaches a
  // shift.
  for (let stop = 0; stop < 10 && !isOnShift(); stop++) await userEvent.tab()
  expect(document.activeElement).toBe(open?.[0])
  // Down enters Anna's row, and right moves on to her next shift, even though that one is in the
  // same cell.
  await userEvent.keyboard('{ArrowDown}{ArrowRight}')
  expect(document.activeElement).toBe(annas?.[1])
  await userEvent.tab()
  expect(isOnShift()).toBe(false)
  // Tabbing back returns to the shift that was left, not to the first of the grid.
  await userEvent.tab({ shift: true })
  expect(document.activeElement).toBe(annas?.[1])
  // Bram's row has no shifts in this week, so the arrow passes over it to Carla's.
  await userEvent.keyboard('{ArrowDown}')
  expect(document.activeElement).toBe(carlas?.[0])
})

test('staff can go back to last month, and are told of its days that the store does not hold', () => {
  // Without a date in the address the board opens on April, the month of this faked today, and one
  // step back makes 1 March its first date.
  vi.useFakeTimers({ now: new Date('2025-04-05T09:00:00Z'), toFake: ['Date'] })
  const { roster } = openRoster('/?periode=Month', true)
  expect(screen.queryByText(/before-cutoff/)).toBeNull()
  fireEvent.click(screen.getByRole('button', { name: /back/ }))
  expect(roster().viewDates[0]).toBe('2025-03-01')
  expect(screen.getByText(/book-before-cutoff/)).toBeTruthy()
})
