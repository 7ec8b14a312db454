import { difference, groupBy, isEqual, keyBy, mapValues, maxBy, sumBy, xor } from 'es-toolkit'
import { parseDate } from '@/core/dates/parse'
import { isSameValue } from '@/core/util/lists'
import type { Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { isBookedShift, isSameWork } from '@/domain/shifts/rules'
import { shiftsOverlap } from '@/domain/shifts/times'
import type {
  ConceptWorkers,
  PlanningSelection,
  PlanningSelectionCell,
  SelectionModeHolder,
} from './selection'

type SelectableShift = Pick<
  Shift,
  'id' | 'starts_at' | 'ends_at' | 'number_of_workers' | 'worker_ids_in_concept'
>

const getConceptIds = (shift: SelectableShift): RecordId[] => shift.worker_ids_in_concept ?? []

/** The time of a choice: the next one is later, also when the device's clock is set back in between. */
const timeChoice = () => new Date(performance.timeOrigin + performance.now())

const createCell = (shift: SelectableShift, workerId: RecordId, selectedAt: Date): PlanningSelectionCell => ({
  workerId,
  shiftId: shift.id,
  startsAt: parseDate(shift.starts_at),
  endsAt: parseDate(shift.ends_at),
  selectedAt,
  isConceptBooking: getConceptIds(shift).includes(workerId),
})

const createConceptCells = (shift: SelectableShift, selectedAt: Date) =>
  getConceptIds(shift).map((workerId) => createCell(shift, workerId, selectedAt))

const hasSameWorkers = (one: readonly RecordId[], other: readonly RecordId[]): boolean =>
  isSameValue(one.toSorted(), other.toSorted())

/** The selection that a board starts with: the workers in concept on its shifts. */
export function conceptSelectionFromShifts(shifts: readonly SelectableShift[]): PlanningSelection {
  const now = timeChoice()
  return Object.fromEntries(shifts.map((shift) => [shift.id, createConceptCells(shift, now)]))
}

export const listSelectedCells = (selection: PlanningSelection): PlanningSelectionCell[] =>
  Object.values(selection).flat()

const cellsConflict = (one: PlanningSelectionCell, other: PlanningSelectionCell): boolean =>
  one !== other &&
  (one.shiftId === other.shiftId ||
    shiftsOverlap(
      { starts_at: one.startsAt, ends_at: one.endsAt },
      { starts_at: other.startsAt, ends_at: other.endsAt },
    ))

/** Of the cells of one worker, those that give way to a later choice. */
function findDroppedCells(cells: readonly PlanningSelectionCell[]): PlanningSelectionCell[] {
  for (const cell of cells) {
    const rivals = cells.filter((other) => other === cell || cellsConflict(cell, other))
    if (rivals.length < 2) continue
    // the last of equal times
    const latest = maxBy(rivals.toReversed(), ({ selectedAt }) => selectedAt.getTime())
    const dropped = rivals.filter((rival) => rival !== latest)
    return [...dropped, ...findDroppedCells(difference(cells, dropped))]
  }
  return []
}

/** Nobody works on two shifts at once: the latest choice stays. */
export function removeOverlappingSelections({
  selection,
}: {
  selection: PlanningSelection
}): PlanningSelection {
  const cellsByWorker = groupBy(listSelectedCells(selection), ({ workerId }) => workerId)
  const dropped = new Set(Object.values(cellsByWorker).flatMap(findDroppedCells))
  if (!dropped.size) return selection
  return Object.fromEntries(
    Object.entries(selection).map(([shiftId, cells]) => [
      shiftId,
      cells.some((cell) => dropped.has(cell)) ? cells.filter((cell) => !dropped.has(cell)) : cells,
    ]),
  )
}

const isCellSelected = (selection: PlanningSelection, shiftId: RecordId, workerId: RecordId): boolean =>
  Boolean(selection[shiftId]?.some((cell) => cell.workerId === workerId))

/** Those of the cells that are selected by now. */
export const keepSelected = (cells: PlanningSelection, selection: PlanningSelection): PlanningSelection =>
  mapValues(cells, (list) =>
    list.filter(({ shiftId, workerId }) => isCellSelected(selection, shiftId, workerId)),
  )

interface CellToggle {
  shift: SelectableShift
  workerId: RecordId
  /** The worker can't be chosen for the shift, only taken off it. */
  isBlocked: boolean
  mode: SelectionModeHolder
}

/** Selects or deselects a worker for a shift; a holder without a mode gets the one that changes this cell. */
export function toggleCell(
  selection: PlanningSelection,
  { shift, workerId, isBlocked, mode }: CellToggle,
): PlanningSelection {
  const isSelected = isCellSelected(selection, shift.id, workerId)
  if (isBlocked && !isSelected) return selection
  mode.current ??= isSelected ? 'Deselect' : 'Select'
  if (mode.current === 'Select' ? isBlocked : !isSelected) return selection

  const others = (selection[shift.id] ?? []).filter((cell) => cell.workerId !== workerId)
  const cells = mode.current === 'Select' ? [createCell(shift, workerId, timeChoice()), ...others] : others
  return removeOverlappingSelections({
    selection: { ...selection, [shift.id]: cells.slice(0, shift.number_of_workers ?? 1) },
  })
}

/** The selected workers of the shifts where they aren't the ones in concept: what there is to save. */
export function listChangedConcepts(
  selection: PlanningSelection,
  shifts: readonly SelectableShift[],
): ConceptWorkers {
  const shiftsById = keyBy(shifts, ({ id }) => id)
  return Object.fromEntries(
    Object.entries(selection).flatMap(([shiftId, cells]) => {
      const shift = shiftsById[Number(shiftId)]
      const selectedIds = cells.map(({ workerId }) => workerId)
      return hasSameWorkers(selectedIds, shift ? getConceptIds(shift) : []) ? [] : [[shiftId, selectedIds]]
    }),
  )
}

/** How many workers come into concept or leave it. */
export const countChanges = (changed: ConceptWorkers, shifts: readonly SelectableShift[]): number =>
  sumBy([...shifts], (shift) => {
    const workerIds = changed[shift.id]
    return workerIds ? xor(workerIds, getConceptIds(shift)).length : 0
  })

/** Whether a selection holds all that there is to save. */
export const hasAllChanges = (selection: PlanningSelection, changed: ConceptWorkers): boolean =>
  Object.entries(changed).every(([shiftId, workerIds]) =>
    hasSameWorkers(
      workerIds,
      (selection[Number(shiftId)] ?? []).map(({ workerId }) => workerId),
    ),
  )

/** What was saved here and hasn't come back from the server yet. */
export const listAwaitedConcepts = (
  saved: ConceptWorkers,
  shifts: readonly SelectableShift[],
): ConceptWorkers => {
  const shiftsById = keyBy(shifts, ({ id }) => id)
  return Object.fromEntries(
    Object.entries(saved).filter(([shiftId, workerIds]) => {
      const shift = shiftsById[Number(shiftId)]
      return shift && !hasSameWorkers(workerIds, getConceptIds(shift))
    }),
  )
}

/** A colleague's choice gives way to those that were made here. */
const beforeOwnChoices = new Date(0)

function followShift(
  cells: PlanningSelectionCell[],
  before: SelectableShift,
  after: SelectableShift,
  isOwnSave: boolean,
): PlanningSelectionCell[] {
  const [earlierIds, conceptIds] = [getConceptIds(before), getConceptIds(after)]
  const withdrawnIds = isOwnSave ? [] : difference(earlierIds, conceptIds)
  const selectedIds = cells.map(({ workerId }) => workerId)
  const addedIds = isOwnSave ? [] : difference(conceptIds, [...earlierIds, ...selectedIds])
  return [
    ...cells
      .filter(({ workerId }) => !withdrawnIds.includes(workerId))
      .map((cell) => {
        const next = createCell(after, cell.workerId, cell.selectedAt)
        // the same cell stays at rest on screen
        return isEqual(next, cell) ? cell : next
      }),
    ...addedIds.map((workerId) => createCell(after, workerId, beforeOwnChoices)),
  ]
}

interface ShiftsChange {
  before: readonly SelectableShift[]
  after: readonly SelectableShift[]
  /** What was saved from here and may now come back. */
  saved: ConceptWorkers
}

/**
 * The selection after shifts have changed underneath: with what others put in concept or withdrew, and
 * with all that was chosen here on the shifts that are still there.
 */
export function followShifts(
  selection: PlanningSelection,
  { before, after, saved }: ShiftsChange,
): PlanningSelection {
  const earlierShifts = keyBy(before, ({ id }) => id)
  return Object.fromEntries(
    after.flatMap((shift) => {
      const earlier = earlierShifts[shift.id]
      const cells = selection[shift.id]
      if (earlier === shift) return cells ? [[shift.id, cells]] : []
      const isOwnSave = hasSameWorkers(saved[shift.id] ?? [], getConceptIds(shift)) && shift.id in saved
      if (earlier && cells) return [[shift.id, followShift(cells, earlier, shift, isOwnSave)]]
      // a cleared selection stays clear until someone else chooses
      const isUnchanged = earlier && isSameValue(getConceptIds(earlier), getConceptIds(shift))
      return isUnchanged ? [] : [[shift.id, createConceptCells(shift, beforeOwnChoices)]]
    }),
  )
}

function withoutCells(
  selection: PlanningSelection,
  dropped: readonly PlanningSelectionCell[],
): PlanningSelection {
  return dropped.length ? mapValues(selection, (cells) => difference(cells, dropped)) : selection
}

/** Who was booked on a shift since, or on one of its places, needn't be chosen for it. */
export function withoutBooked(selection: PlanningSelection, shifts: readonly Shift[]): PlanningSelection {
  const unsaved = listSelectedCells(selection).filter(({ isConceptBooking }) => !isConceptBooking)
  if (!unsaved.length) return selection
  const workerIds = new Set<unknown>(unsaved.map(({ workerId }) => workerId))
  const booked = shifts.filter((shift) => isBookedShift(shift) && workerIds.has(shift.worker_id))
  const isBooked = ({ shiftId, workerId }: PlanningSelectionCell) => {
    const shift = shifts.find(({ id }) => id === shiftId)
    return shift && booked.some((other) => other.worker_id === workerId && isSameWork(other, shift))
  }
  return withoutCells(selection, unsaved.filter(isBooked))
}

/** Who was deleted can't be saved, and shows nowhere to be taken off. */
export function withoutDeleted(
  selection: PlanningSelection,
  workers: readonly Pick<Worker, 'id'>[],
): PlanningSelection {
  const existing = new Set(workers.map(({ id }) => id))
  return withoutCells(
    selection,
    listSelectedCells(selection).filter(({ workerId }) => !existing.has(workerId)),
  )
}

/** What was chosen, and not saved, on shifts that aren't there any more. */
export function listLostCells(
  selection: PlanningSelection,
  shifts: readonly SelectableShift[],
): PlanningSelectionCell[] {
  const shiftIds = new Set(shifts.map(({ id }) => id))
  return listSelectedCells(selection).filter(
    ({ shiftId, isConceptBooking }) => !isConceptBooking && !shiftIds.has(shiftId),
  )
}

/** What can't stay as it is after others changed the shifts or chose too: too many workers, or one twice at once. */
export function findImpossibleChoices(selection: PlanningSelection, shifts: readonly SelectableShift[]) {
  const cellsByWorker = groupBy(listSelectedCells(selection), ({ workerId }) => workerId)
  return {
    overfullShifts: shifts.filter(
      ({ id, number_of_workers }) => (selection[id]?.length ?? 0) > (number_of_workers ?? 1),
    ),
    doubleWorkerIds: Object.values(cellsByWorker).flatMap((cells) =>
      findDroppedCells(cells).length ? (cells[0]?.workerId ?? []) : [],
    ),
  }
}
