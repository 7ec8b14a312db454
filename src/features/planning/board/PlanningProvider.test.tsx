// @vitest-environment jsdom
import { act, renderHook, waitFor } from '@testing-library/react'
import { pick } from 'es-toolkit'
import { createStore, Provider, useStore } from 'jotai'
import { type ReactNode, useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { runCatchUp } from '@/core/actions/runningEdits'
import { apiPost } from '@/core/api/request'
import type { FilterQuery } from '@/core/filter/query'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { decodeBookingSelection } from '@/core/routes/bookingSelection'
import { PageRouteProvider } from '@/core/routes/pageRoute'
import type { PlatformRecord } from '@/core/store/record'
import { keyRecords } from '@/core/store/resource'
import { callWebWorkerFunction } from '@/core/worker/bridge'
import { buildMarginFormula, buildResources, buildShift, formulaLine, worker } from '@/domain/rates/fixtures'
import type { Location } from '@/domain/records/people'
import type { Pool } from '@/domain/records/planning'
import type { PlacementSettings, Shift } from '@/domain/records/shifts'
import { createTestStore } from '@/domain/store/testStore'
import { workerFunctions } from '@/domain/worker/functions'
import { buildPlacement, buildType } from '../booking/fixtures'
import { usePlanningCellRate } from '../rates/usePlanningCellRate'
import { useLeaveBoard } from '../selection/useLeaveBoard'
import { usePlanningSelection } from '../selection/usePlanningSelection'
import { useToggleCellSelection } from '../selection/useToggleCellSelection'
import { PlanningProvider } from './PlanningProvider'
import { usePlanning } from './planningContext'

// The worker functions run here in the test's own thread, under the same names as in the web
// worker. The spy around them lets a test count how often a calculation is asked for.
vi.mock('@/core/worker/bridge', () => ({
  callWebWorkerFunction: vi.fn(async (name: keyof typeof workerFunctions, params: never) => {
    const run: (params: never) => unknown = workerFunctions[name]
    return run(params)
  }),
}))

// Only `apiPost` is replaced; the other exports stay real. A save succeeds by default and brings
// back no records, so a test that needs a failure or a delay overrides just the next call.
vi.mock('@/core/api/request', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  apiPost: vi.fn(async () => ({ records: [] })),
}))

/** Who unlocks the app long after the press sees first what colleagues have chosen since. */
const expectSaved = (...selection: { shift_id: number; worker_ids: number[] }[]) =>
  expect(apiPost).toHaveBeenLastCalledWith(
    '/actions/save_planning_selection_as_concept',
    expect.objectContaining({ data: { selection }, expires: true }),
  )

/**
 * `openBoard` gives this filter to its placement type, so a placement counts for a worker only as
 * long as `is_self_employed` is false.
 */
const onlyEmployees: FilterQuery = {
  q: [{ key: 'worker.is_self_employed', type: 'Boolean', operator: '=', value: false }],
}

/**
 * `fields` is spread last and so wins from the defaults: open, two places, nobody in concept.
 */
const createShift = (id: number, date: string, fields: Partial<Shift> = {}): Shift => ({
  ...buildShift({ id, date, starts_at: `${date} 09:00:00`, ends_at: `${date} 17:00:00` }),
  ...{ status: 'Open', number_of_workers: 2, worker_ids_in_concept: [] },
  ...fields,
})

/**
 * The ids don't follow the dates: by date the shifts are 3, 1, 2. Expectations on shown shifts are
 * therefore in another order than those on selected cells. Only Friday starts with somebody in
 * concept.
 */
const [monday, friday, nextWeek] = [
  createShift(3, '2025-03-10'),
  createShift(1, '2025-03-14', { worker_ids_in_concept: [worker.id] }),
  createShift(2, '2025-03-17'),
]

/** What the app remembers until it is closed. */
let memory = createStore()

/**
 * Set anew on each render of `OpenMenu`. After closing it keeps the functions of the last render,
 * as a click handler would that is still running.
 */
let menu: ReturnType<typeof useLeaveBoard> & { close: () => void }

/** Of a shift, with ways from the board. */
function Menu() {
  // The open state lives here, so that the menu can unmount while the board around it stays.
  const [isOpen, setIsOpen] = useState(true)
  return isOpen && <OpenMenu close={() => setIsOpen(false)} />
}

function OpenMenu(props: Pick<typeof menu, 'close'>) {
  menu = { ...useLeaveBoard(), ...props }
  return null
}

interface BoardOptions {
  rateOf?: { workerId: number; shiftId: number }
  shifts?: Shift[]
  planningPool?: Pool
}

/**
 * Opens a board at an address, with fresh records and a fresh history on each call. `memory` and
 * `localStorage` are shared by all boards of one test, so a second call stands for coming back to
 * the board later in the same session.
 */
function openBoard(address: string, options: BoardOptions = {}) {
  const { rateOf, shifts = [monday, friday, nextWeek], planningPool } = options
  const history = createMemoryHistory(address)
  // There are two workers, the one from the fixtures and a copy with id 6. Tests wait until
  // `allWorkers` has both, because they are not there yet on the first render. No role exists,
  // which the test of the pool depends on.
  const { atoms, wrapper: Store } = createTestStore({
    ...buildResources(),
    ...{ workers: [worker, { ...worker, id: 6 }], shifts, roles: [], users: [] },
    ...{ availabilityCalendars: [], optations: [], locations: [], shiftAlerts: [], pools: [] },
    ...{ relationships: [], messageConfigurations: [], tenantSettings: [] },
    placementTypes: [buildType({ shift_filter: onlyEmployees })],
  })
  const locations = [{ id: monday.location_id } as Location]
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={memory}>
      <Router history={history}>
        <Store>
          <PageRouteProvider
            route={{ key: 'planning', path: '/', component: () => null }}
            match={{ url: '/', params: {} }}
            resources={{}}
            refetch={async () => ({})}
          >
            <PlanningProvider locations={locations} planningPool={planningPool}>
              <Menu />
              {children}
            </PlanningProvider>
          </PageRouteProvider>
        </Store>
      </Router>
    </Provider>
  )
  // All hooks run in one component below the provider, so they see the same board.
  // `result.current` is replaced on each render: what was taken from it before a change is out of
  // date after it.
  const { result, unmount } = renderHook(
    () => ({
      ...usePlanning(),
      ...usePlanningSelection(),
      ...useLeaveBoard(),
      toggle: useToggleCellSelection(),
      rate: usePlanningCellRate(rateOf),
      store: useStore(),
    }),
    { wrapper },
  )
  // Replaces the whole list, as a sync would after colleagues' work. A record that is left out
  // counts as deleted, so tests repeat the shifts that should stay.
  const change = (name: string, records: PlatformRecord[]) =>
    act(() => result.current.store.set(atoms[name]!, keyRecords(records)))
  const changeShifts = (shifts: Shift[]) => change('shifts', shifts)
  const shownShifts = () => result.current.shifts.map(({ id }) => id)
  // Gives each chosen cell as `shiftId:workerId`. The selection is keyed by shift id, and
  // JavaScript goes through such number keys from low to high, so Friday (1) comes before Monday
  // (3).
  const selected = () =>
    Object.values(result.current.selection).flatMap((cells) =>
      cells.map(({ shiftId, workerId }) => `${shiftId}:${workerId}`),
    )
  return { result, history, change, changeShifts, shownShifts, selected, unmount }
}

// Without a new memory and an empty `localStorage`, the period and choices of one test would show
// up in the next. `mockClear` forgets the calls but keeps the implementation.
beforeEach(() => {
  memory = createStore()
  localStorage.clear()
  vi.mocked(callWebWorkerFunction).mockClear()
})

test('the address says which days show, else the period that was last used', () => {
  const all = [monday.id, friday.id, nextWeek.id]
  const week = [monday.id, friday.id]
  // Nothing has been remembered yet and no period is asked for, so there is no limit to one week.
  expect(openBoard('/?datum=2025-03-12').shownShifts()).toEqual(all)
  expect(openBoard('/?datum=2025-03-12&periode=Week').shownShifts()).toEqual(week)
  // The address is silent about the period, so the week of the previous board still holds: 10 to
  // 16 March, without the shift of the 17th.
  expect(openBoard('/?datum=2025-03-12').shownShifts()).toEqual(week)
  // An unknown period is treated as if it were not there. An empty one, on the next line, is a
  // choice of its own: it shows everything, and is remembered as such.
  expect(openBoard('/?datum=2025-03-12&periode=Decade').shownShifts()).toEqual(week)
  expect(openBoard('/?datum=2025-03-12&periode=').shownShifts()).toEqual(all)
  expect(openBoard('/?datum=2025-03-12').shownShifts()).toEqual(all)
})

test('going back leads to the period that showed before, also when the address did not say it', () => {
  // This board is there only to make Week the period that was last used.
  openBoard('/?periode=Week').unmount()
  const { result, history } = openBoard('/?datum=2025-03-12')
  act(() => result.current.setViewPeriod('Month'))
  expect(result.current.viewPeriod).toBe('Month')
  // By now Month was last used. If going back looked that up again, it would stay on Month, so the
  // earlier entry has to know its own period.
  act(() => history.go(-1))
  expect(result.current.viewPeriod).toBe('Week')
})

test('a pool keeps to its own shifts after their role is deleted', () => {
  // The store has no roles at all, so the pool can only go by the `role_ids` that it holds itself.
  // The shift of another role has to stay out.
  const planningPool: Pool = { id: 7, pool_type: 'Planning', role_ids: [monday.role_id] }
  const ofOtherRole = { ...friday, role_id: monday.role_id + 1 }
  expect(openBoard('/', { shifts: [monday, ofOtherRole], planningPool }).shownShifts()).toEqual([monday.id])
})

test('choices outlive what colleagues do; another week starts from its concepts and leaves them be', async () => {
  const board = openBoard('/?datum=2025-03-12&periode=Week')
  await waitFor(() => expect(board.result.current.allWorkers).toHaveLength(2))
  // Shown shifts are in order of date, so `first` is Monday (3) and `second` is Friday (1).
  const [first, second] = board.result.current.shifts
  const other = board.result.current.allWorkers.find(({ id }) => id === 6)!
  act(() => {
    board.result.current.toggle({ shift: first!, worker: other }, {})
    board.result.current.toggle({ shift: second!, worker: other }, {})
  })
  expect(board.selected()).toEqual(['1:6', `1:${worker.id}`, '3:6'])
  // A colleague adds a worker to Monday, and Friday is deleted. Our own choice of worker 6 stays
  // beside the colleague's, while Friday's choices go with the shift.
  board.changeShifts([{ ...monday, worker_ids_in_concept: [worker.id] }, nextWeek])
  expect(board.selected()).toEqual(['3:6', `3:${worker.id}`])
  // The week of the 17th has nobody in concept and starts empty. The choices for Monday are out of
  // view, not lost: without a period they are back.
  act(() => board.result.current.setViewDate(new Date('2025-03-19T12:00Z')))
  expect(board.selected()).toEqual([])
  act(() => board.result.current.setViewPeriod(null))
  expect(board.selected()).toEqual(['3:6', `3:${worker.id}`])
})

test('who has been deleted is no longer chosen, nor while another week shows', async () => {
  // Nobody has id 99, so that concept is never shown as a choice. Worker 6 does exist, and is left
  // out only after the deletion below.
  const board = openBoard('/?datum=2025-03-12&periode=Week', {
    shifts: [{ ...monday, worker_ids_in_concept: [99, 6] }, friday, nextWeek],
  })
  await waitFor(() => expect(board.result.current.allWorkers).toHaveLength(2))
  expect(board.selected()).toEqual([`1:${worker.id}`, '3:6'])
  const { shifts, allWorkers, toggle } = board.result.current
  act(() => toggle({ shift: shifts[1]!, worker: allWorkers.find(({ id }) => id === 6)! }, {}))
  expect(board.selected()).toEqual(['1:6', `1:${worker.id}`, '3:6'])
  board.change('workers', [worker])
  expect(board.selected()).toEqual([`1:${worker.id}`])
  // Worker 6 was added on Friday and is still in Monday's concept. Neither counts as a change, or
  // the planner would have something to save for a person who is gone.
  expect(board.result.current.numberOfChanges).toBe(0)
  // Moving to another week and back builds the selection again, which must not bring the deleted
  // worker back from the concepts or from earlier choices.
  act(() => board.result.current.setViewDate(new Date('2025-03-19T12:00Z')))
  act(() => board.result.current.setViewPeriod(null))
  expect(board.selected()).toEqual([`1:${worker.id}`])
})

test('booking one choice saves the others too, also those of another week; a failure keeps them', async () => {
  const board = openBoard('/?datum=2025-03-12&periode=Week')
  await waitFor(() => expect(board.result.current.allWorkers).toHaveLength(2))
  // Reads the board afresh on each call, because the shown shifts differ once another week is
  // opened.
  const choose = (shiftId: number, workerId: number) => {
    const { shifts, allWorkers, toggle } = board.result.current
    const shift = shifts.find(({ id }) => id === shiftId)!
    act(() => toggle({ shift, worker: allWorkers.find(({ id }) => id === workerId)! }, {}))
  }
  choose(monday.id, 6)
  act(() => board.result.current.setViewDate(new Date('2025-03-19T12:00Z')))
  choose(nextWeek.id, 6)
  choose(nextWeek.id, worker.id)
  // Changes count across weeks: one on Monday, out of view by now, and two on the 17th.
  expect(board.result.current.numberOfChanges).toBe(3)
  const { selection } = board.result.current
  // Of the two workers chosen for the 17th only one is booked. Worker 6 should be saved, but must
  // not turn up in the address for booking.
  const booked = { [nextWeek.id]: selection[nextWeek.id]!.filter(({ workerId }) => workerId === worker.id) }

  // The first attempt fails on saving, so the board stays where it is. The second uses the same
  // choices, which proves that the failure lost none.
  vi.mocked(apiPost).mockRejectedValueOnce(new Error('Geen verbinding'))
  await act(() => board.result.current.book(booked))
  expect(board.history.location.pathname).toBe('/')
  await act(() => board.result.current.book(booked))
  expectSaved({ shift_id: nextWeek.id, worker_ids: [worker.id, 6] }, { shift_id: monday.id, worker_ids: [6] })
  const [, path = ''] = board.history.location.pathname.split('/diensten/boeken/')
  expect(decodeBookingSelection(path)).toEqual([{ workerId: worker.id, shiftIds: [nextWeek.id] }])
})

test('who is taken off while the choices are being saved is not booked', async () => {
  const board = openBoard('/?periode=')
  await waitFor(() => expect(board.result.current.allWorkers).toHaveLength(2))
  // A second call for the same shift takes the worker off again, which the save below makes use
  // of.
  const toggle = (id: number) => {
    const { shifts, allWorkers, toggle } = board.result.current
    act(() => toggle({ shift: shifts.find((shift) => shift.id === id)!, worker: allWorkers[0]! }, {}))
  }
  toggle(monday.id)
  toggle(nextWeek.id)
  const { selection, allWorkers } = board.result.current
  // The worker is taken off Monday while the request is under way. `book` was given both shifts
  // beforehand, so it has to compare them with the selection again once the save is done.
  vi.mocked(apiPost).mockImplementationOnce(async () => {
    toggle(monday.id)
    return { records: [] } as never
  })
  await act(() => board.result.current.book(pick(selection, [monday.id, nextWeek.id])))
  const [, path = ''] = board.history.location.pathname.split('/diensten/boeken/')
  expect(decodeBookingSelection(path)).toEqual([{ workerId: allWorkers[0]?.id, shiftIds: [nextWeek.id] }])
})

test('choices that are saved right after a dip in the connection undo none of a colleague’s', async () => {
  const board = openBoard('/?periode=')
  await waitFor(() => expect(board.result.current.allWorkers).toHaveLength(2))
  const { shifts, allWorkers, toggle } = board.result.current
  act(() => toggle({ shift: shifts[0]!, worker: allWorkers.find(({ id }) => id === 6)! }, {}))
  let endSync = () => {}
  // The catch-up stays open until `endSync` is called, which gives the test time to let a
  // colleague's change come in halfway.
  void runCatchUp(() => new Promise<void>((resolve) => (endSync = resolve)))
  // Not awaited yet, as leaving waits for the catch-up and the test would hang here. The menu
  // closes in the meantime, and the save has to go on without it.
  const leaving = menu.leaveFor('/elsewhere')
  act(() => menu.close())
  // Arrives after the press but before the save. Sending the list as it was at the press, only
  // worker 6, would take the colleague's worker off again; the expected list has both.
  board.changeShifts([{ ...monday, worker_ids_in_concept: [worker.id] }, friday, nextWeek])
  endSync()
  await act(() => leaving)
  expectSaved({ shift_id: monday.id, worker_ids: [6, worker.id] })
})

test('what was chosen is there again after the board was left, with what colleagues did since', async () => {
  const board = openBoard('/?datum=2025-03-12&periode=Week')
  await waitFor(() => expect(board.result.current.allWorkers).toHaveLength(2))
  const { shifts, allWorkers, toggle } = board.result.current
  act(() => toggle({ shift: shifts[0]!, worker: allWorkers.find(({ id }) => id === 6)! }, {}))
  board.unmount()
  const colleagues = { ...monday, worker_ids_in_concept: [worker.id] }
  // Opens on another week, where Monday is not shown. The change is still known, and it is already
  // merged with the colleague's: 6 from memory, the other worker from the new record.
  const later = openBoard('/?datum=2025-03-19&periode=Week', { shifts: [colleagues, friday, nextWeek] })
  expect(later.result.current.changedConcepts).toEqual({ [monday.id]: [6, worker.id] })
  act(() => later.result.current.setViewDate(new Date('2025-03-12T12:00Z')))
  expect(later.selected()).toEqual([`1:${worker.id}`, '3:6', `3:${worker.id}`])
  // Clearing has to reach what is remembered too, or the third board would start with the old
  // choice again.
  act(() => later.result.current.clearSelection())
  later.unmount()
  expect(openBoard('/').result.current.numberOfChanges).toBe(0)
})

test('who was booked after the board was left is not chosen any more for the places that are left', async () => {
  const board = openBoard('/?periode=')
  await waitFor(() => expect(board.result.current.allWorkers).toHaveLength(2))
  const { shifts, allWorkers, toggle } = board.result.current
  act(() => toggle({ shift: shifts[0]!, worker: allWorkers.find(({ id }) => id === 6)! }, {}))
  board.unmount()
  // One of Monday's two places has been filled: the open shift is down to one place, and a booked
  // shift with id 9 has worker 6 at the same hours.
  const left = { ...monday, number_of_workers: 1 }
  const booked = { ...left, id: 9, status: 'Booked' as const, worker_id: 6 }
  const later = openBoard('/?periode=', { shifts: [left, friday, nextWeek, booked] })
  // Only Friday's concept is left. The remembered choice of worker 6 for Monday is dropped, and
  // doesn't count as a change either.
  expect(later.selected()).toEqual([`1:${worker.id}`])
  expect(later.result.current.numberOfChanges).toBe(0)
})

test('a choice of another week goes with its shift, and follows what colleagues do there', async () => {
  const board = openBoard('/?datum=2025-03-12&periode=Week')
  await waitFor(() => expect(board.result.current.allWorkers).toHaveLength(2))
  const { shifts, allWorkers, toggle } = board.result.current
  act(() => toggle({ shift: shifts[0]!, worker: allWorkers.find(({ id }) => id === 6)! }, {}))
  act(() => board.result.current.setViewDate(new Date('2025-03-19T12:00Z')))
  // Monday is out of view while this comes in. Its choice must still be merged, as a later save
  // would otherwise send a list without the colleague's worker.
  board.changeShifts([{ ...monday, worker_ids_in_concept: [worker.id] }, friday, nextWeek])
  expect(board.result.current.changedConcepts).toEqual({ [monday.id]: [6, worker.id] })
  // A booked shift has no places to choose for, so its pending change disappears instead of being
  // saved later.
  board.changeShifts([{ ...monday, status: 'Booked' }, friday, nextWeek])
  expect(board.result.current.changedConcepts).toEqual({})
})

test('the rates of a worker are calculated once, when one of them is looked at', async () => {
  const countCalls = () =>
    vi.mocked(callWebWorkerFunction).mock.calls.filter(([name]) => name === 'calculatePlanningRatesForWorker')
      .length
  // Without `rateOf` no cell asks for a price, so loading the workers alone may not start a
  // calculation.
  const idle = openBoard('/?periode=')
  await waitFor(() => expect(idle.result.current.allWorkers).toHaveLength(2))
  expect(countCalls()).toBe(0)
  const board = openBoard('/?periode=', { rateOf: { workerId: worker.id, shiftId: monday.id } })
  await waitFor(() => expect(board.result.current.rate.state).not.toBe('Calculating'))
  expect(countCalls()).toBe(1)
  // who is in concept, or who was booked, has no influence on the price
  board.changeShifts([{ ...monday, worker_ids_in_concept: [6], number_of_workers: 1 }, friday, nextWeek])
  // Checked without waiting: a new calculation would already show in the state after this change.
  expect(board.result.current.rate.state).not.toBe('Calculating')
  expect(countCalls()).toBe(1)
  // An hour longer does affect the price, so this is the one change that asks for a second
  // calculation.
  board.changeShifts([{ ...monday, ends_at: '2025-03-10 18:00:00' }, friday, nextWeek])
  await waitFor(() => expect(countCalls()).toBe(2))
})

test('a price follows the worker and the placement that it depends on', async () => {
  const board = openBoard('/?periode=', { rateOf: { workerId: worker.id, shiftId: monday.id } })
  // Gives the state as long as there is no rate, so a failed wait tells where the calculation got
  // stuck.
  const workerRate = () => {
    const { rate } = board.result.current
    return rate.state === 'Ready' ? rate.workerRate.baseRate : rate.state
  }
  await waitFor(() => expect(workerRate()).toBe(15))
  // The fixed rate of 40 takes the place of the 15 that holds without a placement.
  const settings: PlacementSettings = { rate_agreement_for_worker: { type: 'Fixed', fixed_rate: 40 } }
  board.change('placements', [buildPlacement({ valid_from: '2025-01-01', settings })])
  await waitFor(() => expect(workerRate()).toBe(40))
  // the placement is for one type of worker only
  const selfEmployed = { ...worker, is_self_employed: true }
  // The filter of the placement type no longer matches, so the 40 lapses and the price is 15
  // again. The placement itself has not changed.
  board.change('workers', [selfEmployed])
  await waitFor(() => expect(workerRate()).toBe(15))
})

test('a price follows how many workers a shift is for where a rule asks for that', async () => {
  const board = openBoard('/?periode=', { rateOf: { workerId: worker.id, shiftId: monday.id } })
  const clientRate = () => {
    const { rate } = board.result.current
    return rate.state === 'Ready' ? rate.clientRate.baseRate : rate.state
  }
  // The salary base of 15 plus an amount of 5 makes 20 for the client.
  const margin = [formulaLine('SalaryBase'), formulaLine('MediationAmount', 5)]
  const shift_filter: FilterQuery = {
    q: [{ key: 'number_of_workers', type: 'Number', operator: '>=', value: 2 }],
  }
  const forGroups = buildMarginFormula('WorkerRate', margin, { id: 2, sort_order: 0, shift_filter })
  // Two formulas compete. Monday is for two workers and meets the `>= 2` of the first, so it gets
  // 20. With one worker only the formula without a margin is left, and the client pays the bare
  // 15.
  board.change('marginFormulas', [forGroups, buildMarginFormula('WorkerRate', null)])
  await waitFor(() => expect(clientRate()).toBe(20))
  board.changeShifts([{ ...monday, number_of_workers: 1 }, friday, nextWeek])
  await waitFor(() => expect(clientRate()).toBe(15))
})
