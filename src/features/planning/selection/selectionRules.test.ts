/*
 * Checks the rules of the selection as pure functions: shifts and a selection go in, and the
 * worker ids per shift are compared with what comes out. Most selections are built by toggling
 * cells one after another, so the order of the calls sets which choice is the latest. The first
 * half covers choices made here, the second what happens when the shifts change underneath.
 */
import { mapValues } from 'es-toolkit'
import { afterEach, describe, expect, test, vi } from 'vitest'
import type { ConceptWorkers, PlanningSelection, SelectionModeHolder } from './selection'
import {
  conceptSelectionFromShifts,
  findImpossibleChoices,
  followShifts,
  listAwaitedConcepts,
  listChangedConcepts,
  listLostCells,
  removeOverlappingSelections,
  toggleCell,
} from './selectionRules'

// Also runs after a failed test, so a faked clock doesn't leak into the next one.
afterEach(() => void vi.useRealTimers())

/**
 * All shifts fall on the same day, so only the hours decide whether they overlap. There are two
 * places unless a test says otherwise.
 */
const createShift = (
  id: number,
  times: string,
  number_of_workers = 2,
  worker_ids_in_concept: number[] = [],
) => {
  const [start, end] = times.split('-')
  return {
    ...{ id, number_of_workers, worker_ids_in_concept },
    ...{ starts_at: `2025-03-12 ${start}:00`, ends_at: `2025-03-12 ${end}:00` },
  }
}

/**
 * Morning and afternoon only touch at 12:00, while day overlaps both.
 */
const [morning, afternoon, day] = [
  createShift(1, '08:00-12:00'),
  createShift(2, '12:00-16:00'),
  createShift(3, '08:00-17:00'),
]

/**
 * Without a mode each call gets a fresh holder and is a gesture of its own: it selects who wasn't
 * selected and deselects who was.
 */
const select = (
  selection: PlanningSelection,
  shift: typeof morning,
  workerId: number,
  { isBlocked = false, mode = {} }: { isBlocked?: boolean; mode?: SelectionModeHolder } = {},
) => toggleCell(selection, { shift, workerId, isBlocked, mode })

/**
 * Leaves out the times, which differ per run, but keeps the order and the shifts with an empty
 * list.
 */
const workersOf = (selection: PlanningSelection) =>
  mapValues(selection, (cells) => cells.map(({ workerId }) => workerId))

describe('toggling a cell', () => {
  test('a full shift lets go of the oldest choice', () => {
    const full = select(select({}, morning, 10), morning, 11)
    expect(workersOf(select(full, morning, 12))).toEqual({ 1: [12, 11] })
    // With zero places the new cell is cut off at once, but the shift keeps its key.
    expect(workersOf(select({}, createShift(4, '08:00-12:00', 0), 10))).toEqual({ 4: [] })
  })

  test('the latest choice replaces those at the same time; shifts that touch stay', () => {
    const both = select(select({}, morning, 10), afternoon, 10)
    expect(workersOf(both)).toEqual({ 1: [10], 2: [10] })
    // Day clashes with morning and with afternoon, and is the latest in both comparisons, so both
    // give way.
    expect(workersOf(select(both, day, 10))).toEqual({ 1: [], 2: [], 3: [10] })
    // also on a device whose clock is set back
    vi.useFakeTimers({ now: Date.now() - 600_000, toFake: ['Date'] })
    // Only Date is faked, and choices take their time from performance. With Date.now() this
    // choice would seem ten minutes older than the others and be the one to go.
    expect(workersOf(select(both, day, 10))).toEqual({ 1: [], 2: [], 3: [10] })
  })

  test('a drag does to all cells what it did to the first', () => {
    const chosen = select({}, morning, 11)
    const mode: SelectionModeHolder = {}
    const dragged = [10, 11].reduce((selection, id) => select(selection, morning, id, { mode }), chosen)
    // Worker 10 sets the mode to Select. Worker 11 was selected already and is chosen anew, which
    // moves 11 to the front.
    expect(workersOf(dragged)).toEqual({ 1: [11, 10] })
    const back: SelectionModeHolder = {}
    // Worker 10 is selected, so this drag deselects: 12 is passed over and 11 is taken off.
    const cleared = [10, 12, 11].reduce(
      (selection, id) => select(selection, morning, id, { mode: back }),
      dragged,
    )
    expect(workersOf(cleared)).toEqual({ 1: [] })
  })

  test('a blocked worker can be deselected, never selected', () => {
    const mode: SelectionModeHolder = {}
    expect(select({}, morning, 10, { isBlocked: true, mode })).toEqual({})
    // so the next cell of the drag still decides
    expect(mode.current).toBeUndefined()
    const chosen = select({}, morning, 10)
    // The drag was selecting already, so a blocked worker is left alone and the very same object
    // comes back.
    expect(select(chosen, morning, 10, { isBlocked: true, mode: { current: 'Select' } })).toBe(chosen)
    expect(workersOf(select(chosen, morning, 10, { isBlocked: true }))).toEqual({ 1: [] })
  })
})

test('a choice that only clashed with a dropped one stays', () => {
  const at = (shift: typeof morning, minute: number) => {
    // Builds the cell from a concept, then replaces its time, so that the order of choices doesn't
    // follow from the order of calls.
    const cell = conceptSelectionFromShifts([{ ...shift, worker_ids_in_concept: [10] }])[shift.id]![0]!
    return [{ ...cell, selectedAt: new Date(2025, 1, 1, 12, minute) }]
  }
  const late = createShift(4, '16:30-20:00')
  // Day (minute 2) loses to morning (3) and is dropped first. Afternoon (1) and late (0) are older
  // than day and overlapped nothing else, so they stay.
  const selection = { 1: at(morning, 3), 2: at(afternoon, 1), 3: at(day, 2), 4: at(late, 0) }
  expect(workersOf(removeOverlappingSelections({ selection }))).toEqual({ 1: [10], 2: [10], 3: [], 4: [10] })
  const peaceful = { 1: at(morning, 3), 2: at(afternoon, 1) }
  expect(removeOverlappingSelections({ selection: peaceful })).toBe(peaceful)
})

test('only the shifts where the selection differs from the concepts are saved', () => {
  const shifts = [createShift(1, '08:00-12:00', 2, [10, 11]), afternoon]
  const concepts = conceptSelectionFromShifts(shifts)
  expect(listChangedConcepts(concepts, shifts)).toEqual({})
  // A shift without an entry in the selection counts as unchanged, even though shift 1 has 10 and
  // 11 in concept.
  expect(listChangedConcepts({}, shifts)).toEqual({})
  expect(listChangedConcepts(select(concepts, shifts[0]!, 10), shifts)).toEqual({ 1: [11] })
  expect(listChangedConcepts(select(concepts, afternoon, 12), shifts)).toEqual({ 2: [12] })
})

describe('when shifts change underneath', () => {
  // Three places leave room for all workers in the cases below, so none is cut off for lack of
  // space.
  const withConcept = (...ids: number[]) => createShift(1, '08:00-12:00', 3, ids)

  test.each<
    [string, { chosen: number[]; concept: number[]; next: number[]; saved?: ConceptWorkers }, number[]]
  >([
    ['a colleague adds someone', { chosen: [10], concept: [], next: [20] }, [10, 20]],
    ['a colleague withdraws someone', { chosen: [10], concept: [20], next: [] }, [10]],
    ['who was deselected here stays so', { chosen: [20], concept: [20], next: [20, 21] }, [21]],
    [
      'what was saved here comes back',
      { chosen: [10, 11], concept: [], next: [10], saved: { 1: [10] } },
      [11, 10],
    ],
  ])('%s', (_title, { chosen, concept, next, saved = {} }, expected) => {
    const before = withConcept(...concept)
    // Starts from the concepts and toggles each chosen id. In the third case 20 is in concept
    // already, so choosing it takes it off.
    const selection = chosen.reduce(
      (current, id) => select(current, before, id),
      conceptSelectionFromShifts([before]),
    )
    const change = { before: [before], after: [withConcept(...next)], saved }
    expect(workersOf(followShifts(selection, change))).toEqual({ 1: expected })
  })

  test('a deselection during a save outlives it', () => {
    // The selection was cleared while 10 was being saved. As the new concept equals what was
    // saved, it counts as our own and 10 isn't added again as a colleague's choice.
    const [before, after] = [withConcept(), withConcept(10)]
    const change = { before: [before], after: [after], saved: { 1: [10] } }
    expect(workersOf(followShifts({ 1: [] }, change))).toEqual({ 1: [] })
    expect(listAwaitedConcepts({ 1: [10] }, [before])).toEqual({ 1: [10] })
    expect(listAwaitedConcepts({ 1: [10] }, [after])).toEqual({})
  })

  test('choices on the shifts that remain are kept as they are, the others are told apart', () => {
    const selection = select(select({}, morning, 10), afternoon, 11)
    // The copy of afternoon is a new object with equal values, so the shift is followed anew, yet
    // its cell must stay the same object. Shift 5 is new and brings its concept worker along.
    const after = [{ ...afternoon }, createShift(5, '18:00-20:00', 1, [12])]
    const followed = followShifts(selection, { before: [morning, afternoon], after, saved: {} })
    expect(workersOf(followed)).toEqual({ 2: [11], 5: [12] })
    expect(followed[2]![0]).toBe(selection[2]![0])
    // Worker 10 was chosen on morning, which is gone, and was never in concept there.
    expect(listLostCells(selection, after).map(({ workerId }) => workerId)).toEqual([10])
  })

  test('two planners can choose more than is possible: both stay, and that is said', () => {
    const [before, after] = [createShift(1, '08:00-12:00', 1), createShift(1, '08:00-12:00', 1, [11])]
    // Following doesn't cut the list to the number of places: 10 and 11 both stay on a shift for
    // one, which makes it overfull.
    const followed = followShifts(select({}, before, 10), { before: [before], after: [after], saved: {} })
    expect(workersOf(followed)).toEqual({ 1: [10, 11] })
    expect(findImpossibleChoices(followed, [after]).overfullShifts).toEqual([after])
    // Merging two selections bypasses toggleCell, which would have dropped the morning when day
    // was chosen.
    const twice = { ...select({}, morning, 10), ...select({}, day, 10) }
    expect(findImpossibleChoices(twice, [morning, day])).toEqual({
      overfullShifts: [],
      doubleWorkerIds: [10],
    })
  })
})
