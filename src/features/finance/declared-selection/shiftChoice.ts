import type { Declaration, Shift } from '@/domain/records/shifts'
import type { ApiDate, RecordId } from '@/domain/records/values'

/** What narrows a proposal of declared shifts; an empty list leaves every shift in. */
export interface ShiftChoice {
  from_date: ApiDate | null
  through_date: ApiDate | null
  worker_ids: readonly RecordId[]
  location_ids: readonly RecordId[]
}

export const everyShift: ShiftChoice = {
  from_date: null,
  through_date: null,
  worker_ids: [],
  location_ids: [],
}

/** Of a shift that was cancelled after all only the corrections are settled. */
export const canBeSettled = ({ status, declarations = [] }: Pick<Shift, 'status' | 'declarations'>) =>
  status !== 'Cancelled' || declarations.every(({ is_correction }) => is_correction)

/** What is settled of the selected shifts. */
export function findSettled(declarations: readonly Declaration[], shiftIds: readonly RecordId[]): RecordId[] {
  const selected = new Set(shiftIds)
  return declarations.flatMap(({ id, shift_id }) => (selected.has(shift_id) ? id : []))
}

type ShiftCounts = ReadonlyMap<RecordId, number>

export interface ChosenShifts<Chosen> {
  chosen: Chosen[]
  /** How many shifts each worker has at the chosen locations. */
  byWorker: ShiftCounts
  /** How many shifts the chosen workers have at each location. */
  byLocation: ShiftCounts
}

const createTest = (ids: readonly RecordId[]) => {
  const wanted = new Set(ids)
  return (id: RecordId | null | undefined) => !wanted.size || wanted.has(id ?? -1)
}

/** What is chosen shows also where it has no shifts: nobody could take it back, or see why nothing is left. */
const countNone = (ids: readonly RecordId[]) => new Map(ids.map((id) => [id, 0]))

const count = (counts: Map<RecordId, number>, id: RecordId | null | undefined) =>
  id && counts.set(id, (counts.get(id) ?? 0) + 1)

/** The shifts that pass, and what else there is to choose from: a filter never narrows its own options. */
export function chooseShifts<Chosen extends Pick<Shift, 'date' | 'worker_id' | 'location_id'>>(
  shifts: readonly Chosen[],
  { from_date, through_date, worker_ids, location_ids }: ShiftChoice,
): ChosenShifts<Chosen> {
  const isChosenWorker = createTest(worker_ids)
  const isChosenLocation = createTest(location_ids)
  const chosen: Chosen[] = []
  const byWorker = countNone(worker_ids)
  const byLocation = countNone(location_ids)
  for (const shift of shifts) {
    if ((from_date && shift.date < from_date) || (through_date && shift.date > through_date)) continue
    const passesWorkers = isChosenWorker(shift.worker_id)
    const passesLocations = isChosenLocation(shift.location_id)
    if (passesLocations) count(byWorker, shift.worker_id)
    if (passesWorkers) count(byLocation, shift.location_id)
    if (passesWorkers && passesLocations) chosen.push(shift)
  }
  return { chosen, byWorker, byLocation }
}

/**
 * What is selected once other records are proposed: what is new comes in, what was taken out stays out. Whoever has
 * taken out more than is left has picked these by hand; with `keepsPicks` nothing joins them.
 */
export function followProposal(
  proposed: readonly RecordId[],
  before: readonly RecordId[],
  selected: readonly RecordId[],
  keepsPicks = false,
): RecordId[] {
  const kept = new Set(selected)
  const takenOut = new Set(before.filter((id) => !kept.has(id)))
  const isPicked = keepsPicks && takenOut.size > kept.size
  return proposed.filter((id) => (isPicked ? kept.has(id) : !takenOut.has(id)))
}
