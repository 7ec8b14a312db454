// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { atom, useSetAtom } from 'jotai'
import { type ReactNode, useLayoutEffect, useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { decodeBookingSelection } from '@/core/routes/bookingSelection'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import type { PlanningWorker } from '@/domain/planning/planningWorker'
import { buildShift, worker as someone } from '@/domain/rates/fixtures'
import type { Optation } from '@/domain/records/people'
import { FeedbackProvider } from '@/ui/feedback/FeedbackProvider'
import { PanelsLayoutContext } from '@/ui/layout/panelsLayout'
import { Popover } from '@/ui/overlays/Popover'
import { PlanningGrid } from '../grid/PlanningGrid'
import { PlanningShiftHeader } from '../header/PlanningShiftHeader'
import { PlanningCommunicationPanel } from '../panels/PlanningCommunicationPanel'
import { type PlanningCellRates, PlanningCellRatesContext } from '../rates/planningCellRates'
import { SelectionSaver } from '../selection/SelectionSaver'
import { PlanningWorkerList } from '../workers/PlanningWorkerList'
import {
  PlanningContext,
  type PlanningContextValue,
  type PlanningShift,
  usePlanning,
} from './planningContext'
import { ShiftAudiences } from './toolbar/ShiftAudiences'
import { usePlanningAtoms } from './usePlanningAtoms'

/**
 * Hoisted, because vi.mock is moved above the imports and its factory would otherwise refer to a
 * constant that doesn't exist yet.
 */
const removeFromConcept = vi.hoisted(() => vi.fn())
// Every server action becomes this one function, whatever its options, so the tests see only what
// an action was called with; nothing is sent and no callback runs.
vi.mock('@/core/actions/useServerAction', () => ({ useServerAction: () => removeFromConcept }))

/**
 * An open shift from 9 to 5 for two workers, with nobody selected. The given fields are spread
 * last and win over all of these.
 */
const createShift = (id: number, date: string, fields: Partial<PlanningShift> = {}): PlanningShift => ({
  ...buildShift({ id, date, starts_at: `${date} 09:00:00`, ends_at: `${date} 17:00:00` }),
  ...{ status: 'Open', number_of_workers: 2, worker_ids_in_concept: [] },
  ...{ activeOptations: [], cancelledOptations: [] },
  ...fields,
})

/**
 * Starts without availability, responses or blocks, so that what a cell shows comes from the
 * fields a test adds. The cast is needed as the record isn't a complete worker.
 */
const anna = {
  ...someone,
  user: { first_name: 'Anna', last_name: 'Bos' },
  ...{ available_shift_ids: [], partly_available_shift_ids: [], unavailable_shift_ids: [] },
  ...{ optated_shift_ids: [], blocked_shifts: [], availability: {}, availability_score: 0 },
  ...{ categories: ['AllWithRole'], worker_pools: [], blacklist_pools: [] },
} as unknown as PlanningWorker

interface Situation {
  shifts?: PlanningShift[]
  worker?: Partial<PlanningWorker>
  board?: Partial<PlanningContextValue>
  rates?: Partial<PlanningCellRates>
}

/**
 * Shared by all the tests, so an address that one of them leaves behind is still there in the
 * next. Those that depend on a date in it set their own first.
 */
const history = createMemoryHistory('/')

/**
 * Supplies by hand the contexts that the parts of a board read. What a test passes as board is
 * spread last, so it can replace the workers and even the shifts of the context.
 */
function Board({
  shifts = [createShift(1, '2026-03-09')],
  worker,
  board,
  rates,
  children,
}: Situation & { children: ReactNode }) {
  const atoms = usePlanningAtoms(shifts)
  const workers = [{ ...anna, ...worker }]
  // The sizes matter to the tests below: columns of 84 and rows of 48 pixels are what their mouse
  // positions and scroll distances are reckoned in.
  const value = {
    ...{ shifts, workers, allWorkers: workers, atoms, sortWorkersBy: 'Name', locations: [] },
    manuallyAddedWorkerIds: [],
    sections: { shifts: { height: 142, columnWidth: 84 }, workers: { width: 280, rowHeight: 48 } },
    ...board,
  } as unknown as PlanningContextValue
  // One atom serves all the cells, whichever worker or shift is asked for, so a test sets one rate
  // for the whole board.
  const rateAtom = atom(rates as PlanningCellRates)
  return (
    <PlanningContext value={value}>
      <PlanningCellRatesContext value={{ cellSelectorFamily: () => rateAtom, shifts }}>
        <SelectionSaver>{children}</SelectionSaver>
      </PlanningCellRatesContext>
    </PlanningContext>
  )
}

/**
 * The store holds shift 8, at De Linde, which isn't on the board by default: it is the shift
 * elsewhere that blocked workers refer to. The constant bert is declared further down, which works
 * because this runs only once the tests do.
 */
const showBoard = (situation: Situation, content: ReactNode = <PlanningGrid scroller={null} />) =>
  renderForUser(
    <Router history={history}>
      <FeedbackProvider>
        <Board rates={{ state: 'Calculating' }} {...situation}>
          {content}
        </Board>
      </FeedbackProvider>
    </Router>,
    {
      shifts: [{ ...createShift(8, '2026-03-09'), location: { name: 'De Linde' } }],
      users: [],
      workers: [someone, { ...someone, id: bert.id }],
      pools: [],
      shiftAlerts: [],
    },
  )

// Whatever one test keeps in the browser's storage would otherwise be found by the next.
beforeEach(() => localStorage.clear())

const optation = { id: 1, shift_id: 1, worker_id: anna.id, status: 'Active' } as Optation
/**
 * Blocks shift 1, the default one of the board, because of shift 8, which only the store knows.
 */
const blockedBy = (reason: PlanningWorker['blocked_shifts'][number]['reason']): Partial<PlanningWorker> => ({
  blocked_shifts: [{ shift_id: 1, reason, other_shift_id: 8 }],
})
const selected = { worker_ids_in_concept: [anna.id] }

// Rows combine states to settle which one wins. Being selected beats a block, which then only
// colours the cell as danger, and a selected worker who is partly available gives a warning even
// with a response. A response that predates a change to the shift beats availability, and full
// availability beats partial.
test.each<{ worker?: Partial<PlanningWorker>; shift?: Partial<PlanningShift>; look: string; text?: string }>([
  { worker: blockedBy('InConceptElsewhere'), look: 'marker attention transparent', text: '<lock>' },
  { worker: blockedBy('WorkerDoesNotHaveRole'), look: 'marker muted transparent', text: '–' },
  {
    // so that it can be taken off
    worker: blockedBy('InConceptElsewhere'),
    shift: selected,
    look: 'selected danger',
    text: '<check-to-slot><circle-notch><lock>',
  },
  {
    worker: { partly_available_shift_ids: [1] },
    shift: { ...selected, activeOptations: [optation] },
    look: 'selected warning',
  },
  {
    worker: { available_shift_ids: [1] },
    shift: { activeOptations: [{ ...optation, shift_changed_after_optation: true }] },
    look: 'marker attention',
    text: '<message-exclamation>',
  },
  { shift: { activeOptations: [optation] }, look: 'marker secondary', text: '<comment-alt-check>' },
  { shift: { cancelledOptations: [optation] }, look: 'marker muted transparent' },
  { worker: { available_shift_ids: [1], partly_available_shift_ids: [1] }, look: 'availability success' },
  { worker: { partly_available_shift_ids: [1] }, look: 'availability danger' },
])('a cell shows what says most: $look', ({ worker, shift, look, text }) => {
  showBoard({ worker, shifts: [createShift(1, '2026-03-09', shift)] })
  // One worker and one shift make a single cell, and getByRole would throw on a second. The class
  // names are compared as a whole, so an extra one fails as well.
  const mark = screen.getByRole('gridcell').firstElementChild as HTMLElement
  expect(mark.className.trim()).toBe(look)
  if (text) expect(readText(mark)).toBe(text)
})

// A base rate of 0 is shown as a dash and not as an amount. In the compact view 21 appears without
// decimals, whereas 14.5 in the normal view gets two.
test.each<{ rates: unknown; board?: Partial<PlanningContextValue>; text: string }>([
  { rates: { state: 'Ready', workerRate: { baseRate: 14.5 } }, text: '€ 14,50' },
  { rates: { state: 'Ready', workerRate: { baseRate: 0 } }, text: '<dash>' },
  { rates: { state: 'Error', error: 'WorkerRate:MissingRateInformation' }, text: '<exclamation-circle>' },
  {
    rates: { state: 'Ready', workerRate: { baseRate: 21 } },
    board: { viewIsCompact: true },
    text: '€ 21',
  },
])('a selected cell shows its rate as $text', ({ rates, board, text }) => {
  const shifts = [createShift(1, '2026-03-09', selected)]
  showBoard({ shifts, board, rates: rates as PlanningCellRates })
  expect(readText(screen.getByRole('gridcell'))).toBe(`<check-to-slot>${text}`)
})

test('the keyboard goes through the cells and selects', async () => {
  const user = userEvent.setup()
  showBoard({ shifts: [createShift(1, '2026-03-09'), createShift(2, '2026-03-10')] })
  // These are the strings of the ARIA attribute, not booleans.
  const isSelected = () => screen.getAllByRole('gridcell').map((cell) => cell.ariaSelected)
  act(() => screen.getByRole('grid').focus())
  // The first arrow enters the grid at its first cell, the second moves on and the third has
  // nowhere to go, so the space selects the second shift.
  await user.keyboard('{ArrowRight}{ArrowRight}{ArrowRight} ')
  expect(isSelected()).toEqual(['false', 'true'])
  // A space selects the first shift, and another one takes the second off again.
  await user.keyboard('{ArrowLeft} {ArrowRight} ')
  expect(isSelected()).toEqual(['true', 'false'])
  // Escape leaves the cell, so the space after it has nothing to toggle; the second shift would
  // have become selected otherwise.
  await user.keyboard('{Escape} ')
  expect(isSelected()).toEqual(['true', 'false'])
})

test('on a board of several locations a cell is read with that of its shift', () => {
  const shifts = ['De Linde', 'Bos'].map((name, index) =>
    createShift(index + 1, '2026-03-09', { location: { id: index + 1, name } as PlanningShift['location'] }),
  )
  showBoard({ shifts, board: { showLocationPerShift: true } })
  expect(screen.getAllByRole('gridcell').map(({ ariaLabel }) => ariaLabel)).toEqual([
    'Anna Bos, maandag 9 maart 09:00 - 17:00, De Linde',
    'Anna Bos, maandag 9 maart 09:00 - 17:00, Bos',
  ])
})

// Both grids show the same worker and shift. Ids made from those two alone would be equal, and
// getElementById would then return the cell of the first grid while the focus is in the second.
test('a screen reader is led to a cell of this board, also while another tab shows the same one', async () => {
  const grids = [1, 2].map((tab) => <PlanningGrid key={tab} scroller={null} />)
  showBoard({}, grids)
  const grid = screen.getAllByRole('grid')[1]!
  act(() => grid.focus())
  await userEvent.keyboard('{ArrowRight}')
  const cell = document.getElementById(grid.getAttribute('aria-activedescendant') ?? '')
  expect(grid.contains(cell)).toBe(true)
})

const bert = { ...anna, id: 99, user: { first_name: 'Bert', last_name: 'Kok' } } as PlanningWorker

const twoShifts = [createShift(1, '2026-03-09'), createShift(2, '2026-03-10')]

/**
 * Keeps the order of the workers in a state above the board, so that a click can change it halfway
 * through a gesture without mounting the grid anew.
 */
function SortableBoard({ scroller = null }: { scroller?: HTMLElement | null }) {
  const [workers, setWorkers] = useState([anna, bert])
  return (
    <>
      <button type="button" onClick={() => setWorkers([bert, anna])}>
        Sort
      </button>
      <Board board={{ workers }} rates={{ state: 'Calculating' }} shifts={twoShifts}>
        <PlanningGrid scroller={scroller} />
      </Board>
    </>
  )
}

test('the keyboard stays with its worker when the order changes', async () => {
  const user = userEvent.setup()
  showBoard({}, <SortableBoard />)
  act(() => screen.getByRole('grid').focus())
  // Enters the grid at Anna's first cell. Sorting then puts Bert in that row, and the space must
  // still select Anna.
  await user.keyboard('{ArrowDown}')
  act(() => screen.getByRole('button', { name: 'Sort' }).click())
  await user.keyboard(' ')
  expect(screen.getByRole('gridcell', { selected: true }).ariaLabel).toMatch(/^Anna/)
})

test('the mouse chooses nobody else when the order changes', () => {
  showBoard({}, <SortableBoard scroller={document.body} />)
  const cellOf = (name: string) => screen.getAllByRole('gridcell', { name: new RegExp(`^${name}`) })[0]!
  // With columns of 84 pixels, 10 lies in the first and 94 in the second; a height of 10 is within
  // the first row. jsdom places every element at 0, 0, so these count from the corner of the
  // board.
  const [first, second] = [10, 94].map((clientX) => ({ clientX, clientY: 10 }))
  const listSelected = () =>
    screen.queryAllByRole('gridcell', { selected: true }).map(({ ariaLabel }) => ariaLabel?.slice(0, 4))

  fireEvent.mouseDown(cellOf('Anna'), first)
  act(() => screen.getByRole('button', { name: 'Sort' }).click())
  // The drag continues in the first row, which is Bert's by now. It may neither select him nor
  // extend the selection of Anna.
  fireEvent.mouseMove(cellOf('Bert'), second)
  fireEvent.mouseUp(cellOf('Bert'))
  expect(listSelected()).toEqual(['Anna'])

  // her row is on its way to the second place
  fireEvent.mouseDown(cellOf('Anna'), first)
  // The press lands on Anna's cell at a height where Bert's row belongs, so it counts for neither:
  // she isn't taken off and he isn't selected.
  expect(listSelected()).toEqual(['Anna'])
  fireEvent.mouseDown(cellOf('Bert'), first)
  // Cell and position agree for Bert, so this press does count. He comes first because the cells
  // are listed by row.
  expect(listSelected()).toEqual(['Bert', 'Anna'])
})

/**
 * The id equals the day of the month, so shift 11 is the one on 11 March.
 */
const fiveShifts = [11, 12, 13, 14, 15].map((day) => createShift(day, `2026-03-${day}`))

function ChangingBoard({ scroller, left }: { scroller: HTMLElement; left: number }) {
  const [shifts, setShifts] = useState(fiveShifts)
  return (
    <>
      <button type="button" onClick={() => setShifts(shifts.slice(1))}>
        Book the first
      </button>
      <button type="button" onClick={() => setShifts([createShift(9, '2026-03-09'), ...shifts])}>
        Add an earlier one
      </button>
      <Board rates={{ state: 'Calculating' }} shifts={shifts}>
        <ScrolledTo left={left} />
        <PlanningGrid scroller={scroller} />
      </Board>
    </>
  )
}

/**
 * Sets the scroll position that the board keeps, as a scroll would. It must stand inside Board,
 * whose atoms it uses, and before the grid, since the layout effects of siblings run in order and
 * the grid should find the position already set.
 */
function ScrolledTo({ left }: { left: number }) {
  const setPosition = useSetAtom(usePlanning().atoms.scrollPositionAtom)
  useLayoutEffect(() => setPosition({ left, top: 0 }), [setPosition, left])
  return null
}

// At 100 pixels the first column of 84 is out of view, and 16 pixels of the second as well. When
// the first goes, 100 - 84 = 16 keeps the second in place. At 0 it is the visible column itself
// that goes, so nothing has to be made up for.
test.each([
  // the second shift is the first in view, and keeps its place
  { left: 100, after: 16 },
  { left: 0, after: 0 },
])('a board that is scrolled by $left px is at $after when an earlier shift is booked', ({ left, after }) => {
  const scroller = document.createElement('div')
  scroller.scrollLeft = left
  showBoard({}, <ChangingBoard scroller={scroller} left={left} />)
  act(() => screen.getByRole('button', { name: 'Book the first' }).click())
  expect(scroller.scrollLeft).toBe(after)
})

test('a board that began at its first shift stays where it was moved when an earlier one comes in', () => {
  // The date is that of the first shift, so the board begins at 0. It is then moved to 100, and a
  // column put before the others must add its 84 pixels instead of sending the board back to the
  // date.
  history.replace('/?datum=2026-03-11')
  const scroller = document.createElement('div')
  showBoard({}, <ChangingBoard scroller={scroller} left={100} />)
  scroller.scrollLeft = 100
  act(() => screen.getByRole('button', { name: 'Add an earlier one' }).click())
  expect(scroller.scrollLeft).toBe(100 + 84)
})

test('who presses while the columns move chooses no other shift', async () => {
  showBoard({}, <ChangingBoard scroller={document.body} left={0} />)
  const press = () => fireEvent.mouseDown(screen.getAllByRole('gridcell')[0]!, { clientX: 10, clientY: 10 })
  const countSelected = () => screen.queryAllByRole('gridcell', { selected: true }).length
  act(() => screen.getByRole('button', { name: 'Book the first' }).click())
  // Right after a column has gone the others are still moving, and the cell under the pointer may
  // not be the one that was aimed at, so the press is ignored.
  press()
  expect(countSelected()).toBe(0)
  // Presses again until the move is over. Ignored presses leave the count at 0, and the first that
  // works ends the waiting, before another one could undo it.
  await vi.waitFor(() => {
    press()
    expect(countSelected()).toBe(1)
  })
})

test('a press that closes a menu beside the board selects nobody', async () => {
  showBoard(
    {},
    <>
      <Popover trigger="menu">content</Popover>
      <PlanningGrid scroller={document.body} />
    </>,
  )
  await userEvent.click(screen.getByText('menu'))
  // Looks the cell up anew and makes a full click, press and release, as a popover may react to
  // either.
  const press = async () => {
    const target = screen.getAllByRole('gridcell')[0]!
    await userEvent.pointer({ keys: '[MouseLeft]', target, coords: { clientX: 10, clientY: 10 } })
    return screen.queryAllByRole('gridcell', { selected: true }).length
  }
  // The first press only closes the popover; the same press again selects the worker.
  expect(await press()).toBe(0)
  expect(await press()).toBe(1)
})

test('the menu of a cell takes the worker out of concept elsewhere, also of several shifts at once', async () => {
  const user = userEvent.setup()
  // A worker who is in concept for another shift, which keeps them from this one.
  const inConcept = (shift_id: number, other_shift_id: number) =>
    ({ shift_id, reason: 'InConceptElsewhere', other_shift_id }) as const
  showBoard({
    shifts: [createShift(1, '2026-03-09'), createShift(2, '2026-03-10')],
    // two of them for one and the same shift, and one that nobody knows
    worker: { blocked_shifts: [inConcept(1, 8), inConcept(2, 8), inConcept(3, 9), inConcept(4, -1)] },
  })
  act(() => screen.getByRole('grid').focus())
  // The arrow enters the first cell, that of shift 1, and Enter opens its menu.
  await user.keyboard('{ArrowDown}{Enter}')
  await user.click(screen.getByRole('button', { name: 'Haal uit concept bij De Linde op 9 maart 2026' }))
  expect(removeFromConcept).toHaveBeenLastCalledWith({ worker_id: anna.id, shift_ids: [8] })
  await user.keyboard('{Enter}')
  // The four blocks name the shifts 8, 8, 9 and -1. Doubles are merged and the unknown one is left
  // out, so the action covers two shifts, though shift 9 isn't in the store.
  await user.click(screen.getByRole('button', { name: 'Haal Anna Bos uit concept op 2 diensten' }))
  expect(removeFromConcept).toHaveBeenLastCalledWith({ worker_id: anna.id, shift_ids: [8, 9] })
})

/**
 * Menus are drawn in a layer outside the board, so they are looked up in the document. The order
 * counts too, since the tests compare whole lists.
 */
const listActions = () =>
  [...document.querySelectorAll('#layers button .label')].map(({ textContent }) => textContent)

test('the menu of a worker selects all that is possible, and books what is selected', async () => {
  const user = userEvent.setup()
  const shifts = [1, 2, 3].map((id) => createShift(id, `2026-03-1${id}`))
  // Shift 1 is blocked by a booking elsewhere although the worker responded to it. Of the
  // responses to 1 and 3 only 3 can be selected, and "all shifts" comes down to 2 and 3.
  const worker = { ...blockedBy('BookingElsewhere'), available_shift_ids: [2], optated_shift_ids: [1, 3] }
  const list = <PlanningWorkerList scroller={null} />
  showBoard({ shifts, worker }, list)
  const openMenu = () => user.click(screen.getByRole('button', { name: /^Meer met deze kandidaat/ }))
  await openMenu()
  expect(listActions()).toEqual([
    'Bekijk Anna',
    'Selecteer diensten met reactie',
    'Selecteer diensten met beschikbaarheid',
    'Selecteer alle diensten',
  ])
  // they responded to two, and work elsewhere during one of them
  screen.getByRole('button', { name: /^Selecteer diensten met reactie\D*1 dienst$/ })
  await user.click(screen.getByRole('button', { name: /^Selecteer alle diensten/ }))
  await openMenu()
  await user.click(screen.getByRole('button', { name: /^Boek nu/ }))
  // The selection travels in the path itself, as what follows the address of the booking page.
  const [, selection = ''] = history.location.pathname.split('/diensten/boeken/')
  expect(decodeBookingSelection(selection)).toEqual([{ workerId: anna.id, shiftIds: [2, 3] }])

  // Where shifts overlap, a worker can't take them all, so the actions that select several at once
  // are gone and only the link to the worker is left.
  showBoard({ shifts, worker, board: { containsShiftsWithOverlap: true } }, list)
  await openMenu()
  expect(listActions()).toEqual(['Bekijk Anna'])
  // With shifts that don't exist yet there is no menu at all, not even an empty one.
  showBoard({ shifts, worker, board: { shiftsAreNotCreatedYet: true } }, list)
  expect(screen.queryByRole('button', { name: /^Meer met deze kandidaat/ })).toBeNull()
})

test('the menu of a shift books those who are selected on it alone, or takes them off', async () => {
  const user = userEvent.setup()
  // who lost the role since has no row any more
  const lost = { worker_ids_in_concept: [bert.id] }
  // Bert is selected on the second shift but isn't among the workers of the board. The menu must
  // still count him, and must leave out Anna, who is selected on the first.
  const shifts = [createShift(1, '2026-03-09', selected), createShift(2, '2026-03-10', lost)]
  history.replace('/?datum=2026-03-09')
  const { container } = showBoard({ shifts }, <PlanningShiftHeader scroller={null} />)
  // Opens the menu of the Tuesday column each time, as a choice closes it.
  const choose = async (action: RegExp) => {
    await user.click(screen.getByRole('button', { name: /dinsdag 10 maart/ }))
    await user.click(screen.getByRole('button', { name: action }))
  }
  await choose(/^Boek nu\D*1 kandidaat$/)
  const [, selection = ''] = history.location.pathname.split('/diensten/boeken/')
  expect(decodeBookingSelection(selection)).toEqual([{ workerId: bert.id, shiftIds: [2] }])
  // from there planning goes on at the same day
  expect(history.location.search).toBe('?datum=2026-03-09')

  await choose(/^Deselecteer alle kandidaten/)
  // Only the second shift is cleared: the first keeps its 1 of 2, the other goes from 1 to 0.
  expect(readText(container).match(/\d \/ 2/g)).toEqual(['1 / 2', '0 / 2'])
})

test('the header tells how many workers a shift still needs, and labels the weeks of each year', () => {
  const header = <PlanningShiftHeader scroller={null} />
  // Both days fall in ISO week 53, but in different years, so the label for the week has to appear
  // twice, once below each month.
  const shifts = [
    createShift(1, '2026-12-31', { ...selected, number_of_workers: 3 }),
    createShift(2, '2027-01-01', { ...selected, number_of_workers: 1 }),
  ]
  const text = readText(showBoard({ shifts }, header).container)
  expect(text).toMatch(/^dec. 26jan. 27Week 53Week 53/)
  expect(text).toContain('<user> 1 / 3')
  expect(text).toContain('<check-circle> 1 / 1')
  // The compact header gives the number still needed instead of a fraction: of 3 workers 1 is
  // selected, which leaves 2.
  const compact = readText(showBoard({ shifts, board: { viewIsCompact: true } }, header).container)
  expect(compact).toContain('09:00<user> 2')
})

test('the Tab key reaches one of the columns, and the arrow keys the others', async () => {
  const user = userEvent.setup()
  const shifts = [9, 10, 11].map((day) => createShift(day, `2026-03-${`${day}`.padStart(2, '0')}`))
  showBoard({ shifts }, <PlanningShiftHeader scroller={null} />)
  const focused = () => document.activeElement?.getAttribute('aria-label')
  await user.tab()
  expect(focused()).toBe('Meer met deze dienst: maandag 9 maart 09:00 - 17:00')
  // With three columns the third step right stays at the last one, so the step back ends on
  // Tuesday; going round would have led elsewhere.
  await user.keyboard('{ArrowRight}{ArrowRight}{ArrowRight}{ArrowLeft}')
  expect(focused()).toMatch(/dinsdag 10 maart/)
  // The columns form a single stop for the Tab key. The next press leaves them, and on return the
  // focus is on the column last used and not on the first.
  await user.tab()
  expect(document.activeElement).toBe(document.body)
  await user.tab()
  expect(focused()).toMatch(/dinsdag 10 maart/)
})

test('every shift shows its remark, also when its date stands above another', () => {
  // Both shifts are on one day, so the date is written once; getByText would throw if it stood
  // above each. The remark belongs to the second, the one without a date of its own.
  const shifts = [createShift(1, '2026-12-31'), createShift(2, '2026-12-31', { comments: 'Neem je pas mee' })]
  showBoard({ shifts }, <PlanningShiftHeader scroller={null} />)
  expect(screen.getByText('31')).toBeTruthy()
  expect(screen.getByRole('button', { name: 'Opmerkingen' })).toBeTruthy()
})

test('a shift that is partly out of view tells its date, also when another one of that day came before', () => {
  const shifts = [1, 2, 3, 4].map((id) => createShift(id, '2026-12-31'))
  const header = (
    <>
      <ScrolledTo left={84 + 25} />
      <PlanningShiftHeader scroller={null} />
    </>
  )
  showBoard({ shifts }, header)
  expect(screen.getAllByText('31')).toHaveLength(3)
})

test('a board with all shifts starts at the date in the address, and stays where it is moved', () => {
  const shifts = ['2026-03-09', '2026-03-10', '2026-03-12'].map((date, index) => createShift(index + 1, date))
  const scroller = document.createElement('div')
  // No shift is on the 11th, so the board begins at the next one, that of the 12th. It is the
  // third column, hence 2 * 84 pixels.
  history.replace('/?datum=2026-03-11')
  showBoard({ shifts }, <PlanningGrid scroller={scroller} />)
  expect(scroller.scrollLeft).toBe(2 * 84)
  scroller.scrollLeft = 0
  // Another part of the address changes while the date stays the same, which may not pull the
  // board back after the user has moved it.
  act(() => history.replace('/?datum=2026-03-11&inspecteer-shift=1'))
  expect(scroller.scrollLeft).toBe(0)
})

test('a board starts at the date in the address also in Safari, which learns late how wide it is', async () => {
  const scroller = document.createElement('div')
  let left = 0
  let refusals = 3
  // Refuses three times by staying at 0 and accepts the fourth attempt, as if the content weren't
  // wide enough before. One attempt by the grid isn't enough, so it has to try again until the
  // position holds at 84, the second column.
  const scroll = (to: number) => (left = refusals-- > 0 ? 0 : to)
  Object.defineProperty(scroller, 'scrollLeft', { get: () => left, set: scroll })
  history.replace('/?datum=2026-03-10')
  showBoard(
    { shifts: [createShift(1, '2026-03-09'), createShift(2, '2026-03-10')] },
    <PlanningGrid scroller={scroller} />,
  )
  await vi.waitFor(() => expect(left).toBe(84))
})

test.each([0, 1])('workers can be called for a board with %d shifts only if there are any', (count) => {
  showBoard({ shifts: [createShift(1, '2026-03-09')].slice(0, count) }, <PlanningCommunicationPanel />)
  const call = screen.getByRole<HTMLButtonElement>('button', { name: 'Urgente oproep versturen' })
  // A count of 0 must disable the button, and a count of 1 must not.
  expect(call.disabled).toBe(!count)
})

// The audience is the same pool in both rows; only the flow decides whether it is mentioned.
test.each([
  ['Default', 'Zichtbaar voorVaste kern'],
  ['Planner', ''],
] as const)('the board says of shifts with the flow %s: "%s"', (flow_preset, text) => {
  const shift = {
    ...createShift(1, '2026-03-09'),
    audience: 'Pool',
    audience_pool_id: 4,
    flow_preset,
  } as const
  const pools = [{ id: 4, pool_type: 'Workers', title: 'Vaste kern' }]
  // Needs no board around it, as the shifts come in as a property and the title of the pool from
  // the store.
  const { container } = renderForUser(
    <Router history={history}>
      <ShiftAudiences shifts={[shift]} />
    </Router>,
    { pools, locations: [], clients: [], roles: [] },
  )
  expect(container.textContent).toBe(text)
})

// No row is shown in any of the cases. The message depends on why: workers exist but are hidden,
// nobody has the role, or there is no shift, in which case nothing is said.
test.each<[string, Partial<PlanningContextValue>, string]>([
  ['are hidden', { allWorkers: [anna] }, 'Kies rechts welke kandidaten je wilt zien.'],
  ['lack the role', { allWorkers: [] }, 'Geen enkele kandidaat heeft de rol die hier nodig is.'],
  ['have no shift to work', { allWorkers: [], shifts: [] }, ''],
])('an empty board sends nobody to a choice that is not there: workers %s', (_, board, expected) => {
  // The empty list of workers comes last, so no row of the table can bring one in.
  showBoard({ board: { ...board, workers: [] } }, <PlanningWorkerList scroller={null} />)
  expect(document.body.textContent).toBe(expected)
})

test('where the panels are folded in, an empty board leads to the choice that it names', () => {
  const setIsCollapsed = vi.fn()
  showBoard(
    { board: { workers: [], allWorkers: [anna] } },
    <PanelsLayoutContext value={{ isCollapsed: true, setIsCollapsed }}>
      <PlanningWorkerList scroller={null} />
    </PanelsLayoutContext>,
  )
  fireEvent.click(screen.getByRole('button', { name: 'Toon de panelen' }))
  // The setter is a mock, so the panels stay folded in; what counts is that the button asks for
  // them to open.
  expect(setIsCollapsed).toHaveBeenCalledWith(false)
})
